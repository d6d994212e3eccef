"""Keeps files that take long to make, under the hash of everything that they are made from, like a compiler cache."""
import fcntl
import hashlib
import os
import time
from pathlib import Path

KEPT_FOR = 30 * 24 * 3600  # seconds since the file was last used


class Fault(Exception):
    """Raised for authored files that cannot be built."""


def hash_of(*parts):
    """The hash of bytes, or of plain values such as texts, numbers and lists of them."""
    digest = hashlib.sha256()
    for part in parts:
        data = part if isinstance(part, bytes) else repr(part).encode()
        digest.update(b"%d " % len(data) + data)
    return digest.hexdigest()[:32]


class Store:
    """Makes the ordered files in parallel, with one process for each processor."""

    def __init__(self, folder):
        from concurrent.futures import ProcessPoolExecutor
        self.folder, self.orders, self.makers = folder, {}, ProcessPoolExecutor(initializer=keep_freed_memory)
        folder.mkdir(parents=True, exist_ok=True)

    def order(self, name, make, *arguments):
        """Returns the path of a file for the bytes of `make(*arguments)`. Call `wait` before reading it."""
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
            except FileNotFoundError:  # another build has deleted it
                pass


def keep_freed_memory():
    """Keeps freed memory in the process. Sounds and pages need large arrays, and getting each of them from the system again
    would take a quarter of the time."""
    import ctypes
    trim_threshold, mmap_threshold = -1, -3
    mallopt = ctypes.CDLL(None).mallopt
    mallopt(trim_threshold, 256 << 20)
    mallopt(mmap_threshold, 32 << 20)


def make_once(file, make, arguments):
    """If several builds need the same file, one of them makes it and the others wait."""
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
    """The store that all working copies of a developer share. None if it cannot be created."""
    folder = Path(os.environ.get("XDG_CACHE_HOME") or os.path.expanduser("~/.cache"), "lantern-quay-content")
    try:
        folder.mkdir(parents=True, exist_ok=True)
    except OSError:
        return None
    return folder if os.access(folder, os.W_OK) else None
