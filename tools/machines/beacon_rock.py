#!/usr/bin/python3
"""The recipe of "BeaconRock": ten lines, a lens that lights up its reel, free spins whose light grows with each, and eight
lobster pots."""
from recipe import LINES, Game, Machine, Reels, lines, weighted

PAYS = {"PIC1": (50, 200, 1000), "PIC2": (30, 120, 400), "PIC3": (25, 80, 250), "PIC4": (20, 60, 200),
        "PIC5": (15, 50, 150), "A": (10, 30, 100), "K": (8, 25, 80), "Q": (6, 20, 60), "J": (5, 15, 50)}


# A reel set ("night") has buoys or pots, never both. Pots lie on the first three reels.
def night(wilds, buoys, pots):
    return [(wild, min(buoys, 1) if reel == 3 else buoys, pots * (reel < 3), 3, 3, 4, 4, 4, 5, 5, 6, 7)
            for reel, wild in enumerate(wilds)]


BUOYS = {"$type": "FreeSpinPickEvaluation", "mathModelIdToSpin": "BeaconRock.FreeSpins.1", "symbolType": "scatter",
         "triggerCount": 3, "steppingMultiplier": {"startAt": 1, "stepBy": 1, "maximum": 10},
         "freeSpinPickBonuses": [{"weight": weight, "spinsAwarded": spins, "multiplier": 1}
                                 for spins, weight in {6: 30, 7: 27, 8: 22, 10: 14, 12: 7}.items()]}
POTS = {"$type": "PaylineToWeightedPayoutEvaluation", "triggerSymbolType": "bonus", "requiredSymbolCount": 3,
        "numberOfPayoutTableLookups": 3, "numberOfNonPayingAmounts": 5,
        "weightedPayoutTable": weighted({30: 22, 40: 22, 50: 20, 60: 14, 80: 10, 100: 7, 200: 4, 500: 1}, "payout")}

# The client shows only those that a line needs, and looks for them from the second reel on.
LENSES = {"$type": "ExpandingWildEvaluation", "reels": [1, 2, 3, 4]}
APART = {"apart": ("WILD",)}

Machine("BeaconRock", lines(LINES[:10]), 10, PAYS, seed=16,
        specials={"WILD": "wild", "SCATTER": "scatter", "BONUS": "bonus"},
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins !Win Total>=8"), "FreeSpinsWithWin",
                  ("Retrigger", "FreeSpins.Retrigger Total>=8"),
                  ("LastStep", "FreeSpins.LastStep Total>=8"), ("Pickem", "Pickem !Win"),
                  "PickemWithWin", ("Lens", "Expanded=1 Win !Bonus"), ("TwoLenses", "Expanded=2 Win !Bonus"),
                  ("IdleLens", "Expanded !Total !Bonus"), ("FreeLens", "FreeSpins.Expanded=2 !Win"),
                  ("LensWithFreeSpins", "Expanded=1 Win FreeSpins Total<60")],
        solve=("Calm", "Swell"),
        base_game=Game([Reels("Calm", 5000, night((0, 1, 1, 1, 1), 2, 0), paid_back=0.22, wins=0.19, seed=1, **APART),
                        Reels("Swell", 1000, night((0, 3, 3, 3, 3), 2, 0), paid_back=0.50, wins=0.27, seed=2, **APART),
                        Reels("Lobster Ground", 4000, night((0, 1, 1, 1, 1), 0, 6), paid_back=0.24, wins=0.19, seed=3, **APART)],
                       rules=[LENSES, BUOYS, POTS]),
        free_spins=Game([Reels("Beam", 1, night((0, 1, 2, 1, 1), 2, 0), paid_back=0.34, wins=0.26, seed=4, **APART)],
                        awards=[(3, 3, 1)], rules=[LENSES])).make()
