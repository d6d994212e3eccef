"""Draws pictures and packs them on atlas pages, as the engine's renderer wants them."""
import io
import json
import re
import subprocess
from functools import cache
from pathlib import Path
from xml.etree import ElementTree

import numpy
from PIL import Image

from store import Fault, hash_of

# A page's sides are powers of two, so that texture coordinates come out exact. A large picture has a page of its own.
# A machine is shown as a whole, so there only one as large as the screen does; of all others few are seen at once.
PAGE, ALONE = 1024, 128 * 128
MACHINE_PAGE, MACHINE_ALONE = 2048, 1280 * 600
MARGIN = 1          # around each picture its edge is repeated: scaled art never takes in its neighbour
TOOL = hash_of(Path(__file__).read_bytes())

ElementTree.register_namespace("", "http://www.w3.org/2000/svg")


# ---- Drawing ----

class Drawing:
    """A picture is drawn once for all times that its source, and the materials that it uses, stay the same."""

    def __init__(self, source, materials, store):
        self.name, self.notes = source.stem, {}
        if source.suffix != ".svg":
            self.file = store.order(f"{hash_of(source.read_bytes())}.png", source.read_bytes)
            return
        svg = with_materials(source.read_text(), materials)
        head = re.search(r"<svg[^>]*>|$", svg)[0]
        self.notes = {note: float(text) for note, text in re.findall(r'data-(slice|scale|alone)="([\d.]+)"', head)}
        self.file = store.order(f"{hash_of(svg)}.png", draw, source, svg, self.notes.get("scale", 1))


def draw(source, svg, scale):
    drawing = subprocess.run(["rsvg-convert", "-z", str(scale)], input=svg.encode(), capture_output=True)
    if drawing.returncode:
        raise Fault(f"{source}: {drawing.stderr.decode().strip()}")
    return drawing.stdout


def with_materials(svg, materials):
    """A picture names shared colours and shapes as "materials.svg#brass"; it gets them copied in, with those that
    they name in turn."""
    if "materials.svg#" not in svg:
        return svg
    shared = [material for file in materials for material in materials_in(file)]
    wanted, known = names_in(svg), None
    while wanted != known:
        known = set(wanted)
        used = [text for ids, text in shared if not ids or ids & known]
        wanted |= names_in("".join(used))
    head, _, tail = svg.replace("materials.svg#", "#").rpartition("</svg>")
    return f"{head}<defs>{''.join(used)}</defs></svg>{tail}"


def names_in(svg):
    return set(re.findall(r"#([\w.-]+)", svg))


@cache
def materials_in(file):
    """Each with the names that it defines."""
    try:
        root = ElementTree.parse(file).getroot()
    except ElementTree.ParseError as fault:
        raise Fault(f"{file}: {fault}") from None
    return [({part.get("id") for part in material.iter()} - {None}, ElementTree.tostring(material, "unicode").strip())
            for definitions in root.findall("{*}defs") for material in definitions]


# ---- Pages ----

def lay_out(drawings, symbols, is_always_there, store):
    """Answers the pages, and the index of what lies on them, by their path in the game's content."""
    page_side, alone = (MACHINE_PAGE, MACHINE_ALONE) if symbols else (PAGE, ALONE)
    pictures, pieces, pages, small = {}, {}, {}, []
    for drawing in drawings:
        with Image.open(store.wait(drawing.file)) as image:
            width, height = image.size
        for is_moving in (False, True) if drawing.name in symbols else (False,):
            name = drawing.name + "-moving" * is_moving
            pieces[name] = drawing.file, is_moving
            pictures[name] = {"at": [0, 0, width, height], **drawing.notes}
            if width * height < alone and "alone" not in drawing.notes:
                small.append((name, width + 2 * MARGIN, height + 2 * MARGIN))
            else:
                pages[f"alone-{name}"] = (width, height), [(name, 0, 0)]
    for number, (side, placed) in enumerate(place(small, page_side)):
        height = max(y + pictures[name]["at"][3] + 2 * MARGIN for name, _, y in placed)
        pages[f"page{number}"] = (side, power_of_two(height)), [(name, x + MARGIN, y + MARGIN) for name, x, y in placed]

    made, index = {}, {}
    for page, (size, placed) in sorted(pages.items()):
        for name, x, y in placed:
            pictures[name]["page"] = page
            pictures[name]["at"][:2] = x, y
        laid = [(*pieces[name], x, y) for name, x, y in placed]
        key = hash_of(TOOL, size, [(file.name, *how) for file, *how in laid])
        made[f"pages/{page}.png"] = store.order(f"{key}.png", paint, size, laid)
        index[page] = {"opaque": page.startswith("alone-") and is_opaque(laid[0][0])}
    index = {"pages": index, "pictures": dict(sorted(pictures.items()))}
    if is_always_there:
        index["waitsToBeSeen"] = True  # else its pages are decoded as soon as somebody asks for one of its pictures
    return made | {"index/pictures.json": json.dumps(index, indent=1).encode()}


def is_opaque(file):
    with Image.open(file) as image:
        return image.mode == "RGB" or image.convert("RGBA").getchannel("A").getextrema()[0] == 255


def paint(size, laid):
    page = Image.new("RGBA", size)
    for file, is_moving, x, y in laid:
        image = Image.open(file).convert("RGBA")
        page.paste(Image.fromarray(with_margin(in_motion(image) if is_moving else image)), (x - MARGIN, y - MARGIN))
    png = io.BytesIO()
    page.save(png, "PNG", compress_level=3)  # a tenth larger than the usual, in half the time
    return png.getvalue()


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
    whole = pixels.view("<u4")[..., 0]  # a number for each pixel, its opacity in the highest byte
    for turned in () if whole.all() else (whole, whole[:, ::-1], whole.T, whole[::-1].T):
        last = numpy.maximum.accumulate(numpy.where(turned, numpy.arange(turned.shape[1]), 0), axis=1)
        turned |= numpy.take_along_axis(turned, last, axis=1) & 0xffffff
    return numpy.pad(pixels, ((MARGIN, MARGIN), (MARGIN, MARGIN), (0, 0)), "edge")


def power_of_two(size):
    return 1 << max(size - 1, 1).bit_length()


def place(images, largest):
    """Places the highest first, in rows; answers each page's width with what lies on it, and where."""
    images = sorted(images, key=lambda named: (-named[2], -named[1], named[0]))
    if not images:
        return []
    side = power_of_two(max(max(size) for _, *size in images))
    while side < largest and len(rows(images, side)) > 1:
        side *= 2
    return [(side, page) for page in rows(images, side)]


def rows(images, side):
    pages = []  # [what is placed, rows with their y, height and free x]
    for name, width, height in images:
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
        placed.append((name, row[2], row[0]))
        row[2] += width
    return [placed for placed, _ in pages]
