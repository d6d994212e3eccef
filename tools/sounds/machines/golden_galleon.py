"""Golden Galleon: a galliard from the wreck, on guitars and horns."""
from ..celebrations import rocket
from ..effects import chord as play_chord, welcome
from ..instruments import bass, bell, brass, chime, drum, guitar, mandolin, wood
from ..music import Band
from ..studio import Effect, Fanfare, Music, Track
from ..voices import own_sounds

GALLIARD = "Dm A Dm C | F C Dm A | Dm A Dm C | F C A Dm"
GALLIARD_TUNE = """D5/3 E5 F5/2 | E5/3 D5 C#5/2 | D5/2 A4/2 F5/2 | E5/4 G5/2 |
                   A5/3 G5 F5/2 | G5/3 F5 E5/2 | F5/2 E5/2 D5/2 | C#5/4 A4/2 |
                   D5/3 E5 F5/2 | A5/3 G5 E5/2 | F5/2 D5/2 F5/2 | G5/4 E5/2 |
                   F5 G5 A5/2 C6/2 | G5/3 F5 E5/2 | E5/2 C#5/2 E5/2 | D5/4 -/2"""

BALLAST = "F C Gm A | Bb C A Dm"
BALLAST_TUNE = """A5/3 G5 F5/2 | E5/3 D5 C5/2 | Bb4/2 D5/2 G5/2 | E5/4 C#5/2 |
                  F5/3 D5 Bb4/2 | G5/3 E5 C5/2 | E5 F5 G5/2 C#5/2 | D5/4 -/2"""


def galliard(tempo=138, lead=mandolin):
    band, tune = Band(f"{GALLIARD} | {BALLAST}", tempo, bar=3), f"{GALLIARD_TUNE} | {BALLAST_TUNE}"

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.55)
        band.play(drum, None, at, None, 0.3)
        for beat, strength, up in (0, 0.13, False), (1, 0.1, False), (1.5, 0.07, True), (2, 0.11, False):
            band.strum(chord("G3"), at + beat, strength, up=up)
        for beat in 1, 2, 2.25, 2.5:
            band.play(wood, 1500, at + beat, None, 0.04, -0.4)

    band.each_bar(accompany).pad(0.04)
    band.tune(mandolin, tune, 0.24, -0.2, unit=0.5)
    if lead is not mandolin:
        band.tune(lead, tune, 0.14, 0.2, unit=0.5, octave=-1)
    return band.track.in_room(1.7, 0.28)


def becalmed_wreck():
    band = Band(GALLIARD, tempo=92, bar=3)

    def accompany(at, low, chord):
        band.play(bass, low, at, None, 0.35)
        for place, step in enumerate((0, 1, 2, 1, 2, 1)):
            band.play(guitar, chord("A3")[step], at + place / 2, None, 0.15, -0.3 + 0.1 * place)

    return band.each_bar(accompany).pad(0.08, "D3").track.in_room(2.8, 0.45)


def helm_stops():
    track = Track(2.4).add(drum(70, 0.4), 0, 0.6).add(bell(698), 0, 0.35)
    play_chord(track, brass, "F4 A4 C5 F5", 0.02, 1.1, 0.2)
    play_chord(track, chime, "A5 C6 F6 A6", 0.1, 1.4, 0.15, spread=0.07)
    return track.in_room(1.6, 0.3)


def helm_ticks():
    return Track(0.2).add(wood(720), 0, 0.6)


def fireworks():
    """Rockets for a jackpot, whose fanfare follows."""
    track = Track(4)
    for place in range(6):
        track.add(rocket(place % 3).samples, 0.42 * place, 0.5 + 0.08 * place, 0.5 * (-1) ** place)
    return track


SOUNDS = {"GoldenGalleon": {
    "galleon_chase": Music(galliard, tempo=184, lead=brass),  # played while the helm turns
    "galleon_treasure": Music(galliard, tempo=160, lead=brass),
    "galleon_galliard": Music(galliard),
    "galleon_wreck": Music(becalmed_wreck),
    "galleon_welcome": Effect(welcome, "D4 A4 D5 F5 A5 D6", guitar),
    "galleon_helm_stops": Fanfare(helm_stops),
    "galleon_fireworks": Effect(fireworks),
    "galleon_helm_ticks": Effect(helm_ticks),
    **own_sounds("F C A Dm", guitar, figure=(0, 2, 1), has_jackpots=True),
}}
