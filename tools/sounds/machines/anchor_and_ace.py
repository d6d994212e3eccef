"""Anchor & Ace: a rag on the tavern's piano, and a cabinet of springs and bells."""
from functools import lru_cache

import numpy as np

from ..effects import chord as play_chord, sweep, welcome
from ..instruments import bass, bell, brass, brush, chime, coin, drum, mandolin, pitch, plucked, wood
from ..music import Band
from ..studio import Effect, Music, Track, ramp
from ..voices import own_sounds

RAG = "G E7 A7 A7 | D7 D7 G D7 | G G7 C Cm | G E7 D7 G"
RAG_TUNE = """B4 D5/2 G5 - D5 B4/2 | G#4 B4/2 E5 - D5 B4/2 | C#5 E5/2 A5 - G5 E5/2 | C#5/3 A4/3 -/2 |
              C5 D5/2 F#5 - A5 F#5/2 | D5 C5/2 A4 - C5 D5/2 | B4 D5/2 G5/3 -/2 | A5 F#5 D5 C5 A4/2 -/2 |
              B4 D5/2 G5 - D5 B4/2 | B4 D5/2 F5 - G5 F5/2 | E5 G5/2 C6 - G5 E5/2 | Eb5/3 G5/3 -/2 |
              D5 G5/2 B5 - G5 D5/2 | E5 G#5/2 B5 - G#5 E5/2 | A5 F#5/2 D5 - E5 F#5/2 | G5/4 -/4"""

TRIO = "C G D7 G | C G A7 D7"
TRIO_TUNE = """E5 G5/2 C6 - B5 G5/2 | D5 G5/2 B5 - A5 G5/2 | C5 F#5/2 A5 - F#5 D5/2 | B4/3 D5/3 -/2 |
               E5 G5/2 C6 - D6 C6/2 | B5 G5/2 D5 - E5 G5/2 | G5 E5/2 C#5 - E5 G5/2 | F#5 A5 F#5 D5 C5/2 A4/2"""


@lru_cache(40)
def piano(frequency, length=0.8):
    """An old piano, whose strings are out of tune with each other."""
    strings = sum(plucked(frequency * 2 ** (cents / 1200), length, 2600, 1.6, 0.12) for cents in (-9, 8))
    return strings * ramp(length, 0.002, 0.3) * 0.6


def rag(tempo=168, melody=True, lock_in=False):
    band = Band(f"{RAG} | {TRIO}" if melody else RAG, tempo, bar=4)

    def stride(at, low, chord):
        for beat, note in (0, low), (2, low * 1.5):
            band.play(bass, note, at + beat, None, 0.36)
            band.play(piano, note * 2, at + beat, None, 0.14, -0.2)
            band.strum(chord("G3"), at + beat + 1, 0.1, mandolin if lock_in else piano, 0.2)
            band.play(brush, None, at + beat + 1, None, 0.06, -0.3)
            if lock_in:
                band.play(drum, None, at + beat, None, 0.26)

    band.each_bar(stride)
    if melody:
        band.tune(piano, f"{RAG_TUNE} | {TRIO_TUNE}", 0.3, -0.1, unit=0.5)
    if lock_in:
        band.tune(brass, RAG_TUNE, 0.12, 0.25, unit=0.5, octave=-1, held=0.7)
    return band.track.in_room(1, 0.22)


def ratchet(clicks, apart, frequency):
    track = Track(clicks * apart + 0.4)
    for click in range(clicks):
        track.add(wood(frequency + 50 * click, 0.06), click * apart, 0.3)
    return track


def lever():
    return ratchet(6, 0.03, 900).add(drum(110, 0.15), 0.19, 0.5).in_room(0.4, 0.15)


def drum_stops(number):
    track = Track(0.5).add(drum(84 + 8 * number, 0.18), 0, 0.6).add(wood(520 + 60 * number), 0, 0.4)
    return track.add(coin(1700), 0.01, 0.06).in_room(0.5, 0.15)


def card_is_dealt():
    track = Track(1.4).add(sweep(0.25, 900, 5000, np.random.default_rng(6)) * ramp(0.25, 0.15, 0.05), 0, 0.1)
    play_chord(track, piano, "D4 F#4 A4 C5 D5", 0.1, 0.9, 0.25, spread=0.06)
    return track.in_room(1, 0.25)


def riffle():
    return ratchet(14, 0.033, 1500).in_room(0.4, 0.1)


def trump():
    track = Track(1.4).add(drum(90, 0.2), 0, 0.4)
    play_chord(track, piano, "G4 B4 D5 G5", 0, 0.9, 0.25)
    play_chord(track, chime, "G5 D6", 0, 1.2, 0.2)
    return track.in_room(1, 0.25)


def pays(strokes):
    """A stroke of the bell for each coin that drops into the tray."""
    track, notes = Track(strokes * 0.11 + 1.3), "G5 B5 D6 G6".split()
    for stroke in range(strokes):
        track.add(bell(pitch(notes[stroke % 4]), 1), stroke * 0.11, 0.2)
        track.add(coin(2300 + 170 * (stroke * 5 % 7)), stroke * 0.11 + 0.05, 0.14)
    return track.in_room(0.9, 0.2)


SOUNDS = {"AnchorAndAce": {
    "tavern_feast": Music(rag, tempo=196, lock_in=True),
    "tavern_tune": Music(rag),
    "tavern_quiet": Music(rag, tempo=112, melody=False),
    "tavern_welcome": Effect(welcome, "G3 D4 G4 B4 E5 G5", piano),
    "tavern_lever": Effect(lever),
    **{f"tavern_drum_{number}": Effect(drum_stops, number) for number in (1, 2, 3)},
    "tavern_deal": Effect(card_is_dealt),
    "tavern_riffle": Effect(riffle),
    "tavern_trump": Effect(trump),
    **{f"tavern_pays_{strokes}": Effect(pays, strokes) for strokes in (3, 7, 12, 18, 30)},
    **own_sounds("E7 A7 D7 G", piano, figure=(0, 2, 1, 3), scatters=3, reels=0),
}}
