#!/usr/bin/python3
"""The recipe of "FullSail": ten lines, on which a wild fills its reel. In free spins the outer reels keep theirs."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, lines, weighted

PAYS = {"PIC1": (30, 80, 250), "PIC2": (20, 50, 150), "PIC3": (15, 35, 100), "PIC4": (10, 25, 70),
        "PIC5": (10, 20, 50), "A": (5, 12, 35), "K": (5, 10, 30), "Q": (4, 8, 25), "J": (4, 8, 20),
        "SCATTER": (20, 100, 500)}

# Furled sails lie only on the three middle reels, so that three of them are always next to each other.
OUTER = (0, 1, 3, 3, 4, 4, 4, 4, 4, 5, 5)
BREEZE = [OUTER, (1, 2, 4, 4, 5, 6, 6, 7, 7, 8, 8), (1, 1, 3, 4, 4, 4, 5, 5, 5, 6, 6),
          (1, 2, 4, 4, 5, 6, 6, 7, 7, 8, 8), OUTER]
GALE = [OUTER] + [(3, 1, 2, 3, 3, 3, 4, 4, 4, 4, 4)] * 3 + [OUTER]
MAST = (3, 0, 4, 4, 4, 4, 4, 4, 4, 4, 4)
TRADE_WIND = [MAST] + [(0, 3, 8, 6, 5, 4, 4, 3, 3, 3, 3)] * 3 + [MAST]
HELM = {1: 120, 2: 36, 3: 24, 5: 14, 10: 6}

Machine("FullSail", lines(LINES[:10]), 10, PAYS, seed=30,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "Retrigger", ("Sail", "Expanded=1 Win !Bonus"),
                                   ("TwoSails", "Expanded=2 Win !Bonus"), ("Mainsail", "Expanded=3 !Bonus"),
                                   ("SailsAndFreeSpins", "Expanded=2 Win FreeSpins"),
                                   ("HeldSail", "FreeSpins.Expanded=2 !Win"), ("Helm", "FreeSpins.Multiplier=10 !Win")],
        solve=("Breeze", "Gale"),
        base_game=Game([Reels("Breeze", 9, BREEZE, paid_back=0.25, wins=0.19, seed=1, apart=("WILD",)),
                        Reels("Gale", 1, GALE, paid_back=0.50, wins=0.30, seed=2, apart=("WILD",))],
                       awards=[(3, 10, 1), (4, 15, 1), (5, 20, 1)],
                       award_members={"crazyMultipliers": weighted(HELM, "multiplier")},
                       rules=[{"$type": "ExpandingWildEvaluation", "reels": [1, 2, 3]}]),
        free_spins=Game([Reels("Trade Wind", 1, TRADE_WIND, {"WILD": 3}, seed=3, apart=("WILD",))],
                        rules=[{"$type": "ExpandingStackingWildBonusEvaluation"}], awards=[(3, 5, 1)])).make()
