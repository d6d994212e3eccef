"""Whaler's Tale: a shanty in E minor, stamped out on the tavern's floor. A beat is an eighth of six."""
import numpy as np

from ..effects import chord as play_chord
from ..instruments import accordion, bass, brass, chime, coin, drum, guitar, mandolin, pitch, strings, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp, seconds
from ..voices import own_sounds

CHORDS = "Em Em D D | Em G D Em | G G D Bm | Em Am Bm Em"
SHANTY = """E4/2 E4 G4/2 A4 | B4/2 B4 B4 A4 G4 | A4/2 F#4 D4/2 F#4 | A4/2 B4 A4 G4 F#4 |
            E4/2 G4 B4/2 E5 | D5/2 B4 G4/2 B4 | A4 B4 A4 F#4/2 D4 | E4/5 B4 |
            D5/3 G5/3 | D5/2 E5 D5 B4 G4 | A4/2 D5 F#5/2 E5 | D5/3 B4/2 D5 |
            E5/2 B4 G4/2 B4 | C5/2 E5 C5 B4 A4 | B4/2 D5 F#4/2 A4 | E4/5 -"""
CALLS = """B4/6 | G4/6 | A4/6 | F#4/6 | G4/6 | B4/6 | A4/6 | E4/6 | D5/6 | B4/6 | A4/6 | F#4/6 | G4/6 | A4/6 | F#4/6 | E4/6"""

SPOUTING = "C G D Em | C G D Bm"
SPOUTING_SHANTY = """E5/2 C5 G4/2 C5 | D5/2 B4 G4/3 | F#4/2 A4 D5/2 F#5 | E5/5 B4 |
                     G5/2 E5 C5/2 E5 | D5/2 E5 D5 B4 G4 | A4 B4 A4 F#4/2 A4 | B4/3 F#4/3"""
SPOUTING_CALLS = "G4/6 | B4/6 | A4/6 | G4/6 | E4/6 | D4/6 | F#4/6 | F#4/6"


def shanty(tempo=288, full=False):
    band, tune = Band(f"{CHORDS} | {SPOUTING}", tempo, bar=6), f"{SHANTY} | {SPOUTING_SHANTY}"

    def accompany(at, low, chord):
        for beat, note in (0, low), (3, low * 1.5 if low < pitch("A2") else low * 0.75):
            band.play(bass, note, at + beat, 2, 0.52)
            band.strum(chord("G3"), at + beat + 2, 0.08, pan=-0.35)
        band.play(drum, 58, at, None, 0.4)
        band.play(wood, 330, at + 3, None, 0.2, 0.3)
        if full:
            band.play(coin, 1900, at + 3, None, 0.05, -0.4)

    band.each_bar(accompany).tune(accordion, tune, 0.2, 0.15, held=0.8)
    if full:
        band.pad(0.06, "E3").tune(mandolin, tune, 0.16, -0.3, octave=1).tune(brass, f"{CALLS} | {SPOUTING_CALLS}", 0.11, octave=-1)
    return band.track.in_room(1.3, 0.22)


def fireside():
    """Between two tales somebody picks a guitar."""
    band = Band(CHORDS, tempo=168, bar=6)

    def accompany(at, low, chord):
        band.play(bass, low, at, 5, 0.36)
        for beat, step in enumerate((0, 1, 2, 1, 2), 1):
            band.play(guitar, chord("G3")[step], at + beat, None, 0.12, 0.3)

    band.each_bar(accompany).pad(0.05, "E3").tune(whistle, CALLS, 0.06, -0.25)
    return band.track.in_room(2.4, 0.35)


def song():
    """The whale sings: up a fifth, and down again."""
    time = seconds(1.7)
    phase = 2 * np.pi * np.cumsum(pitch("E3") * (1 + 0.5 * np.sin(np.pi * time / 1.7) ** 2)) * time[1]
    voice = sum(np.sin(partial * phase) / partial ** 1.3 for partial in range(1, 6))
    track = Track(3.6).add(voice * ramp(1.7, 0.2, 0.6), 0.02, 0.3)
    play_chord(track, chime, "E5 G5 B5 E6", 0.1, 1.4, 0.2, spread=0.09)
    play_chord(track, strings, "E3 B3 G4", 0.3, 1.6, 0.1)
    return track.in_room(2.8, 0.45)


def clink():
    track = Track(1).add(wood(420), 0, 0.4).add(coin(pitch("B6")), 0.01, 0.3).add(chime(pitch("B5"), 0.7), 0.01, 0.3)
    return track.add(noise(0.4, 2500, 8000, np.random.default_rng(3)) * ramp(0.4, 0.05, 0.3), 0.05, 0.06).in_room(0.9, 0.2)


def hurrah():
    track = Track(2).add(drum(58), 0, 0.5).add(drum(58), 0.3, 0.6)
    for at, length, names in (0, 0.13, "D4 F#4 A4"), (0.15, 0.13, "D4 F#4 A4"), (0.3, 0.8, "G3 D4 G4 B4"):
        play_chord(track, brass, names, at, length, 0.3)
    return track.in_room(1.4, 0.25)


def heave():
    """Timber takes the strain."""
    track = Track(1).add(drum(74), 0, 0.5)
    for creak in range(12):
        track.add(wood(170 + 9 * creak), 0.03 * creak, 0.22)
    return track.in_room(0.9, 0.2)


def pawls():
    track = Track(0.84, loops=True)
    for click in range(12):
        track.add(wood(760 - 90 * (click % 2)), 0.07 * click, 0.3)
    return track


def last_pawls():
    track = Track(0.9)
    for at in 0, 0.09, 0.2, 0.33, 0.5, 0.72:
        track.add(wood(700 - 160 * at), at, 0.3)
    return track


SOUNDS = {"WhalersTale": {
    "tale_chorus": Music(shanty, tempo=342, full=True),
    "tale_shanty": Music(shanty),
    "tale_fireside": Music(fireside),
    "tale_song": Effect(song),
    "tale_clink": Effect(clink),
    "tale_hurrah": Effect(hurrah),
    "tale_heave": Effect(heave),
    "tale_pawls": Effect(pawls),
    "tale_last_pawls": Effect(last_pawls),
    **own_sounds("C D G", accordion, figure=(0, 0, 1), pace=0.1),
}}
