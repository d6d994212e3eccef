#!/usr/bin/python3
"""The recipe of "TidePools": heaps of stones that all hide the same, and a column of crabs that walks the reels."""
from recipe import LINES, Game, Machine, Reels, lines, weighted

PAYS = {"PIC1": (25, 80, 300), "PIC2": (20, 50, 200), "PIC3": (15, 40, 150), "PIC4": (12, 30, 100),
        "PIC5": (10, 25, 80), "A": (6, 15, 50), "K": (5, 12, 40), "Q": (4, 10, 30), "J": (4, 10, 30),
        "SCATTER": (40, 200, 1000)}
MOST_FREE_SPINS = 20  # the machine's configuration has the same number


def strips(wilds, scatters, stones):
    return [(wild, scatter, stone, 3, 3, 4, 4, 4, 5, 5, 5, 5) for wild, scatter, stone in zip(wilds, scatters, stones)]


NONE = (0,) * 5
# On the last reel the crabs lie in stacks of three. A stack that is completely visible walks over the reels.
EBB = strips((0, 1, 1, 1, 3), (2, 1, 2, 2, 1), (6, 6, 6, 3, 6))
SHINGLE = strips((0, 1, 1, 1, 3), (2, 1, 2, 2, 1), (15, 15, 12, 12, 9))
WALK = strips(NONE, NONE, (6, 6, 6, 6, 6))
FLOOD = [*strips(NONE, NONE, (9, 9, 9, 9)), (12, 0, 3, 1, 1, 1, 1, 1, 2, 2, 2, 2)]
STACKS = {"WILD": 3, "MYSTERY": 3}
STONES = {"$type": "MysterySymbolEvaluation", "replaceSymbolName": "MYSTERY", "weightedReplacementPool": weighted(
    {"PIC1": 2, "PIC2": 2, "PIC3": 3, "PIC4": 3, "PIC5": 3, "A": 3, "K": 3, "Q": 3, "J": 3})}
CRABS = {"$type": "WalkingWildBonusEvaluation", "wildSymbolName": "WILD", "bonusMathModelName": "TidePools.Walk.1",
         "freeSpinMathModelName": "TidePools.FreeSpins.1", "freeSpinTriggerSymbolType": "scatter",
         "freeSpinTriggerSymbolCount": 3, "maxFreeSpins": MOST_FREE_SPINS}

Machine("TidePools", lines(LINES[:20]), 20, PAYS, seed=22,
        specials={"WILD": "wild", "SCATTER": "scatter", "MYSTERY": "mystery"},
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins=5 !Win !Walk"),
                  ("FreeSpinsWithWin", "FreeSpins>0 FreeSpins<10 Win !Walk"), ("Stones", "Mystery>=7 Win Total<10 !Bonus"),
                  ("Walk", "Walk.Total>3 Win !FreeSpins Total<10"), ("WalkAndFreeSpins", "Walk FreeSpins>0 FreeSpins<10 Win"),
                  ("SecondCrab", "FreeSpins.Columns=2 FreeSpins<9 !Walk"),
                  ("MostSpins", f"FreeSpins={MOST_FREE_SPINS} FreeSpins.NoMoreSpins !Walk")],
        solve=("Ebb", "Shingle"),
        base_game=Game([Reels("Ebb", 5, EBB, STACKS, seed=1, steps=0), Reels("Shingle", 1, SHINGLE, STACKS, seed=2, steps=0)],
                       rules=[STONES, CRABS]),
        free_spins=Game([Reels("Flood", 1, FLOOD, STACKS, seed=3, steps=0)], rules=[STONES]),
        others={"Walk": Game([Reels("Strand", 1, WALK, STACKS, seed=4, steps=0)], rules=[STONES])}).make()
