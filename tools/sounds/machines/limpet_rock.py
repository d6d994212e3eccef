"""Limpet Rock: a hornpipe in A on wooden bars while the reels spin, and small waves between the spins.

A beat is a third of a quarter here, twelve to the bar.
"""
import numpy as np

from ..effects import chord as play_chord
from ..instruments import accordion, bass, chime, drum, guitar, mandolin, marimba, pitch, shaker, whistle, wood
from ..music import Band
from ..quay import gull_cry
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds

HOPPING = ("A A D E A F#m E7 A",
           """A4/2 C#5 E5/2 C#5 A5/3 E5/3 | F#5/2 E5 C#5/2 B4 A4/6 | D5/2 F#5 A5/2 F#5 D5/3 F#5/3 | E5/2 D5 B4/2 G#4 E4/6 |
              A4/2 C#5 E5/2 C#5 A5/3 E5/3 | F#5/2 A5 F#5/2 E5 C#5/6 | B4/2 D5 G#5/2 E5 D5/2 B4 G#4/3 | A4/3 A5/3 A4/6""")
BASKING = ("D A Bm E D A E7 A",
           """F#5/6 A5/3 F#5/3 | E5/6 C#5/6 | D5/2 E5 F#5/3 B5/3 F#5/3 | G#5/3 F#5/3 E5/6 |
              F#5/2 G#5 A5/3 D5/3 F#5/3 | E5/2 F#5 E5/3 C#5/3 A4/3 | B4/2 C#5 D5/2 E5 G#5/3 B5/3 | A5/3 E5/3 A4/6""")


def wavelet(length, chance):
    return np.stack([noise(length, 500, 4500, chance) for _ in range(2)], 1) * ramp(length, 0.3 * length, 0.7 * length)[:, None]


def hornpipe(tempo=372, full=False):
    parts = HOPPING, BASKING
    band = Band(" ".join(chords for chords, _ in parts), tempo, bar=12)

    def accompany(at, low, chord):
        for beat, note in (0, low), (6, low * 1.5):
            band.play(bass, note, at + beat, 4, 0.5)
            band.strum(chord("A3"), at + beat + 3, 0.09, mandolin, -0.35)
            band.play(wood, 700, at + beat + 3, None, 0.08, 0.4)  # pebbles
            band.play(wood, 940, at + beat + 5, None, 0.05, 0.4)
        if full:
            for beat in range(0, 12, 3):
                band.play(drum, 92 if beat % 6 else 62, at + beat, None, 0.26)
                band.play(shaker, None, at + beat + 2, None, 0.07, -0.4)

    band.each_bar(accompany).pad(0.05 if full else 0.025, "A3", accordion)
    for number, (_, tune) in enumerate(parts):
        band.tune(marimba, tune, 0.34, 0.15, from_bar=8 * number)
        if full or number:
            band.tune(whistle, tune, 0.11, -0.2, from_bar=8 * number, held=0.75)
    return band.track.in_room(1.1, 0.18)


def ebb():
    band = Band(BASKING[0], tempo=210, bar=12)

    def accompany(at, low, chord):
        band.play(bass, low, at, 9, 0.38)
        for beat, step in (0, 0), (3, 1), (6, 2), (9, 1):
            band.play(guitar, chord("A3")[step], at + beat, None, 0.11, -0.3)
        band.track.add(wavelet(3, band.chance), at * band.beat, 0.008)

    band.each_bar(accompany).pad(0.035, "E3").tune(marimba, BASKING[1], 0.16, 0.2)
    return band.track.in_room(2.0, 0.32)


def welcome():
    track = Track(4).add(wavelet(3, np.random.default_rng(1)), 0, 0.03).add(gull_cry().samples, 1.2, 0.25)
    play_chord(track, marimba, "A3 E4 A4 C#5 E5 A5", 0.2, 1.0, 0.35, spread=0.11)
    play_chord(track, accordion, "A3 C#4 E4", 0.8, 1.4, 0.12)
    return track.in_room(1.6, 0.28)


def land():
    return Track(0.7).add(wood(520), 0, 0.5).add(marimba(pitch("A4"), 0.6), 0.01, 0.7).in_room(0.5, 0.15)


def clamp():
    """A limpet draws itself up, and comes down on the rock."""
    track = Track(1.5)
    play_chord(track, marimba, "E4 A4 C#5 E5", 0, 0.3, 0.22, spread=0.06)
    play_chord(track, chime, "A5 E6 A6", 0.3, 1.0, 0.2, spread=0.03)
    return track.add(drum(70, 0.3), 0.3, 0.8).add(wood(310), 0.3, 0.6).in_room(0.9, 0.2)


def lines():
    track = Track(1.2)
    play_chord(track, marimba, "A4 C#5 E5 A5 C#6", 0, 0.6, 0.3, spread=0.07)
    return track.in_room(0.8, 0.2)


def gull():
    track = Track(3).add(gull_cry().samples, 0, 0.8)
    for at, names in (0.7, "E4 G#4 B4"), (0.95, "A4 C#5 E5"):
        play_chord(track, accordion, names, at, at - 0.5, 0.16)
    return track.add(wood(380), 2.3, 0.4, 0.7).in_room(1.0, 0.2)


SOUNDS = {"LimpetRock": {
    "limpet_low_tide": Music(hornpipe, tempo=468, full=True),
    "limpet_hornpipe": Music(hornpipe),
    "limpet_ebb": Music(ebb),
    **{f"limpet_{sound.__name__}": Effect(sound) for sound in (welcome, land, clamp, lines, gull)},
    **own_sounds("D E7 A", marimba, singer=accordion, figure=(0, 1, 2), lowest="E4"),
}}
