#!/usr/bin/python3
"""The recipe of "LimpetRock": twenty lines, and free spins at double pay in which every wild stays."""
from recipe import LINES, USUAL_OUTCOMES, Game, Machine, Reels, awards, lines

PAYS = {"PIC1": (30, 100, 400), "PIC2": (25, 75, 250), "PIC3": (20, 60, 180), "PIC4": (15, 45, 120), "PIC5": (15, 35, 100),
        "A": (10, 20, 60), "K": (8, 18, 50), "Q": (5, 15, 40), "J": (5, 12, 30), "SCATTER": (40, 200, 1000)}


def strips(wilds, scatters, times=1):
    """Limpets, the wilds, never lie on the first reel."""
    return [(wilds if reel else 0, count, *(times * n for n in (3, 3, 4, 4, 4, 5, 6, 6, 7))) for reel, count in enumerate(scatters)]


CLINGING = {"$type": "VovaZuvaEvaluation", "mathModelIdToSpin": "LimpetRock.FreeSpins.1", "triggerSymbolType": "scatter",
            "freeSpinBonuses": awards([(3, 9, 2), (4, 12, 2), (5, 15, 2)]), "retriggerSpins": 3, "maximumFreeSpins": 21}
SCATTERS = (2, 1, 1, 1, 2)

Machine("LimpetRock", lines(LINES[:20]), 20, PAYS, seed=38,
        outcomes=USUAL_OUTCOMES + ["Retrigger", ("Limpets", "FreeSpins.Locked>=5 FreeSpins.LockedAtOnce=2 !Win"),
                                   ("SixLimpets", "FreeSpins.LockedAtOnce>=6"), ("NoLimpet", "FreeSpins !FreeSpins.Locked")],
        solve=("Ebb", "Flood"),
        base_game=Game([Reels("Ebb", 9, strips(2, SCATTERS), paid_back=0.56, wins=0.34, seed=1),
                        Reels("Flood", 1, strips(6, SCATTERS), {"WILD": 2}, seed=2)],
                       rules=[CLINGING]),
        # A rare reel set with limpets in pairs.
        free_spins=Game([Reels("Low Tide", 30, strips(2, (3, 2, 2, 2, 3), 1), seed=3, apart=("WILD",)),
                         Reels("Breaker", 1, strips(8, (0,) * 5), {"WILD": 2}, seed=4)])).make()
