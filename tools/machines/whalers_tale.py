#!/usr/bin/python3
"""The recipe of "WhalersTale": twenty lines, free spins in which tankards turn fish into whales, and three capstans."""
from recipe import LINES, Game, Machine, Reels, lines, weighted

PAYS = {"PIC1": (40, 120, 400), "PIC2": (25, 80, 250), "PIC3": (20, 60, 200), "PIC4": (15, 50, 150),
        "PIC5": (15, 40, 120), "A": (10, 30, 100), "K": (8, 25, 80), "Q": (6, 20, 60), "J": (5, 15, 50)}


# A reel set ("evening") has pipes or capstans, never both.
def evening(wilds, pipes, capstans):
    return [(wild, pipes - (pipes > 1 and reel == 3), capstans - (capstans > 1 and reel == 1), 3, 3, 4, 4, 4, 5, 5, 6, 7)
            for reel, wild in enumerate(wilds)]


TANKARDS = {"$type": "VuzezezoDaVavEvaluation", "mathModelIdToSpin": "WhalersTale.FreeSpins.1",
            "triggerSymbolType": "scatter", "triggerSymbolCount": 3, "freeSpinsAwarded": 7, "transformSymbol": "PIC1",
            "watermarkPool": [{"weight": 6, "values": [0, 0, 0, 0, 1, 1, 1, 2]}, {"weight": 3, "values": [0, 0, 0, 1, 1, 1, 1, 2]},
                              {"weight": 1, "values": [0, 0, 0, 1, 1, 1, 2, 3]}],
            "watermarkBonuses": [{"requiredObservedWatermarks": 3 * tier + 3, "additionalFreeSpins": 2, "symbolToTransform": fish}
                                 for tier, fish in enumerate(("PIC5", "PIC4", "PIC3", "PIC2"))]}

PRIZES = {"S": "SMALL", "B": "BIG", "M": "MULTIPLIER", "A": "ADVANCE", "C": "COLLECT"}


def capstan(slots, small, big, multipliers, tiers):
    """Makes a capstan. Slots and sequences are written with the first letters of their prizes, and `tiers` is a list of
    (weight, {sequence: weight})."""
    def names(letters):
        return [PRIZES[letter] for letter in letters]

    def pool(kind, record, weights, member):
        return {"prizeType": kind, "weightedPrizes": [{"$type": record, **prize} for prize in weighted(weights, member)]}

    return {"wheelDefinition": names(slots),
            "prizePool": {"small": pool("payout", "WeightedPayout", small, "payout"),
                          "big": pool("payout", "WeightedPayout", big, "payout"),
                          "multiplier": pool("multiplier", "WeightedInt32", multipliers, "value")},
            "weightedTrackTiers": [{"weight": weight, "value": [{"weight": share, "value": names(track)} for track, share in tracks.items()]}
                                   for weight, tracks in tiers]}


# The first tier of a capstan ends the bonus, the second leads to the next capstan.
CAPSTANS = {"$type": "AdvancingWheelBonusEvaluation", "triggerSymbolType": "bonus", "triggerSymbolCount": 3, "wheelDetails": [
    capstan("ASBSMSASBSCS", {50: 4, 60: 3, 80: 2, 100: 1}, {140: 4, 180: 3, 240: 1}, {2: 1},
            [(55, {"SSC": 5, "BC": 2, "SBC": 3, "SSSC": 3, "SMC": 2, "BSMC": 1}), (45, {"A": 2, "SA": 5, "BA": 1, "SSA": 2, "MA": 1})]),
    capstan("ASBSCSMSBSCS", {100: 4, 140: 3, 180: 2, 220: 1}, {300: 4, 400: 3, 500: 1}, {2: 3, 3: 1},
            [(70, {"SC": 5, "BC": 2, "SSC": 4, "SBC": 1, "SMC": 2}), (30, {"A": 3, "SA": 4, "BA": 1, "MA": 1})]),
    capstan("BSCSMSBSCSMC", {250: 4, 300: 3, 400: 2, 500: 1}, {800: 6, 1000: 3, 2000: 1}, {2: 4, 3: 2, 5: 1},
            [(3, {"SC": 5, "BC": 2, "SSC": 3}), (1, {"SMC": 3, "SBC": 2, "BSMC": 1})])]}

Machine("WhalersTale", lines(LINES[:20]), 20, PAYS, seed=32,
        specials={"WILD": "wild", "SCATTER": "scatter", "BONUS": "bonus"},
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins !Win FreeSpins.Tiers>=2 Total>=8"), "FreeSpinsWithWin",
                  ("AllTiers", "FreeSpins.Tiers>=4"), ("Wheels", "Wheels !Win"), "WheelsWithWin",
                  ("LastWheel", "WheelsSpun>=3 WheelMultiplier>=4")],
        solve=("Yarn", "Tall Tale"),
        base_game=Game([Reels("Yarn", 5000, evening((1, 3, 3, 3, 2), 2, 0), paid_back=0.48, wins=0.3, seed=1),
                        Reels("Tall Tale", 1000, evening((3, 6, 6, 6, 3), 2, 0), {"WILD": 3}, paid_back=1.2, wins=0.42, seed=2),
                        Reels("Deck", 4000, evening((1, 3, 3, 3, 2), 0, 2), paid_back=0.45, wins=0.28, seed=3)],
                       rules=[TANKARDS, CAPSTANS]),
        free_spins=Game([Reels("Another Round", 1, [(wild, 0, 0, 4, 3, 3, 3, 4, 5, 5, 6, 7) for wild in (1, 3, 3, 3, 2)], seed=4)])).make()
