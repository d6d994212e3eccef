"""Pearl Divers: below the surface."""
import numpy as np

from ..effects import chord as play_chord, sweep, welcome
from ..instruments import bass, chime, drum, kalimba, mandolin, marimba, shaker, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, ramp
from ..voices import own_sounds

LAGOON = "Cmaj7 D Bm7 Em7 | Cmaj7 D Gmaj7 G | Am7 Bm7 Cmaj7 D | Am7 D Gmaj7 Gsus"
LAGOON_TUNE = """B4/3 G4 E5/4 | D5/3 F#5 A4/4 | F#4/2 A4/2 D5/4 | B4/6 -/2 |
                 B4/3 G4 E5/4 | F#5/3 E5 D5/4 | B4/2 D5/2 G5/4 | G5/6 -/2 |
                 E5/3 D5 C5/4 | D5/3 A4 B4/4 | E5/2 G5/2 B4/4 | A4/6 -/2 |
                 C5/2 E5/2 G5/4 | F#5/2 D5/2 A4/4 | B4/3 A4 G4/4 | D5/6 -/2"""


def pearl_dive(tempo=112, full=False):
    band = Band(LAGOON, tempo, bar=4)

    def accompany(at, low, chord):
        for beat, strength in (0, 0.55), (1.5, 0.35), (2.5, 0.45):
            band.play(bass, low, at + beat, None, strength)
        for beat in 0, 2.5:
            band.play(drum, None, at + beat, None, 0.3)
        notes = chord("G3") + [chord("G3")[0] * 2]
        for place, step in enumerate((0, 2, 1, 3, 2, 1, 3, 2)):
            band.play(marimba, notes[step], at + place / 2, None, 0.17 if place in (0, 3, 6) else 0.11, 0.3)
            band.play(shaker, None, at + place / 2, None, 0.08 if place % 2 else 0.04, -0.4)
        for beat in 1, 3:
            band.play(wood, 640, at + beat, None, 0.05, -0.3)

    band.each_bar(accompany).pad(0.05, "E3")
    band.tune(kalimba, LAGOON_TUNE, 0.3, -0.15, unit=0.5, octave=1)
    if full:
        band.tune(whistle, LAGOON_TUNE, 0.11, 0.15, unit=0.5, octave=1)
        band.tune(mandolin, LAGOON_TUNE, 0.14, 0.35, unit=0.5)
    return band.track.in_room(1.8, 0.3)


def pearl_lagoon():
    band = Band(LAGOON, tempo=104, bar=4)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.4)
        notes = chord("G4")
        for place, step in (0, 0), (1.5, 2), (2.5, 1), (3.25, 2):
            band.play(kalimba, notes[step], at + place, None, 0.2, -0.3 + 0.2 * place)

    return band.each_bar(accompany).pad(0.1, "E3").track.in_room(2.8, 0.45)


def oyster_opens():
    track = Track(1.2).add(wood(380), 0, 0.5)
    play_chord(track, kalimba, "G4 B4 D5 G5", 0.05, 0.9, 0.3, spread=0.06)
    return track.in_room(1.2, 0.3)


def pearl_flies():
    track = Track(0.9).add(sweep(0.45, 700, 4200, np.random.default_rng(3)) * ramp(0.45, 0.3, 0.08), 0, 0.08)
    play_chord(track, chime, "D6 E6 G6 A6 B6 D7", 0, 0.4, 0.1, spread=0.07)
    return track.in_room(0.8, 0.2)


def pearl_counts():
    track = Track(1.5).add(drum(90, 0.2), 0, 0.4)
    play_chord(track, chime, "G5 D6 G6 B6", 0, 1.3, 0.25, spread=0.012)
    return track.in_room(1.4, 0.3)


SOUNDS = {"PearlDivers": {
    "pearl_treasure": Music(pearl_dive, tempo=126, full=True),
    "pearl_dive": Music(pearl_dive),
    "pearl_lagoon": Music(pearl_lagoon),
    "pearl_welcome": Effect(welcome, "C4 G4 B4 E5 F#5 B5", kalimba),
    "pearl_opens": Effect(oyster_opens),
    "pearl_flies": Effect(pearl_flies),
    "pearl_counts": Effect(pearl_counts),
    **own_sounds("Am7 D G", kalimba, singer=whistle, figure=(0, 2, 1, 2), lowest="G4"),
}}
