"""Finds the sounds that the modules in tools/sounds/ define, and records them.

A module has a table SOUNDS with the sounds for "game" or for a bundle, by its name. The same code always makes the same
files.
"""
import importlib
import subprocess
import traceback
from functools import partial
from types import CodeType, FunctionType, ModuleType

from store import Fault, hash_of


def find(folder):
    """Returns all sounds: the bundle of each (or "game"), its name, its module, and the hash of everything that it uses."""
    found = []
    for file in sorted(folder.rglob("*.py")):
        module = ".".join(file.relative_to(folder.parent).with_suffix("").parts)
        for delivery, sounds in getattr(told(importlib.import_module, module), "SOUNDS", {}).items():
            for name, sound in sounds.items():
                found.append([delivery, name, module, hash_of(score_of((record, sound), {}))])
    return found


def record(delivery, name, module):
    samples, rate = importlib.import_module(module).SOUNDS[delivery][name].recorded()
    return subprocess.run(["oggenc", "--quiet", "--serial", "1", "--quality", "4", "--raw", "--raw-rate", str(rate),
                           "--raw-chan", "2", "--output", "-", "-"],
                          input=(samples * 32767).astype("<i2").tobytes(), stdout=subprocess.PIPE, check=True).stdout


def told(work, *arguments):
    """Does some work for a module, which comes last. A note or chord that there isn't is told with the module's line."""
    try:
        return work(*arguments)
    except (LookupError, ValueError) as error:
        file = f"tools/{arguments[-1].replace('.', '/')}.py"
        frames = traceback.extract_tb(error.__traceback__)
        *_, line = 1, *(frame.lineno for frame in frames if frame.filename.endswith(file))
        raise Fault(f"{file}:{line}: there is no {error}" if isinstance(error, KeyError) else f"{file}:{line}: {error}")


def score_of(value, seen):
    """Describes a value with all the code, notes and numbers that it uses. With this, a sound is recorded again if its tune
    or one of its instruments changes, but not if a comment or another sound in the same file does."""
    value = getattr(value, "__wrapped__", value)  # an instrument with a cache for its notes
    if isinstance(value, (FunctionType, type)):
        if value is not record and not value.__module__.startswith("sounds."):
            return value.__module__, value.__qualname__
        if value in seen:
            return "again", seen[value]
        seen[value] = len(seen)
    match value:
        case FunctionType():
            names = [name for name in names_in(value.__code__) if name in value.__globals__]
            parts = [value.__code__, value.__defaults__, value.__kwdefaults__,
                     [cell.cell_contents for cell in value.__closure__ or ()], [value.__globals__[name] for name in names]]
        case CodeType():
            parts = [value.co_code, value.co_consts, value.co_names, value.co_varnames]
        case type():
            parts = [value.__bases__, {name: member for name, member in vars(value).items()
                                       if callable(member) or not name.startswith("__")}]
        case partial():
            parts = [type(value), value.func, value.args, value.keywords, vars(value)]
        case property():
            parts = [value.fget]
        case ModuleType() if value.__name__.startswith("sounds."):
            raise Fault(f"import what you need from {value.__name__}, not the module itself")
        case ModuleType():
            return value.__name__
        case dict():
            parts = value.items()
        case set() | frozenset():
            parts = sorted(value, key=repr)
        case list() | tuple():
            parts = value
        case _:
            return hash_of(value.tobytes()) if hasattr(value, "tobytes") else repr(value)
    return [score_of(part, seen) for part in parts]


def names_in(code):
    yield from code.co_names
    for constant in code.co_consts:
        if isinstance(constant, CodeType):
            yield from names_in(constant)
