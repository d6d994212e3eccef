"""Signal Mast: the harbour band on a bright morning."""
import numpy as np

from ..effects import chord as play_chord, welcome
from ..instruments import accordion, bass, bell, brass, brush, chime, drum, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds

MARCH = "Bb Bb Eb Bb | Bb Gm C7 F7 | Bb Bb7 Eb Cm | Bb F7 Bb Bb"
MARCH_TUNE = """F4/3 F4 Bb4/2 D5/2 | F5/4 D5/4 | Eb5/3 F5 G5/2 Eb5/2 | D5/6 -/2 | D5/3 C5 Bb4/2 D5/2 | G5/4 D5/4 |
                E5/3 D5 C5/2 E5/2 | F5/6 -/2 | F4/3 F4 Bb4/2 D5/2 | F5/4 Ab5/4 | G5/3 F5 Eb5/2 G5/2 | C5/4 Eb5/4 |
                D5/3 Eb5 F5/2 D5/2 | C5/3 D5 Eb5/2 A4/2 | Bb4/4 Bb4/2 -/2 | -/8"""


def mast_march(tempo=138, full=False):
    band = Band(MARCH, tempo, bar=4)

    def accompany(at, low, chord):
        for beat, note in (0, low), (2, low * 1.5):
            band.play(bass, note, at + beat, None, 0.5)
            band.play(drum, None, at + beat, None, 0.25)
        for beat in 1, 3:
            for note in chord("F3"):
                band.play(brass, note, at + beat, 0.4, 0.05, 0.3)
        for beat in 1, 1.75, 2, 3, 3.5, 3.75:
            band.play(brush, None, at + beat, None, 0.07, -0.35)

    band.each_bar(accompany).tune(brass if full else accordion, MARCH_TUNE, 0.16, -0.15, unit=0.5)
    band.tune(whistle if full else chime, MARCH_TUNE, 0.08, 0.2, unit=0.5, octave=1)
    return band.track.in_room(1.4, 0.22)


def mast_watch():
    band = Band(MARCH, tempo=112, bar=4)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.4)
        for place, note in enumerate(chord("F4")[:3]):
            band.play(chime, note, at + 1 + place, None, 0.09, -0.3 + 0.3 * place)

    return band.each_bar(accompany).pad(0.1, "F3").track.in_room(2.4, 0.4)


def cloth(length):
    return noise(length, 500, 3800, np.random.default_rng(26)) * ramp(length, 0.004, length * 0.8)


def mast_is_dressed():
    """The halyard runs through its block, the bunting drops, and the band greets it."""
    track = Track(1.9)
    for step in range(12):
        track.add(wood(780 + 30 * step, 0.07), 0.04 * step, 0.22, 0.4).add(cloth(0.08), 0.04 * step, 0.08, 0.4)
    track.add(cloth(0.3), 0.5, 0.3).add(drum(90), 0.5, 0.5)
    play_chord(track, brass, "Bb3 F4 Bb4 D5", 0.52, 0.6, 0.16)
    play_chord(track, chime, "F5 Bb5 D6", 0.56, 0.9, 0.12, spread=0.06)
    return track.in_room(1.1, 0.25)


def flag_is_up():
    return Track(0.5).add(wood(620), 0, 0.5).add(cloth(0.12), 0.02, 0.2).in_room(0.5, 0.12)


def flags_are_read():
    track = Track(0.9)
    play_chord(track, chime, "F5 Bb5", 0, 0.7, 0.25, spread=0.08)
    return track.in_room(0.8, 0.2)


def boatswains_call():
    track = Track(1.6).add(whistle(1397, 0.14), 0, 0.2).add(whistle(1865, 0.45), 0.14, 0.22)
    return track.add(bell(466, 1.3), 0.14, 0.25).in_room(1, 0.2)


def flags_break_out():
    track = Track(1.5)
    for step in range(5):
        track.add(cloth(0.1), step * 0.06, 0.15, 0.4 - 0.2 * step)
    play_chord(track, brass, "F4 Bb4 D5 F5", 0.05, 0.5, 0.16, spread=0.06)
    return track.in_room(1.1, 0.25)


SOUNDS = {"SignalMast": {
    "mast_free": Music(mast_march, tempo=156, full=True),
    "mast_spin": Music(mast_march),
    "mast_rest": Music(mast_watch),
    "mast_welcome": Effect(welcome, "Bb3 F4 Bb4 D5 F5 Bb5", chime),
    "mast_dressed": Effect(mast_is_dressed),
    "mast_flag": Effect(flag_is_up),
    "mast_read": Effect(flags_are_read),
    "mast_call": Effect(boatswains_call),
    "mast_break_out": Effect(flags_break_out),
    **own_sounds("Eb F7 Bb", brass, figure=(0, 0, 1, 2), lowest="F4", pace=0.1),
}}
