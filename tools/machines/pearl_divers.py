#!/usr/bin/python3
"""The recipe of "PearlDivers": 243 ways that pay little by themselves, and well through an oyster on the fourth reel."""
from recipe import USUAL_OUTCOMES, Game, Machine, Reels, weighted

WAYS = 25
PAYS = {"PIC1": (30, 50, 125), "PIC2": (25, 40, 80), "PIC3": (20, 30, 60), "PIC4": (15, 25, 50),
        "PIC5": (12, 20, 40), "A": (10, 12, 25), "K": (8, 10, 20), "Q": (6, 8, 15), "J": (5, 8, 15),
        "TEN": (5, 6, 12), "SCATTER": (50, 250, 1250)}

SHALLOWS = [(0, 2, 3, 3, 3, 4, 4, 5, 5, 5, 5, 5), (1, 1, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5),
            (1, 2, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5), (4, 1, 3, 4, 4, 4, 4, 4, 4, 4, 4, 4),
            (1, 1, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5)]
DEEP = [(0, 2, 3, 4, 5, 4, 5, 5, 5, 4, 5, 5), (4, 1, 3, 4, 4, 4, 4, 4, 5, 4, 4, 6),
        (4, 2, 4, 4, 4, 4, 4, 4, 4, 5, 4, 4), (6, 1, 3, 4, 4, 4, 4, 4, 4, 4, 4, 4),
        (4, 1, 4, 4, 4, 4, 4, 4, 4, 4, 5, 5)]
# Three oysters multiply a win by at least 8. Therefore the fourth reel is short and has one oyster, and mostly letters
# reach it.
BEDS = [(0, 2, 1, 1, 2, 2, 2, 5, 6, 7, 8, 8), (1, 2, 2, 2, 2, 2, 2, 5, 6, 7, 7, 7),
        (1, 2, 2, 2, 2, 2, 2, 5, 6, 7, 7, 7), (1, 0, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2),
        (0, 2, 5, 5, 5, 5, 5, 4, 3, 3, 3, 3)]
PEARLS = {"$type": "PearlBonusEvaluation", "triggerReelIndex": 3, "multipliedSymbolName": "WILD"}
BED = {"$type": "PearlBonusEarlyEvaluation", "replacementReelIndex": 3, "replacementSymbolName": "WILD"}

Machine("PearlDivers", {"$type": "AllWaysEvaluation", "betInterval": WAYS}, WAYS, PAYS, seed=8,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "EpicWin", "Retrigger", ("Pearl", "Pearl=2 Total<10 !Bonus"),
                                   ("PearlWithFreeSpins", "Pearl FreeSpins"), ("FreePearls", "FreeSpins.Pearl !Win")],
        solve=("Shallows", "Deep Dive"),
        base_game=Game([Reels("Shallows", 24, SHALLOWS, {}, wins=0.25, seed=1),
                        Reels("Deep Dive", 1, DEEP, {"WILD": 2, "PIC1": 2}, wins=0.34, seed=2)],
                       awards=[(3, 12, 1), (4, 16, 1), (5, 24, 1)],
                       rules=[{**PEARLS, "multiplierWeights": weighted({2: 40, 3: 28, 4: 15, 5: 12, 8: 5})}]),
        free_spins=Game([Reels("Oyster Beds", 1, BEDS, {}, wins=0.46, seed=3)],
                        awards=[(3, 6, 1), (4, 10, 1)], members={"earlyEvaluations": [BED]},
                        rules=[{**PEARLS, "multiplierWeights": weighted({2: 70, 3: 20, 4: 6, 5: 3, 8: 1})}])).make()
