#!/usr/bin/python3
"""Makes what the game reads out of what artists author; content/README.md describes both sides.

    tools/build_content.py [TARGET [ROOT]]

ROOT is the project, or a folder like it. TARGET (build/content) gets three folders: "game" with what the game ships
with, "remote" with the bundles that it downloads and their manifest, and "backend" with what only the backend may know.
Only what has changed since the last call is made anew.
"""
import fcntl
import hashlib
import json
import os
import re
import shutil
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

TOOLS = Path(__file__).resolve().parent
ROOT = Path(sys.argv[2] if len(sys.argv) > 2 else TOOLS.parent)
CONTENT = ROOT / "content"
MATERIALS = CONTENT / "pictures/materials.svg"  # colours that all pictures may use
PLATFORM = "android"  # the desktop game downloads this platform's bundles
FONTS = Path("/usr/share/fonts/truetype")


class Fault(Exception):
    """Something authored that cannot be built."""


# ---- What becomes what ----

def find_sources():
    """Each folder that is built as one piece: its name, and its authored files by the path they get there."""
    game = {path: file for path, file in files_below(CONTENT).items()
            if "/" in path and not path.startswith(("backend/", "bundles/", "machines/"))}
    backend = files_below(CONTENT / "backend")
    sources = {"game": game, "gallery": files_below(ROOT / "tests/gallery/content"), "backend": backend}
    for folder in folders_in(CONTENT / "bundles"):
        sources[f"bundle {folder.name.lower()}"] = files_below(folder)
    for machine in folders_in(CONTENT / "machines"):
        files = files_below(machine)
        own = {MATERIALS.name: files.pop(MATERIALS.name)} if MATERIALS.name in files else {}  # for all its pictures
        for path, file in files.items():
            # The math decides wins, so players never get it. Scenes are loaded after all else, and a folder with
            # a capital, "LockedLobbyTile", without the rest.
            first, _, rest = path.partition("/")
            bundle = f"bundle {machine.name.lower()}"
            if first == "models":
                backend[f"machines/{machine.name}/{path}"] = file
            elif first == "scenes":
                sources.setdefault(f"{bundle}-scene", {})[path] = file
            elif first[0].isupper():
                sources.setdefault(f"{bundle}-{first.lower()}", dict(own))[rest] = file
            else:
                sources.setdefault(bundle, dict(own))[path] = file
    return sources


def folders_in(folder):
    return sorted(entry for entry in folder.iterdir() if entry.is_dir()) if folder.is_dir() else []


def files_below(folder):
    found = {}
    for parent, _, names in os.walk(folder):
        for name in names:
            if not name.startswith(".") and name != "README.md":
                file = Path(parent, name)
                found[file.relative_to(folder).as_posix()] = file
    return dict(sorted(found.items()))


def check_names(files):
    """The game knows a file by its kind and name alone, whatever the folders between and the case."""
    known = {}
    for path, file in files.items():
        key = path.split("/")[0], file.stem.lower()
        if key in known:
            raise Fault(f"{known[key]} and {file} have the same name")
        known[key] = file


# ---- One folder ----

def build_folder(files, target, pool, cache):
    """Draws and packs the pictures, fetches the fonts and copies the rest."""
    import pictures
    check_names(files)
    materials = [file for file in (MATERIALS, files.get(MATERIALS.name)) if file]
    made = {path: file for path, file in files.items() if not path.startswith("pictures/") and file not in materials}
    if "index/styles.json" in files:
        for font in set(re.findall(r'"font"\s*:\s*"([^"]+)"', files["index/styles.json"].read_text())):
            made[f"fonts/{font}.ttf"] = find_font(font)
    drawn = [file for path, file in files.items() if path.startswith("pictures/")]
    if drawn:
        pages = cache / "pages" / target.name
        shutil.rmtree(pages, ignore_errors=True)
        symbols = {Path(path).stem.removeprefix("Symbol_") for path in files if "/Symbol_" in path}
        made |= pictures.build(drawn, pages, cache / "drawn", materials, pool, symbols)
    synchronise(made, target)


def find_font(name):
    for file in FONTS.rglob(f"{name}.ttf"):
        return file
    raise Fault(f"content/index/styles.json: the font {name} is not installed")


def synchronise(files, target):
    for path, file in files.items():
        copy = target / path
        copy.parent.mkdir(parents=True, exist_ok=True)
        data = file.read_bytes()
        if not copy.exists() or copy.read_bytes() != data:
            copy.write_bytes(data)
    for path, file in files_below(target).items():
        if path not in files:
            file.unlink()


# ---- Bundles ----

def pack(folder):
    """A bundle is one file: what it holds, a line each with size and path, and then the files themselves."""
    files = files_below(folder)
    index = "".join(f"{file.stat().st_size} {path}\n" for path, file in files.items()).encode()
    return b"LQBUNDLE 1 %d\n" % len(index) + index + b"".join(file.read_bytes() for file in files.values())


def write_bundles(ids, packed, remote):
    """Lays the bundles out as the game asks for them, each under a name with the hash of what it holds."""
    version = json.loads((CONTENT / "texts/CDS/Config.txt").read_text())["ver"]
    base = remote / version / PLATFORM
    manifest, wanted = [], set()
    for bundle in ids:
        data = pack(packed / bundle)
        hash_ = hashlib.sha256(data).hexdigest()[:32]
        file = base / "bundles" / f"{bundle}_{hash_}" / bundle
        wanted.add(file)
        manifest.append({"Id": bundle, "Hash": hash_})
        if not file.exists():
            file.parent.mkdir(parents=True, exist_ok=True)
            file.write_bytes(data)
    for path, file in files_below(remote).items():
        if file not in wanted:
            file.unlink()
            if not any(file.parent.iterdir()):
                file.parent.rmdir()
    (base / "manifests").mkdir(parents=True, exist_ok=True)
    (base / "manifests/manifest.json").write_text(json.dumps({"ProtocolVersion": 1, "Bundles": manifest}, indent=1))


# ---- Sounds ----

def make_sounds(folder):
    """tools/make_sounds.py writes each sound into a folder called like the source that it belongs to. They are made
    anew when their tools have changed."""
    maker, stamp = TOOLS / "make_sounds.py", folder / ".made"
    tools = [maker, *sorted(TOOLS.glob("sounds/*.py"))]
    key = hashlib.sha256(b"".join(file.read_bytes() for file in tools)).hexdigest()
    if not stamp.exists() or stamp.read_text() != key:
        shutil.rmtree(folder, ignore_errors=True)
        folder.mkdir(parents=True)
        subprocess.run(["/usr/bin/python3", maker, folder], check=True)
        stamp.write_text(key)
    return files_below(folder)


# ---- Everything ----

def state_of(files):
    """Changes whenever one of the files does."""
    return [[path, str(file), file.stat().st_mtime_ns, file.stat().st_size] for path, file in files.items()]


def main():
    target = Path(sys.argv[1] if len(sys.argv) > 1 else ROOT / "build/content")
    cache = target / ".cache"
    (cache / "drawn").mkdir(parents=True, exist_ok=True)
    lock = open(cache / "lock", "w")
    fcntl.flock(lock, fcntl.LOCK_EX)  # several build folders share the content

    sources = find_sources()
    if ROOT == TOOLS.parent:
        for file in make_sounds(cache / "sounds").values():
            sources.setdefault(file.parent.name, {})[f"sounds/{file.name}"] = file
    tools = {file.name: file for file in [*sorted(TOOLS.glob("*.py")), MATERIALS] if file.exists()}
    state = json.loads(json.dumps({name: state_of(files | tools) for name, files in sources.items()}))
    saved = cache / "state.json"
    before = json.loads(saved.read_text()) if saved.exists() else {}
    if state == before:
        return

    ids = [name.partition(" ")[2] for name in sources if name.startswith("bundle ")]
    changed = [name for name in sources if state[name] != before.get(name)]
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        for name in changed:
            bundle = name.partition(" ")[2]
            if name == "backend":
                synchronise(sources[name], target / name)
            else:
                build_folder(sources[name], cache / "packed" / bundle if bundle else target / name, pool, cache)
    write_bundles(ids, cache / "packed", target / "remote")
    saved.write_text(json.dumps(state))
    print(f"content: built {', '.join(changed)}" if changed else "content: removed what is gone")


if __name__ == "__main__":
    try:
        main()
    except Fault as fault:
        sys.exit(f"content: {fault}")
