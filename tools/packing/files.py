"""Reading the content's files and writing the packed ones."""

import json
import os
import re
import sys
import tempfile
from contextlib import suppress
from difflib import get_close_matches
from pathlib import Path


class ContentError(Exception):
    """What an author has to mend. Each line names a file."""


def like(word, known):
    near = get_close_matches(word, known, 1)
    return f"; did you mean {near[0]}?" if near else ""


def write_file(path, data):
    """Replaces the file at once, so that neither a running game nor another build sees half of it."""
    path.parent.mkdir(parents=True, exist_ok=True)
    with tempfile.NamedTemporaryFile(dir=path.parent, delete=False) as draft:
        draft.write(data)
    os.chmod(draft.name, 0o644)
    os.replace(draft.name, path)


PROJECT = Path(__file__).resolve().parents[2]
LOOKED_AT = {}  # What this run depends on: each file with its state when it was first looked at.


def state_of(path):
    """Changes whenever the file does; nothing once that is gone."""
    with suppress(OSError):
        facts = os.stat(path)
        return f"{facts.st_size} {facts.st_mtime_ns}"


def stamp_of(path):
    return f"{path} {LOOKED_AT.setdefault(os.path.abspath(path), state_of(path))}"


def note_opened(event, arguments):
    if event == "open" and isinstance(arguments[0], str) and arguments[2] & os.O_ACCMODE == os.O_RDONLY:
        if PROJECT in Path(path := os.path.abspath(arguments[0])).parents:
            stamp_of(path)


# Python tells of every file that it opens, so whatever a check looks into is known without a list.
sys.addaudithook(note_opened)


def read_text(path):
    """Without the marks that some editors and spreadsheets leave: a byte order mark and carriage returns."""
    data = path.read_bytes()
    try:
        return data.decode("utf-8-sig").replace("\r\n", "\n")
    except UnicodeDecodeError as error:
        line = data.count(b"\n", 0, error.start) + 1
        raise ContentError(f"{path}:{line}: is not UTF-8; save the file in that encoding") from error


def without(pattern, text, instead=""):
    """Takes out all that fits the pattern, and leaves every line where it is."""
    return re.sub(pattern, lambda found: instead + "\n" * found[0].count("\n"), text)


def read_json(path):
    text = read_text(path)
    try:
        return json.loads(text)
    except json.JSONDecodeError as error:
        raise ContentError(f"{path}:{error.lineno}: is no JSON: {error.msg}") from error


def rows_in(file):
    """Of a JSON list such as {"content": [{"no": 1}]}; nothing if it is laid out in another way."""
    data = json.loads(file.read())
    rows = data.get("content") if isinstance(data, dict) else None
    return rows if isinstance(rows, list) and all(isinstance(row, dict) for row in rows) else None
