"""The Customs House: a gavotte for a harpsichord and a portly bassoon, with the stamp as its drum."""
from functools import lru_cache

import numpy as np

from ..effects import chord as play_chord, sweep, welcome
from ..instruments import bass, bell, brass, brush, chime, coin, drum, generator, pitch, plucked, strings, wave, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, ramp
from ..voices import own_sounds


@lru_cache(40)
def harpsichord(frequency, length=0.9):
    choirs = plucked(frequency, length, 7000, 1.6, 0.09) + 0.4 * plucked(frequency * 2.002, length, 7000, 1.1, 0.12)
    return choirs * ramp(length, 0.001, 0.3) * 0.7


@lru_cache(40)
def bassoon(frequency, length=0.26):
    def reed(numbers, frequencies):
        return numbers ** -0.5 / (1 + ((frequencies - 480) / 260) ** 2)

    return wave(frequency, length, reed, generator(frequency, length)) * ramp(length, 0.025, 0.08) * 0.6


GAVOTTE = "G D/F# Em D | C G/B A7 D | G Em Am D7 | G C D7 G"
GAVOTTE_TUNE = """B4/2 G4 A4 B4/2 D5/2 | A4/2 F#4 G4 A4/2 D5/2 | G5 F#5 E5 D5 E5/2 B4/2 | A4/4 F#4/2 -/2 |
                  E5/2 C5 D5 E5/2 G5/2 | D5/2 B4 C5 D5/2 G5/2 | C#5 D5 E5 F#5 G5/2 C#5/2 | D5/4 -/2 C5/2 |
                  B4 D5 G5 D5 B4/2 G4/2 | G4 B4 E5 B4 G5/2 E5/2 | C5 E5 A5 G5 E5/2 C5/2 | F#5/2 A5/2 D5/2 C5/2 |
                  B4/2 D5/2 G5/3 F#5 | E5/2 G5/2 C5/3 B4 | A4 B4 C5 D5 F#5/2 A5/2 | G5/4 G4/2 -/2"""


def gavotte(tempo=132, full=False):
    band = Band(GAVOTTE, tempo, bar=4)

    def accompany(at, low, chord):
        notes = chord("G3")
        band.play(bass, low, at, None, 0.35)
        for beat, note in enumerate((low * 2, notes[1], low * 2, notes[0])):
            band.play(bassoon, note, at + beat, None, 0.24, -0.25)
            band.play(wood, 900 if beat % 2 else 700, at + beat, None, 0.035, 0.4)
        for beat in 1, 3:
            band.strum(chord("D4"), at + beat, 0.07, harpsichord)
        if full:
            for beat in 0, 1, 1.5, 2, 3, 3.25, 3.5:
                band.play(brush, None, at + beat, None, 0.09, -0.2)
            for beat in 0, 2:
                band.play(drum, None, at + beat, None, 0.32)

    band.each_bar(accompany).pad(0.045)
    band.tune(harpsichord, GAVOTTE_TUNE, 0.24, 0.1, unit=0.5)
    if full:
        band.tune(whistle, GAVOTTE_TUNE, 0.11, 0.3, unit=0.5, octave=1)
        band.tune(brass, GAVOTTE_TUNE, 0.12, -0.2, unit=0.5, octave=-1, held=0.7)
    return band.track.in_room(1.5, 0.25)


def long_room():
    """Between the spins: the clock, and a clerk who practises."""
    band = Band(GAVOTTE, tempo=96, bar=4)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.35)
        notes = chord("B3")
        for beat, step in enumerate((0, 2, 1, 2)):
            band.play(harpsichord, notes[step], at + beat, None, 0.14, 0.2)
            band.play(wood, 1100 if beat % 2 else 820, at + beat, None, 0.03, -0.5)

    return band.each_bar(accompany).pad(0.08, "D3", strings).track.in_room(2.2, 0.35)


def stamp():
    track = Track(1.4).add(drum(74, 0.3), 0, 0.9).add(wood(260), 0, 0.7).add(brush(0.08), 0, 0.3)
    return track.add(bell(pitch("G6"), 1), 0.16, 0.12).in_room(1, 0.2)


def counting_out():
    """A handful, coin by coin."""
    track = Track(1.5)
    for place in range(12):
        track.add(coin(2200 + 110 * place), 0.08 * place, 0.4, -0.4 + 0.07 * place)
    return track.in_room(0.8, 0.15)


def label_turns():
    track = Track(1).add(sweep(0.2, 900, 5000, np.random.default_rng(6)) * ramp(0.2, 0.1, 0.08), 0, 0.1)
    play_chord(track, harpsichord, "G4 B4 D5", 0.1, 0.7, 0.3, spread=0.04)
    return track.in_room(1, 0.2)


def loading():
    """Crate after crate comes down in the hold."""
    track = Track(2)
    for place in range(5):
        track.add(wood(200 + 30 * place), 0.2 * place, 0.6, 0.5 - 0.25 * place).add(drum(80, 0.2), 0.2 * place, 0.4)
    play_chord(track, chime, "G5 B5 D6 G6", 0.9, 1, 0.14, spread=0.05)
    return track.in_room(1.2, 0.25)


SOUNDS = {"CustomsHouse": {
    "customs_voyage": Music(gavotte, tempo=156, full=True),
    "customs_gavotte": Music(gavotte),
    "customs_long_room": Music(long_room),
    "customs_welcome": Effect(welcome, "G3 D4 G4 B4 D5 G5", harpsichord),
    "customs_stamp": Effect(stamp),
    "customs_counts": Effect(counting_out),
    "customs_label": Effect(label_turns),
    "customs_loading": Effect(loading),
    **own_sounds("C D7 G", harpsichord, figure=(2, 1, 0, 2), lowest="G3"),
}}
