#!/usr/bin/env python3
"""Turns the text table into the two lists that Localization includes.

Usage: generate_table.py ui_texts.tsv OUTPUT_FOLDER

A row is label, key and text, separated by tabs; "\\n" in a text is a line break. A label's value is its row's place.
"""

import re
import sys
from pathlib import Path


def read_rows(table):
    labels = set()
    for number, line in enumerate(table.read_text(encoding="utf-8").rstrip("\n").split("\n")[1:], start=2):
        row = line.split("\t")
        if len(row) != 3 or not row[2]:
            sys.exit(f"{table}:{number}: a row needs a label, a key and a text")
        label, key, _ = row
        if not re.fullmatch(r"KEY_\w+", key) or key.upper() != label:
            sys.exit(f"{table}:{number}: the label must be the key in upper case")
        if label in labels:
            sys.exit(f"{table}:{number}: {label} occurs twice")
        labels.add(label)
        yield row


def literal(text):
    lines = (line.replace("\\", "\\\\").replace('"', '\\"') for line in text.split("\\n"))
    return '"' + "\\n".join(lines) + '"'


def commented(label, text):
    """An editor shows the comment wherever the label is used."""
    return f"{label}, ///< " + text.replace("\\n", " ").replace("\\", "")


def write_if_changed(path, lines):
    content = "".join(line + "\n" for line in lines)
    if not path.exists() or path.read_text(encoding="utf-8") != content:
        path.write_text(content, encoding="utf-8")


def main(table, folder):
    rows = list(read_rows(table))
    folder.mkdir(parents=True, exist_ok=True)
    write_if_changed(folder / "Labels.inc", (commented(label, text) for label, _, text in rows))
    write_if_changed(folder / "Rows.inc", (f"{{{literal(key)}, {literal(text)}}}," for _, key, text in rows))


if __name__ == "__main__":
    main(*map(Path, sys.argv[1:]))
