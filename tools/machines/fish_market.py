#!/usr/bin/python3
"""The recipe of "FishMarket": twenty lines that cascade. An emptied reel turns wild, and long runs win free spins."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels

CASCADES = {"$type": "CascadingPaylineEvaluation", "directions": ["LeftToRight"], "paylines": LINES[:20],
            "stackWildsOnClearedReels": True}
PAYS = {"WILD": {"5": 400}, "PIC1": (25, 75, 250), "PIC2": (20, 50, 150), "PIC3": (15, 40, 100), "PIC4": (12, 30, 80),
        "PIC5": (10, 25, 60), "A": (6, 15, 40), "K": (5, 12, 30), "Q": (4, 8, 20), "J": (3, 6, 15)}


def ladder(spins):
    """The steps of data/Ladder.json: the free spins for one cascade, two, and so on."""
    return {"$type": "FreeSpinsCascadeEvaluation", "mathModelIdToSpin": "FishMarket.FreeSpins.1",
            "bonuses": [{"cascades": step + 1, "spinsAwarded": award} for step, award in enumerate(spins) if award]}


# Crates lie in piles, so that one win can empty a reel. Reel sets with more piles also have more swordfish.
SLOW_DAY = [(0, 3, 3, 3, 4, 5, 5, 6, 9, 11)] + [(3, 3, 3, 3, 4, 5, 5, 6, 9, 11)] * 4
FRESH_CATCH = [(0, 3, 3, 4, 4, 6, 6, 6, 9, 9)] + [(6, 3, 3, 4, 4, 6, 6, 6, 9, 9)] * 4
AUCTION = [(0, 6, 6, 6, 6, 6, 4, 4, 3, 3)] + [(8, 6, 6, 6, 6, 6, 4, 4, 3, 3)] * 4
FEW_PILES = {"PIC5": 2, "J": 2}
PILES = {"PIC1": 3, "PIC2": 3, "PIC3": 2, "PIC4": 2, "PIC5": 3, "A": 2, "K": 2, "Q": 3, "J": 3}

Machine("FishMarket", CASCADES, 20, PAYS, seed=14, specials={"WILD": "wild"},
        outcomes=USUAL_OUTCOMES[:3] + [
            ("FreeSpins", "FreeSpins Total>=20 !ReelWild !FreeSpins.Retrigger"), ("FreeSpinsWithWin", "FreeSpins Cascades>=6"),
            "MegaWin", "Retrigger", ("Cascades", "Cascades=3 !ReelWild"), ("ReelWild", "ReelWild=1 Cascades=2"),
            ("WideWild", "WideWild=1 !Bonus"), ("WidestWild", "WideWild=2 !Bonus"),
            ("WildWinsLater", "WildWinsLater !Bonus"), ("WildStandsAtBonus", "WildStands FreeSpins")],
        solve=("Slow Day", "Fresh Catch"),
        base_game=Game([Reels("Slow Day", 9, SLOW_DAY, FEW_PILES, steps=0),
                        Reels("Fresh Catch", 1, FRESH_CATCH, PILES, steps=0)],
                       rules=[ladder([0, 0, 0, 10, 15, 25])]),
        free_spins=Game([Reels("Auction", 1, AUCTION, PILES, steps=0)],
                        rules=[ladder([0, 0, 0, 2, 4, 6])])).make()
