"""The music of Full Sail: a hornpipe in D, for whistle and squeezebox. A beat is an eighth."""
import numpy as np

from ..instruments import (accordion, bass, bell, brass, brush, chime, drum, guitar, mandolin, pitch, shaker, strings,
                           whistle, wood)
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds

HORNPIPE = "D G D A | D G A7 D | Bm G D A | G D A7 D"
TUNE = """D5/2 A4 F#4 A4/2 D5 E5 | G5/2 D5 B4 D5/2 G5/2 | F#5 E5 D5 F#5 A5/2 F#5/2 | E5/2 C#5 A4 E5/3 A4 |
          D5/2 A4 F#4 A4/2 D5 F#5 | G5 F#5 G5 A5 B5/2 G5/2 | A5 G5 E5 C#5 A4 B4 C#5 E5 | D5/2 F#5/2 D5/3 - |
          F#5/3 E5 D5/2 B4/2 | G5/3 F#5 E5/2 D5/2 | A5/2 F#5 A5 D5/2 F#5/2 | E5 F#5 E5 C#5 A4/4 |
          B4 D5 G5 D5 B5/2 G5/2 | A4 D5 F#5 D5 A5/2 F#5/2 | G5 F#5 E5 D5 C#5 A4 C#5 E5 | D5/2 D5/2 D5/3 -"""
OUTLINE = "A4/4 D5/4 | B4/8 | A4/4 F#5/4 | E5/8 | F#5/4 D5/4 | G5/8 | E5/4 C#5/4 | D5/8"


def calm():
    """Between the spins: a guitar, and the water along the hull."""
    band = Band(HORNPIPE.partition("| Bm")[0], tempo=170, bar=8)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.42)
        notes = chord("A3")
        for place, step in enumerate((0, 1, 2, 1, 2, 1)):
            band.play(guitar, notes[step], at + place + 1, None, 0.15, 0.3)
        band.track.add(noise(2.6, 250, 1800, band.chance) * ramp(2.6, 1.1, 1.4), at * band.beat, 0.014, -0.3)

    band.each_bar(accompany).pad(0.06).tune(accordion, OUTLINE, 0.15, -0.15)
    return band.track.in_room(2.2, 0.35)


def hornpipe(tempo=264, full=False):
    """While the reels turn. In the trade wind the brass joins in."""
    band = Band(HORNPIPE, tempo, bar=8)

    def accompany(at, low, chord):
        for beat, note in (0, low), (4, low * 1.5 if low < pitch("A2") else low * 0.75):
            band.play(bass, note, at + beat, None, 0.52)
            band.play(drum, None, at + beat, None, 0.2)
            band.strum(chord("A3"), at + beat + 2, 0.14)
            band.play(brush, None, at + beat + 2, None, 0.08, -0.2)
            for voice in chord("F#3") if full else ():
                band.play(brass, voice, at + beat + 2, 1.1, 0.06, -0.3)
        for beat in range(1, 8, 2):
            band.play(shaker, None, at + beat, None, 0.04, 0.4)

    band.each_bar(accompany).pad(0.05)
    band.tune(whistle, TUNE, 0.17, 0.2, held=0.82).tune(accordion, TUNE, 0.17, -0.2, octave=-1, held=0.8)
    if full:
        band.tune(mandolin, TUNE, 0.14, 0.4)
    return band.track.in_room(1.5, 0.24)


def two_bells():
    return Track(2.2).add(bell(pitch("D5")), 0, 0.5).add(bell(pitch("D5")), 0.2, 0.45).in_room(1.4, 0.25)


def welcome():
    """The boatswain pipes the player aboard."""
    track = Track(3.6).add(bell(pitch("D5")), 0, 0.3).add(bell(pitch("D5")), 0.22, 0.3)
    for name, at, length in ("A5", 0.6, 0.25), ("D6", 0.88, 0.7), ("A5", 1.62, 0.3):
        track.add(whistle(pitch(name), length), at, 0.16, 0.2)
    for name in "D3", "A3", "F#4":
        track.add(strings(pitch(name), 2.2), 0.5, 0.16)
    return track.in_room(1.8, 0.3)


def sail(fall=0.36, fanfare=()):
    """Rope runs through a block, canvas rushes down, and the wind takes it."""
    chance = np.random.default_rng(30)
    track = Track(fall + 1.8).add(noise(fall, 500, 4200, chance) * ramp(fall, fall * 0.8, 0.04), 0, 0.16)
    for at in np.arange(0, fall, 0.045):
        track.add(wood(900 + 900 * at), at, 0.08, 0.3)
    track.add(drum(70, 0.4), fall, 0.8).add(noise(0.3, 150, 1500, chance) * ramp(0.3, 0.004, 0.28), fall, 0.3)
    for place, name in enumerate(("D6", "F#6", "A6")):
        track.add(chime(pitch(name), 0.8), fall + 0.06 * place, 0.08)
    for name in fanfare:
        track.add(brass(pitch(name), 0.9), fall + 0.05, 0.2)
    return track.in_room(1.4, 0.25)


def helm():
    track = Track(1.2)
    for spoke in range(9):
        track.add(wood(420 + 40 * (spoke % 2)), 0.09 * spoke, 0.4 - 0.03 * spoke, 0.3)
    return track.in_room(0.8, 0.15)


SOUNDS = {"FullSail": {
    "sail_trade_wind": Music(hornpipe, tempo=324, full=True),
    "sail_hornpipe": Music(hornpipe),
    "sail_calm": Music(calm),
    "sail_welcome": Effect(welcome),
    "sail_drops": Effect(sail),
    "sail_mainsail": Effect(sail, fall=0.6, fanfare=("D3", "A3", "D4", "F#4")),
    "sail_bell": Effect(two_bells),
    "sail_helm": Effect(helm),
    **own_sounds("G A7 D", whistle, singer=accordion, figure=(0, 1, 2, 1), lowest="A4"),
}}
