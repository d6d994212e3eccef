#!/usr/bin/python3
"""The recipe of "CargoHoist": twenty lines on three floors. Wilds come as cages, and their arrows lead upstairs."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, lines, odds

PAYS = {"PIC1": (30, 90, 300), "PIC2": (20, 60, 180), "PIC3": (15, 40, 120), "PIC4": (10, 30, 80),
        "PIC5": (10, 25, 60), "A": (5, 15, 40), "K": (5, 12, 35), "Q": (4, 10, 25), "J": (4, 8, 20),
        "SCATTER": (40, 200, 1000)}

# The higher the floor, the more cages, and the dearer its goods.
NO_CAGE = (0, 1, 3, 3, 3, 4, 4, 4, 4, 5, 5)
ONE_CAGE = (3, 3, 8, 8, 10, 11, 12, 13, 14, 15, 15)
QUIET = [NO_CAGE, ONE_CAGE, ONE_CAGE, ONE_CAGE, ONE_CAGE]
BUSY = [NO_CAGE] + [(3, 1, 3, 3, 3, 4, 4, 4, 4, 5, 5)] * 4
FIRST_FLOOR = [(0, 0, 3, 3, 4, 4, 4, 4, 4, 4, 4)] + [(3, 0, 2, 2, 3, 3, 3, 3, 3, 3, 3)] * 4
TOP_FLOOR = [(0, 0, 4, 4, 4, 4, 4, 3, 3, 3, 3)] + [(3, 0, 3, 3, 3, 3, 3, 3, 3, 2, 2)] * 4
NIGHT_SHIFT = [NO_CAGE] + [(3, 1, 3, 3, 3, 3, 3, 3, 4, 4, 4)] * 4
CAGES = {"stacks": {"WILD": 3}, "apart": ("WILD",)}


def hoist(chance):
    return {"$type": "DozuzozuvEvaluation", "arrowChancePerWildStack": odds(chance, 100), "floors": [
        {"reelSetName": "First Floor", "wildMultiplier": 2, "arrowChancePerWildStack": odds(25, 100)},
        {"reelSetName": "Top Floor", "wildMultiplier": 5, "arrowChancePerWildStack": odds(0, 100)}]}


Machine("CargoHoist", lines(LINES[:20]), 20, PAYS, seed=39,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("Cage", "Expanded Win !Bonus"), ("Ride", "Ride=1 Win"),
                                   ("RideStays", "Ride=3 Ride.Stays !Ride.Climbs Ride.Win"),
                                   ("RideToTop", "Ride=4 Ride.Climbs Ride.Stays Ride.Total>=20"),
                                   ("FreeRide", "FreeSpins=8 FreeSpins.Ride<4 FreeSpins.Ride.Win !FreeSpins.RideWithoutLines"),
                                   ("FreeRideNoLines", "FreeSpins=8 FreeSpins.Ride<4 FreeSpins.Ride.Win FreeSpins.RideWithoutLines")],
        solve=("Quiet Day", "Busy Day"),
        base_game=Game([Reels("Quiet Day", 9, QUIET, seed=1, **CAGES), Reels("Busy Day", 1, BUSY, seed=2, **CAGES),
                        Reels("First Floor", 0, FIRST_FLOOR, seed=3, **CAGES), Reels("Top Floor", 0, TOP_FLOOR, seed=4, **CAGES)],
                       awards=[(3, 8, 1), (4, 12, 1), (5, 20, 1)], rules=[hoist(10)]),
        free_spins=Game([Reels("Night Shift", 1, NIGHT_SHIFT, seed=5, **CAGES)],
                        awards=[(3, 5, 1), (4, 8, 1), (5, 12, 1)], rules=[hoist(25)])).make()
