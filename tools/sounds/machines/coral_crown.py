"""Coral Crown: a waltz at the court of the reef."""
import numpy as np

from ..effects import chord as play_chord, sweep, welcome
from ..instruments import bass, chime, drum, guitar, kalimba, marimba, shaker, strings, whistle
from ..music import Band
from ..studio import Effect, Music, Track, ramp
from ..voices import own_sounds

COURT = "F Am Bb F | Gm Dm Gm C | F Am Bb Dm | Gm C F F"
COURT_TUNE = """A4/2 C5 F5/3 | E5/4 C5/2 | D5/2 F5 Bb5/3 | A5/6 | G5/2 F5 D5/3 | F5/4 A4/2 | Bb4/2 D5/2 G5/2 | E5/6 |
                A4/2 C5 F5/3 | A5/4 E5/2 | F5/2 D5 Bb5/3 | A5/4 F5/2 | D5/2 G5/2 Bb5/2 | G5/3 E5 C5/2 | F5/6 | -/6"""

GARDEN = "Bb F C F | Bb F Gm C"
GARDEN_TUNE = """D5/2 F5 Bb5/3 | A5/4 F5/2 | G5/2 E5 C5/3 | F5/6 |
                 F5/2 D5 F5/3 | C5/4 A4/2 | Bb4/2 D5/2 G5/2 | E5/3 D5 C5/2"""


def coral_waltz(tempo=132, full=False):
    band, tune = Band(f"{COURT} | {GARDEN}", tempo, bar=3), f"{COURT_TUNE} | {GARDEN_TUNE}"

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.5)
        for beat in 1, 2:
            for note in chord("A3"):
                band.play(marimba, note, at + beat, None, 0.08, 0.3)
            band.play(shaker, None, at + beat, None, 0.05, -0.4)
        if full:
            band.play(drum, None, at, None, 0.3)

    band.each_bar(accompany).pad(0.06, "F3")
    band.tune(chime, tune, 0.2, -0.2, unit=0.5).tune(strings, tune, 0.16 if full else 0.1, 0.2, unit=0.5)
    if full:
        band.tune(whistle, tune, 0.08, 0.1, unit=0.5, octave=1)
    return band.track.in_room(2.2, 0.35)


def coral_rest():
    band = Band(COURT, tempo=108, bar=3)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.35)
        notes = chord("F4")
        for place, step in enumerate((0, 1, 2, 1)):
            band.play(guitar, notes[step], at + 0.5 + place / 2, None, 0.14, -0.3 + 0.2 * place)

    return band.each_bar(accompany).pad(0.1, "F3").track.in_room(3, 0.45)


def polyps_choose():
    track = Track(1.2)
    play_chord(track, kalimba, "C6 A5 C6 F6", 0, 0.8, 0.3, spread=0.08)
    return track.in_room(1.2, 0.3)


def symbol_blooms():
    track = Track(2.2).add(sweep(0.5, 300, 3200, np.random.default_rng(10)) * ramp(0.5, 0.35, 0.1), 0, 0.1)
    play_chord(track, guitar, "F3 C4 F4 A4 C5 F5 G5 A5 C6", 0, 1.2, 0.2, spread=0.05)
    play_chord(track, chime, "F5 A5 C6 F6", 0.45, 1.5, 0.2, spread=0.01)
    return track.add(drum(70), 0.45, 0.5).in_room(1.8, 0.35)


SOUNDS = {"CoralCrown": {
    "coral_free": Music(coral_waltz, tempo=160, full=True),
    "coral_spin": Music(coral_waltz),
    "coral_rest": Music(coral_rest),
    "coral_welcome": Effect(welcome, "F4 A4 C5 E5 F5 A5", chime),
    "coral_chosen": Effect(polyps_choose),
    "coral_blooms": Effect(symbol_blooms),
    **own_sounds("Gm C F", chime, singer=strings, figure=(0, 1, 2), pace=0.1),
}}
