#!/usr/bin/python3
"""The recipe of "PilotBoat": twenty lines between a red lamp and a green one, which bring respins in free spins."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, awards, lines, weighted

PAYS = {"PIC1": (40, 150, 600), "PIC2": (30, 100, 300), "PIC3": (25, 75, 200), "PIC4": (20, 50, 150), "PIC5": (15, 40, 120),
        "A": (10, 25, 80), "K": (8, 20, 60), "Q": (5, 15, 50), "J": (5, 12, 40), "SCATTER": (40, 200, 1000)}
SPECIALS = {"WILD": "wild", "WILD_FIRE": "wild", "WILD_ICE": "wild", "SCATTER": "scatter"}
OTHERS = (3, 3, 4, 4, 4, 5, 6, 6, 7)


def strips(lamps, wilds, scatters):
    """Red lamps lie on the first reel, green ones on the last. The middle reel has no wild, so no line can be all wild."""
    specials = [(0, lamps, 0), (wilds, 0, 0), (0, 0, 0), (wilds, 0, 0), (0, 0, lamps)]
    return [(*own, count, *OTHERS) for own, count in zip(specials, scatters)]


RESPINS = {"$type": "FireAndIceEvaluation", "mathModelIdToSpin": "PilotBoat.FreeSpins.1", "triggerSymbolType": "scatter",
           "freeSpinBonuses": awards([(3, 10, 1), (4, 15, 1), (5, 20, 1)]), "freeSpinRetriggers": awards([(2, 3, 1), (3, 8, 1)]),
           "weightedWildMultipliers": weighted({2: 70, 3: 30}), "respinTriggerReelIndexes": [0, 4],
           "respinReelSetName": "Alongside", "respinTriggerSymbolType": "wild"}
LAMPS = ("WILD_FIRE", "WILD_ICE")

Machine("PilotBoat", lines(LINES[:20]), 20, PAYS, seed=34, specials=SPECIALS,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("Respin", "FreeSpins.Respin.Win !Win"),
                                   *((note, f"FreeSpins.{note} !Win") for note in ("RespinNoLines", "RespinLast")),
                                   ("TwoBadges", "FreeSpins.MultipliedWild>=2 !Win")],
        solve=("Roads", "Fairway"),
        base_game=Game([Reels("Roads", 9, strips(1, 2, (2, 1, 1, 1, 2)), paid_back=0.55, wins=0.33, seed=1),
                        Reels("Fairway", 1, strips(6, 6, (2, 1, 1, 1, 2)), {"WILD": 3, "WILD_FIRE": 3, "WILD_ICE": 3}, seed=2)],
                       rules=[RESPINS]),
        free_spins=Game([Reels("Night Passage", 1, strips(8, 2, (0, 1, 1, 1, 0)), seed=3, apart=LAMPS),
                         Reels("Alongside", 0, [("Night Passage", 0), *strips(0, 3, (0,) * 5)[1:4], ("Night Passage", 4)], seed=4)])).make()
