"""The music of big wins and new levels. Its tempo matches the animations in content/animators/wins/."""
import numpy as np

from .instruments import (accordion, bass, bell, brass, brush, chime, coin, drum, mandolin, pitch, shaker, strings,
                          transposed, whistle)
from .studio import Effect, Fanfare, Track, noise, ramp, seconds

BEAT = 0.24
BAR = 6 * BEAT
# Each bar: its bass notes, and the horns' chords with their beat and their length in beats.
CALL = "G2 C3", [(0, 0.55, "G4 B4 D5"), (0.67, 0.55, "G4 B4 D5"), (1.33, 0.55, "G4 B4 D5"), (2, 1.8, "C5 E5 G5"),
                 (4, 0.85, "B4 D5 G5"), (5, 0.85, "C5 E5 A5")]
RISE = "G2 D3", [(0, 2.7, "D5 G5 B5"), (3, 0.85, "D5 F#5 A5"), (4, 0.85, "D5 G5 B5"), (5, 0.85, "D5 A5 C6")]
TURN = "C3 D3", [(0, 1.8, "E5 G5 C6"), (2, 0.85, "E5 G5 B5"), (3, 0.85, "D5 F#5 A5"), (4, 0.85, "D5 G5 B5"),
                 (5, 0.85, "D5 F#5 A5")]
HOME = "G2", [(0, 6.5, "G4 D5 G5 B5")]


def crowd(length, chance):
    """A distant crowd that cheers and claps."""
    sides = []
    for _ in range(2):
        voices = noise(length, 500, 2200, chance) * (1 + 0.25 * noise(length, 1, 5, chance))
        sides.append(voices + 0.5 * noise(length, 1200, 6000, chance) * np.maximum(noise(length, 15, 90, chance), 0) ** 2)
    return np.stack(sides, 1)


def cymbal(chance):
    return noise(2.4, 3500, 13000, chance) * np.exp(-seconds(2.4) / 0.5) * ramp(2.4, 0.002, 0.5)


def play_bar(track, bar, at, steps, rank, chance):
    """Plays a bar. A higher rank adds more instruments."""
    def note(name, octave=0):
        return transposed(pitch(name), steps + 12 * octave)

    lows, horns = bar
    for half, low in enumerate(lows.split()):
        length = BAR / len(lows.split())
        track.add(bass(note(low), length + 0.3), at + half * length, 0.5)
        track.add(strings(note(low, 1), length), at + half * length, 0.22)
    for beat, beats, names in horns:
        start, length, top = at + beat * BEAT, beats * BEAT, names.split()[-1]
        for name in names.split():
            track.add(brass(note(name), length), start, 0.12)
            if rank >= 1:
                track.add(accordion(note(name, -1), length), start, 0.09, -0.3)
        track.add(drum(70, 0.35), start, 0.35).add(brush(), start, 0.14)
        if rank >= 2:
            track.add(whistle(note(top, 1), length), start, 0.1, 0.3).add(bell(note(top), 1.2), start, 0.07, -0.4)
    for half in range(12):
        start = at + half * BEAT / 2
        names = [names for beat, _, names in horns if beat <= half / 2][-1].split()
        track.add(mandolin(note(names[half % len(names)]), 0.5), start, 0.07 + 0.03 * rank, 0.5)
        if rank >= 1:
            track.add(shaker(), start, 0.1, -0.5).add(coin(chance.uniform(2200, 4200)), start, 0.05, chance.uniform(-0.8, 0.8))


def celebration(top_rank):
    """The music of a win; rank 0 is a big win. It begins at rank 0 and gives each rank two bars, a whole tone higher than
    the rank before, so that every celebration ends in G."""
    chance = np.random.default_rng(top_rank)
    bars = [(bar, rank) for rank in range(top_rank + 1) for bar in (CALL, RISE)] + [(TURN, top_rank), (HOME, top_rank)]
    track = Track(len(bars) * BAR + 0.6)
    for number, (bar, rank) in enumerate(bars):
        play_bar(track, bar, number * BAR, 2 * (rank - top_rank), rank, chance)
        if bar is HOME or bar is CALL and rank:
            track.add(cymbal(chance), number * BAR, 0.07).add(drum(52, 0.6), number * BAR, 0.6)
            track.add(crowd(3.4, chance) * ramp(3.4, 0.25, 2.4)[:, None], number * BAR, 0.012 + 0.012 * rank)
    return track.in_room(1.7, 0.25)


def flourish():
    """Played when the sign with the win flies away."""
    track = Track(1.8).add(drum(70, 0.35), 0, 0.5).add(cymbal(np.random.default_rng(1)), 0, 0.06)
    for name in "G3", "D4", "G4", "B4":
        track.add(brass(pitch(name), 0.3), 0, 0.14)
    for place, name in enumerate("G5 B5 D6 G6 B6 D7 G7".split()):
        track.add(chime(pitch(name), 1.0), place * 0.05, 0.12, -0.6 + 0.2 * place)
    return track.in_room(1.5, 0.28)


def cheering():
    """A loop of dance music while a new level is shown."""
    chance = np.random.default_rng(9)
    track = Track(4 * BAR, loops=True)
    beat = track.length / 24
    for bar, (low, names) in enumerate([("D3", "D5 F#5 A5"), ("G2", "D5 G5 B5"), ("D3", "D5 F#5 A5"), ("A2", "C#5 E5 A5")]):
        for step in range(6):
            at = (6 * bar + step) * beat
            track.add(mandolin(pitch(names.split()[(0, 1, 2, 1, 2, 1)[step]])), at, 0.22, 0.3)
            if step % 3 == 0:
                track.add(bass(pitch(low), 0.7), at, 0.4).add(drum(), at, 0.25)
            for name in names.split() if step % 3 == 2 else ():
                track.add(accordion(pitch(name) / 2, 0.16), at, 0.1, -0.3)
        track.add(crowd(2 * BAR, chance) * np.sqrt(ramp(2 * BAR, BAR, BAR))[:, None], 6 * bar * beat, 0.02)
    return track.in_room(1.4, 0.25)


def last_cheer():
    return Track(1.6).add(crowd(1.6, np.random.default_rng(3)) * ramp(1.6, 0.02, 1.5)[:, None]).in_room(1.0, 0.2)


def rocket(number):
    """A rocket that bursts over the water and crackles."""
    chance = np.random.default_rng(number)
    length = 1.3 + 0.3 * number
    track = Track(length).add(drum(48 + 7 * number, 0.6), 0, 0.8)
    track.add(noise(0.7, 90, 1500, chance) * np.exp(-seconds(0.7) / 0.1) * ramp(0.7, 0.002, 0.1), 0, 0.25)
    for at in chance.uniform(0.25, 0.9, 30):
        track.add(brush(0.03), at, chance.uniform(0.03, 0.14), chance.uniform(-0.9, 0.9))
    return track.in_room(1.2, 0.4)


SOUNDS = {"Audio-Machine": {
    "big_win": Fanfare(celebration, 0),
    "mega_win": Fanfare(celebration, 1),
    "epic_win": Fanfare(celebration, 2),
    "flourish": Fanfare(flourish),
    "cheering": Effect(cheering),
    "last_cheer": Effect(last_cheer),
    **{f"rocket_{number + 1}": Effect(rocket, number) for number in range(3)},
}}
