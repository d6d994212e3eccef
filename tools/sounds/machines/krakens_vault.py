"""The music of Kraken's Vault: a slow shanty in six-eight, sung by a drowned crew.

It is in B minor, which has the notes of the bells and fanfares that all machines share. A beat is an eighth.
"""
from functools import lru_cache

import numpy as np

from ..instruments import bass, brass, brush, chime, drum, generator, pitch, plucked, shaker, strings, struck, wave
from ..music import Band
from ..studio import Effect, Music, Track, noise, placed, ramp, seconds
from ..voices import own_sounds


# ---- Instruments of this machine ----

@lru_cache(40)
def choir(frequency, length):
    """Men who sing "oh"."""
    chance = generator(frequency, length)

    def throat(numbers, frequencies):
        vowel = sum(strength / (1 + ((frequencies - middle) / width) ** 2)
                    for middle, width, strength in ((430, 130, 1), (800, 120, 0.6), (2650, 200, 0.14)))
        return numbers ** -0.8 * vowel

    length += 0.5
    sound = sum(placed(wave(frequency * 2 ** (cents / 1200), length, throat, chance, 0.005, 4.8 + cents / 15), pan)
                for cents, pan in ((-9, -0.8), (-3, 0.4), (2, -0.3), (10, 0.8)))
    return sound * ramp(length, min(0.45, length / 3), 0.6)[:, None] * 0.4


@lru_cache(40)
def harp(frequency, length=2.0):
    return plucked(frequency, length, 1900, 3.4 * (220 / frequency) ** 0.5, 0.37) * ramp(length, 0.002, 0.5)


@lru_cache(40)
def glass(frequency, length=3.0):
    """A light in the dark: nearly a pure tone, which trembles."""
    partials = [(1, 0.7, 3.4), (1.004, 0.4, 3), (2, 0.14, 1.4), (3, 0.05, 0.7)]
    return struck(frequency, length, partials) * ramp(length, 0.02, 0.6)


@lru_cache(40)
def kettledrum(frequency, length=1.2):
    skin = noise(length, 120, 1100, generator(frequency, length)) * np.exp(-seconds(length) / 0.02) * 0.2
    partials = [(0.5, 0.4, 0.3), (1, 1, 1.1), (1.5, 0.5, 0.7), (1.98, 0.3, 0.5), (2.44, 0.16, 0.3)]
    return (struck(frequency, length, partials) + skin * ramp(length, 0.001, 0.1)) * 0.6


@lru_cache(40)
def gong(frequency, length=4.0):
    """The door of the vault. Its shimmer swells after the stroke."""
    shimmer = noise(length, 700, 3200, generator(frequency, length)) * np.exp(-seconds(length) / 0.8) * 0.12
    partials = [(1, 1, 4), (2.01, 0.6, 3.4), (2.99, 0.4, 2.6), (4.04, 0.25, 2), (4.76, 0.2, 1.6), (6.3, 0.1, 1)]
    return (struck(frequency, length, partials) + shimmer * ramp(length, 0.25, 0.1)) * ramp(length, 0.004, 1) * 0.5


# ---- The pieces ----

SHANTY = "Bm Bm G F# | Bm D Em F# | G D Em Bm | G Em F#7 Bm"
SHANTY_TUNE = """B3/3 F#4/2 F#4 | F#4/2 E4 D4/2 F#4 | G4/3 B4/2 G4 | F#4/5 C#4 |
                 B3/2 D4 F#4/2 B4 | A4/3 F#4/2 A4 | G4/2 F#4 E4/2 G4 | F#4/3 A#4/3 |
                 B4/3 D5/2 B4 | A4/2 F#4 D4/2 F#4 | G4/2 B4 E5/2 D5 | D5/2 C#5 B4/3 |
                 G4/2 B4 D5/2 B4 | E5/3 B4/2 G4 | F#4/2 A#4 C#5/2 A#4 | B4/5 -"""
OARS = "Em Bm G F# | Em G F#7 Bm"
OARS_TUNE = """E4/3 G4/2 B4 | F#4/5 D4 | G4/2 B4 D5/2 B4 | C#5/3 A#4/3 |
               B4/3 G4/2 E4 | D5/3 B4/2 G4 | F#4/2 A#4 E5/2 C#5 | B4/5 -"""
SHANTY_OUTLINE = """B4/3 F#5/3 | D5/6 | G5/3 D5/3 | C#5/6 | B4/3 F#5/3 | A5/6 | G5/3 E5/3 | F#5/6 |
                    B5/6 | A5/3 F#5/3 | G5/3 E5/3 | D5/6 | D5/3 G5/3 | E5/6 | C#5/3 A#4/3 | B4/6"""


def abyss():
    """Between the spins: far voices, a harp, and a heart that beats very slowly."""
    band = Band(SHANTY, tempo=150, bar=6)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.4)
        band.play(drum, None, at, None, 0.2)
        band.play(drum, None, at + 0.7, None, 0.12)
        notes = chord("F#3")
        for place, note in enumerate([*notes[:3], notes[0] * 2]):
            band.play(harp, note, at + place + 1, None, 0.13, -0.45 + 0.3 * place)

    band.each_bar(accompany).pad(0.11, "D3", choir)
    band.tune(glass, SHANTY_OUTLINE, 0.12, 0.2)
    band.play(gong, pitch("B2"), 0, None, 0.12, -0.3)
    return band.track.in_room(3.6, 0.55)


def shanty(tempo=252, full=False):
    """While the reels turn, the crew rows. In the vault, gold glitters over it."""
    band, tune = Band(f"{SHANTY} | {OARS}", tempo, bar=6), f"{SHANTY_TUNE} | {OARS_TUNE}"

    def accompany(at, low, chord):
        fifth = low * 1.5 if low < pitch("A2") else low * 0.75
        for beat, note, strength in (0, low, 1), (3, fifth, 0.7):
            band.play(bass, note, at + beat, None, 0.42 * strength)
            band.play(kettledrum, note, at + beat, None, 0.3 * strength, -0.15)
        band.play(drum, None, at + 5, None, 0.16)
        band.play(brush, None, at + 3, None, 0.09, 0.2)
        notes = chord("B3")[:3] + [chord("B3")[0] * 2]
        for place, step in enumerate((0, 1, 2, 3, 2, 1)):
            band.play(harp, notes[step], at + place, None, 0.11 if place % 3 else 0.16, 0.4)
            band.play(shaker, None, at + place, None, 0.035 if place % 3 else 0.06, -0.4)
            if full:
                band.play(chime, notes[3 - step] * 4, at + place, None, 0.03, 0.5 - 0.2 * place)

    band.each_bar(accompany).pad(0.09, "D3", choir)
    band.tune(brass, tune, 0.2, -0.15, held=0.88)
    band.tune(strings, tune, 0.15 if full else 0.08, 0.2, octave=1, held=0.7)
    for at in (0, 24, 66, 114) if full else (0,):
        band.play(gong, pitch("B2"), at, None, 0.16, 0.3)
    if full:
        band.each_bar(lambda at, low, chord: [band.play(brass, note, at + beat, 1.2, 0.06)
                                              for note in chord("F#3") for beat in (0, 3)])
    return band.track.in_room(2.2, 0.3)


def welcome():
    """The gong, a harp that sinks into the deep, and the horns that answer from there."""
    track = Track(4.6).add(gong(pitch("B2")), 0, 0.5).add(kettledrum(pitch("B2")), 0, 0.5)
    for place, name in enumerate("B5 F#5 D5 B4 F#4 D4 B3".split()):
        track.add(harp(pitch(name)), 0.1 + place * 0.11, 0.26, 0.5 - 0.16 * place)
    for name in "B2", "F#3", "D4":
        track.add(choir(pitch(name), 2.4), 0.3, 0.2)
    track.add(brass(pitch("B3"), 0.4), 1.0, 0.26).add(brass(pitch("F#4"), 1.3), 1.45, 0.26)
    return track.add(glass(pitch("B5")), 1.45, 0.1, 0.4).in_room(2.8, 0.45)


def drag():
    """A chain runs over stone, link by link, and the reel falls into place."""
    chance = np.random.default_rng(21)
    track = Track(1.6).add(noise(0.75, 60, 320, chance) * ramp(0.75, 0.3, 0.15), 0.1, 0.16)
    for link in range(9):
        clank = struck(chance.uniform(310, 380), 0.15, [(1, 1, 0.08), (2.76, 0.6, 0.05), (5.4, 0.3, 0.03)])
        track.add(clank, 0.2 + 0.065 * link, 0.22, chance.uniform(-0.3, 0.3))
    return track.add(drum(55, 0.5), 0.78, 0.8).in_room(1.6, 0.3)


def roar():
    track = Track(2).add(drum(46, 0.6), 0, 0.9)
    track.add(noise(0.9, 90, 700, np.random.default_rng(22)) * ramp(0.9, 0.08, 0.7), 0, 0.14)
    for name in "B1", "F#2", "B2", "D3":
        track.add(brass(pitch(name), 0.8), 0.02, 0.2)
    for place, name in enumerate(("B5", "D6", "F#6", "B6")):
        track.add(chime(pitch(name), 0.9), 0.2 + 0.06 * place, 0.07)
    return track.in_room(2, 0.35)


def crown():
    track = Track(1.6)
    for place, name in enumerate("F#5 B5 D6 F#6".split()):
        track.add(glass(pitch(name), 1.4), 0.07 * place, 0.3, 0.2 * place - 0.3)
    return track.in_room(1.8, 0.35)


def captain():
    """The captain hums the first two notes of the shanty."""
    track = Track(1.7).add(choir(pitch("B2"), 0.3), 0, 0.4).add(choir(pitch("F#3"), 0.7), 0.35, 0.45)
    return track.in_room(1.8, 0.35)


SOUNDS = {"KrakensVault": {
    "kraken_hoard": Music(shanty, tempo=312, full=True),
    "kraken_shanty": Music(shanty),
    "kraken_abyss": Music(abyss),
    "kraken_welcome": Effect(welcome),
    "kraken_drags": Effect(drag),
    "kraken_roars": Effect(roar),
    "kraken_crown": Effect(crown),
    "kraken_captain": Effect(captain),
    **own_sounds("G F#7 Bm", harp, singer=choir, figure=(0, 1, 2), lowest="B3", pace=0.1),
}}
