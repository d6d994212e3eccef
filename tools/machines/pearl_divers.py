#!/usr/bin/python3
"""The recipe of "PearlDivers": 243 ways that win seldom, and then well."""
from recipe import Game, Machine, Reels

WAYS = 25
PAYS = {"PIC1": (60, 250, 1200), "PIC2": (40, 150, 700), "PIC3": (30, 120, 500), "PIC4": (25, 100, 350),
        "PIC5": (22, 75, 300), "A": (18, 55, 200), "K": (15, 40, 150), "Q": (12, 30, 120), "J": (10, 25, 100),
        "TEN": (7, 18, 75), "SCATTER": (50, 250, 1250)}

# What is common on one of the first reels is rare on the next: that is why this machine wins seldom.
SHALLOWS = [(0, 2, 3, 2, 2, 8, 2, 8, 3, 3, 8, 3), (0, 1, 3, 2, 8, 2, 2, 3, 8, 3, 3, 8),
            (1, 2, 3, 7, 2, 2, 8, 3, 3, 8, 3, 3), (1, 1, 3, 4, 4, 4, 4, 5, 5, 5, 5, 5),
            (1, 1, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5)]
DEEP = [(0, 2, 3, 4, 5, 4, 5, 5, 5, 4, 5, 5), (4, 1, 3, 4, 4, 4, 4, 4, 5, 4, 4, 6),
        (4, 2, 4, 4, 4, 4, 4, 4, 4, 5, 4, 4), (4, 1, 3, 4, 4, 4, 4, 4, 4, 4, 5, 5),
        (4, 1, 4, 4, 4, 4, 4, 4, 4, 4, 5, 5)]
BEDS = [(0, 2, 3, 4, 5, 4, 5, 5, 5, 4, 5, 5), (3, 1, 3, 4, 4, 4, 4, 5, 5, 5, 5, 6),
        (2, 2, 4, 4, 4, 4, 5, 5, 5, 5, 4, 4), (3, 1, 3, 4, 4, 4, 5, 5, 5, 5, 5, 5),
        (3, 1, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5)]
STACKED = {"WILD": 2, "PIC1": 2}

Machine("PearlDivers", {"$type": "AllWaysEvaluation", "betInterval": WAYS}, WAYS, PAYS, seed=8,
        base_game=Game([Reels("Shallows", 24, SHALLOWS, {}, paid_back=0.4886, wins=0.170, seed=1),
                        Reels("Deep Dive", 1, DEEP, STACKED, paid_back=3.700, wins=0.340, seed=2)],
                       awards=[(3, 8, 3), (4, 12, 3), (5, 20, 3)]),
        free_spins=Game([Reels("Oyster Beds", 1, BEDS, STACKED, paid_back=1.944, wins=0.300, seed=3)],
                        awards=[(3, 4, 1), (4, 6, 1), (5, 10, 1)])).make()
