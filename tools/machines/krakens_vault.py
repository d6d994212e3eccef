#!/usr/bin/python3
"""The recipe of "KrakensVault": 1024 ways on four rows, where the wilds come in stacks."""
from recipe import USUAL_OUTCOMES, Game, Machine, Reels

WAYS = 50
PAYS = {"PIC1": (30, 75, 200), "PIC2": (20, 50, 120), "PIC3": (15, 40, 90), "PIC4": (12, 30, 70),
        "PIC5": (10, 25, 60), "A": (8, 15, 40), "K": (8, 15, 35), "Q": (6, 12, 30), "J": (5, 10, 25),
        "TEN": (5, 10, 20), "SCATTER": (100, 500, 2500)}

# In the abyss the kraken's stacks cover only two or three rows. When it rises, a stack can fill a reel. In the vault it is
# exactly as high as a reel, and moves fully into view.
ABYSS = [(0, 1, 3, 2, 7, 2, 7, 2, 8, 2, 8, 3), (2, 1, 3, 6, 2, 6, 2, 8, 2, 8, 3, 2),
         (2, 1, 3, 3, 3, 3, 4, 4, 5, 4, 5, 8), (2, 1, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5),
         (3, 1, 3, 3, 3, 4, 4, 4, 5, 5, 5, 5)]
RISING = [(0, 1, 3, 4, 4, 4, 4, 5, 5, 5, 5, 5)] + [(5, 1, 3, 3, 3, 3, 4, 4, 4, 5, 5, 5)] * 4
VAULT = [(0, 1, 4, 4, 4, 4, 4, 4, 5, 5, 5, 5)] + [(4, 1, 3, 3, 4, 4, 4, 4, 4, 4, 5, 5)] * 4
STACKED = {"WILD": 5}
NUDGES = {"$type": "ExpandingWildEvaluation", "reels": [1, 2, 3, 4]}

Machine("KrakensVault", {"$type": "AllWaysEvaluation", "betInterval": WAYS}, WAYS, PAYS, seed=5, rows=4,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "EpicWin", "Retrigger",
                                   *((note, f"FreeSpins.{note} !Win") for note in ("NudgeUp", "NudgeDown", "FullReel"))],
        solve=("Abyss", "Kraken Rising"),
        base_game=Game([Reels("Abyss", 19, ABYSS, STACKED, paid_back=0.5765, wins=0.400, seed=1),
                        Reels("Kraken Rising", 1, RISING, STACKED, paid_back=2.300, wins=0.570, seed=2)],
                       awards=[(3, 10, 1), (4, 15, 1), (5, 20, 1)]),
        free_spins=Game([Reels("Open Vault", 1, VAULT, {"WILD": 4}, paid_back=1.45, wins=0.570, seed=3, apart=("WILD",))],
                        rules=[NUDGES],
                        awards=[(3, 5, 1), (4, 10, 1), (5, 15, 1)])).make()
