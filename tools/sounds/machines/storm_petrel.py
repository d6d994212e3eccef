"""Storm Petrel: a reel in D minor for fiddles while the reels spin, and wind over open water between the spins.

A beat is an eighth here, eight to the bar.
"""
import numpy as np

from ..effects import chord as play_chord, sweep
from ..instruments import bass, brass, brush, chime, drum, mandolin, pitch, shaker, strings, whistle
from ..music import Band
from ..studio import RATE, Effect, Music, Track, noise, ramp, seconds
from ..voices import own_sounds

RUNNING = ("Dm Dm C C Dm Bb C Dm",
           """D5/2 A4 D5 F5 D5 A4 D5 | F5 G5 A5 F5 E5 D5 C5 D5 | E5/2 C5 E5 G5 E5 C5 E5 | G5 F5 E5 D5 C5 G4 A4 C5 |
              D5/2 A4 D5 F5 D5 F5 A5 | Bb5/2 F5 D5 Bb4 D5 F5 D5 | E5 G5 E5 C5 G4 C5 E5 C5 | D5/4 D5/2 -/2""")
SOARING = ("F C Dm Am Bb F Gm A",
           """A5/4 F5/2 A5/2 | G5/6 E5/2 | F5/3 E5 D5/2 F5/2 | E5/6 C5/2 |
              D5/2 F5/2 Bb5/4 | A5/4 F5/2 C5/2 | D5/2 G5/2 Bb5 A5 G5 F5 | E5/4 C#5/2 A4/2""")


def wind(length, chance):
    return np.stack([sweep(length, 250, 900, chance) for _ in range(2)], 1) * ramp(length, 0.5 * length, 0.5 * length)[:, None]


def rumble(length, chance):
    t = seconds(length)
    return noise(length, 35, 190, chance) * (1 + 0.5 * np.sin(23 * t) * np.sin(7 * t)) * ramp(length, 0.04, 0.85 * length)


def reel(tempo=400, full=False):
    parts = (RUNNING, SOARING) * 2
    band = Band(" ".join(chords for chords, _ in parts), tempo, bar=8)

    def accompany(at, low, chord):
        for beat in 0, 3, 6:
            band.play(bass, low, at + beat, 3, 0.5)
            band.play(drum, 60 if beat else 52, at + beat, None, 0.34 if full else 0.22)
        for beat in 2, 5, 7:
            band.strum(chord("F3"), at + beat, 0.08, pan=-0.35, up=beat == 7)
        band.play(brush, None, at + 4, None, 0.1, 0.2)
        if full:
            for beat in range(8):
                band.play(shaker, None, at + beat, None, 0.05 if beat % 2 else 0.08, 0.4)
            for note in chord("A3"):
                band.play(brass, note, at, 2.5, 0.07)

    band.each_bar(accompany).pad(0.04, "D3")
    for number, (_, tune) in enumerate(parts):
        band.tune(strings, tune, 0.24, 0.15, from_bar=8 * number)
        band.tune(mandolin, tune, 0.12, -0.25, from_bar=8 * number)
        if full or number > 1:
            band.tune(brass if number % 2 else whistle, tune, 0.11, -0.1, from_bar=8 * number, octave=-(number % 2), held=0.8)
    return band.track.in_room(1.7, 0.25)


def offing():
    """The slow part alone, while the weather gathers."""
    band = Band(SOARING[0], tempo=140, bar=8)

    def accompany(at, low, chord):
        band.play(bass, low, at, 6, 0.42)
        for beat, step in (0, 0), (3, 1), (6, 2):
            band.play(mandolin, chord("A3")[step], at + beat, None, 0.08, 0.3)

    band.each_bar(accompany).pad(0.07, "D3").tune(whistle, SOARING[1], 0.09, -0.2)
    for bar in range(0, 8, 2):
        band.track.add(wind(20 * band.beat, band.chance), 8 * bar * band.beat, 0.02)
    return band.track.add(rumble(4, band.chance), 17, 0.05).in_room(3.0, 0.45)


def call(length):
    """The shrill call of a petrel, which ends in a purr."""
    t = seconds(length)
    turn = 2 * np.pi * np.cumsum(2100 + 900 * np.sin(np.pi * (t / length) ** 0.6)) / RATE
    return (np.sin(turn) + 0.3 * np.sin(2 * turn)) * (1 + t / length * np.sin(2 * np.pi * 42 * t)) * ramp(length, 0.01, 0.05)


def cry():
    track = Track(1.5).add(wind(1.2, np.random.default_rng(2)), 0, 0.08)
    for at, length in (0, 0.12), (0.16, 0.12), (0.34, 0.42):
        track.add(call(length), at, 0.25, -0.5)
    return track.in_room(1.2, 0.3)


def welcome():
    chance = np.random.default_rng(1)
    track = Track(4.5).add(rumble(3, chance), 0, 0.2).add(wind(3.5, chance), 0, 0.04).add(call(0.4), 0.6, 0.08, -0.5)
    play_chord(track, strings, "D3 A3 F4 D5", 1.1, 2.0, 0.22)
    play_chord(track, mandolin, "D4 F4 A4 D5 F5 A5", 1.1, 1.2, 0.16, spread=0.06)
    return track.in_room(2.4, 0.35)


def surge():
    chance = np.random.default_rng(3)
    return Track(1.5).add(sweep(1.1, 160, 3200, chance) * ramp(1.1, 0.7, 0.3), 0, 0.3).add(rumble(1.2, chance), 0, 0.2).in_room(1.0, 0.25)


def crash():
    hiss = noise(1.4, 500, 8000, np.random.default_rng(4)) * np.exp(-seconds(1.4) / 0.35) * ramp(1.4, 0.004, 0.3)
    return Track(1.8).add(drum(48, 0.6), 0, 0.9).add(hiss, 0, 0.3).in_room(1.4, 0.3)


def patter():
    chance = np.random.default_rng(5)
    track = Track(0.8)
    for _ in range(18):
        track.add(chime(chance.uniform(1800, 4200), 0.08), chance.uniform(0, 0.5), 0.2, chance.uniform(-0.8, 0.8))
    return track.in_room(0.5, 0.2)


def thunder():
    chance = np.random.default_rng(6)
    return Track(3.2).add(noise(0.3, 300, 5000, chance) * ramp(0.3, 0.002, 0.28), 0, 0.25).add(rumble(2.8, chance), 0.05, 0.6).in_room(2.4, 0.4)


def strike():
    track = Track(1.3).add(noise(0.16, 1200, 9000, np.random.default_rng(7)) * ramp(0.16, 0.001, 0.15), 0, 0.3).add(drum(70), 0, 0.5)
    play_chord(track, brass, "D4 A4 D5", 0.12, 0.45, 0.18)
    return track.add(chime(pitch("A6"), 0.9), 0.12, 0.25).in_room(1.2, 0.25)


def wilds(count):
    """A run with a note for each."""
    track = Track(2.2)
    play_chord(track, chime, " ".join("D5 F5 A5 D6 E6 F6 A6 D7 F7".split()[:count]), 0.1, 1.1, 0.25, spread=0.07)
    play_chord(track, brass, "D4 F4 A4", 0.1 + 0.07 * count, 0.6, 0.018 * count)
    return track.in_room(1.4, 0.3)


SOUNDS = {"StormPetrel": {
    "petrel_gale": Music(reel, tempo=456, full=True),
    "petrel_reel": Music(reel),
    "petrel_offing": Music(offing),
    **{f"petrel_{sound.__name__}": Effect(sound) for sound in (welcome, cry, surge, crash, patter, thunder, strike)},
    **{f"petrel_wilds_{count}": Effect(wilds, count) for count in (3, 6, 9)},
    **own_sounds("Bb C F", mandolin, singer=strings, figure=(0, 1, 2, 1), lowest="F4", pace=0.065),
}}
