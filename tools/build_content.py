#!/usr/bin/python3
"""Makes what the game reads out of what artists author: pictures are drawn and packed on pages.

    tools/build_content.py SOURCE TARGET
"""
import json, os, re, shutil, subprocess, sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from PIL import Image

PAGE = 2048        # a power of two, so that texture coordinates come out exact
ALONE = 1280 * 600  # a picture as large as the screen has a page of its own
FONTS = {"Vollkorn-Black": "/usr/share/fonts/truetype/vollkorn/Vollkorn-Black.ttf",
         "Lato-Bold": "/usr/share/fonts/truetype/lato/Lato-Bold.ttf"}


def draw(svg, png):
    if not png.exists() or png.stat().st_mtime < svg.stat().st_mtime:
        subprocess.run(["rsvg-convert", str(svg), "-o", str(png)], check=True)
    return png


def pack(pictures, target):
    """Places the pictures in rows, the highest first, and writes the pages with their index."""
    pages, index = {}, {}
    open_pages = []  # [image, x, y, height of the row]
    for name, (png, slice_) in sorted(pictures.items(), key=lambda p: -Image.open(p[1][0]).height):
        image = Image.open(png).convert("RGBA")
        w, h = image.size
        entry = {"slice": slice_} if slice_ else {}
        if w * h >= ALONE:
            opaque = image.getchannel("A").getextrema()[0] == 255
            page = f"alone-{name}"
            image.save(target / "pages" / f"{page}.png")
            pages[page] = {"opaque": opaque}
            index[name] = {"page": page, "at": [0, 0, w, h], **entry}
            continue
        for number, page in enumerate(open_pages):
            if page[1] + w > PAGE:
                if page[2] + page[3] + h + 2 > PAGE:
                    continue
                page[1], page[2], page[3] = 0, page[2] + page[3] + 2, 0
            if page[2] + h <= PAGE:
                break
        else:
            number, page = len(open_pages), [Image.new("RGBA", (PAGE, PAGE)), 0, 0, 0]
            open_pages.append(page)
        page[0].paste(image, (page[1], page[2]))
        index[name] = {"page": f"page{number}", "at": [page[1], page[2], w, h], **entry}
        page[1] += w + 2
        page[3] = max(page[3], h)
    for number, page in enumerate(open_pages):
        page[0].save(target / "pages" / f"page{number}.png", compress_level=1)
        pages[f"page{number}"] = {"opaque": False}
    (target / "index").mkdir(exist_ok=True)
    (target / "index" / "pictures.json").write_text(json.dumps({"pages": pages, "pictures": index}))


def main():
    source, target = Path(sys.argv[1]), Path(sys.argv[2])
    cache = target.parent / "drawn"
    cache.mkdir(parents=True, exist_ok=True)
    (target / "pages").mkdir(parents=True, exist_ok=True)
    for kind in ("templates", "scenes", "animators", "data", "index"):
        if (source / kind).is_dir():
            shutil.copytree(source / kind, target / kind, dirs_exist_ok=True)
    (target / "fonts").mkdir(exist_ok=True)
    for name, file in FONTS.items():
        shutil.copy(file, target / "fonts" / f"{name}.ttf")
    svgs = sorted((source / "pictures").rglob("*.svg"))
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        pngs = list(pool.map(lambda svg: draw(svg, cache / f"{svg.stem}.png"), svgs))
    slices = [re.search(r'data-slice="(\d+)"', svg.read_text()) for svg in svgs]
    pack({svg.stem: (png, int(s[1]) if s else 0) for svg, png, s in zip(svgs, pngs, slices)}, target)


main()
