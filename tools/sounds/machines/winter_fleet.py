"""The music of Winter Fleet: a sleigh ride in D major, for bells and strings, and a stamping dance round the fire."""
import numpy as np

from ..instruments import accordion, bass, bell, brass, brush, chime, drum, kalimba, pitch, shaker, strings, struck, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp, seconds
from ..voices import own_sounds

RIDE = "D D G A | D Bm Em A7 | G D Em Bm | G D/A A7 D"
RIDE_TUNE = """F#5 A5 F#5 D5 | A4/2 D5 E5 | G5 B5 G5 D5 | E5/3 A4 | F#5 A5 F#5 D5 | B4/2 D5 F#5 | G5 F#5 E5 D5 | C#5/2 E5/2 |
               B5/2 A5 G5 | A5/2 F#5 D5 | G5 F#5 E5 G5 | F#5/3 D5 | B4 D5 G5 B5 | A5/2 F#5 D5 | E5 G5 E5 C#5 | D5/3 -"""
FIRE = "Bm Bm A A | G G F# F#"
FIRE_TUNE = """B4 B4 D5 F#5 | E5 D5 C#5 B4 | A4 A4 C#5 E5 | D5 C#5 B4 A4 | G4 B4 D5 G5 | F#5 E5 D5 B4 | C#5 A#4 C#5 E5 | F#5/2 F#4/2"""


def sleigh_bells():
    chance = np.random.default_rng(7)
    jingle = sum(struck(frequency, 0.22, [(1, 1, 0.16), (1.47, 0.5, 0.1)]) for frequency in chance.uniform(3600, 6200, 7))
    return jingle * 0.14 + noise(0.22, 5000, 9000, chance) * np.exp(-seconds(0.22) / 0.04) * 0.25


def still_night():
    """Between the spins: a music box over the ice."""
    band = Band(RIDE, tempo=92, bar=4)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.26)
        for place, note in enumerate(chord("A3")[:3]):
            band.play(kalimba, note, at + place + 1, None, 0.1, -0.4 + 0.3 * place)

    band.each_bar(accompany).pad(0.06)
    band.tune(chime, RIDE_TUNE, 0.1, 0.25)
    return band.track.in_room(3.2, 0.5)


def ride(tempo=148, full=False):
    """While the reels turn. When the fleet sails, its horns join in."""
    band = Band(RIDE, tempo, bar=4)

    def accompany(at, low, chord):
        for beat in range(4):
            band.play(sleigh_bells, None, at + beat, None, 0.16, -0.35)
            band.play(sleigh_bells, None, at + beat + 0.5, None, 0.08, -0.35)
            if beat % 2:
                band.strum(chord("A3"), at + beat, 0.09)
                band.play(wood, pitch("D5" if beat == 1 else "A4"), at + beat, None, 0.08, 0.4)
            else:
                band.play(bass, low * (1.5 if beat else 1), at + beat, None, 0.4)
                band.play(drum, None, at + beat, None, 0.26 if full else 0.12)

    band.each_bar(accompany).pad(0.06)
    band.tune(bell, RIDE_TUNE, 0.13, 0.2)
    band.tune(brass if full else whistle, RIDE_TUNE, 0.17 if full else 0.09, -0.15, octave=-1 if full else 0, held=0.8)
    return band.track.in_room(1.8, 0.28)


def fire_dance():
    band = Band(FIRE, tempo=176, bar=4)

    def accompany(at, low, chord):
        for beat in range(4):
            band.play(bass, low, at + beat, None, 0.24 if beat % 2 else 0.42)
            band.play(brush if beat % 2 else drum, None, at + beat, None, 0.12 if beat % 2 else 0.34)
            band.play(shaker, None, at + beat + 0.5, None, 0.07, 0.4)
            band.strum(chord("F#3"), at + beat + 0.5, 0.07)

    band.each_bar(accompany)
    band.tune(accordion, FIRE_TUNE, 0.2, -0.15, held=0.7).tune(strings, FIRE_TUNE, 0.08, 0.3, octave=1, held=0.6)
    return band.track.in_room(1.3, 0.22)


def welcome():
    track = Track(3.6)
    for place, name in enumerate("D5 F#5 A5 D6 F#6 A6".split()):
        track.add(chime(pitch(name)), 0.1 * place, 0.16, 0.16 * place - 0.4).add(sleigh_bells(), 0.2 * place, 0.2)
    for name in "D3", "A3", "F#4":
        track.add(strings(pitch(name), 2), 0.2, 0.14)
    return track.in_room(2.6, 0.4)


def flare():
    """A fire takes a breath, and crackles."""
    chance = np.random.default_rng(31)
    track = Track(1.4).add(noise(0.9, 120, 1500, chance) * ramp(0.9, 0.22, 0.6), 0, 0.3)
    for at in chance.uniform(0.15, 1.1, 14):
        track.add(noise(0.02, 1800, 7000, chance) * ramp(0.02, 0.001, 0.018), at, 0.2, chance.uniform(-0.6, 0.6))
    return track.in_room(0.8, 0.15)


def splinter(pieces=8, weight=0.0):
    """Ice hisses and cracks; much of it falls with a thud."""
    chance = np.random.default_rng(pieces)
    track = Track(1.6).add(noise(0.6, 3000, 9000, chance) * ramp(0.6, 0.02, 0.5), 0, 0.1).add(drum(52, 0.5), 0, weight)
    for at in np.sort(chance.exponential(0.14, pieces)).clip(0, 0.9):
        piece = struck(chance.uniform(1900, 4600), 0.25, [(1, 1, 0.14), (2.4, 0.5, 0.07)])
        track.add(piece, at, 0.16, chance.uniform(-0.6, 0.6))
    return track.in_room(1.2, 0.25)


def boat_is_free():
    """The ice groans for as long as it trembles, bursts, and the boat sounds its horn."""
    track = Track(3).add(noise(0.9, 50, 260, np.random.default_rng(33)) * ramp(0.9, 0.7, 0.05), 0, 0.4)
    track.add(splinter(26, 0.9).samples, 0.9, 1)
    for name in "D3", "A3", "D4":
        track.add(brass(pitch(name), 0.9), 1.1, 0.2)
    return track.in_room(1.8, 0.25)


def axe():
    return Track(0.7).add(noise(0.5, 500, 2600, np.random.default_rng(34)) * ramp(0.5, 0.35, 0.12), 0, 0.22)


SOUNDS = {"WinterFleet": {
    "winter_fleet_sails": Music(ride, tempo=172, full=True),
    "winter_ride": Music(ride),
    "winter_fire_dance": Music(fire_dance),
    "winter_night": Music(still_night),
    "winter_welcome": Effect(welcome),
    "winter_flare": Effect(flare),
    "winter_splinter": Effect(splinter),
    "winter_boat_is_free": Effect(boat_is_free),
    "winter_axe": Effect(axe),
    **own_sounds("G A7 D", bell, singer=strings, figure=(0, 1, 2, 1), lowest="A4"),
}}
