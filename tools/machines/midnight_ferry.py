#!/usr/bin/python3
"""The recipe of "MidnightFerry": 25 lines, haunted free spins, and cabin doors to the decks or to the fare boxes."""
from recipe import LINES, Game, Machine, Reels, lines, weighted

PAYS = {"WILD": (75, 250, 1000), "PIC1": (60, 200, 750), "PIC2": (40, 120, 400), "PIC3": (30, 100, 300),
        "PIC4": (25, 75, 200), "PIC5": (20, 60, 150), "A": (12, 35, 100), "K": (10, 30, 80), "Q": (8, 25, 60),
        "J": (8, 20, 50), "SCATTER": (50, 250, 1250)}
USUAL = [(3, 2, 5, 2, 6, 3, 8, 3, 8), (3, 5, 2, 6, 2, 8, 3, 8, 3), (3, 3, 4, 4, 4, 5, 5, 6, 6),
         (3, 3, 4, 4, 4, 5, 5, 6, 6), (3, 4, 4, 4, 5, 5, 5, 5, 5)]
CROWDED = [(5, 6, 6, 6, 5, 8, 3, 2, 1)] * 5
EMPTY = [(3, 2, 2, 3, 3, 7, 7, 8, 8)] * 5


# No reel shows two ferrymen (wilds). In reel sets with bells he lies on only two reels, so that no spin starts both bonuses.
def crossing(name, weight, wilds, bells, others, **fitting):
    counts = [(wild, bell, *rest) for wild, bell, rest in zip(wilds, bells, others)]
    return Reels(name, weight, counts, apart=("WILD",), **fitting)


def picks(prize_type, count, least, beyond=None):
    prize = {"prizeMin": least, "prizeMax": beyond} if beyond else {"prizeAbsolute": least}
    return {"prizeType": prize_type, "count": count, **prize}


NONE, BELLS, DOOR_SPINS = (0,) * 5, (2, 1, 2, 1, 2), 10
BEHIND_THE_DOOR = {"triggerSymbolType": "wild", "triggerSymbolCount": 3, "mathModelIdToSpin": "MidnightFerry.Fares.1"}
FARE_BOXES = {"$type": "ZaviruProgressiveEvaluation", **BEHIND_THE_DOOR, "spinsAwarded": DOOR_SPINS, "sequencePool": [],
              "jackpotMultipliers": [2, 4, 8, 15], "jackpotSymbolNames": ["PIC2", "PIC3", "PIC4"],
              "jackpotSuperSymbolName": "PIC1", "jackpotEvaluationPosition": {"x": 2, "y": 1}}
DOORS = {"$type": "MysteryDoorBonusEvaluation", **BEHIND_THE_DOOR, "freeSpinCount": DOOR_SPINS,
         "bonusTypeWeights": weighted({"FREESPINS": 50, "PICKEM": 50}),
         "pickemLevels": [[picks("PRIZE", 4, 1, 4), picks("COLLECT", 2, 2)],
                          [picks("PRIZE", 2, 2, 6), picks("COLLECT", 2, 3), picks("STOP", 1, 3)],
                          [picks("PRIZE", 2, 3, 8), picks("COLLECT", 1, 5), picks("STOP", 1, 5)],
                          [picks("WIN", 1, 100), picks("STOP", 2, 15)]]}
HAUNTING = {"$type": "HauntedBonusEvaluation", "triggerSymbolType": "scatter", "triggerSymbolCount": 3,
            "mathModelIdToSpin": "MidnightFerry.FreeSpins.1", "transformSymbolName": "WILD",
            "freeSpinsPickPool": weighted({6: 3, 8: 4, 10: 2, 12: 1}),
            "transformingSymbolsPickPool": weighted({("PIC4",): 4, ("PIC5",): 4, ("PIC2", "PIC3"): 4, ("PIC3", "PIC5"): 3,
                                                     ("PIC2", "PIC4"): 3, ("PIC2", "PIC3", "PIC4"): 2})}
TO_THE_TOP = {"bonusType": "PICKEM",
              "pickemSelectConfiguration": [["PRIZE", "COLLECT"], ["COLLECT"], ["PRIZE", "COLLECT"], ["WIN"]]}

Machine("MidnightFerry", lines(LINES), 25, PAYS, seed=36,
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "Haunted=3 !Win Total>=8"), ("FreeSpinsWithWin", "Haunted=2 Win"),
                  ("DoorSpins", "DoorSpins !Win"), ("DoorSpinsWithWin", "DoorSpins Win"),
                  ("DoorPickem", "DoorPickem Levels=2 !Win"), ("DoorPickemWithWin", "DoorPickem Win"),
                  {"name": "DoorTopAward", "when": "DoorTopAward", "forced": {"mysteryDoorConfiguration": TO_THE_TOP}},
                  ("FareBox", "FreeSpins.FareBoxes=1 FreeSpins.Refills>=2"), ("AllFareBoxes", "FreeSpins.FareBoxes=3")],
        solve=("Slack Water", "Full House"),
        base_game=Game([crossing("Slack Water", 5500, (0, 2, 0, 2, 0), BELLS, USUAL, paid_back=0.42, wins=0.3, seed=1),
                        crossing("Full House", 500, (0, 4, 4, 0, 0), BELLS, CROWDED, paid_back=1.6, wins=0.5, seed=2),
                        crossing("Cabins", 4000, (0, 4, 0, 4, 3), NONE, USUAL, paid_back=0.52, wins=0.33, seed=3)],
                       rules=[FARE_BOXES, DOORS, HAUNTING]),
        free_spins=Game([crossing("Fog", 1, (0, 3, 3, 3, 3), NONE, EMPTY, seed=4)]),
        others={"Fares": Game([crossing("Far Shore", 1, (0, 4, 4, 4, 4), NONE, USUAL, paid_back=0.9, wins=0.44, seed=5)])}).make()
