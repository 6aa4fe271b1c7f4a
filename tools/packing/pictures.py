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

PLACED_PICTURE = re.compile(r'<image\s[^>]*?href="([^":]+\.svg)"[^>]*/>')


def attributes_of(tag):
    return dict(re.findall(r'([\w:-]+)="([^"]*)"', tag))


def split_svg(svg):
    """The attributes of the root element, with a viewBox, and all that is inside it."""
    root = re.search(r"<svg\b[^>]*>", svg)
    if not root or "</svg>" not in svg:
        raise ValueError("<svg> or </svg> is missing")
    attributes = attributes_of(root[0])
    attributes.setdefault("viewBox", f"0 0 {attributes.get('width')} {attributes.get('height')}")
    return attributes, svg[root.end() : svg.rindex("</svg>")]


def svg_element(attributes, inside):
    return "<svg " + " ".join(f'{name}="{value}"' for name, value in attributes.items()) + f">{inside}</svg>"


def placed_pictures(drawing, svg, content):
    """The other drawings that <image href="art/x.svg"/> names."""
    for tag in PLACED_PICTURE.finditer(svg):
        if not (content / tag[1]).is_file():
            line = svg.count("\n", 0, tag.start(1)) + 1
            raise ContentError(f"{drawing}:{line}: there is no drawing {tag[1]}")
        yield content / tag[1]


def inline_pictures(drawing, content):
    """Puts the placed drawings into the text, where they stay sharp at any size."""
    svg = read_text(drawing)
    placed = placed_pictures(drawing, svg, content)
    numbers = itertools.count()

    def inline(tag):
        attributes, inside = split_svg(inline_pictures(next(placed), content))
        inside = re.sub(r'( id="|url\(#|href="#)', rf"\1placed{next(numbers)}-", inside)
        return svg_element(attributes | attributes_of(tag[0]), inside)

    return PLACED_PICTURE.sub(inline, svg)


def reframe(svg, crop, size):
    attributes, inside = split_svg(svg)
    if crop:
        left, top = map(float, attributes["viewBox"].split()[:2])
        x, y, width, height = map(float, crop.split(","))
        attributes |= {"viewBox": f"{left + x} {top + y} {width} {height}", "width": width, "height": height}
    if size:
        attributes["width"], attributes["height"] = size.split("x")
    return svg_element(attributes, inside)


def squeeze(png):
    with tempfile.NamedTemporaryFile(suffix=".png") as file:
        file.write(png)
        file.flush()
        subprocess.run([*SQUEEZE, file.name], check=True)
        return Path(file.name).read_bytes()


def render(svg):
    cached = RENDER_CACHE / (hashlib.sha256((str(SQUEEZE) + svg).encode()).hexdigest() + ".png")
    if not cached.exists():
        result = subprocess.run(["rsvg-convert"], input=svg.encode(), capture_output=True)
        if result.returncode != 0:
            raise ValueError(result.stderr.decode().strip())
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
        if not any((folder / (name + suffix)).exists() for suffix in (".svg", ".png")):
            raise ContentError(f"{path}: there is no picture {name}")
        if not isinstance(margins, list) or [type(margin) for margin in margins] != [int] * 4:
            raise ContentError(f"{path}: {name} needs four whole numbers: [left, top, right, bottom]")
    return slices


def draw(drawing, content, crop, size):
    try:
        return render(reframe(inline_pictures(drawing, content), crop, size))
    except (ValueError, TypeError) as error:
        raise ContentError(f"{drawing}: cannot be drawn: {error}") from error
