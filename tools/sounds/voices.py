"""Makes the sounds for wins on a machine from a few parts that its file names: a cadence, a lead instrument, a second one
and a short figure. This way the sounds fit the machine's music, and have the same key.
"""
import numpy as np

from .effects import reel_stop
from .instruments import bass, bell, brass, brush, chime, coin, drum, forced, marimba, strings
from .music import HELD, low_of, notes_of
from .studio import Effect, Fanfare, Track, noise, ramp, seconds


def ladder(chord, lowest, count):
    """The first notes of a triad, upwards through the octaves."""
    notes = notes_of(chord.replace("7", ""), lowest)
    return [notes[step % 3] * 2 ** (step // 3) for step in range(count)]


class Jingle(Track):
    """A short piece by the instruments of a machine. The figure is a list of steps on the `ladder` of a chord."""

    def __init__(self, length, cadence, lead, singer=brass, figure=(0, 1, 2, 3), lowest="D4", pace=0.08):
        super().__init__(length)
        self.cadence = cadence.split()
        self.lead, self.singer, self.figure, self.lowest, self.pace = lead, singer, figure, lowest, pace

    def run(self, chord, at, steps, volume, pace=None, force=1.0, last=0.5):
        """Plays these steps one after another on the lead instrument. The last note is longer."""
        pace, notes = pace or self.pace, ladder(chord, self.lowest, max(steps) + 1)
        for place, step in enumerate(steps):
            length = (last if place == len(steps) - 1 else pace,) if self.lead in HELD else ()
            note = self.lead(notes[step], *length)
            self.add(forced(note / np.abs(note).max(), force), at + place * pace, volume, 0.3 * (-1) ** place)
        return at + len(steps) * pace

    def together(self, chord, at, length, volume, force=1.0):
        """Plays a chord on all other instruments."""
        for note in notes_of(chord, "D4"):
            self.add(forced(self.singer(note, length), force), at, volume)
            self.add(strings(note / 2, length), at, 0.6 * volume)
        self.add(bass(low_of(chord), length + 0.4), at, 2.5 * volume)
        return self.add(drum(70, 0.35), at, 0.5).add(brush(), at, 0.14)


# ---- Wins ----

def small(turn, **players):
    """A small win. It ends before the next spin does, and has several endings, because it is heard very often."""
    jingle = Jingle(0.95, **players)
    start = jingle.figure[:2] if len(jingle.figure) % 2 else jingle.figure[:3]
    steps = (*start, max(start) + 1 + turn)
    jingle.run(jingle.cadence[-1], 0, steps, 0.5, 0.065, 0.9, last=0.3)
    jingle.in_room(0.5, 0.14).samples *= ramp(jingle.length, 0.001, 0.65)[:, None]
    return jingle


def medium(**players):
    """A medium win: the last two chords of the cadence."""
    jingle = Jingle(2.1, **players)
    jingle.together(jingle.cadence[-2], 0, 0.16, 0.1)
    home = jingle.run(jingle.cadence[-2], 0, jingle.figure, 0.4, last=jingle.pace)
    jingle.together(jingle.cadence[-1], home, 0.8, 0.12)
    jingle.run(jingle.cadence[-1], home, [step + 2 for step in jingle.figure], 0.42, force=1.1, last=0.7)
    return jingle.add(bell(low_of(jingle.cadence[-1], "C5"), 1.5), home, 0.12, 0.3).in_room(1.1, 0.22)


def large(rounds=1, **players):
    """A large win: the whole cadence. For a jackpot it is repeated, each time higher. Bells and coins end it."""
    chance = np.random.default_rng(2)
    jingle = Jingle(3.8 + rounds, **players)
    pace, at = 1.3 * jingle.pace, 0
    for number, chord in enumerate(rounds * jingle.cadence[:-1]):
        for beat in range(0, len(jingle.figure), 2):
            jingle.together(chord, at + beat * pace, 0.8 * pace, 0.1, 1.05)
        at = jingle.run(chord, at, [step + number for step in jingle.figure], 0.36, pace, 1.1, last=pace)
    home = jingle.cadence[-1]
    jingle.together(home, at, 1.9, 0.14, 1.12)
    climb = [step + rise for rise in range(0, 8, 2) for step in jingle.figure]
    jingle.run(home, at, climb, 0.26, 0.07, last=0.9)
    for place in range(24):
        jingle.add(coin(chance.uniform(2200, 4200)), at + 0.05 + place * 0.08, 0.08, chance.uniform(-0.8, 0.8))
    splash = noise(2.4, 3500, 13000, chance) * np.exp(-seconds(2.4) / 0.5) * ramp(2.4, 0.002, 0.5)
    tonic = low_of(home, "C5")
    jingle.add(splash, at, 0.06).add(bell(tonic, 2.6), at, 0.16, -0.3).add(bell(1.5 * tonic, 2.4), at + 0.4, 0.12, 0.3)
    return jingle.in_room(1.7, 0.26)


# ---- Scatters, and the free spins that they bring ----

def scatter(number, **players):
    """A scatter that lands: the ship's bell with a run behind it. Each further scatter is higher, and has a longer run."""
    jingle = Jingle(1.6 + 0.2 * number, **players)
    home = jingle.cadence[-1]
    for strike in range(min(number + 1, 3)):
        jingle.add(bell(ladder(home, "C5", 5)[number], 1.6), strike * 0.11, 0.4, 0.3 * (strike - 1))
    jingle.run(home, 0.06, range(2, 6 + number), 0.13, 0.05)
    return jingle.add(drum(66, 0.3), 0, 0.45).in_room(1.4, 0.25)


def free_spins(**players):
    """The start of the free spins: a horn from the sea, and then the figure, three times and each time higher."""
    jingle = Jingle(3.6, **players)
    home = jingle.cadence[-1]
    for step in 1, 1.5, 2:
        jingle.add(brass(low_of(home, "C3") * step, 0.5), 0, 0.2)
    at = jingle.run(home, 0.1, [step + rise for rise in (0, 1, 2) for step in jingle.figure], 0.36, last=0.2)
    jingle.together(home, at, 1.1, 0.14, 1.1)
    for place, note in enumerate(ladder(home, "C6", 5)):
        jingle.add(chime(note, 1.2), at + 0.06 * place, 0.1, 0.2 * place - 0.4)
    return jingle.add(bell(low_of(home, "C5"), 2), at, 0.18, 0.3).in_room(1.8, 0.28)


def counting(cadence, **_):
    """A loop for an amount that counts up, with sixteen notes a second."""
    track, notes = Track(1.0, loops=True), ladder(cadence.split()[-1], "E5", 8)
    for place, step in enumerate((0, 1, 2, 3, 1, 2, 3, 4, 2, 3, 4, 5, 1, 2, 3, 4)):
        at = place * track.length / 16
        track.add(marimba(notes[step], 0.25), at, 0.35, 0.3 * (-1) ** place)
        track.add(coin(2 * notes[step], 0.12), at, 0.1, -0.3 * (-1) ** place)
    return track.in_room(0.6, 0.12)


def reel_stops_in(chord):
    """The sounds of the reels that stop. They go up a scale of five notes, so that any two of them fit together."""
    minor = "m" in chord.replace("maj", "")
    steps = (0, 3, 5, 7, 10) if minor else (0, 2, 4, 7, 9)
    return [Effect(reel_stop, number, low_of(chord, "A3"), steps) for number in range(5)]


def own_sounds(cadence, lead, scatters=5, reels=5, has_jackpots=False, **others):
    """Entries for a machine's SOUNDS. They have the names of the game's general sounds, and replace these in the machine."""
    for chord in cadence.split():
        notes_of(chord, "D4")  # a wrong one is told here, with the machine's line
    players = {"cadence": cadence, "lead": lead, **others}
    return {
        **{f"win_small{suffix}": Effect(small, turn, **players) for turn, suffix in enumerate(("", "_2", "_3"))},
        "win_medium": Fanfare(medium, **players),
        "win_big": Fanfare(large, **players),
        **{f"scatter_{number + 1}": Effect(scatter, number, **players) for number in range(scatters)},
        **{f"reel_stop_{number}": stop for number, stop in enumerate(reel_stops_in(cadence.split()[-1])[:reels], 1)},
        "free_spins": Fanfare(free_spins, **players),
        **{f"jackpot_{rounds}": Fanfare(large, rounds, **players) for rounds in (2, 3) if has_jackpots},
        "counting": Effect(counting, **players),
    }
