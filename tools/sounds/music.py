"""The music of the lobby, and the band that plays all music. Each piece loops without a gap."""
import numpy as np

from .instruments import (accordion, bass, bell, brass, brush, forced, guitar, mandolin, pitch, strings, transposed,
                          whistle)
from .studio import Music, Track

HELD = accordion, brass, strings, whistle  # these can hold a note; with all others a note fades by itself
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
          "sus": (0, 5, 7)}
TAKES = (-1.5, 0.94), (0, 1.06), (1.5, 1.16)  # variations of a note: cents out of tune, and force


def root_of(chord):
    return chord[:2] if chord[1:2] in ("#", "b") else chord[:1]


def low_of(chord, lowest="E2"):
    """The bass note of a chord, at or above `lowest`."""
    low = pitch((chord.partition("/")[2] or root_of(chord)) + "2")
    return low * 2 ** np.ceil(np.log2(pitch(lowest) / low) - 1e-6)


def notes_of(chord, lowest):
    """The notes of a chord, each in the first octave above `lowest`."""
    chord = chord.partition("/")[0]
    root = root_of(chord)
    steps = [pitch(root + "4") * 2 ** (step / 12) for step in CHORDS[chord[len(root):]]]
    return sorted(f * 2 ** np.ceil(np.log2(pitch(lowest) / f) - 1e-6) for f in steps)


class Band:
    """Plays a piece of music. Times are in beats, and each chord lasts for a bar."""

    def __init__(self, chords, tempo, bar):
        self.chords, self.bar = chords.replace("|", " ").split(), bar
        beats = len(self.chords) * bar
        self.track = Track(beats * 60 / tempo, loops=True)
        self.beat = self.track.length / beats
        self.chance = np.random.default_rng(len(chords))
        self.takes = {}

    def play(self, instrument, frequency, at, beats, volume, pan=0.0):
        """Plays a note with small random differences in time, pitch and volume, as people do. The first beat of a bar is the
        strongest."""
        take = self.chance.integers(2) if at % self.bar else 2
        note = instrument, frequency, beats, take
        if note not in self.takes:
            self.takes[note] = self.recorded(*note)
        at = at * self.beat + self.chance.normal(0, 0.004)
        self.track.add(self.takes[note], at, volume * self.chance.uniform(0.88, 1.08), pan)

    def recorded(self, instrument, frequency, beats, take):
        cents, force = TAKES[take]
        length = () if beats is None else (round(beats * self.beat, 3),)
        note = (transposed(frequency, cents / 100),) if frequency else ()
        return forced(instrument(*note, *length), force)

    def tune(self, instrument, notes, volume, pan=0.0, unit=1.0, from_bar=0, octave=0, held=0.94):
        """Plays a melody: "F#5/2 E5 - D5" is a note of two units, a note of one unit, a rest, and another note."""
        at = from_bar * self.bar
        for note in notes.replace("|", " ").split():
            name, _, units = note.partition("/")
            beats = float(units or 1) * unit
            if name != "-":
                length = beats * held if instrument in HELD else None
                self.play(instrument, pitch(name) * 2 ** octave, at, length, volume, pan)
            at += beats
        return self

    def each_bar(self, pattern):
        """Calls `pattern` for each bar with its first beat, its bass note, and a function for the notes of its chord."""
        for bar, name in enumerate(self.chords):
            pattern(bar * self.bar, low_of(name), lambda lowest, name=name: notes_of(name, lowest))
        return self

    def strum(self, notes, at, volume, instrument=guitar, pan=0.25, up=False):
        for place, note in enumerate(reversed(notes) if up else notes):
            self.play(instrument, note, at + place * 0.012 / self.beat, None, volume, pan)

    def pad(self, volume, lowest="G3", instrument=strings):
        def hold(at, _, chord):
            for note in chord(lowest):
                self.play(instrument, note, at, self.bar, volume)
        return self.each_bar(hold)


# ---- The lobby: a waltz at dusk ----

WALTZ = "G D/F# Em Bm | C G/B Am7 D7 | G D/F# Em G/D | C Cm D7 G | Em D C G/B | Am7 Em C D7"
WALTZ_FIRST = """B4/2 D5 | A4/2 D5 | G4 A4 B4 | F#4/2 B4 | E4 G4 C5 | B4/2 G4 | A4 B4 C5 | A4/3 |
                 B4/2 D5 | A4/2 D5 | G4 A4 B4 | D5/2 B4 | E5/2 C5 | Eb5/2 C5 | A4 F#4 A4 | G4/3"""
WALTZ_SECOND = "G4 B4 E5 | F#5/2 D5 | E5 D5 C5 | D5/2 B4 | C5 B4 A4 | B4/2 G4 | E4 G4 C5 | A4/2 D5"


def lobby_waltz():
    band = Band(WALTZ, tempo=126, bar=3)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.62)
        band.strum(chord("G3"), at + 1, 0.17)
        band.strum(chord("G3"), at + 2, 0.13, up=True)
        band.play(brush, None, at + 1, None, 0.05, -0.2)
        band.play(brush, None, at + 2, None, 0.035, 0.2)

    band.each_bar(accompany).pad(0.05)
    band.tune(accordion, WALTZ_FIRST, 0.25, -0.1)
    band.tune(mandolin, WALTZ_FIRST.partition("A4/3 |")[2], 0.2, 0.35, from_bar=8, octave=1)
    band.tune(whistle, WALTZ_SECOND, 0.17, 0.2, from_bar=16, octave=1)
    band.tune(accordion, WALTZ_SECOND, 0.2, -0.15, from_bar=16)
    for at, note in (0, "G5"), (24, "D5"), (48, "E5"):
        band.play(bell, pitch(note), at, None, 0.035, 0.5)
    return band.track.in_room(1.7, 0.26)


SOUNDS = {"game": {"lobby_waltz": Music(lobby_waltz)}}
