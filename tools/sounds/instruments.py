"""The instruments of the quay. Each plays one note: a frequency in Hz and a length in seconds."""
from functools import lru_cache

import numpy as np

from .studio import RATE, noise, placed, ramp, seconds

NAMES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name):
    """The frequency of a note: "A4", "F#3", "Bb5"."""
    step = NAMES[name[0]] + name.count("#") - name[1:].count("b")
    return 440 * 2 ** ((step - 9) / 12 + int(name[-1]) - 4)


def transposed(frequency, steps):
    return frequency * 2 ** (steps / 12)


# ---- How a tone is made ----

def wave(frequency, length, strength, chance, vibrato=0.0, speed=5.2):
    """A steady tone of many partials. `strength(number, frequency)` returns how strong each partial is."""
    numbers = np.arange(1, max(2, int(11000 / frequency)))
    steps = 1 << 13  # samples of one period, which are fine enough to be inaudible
    table = np.fft.irfft(np.append(0, -0.5j * steps * strength(numbers, numbers * frequency)), steps)
    slopes = np.roll(table, -1) - table
    t = seconds(length).astype(np.float32)
    bend = vibrato * np.clip((t - 0.15) / 0.3, 0, 1) * np.sin(2 * np.pi * speed * t + chance.random() * 6)
    phase = (np.cumsum(1 + bend.astype(float)) * (frequency / RATE) + chance.random()) * steps
    whole = phase.astype(int)
    step = whole & (steps - 1)
    return table[step] + slopes[step] * (phase - whole)


def struck(frequency, length, partials):
    """The ringing of something that is struck. Each partial is (ratio to the frequency, strength, seconds until it is nearly
    silent)."""
    count, block = round(length * RATE), 256
    ratio, strength, decay = np.array([each for each in partials if frequency * each[0] < 18000]).reshape(-1, 3).T
    # A tone that fades is an exponential. So each sample is the value at the start of its block, times a factor that is the
    # same in all blocks.
    growth = (2j * np.pi * frequency * ratio - 5 / decay) / RATE
    starts = strength * np.exp(np.outer(np.arange(0, count, block), growth))
    within = np.exp(np.outer(growth, np.arange(block)))
    sound = np.hstack([starts.real, starts.imag]) @ np.vstack([within.imag, within.real])
    return sound.ravel()[:count] * ramp(length, 0.0008, min(0.03, length / 3))


def generator(frequency, length):
    """Random numbers for a note. The same note always sounds the same; a slightly different frequency gives a variation."""
    return np.random.default_rng(int(frequency * 100) * 1000 + int(length * 100))


def touched(sound, chance, strength, low, high, fade):
    """Adds the noise with which a note begins, such as that of the pick, the key, the mallet or the breath."""
    length = min(7 * fade, len(sound) / RATE)
    touch = noise(length, low, high, chance) * np.exp(-seconds(length) / fade) * ramp(length, 0.0006, 0.3 * length)
    sound[:len(touch)] += strength * chance.uniform(0.75, 1.25) * (touch if sound.ndim == 1 else touch[:, None])
    return sound


def forced(sound, force):
    """Plays a note louder or softer, which also makes it brighter or duller. A force of 1 changes nothing."""
    edge = sound.copy()
    edge[1:] -= sound[:-1]
    return force * (sound + 4 * (force - 1) * edge)


# ---- Winds and bows ----

@lru_cache(40)
def accordion(frequency, length):
    """Two reeds, tuned a little apart, and a deep one below."""
    chance = generator(frequency, length)

    def reed(numbers, frequencies):
        return numbers ** -0.75 / (1 + (frequencies / 2300) ** 2)

    bellows = ramp(length + 0.09, 0.045, 0.09) * (1 + 0.12 * np.sin(np.pi * seconds(length + 0.09) / length))
    low = placed(wave(frequency * 0.9972, length + 0.09, reed, chance), -0.35)
    high = placed(wave(frequency * 1.0028, length + 0.09, reed, chance), 0.35)
    deep = placed(wave(frequency / 2, length + 0.09, reed, chance))
    sound = (low + high + 0.35 * deep) * bellows[:, None] * 0.3
    return touched(sound, chance, 0.1, 1200, 12000, 0.006)  # the wooden keys


@lru_cache(40)
def strings(frequency, length):
    """A few players, who never quite agree."""
    chance = generator(frequency, length)

    def bow(numbers, frequencies):
        return numbers ** -1.1 / (1 + (frequencies / 1900) ** 2)

    length += 0.35
    sound = sum(placed(wave(frequency * 2 ** (cents / 1200), length, bow, chance, 0.0035, 4.6 + cents / 20), pan)
                for cents, pan in ((-7, -0.7), (-2, 0.3), (3, -0.2), (8, 0.7)))
    sound *= ramp(length, min(0.3, length / 3), 0.4)[:, None] * 0.3
    return touched(sound, chance, 0.025, 2500, 12000, 0.05)  # the bow with its rosin


@lru_cache(40)
def whistle(frequency, length):
    """A tin whistle: nearly a pure tone, with breath."""
    chance = generator(frequency, length)

    def pipe(numbers, _):
        return np.select([numbers == 1, numbers == 2, numbers == 3], [1, 0.22, 0.07], 0)

    length += 0.05
    breath = noise(length, frequency * 0.8, 9000, chance) * 0.03
    sound = (wave(frequency, length, pipe, chance, 0.006) + breath) * ramp(length, 0.035, 0.06) * 0.5
    return touched(sound, chance, 0.09, 2500, 12000, 0.012)  # the tongue


@lru_cache(40)
def brass(frequency, length):
    """Horns: the louder they are, the brighter."""
    t = seconds(length + 0.12)
    breath = ramp(length + 0.12, 0.06, 0.14) * (0.72 + 0.28 * np.exp(-t / 0.18))
    sound = np.zeros((2, len(t))).T
    for cents, pan in (-6, -0.5), (0, 0), (5, 0.5):
        start = generator(frequency + cents, length).random()
        # Partial n is the n-th power of the first one, which is faster than calculating a sine for each.
        first = breath ** 0.3 * np.exp(2j * np.pi * (frequency * 2 ** (cents / 1200) * t + start))
        tone = np.zeros(len(t), complex)
        for number in reversed(range(1, min(18, int(9000 / frequency)))):
            tone += number ** -0.55 / (1 + (number * frequency / 2600) ** 2)
            tone *= first
        sound += placed(tone.imag * breath ** 0.7, pan)
    return touched(sound * 0.2, generator(frequency, length), 0.06, 1500, 12000, 0.012)  # the lips


# ---- Plucked ----

def plucked(frequency, length, bright, decay, where, pick=0.16):
    """A plucked string. The place where it is plucked decides which partials it has, and high ones fade first."""
    chance = generator(frequency, length)
    where *= chance.uniform(0.85, 1.15)
    numbers = np.arange(1, min(32, int(12000 / frequency)) + 1)
    stiff = numbers * np.sqrt(1 + 0.00012 * numbers ** 2)
    strengths = np.abs(np.sin(np.pi * numbers * where)) / numbers * np.exp(-(numbers - 1) * frequency / bright)
    string = struck(frequency, length, zip(stiff, strengths, decay / (1 + 0.13 * numbers)))
    return touched(string, chance, pick, 1800, 12000, 0.004)


@lru_cache(40)
def guitar(frequency, length=1.6):
    thump = struck(110, length, [(1, 0.05, 0.08), (1.9, 0.04, 0.05)])
    return plucked(frequency, length, 2600, 3.2 * (220 / frequency) ** 0.4, 0.21) + thump


@lru_cache(40)
def mandolin(frequency, length=0.9):
    """Strings in pairs."""
    pair = [plucked(frequency * ratio, length, 5200, 1.5, 0.13) for ratio in (0.9985, 1.0015)]
    return placed(pair[0], -0.3) + placed(pair[1], 0.3)


@lru_cache(40)
def bass(frequency, length=1.3):
    string = plucked(frequency, length, 700, 3.2, 0.3, pick=0.05) * 0.55
    return touched(string, generator(frequency, length), 0.08, 300, 4000, 0.008)  # a finger


# ---- Struck ----

@lru_cache(40)
def bell(frequency, length=2.2):
    """A ship's bell: its hum, its strike tone, and a minor third between them."""
    ring = length * 0.9
    partials = [(0.5, 0.35, 1), (1, 0.8, 0.8), (1.003, 0.3, 0.7), (1.19, 0.4, 0.5), (1.5, 0.2, 0.4), (2, 0.45, 0.35),
                (2.51, 0.2, 0.2), (3.01, 0.18, 0.15), (4.17, 0.12, 0.08), (5.43, 0.08, 0.05)]
    sound = struck(frequency, length, [(ratio, strength, decay * ring) for ratio, strength, decay in partials])
    return touched(sound, generator(frequency, length), 0.2, 2500, 12000, 0.003)  # the clapper


@lru_cache(40)
def marimba(frequency, length=0.8):
    bar = struck(frequency, length, [(1, 1, 0.9 * (262 / frequency) ** 0.5), (3.93, 0.22, 0.18), (9.4, 0.07, 0.05)])
    return touched(bar, generator(frequency, length), 0.28, 700, 9000, 0.004)  # the mallet


@lru_cache(40)
def kalimba(frequency, length=1.6):
    tongue = struck(frequency, length, [(1, 1, 1.6), (2.0, 0.12, 0.7), (5.4, 0.16, 0.12), (8.9, 0.06, 0.05)])
    return touched(tongue, generator(frequency, length), 0.2, 1500, 12000, 0.004)  # the thumb's nail


@lru_cache(40)
def chime(frequency, length=1.5):
    """Small brass bars, as on a music box."""
    partials = [(1, 1, length), (2.76, 0.35, length * 0.4), (5.4, 0.15, length * 0.15), (8.93, 0.06, 0.06)]
    return touched(struck(frequency, length, partials), generator(frequency, length), 0.14, 4000, 13000, 0.003)


def coin(frequency, length=0.4):
    """A coin that falls on others."""
    return struck(frequency, length, [(1, 0.7, 0.34), (1.507, 0.55, 0.3), (2.32, 0.4, 0.2), (2.89, 0.3, 0.14),
                                      (3.77, 0.22, 0.08), (4.62, 0.15, 0.05)])


@lru_cache(40)
def wood(frequency, length=0.16):
    return struck(frequency, length, [(1, 1, 0.11), (1.71, 0.5, 0.06), (2.66, 0.35, 0.04), (4.1, 0.2, 0.02)])


@lru_cache(40)
def drum(frequency=62, length=0.35):
    t = seconds(length)
    turn = np.cumsum(frequency * (1 + 1.1 * np.exp(-t / 0.022))) / RATE
    return np.sin(2 * np.pi * turn) * np.exp(-t / 0.09) * ramp(length, 0.001, 0.05)


@lru_cache(40)
def shaker(length=0.09):
    grain = noise(length, 4500, 12000, generator(5, length))
    return grain * ramp(length, length * 0.4, length * 0.6) * 0.45


@lru_cache(40)
def brush(length=0.16):
    sweep = np.exp(-seconds(length) / 0.035) * ramp(length, 0.002, 0.04)
    return noise(length, 900, 7000, generator(9, length)) * sweep * 0.9
