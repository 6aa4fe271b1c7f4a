#!/usr/bin/env python3
"""Packs the sample content into what the client and the sample server read. docs/content.md gives the rules.

usage: pack_content.py CONTENT_FOLDER OUTPUT_FOLDER
"""

import glob
import hashlib
import io
import itertools
import json
import os
import re
import struct
import subprocess
import sys
import tempfile
import zipfile
import zlib
from concurrent.futures import ThreadPoolExecutor
from dataclasses import dataclass
from functools import cache
from pathlib import Path

BORROW_LIST = "borrowed.txt"
SLICE_LIST = "slices.json"
# Each archive below these belongs to one row of a table and has the same names as its neighbours.
ONE_ARCHIVE_A_RECORD = ("ab/unit/", "ab/weapon/", "ab/map/", "ab/novel/")
PLATFORM_FOLDER = "served/android/"
VERSION_LIST = PLATFORM_FOLDER + "resource_version.json"
RESOURCES = "packaged/ab/builtin/resources.ab"
STORED_AS_THEY_ARE = (".png", ".ogg", ".otf", ".ttf", ".webm")  # Deflating gains little and costs time at every load.
# Pixels as they are, without PNG's filters: smaller for flat drawings, and decoded faster by a third.
SQUEEZE = ["optipng", "-quiet", "-f0", "-zc9", "-zm9", "-zs0"]
RENDER_CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "orvane-build" / "renders"


class ContentError(Exception):
    pass


def write_file(path, data):
    """Replaces the file at once, so that neither a running game nor another build sees half of it."""
    path.parent.mkdir(parents=True, exist_ok=True)
    with tempfile.NamedTemporaryFile(dir=path.parent, delete=False) as draft:
        draft.write(data)
    os.chmod(draft.name, 0o644)
    os.replace(draft.name, path)


def stamp_of(path):
    facts = os.stat(path)
    return f"{path} {facts.st_size} {facts.st_mtime_ns}"


# Pictures

PLACED_PICTURE = re.compile(r'<image\s[^>]*?href="([^":]+\.svg)"[^>]*/>')


def attributes_of(tag):
    return dict(re.findall(r'([\w:-]+)="([^"]*)"', tag))


def split_svg(svg):
    """The attributes of the root element, with a viewBox, and all that is inside it."""
    root = re.search(r"<svg\b[^>]*>", svg)
    attributes = attributes_of(root[0])
    attributes.setdefault("viewBox", f"0 0 {attributes.get('width')} {attributes.get('height')}")
    return attributes, svg[root.end() : svg.rindex("</svg>")]


def svg_element(attributes, inside):
    return "<svg " + " ".join(f'{name}="{value}"' for name, value in attributes.items()) + f">{inside}</svg>"


def inline_pictures(svg, content):
    """Puts the drawings that <image href="art/x.svg"/> names into the text, where they stay sharp at any size."""
    numbers = itertools.count()

    def inline(tag):
        attributes, inside = split_svg(inline_pictures((content / tag[1]).read_text("utf-8"), content))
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
    return json.loads(path.read_text("utf-8")) if path.exists() else {}


# What goes into an output file


@dataclass(frozen=True)
class Source:
    """A file of the content, and how it is to be cut if it is a drawing."""

    content: Path
    path: Path
    crop: str = ""
    size: str = ""

    def suffix(self):
        return ".png" if self.path.suffix == ".svg" else self.path.suffix

    def margins(self):
        return None if self.crop or self.size else slices_in(self.path.parent).get(self.path.stem)

    def stamp(self):
        """Changes whenever `read` would give something else."""
        placed = PLACED_PICTURE.findall(self.path.read_text("utf-8")) if self.path.suffix == ".svg" else []
        others = [Source(self.content, self.content / name).stamp() for name in placed]
        return str([stamp_of(self.path), self.crop, self.size, self.margins(), others])

    def read(self):
        if self.path.suffix != ".svg":
            return self.path.read_bytes()
        try:
            png = render(reframe(inline_pictures(self.path.read_text("utf-8"), self.content), self.crop, self.size))
        except (ValueError, TypeError) as error:
            raise ContentError(f"{self.path}: cannot be drawn: {error}") from error
        return with_slices(png, self.margins()) if self.margins() else png


@dataclass(frozen=True)
class Generated:
    text: str

    def stamp(self):
        return self.text

    def read(self):
        return self.text.encode()


@dataclass(frozen=True)
class Archive:
    entries: dict

    def stamp(self):
        return str([(name, entry.stamp()) for name, entry in self.entries.items()])

    def read(self):
        """The same content gives the same bytes: entries are sorted and carry no date."""
        names = sorted(self.entries)
        result = io.BytesIO()
        with zipfile.ZipFile(result, "w") as archive, ThreadPoolExecutor(os.cpu_count()) as pool:
            for name, data in zip(names, pool.map(lambda name: self.entries[name].read(), names)):
                method = zipfile.ZIP_STORED if name.endswith(STORED_AS_THEY_ARE) else zipfile.ZIP_DEFLATED
                archive.writestr(zipfile.ZipInfo(name), data, method)
        return result.getvalue()


# Finding the content


def borrowed_files(content, borrow_list):
    """Reads lines of the form: name = path/in/the/content.svg [crop=x,y,width,height] [size=WIDTHxHEIGHT]"""
    for number, line in enumerate(borrow_list.read_text("utf-8").splitlines(), 1):
        if not line.strip() or line.startswith("#"):
            continue
        match = re.fullmatch(r"(\S+)\s+=\s+(\S+)(?:\s+crop=(\S+))?(?:\s+size=(\S+))?\s*", line)
        paths = sorted(glob.glob(match[2], root_dir=content)) if match else []
        if not paths:
            raise ContentError(f"{borrow_list}:{number}: {'no such file' if match else 'not understood'}: {line}")
        for path in paths:
            source = Source(content, content / path, match[3] or "", match[4] or "")
            yield match[1].replace("*", source.path.stem) + source.suffix(), source


def files_in(content, folder):
    """The name and source of every file that the folder brings; a folder named *.ab is one file."""
    for path in sorted(folder.glob("[!.]*")):
        if path.name == BORROW_LIST:
            yield from borrowed_files(content, path)
        elif path.is_dir() and path.suffix == ".ab":
            yield path.name, Archive(by_name(content, path))
        elif path.is_dir():
            yield from ((f"{path.name}/{name}", file) for name, file in files_in(content, path))
        elif path.name != SLICE_LIST:
            source = Source(content, path)
            yield path.stem + source.suffix(), source


def by_name(content, folder):
    files = {}
    for name, file in files_in(content, folder):
        if files.setdefault(name, file) is not file:
            raise ContentError(f"{folder}: two files are named {name}")
    return files


def refuse_clashes(assets):
    """Assets are found by bare name, so two different ones of one name would make a screen depend on the way to it."""
    seen = {}
    for path, archive in assets.items():
        if not isinstance(archive, Archive) or path.startswith(ONE_ARCHIVE_A_RECORD):
            continue
        for entry, file in archive.entries.items():
            place, first = seen.setdefault(Path(entry).name, (f"{path}/{entry}", file))
            if first != file and first.read() != file.read():
                raise ContentError(f"{path}/{entry}: {place} has the same name and is something else")


def plan_outputs(content):
    assets = {f"ab/{name}": file for name, file in by_name(content, content / "ab").items()}
    refuse_clashes(assets)
    outputs = {("packaged/" if "ab/builtin/" in path else PLATFORM_FOLDER) + path: assets[path] for path in assets}
    outputs |= {f"{PLATFORM_FOLDER}movie/{name}": file for name, file in by_name(content, content / "movie").items()}
    outputs |= {f"served/{name}": file for name, file in by_name(content, content / "web").items()}
    outputs |= {f"tables/{name}": file for name, file in by_name(content, content / "tables").items()}

    archives = [{"path": path, "version": 0} for path in assets if path.endswith(".ab")]
    resources = outputs.setdefault(RESOURCES, Archive({}))
    resources.entries["AssetBundleList.json"] = Generated(json.dumps({"ablist": archives}))
    return outputs


# Writing


def version_list(records):
    """A version is taken from the archive's bytes, so it changes when they do and is the same on every machine."""
    files = [
        {
            "file": path.removeprefix(PLATFORM_FOLDER),
            "size": record["size"],
            "md5": record["md5"],
            "version": int(record["md5"][:7], 16) + 1,
        }
        for path, record in sorted(records.items())
        if path.startswith(PLATFORM_FOLDER) and path.endswith(".ab")
    ]
    return json.dumps({"files": files}, indent=1)


def digest_of(stamp):
    """A change of this tool repacks everything."""
    return hashlib.md5((stamp_of(__file__) + stamp).encode()).hexdigest()


def stamp_of_folder(folder):
    return str([stamp_of(f"{below}/{name}") for below, _, names in os.walk(folder) for name in names])


def update(target, file, record):
    """Writes the file unless its record shows that it is up to date. Gives the record as it is now."""
    stamp = digest_of(file.stamp())
    if record and record["stamp"] == stamp and target.exists():
        return record
    data = file.read()
    write_file(target, data)
    return {"stamp": stamp, "size": len(data), "md5": hashlib.md5(data).hexdigest()}


def pack(content, output):
    ledger_path = output / "ledger.json"
    ledger = json.loads(ledger_path.read_text()) if ledger_path.exists() else {"content": None, "files": {}}
    records = ledger["files"]
    whole = digest_of(stamp_of_folder(content))
    if ledger["content"] == whole and all((output / path).exists() for path in records):
        return  # Most builds end here.

    outputs = plan_outputs(content)
    ledger["content"] = None
    try:
        for path in records.keys() - outputs.keys() - {VERSION_LIST}:
            (output / path).unlink(missing_ok=True)
            del records[path]
        for path, file in outputs.items():
            records[path] = update(output / path, file, records.get(path))
        versions = Generated(version_list(records))
        records[VERSION_LIST] = update(output / VERSION_LIST, versions, records.get(VERSION_LIST))
        ledger["content"] = whole
    finally:
        write_file(ledger_path, json.dumps(ledger).encode())


if __name__ == "__main__":
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    try:
        pack(Path(sys.argv[1]), Path(sys.argv[2]))
    except (ContentError, OSError, json.JSONDecodeError) as error:
        sys.exit(f"error: {error}")
