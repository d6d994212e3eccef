"""Harbour Lights: a hornpipe while the reels spin, the quay at night between the spins."""
from ..effects import welcome
from ..instruments import accordion, bass, bell, brass, brush, drum, guitar, mandolin, pitch, shaker, whistle
from ..music import Band
from ..studio import Effect, Music
from ..voices import own_sounds

HORNPIPE = "D D G A | D G A7 D | Bm D/F# G A | Bm G A7 D"
HORNPIPE_TUNE = """F#5/2 E5 D5 A4/2 B4 A4 | F#4/2 A4/2 D5/2 A4/2 | B4/2 D5 B4 G4/2 A4 B4 | C#5/2 B4/2 A4/4 |
                   F#5/2 E5 D5 A4/2 B4 A4 | B4 C#5 D5 E5 F#5/2 D5/2 | E5/2 C#5 A4 B4/2 C#5/2 | D5/4 A4/2 -/2 |
                   F#5/3 G5 F#5/2 E5/2 | D5/2 E5/2 F#5/4 | G5/3 F#5 E5/2 D5/2 | E5/4 C#5/2 A4/2 |
                   B4/2 D5/2 F#5/2 D5/2 | G5/2 F#5/2 E5/2 D5/2 | C#5/2 E5/2 G5/2 E5/2 | D5/4 -/2 A4/2"""


def hornpipe(tempo=118, full=False):
    band = Band(HORNPIPE, tempo, bar=4)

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


def quay_at_night():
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


SOUNDS = {"HarbourLights": {
    "festival": Music(hornpipe, tempo=132, full=True),
    "hornpipe": Music(hornpipe),
    "quay_at_night": Music(quay_at_night),
    "greeting": Effect(welcome, "D4 A4 D5 F#5 A5 D6", mandolin),
    **own_sounds("G A7 D", mandolin, singer=accordion, figure=(2, 1, 0, 1)),
}}
