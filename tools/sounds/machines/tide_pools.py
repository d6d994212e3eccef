"""Tide Pools: a barefoot stroll, with something scuttling underfoot."""
import numpy as np

from ..effects import chord as play_chord, welcome
from ..instruments import bass, brush, chime, drum, guitar, mandolin, marimba, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds

STROLL = "C E7 Am C7 | F C D7 G7 | C E7 Am F | C G7 C C"
STROLL_TUNE = """E5/2 G5 E5/2 C5/3 | B4/2 D5 E5/5 | C5/2 E5 A5/2 E5/3 | G5/6 -/2 | A5/2 F5 C5/2 F5/3 | G5/2 E5 C5/5 |
                 D5/2 F#5 A5/2 F#5/3 | G5/4 F5/2 D5/2 | E5/2 G5 E5/2 C5/3 | B4/2 E5 G#5/5 | A5/2 E5 C5/2 E5/3 |
                 F5/4 A5/4 | G5/2 E5 C5/2 E5/3 | D5/2 F5 B4/5 | C5/6 -/2 | -/8"""


def tide_stroll(tempo=128, lead=marimba, full=False):
    band = Band(STROLL, tempo, bar=4)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.5)
        band.play(bass, low * 1.5, at + 2, None, 0.35)
        for beat in (1, 2.66, 3) if lead else (1, 3):
            for place, note in enumerate(chord("G3")):
                band.play(guitar, note, at + beat + place * 0.03, None, 0.09, 0.3)
        for beat in 1, 3:
            band.play(brush, None, at + beat, None, 0.07, -0.4)
        for beat in (0, 0.66, 1.66, 2, 3.66) if full else ():
            band.play(wood, 900 if beat % 2 else 700, at + beat, None, 0.09, -0.3)

    band.each_bar(accompany).pad(0.04 if lead else 0.08, "E3")
    if lead:
        band.tune(lead, STROLL_TUNE, 0.3, -0.15, unit=0.5)
    if full:
        band.tune(whistle, STROLL_TUNE, 0.1, 0.2, unit=0.5)
    return band.track.in_room(1.3, 0.22)


def stones_turn():
    track = Track(1.4)
    for at, frequency in (0, 310), (0.09, 370), (0.18, 330), (0.3, 250):
        track.add(wood(frequency), at, 0.4)
    track.add(noise(0.4, 900, 5000, np.random.default_rng(22)) * ramp(0.4, 0.02, 0.35), 0.34, 0.07)
    play_chord(track, chime, "E5 G5 C6", 0.4, 0.9, 0.2, spread=0.05)
    return track.in_room(0.9, 0.2)


def crabs_scuttle():
    track = Track(0.9)
    for step in range(10):
        track.add(wood(1250 - 35 * step + 220 * (step % 2), 0.08), step * 0.055, 0.35, 0.5 - 0.1 * step)
    return track.in_room(0.5, 0.12)


def crabs_rise(names):
    track = Track(1.8).add(drum(80), 0, 0.4)
    play_chord(track, marimba, names, 0, 0.8, 0.35, spread=0.09)
    for at in 0.5, 0.62, 0.74:
        track.add(wood(1500, 0.06), at, 0.35)
    return track.in_room(1, 0.2)


SOUNDS = {"TidePools": {
    "tide_free": Music(tide_stroll, tempo=156, lead=mandolin, full=True),
    "tide_spin": Music(tide_stroll),
    "tide_rest": Music(tide_stroll, tempo=104, lead=None),
    "tide_welcome": Effect(welcome, "C4 E4 G4 A4 C5 E5", marimba),
    "tide_stones": Effect(stones_turn),
    "tide_scuttle": Effect(crabs_scuttle),
    "tide_crabs": Effect(crabs_rise, "C4 E4 G4 C5 E5"),
    "tide_more_crabs": Effect(crabs_rise, "G4 B4 D5 G5 B5"),
    **own_sounds("F G7 C", marimba, singer=whistle, figure=(0, 2, 0, 1), lowest="G4"),
}}
