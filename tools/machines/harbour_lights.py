#!/usr/bin/python3
"""The recipe of "HarbourLights": twenty lines, and free spins at night under stacked wilds."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, lines

PAYS = {"WILD": (100, 400, 2000), "PIC1": (40, 150, 800), "PIC2": (30, 120, 500), "PIC3": (25, 80, 300),
        "PIC4": (20, 60, 200), "A": (15, 40, 125), "K": (10, 30, 100), "Q": (10, 25, 75), "J": (8, 20, 60),
        "SCATTER": (40, 200, 1000)}

# A letter that is frequent on one reel is rare on the next, which makes room for larger wins.
DUSK = [(1, 2, 3, 4, 5, 5, 8, 5, 10, 5), (1, 1, 4, 7, 3, 6, 2, 11, 2, 10), (1, 2, 2, 4, 6, 4, 9, 4, 8, 8),
        (2, 1, 5, 3, 4, 6, 7, 6, 8, 5), (1, 2, 4, 4, 5, 6, 5, 8, 7, 6)]
TIDE = [(2, 2, 3, 4, 6, 5, 7, 5, 6, 7), (9, 1, 3, 4, 4, 5, 3, 5, 6, 7), (9, 2, 3, 3, 3, 5, 5, 7, 4, 6),
        (9, 1, 3, 4, 3, 6, 4, 7, 7, 3), (6, 2, 2, 3, 2, 5, 4, 7, 8, 8)]
NIGHT = [(1, 2, 3, 4, 5, 5, 6, 6, 7, 8), (5, 2, 3, 4, 5, 4, 7, 6, 6, 5), (5, 2, 2, 3, 4, 4, 3, 7, 8, 9),
         (5, 2, 3, 4, 4, 6, 7, 6, 5, 5), (3, 2, 3, 2, 6, 3, 7, 7, 7, 7)]
HIGH_TIDE = [(2, 2, 4, 2, 6, 4, 5, 7, 6, 9), (9, 2, 4, 4, 3, 5, 6, 4, 4, 6), (9, 2, 3, 3, 5, 4, 6, 5, 5, 5),
             (9, 2, 1, 4, 4, 4, 7, 6, 6, 4), (6, 2, 4, 3, 4, 5, 4, 7, 6, 6)]
STACKED = {"WILD": 3}

Machine("HarbourLights", lines(LINES[:20]), 20, PAYS, seed=36,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "EpicWin", "Retrigger", ("RetriggerWithLines", "FreeSpins.ScattersWithLines")],
        solve=("Dusk", "Lantern Tide"),
        base_game=Game([Reels("Dusk", 19, DUSK, paid_back=0.4365, wins=0.34, seed=1),
                        Reels("Lantern Tide", 1, TIDE, STACKED, paid_back=3.65, wins=0.46, seed=2)],
                       awards=[(3, 10, 2), (4, 15, 2), (5, 20, 2)]),
        free_spins=Game([Reels("Night", 4, NIGHT, STACKED, paid_back=1.355, wins=0.36, seed=3),
                         Reels("High Tide", 1, HIGH_TIDE, STACKED, paid_back=3.59, wins=0.45, seed=4)],
                        awards=[(3, 5, 1), (4, 8, 1), (5, 12, 1)])).make()
