"""General sound effects for buttons, coins, reels and wins: wood, brass, coins and the ship's bell."""
import numpy as np

from .instruments import (accordion, bass, bell, brass, brush, chime, coin, drum, forced, generator, guitar, mandolin,
                          marimba, pitch, strings, struck, touched, transposed, wood)
from .studio import RATE, Effect, Fanfare, Track, noise, ramp, seconds


def sweep(length, low, high, chance):
    """Wind that rises from one frequency to another, or falls."""
    sound, steps = np.zeros(round(length * RATE)), 14
    t = np.linspace(0, 1, len(sound))
    for step in range(steps):
        middle = low * (high / low) ** (step / (steps - 1))
        share = np.clip(1 - np.abs(t * (steps - 1) - step), 0, 1)
        sound += noise(length, middle * 0.7, middle * 1.4, chance)[:len(sound)] * np.sqrt(share)
    return sound


def chord(track, instrument, names, at, length, volume, spread=0.0):
    for place, name in enumerate(names.split()):
        track.add(instrument(pitch(name), length), at + place * spread, volume)


# ---- Buttons and boards ----

def latch(frequency):
    """Brass snaps into wood: the click that makes a push or a stop definite."""
    ring = [(1, 1, 0.045), (1.53, 0.7, 0.035), (2.41, 0.5, 0.02), (3.37, 0.35, 0.012)]
    click = struck(frequency, 0.09, ring) + 0.5 * struck(0.31 * frequency, 0.09, [(1, 1, 0.03), (1.7, 0.5, 0.015)])
    return touched(click, generator(frequency, 0.09), 0.8, 2500, 14000, 0.0013)


def button_press():
    track = Track(0.22).add(latch(2900), 0, 0.36).add(wood(560), 0, 0.45).add(drum(150, 0.12), 0, 0.3)
    return track.add(latch(3500), 0.085, 0.14).in_room(0.3, 0.08)  # the button comes up again


def button_release():
    return Track(0.16).add(latch(3500), 0, 0.4).add(wood(920, 0.1), 0, 0.4).in_room(0.3, 0.08)


def toggle():
    """A brass lever that snaps over."""
    track = Track(0.3).add(wood(700), 0, 0.3).add(latch(3100), 0.043, 0.35).add(wood(1050), 0.045, 0.4)
    return track.add(chime(2093, 0.2), 0.047, 0.12).in_room(0.3, 0.1)


def board(rises):
    """A painted board swings in, or away."""
    chance = np.random.default_rng(3)
    length = 0.75 if rises else 0.5
    track = Track(length)
    air = sweep(0.32, *((350, 2600) if rises else (2400, 300)), chance) * ramp(0.32, 0.16, 0.15)
    track.add(air, 0, 0.09)
    for at, name in ((0.13, "G5"), (0.21, "D6")) if rises else ((0.02, "D5"), (0.1, "G4")):
        track.add(marimba(pitch(name), 0.4), at, 0.22).add(chime(pitch(name), 0.5), at, 0.06)
    return track.add(wood(330), 0.2 if rises else 0.02, 0.3).in_room(0.7, 0.2)


# ---- Coins ----

def one_coin():
    return Track(0.5).add(coin(2450), 0, 0.5, -0.1).add(coin(3180), 0.065, 0.8, 0.1).in_room(0.4, 0.1)


def coin_shower():
    """A loop of hundreds of coins that fall on a wooden quay."""
    track = Track(3.2, loops=True)
    chance = np.random.default_rng(11)
    for _ in range(110):
        at, pan = chance.uniform(0, track.length), chance.uniform(-0.8, 0.8)
        track.add(coin(chance.uniform(2100, 4300), 0.35), at, chance.uniform(0.1, 0.5), pan)
        if chance.random() < 0.25:
            track.add(wood(chance.uniform(400, 700)), at, 0.15, pan)
    return track.in_room(0.8, 0.2)


def counting():
    """A loop for an amount that counts up, with sixteen notes a second."""
    track = Track(1.0, loops=True)
    names = "G5 B5 D6 G6 B5 D6 G6 B6 A5 C6 E6 A6 C6 E6 A6 C7".split()
    for place, name in enumerate(names):
        at = place * track.length / len(names)
        track.add(marimba(pitch(name), 0.25), at, 0.35, 0.3 * (-1) ** place)
        track.add(coin(2 * pitch(name), 0.12), at, 0.1, -0.3 * (-1) ** place)
    return track.in_room(0.6, 0.12)


def balance_ticks():
    """A soft loop of beads on a wooden rail, for the balance while it counts up."""
    chance = np.random.default_rng(12)
    track = Track(1.0, loops=True)
    for place in range(12):
        at = (place + chance.uniform(-0.1, 0.1)) / 12
        track.add(wood(chance.uniform(1250, 1500), 0.06), at, 0.3 if place % 3 else 0.4, chance.uniform(-0.2, 0.2))
    return track.in_room(0.3, 0.08)


# ---- Reels ----

def spin_start():
    """The crank is pulled, the reels run up and purr."""
    chance = np.random.default_rng(5)
    track = Track(2.2).add(drum(95, 0.2), 0, 0.6).add(wood(420), 0.01, 0.5)
    track.add(struck(1250, 0.3, [(1, 1, 0.2), (2.7, 0.4, 0.1)]), 0.015, 0.1)
    at, gap = 0.09, 0.07
    while at < 2.0:
        fading = min(1, (2.1 - at) / 1.2)
        track.add(wood(chance.uniform(560, 640), 0.08), at, 0.16 * fading, chance.uniform(-0.5, 0.5))
        gap = max(0.028, gap * 0.9)
        at += gap
    air = noise(2.1, 250, 1400, chance) * ramp(2.1, 0.35, 1.5)
    return track.add(air, 0.08, 0.035).in_room(0.5, 0.12)


def reel_stop(number, root, steps):
    """A brass latch falls into wood, and a bar rings; each reel a little higher than the one before."""
    note = transposed(root, steps[number])
    pan = 0.25 * (number - 2)
    brass_bar = struck(2 * note, 0.45, [(0.5, 0.8, 0.3), (1, 1, 0.4), (2.76, 0.45, 0.2), (5.4, 0.3, 0.1)])
    track = Track(0.55).add(drum(84, 0.16), 0, 0.38).add(brass_bar, 0.004, 0.13, pan)
    track.add(latch(2500 + 120 * number), 0, 0.36, pan).add(latch(3300), 0.028, 0.12, pan)  # the latch springs back once
    return track.add(wood(330 + 25 * number), 0.002, 0.5, pan).in_room(0.4, 0.1)


def anticipation(step):
    """A reel that could still complete a bonus: the wind rises, and a heart beats faster. Each further reel continues where
    the one before was cut off."""
    chance = np.random.default_rng(8 + step)
    length, reels = 1.5, 3
    track = Track(length + 0.2)
    t = (seconds(length) / length + step) / reels
    air = sweep(length, 300 * 2.4 ** step, 300 * 2.4 ** (step + 1), chance) * ramp(length, 0.03, 0.12)
    track.add(air * (0.2 + 0.8 * t), 0, 0.08)
    notes = "D4 Eb4 F4 F#4 G#4 A4 B4 C5 D5 Eb5 F5 F#5".split()[4 * step:4 * step + 4]
    for place, name in enumerate(notes):
        for octave in 1, 1.5:
            track.add(strings(pitch(name) * octave, 0.42), place * length / 4, 0.09 + 0.02 * (place + 4 * step))
    at = 0.0
    while at < length - 0.05:
        progress = (at / length + step) / reels
        track.add(drum(58, 0.3), at, 0.25 + 0.15 * progress).add(chime(2349 * 2 ** progress, 0.3), at, 0.05)
        at += 0.345 if step == 0 else 0.23 if step == 1 else 0.1725
    return track.in_room(0.6, 0.15)


# ---- Wins ----

def win_small():
    track = Track(1.8)
    for place, name in enumerate("G4 B4 D5 G5".split()):
        track.add(mandolin(pitch(name), 0.9), place * 0.075, 0.4).add(chime(2 * pitch(name), 0.9), place * 0.075, 0.12)
    chord(track, accordion, "G4 B4 D5", 0.225, 0.8, 0.2)
    return track.in_room(1.0, 0.2)


def win_medium():
    track = Track(2.4)
    for place, name in enumerate("D4 G4 B4 D5 G5 B5 D6".split()):
        track.add(mandolin(pitch(name), 0.9), place * 0.07, 0.35).add(chime(pitch(name) * 2, 1.0), place * 0.07, 0.08)
    for at, length, names in (0.0, 0.16, "D4 G4 B4"), (0.2, 0.16, "D4 G4 B4"), (0.42, 0.95, "G4 B4 D5 G5"):
        chord(track, brass, names, at, length, 0.13)
        track.add(drum(), at, 0.5)
    chord(track, accordion, "G3 D4 B4", 0.42, 0.95, 0.1)
    track.add(bell(pitch("G5"), 1.8), 0.42, 0.14, 0.3)
    return track.in_room(1.3, 0.25)


def win_big():
    """The whole quay cheers."""
    chance = np.random.default_rng(2)
    track = Track(5.0)
    fanfare = ((0, 0.13, "G4 B4 D5"), (0.16, 0.13, "G4 B4 D5"), (0.32, 0.13, "G4 B4 D5"), (0.48, 0.42, "C5 E5 G5"),
               (0.96, 0.2, "B4 D5 G5"), (1.2, 0.2, "C5 E5 A5"), (1.44, 0.2, "D5 F#5 B5"), (1.7, 1.9, "D5 G5 B5"))
    for at, length, names in fanfare:
        chord(track, brass, names, at, length, 0.13)
        track.add(drum(70, 0.35), at, 0.5).add(brush(), at, 0.2)
    for at, length, names in (0, 0.42, "G2 G3"), (0.48, 0.42, "C3 C4"), (0.96, 0.68, "D3 D4"), (1.7, 1.9, "G2 G3 D4"):
        chord(track, strings, names, at, length, 0.25)
    for place in range(26):  # a run over the strings, and coins behind it
        name = "G4 A4 B4 D5 E5 G5 A5 B5 D6 E6 G6".split()[min(10, place % 13)]
        track.add(mandolin(pitch(name), 0.6), 1.7 + place * 0.068, 0.16, -0.6 + place * 0.046)
        track.add(coin(chance.uniform(2200, 4200)), 1.75 + place * 0.08, 0.1, chance.uniform(-0.8, 0.8))
    splash = noise(2.6, 3500, 13000, chance) * np.exp(-seconds(2.6) / 0.5)
    track.add(splash, 1.7, 0.07).add(bell(pitch("G4"), 3.0), 1.7, 0.2, -0.3).add(bell(pitch("D5"), 2.6), 2.1, 0.14, 0.3)
    return track.in_room(1.9, 0.28)


def level_up():
    track = Track(3.4)
    for place, name in enumerate("D4 F#4 A4 B4 D5 F#5 A5 B5 D6 F#6 A6".split()):
        track.add(guitar(pitch(name), 1.6), place * 0.055, 0.3, -0.6 + 0.12 * place)
        track.add(chime(pitch(name) * 2, 1.2), place * 0.055, 0.06, -0.6 + 0.12 * place)
    chord(track, brass, "D4 A4 D5", 0.62, 0.18, 0.14)
    chord(track, brass, "D4 F#4 A4 D5 F#5", 0.86, 1.3, 0.12)
    chord(track, strings, "D3 A3 F#4", 0.62, 1.6, 0.2)
    track.add(drum(), 0.62, 0.5).add(drum(), 0.86, 0.7).add(bell(pitch("D5"), 2.4), 0.86, 0.2)
    return track.in_room(1.7, 0.26)


# ---- Scatters ----

def alarm():
    """All scatters have landed: a drum roll, which breaks off after a second when the machine's own fanfare begins. It has
    no key, so it fits every machine."""
    chance = np.random.default_rng(4)
    track = Track(2.4)
    for stroke in range(24):
        strength = 0.15 + 0.85 * (stroke / 23) ** 2
        track.add(forced(drum(84 + 14 * (stroke % 2)), 0.8 + 0.3 * strength), stroke / 24, 0.5 * strength, 0.3 * (-1) ** stroke)
        track.add(brush(0.06), stroke / 24, 0.22 * strength, -0.3 * (-1) ** stroke)
    track.add(noise(1, 3500, 13000, chance) * (seconds(1) ** 3 * ramp(1, 0.1, 0.01)), 0, 0.09)
    crash = noise(1.4, 3000, 14000, chance) * np.exp(-seconds(1.4) / 0.3) * ramp(1.4, 0.002, 0.4)
    track.add(crash, 1, 0.1).add(drum(58, 0.5), 1, 1.1)
    for number in range(8):
        track.add(coin(chance.uniform(2300, 4300)), 1.03 + 0.06 * number, 0.1, chance.uniform(-0.8, 0.8))
    return track.in_room(1.3, 0.22)


def gangway():
    """A gangway is lowered. It has no key, because the next music may have any."""
    track = Track(1.1).add(sweep(0.4, 500, 2400, np.random.default_rng(3)) * ramp(0.4, 0.12, 0.2), 0, 0.14)
    for place, frequency in enumerate((420, 360, 310)):
        track.add(wood(frequency), 0.06 + 0.09 * place, 0.3, -0.3 + 0.3 * place)
    return track.add(wood(190), 0.4, 0.6).add(drum(58, 0.4), 0.4, 0.7).add(brush(), 0.42, 0.1).in_room(0.8, 0.2)


def welcome(names, instrument):
    """A machine greets its guests; then its music fades in."""
    track = Track(4.2)
    for place, name in enumerate(names.split()):
        track.add(instrument(pitch(name), 1.2), place * 0.16, 0.3, -0.4 + 0.1 * place)
    chord(track, strings, " ".join(names.split()[:3]), 0.3, 2.4, 0.22)
    track.add(bell(pitch(names.split()[-1]), 2.6), 1.3, 0.16, 0.4).add(bass(pitch(names.split()[0]) / 2), 0, 0.6)
    return track.in_room(2.2, 0.34)


SOUNDS = {
    "game": {
        "button_press": Effect(button_press),
        "button_release": Effect(button_release),
        "toggle": Effect(toggle),
        "board_in": Effect(board, rises=True),
        "board_out": Effect(board, rises=False),
        "gangway": Effect(gangway),
        "coin": Effect(one_coin),
        "coin_shower": Effect(coin_shower),
        "counting": Effect(counting),
        "balance_ticks": Effect(balance_ticks),
        "win_small": Fanfare(win_small),
        "win_medium": Fanfare(win_medium),
        "level_up": Fanfare(level_up),
    },
    "Audio-Machine": {
        "spin_start": Effect(spin_start),
        **{f"anticipation_{step + 1}": Effect(anticipation, step) for step in range(3)},
        "alarm": Fanfare(alarm),
        "win_big": Fanfare(win_big),
    },
}
