#!/usr/bin/python3
"""The recipe of "CargoHoist": twenty lines on three floors. Wilds come as cages, and their arrows lead upstairs."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, lines, odds

# The upper floors are a separate machine in the scene, which finds these symbols by names that no other machine has.
PAYS = {"CARGO_TEA": (30, 90, 300), "CARGO_SILK": (20, 60, 180), "CARGO_RUM": (15, 40, 120),
        "CARGO_FRUIT": (10, 30, 80), "CARGO_COFFEE": (10, 25, 60), "CARGO_A": (5, 15, 40), "CARGO_K": (5, 12, 35),
        "CARGO_Q": (4, 10, 25), "CARGO_J": (4, 8, 20), "SCATTER": (40, 200, 1000)}

# Higher floors have more cages, and more valuable goods.
NO_CAGE = (0, 1, 3, 3, 3, 4, 4, 4, 4, 5, 5)
ONE_CAGE = (3, 3, 6, 7, 8, 9, 10, 10, 11, 12, 12)
QUIET = [NO_CAGE, ONE_CAGE, ONE_CAGE, ONE_CAGE, ONE_CAGE]
BUSY = [NO_CAGE] + [(3, 1, 3, 3, 3, 4, 4, 4, 4, 5, 5)] * 4
FIRST_FLOOR = [(0, 0, 3, 3, 4, 4, 4, 4, 4, 4, 4)] + [(3, 0, 3, 3, 3, 3, 3, 3, 3, 3, 3)] * 4
TOP_FLOOR = [(0, 0, 4, 4, 4, 4, 4, 3, 3, 3, 3)] + [(3, 0, 3, 3, 3, 3, 3, 3, 3, 2, 2)] * 4
NIGHT_SHIFT = [NO_CAGE] + [(3, 1, 3, 3, 3, 3, 3, 3, 3, 3, 3)] * 4
CAGES = {"stacks": {"WILD": 3}, "apart": ("WILD",)}


def hoist(chance):
    return {"$type": "DozuzozuvEvaluation", "arrowChancePerWildStack": odds(chance, 100), "floors": [
        {"reelSetName": "First Floor", "wildMultiplier": 2, "arrowChancePerWildStack": odds(25, 100)},
        {"reelSetName": "Top Floor", "wildMultiplier": 5, "arrowChancePerWildStack": odds(0, 100)}]}


Machine("CargoHoist", lines(LINES[:20]), 20, PAYS, seed=39,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("RetriggerWithLines", "FreeSpins.ScattersWithLines"),
                                   ("Cage", "Expanded Win !Bonus"), ("Ride", "Ride=1 Win"),
                                   ("RideStays", "Ride=3 Ride.Stays !Ride.Climbs Ride.Win"),
                                   ("RideToTop", "Ride=4 Ride.Multiplier=5 Ride.Total>=20"),
                                   ("FreeRide", "FreeSpins=10 FreeSpins.Ride<4 FreeSpins.Ride.Win !FreeSpins.RideWithoutLines"),
                                   ("FreeRideNoLines", "FreeSpins=10 FreeSpins.Ride<4 FreeSpins.Ride.Win FreeSpins.RideWithoutLines")],
        solve=("Quiet Day", "Busy Day"),
        base_game=Game([Reels("Quiet Day", 9, QUIET, seed=1, **CAGES), Reels("Busy Day", 1, BUSY, seed=2, **CAGES),
                        Reels("First Floor", 0, FIRST_FLOOR, seed=3, **CAGES), Reels("Top Floor", 0, TOP_FLOOR, seed=4, **CAGES)],
                       awards=[(3, 10, 1), (4, 15, 1), (5, 20, 1)], rules=[hoist(10)]),
        free_spins=Game([Reels("Night Shift", 1, NIGHT_SHIFT, seed=5, **CAGES)],
                        awards=[(3, 5, 1), (4, 8, 1), (5, 12, 1)], rules=[hoist(35)])).make()
