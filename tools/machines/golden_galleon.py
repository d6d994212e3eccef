#!/usr/bin/python3
"""The recipe of "GoldenGalleon": 25 lines, and the wreck's helm for a wheel. In its free spins the three inner reels are
one, with symbols of three by three."""
from recipe import LINES, Game, Machine, Reels, lines

PAYS = {"PIC1": (40, 150, 600), "PIC2": (30, 100, 300), "PIC3": (25, 75, 200), "PIC4": (20, 50, 150),
        "PIC5": (15, 40, 125), "A": (10, 30, 100), "K": (10, 25, 75), "Q": (5, 20, 60), "J": (5, 15, 50), "T": (5, 15, 40)}


def reels(wilds):
    """Helms lie on the first, third and fifth reel."""
    return [(wilds if reel else 0, 0 if reel % 2 else 3, 3, 3, 3, 4, 4, 4, 4, 5, 5, 5) for reel in range(5)]


# The wedges with free spins and with bets, {prize: weight}, in the order of the mapping in the machine's configuration.
HELM = ({8: 200, 10: 160, 12: 110, 15: 70, 25: 30, 100: 3}, {5: 190, 20: 160, 50: 57, 100: 20})
# The gilded helm has no small prize, and twice as often a hundred free spins. On the whole both are worth the same.
GILDED_HELM = ({10: 155, 12: 70, 15: 50, 25: 24, 100: 6}, {20: 486, 50: 122, 100: 87})


def tier(lowest_bet, spins, bets):
    return {"minimumTotalBet": lowest_bet, "bonuses": [
        *({"$type": "WeightedFreeSpinBonusWithRetrigger", "weight": weight, "spinCount": count,
           "mathModelIdToSpin": "GoldenGalleon.FreeSpins.1", "retriggerSymbolCount": 9, "retriggerSpinCount": 5}
          for count, weight in spins.items()),
        *({"$type": "WeightedMultipliedBetBonus", "weight": weight, "totalBetMultiplier": count}
          for count, weight in bets.items()),
        *({"$type": "WeightedJackpotBonus", "weight": 0, "key": name} for name in ("Minor", "Major", "Grand"))]}


WHEEL = {"$type": "WeightedTieredBonusEvaluation", "triggerSymbolType": "scatter", "symbolCount": 3,
         "bonusTiers": [tier(0, *HELM), tier(1000, *GILDED_HELM)]}
# Shows the helms before the wheel, or more free spins. They pay nothing.
HELMS = {"$type": "ScatterEvaluation", "symbolTypes": ["scatter"], "multiplier": 1}

# A helm of this size wins more free spins by itself.
FIGUREHEADS = [name for name in "SCATTER PIC1 J PIC4 A PIC2 T PIC5 K WILD Q PIC3 J PIC5 A PIC4 T PIC2 K PIC3 Q".split()
               for _ in range(3)]
FIRST, LAST = (0, 0, 2, 2, 2, 3, 3, 5, 5, 6, 6, 6), (1, 0, 2, 3, 3, 3, 4, 4, 5, 5, 5, 5)
STARTS = [weight for name in FIGUREHEADS[::3] for weight in (1 if name == "SCATTER" else 4, 0, 0)]

Machine("GoldenGalleon", lines(LINES), 25, PAYS, seed=12,
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins=8 !Win Total>=8"), "FreeSpinsWithWin",
                  "BetPrize", "BetPrizeWithWin", ("HundredSpins", "FreeSpins=100"),
                  ("Retrigger", "FreeSpins=13 FreeSpins.Retrigger Total>=8"),
                  ("MegaSymbolWin", "FreeSpins=8 FreeSpins.Total>=20 !Win"),
                  *({"name": name, "jackpot": name} for name in ("Minor", "Major", "Grand"))],
        solve=("Reef", "Hold"),
        base_game=Game([Reels("Reef", 9, reels(1), paid_back=0.44, wins=0.28, seed=1),
                        Reels("Hold", 1, reels(4), {"WILD": 2}, paid_back=1.40, wins=0.45, seed=2)],
                       rules=[HELMS, WHEEL]),
        free_spins=Game([Reels("Figureheads", 1, [FIRST, FIGUREHEADS, FIGUREHEADS, FIGUREHEADS, LAST],
                               stop_weights=[[1] * sum(FIRST), STARTS, STARTS, STARTS, [1] * sum(LAST)])],
                        rules=[HELMS, {"$type": "CopyReelWindowsEvaluation", "sourceReelIndex": 2,
                                "destinationReelIndices": [1, 3]}])).make()
