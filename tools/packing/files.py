"""Reading the content's files and writing the packed ones."""

import json
import os
import re
import tempfile
from difflib import get_close_matches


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


def stamp_of(path):
    facts = os.stat(path)
    return f"{path} {facts.st_size} {facts.st_mtime_ns}"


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
