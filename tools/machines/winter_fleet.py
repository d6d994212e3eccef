#!/usr/bin/python3
"""The recipe of "WinterFleet": ten lines, a fleet of small machines, free spins, and a flame game in both games."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, awards, lines, odds, weighted

PAYS = {"PIC1": (40, 120, 400), "PIC2": (25, 75, 200), "PIC3": (20, 60, 150), "PIC4": (15, 40, 100), "PIC5": (12, 30, 80),
        "A": (8, 20, 50), "K": (8, 20, 40), "Q": (5, 12, 30), "J": (5, 12, 25), "SCATTER": (20, 100, 500)}
SPECIALS = {"WILD": "wild", "SCATTER": "scatter", "BONUS": "bonus"}


def reels(wilds, scatters=0, globes=0):
    """A reel set has a single kind of trigger. One of them lies on every reel, and a second one on two reels."""
    return [(wild, scatters * (1 + (reel in (1, 3))), globes * (1 + (reel in (0, 4))), 2, 3, 3, 4, 4, 5, 5, 5, 5)
            for reel, wild in enumerate(wilds)]


def flames(marks):
    return {"$type": "FlameBonusEvaluation", "flameMarkChance": odds(marks, 100), "flameMarkTriggerCount": 6,
            "flameChance": odds(12, 100), "flameBonusSpins": 6,
            "weightedFixedPay": weighted({10: 22, 20: 28, 30: 20, 50: 17, 80: 7, 100: 4, 250: 2})}


# If the last three reels are wild, a match on the first two pays for five of a kind. So they match often, but mostly with
# jacks.
BOAT = [(0, 0, 0, 1, 2, 4, 6, 1, 7, 1, 6, 11), (0, 0, 0, 1, 2, 1, 1, 8, 1, 11, 5, 9), (7, 0, 0, 2, 2, 2, 2, 2, 3, 3, 7, 9),
        (3, 0, 0, 3, 3, 4, 4, 4, 5, 5, 4, 4), (1, 0, 0, 3, 3, 3, 4, 4, 5, 5, 5, 5)]
FLAGS = {"$type": "WeightedWindowMultiplierEvaluation", "multiplierPools": weighted({1: 84, 2: 11, 3: 4, 5: 1})}
FLEET = {"$type": "ZandrelEvaluation", "mathModelIdToSpin": "WinterFleet.Boat.1", "triggerSymbolType": "scatter",
         "startingActiveMachines": 2, "requiredObservedWatermarks": [4, 9],
         "zandrelBonuses": awards([(3, 8, 1), (4, 10, 1), (5, 12, 1)]),
         "zandrelWatermarkPool": [{"weight": 3, "values": [0, 0, 1, 1, 1, 2, 2]}, {"weight": 2, "values": [0, 1, 1, 2, 2, 3]}]}
GLOBES = {"triggerSymbolType": "bonus"}

Machine("WinterFleet", lines(LINES[:10]), 10, PAYS, seed=40, specials=SPECIALS,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("Fleet", "Fleet Boats=3 Total>=15 !Win"), "FleetWithWin",
                                   ("WholeFleet", "Boats=4 Total>=50"), "UnlockOnLastSpin",
                                   ("Flag", "Fleet.WindowMultiplier=5 !Win"), ("Marks", "Marks=5 !Bonus"),
                                   ("Flame", "Flame Melted>=4 !Win"), "FlameWithWin", ("FlameWithFreeSpins", "Flame FreeSpins"),
                                   ("FlameWithFleet", "Flame Fleet"), ("FreeFlame", "FreeSpins.Flame")],
        solve=("Pack Ice", "Thaw"),
        base_game=Game([Reels("Pack Ice", 40, reels((0, 2, 2, 2, 2), scatters=1), paid_back=0.46, wins=0.24, seed=1),
                        Reels("Thaw", 10, reels((2, 5, 5, 4, 3), scatters=1), {"WILD": 3}, paid_back=1.2, wins=0.36, seed=2),
                        Reels("Northern Lights", 50, reels((0, 3, 3, 2, 2), globes=1), paid_back=0.56, wins=0.28, seed=3)],
                       awards=[(3, 10, 1), (4, 15, 1), (5, 20, 1)], award_members=GLOBES, rules=[FLEET, flames(12)]),
        free_spins=Game([Reels("Snow Globe", 1, reels((1, 4, 4, 3, 3), globes=1), {"WILD": 2}, paid_back=0.9, wins=0.36, seed=4)],
                        awards=[(3, 5, 1)], award_members=GLOBES, rules=[flames(19)]),
        others={"Boat": Game([Reels("Boat", 1, BOAT, seed=5, steps=0)], rules=[FLAGS])}).make()
