#!/usr/bin/python3
"""The recipe of "SirensSong": 243 ways, three sirens whose free spins are worth the same, and shells to open."""
from recipe import USUAL_OUTCOMES, Game, Machine, Reels, weighted

WAYS = 25
PAYS = {"PIC1": (40, 100, 300), "PIC2": (30, 75, 200), "PIC3": (25, 60, 150), "PIC4": (20, 40, 100),
        "PIC5": (15, 30, 80), "A": (10, 20, 50), "K": (8, 15, 40), "Q": (6, 12, 30), "J": (5, 10, 25)}
SPECIALS = {"WILD": "wild", "SCATTER": "scatter", "PICKEM": "special1"}


def strips(wilds, scatters, shells):
    """Each argument has a count for every reel. The other symbols are nearly the same on all reels."""
    others = [(3, 3, 4, 4, 4, 5, 6, 6, 7), (3, 4, 3, 4, 5, 6, 5, 6, 6), (3, 3, 4, 5, 4, 5, 6, 6, 6),
              (3, 4, 4, 4, 4, 5, 6, 6, 6), (4, 3, 4, 4, 4, 5, 6, 6, 6)]
    return [(*specials, *rest) for *specials, rest in zip(wilds, scatters, shells, others)]


NONE = (0,) * 5
# A reel set has either lyres or shells, so that no spin starts both bonuses. Both lie on three reels, one for each siren.
LYRES = strips((0, 1, 1, 1, 1), (4, 0, 4, 0, 3), NONE)
SHELLS = strips((0, 1, 1, 1, 1), NONE, (0, 4, 4, 4, 0))
SWELL = strips((0, 4, 4, 4, 4), (4, 0, 4, 0, 3), NONE)
SONG = strips((0, 3, 3, 3, 3), NONE, NONE)

CALL = {"$type": "ChoiceInitiationEvaluation", "triggerSymbolType": "scatter", "triggerSymbolCount": 3}
SIRENS = {"$type": "FreeSpinChoiceEvaluation", "mathModelIdToSpin": "SirensSong.FreeSpins.1",
          "choices": [{"spinsAwarded": spins, "multiplier": multiplier} for spins, multiplier in ((20, 2), (10, 4), (5, 8))]}
# There are twelve shells: the first pick, and eleven more, of which three are a 0 and end the game.
ROCK = {"$type": "PickemEvaluation", "triggerSymbolType": "special1", "triggerCount": 3,
        "firstPickPool": weighted({50: 4, 75: 4, 100: 3, 150: 1}, "basePayout"),
        "prizePools": [{"weight": 4, "values": [0, 0, 0, 50, 50, 75, 75, 100, 125, 250, 500]},
                       {"weight": 1, "values": [0, 0, 0, 50, 75, 100, 100, 125, 200, 500, 1250]}]}

Machine("SirensSong", {"$type": "AllWaysEvaluation", "betInterval": WAYS}, WAYS, PAYS, seed=24, specials=SPECIALS,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "EpicWin", ("Pickem", "Pickem !Win Total>=14"), "PickemWithWin"],
        solve=("Lyres", "Swell"),
        base_game=Game([Reels("Lyres", 48, LYRES, paid_back=0.46, wins=0.29, seed=1),
                        Reels("Shells", 45, SHELLS, paid_back=0.46, wins=0.29, seed=2),
                        Reels("Swell", 7, SWELL, {"WILD": 2}, paid_back=1.6, wins=0.42, seed=3)],
                       rules=[CALL, ROCK], members={"choiceEvaluation": SIRENS}),
        free_spins=Game([Reels("Song", 1, SONG, paid_back=1.0, wins=0.42, seed=4)])).make()
