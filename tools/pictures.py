"""Draws pictures and packs them on atlas pages, as the engine's renderer wants them."""
import hashlib
import json
import re
import subprocess

import numpy
from PIL import Image

PAGE = 2048         # a page's sides are powers of two, so that texture coordinates come out exact
ALONE = 1280 * 600  # a picture as large as the screen has a page of its own
MARGIN = 1          # around each picture its edge is repeated: scaled art never takes in its neighbour


def build(sources, target, cache, materials, pool, symbols=()):
    """Answers the files that are made, by their path in the game's content."""
    target.mkdir(parents=True)
    sources = [source for source in sources if source not in materials]
    images = [(source.stem, head_of(source), image)
              for source, image in zip(sources, pool.map(lambda source: draw(source, cache, materials), sources))]
    images += [(f"{name}-moving", head, in_motion(image)) for name, head, image in images if name in symbols]
    pictures, pages = {}, {}
    small = []
    for name, head, image in images:
        width, height = image.size
        pixels = with_margin(image)
        notes = dict(re.findall(r'data-(slice|scale)="([\d.]+)"', head))
        pictures[name] = {"at": [0, 0, width, height], **{note: float(text) for note, text in notes.items()}}
        if width * height < ALONE:
            small.append((name, pixels))
            continue
        page = pictures[name]["page"] = f"alone-{name}"
        pages[page] = pixels[MARGIN:-MARGIN, MARGIN:-MARGIN]
    for number, (side, placed) in enumerate(place(small)):
        height = max(y + image.shape[0] for _, image, _, y in placed)
        page = numpy.zeros((power_of_two(height), side, 4), numpy.uint8)
        for name, image, x, y in placed:
            page[y:y + image.shape[0], x:x + image.shape[1]] = image
            pictures[name]["page"] = f"page{number}"
            pictures[name]["at"][:2] = [x + MARGIN, y + MARGIN]
        pages[f"page{number}"] = page

    made = {f"pages/{name}.png": target / f"{name}.png" for name in pages}
    list(pool.map(lambda name: Image.fromarray(pages[name]).save(target / f"{name}.png", compress_level=6), pages))
    made["index/pictures.json"] = target / "pictures.json"
    made["index/pictures.json"].write_text(json.dumps({
        "pages": {name: {"opaque": bool(page[..., 3].min() == 255)} for name, page in sorted(pages.items())},
        "pictures": dict(sorted(pictures.items()))}, indent=1))
    return made


def head_of(source):
    return re.search(r"<svg[^>]*>", source.read_text())[0] if source.suffix == ".svg" else ""


def draw(source, cache, materials):
    """A picture is drawn once for all times that its source stays the same."""
    if source.suffix != ".svg":
        return Image.open(source).convert("RGBA")
    svg = with_materials(source.read_text(), materials)
    png = cache / f"{source.stem}-{hashlib.sha256(svg.encode()).hexdigest()[:16]}.png"
    if not png.exists():
        scale = re.search(r'data-scale="([\d.]+)"', head_of(source))
        drawing = subprocess.run(["rsvg-convert", "-z", scale[1] if scale else "1"],
                                 input=svg.encode(), capture_output=True)
        if drawing.returncode:
            raise SystemExit(f"content: {source}: {drawing.stderr.decode().strip()}")
        part = png.with_suffix(".part")
        part.write_bytes(drawing.stdout)
        part.rename(png)
    return Image.open(png).convert("RGBA")


def with_materials(svg, materials):
    """A picture names shared colours and shapes as "materials.svg#brass"; it gets them copied in."""
    name = materials[0].name
    if name not in svg:
        return svg
    shared = "".join(text[text.index("<defs>"):text.rindex("</svg>")] for text in (file.read_text() for file in materials))
    return svg.replace(f"{name}#", "#").replace("</svg>", f"{shared}</svg>")


def in_motion(image):
    """A reel symbol as it rushes past: each pixel is smeared over a quarter of the height."""
    pixels = numpy.asarray(image.convert("RGBa"), numpy.float32)
    reach = len(pixels) // 8
    sums = numpy.pad(pixels, ((reach + 1, reach), (0, 0), (0, 0))).cumsum(axis=0)
    smeared = (sums[2 * reach + 1:] - sums[:-2 * reach - 1]) / (2 * reach + 1)
    return Image.fromarray(smeared.round().astype(numpy.uint8), "RGBa").convert("RGBA")


def with_margin(image):
    """Under what is transparent lie the colours of what is next to it: else scaling mixes in black there."""
    pixels = numpy.asarray(image).copy()
    for turned in (pixels, pixels[:, ::-1], pixels.transpose(1, 0, 2), pixels[::-1].transpose(1, 0, 2)):
        seen = turned.any(axis=2)
        last = numpy.maximum.accumulate(numpy.where(seen, numpy.arange(seen.shape[1]), 0), axis=1)
        turned[..., :3] = numpy.take_along_axis(turned[..., :3], last[..., None], axis=1)
    return numpy.pad(pixels, ((MARGIN, MARGIN), (MARGIN, MARGIN), (0, 0)), "edge")


def power_of_two(size):
    return 1 << max(size - 1, 1).bit_length()


def place(images):
    """Places the highest first, in rows; answers each page's width with what lies on it, and where."""
    images = sorted(images, key=lambda named: (-named[1].shape[0], -named[1].shape[1], named[0]))
    if not images:
        return []
    side = power_of_two(max(max(image.shape[:2]) for _, image in images))
    while side < PAGE and len(rows(images, side)) > 1:
        side *= 2
    return [(side, page) for page in rows(images, side)]


def rows(images, side):
    pages = []  # [what is placed, rows with their y, height and free x]
    for name, image in images:
        height, width = image.shape[:2]
        for placed, page_rows in pages:
            row = next((row for row in page_rows if row[2] + width <= side), None)
            bottom = page_rows[-1][0] + page_rows[-1][1]
            if not row and bottom + height <= side:
                row = [bottom, height, 0]
                page_rows.append(row)
            if row:
                break
        else:
            row, placed = [0, height, 0], []
            pages.append((placed, [row]))
        placed.append((name, image, row[2], row[0]))
        row[2] += width
    return [placed for placed, _ in pages]
