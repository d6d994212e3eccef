#!/usr/bin/python3
"""The recipe of "StormPetrel": twenty lines, and squalls that leave wilds behind."""
import random

from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, lines, weighted

PAYS = {"PIC1": (40, 150, 500), "PIC2": (30, 100, 300), "PIC3": (25, 75, 200), "PIC4": (20, 50, 150), "PIC5": (15, 40, 120),
        "A": (10, 25, 80), "K": (8, 20, 60), "Q": (5, 15, 50), "J": (5, 12, 40), "SCATTER": (40, 200, 1000)}


def strips(wilds, scatters):
    return [(wilds if reel else 0, scatters, 3, 3, 4, 4, 4, 5, 6, 6, 7) for reel in range(5)]


def squalls(pools):
    """Makes the squalls from {number of wilds: weight}. The wilds land on any reel except the first."""
    chance = random.Random(18)
    cells = [(reel, row) for reel in range(1, 5) for row in range(3)]

    def pattern(count):
        wild = sorted(chance.sample(cells, count))
        return {"weight": 1, "replacements": [{str(row): "WILD" for at, row in wild if at == reel} or None for reel in range(5)]}

    return {"$type": "VezIzevodEvaluation", "triggerReelSetName": "Squall",
            "pools": [{"weight": weight, "value": [pattern(count) for _ in range(10)]} for count, weight in pools.items()]}


# Lightning only strikes wilds that land by themselves, so this rule comes before the squall's.
STRUCK = {"$type": "SymbolTypeWeightedMultiplierEvaluation", "symbolType": "wild",
          "weightedMultipliers": weighted({2: 60, 3: 30, 5: 10})}

Machine("StormPetrel", lines(LINES[:20]), 20, PAYS, seed=18,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("Squall", "Squall>=4 Squall<9 Win Total<10"), "SquallNoWin",
                                   ("GreatSquall", "Squall>=9 Win"), ("FreeSquall", "FreeSpins.Squall>=4 !Win"),
                                   ("MultipliedWild", "FreeSpins.MultipliedWild>=2 !Win")],
        solve=("Swell", "Squall"),
        base_game=Game([Reels("Swell", 24, [(0, 2, 3, 3, 4, 4, 4, 5, 6, 6, 7), *strips(1, 1)[1:4], (1, 2, 3, 3, 4, 4, 4, 5, 6, 6, 7)],
                              paid_back=0.39, wins=0.29, seed=1),
                        Reels("Squall", 1, strips(0, 0), seed=2)],
                       rules=[squalls({2: 15, 3: 30, 4: 27, 5: 16, 6: 7, 7: 3, 9: 2})],
                       awards=[(3, 12, 1), (4, 18, 1), (5, 25, 1)]),
        free_spins=Game([Reels("Gale", 3, strips(3, 1), seed=3, apart=("WILD",)),
                         Reels("Squall", 1, strips(1, 0), seed=4, apart=("WILD",))],
                        rules=[STRUCK, squalls({3: 40, 4: 30, 5: 18, 6: 8, 7: 3, 9: 1})],
                        awards=[(3, 5, 1), (4, 8, 1), (5, 12, 1)])).make()
