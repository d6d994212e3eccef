#!/usr/bin/python3
"""Plays all sounds of the game and records them as FOLDER/SOURCE/NAME.ogg: tools/make_sounds.py FOLDER [NAME...]

SOURCE is what a sound is delivered with: the game, or one of its bundles. The instruments, the music and the effects
are in tools/sounds/. Nothing is left to chance: the same code makes the same files.
"""
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from functools import partial
from pathlib import Path

from sounds import effects, krakens_vault, music, smugglers_cove
from sounds.instruments import kalimba, mandolin
from sounds.studio import RATE

MUSIC = {  # what takes longest comes first
    "bundle harbourlights/harbour_festival": partial(music.harbour_hornpipe, tempo=132, steps=2, full=True),
    "bundle harbourlights/harbour_hornpipe": music.harbour_hornpipe,
    "bundle harbourlights/harbour_night": music.harbour_night,
    "bundle smugglerscove/cove_hideout": partial(smugglers_cove.jig, tempo=372, full=True),
    "bundle smugglerscove/cove_jig": smugglers_cove.jig,
    "bundle smugglerscove/cove_low_water": smugglers_cove.low_water,
    "bundle pearldivers/pearl_treasure": partial(music.pearl_dive, tempo=126, steps=2, full=True),
    "bundle pearldivers/pearl_dive": music.pearl_dive,
    "bundle pearldivers/pearl_lagoon": music.pearl_lagoon,
    "bundle krakensvault/kraken_hoard": partial(krakens_vault.shanty, tempo=312, full=True),
    "bundle krakensvault/kraken_shanty": krakens_vault.shanty,
    "bundle krakensvault/kraken_abyss": krakens_vault.abyss,
    "game/lobby_waltz": music.lobby_waltz,
}
EFFECTS = {
    "game/button_press": effects.button_press,
    "game/button_release": effects.button_release,
    "game/toggle": effects.toggle,
    "game/board_in": partial(effects.board, rises=True),
    "game/board_out": partial(effects.board, rises=False),
    "game/coin": effects.one_coin,
    "game/coin_shower": effects.coin_shower,
    "game/counting": effects.counting,
    "game/win_small": effects.win_small,
    "game/win_medium": effects.win_medium,
    "game/level_up": effects.level_up,

    "bundle audio-machine/spin_start": effects.spin_start,
    **{f"bundle audio-machine/reel_stop_{number + 1}": partial(effects.reel_stop, number) for number in range(5)},
    "bundle audio-machine/anticipation": effects.anticipation,
    **{f"bundle audio-machine/scatter_{number + 1}": partial(effects.scatter, number) for number in range(3)},
    "bundle audio-machine/free_spins": effects.free_spins,
    "bundle audio-machine/win_big": effects.win_big,

    "bundle harbourlights/harbour_welcome": partial(effects.welcome, "D4 A4 D5 F#5 A5 D6", mandolin),
    "bundle smugglerscove/cove_welcome": smugglers_cove.welcome,
    "bundle pearldivers/pearl_welcome": partial(effects.welcome, "C4 G4 B4 E5 F#5 B5", kalimba),
    "bundle krakensvault/kraken_welcome": krakens_vault.welcome,
}
SOUNDS = MUSIC | EFFECTS


def record(name, folder):
    # The sounds of one kind are equally loud; the game's audio events set them apart.
    samples = SOUNDS[name]().mastered(-20 if name in MUSIC else -17)
    file = folder / f"{name}.ogg"
    file.parent.mkdir(exist_ok=True)
    subprocess.run(["oggenc", "--quiet", "--serial", "1", "--quality", "5", "--raw", "--raw-rate", str(RATE),
                    "--raw-chan", "2", "--output", file, "-"],
                   input=(samples * 32767).astype("<i2").tobytes(), check=True)


if __name__ == "__main__":
    target, *names = sys.argv[1:]
    with ProcessPoolExecutor() as players:
        list(players.map(record, names or SOUNDS, [Path(target)] * len(SOUNDS)))
