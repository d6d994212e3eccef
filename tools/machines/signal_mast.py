#!/usr/bin/python3
"""The recipe of "SignalMast": two flags name a picture and what it gets; the free spins have nothing but pictures."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, lines

PAYS = {"PIC1": (20, 60, 250), "PIC2": (15, 40, 150), "PIC3": (12, 30, 100), "PIC4": (10, 25, 80),
        "PIC5": (10, 20, 60), "A": (6, 15, 40), "K": (5, 12, 30), "Q": (5, 10, 25), "J": (4, 10, 25),
        "SCATTER": (40, 200, 1000)}

HAZE = [(0, 2, 3, 4, 4, 5, 5, 4, 4, 5, 5), *[(2, scatters, 3, 4, 4, 5, 5, 4, 4, 5, 5) for scatters in (1, 2, 1, 1)]]
CLEAR = [(0, 2, 6, 6, 6, 6, 6, 3, 3, 3, 3), *[(4, scatters, 6, 6, 6, 6, 6, 2, 2, 2, 2) for scatters in (1, 2, 1, 1)]]
DRESSED = [(0, 2, 6, 7, 8, 9, 9, 0, 0, 0, 0), *[(2, scatters, 6, 7, 8, 9, 9, 0, 0, 0, 0) for scatters in (1, 2, 1, 1)]]
PAIRS = {f"PIC{number}": 2 for number in range(1, 6)}
FLAGS = {"$type": "SideReelTreasureEvaluation", "symbols": ["PIC1", "PIC4", "PIC2", "PIC5", "PIC3"],
         "bonus": [2, "WILD", 3, 2, 5, 2, 3, "WILD", 2, 10, 2, 3]}

Machine("SignalMast", lines(LINES[:20]), 20, PAYS, seed=26,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("SideWild", "SideWild>=3 Win Total<10 !Bonus"),
                                   ("SideMultiplier", "SideMultiplier=5 Total<10 !Bonus"),
                                   ("SideNotShown", "SideNotShown !Bonus")],
        solve=("Haze", "Clear Sight"),
        base_game=Game([Reels("Haze", 12, HAZE, wins=0.29, seed=1),
                        Reels("Clear Sight", 1, CLEAR, PAIRS, wins=0.42, seed=2)],
                       awards=[(3, 12, 1), (4, 16, 1), (5, 24, 1)], rules=[FLAGS]),
        free_spins=Game([Reels("Dressed Overall", 1, DRESSED, PAIRS, wins=0.5, seed=3)],
                        awards=[(3, 5, 1), (4, 10, 1)], rules=[FLAGS])).make()
