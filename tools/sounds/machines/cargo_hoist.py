"""The music of Cargo Hoist: a song to haul by, in E minor, with a hammer on the off-beat. A beat is an eighth."""
import numpy as np

from ..instruments import accordion, bass, bell, brass, brush, chime, drum, guitar, marimba, pitch, struck, wood
from ..music import Band
from ..studio import Effect, Music, Track, noise, ramp
from ..voices import own_sounds

SONG = "Em Em Am Em | C G B7 Em | G D Am Em | C Am B7 Em"
TUNE = """E4/3 G4 B4/2 B4/2 | A4 G4 E4/2 -/2 D4 E4 | A4/3 C5 E5/2 C5/2 | B4/4 -/3 B4 |
          C5/3 B4 G4/2 E4/2 | D4/2 G4/2 B4/3 G4 | F#4/2 A4/2 D#4/2 F#4/2 | E4/5 -/3 |
          D5/3 B4 G4/2 B4/2 | A4/3 F#4 D4/4 | C5/3 A4 E5/2 C5/2 | B4/5 - G4 B4 |
          E5/3 D5 C5/2 G4/2 | A4/2 C5/2 E5/3 C5 | B4/2 A4/2 F#4/2 D#4/2 | E4/5 -/3"""


def iron(frequency, length=0.3):
    return struck(frequency, length, [(1, 1, 0.16), (2.76, 0.6, 0.1), (5.4, 0.35, 0.05)])


def work_song(tempo=216, hands=2):
    """One man hums it between the spins, the gang takes it up while the reels turn, and the night shift has horns."""
    band = Band(SONG, tempo, bar=8)

    def accompany(at, low, chord):
        for beat, step in (0, 1), (3, 1), (4, 1.5), (6, 2):
            band.play(bass, low * step, at + beat, None, 0.46 if beat in (0, 4) else 0.24)
        for beat in 2, 6:
            band.strum(chord("G3"), at + beat, 0.12, guitar)
            if hands > 1:
                band.play(iron, pitch("B5"), at + beat, None, 0.05, -0.35)
                band.play(drum, None, at + beat - 2, None, 0.28)
                band.play(brush, None, at + beat + 1, None, 0.06, 0.3)
        for beat in range(8) if hands > 2 else ():
            band.play(marimba, chord("E5")[beat % 3], at + beat, None, 0.08, 0.4)

    band.each_bar(accompany).pad(0.05, "E3")
    band.tune(marimba if hands == 1 else accordion, TUNE, 0.22, -0.1, held=0.85)
    if hands > 2:
        band.tune(brass, TUNE, 0.17, 0.2, octave=-1, held=0.8)
    return band.track.in_room(2.1, 0.3)


def links(track, start, length, first, last):
    """A chain runs over its wheel."""
    moments = np.arange(0, length, 0.05)
    for at, frequency in zip(moments, np.geomspace(first, last, len(moments))):
        track.add(iron(frequency, 0.12), start + at, 0.2, 0.3 * np.sin(at * 60))
    return track


def clank():
    return Track(1.2).add(iron(196, 0.6), 0, 0.5).add(wood(300), 0, 0.4).in_room(1.4, 0.3)


def chain():
    return links(Track(1.3), 0, 0.25, 420, 520).add(drum(58, 0.4), 0.27, 0.7).in_room(1.4, 0.25)


def ding():
    return Track(2).add(bell(pitch("B5")), 0, 0.5).in_room(1.6, 0.3)


def gates(notes=("E5", "B5")):
    track = links(Track(2.4), 0.22, 0.36, 1100, 1500)
    for place, name in enumerate(notes):
        track.add(chime(pitch(name), 1.1), 0.55 + 0.09 * place, 0.3)
    return track.in_room(1.6, 0.28)


def ride(notes):
    """The winch, with a note for each yard of the way, and the bell on arriving."""
    first, last = pitch(notes[0]), pitch(notes[-1])
    track = links(Track(2.8), 0, 0.9, first * 1.5, last * 1.5)
    track.add(noise(1, 60, 300, np.random.default_rng(39)) * ramp(1, 0.2, 0.4), 0, 0.2)
    for place, name in enumerate(notes):
        track.add(brass(pitch(name), 0.18), 0.2 * place, 0.2)
    return track.add(drum(58, 0.4), 0.95, 0.5).add(bell(last * 2), 0.95, 0.3).in_room(1.8, 0.3)


SOUNDS = {"CargoHoist": {
    "hoist_night_shift": Music(work_song, tempo=276, hands=3),
    "hoist_work_song": Music(work_song),
    "hoist_idle": Music(work_song, tempo=176, hands=1),
    "hoist_welcome": Effect(ride, notes=("E3", "B3", "E4", "G4")),
    "hoist_up": Effect(ride, notes=("E4", "G4", "B4", "E5")),
    "hoist_down": Effect(ride, notes=("B3", "A3", "G3", "E3")),
    "hoist_clank": Effect(clank),
    "hoist_chain": Effect(chain),
    "hoist_ding": Effect(ding),
    "hoist_gates": Effect(gates),
    "hoist_gates_arrow": Effect(gates, notes=("E5", "G5", "B5", "E6", "G6")),
    **own_sounds("C D G", marimba, singer=accordion, figure=(0, 1, 0, 2)),
}}
