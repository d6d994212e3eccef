#!/usr/bin/python3
"""The recipe of "CompassRose": 20 lines. Compasses turn the great compass, bags of wind call the North Wind, and on reels
without either he blows whole reels wild."""
from recipe import LINES, Game, Machine, Reels, awards, lines, odds, weighted

PAYS = {"PIC1": (30, 100, 400), "PIC2": (25, 75, 250), "PIC3": (20, 60, 160), "PIC4": (15, 40, 120),
        "PIC5": (12, 30, 100), "A": (8, 20, 80), "K": (8, 20, 60), "Q": (5, 15, 50), "J": (5, 12, 40)}
SPECIALS = {"WILD": "wild", "SCATTER": "scatter", "BONUS": "bonus"}


def reels(wilds, compasses=0, bags=0):
    """Symbols that start a bonus lie on the first, third and fifth reel."""
    return [(wilds if reel else 0, *((0, 0) if reel % 2 else (compasses, bags)), 3, 3, 4, 4, 4, 4, 5, 5, 5) for reel in range(5)]


def wind(chance):
    patterns = {(1,): 16, (2,): 22, (3,): 22, (1, 2): 6, (1, 3): 9, (2, 3): 9, (1, 2, 3): 2}
    wild = dict.fromkeys("012", "WILD")
    return {"$type": "WeightedReelWindowReplacementEvaluation", "triggerChance": chance, "replacementPool": [
        {"weight": weight, "replacements": [wild if reel in blown else None for reel in range(5)]}
        for blown, weight in patterns.items()]}


def shown(symbol_type):
    """Shows these symbols before the bonus that they start. They pay nothing."""
    return {"$type": "ScatterEvaluation", "symbolTypes": [symbol_type], "multiplier": 1}


# The wedges of the compass, beginning in the north: (prize, weight).
WEDGES = [(250, 1), (5, 16), (20, 10), (8, 16), (50, 5), (6, 16), (15, 12), (10, 14),
          (100, 2), (5, 16), (25, 9), (8, 16), (40, 6), (6, 16), (30, 8), (12, 14)]
COMPASS = {"$type": "VedozOvAzazovEvaluation", "triggerSymbolType": "scatter", "triggerSymbolCount": 3,
           "payouts": [{"weight": weight, "payout": bets} for bets, weight in WEDGES]}

LADDER = [5, 8, 12, 20, 35, 60, 100, 200]
BAGS = [(18, 10, 0, False), (10, 25, 0, False), (32, 0, 0, True), (28, 0, 7, False), (12, 0, 12, False)]
LAMPS = {"$type": "GenieGatewayEvaluation", "triggerSymbolType": "bonus", "triggerSymbolCount": 3,
         "mathModelIdToSpin": "CompassRose.FreeSpins.1", "pickemPrizes": LADDER,
         "pickemLevels": [{"winChance": odds(chance, 100)} for chance in (90, 80, 70, 55, 45, 35, 25)],
         "bonusPool": [dict(zip(("weight", "payout", "freeSpins", "pickemBonus"), bag)) for bag in BAGS]}

# A retrigger would hide the wins of its spin. Therefore the first two reels have no symbol in common, and no line can pay.
ODD, EVEN = "BONUS PIC1 A PIC3 Q BONUS PIC5 A PIC3 Q PIC1".split(), "PIC2 K PIC4 J PIC2 J PIC4 K".split()
MORE_SPINS = {"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": "CompassRose.FreeSpins.1", "triggerSymbolType": "bonus",
              "freeSpinBonuses": awards([(3, 5, 1)])}
GUSTS = {"$type": "PaylineMultiplierEvaluation", "isTriggeredByReelReplacementResults": True,
         "multipliers": weighted({2: 70, 3: 24, 5: 6})}

Machine("CompassRose", lines(LINES[:20]), 20, PAYS, seed=28, specials=SPECIALS,
        outcomes=["Loss", "Win", "BigWin", ("FreeSpins", "FreeSpins !Win Total>=8"), "FreeSpinsWithWin",
                  ("Wheel", "Wheel Wedge<10 !Win"), ("WheelWithWin", "Wheel Wedge<10 Win"),
                  ("WheelBigWin", "Wedge>=20"), "BetPrize", "BetPrizeWithWin",
                  ("Pickem", "Steps>=2 !Win"), "PickemWithWin", ("TopOfTheLadder", "Steps=7"),
                  ("Wilds", "Wilds=2 Total<10"), ("FreeWilds", "FreeSpins.Wilds>=2 !Win"), "Retrigger"],
        solve=("Calm", "Breeze"),
        base_game=Game([Reels("Calm", 2000, reels(1), paid_back=0.36, wins=0.26, seed=1),
                        Reels("Breeze", 1000, reels(3), paid_back=0.85, wins=0.40, seed=2),
                        Reels("Chart", 3500, reels(1, compasses=4), paid_back=0.40, wins=0.27, seed=3),
                        Reels("Margin", 3500, reels(1, bags=4), paid_back=0.40, wins=0.27, seed=4)],
                       rules=[shown("scatter"), COMPASS, LAMPS, wind(odds(1, 15))]),
        free_spins=Game([Reels("Gale", 88, reels(1), paid_back=0.45, wins=0.30, seed=5),
                         Reels("Eye", 12, [ODD, EVEN, ODD, EVEN, ODD], steps=0)],
                        rules=[shown("bonus"), MORE_SPINS, wind(odds(2, 5)), GUSTS])).make()
