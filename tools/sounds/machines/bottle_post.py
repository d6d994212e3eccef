"""Bottle Post: a calypso in D on steel pans, and blown bottles between the spins. A beat is an eighth."""
from functools import lru_cache

import numpy as np

from ..effects import chord as play_chord, sweep
from ..instruments import bass, brass, chime, coin, drum, generator, mandolin, marimba, pitch, shaker, struck, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp, seconds
from ..voices import own_sounds

CHORDS = "D G A7 D | D G A7 D | G D A7 D | G D A7 D"
CALYPSO = """F#5/3 A5/3 F#5/2 | G5 B5/2 G5 E5/2 D5/2 | C#5/3 E5/3 G5/2 | F#5 E5 D5/2 -/2 A4/2 |
             D5 F#5/2 A5 D6/2 A5/2 | B5/3 G5/3 B5/2 | A5 G5/2 E5 C#5/2 E5/2 | D5/4 -/2 D5 F#5 |
             G5/2 G5 B5/3 G5/2 | F#5/2 F#5 A5/3 F#5/2 | E5 F#5 G5 E5/3 C#5/2 | D5 E5 F#5 A5/3 -/2 |
             B5/2 B5 D6/3 B5/2 | A5/2 A5 F#5/3 D5/2 | E5 G5/2 E5 A4/2 C#5/2 | D5/3 A4 D5/2 -/2"""
DRIFTING = """A4/4 F#4/4 | B4/6 G4/2 | A4/4 E4/4 | F#4/8 | A4/4 D5/4 | B4/6 D5/2 | C#5/4 A4/4 | D5/8 |
              B4/4 G4/4 | A4/4 F#4/4 | G4/4 E4/4 | F#4/8 | D5/4 B4/4 | A4/6 F#4/2 | E4/4 C#4/4 | D4/8"""


@lru_cache(40)
def steel_pan(frequency, length=0.9):
    partials = [(1, 1, 0.8), (2.003, 0.7, 0.6), (2.99, 0.3, 0.35), (4.02, 0.14, 0.2), (5.1, 0.05, 0.08)]
    return struck(frequency, length, partials) * ramp(length, 0.006, 0.2) * 0.6


@lru_cache(40)
def bottle(frequency, length=1.1):
    """The tone of a bottle when somebody blows over its mouth."""
    turn = 2 * np.pi * frequency * seconds(length)
    breath = noise(length, frequency * 0.8, frequency * 4, generator(frequency, length))
    return (np.sin(turn) + 0.08 * np.sin(3 * turn) + 0.07 * breath) * ramp(length, 0.08, 0.7) * 0.7


def surf(length, chance):
    return np.stack([noise(length, 300, 3800, chance) for _ in range(2)], 1) * ramp(length, 0.35 * length, 0.6 * length)[:, None]


def calypso(tempo=236, full=False):
    band = Band(CHORDS, tempo, bar=8)

    def accompany(at, low, chord):
        for beat, note in (0, low), (3, low * 1.5), (6, low):
            band.play(bass, note, at + beat, 2.5, 0.5)
            band.play(wood, 900, at + beat, None, 0.07, 0.4)
        for beat in 1, 3, 5, 7:
            band.strum(chord("A3"), at + beat, 0.06, mandolin, -0.35, up=beat > 4)
        for beat, skin, strength in (0, 64, 0.35), (2, 170, 0.1), (4, 64, 0.28), (6, 150, 0.12), (7, 190, 0.1):
            band.play(drum, skin, at + beat, None, strength)
        for beat in range(8):
            band.play(shaker, None, at + beat, None, 0.07 if beat % 2 else 0.04, 0.35)
        if full:
            for note in chord("D4"):
                band.play(brass, note, at + 3, 0.9, 0.06)
                band.play(brass, note, at + 6, 1.4, 0.06)

    band.each_bar(accompany).tune(steel_pan, CALYPSO, 0.3, 0.1)
    if full:
        band.tune(marimba, CALYPSO, 0.2, -0.25, octave=-1)
    return band.track.in_room(1.3, 0.2)


def morning():
    """The same chords, while the mail is still far out."""
    band = Band(CHORDS, tempo=168, bar=8)

    def accompany(at, low, chord):
        band.play(bass, low, at, 6, 0.4)
        for beat, step in (0, 0), (3, 1), (4, 2), (6, 1):
            band.play(marimba, chord("A3")[step], at + beat, None, 0.14, 0.3)

    band.each_bar(accompany).pad(0.04).tune(bottle, DRIFTING, 0.16, -0.2)
    for bar in range(0, len(band.chords), 2):
        band.track.add(surf(15 * band.beat, band.chance), bar * band.bar * band.beat, 0.01)
    return band.track.in_room(2.2, 0.35)


def welcome():
    """The post horn."""
    track = Track(3.4).add(surf(3, np.random.default_rng(3)), 0, 0.02)
    for at, length, name in (0.05, 0.14, "A3"), (0.22, 0.14, "D4"), (0.39, 0.14, "F#4"), (0.56, 0.3, "A4"), (0.9, 0.14, "F#4"), (1.07, 0.9, "A4"):
        track.add(brass(pitch(name), length), at, 0.35)
    play_chord(track, steel_pan, "D5 F#5 A5 D6", 1.07, 1.6, 0.2, spread=0.07)
    return track.add(bass(pitch("D3"), 1.6), 1.07, 0.5).in_room(1.8, 0.3)


def wave_comes():
    return Track(2).add(surf(1.7, np.random.default_rng(4)), 0, 0.3).in_room(1.2, 0.2)


def clink():
    return Track(1.2).add(chime(pitch("A6"), 0.5), 0, 0.3).add(bottle(pitch("D5"), 0.8), 0.02, 0.4).in_room(1.2, 0.25)


def cork():
    """A cork squeaks in the bottle's neck and pops, and the steel pans play."""
    track = Track(2.2).add(sweep(0.35, 900, 2600, np.random.default_rng(5)) * ramp(0.35, 0.1, 0.1), 0.05, 0.12)
    track.add(drum(330, 0.1), 0.43, 0.9).add(wood(700), 0.43, 0.4)
    play_chord(track, steel_pan, "D5 F#5 A5 D6 F#6", 0.55, 1.2, 0.35, spread=0.06)
    return track.in_room(1.4, 0.25)


def parcel(name):
    """Paper tears, and coins fall out."""
    track = Track(1.3).add(noise(0.18, 1500, 7000, np.random.default_rng(6)) * ramp(0.18, 0.02, 0.08), 0, 0.14)
    track.add(steel_pan(pitch(name)), 0.18, 0.5).add(steel_pan(pitch(name) * 1.5), 0.27, 0.4)
    for number in range(4):
        track.add(coin(2400 + 230 * number), 0.2 + 0.06 * number, 0.14, 0.4 * (-1) ** number)
    return track.in_room(1.1, 0.2)


def crab():
    track = Track(1.6)
    for at in 0.18, 0.3, 0.38:
        track.add(wood(1300), at, 0.6)
    for at, length, name in (0.5, 0.18, "A3"), (0.72, 0.5, "D3"):
        track.add(brass(pitch(name), length), at, 0.4)
    return track.in_room(1.1, 0.2)


SOUNDS = {"BottlePost": {
    "post_regatta": Music(calypso, tempo=280, full=True),
    "post_calypso": Music(calypso),
    "post_morning": Music(morning),
    "post_welcome": Effect(welcome),
    "post_wave": Effect(wave_comes),
    "post_clink": Effect(clink),
    "post_cork": Effect(cork),
    "post_crab": Effect(crab),
    **{f"post_parcel_{number}": Effect(parcel, name=name) for number, name in enumerate(("D5", "E5", "G5", "A5", "D6"), 1)},
    **own_sounds("G A7 D", steel_pan, figure=(0, 2, 3), pace=0.1, has_jackpots=True),
}}
