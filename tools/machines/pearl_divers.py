#!/usr/bin/python3
"""Makes the math of "PearlDivers" anew: drafts the strips from counts of their symbols, fits them and measures.

Run from the root, after building the target "machines". The same seeds give the same machine.
"""
import json
import random
import subprocess
import sys
from pathlib import Path

MACHINES = sys.argv[1] if len(sys.argv) > 1 else "build/release/machines"
FOLDER = Path("content/machines/PearlDivers/models")
SYMBOLS = ["PIC1", "PIC2", "PIC3", "PIC4", "PIC5", "A", "K", "Q", "J", "TEN"]
WAYS = 25  # the total bet is so many times the unit of the paytable
PAYS = {"PIC1": (60, 250, 1200), "PIC2": (40, 150, 700), "PIC3": (30, 120, 500), "PIC4": (25, 100, 350),
        "PIC5": (22, 75, 300), "A": (18, 55, 200), "K": (15, 40, 150), "Q": (12, 30, 120), "J": (10, 25, 100),
        "TEN": (7, 18, 75), "SCATTER": (50, 250, 1250)}

# Counts of WILD, SCATTER and the ten symbols on each reel, and how many of them lie together. What is common on
# one of the first reels is rare on the next: that is why this machine wins seldom.
SHALLOWS = [(0, 2, 3, 2, 2, 8, 2, 8, 3, 3, 8, 3), (0, 1, 3, 2, 8, 2, 2, 3, 8, 3, 3, 8),
            (1, 2, 3, 7, 2, 2, 8, 3, 3, 8, 3, 3), (1, 1, 3, 4, 4, 4, 4, 5, 5, 5, 5, 5),
            (1, 1, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5)]
DEEP = [(0, 2, 3, 4, 5, 4, 5, 5, 5, 4, 5, 5), (4, 1, 3, 4, 4, 4, 4, 4, 5, 4, 4, 6),
        (4, 2, 4, 4, 4, 4, 4, 4, 4, 5, 4, 4), (4, 1, 3, 4, 4, 4, 4, 4, 4, 4, 5, 5),
        (4, 1, 4, 4, 4, 4, 4, 4, 4, 4, 5, 5)]
BEDS = [(0, 2, 3, 4, 5, 4, 5, 5, 5, 4, 5, 5), (3, 1, 3, 4, 4, 4, 4, 5, 5, 5, 5, 6),
        (2, 2, 4, 4, 4, 4, 5, 5, 5, 5, 4, 4), (3, 1, 3, 4, 4, 4, 5, 5, 5, 5, 5, 5),
        (3, 1, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5)]
PLAIN, STACKED = {}, {"WILD": 2, "PIC1": 2}

# Model, reel set, weight, counts, stacks; then what it pays back, the share of spins that win, steps and seed.
REELS = [("base_game", "Shallows", 24, SHALLOWS, PLAIN, 0.4886, 0.170, 8000, 1),
         ("base_game", "Deep Dive", 1, DEEP, STACKED, 3.700, 0.340, 8000, 2),
         ("free_spins", "Oyster Beds", 1, BEDS, STACKED, 1.944, 0.300, 8000, 3)]


def strip(counts, stacks):
    wilds, scatters, *rest = counts
    length = sum(counts)
    while True:
        blocks = []
        for symbol, count in [("WILD", wilds), *zip(SYMBOLS, rest)]:
            while count > 0:
                size = min(stacks.get(symbol, 1), count)
                blocks.append([symbol] * size)
                count -= size
        random.shuffle(blocks)
        flat = [symbol for block in blocks for symbol in block]
        for scatter in range(scatters):  # far apart: a window never shows two of one reel
            at = int((scatter + 0.37) * length / scatters)
            while flat[at - 1] == flat[at]:
                at += 1
            flat.insert(at, "SCATTER")
        pairs = sum(flat[at] == flat[(at + 1) % length] for at in range(length))
        if pairs <= sum(len(block) - 1 for block in blocks):
            return flat


def model(file, name, pays_scatters, awards):
    evaluations = [{"$type": "AllWaysEvaluation", "betInterval": WAYS}]
    if pays_scatters:
        evaluations.append({"$type": "ScatterEvaluation", "symbolTypes": ["scatter"], "multiplier": 1})
    evaluations.append({"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": "PearlDivers.FreeSpins.1",
                        "triggerSymbolType": "scatter",
                        "freeSpinBonuses": [{"symbolCount": count, "spinsAwarded": spins, "multiplier": multiplier}
                                            for count, spins, multiplier in awards]})
    details = {"WILD": {"symbolType": "wild", "multiplier": 1}}
    for symbol, pays in PAYS.items():
        details[symbol] = {"symbolType": "scatter" if symbol == "SCATTER" else "default", "multiplier": 1}
        if symbol != "SCATTER" or pays_scatters:
            details[symbol]["symbolCountValues"] = dict(zip("345", pays))
    sets = [{"weight": weight, "name": reels, "reelStrips": [strip(counts, stacks) for counts in reel_counts]}
            for home, reels, weight, reel_counts, stacks, *_ in REELS if home == file]
    return {"id": name, "rtpTestDefaultBetAmount": WAYS, "evaluations": evaluations,
            "reelWindowHeights": [3] * 5, "reelSets": sets, "symbolDetails": details}


random.seed(8)
FOLDER.mkdir(parents=True, exist_ok=True)
for file, drafted in {"base_game": model("base_game", "PearlDivers.Base.1", True, [(3, 8, 3), (4, 12, 3), (5, 20, 3)]),
                      "free_spins": model("free_spins", "PearlDivers.FreeSpins.1", False,
                                          [(3, 4, 1), (4, 6, 1), (5, 10, 1)])}.items():
    (FOLDER / f"{file}.json").write_text(json.dumps(drafted))
for file, reels, _, _, _, paid_back, wins, steps, seed in REELS:
    subprocess.run([MACHINES, "tune", FOLDER / f"{file}.json", reels, str(paid_back), str(wins), str(steps), str(seed)],
                   check=True)
subprocess.run([MACHINES, "measure", FOLDER], check=True)
