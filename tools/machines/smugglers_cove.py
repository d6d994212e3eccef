#!/usr/bin/python3
"""The recipe of "SmugglersCove": ten lines that pay from both sides, often and little, and a wild that doubles."""
from recipe import USUAL_OUTCOMES, Game, Machine, Reels, weighted

# Every line is symmetrical, so that both sides win equally often.
LINES = [[1, 1, 1, 1, 1], [0, 0, 0, 0, 0], [2, 2, 2, 2, 2], [0, 1, 2, 1, 0], [2, 1, 0, 1, 2],
         [0, 0, 1, 0, 0], [2, 2, 1, 2, 2], [1, 0, 0, 0, 1], [1, 2, 2, 2, 1], [1, 0, 1, 0, 1]]
BOTH_WAYS = {"$type": "PaylineEvaluation", "directions": ["LeftToRight", "RightToLeft"], "paylines": LINES}
PAYS = {"PIC1": (25, 100, 500), "PIC2": (15, 60, 250), "PIC3": (12, 40, 150), "PIC4": (10, 30, 120),
        "A": (6, 20, 80), "K": (5, 15, 60), "Q": (4, 12, 50), "J": (4, 10, 40), "SCATTER": (20, 100, 500)}

# Wilds lie only on the three inner reels, where they help both sides. They have no pay of their own.
LOW_WATER = [(0, 2, 3, 4, 4, 5, 5, 6, 6, 7), (1, 1, 3, 4, 4, 5, 5, 6, 7, 6), (1, 1, 3, 4, 4, 5, 6, 6, 6, 6),
             (1, 1, 3, 4, 4, 5, 5, 6, 7, 6), (0, 2, 3, 4, 4, 5, 5, 6, 6, 7)]
LANDING = [(0, 2, 3, 4, 4, 5, 5, 6, 6, 7), (3, 1, 3, 4, 4, 4, 5, 6, 6, 6), (6, 1, 3, 3, 4, 4, 5, 5, 5, 6),
           (3, 1, 3, 4, 4, 4, 5, 6, 6, 6), (0, 2, 3, 4, 4, 5, 5, 6, 6, 7)]
# In the hideout (the free spins) wilds lie apart, and each gets a random multiplier.
HIDEOUT = [(0, 2, 4, 4, 5, 5, 5, 5, 6, 6), (4, 1, 3, 4, 4, 4, 5, 5, 6, 6), (4, 1, 3, 4, 4, 4, 5, 5, 6, 6),
           (4, 1, 3, 4, 4, 4, 5, 5, 6, 6), (0, 2, 4, 4, 5, 5, 5, 5, 6, 6)]
TOSSED = {"$type": "WeightedWindowMultiplierEvaluation", "symbolName": "WILD",
          "multiplierPools": weighted({2: 60, 3: 30, 5: 10})}
STACKED = {"WILD": 3}

Machine("SmugglersCove", BOTH_WAYS, len(LINES), PAYS, seed=3, wild_multiplier=2,
        outcomes=USUAL_OUTCOMES + ["WinFromTheRight", "MegaWin", "EpicWin", "Retrigger",
                                   ("MultipliedWild", "FreeSpins.MultipliedWild=1 !Win"),
                                   ("Spout", "FreeSpins.MultipliedWild>=2 !Win")],
        solve=("Low Water", "Landing"),
        base_game=Game([Reels("Low Water", 15, LOW_WATER, {}, paid_back=0.5718, wins=0.300, seed=1),
                        Reels("Landing", 1, LANDING, STACKED, paid_back=1.9, wins=0.430, seed=2)],
                       awards=[(3, 12, 1), (4, 18, 1), (5, 25, 1)]),
        free_spins=Game([Reels("Hideout", 1, HIDEOUT, paid_back=0.68, wins=0.450, seed=3, apart=("WILD",))],
                        rules=[TOSSED], details={"WILD": {"multiplier": 1}},
                        awards=[(3, 6, 1), (4, 9, 1), (5, 12, 1)])).make()
