#!/usr/bin/python3 -Xutf8
"""Builds the files that the game reads from those that artists author; content/README.md describes both.

    tools/build_content.py [TARGET [ROOT]]

ROOT is the project, or a folder like it. TARGET (build/content) gets three folders: "game" for the files that come with
the game, "remote" for the bundles that it downloads and their manifest, and "backend" for files that only the backend may
read. Only folders whose files have other contents than at the last call are built again. Drawings, pages and recordings
are kept in a store (tools/store.py), so that each is made only once.
"""
import fcntl
import hashlib
import json
import os
import re
import sys
import zlib
from functools import cache
from pathlib import Path

from store import Fault, Store, hash_of, shared_folder

os.environ["OPENBLAS_NUM_THREADS"] = "1"  # one thread per task, because every processor already has a task

TOOLS = Path(__file__).resolve().parent
ROOT = Path(sys.argv[2] if len(sys.argv) > 2 else TOOLS.parent)
CONTENT = ROOT / "content"
MATERIALS = CONTENT / "pictures/materials.svg"  # colours that all pictures may use
PLATFORM = "android"  # the desktop game downloads this platform's bundles
FONTS = Path("/usr/share/fonts/truetype")


# ---- Sources ----

def find_sources():
    """Returns each folder that is built as a whole, by its name: its authored files, by their paths in the result."""
    game = {path: file for path, file in files_below(CONTENT).items()
            if "/" in path and not path.startswith(("backend/", "bundles/", "debug/", "machines/"))}
    backend = files_below(CONTENT / "backend")
    if "index/styles.json" in game:
        backend["letters.json"] = game["index/styles.json"]  # becomes a list of the letters that all its fonts can draw
    sources = {"game": game, "gallery": files_below(ROOT / "tests/gallery/content"), "backend": backend}
    if debug := files_below(CONTENT / "debug"):
        sources["debug"] = debug  # only for the development program
    for folder in folders_in(CONTENT / "bundles"):
        sources[f"bundle {folder.name.lower()}"] = files_below(folder)
    for machine in folders_in(CONTENT / "machines"):
        files = files_below(machine)
        own = {MATERIALS.name: files.pop(MATERIALS.name)} if MATERIALS.name in files else {}  # the machine's own colours
        for path, file in files.items():
            # The models decide about wins, so players never get them. Scenes have a bundle of their own, which is
            # loaded last. A folder with a capital letter, such as "LockedLobbyTile", has one that is loaded alone.
            first, _, rest = path.partition("/")
            bundle = f"bundle {machine.name.lower()}"
            if first == "models":
                backend[f"machines/{machine.name}/{path}"] = file
            elif first == "scenes":
                sources.setdefault(f"{bundle}-scene", {})[path] = file
            elif first[0].isupper():
                sources.setdefault(f"{bundle}-{first.lower()}", dict(own))[rest] = file
                if first == "MachineTitle":  # the paytable shows it too
                    sources.setdefault(bundle, dict(own))[rest] = file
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
    """Fails if two files have the same kind and name: the game ignores the folders between, and the case."""
    known = {}
    for path, file in files.items():
        key = path.split("/")[0], Path(path).stem.lower()
        if key in known:
            raise Fault(f"{known[key]} and {file} have the same name")
        known[key] = file


# ---- Building a folder ----

def build_folders(sources, sounds, store):
    """Yields each source with the contents of its built files, by their paths. Everything is ordered from the store first,
    so that it is made side by side."""
    import fonts
    import offers
    import pictures
    import recordings
    made, drawings = {}, {}
    for name, files in sources.items():
        if name == "backend":
            letters = "letters.json" in files and fonts.shared_letters(find_fonts(files["letters.json"]).values())
            authored = {path: offers.plain(file.read_text()) for path, file in files.items()
                        if path.endswith(".json") and file == CONTENT / "backend" / path}
            if faults := [fault for path, text in authored.items() for fault in offers.faults_in(path, text, letters)]:
                raise Fault("\n".join(faults))
            drawn = {path: file for path, file in files.items() if path.startswith("pictures/")}  # single files for it
            made[name] = {path: file for path, file in files.items() if path not in drawn} | {
                f"pictures/{file.stem}.png": pictures.Drawing(file, [MATERIALS], store).file for file in drawn.values()} | {
                path: text.encode() for path, text in authored.items()}
            if letters:
                made[name]["letters.json"] = json.dumps({"drawn": letters}).encode()
            continue
        recorded = {
            f"sounds/{sound}.ogg": store.order(f"{key}.ogg", recordings.told, recordings.record, delivery, sound, module)
            for delivery, sound, module, key in sounds.get(name, ())}
        check_names(files | recorded)
        materials = [file for file in (MATERIALS, files.get(MATERIALS.name)) if file and file.exists()]
        own = {path: file for path, file in files.items() if file not in materials}
        made[name] = {path: file for path, file in own.items() if not path.startswith("pictures/")} | recorded
        drawings[name] = [pictures.Drawing(file, materials, store) for path, file in own.items() if path not in made[name]]
        if "index/styles.json" in files:
            for font, file in find_fonts(files["index/styles.json"]).items():
                key = hash_of(file.read_bytes(), (TOOLS / "fonts.py").read_bytes())
                made[name][f"fonts/{font}.ttf"] = store.order(f"{key}.ttf", fonts.with_high_figures, file)
    for name, drawn in drawings.items():
        symbols = {Path(path).stem.removeprefix("Symbol_") for path in sources[name] if "/Symbol_" in path}
        made[name] |= pictures.lay_out(drawn, symbols, name == "game", store) if drawn else {}
    for name, files in made.items():
        yield name, {path: file if isinstance(file, bytes) else store.wait(file).read_bytes()
                     for path, file in sorted(files.items())}


def find_fonts(styles):
    """Returns the file of each font that the styles name. A family without a black face has its heaviest letters in the
    bold one."""
    names = set(re.findall(r'"font"\s*:\s*"([^"]+)"', styles.read_text()))
    faces = {name: [name, name.replace("-Black", "-Bold")] for name in names}
    found = {name: next((file for face in faces[name] for file in FONTS.rglob(f"{face}.ttf")), None) for name in names}
    for name, file in found.items():
        if not file:
            raise Fault(f"{styles}: the font {name} is not installed")
    return found


def synchronise(files, target):
    """Writes the files, and a list of them, so that the game doesn't have to search the folder at each start. The list is
    missing while the files change."""
    index = target / "files.txt"
    index.unlink(missing_ok=True)
    for path, data in files.items():
        write(target / path, data)
    keep_only({target / path for path in files}, target)
    names = "".join(f"{path}\n" for path in files).encode()
    write(index, b"%08x\n" % zlib.crc32(names) + names)


def write(file, data):
    """Replaces the file in one step, so that a running game never reads half of it."""
    if file.exists() and file.read_bytes() == data:
        return
    file.parent.mkdir(parents=True, exist_ok=True)
    part = file.with_name(f".{file.name}")
    part.write_bytes(data)
    part.rename(file)


def keep_only(wanted, folder):
    for file in files_below(folder).values():
        if file not in wanted:
            file.unlink()
            if not any(file.parent.iterdir()):
                file.parent.rmdir()


# ---- Bundles ----

class Remote:
    """The folder with the bundles that the game downloads. The name of each bundle contains the hash of its content."""

    def __init__(self, folder):
        self.folder = folder
        self.base = folder / json.loads((CONTENT / "texts/CDS/Config.txt").read_text())["ver"] / PLATFORM

    def file_of(self, bundle, hash_):
        return self.base / "bundles" / f"{bundle}_{hash_}" / bundle

    def add(self, bundle, files):
        """Writes a bundle: a single file, which begins with a line for each of its files, with size and path, and then has
        the files themselves."""
        index = "".join(f"{len(data)} {path}\n" for path, data in files.items()).encode()
        data = b"LQBUNDLE 1 %d\n" % len(index) + index + b"".join(files.values())
        hash_ = hashlib.sha256(data).hexdigest()[:32]
        write(self.file_of(bundle, hash_), data)
        return hash_

    def publish(self, hashes):
        manifest = self.base / "manifests/manifest.json"
        bundles = [{"Id": bundle, "Hash": hash_} for bundle, hash_ in hashes.items()]
        write(manifest, json.dumps({"ProtocolVersion": 1, "Bundles": bundles}, indent=1).encode())
        keep_only({manifest, *(self.file_of(*bundle) for bundle in hashes.items())}, self.folder)


# ---- The whole build ----

@cache
def hash_of_file(file):
    return hash_of(file.read_bytes())


def hash_of_files(files):
    return hash_of([(path, hash_of_file(file)) for path, file in files.items()])


def find_sounds(before):
    """Returns the sounds of each source. The modules are only loaded if one of them has changed."""
    folder = ROOT / "tools/sounds"
    modules = {path: file for path, file in files_below(folder).items() if path.endswith(".py")}
    key = hash_of_files(modules | {"": TOOLS / "recordings.py"})
    if key == before.get("key"):
        return before
    import recordings
    sounds = {}
    for sound in recordings.find(folder):
        sounds.setdefault("game" if sound[0] == "game" else f"bundle {sound[0].lower()}", []).append(sound)
    return {"key": key, "of": sounds}


def main():
    target = Path(sys.argv[1] if len(sys.argv) > 1 else ROOT / "build/content")
    notes = target / ".cache"
    notes.mkdir(parents=True, exist_ok=True)
    lock = open(notes / "lock", "w")
    fcntl.flock(lock, fcntl.LOCK_EX)  # several build folders share the content
    sys.path.insert(0, str(ROOT / "tools"))  # the modules of the sounds are imported from here
    sys.dont_write_bytecode = True  # a changed module could have the same time and size as its bytecode

    saved = notes / "built.json"
    before = json.loads(saved.read_text()) if saved.exists() else {"sounds": {}, "keys": {}, "hashes": {}}
    sounds = find_sounds(before["sounds"])
    sources = {name: {} for name in sounds["of"]} | find_sources()
    tools = hash_of_files({file.name: file for file in [*sorted(TOOLS.glob("*.py")), TOOLS / "figures.conf", MATERIALS] if file.exists()})
    keys = {name: hash_of(tools, hash_of_files(files), sounds["of"].get(name)) for name, files in sources.items()}
    remote = Remote(target / "remote")
    hashes = {bundle: before["hashes"].get(bundle) for name in sorted(sources) if (bundle := name.partition(" ")[2])}

    def is_built(name):
        bundle = name.partition(" ")[2]
        result = remote.file_of(bundle, hashes[bundle]) if bundle else target / name
        return keys[name] == before["keys"].get(name) and (result.exists() or not sources[name] and not bundle)

    changed = {name: files for name, files in sources.items() if not is_built(name)}
    if changed:
        # If this build fails halfway, any of the changed folders may be new already, so their keys are forgotten.
        write(saved, json.dumps(before | {"keys": {name: keys[name] for name in keys.keys() - changed}}).encode())
        with Store(ROOT == TOOLS.parent and shared_folder() or notes / "store") as store:
            for name, files in build_folders(changed, sounds["of"], store):
                if bundle := name.partition(" ")[2]:
                    hashes[bundle] = remote.add(bundle, files)
                else:
                    synchronise(files, target / name)
            built = ", ".join(changed) if len(changed) < 8 else f"{len(changed)} folders"
            print(f"content: built {built}; new drawings, pages and sounds: {len(store.orders)}")
    remote.publish(hashes)
    write(saved, json.dumps({"sounds": sounds, "keys": keys, "hashes": hashes}).encode())


if __name__ == "__main__":
    try:
        main()
    except Fault as fault:
        sys.exit(f"content: {fault}")
