#!/usr/bin/python3
"""The recipe of "AnchorAndAce": three reels and five lines, with bars that pay mixed and a card that multiplies."""
from recipe import USUAL_OUTCOMES, Game, Machine, Reels, lines, weighted

LINES = lines([[1, 1, 1], [0, 0, 0], [2, 2, 2], [0, 1, 2], [2, 1, 0]],
              barSymbolDetail={"symbolNames": ["BAR3", "BAR2", "BAR1"], "symbolCountValues": {"3": 2}})
# Three anchors have their own pay. Any other three wilds pay like three aces.
PAYS = {"WILD1": (500,), "WILD2": (150,), "SCATTER": (10,), "SEVEN": (60,), "RUM": (30,), "ALE": (15,), "BAR3": (12,),
        "DICE": (10,), "BAR2": (8,), "BAR1": (5,)}
SPECIALS = {"WILD1": "wild", "WILD2": "wild", "SCATTER": "scatter"}

QUIET_NIGHT = [(1, 0, 2, 3, 4, 5, 3, 6, 4, 4), (0, 1, 2, 3, 4, 5, 3, 6, 4, 4), (0, 1, 2, 3, 4, 5, 3, 6, 4, 4)]
FULL_HOUSE = [(1, 1, 2, 3, 4, 4, 3, 5, 4, 5)] * 3
LOCK_IN = [(1, 1, 2, 2, 3, 4, 4, 5, 5, 5)] * 3
# Behind closed doors the sevens and the drinks are worth more.
HOUSE_PAYS = {symbol: {"symbolCountValues": {"3": pay}} for symbol, pay in {"SEVEN": 100, "RUM": 50, "ALE": 25}.items()}
CARD = {"$type": "WeightedSimpleMultiplierEvaluation", "multipliers": weighted({1: 880, 2: 70, 3: 30, 5: 15, 10: 5})}
FREE_CARDS = weighted({2: 45, 3: 30, 5: 18, 10: 7}, "multiplier")

Machine("AnchorAndAce", LINES, 5, PAYS, seed=8, specials=SPECIALS,
        outcomes=USUAL_OUTCOMES + ["MegaWin", "Retrigger", ("MixedBars", "MixedBars !Multiplier !Bonus"),
                                   ("MixedWilds", "MixedWilds !Multiplier !Bonus"), ("Multiplier", "Multiplier=5 !Bonus"),
                                   ("MultiplierAndFreeSpins", "Multiplier FreeSpins")],
        solve=("Quiet Night", "Full House"),
        base_game=Game([Reels("Quiet Night", 9, QUIET_NIGHT, paid_back=0.46, wins=0.26, seed=1),
                        Reels("Full House", 1, FULL_HOUSE, paid_back=0.95, wins=0.36, seed=2)],
                       awards=[(3, 10, 1)], award_members={"crazyMultipliers": FREE_CARDS}, rules=[CARD]),
        free_spins=Game([Reels("Lock-In", 1, LOCK_IN, paid_back=1.2, wins=0.40, seed=3)], awards=[(3, 10, 1)],
                        details=HOUSE_PAYS)).make()
