"""Siren's Song: a barcarolle in E minor, for three voices and a lyre. A beat is an eighth."""
from functools import lru_cache

import numpy as np

from ..effects import chord as play_chord, sweep, welcome
from ..instruments import bass, chime, drum, generator, pitch, plucked, shaker, wave, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds


@lru_cache(40)
def voice(frequency, length=1.0):
    """A woman who sings "ah"."""
    def throat(numbers, frequencies):
        vowel = sum(strength / (1 + ((frequencies - middle) / width) ** 2)
                    for middle, width, strength in ((800, 200, 1), (1150, 160, 0.5), (2900, 250, 0.12)))
        return numbers ** -1.4 * (vowel + 0.3 * (numbers == 1))

    length += 0.2
    return wave(frequency, length, throat, generator(frequency, length), 0.011, 5.4) * ramp(length, 0.12, 0.25) * 0.6


@lru_cache(40)
def lyre(frequency, length=1.6):
    return plucked(frequency, length, 3000, 2.6, 0.42) * ramp(length, 0.002, 0.5)


BARCAROLLE = "Em Cmaj7 G D | Em Am7 B7 B7 | Cmaj7 D G Em | Am7 B7 Em Em"
SONG = """B4/3 E5/2 F#5 | G5/5 E5 | D5/3 G5/2 B5 | A5/4 F#5/2 | G5/3 F#5/2 E5 | E5/3 C5/2 E5 | D#5/3 F#5/3 | B4/5 - |
          E5/2 G5 B5/3 | A5/2 F#5 D5/3 | D5/2 G5 B5/2 A5 | G5/5 E5 | C5/2 E5 A5/2 G5 | F#5/3 D#5/3 | E5/6 | -/6"""
SECOND_VOICE = "G4/6 | B4/6 | B4/6 | D5/6 | B4/6 | A4/6 | A4/6 | F#4/6 | G4/6 | F#4/6 | B4/6 | B4/6 | A4/6 | B4/6 | G4/6 | B4/6"


def sing(band, notes, volume, pan):
    at = 0
    for note in notes.replace("|", " ").split():
        name, _, beats = note.partition("/")
        if name != "-":
            band.play(voice, pitch(name), at, float(beats or 1), volume, pan)
        at += float(beats or 1)


def barcarolle(tempo, voices):
    """The song of the sirens, with one, two or three voices."""
    band = Band(BARCAROLLE, tempo, bar=6)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.4)
        notes = chord("E3")[:3] + [note * 2 for note in chord("E3")[:2]]
        for place, step in enumerate((0, 2, 3, 4, 3, 2)):
            band.play(lyre, notes[step], at + place, None, 0.17 if place % 3 == 0 else 0.12, -0.4 + 0.16 * place)
            if voices > 1:
                band.play(shaker, None, at + place, None, 0.05 if place % 3 == 2 else 0.025, 0.4)
            if voices > 2:
                band.play(chime, notes[step] * 4, at + place, None, 0.03, 0.4 - 0.16 * place)
        for beat in (0, 3, 5)[:2 * voices - 2]:
            band.play(drum, None, at + beat, None, 0.22 if beat == 0 else 0.12)

    band.each_bar(accompany).pad(0.07, "E3")
    sing(band, SECOND_VOICE, 0.1, -0.4)
    if voices > 1:
        sing(band, SONG, 0.24, 0.1)
    if voices > 2:
        band.tune(lyre, SONG, 0.16, 0.4, octave=1)
    return band.track.in_room(3, 0.45)


def call(names):
    """The call of a siren; each siren has different notes."""
    track = Track(2.6)
    for place, name in enumerate(names.split()):
        track.add(voice(pitch(name), 0.9 if place == 2 else 0.26), 0.26 * place, 0.4).add(lyre(pitch(name) / 2), 0.26 * place, 0.2)
    return track.in_room(2.4, 0.45)


def tide():
    """The sea closes over the reels."""
    track = Track(2.6).add(noise(2, 200, 2600, np.random.default_rng(12)) * ramp(2, 0.7, 1.2), 0, 0.09)
    play_chord(track, lyre, "E6 B5 G5 E5 B4 G4 E4 B3", 0.1, 1.4, 0.22, spread=0.09)
    return track.in_room(2, 0.4)


def shell_opens():
    track = Track(1.5).add(wood(620), 0, 0.4).add(sweep(0.2, 1200, 5200, np.random.default_rng(13)) * ramp(0.2, 0.1, 0.1), 0, 0.05)
    play_chord(track, chime, "E5 G5 B5 E6", 0.2, 1, 0.22, spread=0.05)
    return track.in_room(1.4, 0.3)


def crab():
    track = Track(1.6).add(wood(1300), 0.2, 0.6).add(wood(1150), 0.32, 0.6)
    play_chord(track, lyre, "B3 A#3 A3 E3", 0.45, 0.7, 0.35, spread=0.13)
    return track.in_room(1, 0.2)


SOUNDS = {"SirensSong": {
    "sirens_chorus": Music(barcarolle, 264, 3),
    "sirens_song": Music(barcarolle, 216, 2),
    "sirens_afar": Music(barcarolle, 156, 1),
    "sirens_welcome": Effect(welcome, "E4 G4 B4 E5 F#5 B5", lyre),
    "sirens_coral": Effect(call, "E5 G5 B5"),
    "sirens_amber": Effect(call, "D5 A5 G5"),
    "sirens_night": Effect(call, "B4 F#5 E5"),
    "sirens_tide": Effect(tide),
    "sirens_shell": Effect(shell_opens),
    "sirens_crab": Effect(crab),
    **own_sounds("C D G", lyre, singer=voice, figure=(0, 1, 2), lowest="G4", pace=0.1),
}}
