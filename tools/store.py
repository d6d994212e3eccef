"""Keeps what takes long to make under the hash of all that it is made from, as the compiler's cache does."""
import fcntl
import hashlib
import os
import time
from pathlib import Path

KEPT_FOR = 30 * 24 * 3600  # seconds since it was last of use


class Fault(Exception):
    """Something authored that cannot be built."""


def hash_of(*parts):
    """Of bytes, or of plain values such as texts, numbers and lists of them."""
    digest = hashlib.sha256()
    for part in parts:
        data = part if isinstance(part, bytes) else repr(part).encode()
        digest.update(b"%d " % len(data) + data)
    return digest.hexdigest()[:32]


class Store:
    """Orders are carried out side by side, by as many processes as there are processors."""

    def __init__(self, folder):
        from concurrent.futures import ProcessPoolExecutor
        self.folder, self.orders, self.makers = folder, {}, ProcessPoolExecutor(initializer=keep_freed_memory)
        folder.mkdir(parents=True, exist_ok=True)

    def order(self, name, make, *arguments):
        """The file that will hold the bytes of `make(*arguments)`; `wait` until it does."""
        file = self.folder / name
        if file.exists():
            file.touch()
        elif file not in self.orders:
            self.orders[file] = self.makers.submit(make_once, file, make, arguments)
        return file

    def wait(self, file):
        if file in self.orders:
            self.orders[file].result()
        return file

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.makers.shutdown(cancel_futures=True)
        for file in self.folder.iterdir() if self.orders else ():
            try:
                if file.stat().st_mtime < time.time() - KEPT_FOR:
                    file.unlink()
            except FileNotFoundError:  # another build is at work here
                pass


def keep_freed_memory():
    """Sounds and pages are computed in large arrays. To get each from the system anew takes a quarter of the time."""
    import ctypes
    trim_threshold, mmap_threshold = -1, -3
    mallopt = ctypes.CDLL(None).mallopt
    mallopt(trim_threshold, 256 << 20)
    mallopt(mmap_threshold, 32 << 20)


def make_once(file, make, arguments):
    """Of several builds that want the same, one makes it and the others wait."""
    part = file.with_suffix(".part")
    with open(part, "ab") as output:
        fcntl.flock(output, fcntl.LOCK_EX)
        if file.exists():
            part.unlink(missing_ok=True)
            return
        output.truncate(0)
        output.write(make(*arguments))
        output.flush()
        part.rename(file)


def shared_folder():
    """All working copies of a developer share one store. None: there is no place for it."""
    folder = Path(os.environ.get("XDG_CACHE_HOME") or os.path.expanduser("~/.cache"), "lantern-quay-content")
    try:
        folder.mkdir(parents=True, exist_ok=True)
    except OSError:
        return None
    return folder if os.access(folder, os.W_OK) else None
