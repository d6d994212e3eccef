"""The daily wheel, a fair on the quay; and the flight of a first key."""
import numpy as np

from .effects import chord, sweep
from .instruments import accordion, bass, bell, brush, chime, drum, pitch, strings, whistle, wood
from .music import Band
from .studio import Effect, Music, Track, noise, ramp, seconds

FAIR = "G G D7 D7 | C G D7 G"
FAIR_TUNE = """D5/2 B4 D5 G5/2 | B5/4 G5/2 | A5/2 F#5 A5 D5/2 | C5/4 D5/2 |
               E5/2 G5 E5 C5/2 | D5/2 G5/2 B5/2 | A5/2 F#5/2 D5/2 | G5/4 -/2"""


def waltz():
    band = Band(FAIR, tempo=168, bar=3)

    def accompany(at, low, notes):
        band.play(bass, low, at, None, 0.5)
        for beat in 1, 2:
            band.play(brush, None, at + beat, None, 0.06, 0.3)
            for note in notes("G3"):
                band.play(accordion, note, at + beat, 0.5, 0.07, -0.25)

    band.each_bar(accompany)
    band.tune(whistle, FAIR_TUNE, 0.14, 0.15, unit=0.5)
    band.tune(chime, FAIR_TUNE, 0.12, -0.2, unit=0.5)
    return band.track.in_room(1.4, 0.25)


def greeting():
    track = Track(1.8)
    chord(track, bell, "G4 D5", 0, 1.5, 0.3, spread=0.22)
    return track.in_room(1.2, 0.25)


def tick():
    return Track(0.25).add(wood(760), 0, 0.6).add(drum(170, 0.1), 0, 0.3).in_room(0.3, 0.1)


def rattle():
    track = Track(1.0, loops=True)
    for peg in range(20):
        track.add(wood(820 + 50 * (peg % 3), 0.08), peg * track.length / 20, 0.4, 0.2 - 0.4 * (peg % 2))
    return track


def wind_up():
    track = Track(1.6).add(sweep(1.4, 200, 2600, np.random.default_rng(3)) * ramp(1.4, 1.0, 0.3), 0.1, 0.08)
    for click in range(4):
        track.add(wood(420 + 40 * click), click * 0.08, 0.4)
    return track


def gasp():
    track = Track(1.0).add(sweep(0.8, 500, 1300, np.random.default_rng(4)) * ramp(0.8, 0.25, 0.4), 0, 0.1)
    chord(track, strings, "D4 A4 C5 F#5", 0, 0.8, 0.12)
    return track.in_room(0.9, 0.2)


def rocket():
    crackle = noise(0.9, 1500, 7000, np.random.default_rng(5)) * np.exp(-seconds(0.9) / 0.2)
    return Track(1.2).add(drum(55, 0.4), 0, 0.6).add(crackle, 0.02, 0.08).in_room(1.0, 0.3)


def key_flight():
    track = Track(2.0).add(sweep(0.7, 600, 5000, np.random.default_rng(6)) * ramp(0.7, 0.5, 0.1), 0.8, 0.05)
    for step, name in enumerate("G5 B5 D6 G6 B6 D7".split()):
        track.add(chime(pitch(name), 1.0), step * 0.08, 0.25)
    return track.in_room(1.2, 0.3)


SOUNDS = {"AudioAll": {
    "wheel_waltz": Music(waltz),
    "wheel_greeting": Effect(greeting),
    "wheel_wind_up": Effect(wind_up),
    "wheel_rattle": Effect(rattle),
    "wheel_tick": Effect(tick),
    "wheel_gasp": Effect(gasp),
    "wheel_rocket": Effect(rocket),
    "key_flight": Effect(key_flight),
}}
