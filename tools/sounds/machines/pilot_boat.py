"""Pilot Boat: a late swing in F over a walking bass while the reels spin, and bell buoys between the spins.

A beat is a third of a quarter here, twelve to the bar.
"""
import numpy as np

from ..effects import chord as play_chord
from ..instruments import bass, bell, brass, brush, chime, coin, drum, guitar, kalimba, pitch, shaker, strings, wood
from ..music import Band
from ..studio import Effect, Music, Track
from ..voices import own_sounds

OUTWARD = ("Fmaj7 Dm7 Gm7 C7 Am7 D7 Gm7 C7",
           """A4/2 C5 E5/5 C5 A4/3 | F5/3 D5/2 A4/7 | Bb4/2 D5 F5/5 D5 Bb4/3 | E5/3 G5/2 C5/7 |
              C5/2 E5 G5/3 E5/2 C5 A4/3 | F#5/3 D5/2 C5/7 | Bb4/2 D5 F5/3 A5/3 G5/3 | E5/2 D5 C5/6 -/3""")
HOMEWARD = ("Bbmaj7 Bbm7 Am7 Dm7 Gm7 C7 F F",
            """D5/6 F5/3 A5/3 | Ab5/5 F5 Db5/6 | C5/6 E5/3 G5/3 | F5/5 D5 A4/6 |
               Bb4/2 C5 D5/3 F5/2 D5 Bb4/3 | G4/2 Bb4 C5/3 E5/3 G5/3 | F5/12 | -/9 G4/2 G#4""")


def swing(tempo=396, full=False):
    parts = OUTWARD, HOMEWARD
    band = Band(" ".join(chords for chords, _ in parts), tempo, bar=12)

    def accompany(at, low, chord):
        for beat, note in zip(range(0, 12, 3), (low, *chord("A2")[:3])):
            band.play(bass, note, at + beat, 3, 0.5)
            band.strum(chord("A3"), at + beat, 0.07 if beat % 6 else 0.04, pan=-0.35)
        for beat in 0, 3, 5, 6, 9, 11:
            band.play(shaker, None, at + beat, None, 0.05, 0.4)
        for beat in 3, 9:
            band.play(brush, None, at + beat, None, 0.14, 0.1)
        if full:
            for beat in 0, 5:
                band.play(drum, 58, at + beat, None, 0.3)
                for note in chord("C4"):
                    band.play(brass, note, at + beat, 1.6, 0.06)

    band.each_bar(accompany).pad(0.025, "F3")
    for number, (_, tune) in enumerate(parts):
        band.tune(kalimba, tune, 0.28, 0.2, from_bar=8 * number)
        if full or number:
            band.tune(brass, tune, 0.14, -0.2, from_bar=8 * number, octave=0 if full else -1, held=0.85)
    return band.track.in_room(1.5, 0.24)


def roads():
    """At anchor: the same chords, a bell buoy, and once a horn from far away."""
    band = Band(OUTWARD[0], tempo=200, bar=12)

    def accompany(at, low, chord):
        band.play(bass, low, at, 9, 0.42)
        for beat, note in zip((0, 2, 3, 8), chord("A3")):
            band.play(guitar, note, at + beat, None, 0.12, -0.3)
        band.play(bell, chord("C5")[0], at + 6, None, 0.03, 0.7)

    band.each_bar(accompany).pad(0.05, "F3").tune(kalimba, OUTWARD[1], 0.12, 0.2)
    band.play(brass, pitch("C3"), 40, 6, 0.07, -0.7)
    return band.track.in_room(3.0, 0.45)


def horn():
    """A short blast from port, and a long one from starboard."""
    track = Track(2.2)
    for at, length, names, pan in (0, 0.35, "F3 A3 C4", -0.6), (0.5, 0.9, "C4 E4 G4", 0.6):
        for name in names.split():
            track.add(brass(pitch(name), length), at, 0.25, pan)
    return track.in_room(1.8, 0.35)


def telegraph():
    track = Track(1.2).add(wood(260), 0, 0.5).add(drum(90, 0.2), 0, 0.5)
    for at in 0.04, 0.13, 0.22:
        track.add(bell(pitch("C6"), 0.8), at, 0.25)
    return track.in_room(0.7, 0.15)


def welcome():
    track = Track(4.4).add(horn().samples, 0, 0.7)
    play_chord(track, kalimba, "F4 A4 C5 E5 G5", 1.6, 1.8, 0.2, spread=0.08)
    play_chord(track, strings, "F3 C4 A4", 1.6, 1.6, 0.16)
    return track.in_room(2.0, 0.3)


def lamp():
    return Track(0.8).add(wood(900, 0.06), 0, 0.4).add(kalimba(pitch("C6"), 0.7), 0.02, 0.5).in_room(0.6, 0.2)


def flare():
    track = Track(1.5)
    play_chord(track, chime, "F5 A5 C6 F6", 0, 1.0, 0.25, spread=0.05)
    play_chord(track, brass, "F4 A4 C5", 0.15, 0.45, 0.15)
    return track.in_room(1.2, 0.25)


def coins():
    chance = np.random.default_rng(2)
    track = Track(1.1).add(drum(80, 0.2), 0, 0.4)
    for _ in range(14):
        track.add(coin(chance.uniform(2200, 3600)), chance.uniform(0, 0.6), 0.25, chance.uniform(-0.8, 0.8))
    return track.in_room(0.6, 0.2)


def tally():
    """A sound that rises as long as the total is counted."""
    track = Track(3.5)
    for step in range(42):
        track.add(coin(1800 * 2 ** (step / 42), 0.2), step / 14, 0.3, 0.3 * (-1) ** step)
    return track.in_room(0.4, 0.1)


SOUNDS = {"PilotBoat": {
    "pilot_passage": Music(swing, tempo=510, full=True),
    "pilot_swing": Music(swing),
    "pilot_roads": Music(roads),
    **{f"pilot_{sound.__name__}": Effect(sound) for sound in (welcome, horn, telegraph, lamp, flare, coins, tally)},
    **own_sounds("Gm7 C7 F", kalimba, figure=(0, 1, 3), lowest="F4", pace=0.1),
}}
