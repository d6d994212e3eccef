#!/usr/bin/python3
"""The recipe of "CoralCrown": twenty modest lines, and a symbol that blooms over three reels and pays them again."""
from recipe import LINES, Game, Machine, Reels, lines, odds, weighted

# A bloom on the first three reels wins on all twenty lines, so there the pay for three of a kind counts in whole bets.
PAYS = {"PIC1": (20, 60, 300), "PIC2": (15, 40, 160), "PIC3": (12, 30, 120), "PIC4": (10, 25, 100),
        "PIC5": (8, 20, 80), "A": (5, 12, 50), "K": (5, 12, 40), "Q": (4, 10, 30), "J": (4, 10, 30),
        "SCATTER": (40, 200, 1000)}

SHELF = [(0, 2, 3, 3, 4, 4, 4, 5, 5, 6, 6), (2, 1, 3, 3, 4, 4, 4, 5, 5, 6, 6), (2, 2, 3, 3, 4, 4, 4, 5, 5, 6, 6),
         (2, 1, 3, 3, 4, 4, 4, 5, 5, 6, 6), (2, 1, 3, 3, 4, 4, 4, 5, 5, 6, 6)]
REEF = [(0, 2, 4, 4, 4, 4, 4, 5, 5, 5, 5), *[(6, scatters, 4, 4, 4, 4, 4, 4, 4, 4, 4) for scatters in (1, 2, 1, 1)]]
GARDEN = [(0, 0, 2, 3, 3, 4, 4, 6, 6, 7, 7), *[(2, 0, 2, 3, 3, 4, 4, 6, 6, 7, 7)] * 4]


def bloom(chance, out_of, reels):
    return {"$type": "ExpandingSymbolEvaluation", "triggeringChance": odds(chance, out_of),
            "weightedReelSelection": weighted(dict(enumerate(reels)))}


Machine("CoralCrown", lines(LINES[:20]), 20, PAYS, seed=10,
        outcomes=[("Loss", "!Total !Bonus !Bloom"), ("Win", "Win Total<3 !Bonus !Bloom"),
                  ("BigWin", "Total>=10 Total<25 !Bonus !Bloom"), "FreeSpins", "FreeSpinsWithWin",
                  ("Bloom", "BloomPays>2 BloomPays<8 !Win"), ("BloomNoWin", "Bloom !Total"),
                  ("BloomAfterWin", "BloomPays>2 Total<10 Win"), ("BloomBigWin", "BloomPays>=25 Win"),
                  ("BloomAfterAll", "Bloom !BloomPays Win"), ("BloomWithFreeSpins", "BloomPays>2 FreeSpins"),
                  ("BloomNoWinWithFreeSpins", "Bloom !BloomPays FreeSpins")],
        solve=("Shelf", "Reef"),
        base_game=Game([Reels("Shelf", 12, SHELF, wins=0.29, seed=1, apart=("WILD",)),
                        Reels("Reef", 1, REEF, {"WILD": 2, "PIC1": 2}, wins=0.45, seed=2, apart=("WILD",))],
                       awards=[(3, 7, 1), (4, 10, 1), (5, 15, 1)], rules=[bloom(1, 18, (2, 3, 5, 2, 1))]),
        free_spins=Game([Reels("Garden", 1, GARDEN, wins=0.33, seed=3, apart=("WILD",))],
                        rules=[bloom(1, 1, (2, 3, 5, 2, 1))])).make()
