"""Draws pictures and packs them on atlas pages, in the form that the engine's renderer needs."""
import io
import json
import os
import re
import subprocess
from functools import cache
from pathlib import Path
from xml.etree import ElementTree

import numpy
from PIL import Image

from store import Fault, hash_of

# Sides of pages are powers of two, so that texture coordinates are exact. Pictures with at least ALONE pixels get their
# own page. A machine is shown as a whole, so only pictures as large as the screen do there; of all other pictures few are
# seen at once.
PAGE, ALONE = 1024, 128 * 128
MACHINE_PAGE, MACHINE_ALONE = 2048, 1280 * 600
MARGIN = 1          # pixels around each picture that repeat its edge, so that scaling never mixes in its neighbour
TOOL = hash_of(Path(__file__).read_bytes())
FIGURES = Path(__file__).with_name("figures.conf")

ElementTree.register_namespace("", "http://www.w3.org/2000/svg")


# ---- Drawing ----

class Drawing:
    """A picture that is drawn from its source. It is drawn again only if the source or its materials change."""

    def __init__(self, source, materials, store):
        self.name, self.notes = source.stem, {}
        if source.suffix != ".svg":
            self.file = store.order(f"{hash_of(source.read_bytes())}.png", source.read_bytes)
            return
        svg = source.read_text()
        for path in set(re.findall(r"[\w./]+/materials\.svg(?=#)", svg)):  # those of another folder
            materials, svg = [*materials, source.parent / path], svg.replace(path, "materials.svg")
        svg = with_materials(svg, materials)
        head = re.search(r"<svg[^>]*>|$", svg)[0]
        self.notes = {note: float(text) for note, text in re.findall(r'data-(slice|scale|alone)="([\d.]+)"', head)}
        key = hash_of(svg, FIGURES.read_bytes()) if "<text" in svg else hash_of(svg)
        self.file = store.order(f"{key}.png", draw, source, svg, self.notes.get("scale", 1))


def draw(source, svg, scale):
    check_names(source, svg)
    drawing = subprocess.run(["rsvg-convert", "-z", str(scale)], input=svg.encode(), capture_output=True,
                             env=os.environ | {"FONTCONFIG_FILE": str(FIGURES)})
    if drawing.returncode:
        raise Fault(f"{source}: {drawing.stderr.decode().strip()}")
    return drawing.stdout


def check_names(source, svg):
    """The drawing program leaves out whatever refers to a missing filter, colour or shape, and says nothing."""
    there = set(re.findall(r'\bid="([^"]+)"', svg))
    for field, link, name in re.findall(r'(?:([\w-]+)[=:]\s*"?url\(|(href)=")#([\w.-]+)', svg):
        if name not in there:
            raise Fault(f'{source}: {field or link}: nothing is called "{name}"')


def with_materials(svg, materials):
    """A picture refers to shared colours and shapes as "materials.svg#brass". This copies them into the picture, together
    with those that they refer to themselves."""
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
    """Returns the elements of a materials file, by the names that they define."""
    try:
        root = ElementTree.parse(file).getroot()
    except (OSError, ElementTree.ParseError) as fault:
        raise Fault(f"{file}: {fault}") from None
    return [({part.get("id") for part in material.iter()} - {None}, ElementTree.tostring(material, "unicode").strip())
            for definitions in root.findall("{*}defs") for material in definitions]


# ---- Pages ----

def lay_out(drawings, symbols, is_always_there, store):
    """Returns the pages and their index, by their paths in the game's content."""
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
    page.save(png, "PNG", compress_level=3)  # half the time of the default, for files that are a tenth larger
    return png.getvalue()


def in_motion(image):
    """Blurs a reel symbol for a spinning reel: each pixel is spread over a quarter of the height."""
    pixels = numpy.asarray(image.convert("RGBa"), numpy.float32)
    reach = len(pixels) // 8
    sums = numpy.pad(pixels, ((reach + 1, reach), (0, 0), (0, 0))).cumsum(axis=0)
    smeared = (sums[2 * reach + 1:] - sums[:-2 * reach - 1]) / (2 * reach + 1)
    return Image.fromarray(smeared.round().astype(numpy.uint8), "RGBa").convert("RGBA")


def with_margin(image):
    """Adds the margin. Transparent pixels get the colours of their neighbours, because scaling would mix in black."""
    pixels = numpy.asarray(image).copy()
    whole = pixels.view("<u4")[..., 0]  # a number for each pixel, with its opacity in the highest byte
    for turned in () if whole.all() else (whole, whole[:, ::-1], whole.T, whole[::-1].T):
        last = numpy.maximum.accumulate(numpy.where(turned, numpy.arange(turned.shape[1]), 0), axis=1)
        turned |= numpy.take_along_axis(turned, last, axis=1) & 0xffffff
    return numpy.pad(pixels, ((MARGIN, MARGIN), (MARGIN, MARGIN), (0, 0)), "edge")


def power_of_two(size):
    return 1 << max(size - 1, 1).bit_length()


def place(images, largest):
    """Places images in rows, the highest first. Returns the width of each page, and the images on it with their places."""
    images = sorted(images, key=lambda named: (-named[2], -named[1], named[0]))
    if not images:
        return []
    side = power_of_two(max(max(size) for _, *size in images))
    while side < largest and len(rows(images, side)) > 1:
        side *= 2
    return [(side, page) for page in rows(images, side)]


def rows(images, side):
    pages = []  # for each page: [its images, its rows with their y, height and free x]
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
