#!/usr/bin/python3
"""The recipe of "BeaconRock": ten lines, free spins whose light grows with each, and eight lobster pots."""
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

Machine("BeaconRock", lines(LINES[:10]), 10, PAYS, seed=16,
        specials={"WILD": "wild", "SCATTER": "scatter", "BONUS": "bonus"},
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins !Win Total>=8"), "FreeSpinsWithWin",
                  ("Retrigger", "FreeSpins.Retrigger Total>=8"),
                  ("LastStep", "FreeSpins.LastStep Total>=8"), ("Pickem", "Pickem !Win"),
                  "PickemWithWin"],
        solve=("Calm", "Swell"),
        base_game=Game([Reels("Calm", 5000, night((1, 3, 3, 3, 2), 2, 0), paid_back=0.55, wins=0.25, seed=1),
                        Reels("Swell", 1000, night((3, 6, 6, 6, 3), 2, 0), {"WILD": 3}, paid_back=1.4, wins=0.36, seed=2),
                        Reels("Lobster Ground", 4000, night((1, 3, 3, 3, 2), 0, 6), paid_back=0.48, wins=0.23, seed=3)],
                       rules=[BUOYS, POTS]),
        free_spins=Game([Reels("Beam", 1, night((2, 4, 4, 4, 3), 2, 0), paid_back=0.66, wins=0.36, seed=4)],
                        awards=[(3, 3, 1)])).make()
