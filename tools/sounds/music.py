"""The music of the quay, written out. All of it plays round and round without a seam."""
import numpy as np

from .instruments import (accordion, bass, bell, brass, brush, drum, guitar, kalimba, mandolin, marimba, pitch, shaker,
                          strings, transposed, whistle, wood)
from .studio import Track

HELD = accordion, brass, strings, whistle  # these can hold a note; with all others it dies away by itself
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
          "sus": (0, 5, 7)}


class Band:
    """Plays a piece together. Times are in beats; a chord lasts for a bar."""

    def __init__(self, chords, tempo, bar, steps=0):
        self.chords, self.bar, self.steps = chords.replace("|", " ").split(), bar, steps
        beats = len(self.chords) * bar
        self.track = Track(beats * 60 / tempo, loops=True)
        self.beat = self.track.length / beats
        self.chance = np.random.default_rng(len(chords))

    def play(self, instrument, frequency, at, beats, volume, pan=0.0):
        """Nobody plays like a clock."""
        at = at * self.beat + self.chance.normal(0, 0.004)
        length = () if beats is None else (round(beats * self.beat, 3),)
        sound = instrument(transposed(frequency, self.steps), *length) if frequency else instrument(*length)
        self.track.add(sound, at, volume * self.chance.uniform(0.88, 1.08), pan)

    def tune(self, instrument, notes, volume, pan=0.0, unit=1.0, from_bar=0, octave=0, held=0.94):
        """A melody: "F#5/2 E5 - D5" is a note of two units, one of one, a rest, and another note."""
        at = from_bar * self.bar
        for note in notes.replace("|", " ").split():
            name, _, units = note.partition("/")
            beats = float(units or 1) * unit
            if name != "-":
                length = beats * held if instrument in HELD else None
                self.play(instrument, pitch(name) * 2 ** octave, at, length, volume, pan)
            at += beats
        return self

    def notes_of(self, bar, lowest):
        """The chord of a bar, each of its notes as near above the lowest as it gets."""
        name = self.chords[bar].partition("/")[0]
        root = name[:2] if name[1:2] in ("#", "b") else name[:1]
        steps = [pitch(root + "4") * 2 ** (step / 12) for step in CHORDS[name[len(root):]]]
        return sorted(f * 2 ** np.ceil(np.log2(pitch(lowest) / f) - 1e-6) for f in steps)

    def each_bar(self, pattern):
        """`pattern` gets a bar's first beat, its bass note and a function for its chord."""
        for bar, name in enumerate(self.chords):
            root = name.partition("/")[2] or (name[:2] if name[1:2] in ("#", "b") else name[:1])
            low = pitch(root + "2")
            low *= 2 ** np.ceil(np.log2(pitch("E2") / low) - 1e-6)
            pattern(bar * self.bar, low, lambda lowest, bar=bar: self.notes_of(bar, lowest))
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


# ---- Harbour Lights: a hornpipe while the reels spin, the quay at night between the spins ----

HORNPIPE = "D D G A | D G A7 D | Bm D/F# G A | Bm G A7 D"
HORNPIPE_TUNE = """F#5/2 E5 D5 A4/2 B4 A4 | F#4/2 A4/2 D5/2 A4/2 | B4/2 D5 B4 G4/2 A4 B4 | C#5/2 B4/2 A4/4 |
                   F#5/2 E5 D5 A4/2 B4 A4 | B4 C#5 D5 E5 F#5/2 D5/2 | E5/2 C#5 A4 B4/2 C#5/2 | D5/4 A4/2 -/2 |
                   F#5/3 G5 F#5/2 E5/2 | D5/2 E5/2 F#5/4 | G5/3 F#5 E5/2 D5/2 | E5/4 C#5/2 A4/2 |
                   B4/2 D5/2 F#5/2 D5/2 | G5/2 F#5/2 E5/2 D5/2 | C#5/2 E5/2 G5/2 E5/2 | D5/4 -/2 A4/2"""


def harbour_hornpipe(tempo=118, steps=0, full=False):
    band = Band(HORNPIPE, tempo, bar=4, steps=steps)

    def accompany(at, low, chord):
        fifth = low * 1.5 if low < pitch("A2") else low * 0.75
        for beat, note in (0, low), (2, fifth):
            band.play(bass, note, at + beat, None, 0.55)
            band.play(drum, None, at + beat, None, 0.32)
        for beat in 1, 3:
            band.strum(chord("A3"), at + beat, 0.15)
            band.play(brush, None, at + beat, None, 0.11, -0.15)
        band.strum(chord("A3"), at + 3.5, 0.08, up=True)
        for half in range(8):
            band.play(shaker, None, at + half / 2, None, 0.10 if half % 2 else 0.05, 0.4)

    band.each_bar(accompany).pad(0.035, "A3")
    band.tune(accordion, HORNPIPE_TUNE, 0.2, -0.15, unit=0.5, held=0.8)
    band.tune(mandolin, HORNPIPE_TUNE, 0.2, 0.35, unit=0.5)
    if full:
        band.tune(whistle, HORNPIPE_TUNE, 0.13, 0.1, unit=0.5, octave=1, held=0.8)
        band.each_bar(lambda at, low, chord: [band.play(brass, note, at, 1.5, 0.06) for note in chord("D4")])
    return band.track.in_room(1.2, 0.2)


def harbour_night():
    """The same chords, far away."""
    band = Band(HORNPIPE, tempo=96, bar=4)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.5)
        notes = chord("A3")
        for place, step in enumerate((0, 1, 2, 1, 0, 2, 1, 2)):
            band.play(guitar, notes[step], at + place / 2, None, 0.2 if place % 4 == 0 else 0.14, 0.2)

    band.each_bar(accompany).pad(0.075, "F#3")
    band.tune(accordion, "A4/6 F#4/2 | B4/4 A4/4 | D5/6 B4/2 | C#5/4 A4/4", 0.1, -0.3, unit=1, from_bar=0)
    band.tune(accordion, "D5/6 F#4/2 | A4/4 G4/4 | D5/6 B4/2 | A4/4 F#4/4", 0.1, -0.3, unit=1, from_bar=8)
    for at in 0, 32:
        band.play(bell, pitch("A4"), at, None, 0.05, 0.5)
    return band.track.in_room(2.4, 0.38)


# ---- Pearl Divers: below the surface ----

LAGOON = "Cmaj7 D Bm7 Em7 | Cmaj7 D Gmaj7 G | Am7 Bm7 Cmaj7 D | Am7 D Gmaj7 Gsus"
LAGOON_TUNE = """B4/3 G4 E5/4 | D5/3 F#5 A4/4 | F#4/2 A4/2 D5/4 | B4/6 -/2 |
                 B4/3 G4 E5/4 | F#5/3 E5 D5/4 | B4/2 D5/2 G5/4 | G5/6 -/2 |
                 E5/3 D5 C5/4 | D5/3 A4 B4/4 | E5/2 G5/2 B4/4 | A4/6 -/2 |
                 C5/2 E5/2 G5/4 | F#5/2 D5/2 A4/4 | B4/3 A4 G4/4 | D5/6 -/2"""


def pearl_dive(tempo=112, steps=0, full=False):
    band = Band(LAGOON, tempo, bar=4, steps=steps)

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
