"""Makes a machine's math from its recipe. It drafts the strips from counts of their symbols, adjusts them to their targets,
chooses the weights of the reel sets so that the machine pays back 95 %, measures that, and finds the named outcomes.

The recipes of all machines lie beside this file. The same seeds always give the same machine.
"""
import argparse
import json
import random
import subprocess
import sys
from dataclasses import dataclass, field
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
BUILD_THE_TOOL = "source tools/prepare.sh && prepare release machines"

USUAL_OUTCOMES = ["Loss", "Win", "BigWin", "FreeSpins", "FreeSpinsWithWin"]

# Lines for five reels and three rows. A machine uses the first 5, 10, 20 or all 25.
LINES = [[1, 1, 1, 1, 1], [0, 0, 0, 0, 0], [2, 2, 2, 2, 2], [0, 1, 2, 1, 0], [2, 1, 0, 1, 2],
         [0, 0, 1, 0, 0], [2, 2, 1, 2, 2], [1, 0, 0, 0, 1], [1, 2, 2, 2, 1], [1, 0, 1, 0, 1],
         [1, 2, 1, 2, 1], [0, 1, 0, 1, 0], [2, 1, 2, 1, 2], [1, 1, 0, 1, 1], [1, 1, 2, 1, 1],
         [0, 1, 1, 1, 0], [2, 1, 1, 1, 2], [0, 0, 1, 2, 2], [2, 2, 1, 0, 0], [1, 0, 1, 2, 1],
         [1, 2, 1, 0, 1], [0, 0, 2, 0, 0], [2, 2, 0, 2, 2], [0, 2, 2, 2, 0], [2, 0, 0, 0, 2]]


def lines(paylines, **members):
    return {"$type": "PaylineEvaluation", "directions": ["LeftToRight"], "paylines": paylines, **members}


def weighted(weights, member="value"):
    """Makes a weighted table from {value: weight}."""
    return [{"weight": weight, member: value} for value, weight in weights.items()]


def odds(chance, out_of):
    return {"chance": chance, "outOf": out_of}


def awards(table):
    """Makes the awards of free spins from a list of (symbols, spins, multiplier)."""
    return [{"symbolCount": count, "spinsAwarded": spins, "multiplier": multiplier} for count, spins, multiplier in table]


@dataclass
class Reels:
    """A reel set, and the targets to which its strips are adjusted."""
    name: str
    weight: int  # 0 if only a rule chooses it
    # For each reel one of these: a tuple of counts, first for the machine's specials and then for its other symbols in
    # the order of the paytable; {symbol: count}; a list of names, which is the strip itself; or (SET, REEL) for the
    # finished strip of another set.
    counts: list
    stacks: dict = field(default_factory=dict)  # {symbol: how many of it lie together}
    paid_back: float = 0  # bets per spin from lines or ways, before any feature; 0 for no target
    wins: float = 0  # the share of spins on which a line or way pays
    seed: int = 1
    steps: int = 8000
    apart: tuple = ()  # symbols that never appear twice in a reel's window; they are spread out like the triggers
    kept: tuple = ()  # ordinary symbols that must keep their places
    between: str = None  # a symbol between all others, such as a blank
    stop_weights: list = None  # a weight for each reel and stop; the strips are then used as they are


@dataclass
class Game:
    """One math model: the base game, the free spins, or the spins of another bonus."""
    reels: list
    awards: list = ()  # free spins for scatters, or their retriggers: (scatters, spins, multiplier)
    rules: list = ()  # further evaluations, in the order in which they run
    award_members: dict = field(default_factory=dict)  # of the free spins' evaluation: "crazyMultipliers"
    members: dict = field(default_factory=dict)  # of the model: "earlyEvaluations", "choiceEvaluation"
    details: dict = field(default_factory=dict)  # {symbol: members} that differ in this model


@dataclass
class Machine:
    name: str
    evaluation: dict  # its lines or ways
    unit: int  # the total bet, in the unit of the paytable
    pays: dict  # {symbol: pays for three, four and five, or {count: pay}}; with SCATTER scatters pay, too, wherever they land
    base_game: Game
    free_spins: Game  # the model NAME.FreeSpins.1; may be None
    seed: int
    rows: int = 3
    wild_multiplier: int = 1
    specials: dict = field(default_factory=lambda: {"WILD": "wild", "SCATTER": "scatter"})  # {symbol: type}
    others: dict = field(default_factory=dict)  # further models; {"Walk": Game} becomes NAME.Walk.1
    solve: tuple = None  # a reel set of the base game that pays little and one that pays much; their weights are calculated
    choice_worth: float = 0  # the average win of each choice in bets; the weights of its two reel sets are calculated for it
    # Each is a name, (name, terms) with the terms from services/backend/spins/Notes.h, or an entry for outcomes.json.
    outcomes: list = field(default_factory=lambda: USUAL_OUTCOMES + ["MegaWin", "EpicWin", "Retrigger"])

    def make(self):
        options = read_options()
        folder = options.folder or ROOT / "content/machines" / self.name / "models"
        folder.mkdir(parents=True, exist_ok=True)

        def run(*arguments):
            if subprocess.run([options.tool, "--threads", options.threads, *map(str, arguments)]).returncode:
                sys.exit(1)

        random.seed(self.seed)
        games = {"Base": self.base_game, **({"FreeSpins": self.free_spins} if self.free_spins else {}), **self.others}
        for kind, game in games.items():
            file = folder / {"Base": "base_game.json", "FreeSpins": "free_spins.json"}.get(kind, f"{kind.lower()}.json")
            self.make_model(file, kind, game, run)
        (folder / "outcomes.json").write_text(json.dumps({"outcomes": [outcome(entry) for entry in self.outcomes]}))
        (folder / "measured.json").unlink(missing_ok=True)

        if self.choice_worth:
            run("even", folder, self.choice_worth)
        if self.solve:
            run("solve", folder, *self.solve, *(["--error", 0.003] if options.draft else []))
        run("find", folder)
        run("parts" if options.draft else "measure", folder)

    def make_model(self, file, kind, game, run):
        model = self.model(kind, game)
        for reels in game.reels:
            finished = {written["name"]: written["reelStrips"] for written in model["reelSets"]}
            strips = [finished[counts[0]][counts[1]] if isinstance(counts, tuple) and isinstance(counts[0], str)
                      else self.strip(counts, reels) for counts in reels.counts]
            model["reelSets"].append({"weight": reels.weight, "name": reels.name, "reelStrips": strips})
            if reels.stop_weights:
                model["reelSets"][-1]["reelStripWeights"] = reels.stop_weights
            file.write_text(json.dumps(model))
            run("tune", file, reels.name, reels.paid_back, reels.wins, reels.steps, reels.seed, *reels.kept)
            model = json.loads(file.read_text())

    def model(self, kind, game):
        pays_scatters = "SCATTER" in self.pays and self.has_scatters(game)
        evaluations = [self.evaluation]
        if pays_scatters:
            evaluations.append({"$type": "ScatterEvaluation", "symbolTypes": ["scatter"], "multiplier": 1})
        if game.awards:
            evaluations.append({"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": f"{self.name}.FreeSpins.1",
                                "triggerSymbolType": "scatter", "freeSpinBonuses": awards(game.awards),
                                **game.award_members})
        wilds = [symbol for symbol, symbol_type in self.specials.items() if symbol_type == "wild"]
        details = {}
        for symbol in [*wilds, *self.pays, *self.specials]:
            details[symbol] = {"symbolType": self.specials.get(symbol, "default"),
                               "multiplier": self.wild_multiplier if symbol in wilds else 1}
            pays = self.pays.get(symbol)
            if pays and (symbol != "SCATTER" or pays_scatters):
                details[symbol]["symbolCountValues"] = pays if isinstance(pays, dict) else dict(zip("3456", pays))
            details[symbol].update(game.details.get(symbol, {}))
        return {"id": f"{self.name}.{kind}.1", "rtpTestDefaultBetAmount": self.unit,
                "evaluations": [*evaluations, *game.rules], **game.members,
                "reelWindowHeights": [self.rows] * len(game.reels[0].counts), "reelSets": [], "symbolDetails": details}

    def has_scatters(self, game):
        place = list(self.specials).index("SCATTER")
        return any("SCATTER" in counts if isinstance(counts, (list, dict)) else
                   not isinstance(counts[0], str) and counts[place] > 0 for reels in game.reels for counts in reels.counts)

    def strip(self, counts, reels):
        if isinstance(counts, list):
            return counts
        if isinstance(counts, tuple):
            order = [*self.specials, *(symbol for symbol in self.pays if symbol not in self.specials)]
            if len(counts) != len(order):
                sys.exit(f"{sys.argv[0]}: reel {reels.counts.index(counts) + 1} of \"{reels.name}\" has {len(counts)} counts "
                         f"for the {len(order)} symbols {', '.join(order)}")
            counts = dict(zip(order, counts))

        def blocks_of(symbols):
            return [[symbol] * min(reels.stacks.get(symbol, 1), counts[symbol] - done)
                    for symbol in symbols for done in range(0, counts[symbol], reels.stacks.get(symbol, 1))]

        apart = [symbol for symbol in counts
                 if symbol in reels.apart or self.specials.get(symbol, "wild") not in ("wild", "mystery", "blank")]
        best = None
        for _ in range(3000):
            blocks, spread = blocks_of(symbol for symbol in counts if symbol not in apart), blocks_of(apart)
            random.shuffle(blocks)
            if len(apart) > 1:
                random.shuffle(spread)
            flat = [symbol for block in blocks for symbol in block]
            for number, block in enumerate(spread):
                at = int((number + 0.37) * sum(counts.values()) / len(spread))
                while at < len(flat) and flat[at - 1] == flat[at]:
                    at += 1
                flat[at:at] = block
            chance_pairs = sum(flat[at - 1] == flat[at] for at in range(len(flat))) - (len(flat) - len(blocks + spread))
            best = min(best or (chance_pairs, flat), (chance_pairs, flat))
            if chance_pairs <= 0:
                break
        return [symbol for own in best[1] for symbol in (own, reels.between) if symbol]


def outcome(entry):
    if isinstance(entry, dict):
        return entry
    return {"name": entry} if isinstance(entry, str) else {"name": entry[0], "when": entry[1]}


def read_options():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--tool", type=Path, help="measures in place of the one that is built from the present rules")
    parser.add_argument("--threads", default="2")
    parser.add_argument("--draft", action="store_true", help="weigh roughly and prove nothing: for trying things out")
    parser.add_argument("--folder", type=Path, help="in place of the machine's own")
    options = parser.parse_args()
    if not options.tool:
        if subprocess.run(["bash", "-c", BUILD_THE_TOOL, sys.argv[0]], cwd=ROOT).returncode:
            sys.exit(1)
        options.tool = ROOT / "build/release/machines"
    return options
