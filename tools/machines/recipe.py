"""Makes a machine's math from its recipe: drafts the strips from counts of their symbols, fits them and measures.

Each machine's recipe lies beside this file. Run it from the root, after building the target "machines", or with the
place of that program. The same seeds give the same machine.
"""
import json
import random
import subprocess
import sys
from dataclasses import dataclass
from pathlib import Path

MACHINES = sys.argv[1] if len(sys.argv) > 1 else "build/release/machines"


@dataclass
class Reels:
    """A reel set, and what it is fitted to."""
    name: str
    weight: int
    counts: list  # for each reel: of WILD, SCATTER and the other symbols, in the order of the paytable
    stacks: dict  # how many of a symbol lie together
    paid_back: float  # bets a spin, by its lines or ways
    wins: float  # the share of spins
    seed: int
    steps: int = 8000


@dataclass
class Game:
    """The base game, or the free spins."""
    reels: list
    awards: list  # of free spins: (scatters, spins, multiplier)


@dataclass
class Machine:
    name: str
    evaluation: dict  # its lines or ways
    unit: int  # the total bet is so many times the unit of the paytable
    pays: dict  # for three, four and five of each symbol
    base_game: Game
    free_spins: Game
    seed: int
    rows: int = 3
    wild_multiplier: int = 1

    def make(self):
        random.seed(self.seed)
        folder = Path("content/machines") / self.name / "models"
        folder.mkdir(parents=True, exist_ok=True)
        for file, kind, game in ("base_game.json", "Base", self.base_game), ("free_spins.json", "FreeSpins", self.free_spins):
            (folder / file).write_text(json.dumps(self.model(kind, game)))
            for reels in game.reels:
                run("tune", folder / file, reels.name, reels.paid_back, reels.wins, reels.steps, reels.seed)
        run("measure", folder)

    def model(self, kind, game):
        pays_scatters = game is self.base_game  # in free spins a scatter's win would hide all others
        evaluations = [self.evaluation]
        if pays_scatters:
            evaluations.append({"$type": "ScatterEvaluation", "symbolTypes": ["scatter"], "multiplier": 1})
        evaluations.append({"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": f"{self.name}.FreeSpins.1",
                            "triggerSymbolType": "scatter",
                            "freeSpinBonuses": [{"symbolCount": count, "spinsAwarded": spins, "multiplier": multiplier}
                                                for count, spins, multiplier in game.awards]})
        details = {"WILD": {"symbolType": "wild", "multiplier": self.wild_multiplier}}
        for symbol, pays in self.pays.items():
            details[symbol] = {"symbolType": "scatter" if symbol == "SCATTER" else "default", "multiplier": 1}
            if symbol != "SCATTER" or pays_scatters:
                details[symbol]["symbolCountValues"] = dict(zip("345", pays))
        sets = [{"weight": reels.weight, "name": reels.name,
                 "reelStrips": [self.strip(counts, reels.stacks) for counts in reels.counts]} for reels in game.reels]
        return {"id": f"{self.name}.{kind}.1", "rtpTestDefaultBetAmount": self.unit, "evaluations": evaluations,
                "reelWindowHeights": [self.rows] * 5, "reelSets": sets, "symbolDetails": details}

    def strip(self, counts, stacks):
        wilds, scatters, *rest = counts
        symbols = [symbol for symbol in self.pays if symbol != "SCATTER"]
        length = sum(counts)
        while True:
            blocks = []
            for symbol, count in [("WILD", wilds), *zip(symbols, rest)]:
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


def run(*arguments):
    subprocess.run([MACHINES, *map(str, arguments)], check=True)
