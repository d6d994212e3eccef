"""Animals of the quay."""
import numpy as np

from .studio import RATE, Effect, Track, ramp, seconds


def gull_cry():
    """Two hoarse calls that leap up and sink."""
    track = Track(1.0)
    for at, length, top in ((0.12, 0.2, 1500), (0.42, 0.36, 1620)):
        t = seconds(length)
        frequency = top * np.interp(t / length, [0, 0.15, 0.5, 1], [0.6, 1, 0.9, 0.62])
        phase = 2 * np.pi * np.cumsum(frequency) / RATE
        voice = sum(strength * np.sin(number * phase) for number, strength in enumerate((0.6, 1, 0.5, 0.25, 0.1), 1))
        track.add(voice * (1 + 0.35 * np.sin(2 * np.pi * 85 * t)) * ramp(length, 0.02, 0.09), at, 0.2, pan=0.5)
    return track.in_room(0.5, 0.12)


SOUNDS = {"game": {"gull_cry": Effect(gull_cry)}}
