"""Smugglers' Cove: a jig in E minor while the reels spin, and water in a cave between the spins.

A beat is an eighth here, six to the bar.
"""
from functools import lru_cache

import numpy as np

from ..effects import chord as play_chord, sweep
from ..instruments import accordion, bass, brass, brush, coin, drum, pitch, plucked, shaker, strings, whistle, wood
from ..music import Band
from ..studio import RATE, Effect, Music, Track, noise, placed, ramp, seconds
from ..voices import own_sounds

# The two parts of the jig, each with its chords.
ROWING = ("Em Em D D Em C Bm Em",
          """E4/2 E4 G4 F#4 E4 | B4/2 B4 B4 A4 G4 | F#4/2 D4 A4/2 F#4 | D5/2 A4 F#4 E4 D4 |
             E4/2 E4 G4 A4 B4 | C5/2 E5 C5 B4 G4 | B4/2 F#4 D4 E4 F#4 | E4/3 E4/2 B4""")
ASHORE = ("G G D D Em C D Em",
          """D5/2 B4 G4 B4 D5 | G5/3 D5/3 | F#5/2 D5 A4 D5 E5 | F#5/3 D5/3 |
             G5 F#5 E5 B4/2 E5 | E5 D5 C5 G4/2 C5 | A4 B4 A4 F#4/2 D4 | E4/3 -/3""")
# A simpler tune over the same chords, as if from far away.
ECHO = """B4/6 | G4/3 E4/3 | F#4/3 A4/3 | D5/6 | B4/3 G4/3 | E5/3 C5/3 | B4/3 F#4/3 | E4/6 |
          -/6 | B4/3 D5/3 | F#5/6 | D5/3 A4/3 | B4/3 E5/3 | C5/3 G4/3 | A4/3 F#4/3 | E4/6"""


@lru_cache(40)
def cittern(frequency, length=1.1):
    """Wire strings, each with a second one an octave below."""
    return (placed(plucked(frequency, length, 4200, 2.0, 0.09), 0.2)
            + 0.55 * placed(plucked(frequency * 0.5004, length, 3000, 2.4, 0.11), -0.2))


def drip(frequency, length=0.2):
    """A drop falls into a pool: its tone slides up to the note."""
    t = seconds(length)
    turn = np.cumsum(frequency * (1 - 0.45 * np.exp(-t / 0.012))) / RATE
    return np.sin(2 * np.pi * turn) * np.exp(-t / 0.04) * ramp(length, 0.002, 0.04)


def swell(length, chance):
    """A wave runs into the cave, and back."""
    sides = [noise(length, 140, 1100, chance) for _ in range(2)]
    return np.stack(sides, 1) * ramp(length, 0.4 * length, 0.6 * length)[:, None]


def jig(tempo=312, full=False):
    parts = (ASHORE, ASHORE, ROWING, ROWING) if full else (ROWING, ROWING, ASHORE, ASHORE)
    band = Band(" ".join(chords for chords, _ in parts), tempo, bar=6)

    def accompany(at, low, chord):
        fifth = low * 1.5 if low < pitch("A2") else low * 0.75
        for beat, note in (0, low), (3, fifth):
            band.play(bass, note, at + beat, 3, 0.55)
            band.strum(chord("G3"), at + beat + 2, 0.1, pan=-0.35, up=True)
        for beat, skin, strength in (0, 66, 0.4), (2, 104, 0.12), (3, 78, 0.28), (4, 104, 0.09), (5, 104, 0.14):
            band.play(drum, skin, at + beat, None, strength)
        band.play(wood, 420, at + 3, None, 0.08, 0.4)  # an oar knocks in its lock
        if full:
            band.play(brush, None, at + 3, None, 0.13, -0.15)
            for beat in range(6):
                band.play(shaker, None, at + beat, None, 0.05 if beat % 3 else 0.09, 0.4)
            for note in chord("B3"):
                band.play(brass, note, at, 1.6, 0.065)
                band.play(brass, note, at + 3, 0.8, 0.05)

    band.each_bar(accompany).pad(0.045, "E3")
    for number, (_, tune) in enumerate(parts):
        band.tune(cittern, tune, 0.27, 0.15, from_bar=8 * number)
        if full or number % 2:  # the others join in when a part is repeated
            band.tune(whistle, tune, 0.12, -0.2, from_bar=8 * number, octave=1, held=0.8)
        if full or number == 3:
            band.tune(accordion, tune, 0.13, -0.3, from_bar=8 * number, held=0.75)
    return band.track.in_room(1.6, 0.24)


def low_water():
    """The same chords, while everybody waits for the boat."""
    band = Band(f"{ROWING[0]} {ASHORE[0]}", tempo=150, bar=6)

    def accompany(at, low, chord):
        band.play(bass, low, at, 5, 0.45)
        for beat, step in (0, 0), (1, 1), (2, 2), (3, 1), (5, 2):
            band.play(cittern, chord("B3")[step], at + beat, 4, 0.07 if beat % 3 else 0.11, 0.25)
        for beat in band.chance.choice(12, 2, replace=False) / 2:
            band.play(drip, band.chance.choice(chord("B5")), at + beat, None, 0.09, band.chance.uniform(-0.8, 0.8))

    band.each_bar(accompany).pad(0.065, "E3").tune(whistle, ECHO, 0.1, -0.25)
    for bar in range(0, len(band.chords), 2):
        band.track.add(swell(14 * band.beat, band.chance), bar * band.bar * band.beat, 0.012)
    return band.track.in_room(3.2, 0.5)


def welcome():
    """Three knocks, a whistle in answer, and the guest is let in."""
    track = Track(4.6).add(swell(3.6, np.random.default_rng(6)), 0, 0.025)
    for at in 0.02, 0.2, 0.38:
        track.add(wood(300), at, 0.4, -0.4).add(drum(90, 0.2), at, 0.25, -0.4)
    for at, length, name in (0.7, 0.15, "B5"), (0.88, 0.34, "E6"):
        track.add(whistle(pitch(name), length), at, 0.16, 0.5)
    play_chord(track, cittern, "E4 G4 B4 E5 G5 B5", 1.35, 2.0, 0.2, spread=0.06)
    play_chord(track, strings, "E3 B3 G4", 1.35, 1.8, 0.2)
    track.add(bass(pitch("E2"), 2.0), 1.35, 0.6).add(coin(pitch("E7")), 1.8, 0.07, 0.3)
    return track.in_room(2.6, 0.4)


def toss():
    """A doubloon whirs through the air, and is caught."""
    track = Track(1.4)
    for turn in range(7):
        track.add(coin(2640, 0.2), turn * 0.05, 0.12 + 0.02 * turn, 0.3 * (-1) ** turn)
    play_chord(track, brass, "E4 B4 E5", 0.38, 0.45, 0.16)
    return track.add(coin(1980, 0.8), 0.38, 0.6).add(drum(110, 0.2), 0.38, 0.4).in_room(1.2, 0.25)


def spout():
    """The sea thuds into the rock, hisses up, and rains gold."""
    chance = np.random.default_rng(11)
    track = Track(2.3).add(drum(52, 0.5), 0, 0.9).add(sweep(0.5, 200, 3000, chance) * ramp(0.5, 0.1, 0.2), 0, 0.2)
    track.add(noise(1.5, 900, 7000, chance) * ramp(1.5, 0.15, 1.1), 0.2, 0.12)
    for _ in range(12):
        track.add(coin(chance.uniform(2200, 3400)), chance.uniform(0.6, 1.5), 0.14, chance.uniform(-0.8, 0.8))
    return track.in_room(1.6, 0.3)


def parrot():
    """Two hoarse words."""
    track = Track(0.9)
    for at, length, top in (0, 0.13, 1150), (0.2, 0.3, 1400):
        t = seconds(length)
        phase = 2 * np.pi * np.cumsum(top * np.interp(t / length, [0, 0.2, 0.6, 1], [0.7, 1, 0.85, 0.6])) / RATE
        voice = sum(strength * np.sin(number * phase) for number, strength in enumerate((0.4, 0.8, 1, 0.7, 0.4, 0.2), 1))
        track.add(voice * (1 + 0.8 * np.sin(2 * np.pi * 92 * t)) * ramp(length, 0.008, 0.06), at, 0.15, 0.4)
    return track.in_room(0.9, 0.2)


def rum():
    """Two mugs, and a swallow."""
    track = Track(1).add(wood(430), 0, 0.4).add(coin(pitch("B6"), 0.5), 0.005, 0.35).add(coin(pitch("E7"), 0.4), 0.01, 0.2)
    return track.add(drip(420), 0.3, 0.4).add(drip(360), 0.42, 0.35).in_room(0.9, 0.2)


SOUNDS = {"SmugglersCove": {
    "cove_hideout": Music(jig, tempo=372, full=True),
    "cove_jig": Music(jig),
    "cove_low_water": Music(low_water),
    "cove_welcome": Effect(welcome),
    "cove_toss": Effect(toss),
    "cove_spout": Effect(spout),
    "cove_parrot": Effect(parrot),
    "cove_rum": Effect(rum),
    **own_sounds("C Bm Em", cittern, singer=brass, figure=(0, 1, 2), lowest="E4"),
}}
