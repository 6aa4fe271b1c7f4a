"""What goes into an output file, and where in the content it lies."""

import glob
import io
import os
import re
import zipfile
from concurrent.futures import ThreadPoolExecutor
from dataclasses import dataclass
from pathlib import Path

from packing.files import ContentError, read_json, read_text, stamp_of
from packing.formats import check_format
from packing.pictures import (
    SLICE_LIST,
    draw,
    placed_pictures,
    problem_with_cut,
    read_drawing,
    size_of,
    slices_in,
    with_slices,
)

BORROW_LIST = "borrowed.txt"
STORED_AS_THEY_ARE = (".png", ".ogg", ".otf", ".ttf", ".webm")  # Deflating gains little and costs time at every load.
TEXTS = (".txt", ".xml", ".json", ".skeleton", ".html", ".css", ".lua", ".tsv")
KINDS = (".svg", *STORED_AS_THEY_ARE, *TEXTS)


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

    def pixels(self):
        """Width and height of the picture."""
        if self.size:
            return [int(side) for side in self.size.split("x")]
        if self.crop:
            return [float(side) for side in self.crop.split(",")[2:]]
        return size_of(self.path)

    def stamp(self):
        """Changes whenever `read` would give something else."""
        placed = placed_pictures(self.path, read_drawing(self.path), self.content) if self.path.suffix == ".svg" else []
        others = [Source(self.content, path).stamp() for path in placed]
        return str([stamp_of(self.path), self.crop, self.size, self.margins(), others])

    def read(self):
        if self.path.suffix == ".svg":
            png = draw(self.path, self.content, self.crop, self.size)
            return with_slices(png, self.margins()) if self.margins() else png
        if self.path.suffix in (".json", ".skeleton"):
            read_json(self.path)
        data = read_text(self.path).encode() if self.path.suffix in TEXTS else self.path.read_bytes()
        check_format(self.path, data)
        return data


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


def borrowed_files(content, borrow_list):
    """Reads lines of the form: name = path/in/the/content.svg [crop=x,y,width,height] [size=WIDTHxHEIGHT]"""
    for number, line in enumerate(read_text(borrow_list).splitlines(), 1):
        if not line.strip() or line.startswith("#"):
            continue
        match = re.fullmatch(r"(\S+)\s+=\s+(\S+)(?:\s+crop=(\S+))?(?:\s+size=(\S+))?\s*", line)
        paths = sorted(glob.glob(match[2], root_dir=content)) if match else []
        if not paths:
            raise ContentError(f"{borrow_list}:{number}: {'no such file' if match else 'not understood'}: {line}")
        for path in paths:
            source = Source(content, content / path, match[3] or "", match[4] or "")
            if problem := (source.crop or source.size) and problem_with_cut(source.path, source.crop, source.size):
                raise ContentError(f"{borrow_list}:{number}: {problem}")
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
        elif path.suffix not in KINDS:
            raise ContentError(f"{path}: the game reads no such files; take it away")
        elif path.name != SLICE_LIST:
            source = Source(content, path)
            yield path.stem + source.suffix(), source


def by_name(content, folder):
    files = {}
    for name, file in files_in(content, folder):
        if files.setdefault(name, file) is not file:
            raise ContentError(f"{folder}: two files are named {name}")
    return files
