"""The vault: iron, a dial, and the coins behind its door."""
from .instruments import chime, coin, drum, pitch, strings, struck, wood
from .studio import Effect, Track


def knock():
    iron = struck(196, 1.0, [(1, 1, 0.5), (2.32, 0.6, 0.35), (4.25, 0.4, 0.2), (6.8, 0.2, 0.1)])
    track = Track(1.2).add(drum(70, 0.3), 0, 0.7).add(iron, 0, 0.4)
    for place in range(4):
        track.add(coin(2300 + 310 * place), 0.08 + 0.07 * place, 0.1, 0.3 * place - 0.45)
    return track.in_room(0.8, 0.2)


def dial():
    track = Track(1.3)
    for click in range(9):
        track.add(wood(1500 - 40 * click, 0.06), 0.05 * click + 0.004 * click ** 2, 0.3)
    return track.add(drum(90, 0.25), 0.85, 0.5).in_room(0.6, 0.15)


def hum():
    track = Track(2.0, loops=True)
    for beat in range(4):
        track.add(drum(56, 0.3), beat * track.length / 4, 0.35)
        for name in "D3", "A3":
            track.add(strings(pitch(name), 0.7), beat * track.length / 4, 0.15)
    return track


def glint():
    track = Track(3.0, loops=True)
    for step, name in enumerate("G6 D7 B6 A6 E7 D6".split()):
        track.add(chime(pitch(name), 1.2), step * track.length / 6, 0.2, 0.5 - step % 2)
    return track.in_room(1.6, 0.4)


SOUNDS = {"game": {"vault_knock": Effect(knock), "vault_dial": Effect(dial), "vault_hum": Effect(hum),
                   "vault_glint": Effect(glint)}}
