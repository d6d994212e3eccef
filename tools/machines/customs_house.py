#!/usr/bin/python3
"""The recipe of "CustomsHouse": 50 lines on four rows, with stacks of cargo that is declared anew for each spin."""
from recipe import USUAL_OUTCOMES, Game, Machine, Reels, lines, weighted

LINES = [[int(row) for row in line] for line in """
    11111 22222 00000 33333 01210 32123 12321 21012 00100 33233 11011 22322 11211 22122 01110 32223 10001 23332 12221 21112
    01010 32323 10101 23232 12121 21212 00122 33211 11233 22100 01233 32100 00123 33210 10121 23212 12101 21232 01112 32221
    01222 32111 10012 23321 12210 21123 01211 32122 11012 22321""".split()]
PAYS = {"PIC1": (25, 75, 250), "PIC2": (20, 50, 150), "PIC3": (15, 40, 100), "PIC4": (12, 30, 80), "PIC5": (10, 25, 70),
        "A": (8, 20, 50), "K": (8, 15, 40), "Q": (5, 12, 30), "J": (5, 10, 25)}
SPECIALS = {"WILD": "wild", "SCATTER": "scatter", "BONUS": "bonus", "CARGO": "mystery"}


def strips(wilds, scatters, bonuses, cargo):
    """Each argument has a count for every reel. The other symbols are nearly the same on all reels."""
    others = [(3, 3, 4, 4, 4, 5, 5, 6, 6), (3, 4, 3, 4, 5, 5, 6, 5, 5), (3, 3, 4, 5, 4, 6, 5, 5, 5),
              (3, 4, 4, 4, 4, 5, 5, 5, 6), (4, 3, 4, 4, 4, 5, 5, 6, 5)]
    return [(*specials, *rest) for *specials, rest in zip(wilds, scatters, bonuses, cargo, others)]


NONE = (0,) * 5
WILDS = (0, 2, 2, 2, 2)
# A reel set has either the officer's seals or the bills of lading, so that no spin starts both bonuses.
SEALS = strips(WILDS, (2, 2, 1, 2, 1), NONE, (8, 4, 8, 4, 8))
BILLS = strips(WILDS, NONE, (3, 0, 3, 0, 3), (8, 8, 4, 8, 4))
FULL_SHED = strips(WILDS, (2, 2, 1, 2, 1), NONE, (20,) * 5)
HOLD = strips(WILDS, NONE, NONE, (12,) * 5)
FULL_HOLD = strips(WILDS, NONE, NONE, (30,) * 5)

DECLARED = {"$type": "MysterySymbolEvaluation", "replaceSymbolName": "CARGO", "weightedReplacementPool": weighted(
    {"PIC1": 6, "PIC2": 8, "PIC3": 10, "PIC4": 12, "PIC5": 12, "A": 13, "K": 13, "Q": 13, "J": 13})}
REFUND = {"$type": "GimmeEvaluation", "triggerSymbolType": "scatter", "weightTables": {
    "3": weighted({3: 10, 5: 22, 8: 26, 10: 20, 15: 14, 20: 8}, "payout"),
    "4": weighted({8: 8, 12: 18, 20: 30, 25: 22, 35: 14, 50: 8}, "payout"),
    "5": weighted({20: 10, 40: 25, 60: 30, 80: 20, 100: 15}, "payout")}}
BILL = {"$type": "ChoiceInitiationEvaluation", "triggerSymbolType": "bonus", "triggerSymbolCount": 3}
# The choices are tea, rum and silk: a more valuable cargo brings fewer spins.
CARGO = {"$type": "FreeSpinSymbolReplacementChoiceEvaluation", "mathModelIdToSpin": "CustomsHouse.FreeSpins.1",
         "symbolToReplace": "CARGO", "baseReelSetName": "Hold", "featureReelSetName": "Full Hold",
         "choices": [{"symbol": symbol, "spinsAwarded": spins, "baseReelWeight": 1, "featureReelWeight": 1}
                     for symbol, spins in (("PIC3", 15), ("PIC2", 10), ("PIC1", 6))]}

Machine("CustomsHouse", lines(LINES), len(LINES), PAYS, seed=20, rows=4, specials=SPECIALS,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "EpicWin", ("Gimme", "Gimme Triggers=3 !Win"), "GimmeWithWin",
                                   ("GimmeOfFive", "Gimme Triggers=5"), ("Cargo", "Mystery>=10 Win Total<10 !Bonus")],
        solve=("Seals", "Full Shed"), choice_worth=50,
        base_game=Game([Reels("Seals", 45, SEALS, {"CARGO": 4}, seed=1),
                        Reels("Bills", 48, BILLS, {"CARGO": 4}, seed=2),
                        Reels("Full Shed", 7, FULL_SHED, {"CARGO": 5}, seed=3)],
                       rules=[DECLARED, REFUND, BILL], members={"choiceEvaluation": CARGO}),
        free_spins=Game([Reels("Hold", 1, HOLD, {"CARGO": 4}, seed=4),
                         Reels("Full Hold", 1, FULL_HOLD, {"CARGO": 6}, seed=5)])).make()
