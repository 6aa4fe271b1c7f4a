"""Drawings (SVG) become pictures (PNG)."""

import hashlib
import itertools
import os
import re
import struct
import subprocess
import tempfile
import zlib
from functools import cache
from pathlib import Path

from packing.files import ContentError, read_json, read_text, write_file

SLICE_LIST = "slices.json"
RENDER_CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "orvane-build" / "renders"
# Pixels as they are, without PNG's filters: smaller for flat drawings, and decoded faster by a third.
SQUEEZE = ["optipng", "-quiet", "-f0", "-zc9", "-zm9", "-zs0"]

SIDES = ("width", "height")
RGBA = 6
PLACED_PICTURE = re.compile(r'<image\s[^>]*?href="([^":]+\.svg)"[^>]*(?:/>|>\s*</image>)')


def attributes_of(tag):
    return dict(re.findall(r'([\w:-]+)="([^"]*)"', tag))


def split_svg(svg):
    """The attributes of the root element, with a viewBox, and all that is inside it."""
    root = re.search(r"<svg\b[^>]*>", svg)
    if not root or "</svg>" not in svg:
        raise ValueError("<svg> or </svg> is missing")
    attributes = attributes_of(root[0])
    attributes.setdefault("viewBox", " ".join(["0 0", *(attributes.get(side, "") for side in SIDES)]).replace("px", ""))
    return attributes, svg[root.end() : svg.rindex("</svg>")]


def frame_of(attributes):
    """Left, top, width and height of what the drawing shows."""
    return [float(number) for number in re.split(r"[\s,]+", attributes["viewBox"].strip())]


def pixels_of(attributes):
    given = [attributes.get(side, "%").removesuffix("px") for side in SIDES]
    return [own if size.endswith("%") else float(size) for size, own in zip(given, frame_of(attributes)[2:])]


def read_drawing(path):
    """With the long words that some drawing programs declare before the root element, and all in double quotes."""
    svg = read_text(path)
    entities = dict(re.findall(r'<!ENTITY\s+(\w+)\s+"([^"]*)"', svg))
    svg = re.sub(r"&(\w+);", lambda entity: entities.get(entity[1], entity[0]), svg)
    return re.sub(r"""(\s[\w:-]+)='([^'"]*)'""", r'\1="\2"', svg)


def size_of(picture):
    """Width and height, in pixels."""
    if picture.suffix == ".png":
        return struct.unpack(">II", picture.read_bytes()[16:24].ljust(8, b"\0"))
    return pixels_of(split_svg(read_drawing(picture))[0])


def svg_element(attributes, inside):
    return "<svg " + " ".join(f'{name}="{value}"' for name, value in attributes.items()) + f">{inside}</svg>"


def placed_pictures(drawing, svg, content):
    """The other drawings that <image href="art/x.svg"/> names."""
    for tag in PLACED_PICTURE.finditer(svg):
        if not (content / tag[1]).is_file():
            line = svg.count("\n", 0, tag.start(1)) + 1
            raise ContentError(f"{drawing}:{line}: there is no drawing {tag[1]}")
        yield content / tag[1]


def with_own_names(svg, prefix):
    """Ids and classes hold in the whole text, and each drawing program counts them from 1."""

    def rename(classes):
        return 'class="' + " ".join(prefix + name for name in classes[1].split()) + '"'

    def rename_rules(style):
        return re.sub(r"\.(?=[A-Za-z_][\w-]*\s*[{,])", f".{prefix}", style[0])

    svg = re.sub(r'( id="|url\(#|href="#)', rf"\1{prefix}", svg)
    return re.sub(r"(?s)<style\b.*?</style>", rename_rules, re.sub(r'\bclass="([^"]*)"', rename, svg))


def inline_pictures(drawing, content):
    """Puts the placed drawings into the text, where they stay sharp at any size."""
    svg = read_drawing(drawing)
    placed = placed_pictures(drawing, svg, content)
    numbers = itertools.count()

    def inline(tag):
        attributes, inside = split_svg(inline_pictures(next(placed), content))
        return svg_element(attributes | attributes_of(tag[0]), with_own_names(inside, f"placed{next(numbers)}-"))

    return PLACED_PICTURE.sub(inline, svg)


def reframe(svg, crop, size):
    attributes, inside = split_svg(svg)
    if crop:
        left, top, *units = frame_of(attributes)
        across, down = (unit / pixel for unit, pixel in zip(units, pixels_of(attributes)))
        x, y, width, height = map(float, crop.split(","))
        shown = f"{left + x * across} {top + y * down} {width * across} {height * down}"
        attributes |= {"viewBox": shown, "width": width, "height": height}
    if size:
        attributes["width"], attributes["height"] = size.split("x")
    return svg_element(attributes, inside)


def problem_with_cut(drawing, crop, size):
    """A cut may leave a margin, but shows more of the drawing than of nothing."""
    if drawing.suffix != ".svg":
        return "only a drawing (.svg) can be cut"
    if not re.fullmatch(r"(-?[\d.]+,){2}[\d.]+,[\d.]+|", crop):
        return f"crop={crop} must be like crop=210,60,320,320: left, top, width and height"
    if not re.fullmatch(r"\d+x\d+|", size):
        return f"size={size} must be like size=128x128"
    whole = size_of(drawing)
    x, y, *cut = map(float, crop.split(",")) if crop else (0, 0, *whole)
    if not all(0 < start + side / 2 < end for start, side, end in zip((x, y), cut, whole)):
        return f"crop={crop} lies outside {drawing}, which has {whole[0]:g} × {whole[1]:g}"
    width, height = map(float, size.split("x")) if size else cut
    if abs(width * cut[1] / (height * cut[0]) - 1) > 0.05:
        return f"size={size} has other proportions than the {cut[0]:g} × {cut[1]:g} that it shows"
    return None


def squeeze(png):
    with tempfile.NamedTemporaryFile(suffix=".png") as file:
        file.write(png)
        file.flush()
        subprocess.run([*SQUEEZE, file.name], check=True)
        return Path(file.name).read_bytes()


def is_empty(png):
    """Whether all of the picture is transparent. One that is opaque comes as RGB, and each row begins with a filter."""
    if png[25] != RGBA:
        return False
    place, packed = 8, b""
    while place < len(png):
        length, kind = struct.unpack(">I4s", png[place : place + 8])
        packed += png[place + 8 : place + 8 + length] if kind == b"IDAT" else b""
        place += length + 12
    data, length = zlib.decompress(packed), 1 + 4 * struct.unpack(">I", png[16:20])[0]
    return not any(data[start + 1 : start + length].strip(b"\0") for start in range(0, len(data), length))


def render(svg):
    cached = RENDER_CACHE / (hashlib.sha256((str(SQUEEZE) + svg).encode()).hexdigest() + ".png")
    if not cached.exists():
        result = subprocess.run(["rsvg-convert"], input=svg.encode(), capture_output=True)
        if result.returncode != 0:
            raise ValueError(result.stderr.decode().strip())
        if is_empty(result.stdout):
            raise ValueError("there is nothing to see")
        write_file(cached, squeeze(result.stdout))
    return cached.read_bytes()


def with_slices(png, margins):
    """The stretch margins travel inside the picture, as a text chunk behind its header."""
    header_end = 33
    chunk = b"tEXt" + b"slices\0" + " ".join(map(str, margins)).encode()
    framed = struct.pack(">I", len(chunk) - 4) + chunk + struct.pack(">I", zlib.crc32(chunk))
    return png[:header_end] + framed + png[header_end:]


@cache
def slices_in(folder):
    path = folder / SLICE_LIST
    slices = read_json(path) if path.exists() else {}
    for name, margins in slices.items():
        pictures = [picture for suffix in (".svg", ".png") if (picture := folder / (name + suffix)).exists()]
        if not pictures:
            raise ContentError(f"{path}: there is no picture {name}")
        if not isinstance(margins, list) or [type(margin) for margin in margins] != [int] * 4:
            raise ContentError(f"{path}: {name} needs four whole numbers: [left, top, right, bottom]")
        width, height = size_of(pictures[0])
        if margins[0] + margins[2] > width or margins[1] + margins[3] > height:
            raise ContentError(f"{path}: {name} has only {width:g} × {height:g} pixels, and so no room for {margins}")
    return slices


def draw(drawing, content, crop, size):
    try:
        return render(reframe(inline_pictures(drawing, content), crop, size))
    except (ValueError, TypeError) as error:
        raise ContentError(f"{drawing}: cannot be drawn: {error}") from error
