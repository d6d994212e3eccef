"""Compass Rose: an air for whistle and music box, and the North Wind's breath."""
import numpy as np

from ..effects import chord as play_chord, sweep, welcome
from ..instruments import bass, brush, chime, drum, guitar, pitch, strings, whistle, wood
from ..music import Band
from ..studio import RATE, Effect, Music, Track, ramp
from ..voices import own_sounds

AIR = "Em D G A | Em Bm C D | G D Em A | C D Em Em"
AIR_TUNE = """E5/2 B5/2 A5 G5 F#5 E5 | F#5/3 A5 D5/4 | G5/2 B5/2 D6/2 B5/2 | C#6/3 B5 A5/4 |
              B5/2 E6/2 D6 B5 A5 G5 | F#5/3 D5 B4/4 | C5 E5 G5 E5 C6/2 B5/2 | A5/6 -/2 |
              B5/3 A5 G5/2 D5/2 | F#5/2 A5/2 D6/4 | E6/2 B5/2 G5/2 B5/2 | A5/3 E5 C#5/4 |
              E5/2 G5/2 C6/2 G5/2 | A5 B5 A5 G5 F#5/2 D5/2 | E5/8 | -/8"""


def north_air(tempo=116, gale=False):
    band = Band(AIR, tempo, bar=4)

    def accompany(at, low, chord):
        for beat in 0, 2:
            band.play(bass, low, at + beat, None, 0.5)
            band.play(brush, None, at + beat + 1, None, 0.07, 0.3)
        for place, step in enumerate((0, 1, 2, 1, 0, 2, 1, 2)):
            band.play(guitar, chord("G3")[step], at + place / 2, None, 0.15, -0.3)
        for beat in (0, 1.5, 2, 3, 3.5) if gale else (0,):
            band.play(drum, None, at + beat, None, 0.3)

    band.each_bar(accompany).pad(0.06)
    band.tune(whistle, AIR_TUNE, 0.15, 0.15, unit=0.5)
    if gale:
        band.tune(strings, AIR_TUNE, 0.14, -0.2, unit=0.5, octave=-1)
    return band.track.in_room(2.0, 0.3)


def starlight():
    band = Band(AIR, tempo=96, bar=4)
    band.each_bar(lambda at, low, chord: band.play(bass, low, at, None, 0.3)).pad(0.09, "E3")
    band.tune(chime, AIR_TUNE, 0.12, 0.2, unit=0.5)
    return band.track.in_room(3.0, 0.5)


def gust(length):
    chance = np.random.default_rng(11)
    track = Track(length + 0.4)
    for low, high, volume in (180, 900, 0.3), (500, 2600, 0.14):
        track.add(sweep(length, low, high, chance) * ramp(length, length * 0.35, length * 0.55), 0, volume)
    return track.in_room(1.2, 0.25)


def card_turns():
    """The great compass turns, and the music lasts exactly as long: the wind lets go of it, and the strings wait for the
    place where it stops."""
    track = Track(6.9).add(gust(3.4).samples, 0, 0.35)
    for at, name in (0.1, "E3"), (0.9, "B3"), (2.0, "F#4"), (3.2, "B4"):
        held = strings(pitch(name), 6.2 - at)
        length = len(held) / RATE
        track.add(held * ramp(length, 0.4 * length, 0.5)[:, None], at, 0.16)
    at, gap = 0.5, 0.11
    for place in range(60):
        if at > 5.9:
            break
        track.add(chime(pitch("E5 B5 F#5 E6 B5".split()[place % 5]), 1.1), at, 0.07, 0.5 * (-1) ** place)
        at, gap = at + gap, 1.085 * gap
    return track.in_room(1.6, 0.3)


def rises():
    """A rising sound without a third, because it is played on many steps of the scale."""
    track = Track(1.4)
    play_chord(track, chime, "E5 B5 E6 B6", 0, 1.0, 0.25, spread=0.06)
    return track.in_room(1.2, 0.3)


def drops():
    track = Track(1.6)
    play_chord(track, whistle, "B4 A4 G4 E4", 0, 0.3, 0.2, spread=0.2)
    return track.in_room(1.2, 0.3)


def needle_ticks():
    return Track(0.2).add(wood(1300), 0, 0.5)


SOUNDS = {"CompassRose": {
    "compass_gale": Music(north_air, tempo=138, gale=True),
    "compass_air": Music(north_air),
    "compass_starlight": Music(starlight),
    "compass_welcome": Effect(welcome, "E4 B4 E5 G5 B5 F#6", chime),
    "compass_wind": Effect(gust, 2.2),
    "compass_puff": Effect(gust, 0.5),
    "compass_turns": Effect(card_turns),
    "compass_rises": Effect(rises),
    "compass_drops": Effect(drops),
    "compass_ticks": Effect(needle_ticks),
    **own_sounds("C D Em", chime, singer=whistle, figure=(0, 2, 1, 3), lowest="E4"),
}}
