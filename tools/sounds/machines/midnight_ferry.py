"""Midnight Ferry: a waltz in D minor on a music box and a singing saw, with a foghorn and a bell. A beat is a quarter."""
from functools import lru_cache

import numpy as np

from ..effects import chord as play_chord, sweep
from ..instruments import accordion, bass, bell, brass, chime, coin, drum, kalimba, marimba, pitch, strings, wood
from ..music import Band
from ..studio import Effect, Music, Track, ramp, seconds
from ..voices import own_sounds

CHORDS = "Dm Dm Gm Dm | Bb Gm A7 A7 | Dm Dm Gm Dm | Bb A7 Dm Dm"
WALTZ = """A4 D5 F5 | A5/2 G#5 | G5 Bb5 G5 | F5/2 D5 | F5 Bb5 F5 | G5 F5 D5 | E5 C#5 E5 | A5/2 - |
           A4 D5 F5 | A5/2 D6 | Bb5 A5 G5 | A5/2 F5 | D5 F5 Bb5 | A5 E5 C#5 | D5/3 | -/3"""
KEENING = "D5/3 | F5/3 | G5/3 | F5/3 | D5/3 | Bb4/3 | C#5/6 | D5/3 | A5/3 | G5/3 | F5/3 | F5/3 | E5/3 | D5/6"

FOG = "Gm Dm A7 Dm | Gm Bb A7 A7"
FOG_WALTZ = "D6 Bb5 G5 | A5/2 F5 | E5 G5 C#5 | D5/3 | G5 Bb5 D6 | F5/2 D5 | C#5 E5 G5 | A5/3"
FOG_KEENING = "Bb5/3 | A5/3 | G5/3 | F5/3 | D5/3 | F5/3 | E5/3 | C#5/3"


@lru_cache(40)
def saw(frequency, length=1.2):
    """A singing saw, which slides up to its note and trembles there."""
    time = seconds(length)
    bend = 1 - 0.06 * np.exp(-time * 9) + 0.012 * np.sin(2 * np.pi * 5.6 * time)
    turn = 2 * np.pi * frequency * np.cumsum(bend) * (time[1] - time[0])
    return (np.sin(turn) + 0.1 * np.sin(2 * turn)) * ramp(length, 0.2 * length, 0.4 * length) * 0.7


def waltz(tempo=150, full=False):
    band = Band(f"{CHORDS} | {FOG}", tempo, bar=3)

    def accompany(at, low, chord):
        band.play(bass, low, at, 1.6, 0.5)
        for beat in 1, 2:
            for note in chord("A3"):
                band.play(accordion, note, at + beat, 0.5, 0.06, -0.3)
            band.play(wood, 700 + 200 * beat, at + beat, None, 0.1 if full else 0.04, 0.4)
        if full:
            band.play(drum, 58, at, None, 0.35)

    band.each_bar(accompany).tune(marimba if full else kalimba, f"{WALTZ} | {FOG_WALTZ}", 0.32, 0.15)
    if full:
        band.pad(0.04).tune(saw, f"{KEENING} | {FOG_KEENING}", 0.13, -0.25)
    return band.track.in_room(1.9, 0.28)


def adrift(tempo=104):
    band = Band(CHORDS, tempo, bar=3)

    def accompany(at, low, chord):
        band.play(bass, low, at, 2.6, 0.35)
        for beat, note in enumerate(chord("D4")[:3]):
            band.play(kalimba, note, at + beat, None, 0.12, 0.3)

    band.each_bar(accompany).pad(0.04).tune(saw, KEENING, 0.12, -0.2)
    return band.track.in_room(2.8, 0.4)


def foghorn():
    track = Track(3.8)
    play_chord(track, brass, "D2 A2 D3", 0.05, 1.3, 0.3)
    return track.add(bell(pitch("D5")), 1.3, 0.3).add(saw(pitch("A5"), 1.4), 1.4, 0.15).in_room(2.6, 0.4)


def midnight():
    track = Track(3.8)
    for stroke in range(3):
        track.add(bell(pitch("D4")), 0.5 * stroke, 0.45)
    play_chord(track, strings, "D3 A3 F4", 0.2, 2.2, 0.15)
    return track.in_room(2.4, 0.35)


def wail(names):
    track = Track(2)
    for number, name in enumerate(names.split()):
        track.add(saw(pitch(name), 0.6), 0.28 * number, 0.4)
    return track.in_room(1.8, 0.4)


def shimmer():
    track = Track(1.8).add(sweep(0.5, 500, 4000, np.random.default_rng(1)) * ramp(0.5, 0.3, 0.15), 0, 0.1)
    play_chord(track, chime, "D5 F5 A5 D6", 0.1, 1.1, 0.25, spread=0.07)
    return track.in_room(1.6, 0.35)


def tick(name):
    return Track(0.9).add(marimba(pitch(name)), 0, 0.5).in_room(1, 0.2)


def creak():
    track = Track(1.4).add(wood(300), 0, 0.6)
    for number in range(16):
        track.add(wood(520 + 28 * number), 0.1 + 0.05 * number - 0.0012 * number ** 2, 0.2)
    return track.in_room(1.3, 0.25)


def fare(names):
    track = Track(2)
    play_chord(track, bell, names, 0, 1.5, 0.3, spread=0.09)
    for number in range(6):
        track.add(coin(2300 + 190 * number), 0.1 + 0.06 * number, 0.16, 0.4 * (-1) ** number)
    return track.in_room(1.3, 0.25)


SOUNDS = {"MidnightFerry": {
    "ferry_ball": Music(waltz, tempo=170, full=True),
    "ferry_waltz": Music(waltz),
    "ferry_adrift": Music(adrift),
    "ferry_horn": Effect(foghorn),
    "ferry_midnight": Effect(midnight),
    "ferry_sigh": Effect(wail, names="A4 D5 F5"),
    "ferry_boo": Effect(wail, names="F4 D4 G#3"),
    "ferry_shimmer": Effect(shimmer),
    "ferry_creak": Effect(creak),
    "ferry_fare": Effect(fare, names="D5 A5 D6"),
    **{f"ferry_tick_{number}": Effect(tick, name=name)
       for number, name in enumerate("D4 E4 F4 G4 A4 Bb4 C#5 D5 E5 F5 A5".split(), 1)},
    **own_sounds("Bb A7 Dm", kalimba, singer=saw, figure=(2, 0, 1), lowest="A4", pace=0.1),
}}
