#!/usr/bin/env python3
"""Writes sample/content/asked.txt: what the code asks for by name and no other content mentions, so that the packer can
refuse to go without it.

usage: list_asked.py [--check]     with --check it only says what would change
"""

import re
import sys
from pathlib import Path

from pack_content import is_shared
from packing.mentions import names_held_by
from packing.pictures import SLICE_LIST
from packing.sources import Archive, by_name

ROOT = Path(__file__).resolve().parent.parent
CONTENT = ROOT / "sample/content"
HEAD = "# What only the code asks for. When it no longer does, let tools/list_asked.py write this list anew.\n"


def words_in(kinds, pattern=r"\w+"):
    paths = (path for kind in kinds for path in CONTENT.rglob(f"*{kind}") if path.name != SLICE_LIST)
    texts = (path.read_text("utf-8") for path in paths)
    return {word for text in texts for word in re.findall(pattern, re.sub(r"^#.*", "", text, flags=re.M))}


def asked_by_code():
    """A test of a name. Code also puts names together, such as "icon_{}"."""
    folders = ROOT / "engine", ROOT / "game", ROOT / "sample/server", CONTENT
    code = [path for folder in folders for path in folder.rglob("*") if path.suffix in (".h", ".cpp", ".lua")]
    name = re.compile(r'"(?:banners/)?([\w{}:/-]+)(?:\.png)?"')
    texts = {text for path in code for text in name.findall(path.read_text("utf-8"))}
    made = [re.sub(r"\{[^}]*\}|(?<=_)$", r"\\w+", text) for text in texts if "{" in text or text.endswith("_")]
    pattern = re.compile("|".join(each for each in made if len(each.replace(r"\w+", "")) > 2))
    return lambda name: name in texts or pattern.fullmatch(name)


def list_asked():
    used = words_in([".xml"], r'(?:template|cell|hit|path)="(\w+)"')
    listed = words_in([".tsv"])
    mentioned = listed | words_in([".xml", ".json", ".skeleton"])
    is_asked = asked_by_code()
    archives = {f"ab/{path}": archive for path, archive in by_name(CONTENT, CONTENT / "ab").items()}
    archives["web"] = Archive(by_name(CONTENT, CONTENT / "web"))
    for path, archive in sorted(archives.items()):
        if isinstance(archive, Archive) and is_shared(path):
            templates = {Path(name).stem for name in archive.entries if name.endswith(".xml")}
            for name in sorted(names_held_by(archive)):
                elsewhere = listed if path == "web" else used if name in templates else mentioned
                if name not in elsewhere and is_asked(name):
                    yield f"{path} {name}\n"


if __name__ == "__main__":
    lines = [HEAD, *list_asked()]
    target = CONTENT / "asked.txt"
    before = target.read_text("utf-8").splitlines(True) if target.exists() else []
    if "--check" not in sys.argv:
        target.write_text("".join(lines), "utf-8")
    elif lines != before:
        changes = [f"+ {line}" for line in lines if line not in before]
        changes += [f"- {line}" for line in before if line not in lines]
        sys.exit(f"{target} is not up to date; run tools/list_asked.py\n{''.join(changes)}")
