"""Turns notes into finished sounds: puts them on a track, adds the echoes of a room, and evens out the loudness.

A sound is an array of samples with a left and a right channel.
"""
from bisect import bisect_left
from functools import partial

import numpy as np

RATE = 44100


class Effect(partial):
    """An entry of a module's SOUNDS: a function that returns a track, and its arguments. All sounds of one kind have the
    same loudness; the game's audio events can change it."""
    loudness = -15

    def recorded(self):
        return self().mastered(self.loudness), RATE


class Music(Effect):
    loudness = -16


class Fanfare(Effect):
    """A sound for a win, louder than all others."""
    loudness = -11.5


def seconds(length):
    """The time of each sample, in seconds."""
    return np.arange(round(length * RATE)) / RATE


QUICK = sorted(2 ** a * 3 ** b * 5 ** c for a in range(23) for b in range(10) for c in range(5))


def quick(count):
    """The next higher number of samples with only small factors, because Fourier transforms are fast with these."""
    return QUICK[bisect_left(QUICK, count)]


def ramp(length, attack, release):
    """A volume that rises and falls smoothly, so that no click is heard."""
    t = seconds(length)
    shape = np.minimum(t / attack, 1) * np.clip((length - t) / release, 0, 1)
    edges = shape < 1
    shape[edges] = np.sin(shape[edges] * np.pi / 2) ** 2
    return shape


def noise(length, low, high, chance):
    """White noise between two frequencies, with an effective value of 1."""
    count = round(length * RATE)
    size = quick(count)
    spectrum = np.fft.rfft(chance.standard_normal(size))
    frequencies = np.fft.rfftfreq(size, 1 / RATE) + 1e-9
    spectrum /= np.sqrt((1 + (low / frequencies) ** 6) * (1 + (frequencies / high) ** 6))
    sound = np.fft.irfft(spectrum, size)[:count]
    return sound / np.sqrt(np.mean(sound ** 2))


def placed(sound, pan=0.0):
    """Places a sound between left (-1) and right (1)."""
    return (np.atleast_2d(sound.T) * sides_of(pan)).T


def sides_of(pan):
    angle = (pan + 1) * np.pi / 4
    return np.sqrt(2) * np.array([[np.cos(angle)], [np.sin(angle)]])


class Track:
    """A piece of sound to which notes are added. In a loop, notes that last beyond the end continue at the beginning."""

    def __init__(self, length, loops=False):
        count = round(length * RATE)
        self.samples = np.zeros((2, quick(count) if loops else count)).T  # each channel is contiguous in memory
        self.loops = loops

    @property
    def length(self):
        return len(self.samples) / RATE

    def add(self, sound, at=0.0, volume=1.0, pan=0.0):
        sound = (np.atleast_2d(sound.T) * (sides_of(pan) * volume)).T
        start, count = round(at * RATE), len(self.samples)
        if self.loops:
            start %= count
        while len(sound):
            room = count - start
            self.samples[start:start + len(sound)] += sound[:room]
            sound, start = sound[room:] if self.loops else [], 0
        return self

    def in_room(self, length, amount):
        """Adds the echoes of a hall, in which high tones fade first."""
        count = len(self.samples)
        size = count if self.loops else quick(count + round(length * RATE))
        chance = np.random.default_rng(7)
        t = seconds(length)
        hall = np.zeros((len(t), 2))
        for low, high, part, strength in (220, 900, 1, 0.8), (900, 4000, 0.7, 0.8), (4000, 12000, 0.35, 0.5):
            for side in 0, 1:
                hall[:, side] += strength * noise(length, low, high, chance) * 10 ** (-3 * t / (length * part))
        hall *= np.clip((t - 0.012) / 0.02, 0, 1)[:, None] * ramp(length, 0.001, 0.2 * length)[:, None]
        hall /= np.sqrt(np.sum(hall ** 2, 0))
        for side in 0, 1:
            echoes = np.fft.irfft(np.fft.rfft(self.samples[:, side], size) * np.fft.rfft(hall[:, side], size), size)
            self.samples[:, side] += amount * echoes[:count]
        return self

    def mastered(self, loudness):
        """Returns the samples at this loudness (in LUFS), with rounded peaks."""
        sound, window = self.samples, self.length
        if not self.loops:
            sound = sound * ramp(self.length, 0.0005, min(0.3, self.length / 3))[:, None]
            window = 0.4  # only the loudest moment of an effect counts
        return rounded_off(sound * 10 ** ((loudness - loudness_of(sound, window)) / 20))


def rounded_off(sound, knee=0.6, top=0.95):
    loud = np.abs(sound) > knee
    peaks = sound[loud]
    sound[loud] = np.sign(peaks) * (knee + (top - knee) * np.tanh((np.abs(peaks) - knee) / (top - knee)))
    return sound


def loudness_of(sound, window):
    """The loudness as people hear it, to whom deep tones seem softer and high ones louder."""
    window = round(window * RATE)
    is_whole = window == len(sound)
    size = window if is_whole else quick(len(sound) + window)
    frequencies = np.fft.rfftfreq(size, 1 / RATE) + 1e-9
    weight = 1 / np.sqrt(1 + (60 / frequencies) ** 4) * (1 + 0.585 / (1 + (1500 / frequencies) ** 2))
    heard = np.fft.rfft(sound.T, size) * weight
    if is_whole:
        most = 2 * np.vdot(heard, heard).real / size
    else:
        energy = np.cumsum(np.sum(np.fft.irfft(heard, size) ** 2, 0))
        most = np.max(energy[window:] - energy[:-window])
    return 10 * np.log10(most / window + 1e-12) - 0.7
