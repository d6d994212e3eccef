#!/usr/bin/python3
"""The recipe of "BottlePost": 243 ways, with free spins in three bottles and a beach of parcels."""
from recipe import Game, Machine, Reels, weighted

WAYS = 25
PAYS = {"PIC1": (40, 100, 400), "PIC2": (25, 70, 200), "PIC3": (20, 50, 150), "PIC4": (15, 35, 100),
        "PIC5": (12, 30, 80), "A": (8, 20, 50), "K": (6, 15, 40), "Q": (5, 12, 30), "J": (5, 10, 25)}


# A reel set ("tide") has bottles or parcels, never both. Parcels lie on the first, middle and last reel.
def tide(wilds, bottles, parcels):
    others = [(3, 2, 6, 2, 7, 3, 8, 3, 8), (3, 5, 2, 6, 2, 8, 3, 8, 3), (3, 3, 4, 4, 4, 5, 5, 6, 6),
              (3, 3, 4, 4, 4, 5, 5, 6, 6), (3, 4, 4, 4, 5, 5, 5, 6, 6)]
    return [(wild, min(bottles, 1) if reel == 3 else bottles, parcels * (reel % 2 == 0), *rest)
            for reel, (wild, rest) in enumerate(zip(wilds, others))]


BOTTLES = {"$type": "FreeSpinPickEvaluation", "mathModelIdToSpin": "BottlePost.FreeSpins.1", "symbolType": "scatter",
           "triggerCount": 3,
           "freeSpinPickBonuses": [{"weight": weight, "spinsAwarded": spins, "multiplier": multiplier}
                  for weight, spins, multiplier in
                  [(30, 8, 2), (24, 12, 2), (22, 6, 3), (12, 10, 3), (9, 5, 5), (3, 15, 4)]]}
# There are thirteen parcels, and three of them hold a crab (0), which ends the game.
PARCELS = {"$type": "PickemEvaluation", "triggerSymbolType": "pickem", "triggerCount": 3,
           "firstPickPool": weighted({100: 5, 150: 3, 200: 2}, "basePayout"),
           "prizePools": [{"weight": 8, "values": [50, 50, 75, 75, 100, 125, 150, 300, 500, 0, 0, 0]},
                          {"weight": 2, "values": [75, 75, 100, 100, 150, 200, 250, 625, 1250, 0, 0, 0]}]}

Machine("BottlePost", {"$type": "AllWaysEvaluation", "betInterval": WAYS}, WAYS, PAYS, seed=9,
        specials={"WILD": "wild", "SCATTER": "scatter", "PICKEM": "pickem"},
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins !Win Total>=8"), "FreeSpinsWithWin",
                  ("Retrigger", "FreeSpins.Retrigger Total>=8"),
                  ("Pickem", "Pickem Picks=4 !Win"), "PickemWithWin",
                  *({"name": tier, "jackpot": tier} for tier in ("Minor", "Major", "Grand")),
                  {"name": "JackpotWithFreeSpins", "jackpot": "Minor", "when": "FreeSpins Total>=8"}],
        solve=("Ebb", "Flood"),
        base_game=Game([Reels("Ebb", 5500, tide((0, 1, 1, 1, 1), 2, 0), paid_back=0.51, wins=0.31, seed=1),
                        Reels("Flood", 500, tide((0, 4, 4, 4, 3), 2, 0), {"WILD": 2}, paid_back=1.5, wins=0.47, seed=2),
                        Reels("Flotsam", 4000, tide((0, 1, 1, 1, 1), 0, 4), paid_back=0.5, wins=0.31, seed=3)],
                       rules=[BOTTLES, PARCELS]),
        free_spins=Game([Reels("Open Sea", 1, tide((0, 3, 3, 3, 3), 2, 0), paid_back=0.85, wins=0.42, seed=4)],
                        awards=[(3, 5, 1)])).make()
