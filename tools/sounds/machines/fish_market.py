"""The fish market: a jig for the stalls, crates and the auctioneer's bell. A beat is an eighth."""
import numpy as np

from ..effects import chord as play_chord, sweep
from ..instruments import accordion, bass, bell, brush, chime, drum, guitar, mandolin, marimba, pitch, whistle, wood
from ..music import Band
from ..studio import Effect, Music, Track, ramp
from ..voices import own_sounds

JIG = "D G D A | D G A7 D | Bm G D A | G D A7 D"
JIG_TUNE = """D5 F#5 A5 F#5 D5 A4 | B4 D5 G5 B5/2 G5 | A5 F#5 D5 A4 D5 F#5 | E5/2 C#5 A4/3 |
              D5 F#5 A5 F#5 D5 A4 | B4 D5 G5 B5/2 G5 | A5 G5 E5 C#5 D5 E5 | D5/5 - |
              F#5/2 B4 B4 D5 F#5 | G5/2 D5 B4 D5 G5 | F#5 A5 F#5 D5/2 F#5 | E5 C#5 E5 A5/3 |
              B5 A5 G5 D5/2 G5 | A5 F#5 D5 A4/2 F#5 | G5 E5 C#5 A4 C#5 E5 | D5/5 -"""

HAGGLING = "Em A7 D D | Em A7 D A"
HAGGLING_TUNE = """G5/2 E5 B4 E5 G5 | G5 E5 C#5 A4/3 | F#5/2 D5 A4 D5 F#5 | A5/3 F#5/3 |
                   G5 F#5 E5 B5/2 G5 | E5 C#5 E5 A5/2 G5 | F#5 E5 D5 A4/2 D5 | C#5/2 E5 A4/3"""


def jig(tempo=324, auction=False):
    band, tune = Band(f"{JIG} | {HAGGLING}", tempo, bar=6), f"{JIG_TUNE} | {HAGGLING_TUNE}"

    def accompany(at, low, chord):
        for beat, note in (0, low), (3, low * 1.5):
            band.play(bass, note, at + beat, None, 0.45)
            band.play(drum, None, at + beat, None, 0.24)
            band.strum(chord("A3"), at + beat + 2, 0.1)
            band.play(wood, 900, at + beat + 2, None, 0.06, -0.4)
        if auction:
            band.play(brush, None, at + 3, None, 0.12, 0.3)
            band.play(chime, chord("A5")[0], at, None, 0.08, 0.4)

    band.each_bar(accompany).tune(accordion, tune, 0.18, -0.15, held=0.8)
    band.tune(whistle if auction else mandolin, tune, 0.12, 0.25)
    return band.track.in_room(1.2, 0.2)


def early_morning():
    band = Band(JIG, tempo=230, bar=6)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.35)
        for place, step in enumerate((0, 1, 2, 1, 2, 1)):
            band.play(guitar, chord("A3")[step], at + place, None, 0.12 if place % 3 else 0.18, 0.2)

    return band.each_bar(accompany).pad(0.04, "D4", accordion).track.in_room(2, 0.35)


def welcome():
    """The auctioneer rings, and the band strikes up the jig."""
    track, eighth = Track(4.2), 60 / 324
    for at in 0, 2 * eighth:
        track.add(bell(pitch("A5"), 1.6), at, 0.14, 0.4)
    for place, name in enumerate("D5 F#5 A5 F#5 D5 A4".split(), 4):
        track.add(mandolin(pitch(name)), place * eighth, 0.34, -0.2)
    for place, low in (4, "D3"), (7, "A2"), (10, "D3"):
        track.add(bass(pitch(low)), place * eighth, 0.5).add(wood(900), (place + 2) * eighth, 0.1, -0.4)
    play_chord(track, accordion, "D4 F#4 A4 D5", 10 * eighth, 1.1, 0.15)
    return track.in_room(1.6, 0.28)


def crate_lands(frequency):
    return Track(0.4).add(wood(frequency), 0, 0.6).add(drum(frequency / 3, 0.15), 0, 0.4).in_room(0.4, 0.15)


def rung():
    return Track(1.4).add(bell(pitch("D5"), 1.3), 0, 0.3).add(marimba(pitch("D5")), 0, 0.4).in_room(1, 0.2)


def slate_is_wiped():
    return Track(0.5).add(sweep(0.35, 3200, 900, np.random.default_rng(4)) * ramp(0.35, 0.08, 0.2), 0, 0.1).in_room(0.4, 0.1)


def swordfish():
    track = Track(1.8).add(sweep(0.34, 2600, 400, np.random.default_rng(2)) * ramp(0.34, 0.2, 0.03), 0, 0.12)
    track.add(drum(70, 0.35), 0.34, 0.7)
    play_chord(track, accordion, "D4 A4 D5 F#5", 0.34, 0.6, 0.14)
    play_chord(track, chime, "A5 D6 F#6 A6", 0.36, 1.1, 0.16, spread=0.05)
    return track.in_room(1.2, 0.25)


SOUNDS = {"FishMarket": {
    "market_feast": Music(jig, tempo=345, auction=True),
    "market_tune": Music(jig),
    "market_quiet": Music(early_morning),
    "market_welcome": Effect(welcome),
    **{f"market_crate_{number + 1}": Effect(crate_lands, 260 + 36 * number) for number in range(4)},
    "market_rung": Effect(rung),
    "market_wipe": Effect(slate_is_wiped),
    "market_swordfish": Effect(swordfish),
    **own_sounds("G A7 D", mandolin, singer=accordion, figure=(0, 1, 2), scatters=0, reels=0),
}}
