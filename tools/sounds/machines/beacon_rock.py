"""Beacon Rock: a reel in B minor on the keeper's accordion, and bell buoys between the spins. A beat is an eighth."""
import numpy as np

from ..effects import chord as play_chord
from ..instruments import accordion, bass, bell, brass, brush, chime, coin, drum, kalimba, pitch, strings, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds

CHORDS = "Bm A G A | Bm A G F#m | D A Em Bm | G D A Bm"
REEL = """B4/2 F#4 B4 D5/2 C#5 B4 | A4/2 E4 A4 C#5/2 B4 A4 | G4 B4 D5 B4 G5/2 F#5 D5 | E5/2 C#5/2 A4/3 C#5 |
          B4/2 F#4 B4 D5 E5 F#5/2 | E5/2 C#5 E5 A5/2 E5/2 | G5 F#5 E5 D5 B4/2 D5/2 | C#5/2 A4/2 F#4/4 |
          F#5/2 A5 F#5 D5/2 F#5/2 | E5/2 A5 E5 C#5/2 E5/2 | G5 F#5 E5 G5 B5/2 G5/2 | F#5/2 D5/2 B4/3 C#5 |
          D5 B4 G4 B4 D5/2 G5/2 | F#5 D5 A4 D5 F#5/2 A5/2 | E5/2 C#5 A4 E5 D5 C#5/2 | B4/6 -/2"""
LIGHTS = """F#5/4 D5/4 | E5/6 C#5/2 | D5/4 B4/4 | C#5/8 | F#5/4 B5/4 | A5/6 E5/2 | G5/4 D5/4 | C#5/8 |
            A5/4 F#5/4 | E5/8 | G5/4 B5/4 | F#5/8 | D5/4 G5/4 | F#5/6 D5/2 | E5/4 C#5/4 | B4/8"""


def reel(tempo=252, full=False):
    band = Band(CHORDS, tempo, bar=8)

    def accompany(at, low, chord):
        for beat, note in (0, low), (4, low * 1.5 if low < pitch("A2") else low * 0.75):
            band.play(bass, note, at + beat, 3, 0.52)
            band.play(drum, 70, at + beat, None, 0.3)
            band.strum(chord("F#3"), at + beat + 2, 0.09, pan=-0.35)
            band.play(brush, None, at + beat + 2, None, 0.12 if full else 0.07, 0.2)
        if full:
            for beat in range(8):
                band.play(chime, chord("B5")[beat % 3], at + beat, None, 0.035, 0.5 - 0.14 * beat)

    band.each_bar(accompany).pad(0.07 if full else 0.04, "D3").tune(accordion, REEL, 0.2, 0.15, held=0.8)
    if full:
        band.tune(whistle, REEL, 0.11, -0.25, octave=1, held=0.75).tune(brass, LIGHTS, 0.1, octave=-1)
    for bar in 0, 8:
        band.play(bell, pitch("B4"), bar * band.bar, None, 0.1, 0.5)
    return band.track.in_room(1.7, 0.25)


def watch():
    """The calm music between the spins."""
    band = Band(CHORDS, tempo=160, bar=8)

    def accompany(at, low, chord):
        band.play(bass, low, at, 7, 0.38)
        for beat, step in (1, 0), (2, 1), (3, 2), (6, 1):
            band.play(kalimba, chord("B3")[step], at + beat, None, 0.1, 0.35)
        if at % 32 == 0:
            band.play(bell, chord("F#4")[0], at + 4, None, 0.07, -0.6)

    band.each_bar(accompany).pad(0.08, "D3").tune(chime, LIGHTS, 0.11, -0.2)
    return band.track.in_room(3.4, 0.5)


def horn():
    """The fog horn's two notes, and a bell that answers from the sea."""
    track = Track(4.2)
    for at, length, names in (0.02, 0.9, "F#2 F#3 C#4"), (0.95, 1.2, "B1 B2 F#3"):
        play_chord(track, brass, names, at, length, 0.3)
    play_chord(track, strings, "B3 D4 F#4", 1, 1.8, 0.12)
    return track.add(bell(pitch("B5")), 1.7, 0.14, 0.5).in_room(3, 0.45)


def buoy():
    track = Track(2.8)
    for number, name in enumerate(("B4", "F#5", "B4")):
        track.add(bell(pitch(name)), 0.15 * number, 0.35, 0.3 * (-1) ** number)
    play_chord(track, chime, "D5 F#5 A5 D6", 0.5, 1.4, 0.25, spread=0.06)
    return track.in_room(2, 0.3)


def haul():
    """The winch clicks, and the pot breaks the water."""
    track = Track(1.3).add(noise(0.6, 500, 5000, np.random.default_rng(8)) * ramp(0.6, 0.04, 0.5), 0.08, 0.2)
    for click in range(6):
        track.add(wood(520 + 60 * click), 0.045 * click, 0.3)
    return track.add(drum(90, 0.25), 0.1, 0.5).add(kalimba(pitch("F#5"), 0.8), 0.3, 0.3).in_room(1.2, 0.25)


def catch():
    """A lobster jumps, and coins run for as long as his prize is counted."""
    chance = np.random.default_rng(9)
    track = Track(3.8)
    play_chord(track, accordion, "D4 F#4 A4 D5", 0, 0.4, 0.25, spread=0.04)
    for number in range(30):
        track.add(coin(2100 + 35 * number), 0.1 + 0.097 * number, 0.13, chance.uniform(-0.5, 0.5))
    return track.in_room(1.2, 0.2)


SOUNDS = {"BeaconRock": {
    "beacon_blaze": Music(reel, tempo=304, full=True),
    "beacon_reel": Music(reel),
    "beacon_watch": Music(watch),
    "beacon_horn": Effect(horn),
    "beacon_buoy": Effect(buoy),
    "beacon_haul": Effect(haul),
    "beacon_catch": Effect(catch),
    **own_sounds("G A D", accordion, singer=whistle, figure=(2, 0, 1, 2)),
}}
