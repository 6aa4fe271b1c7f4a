"""Whether a tutorial's script names only what there is: an unknown name ends the script, and the newcomer's lesson."""

import re
from pathlib import Path

from packing.files import like, read_text, without

COMMANDS = Path(__file__).parents[2] / "game/screens/tutorial/commands/CommandTable.cpp"
# Names with a capital are the scripts' own, and shared; all others are local or Lua's.
GLOBAL = re.compile(r"(?<![\w.:])([A-Z]\w*)\b(?!\s*=(?!=))(?:\.(\w+))?")
ASSET = re.compile(r"""(?:image|descriptionImage|templateName)\s*=\s*(["'])([^"']+)\1""")
COMMENT = r"--\[(?P<c>=*)\[(?s:.*?)\](?P=c)\]|--[^\n]*"
TEXT = r"""\[(?P<t>=*)\[(?s:.*?)\](?P=t)\]|(?P<mark>["'])(?:\\(?s:.)|(?!(?P=mark))[^\\\n])*(?P=mark)"""


def names_made_by(script):
    made = re.findall(r"^\s*(?:local\s+)?([\w, ]+?)\s*=|\bfunction\s+(\w+)|\bfor\s+([\w, ]+)", script, re.M)
    made += re.findall(r"\bfunction\b[^(]*\(([^)]*)()()", script)
    return {name for names in made for name in re.findall(r"\w+", " ".join(names))}


def problems_in_scripts(archives):
    scripts = {
        file.path: without(f"{COMMENT}|{TEXT}", file.read().decode(), '""')
        for path, archive in archives.items()
        for name, file in archive.entries.items()
        if path.startswith("ab/tutorial/") and name.endswith(".lua")
    }
    assets = {Path(name).stem for archive in archives.values() for name in archive.entries}
    commands = dict.fromkeys(re.findall(r'\{"(\w+)", "(\w+)",', COMMANDS.read_text("utf-8")))
    tables = {table for table, _ in commands}
    shared = {name for path, text in scripts.items() if path.stem == "tutorialLibrary" for name in names_made_by(text)}
    for path, text in scripts.items():
        for number, line in enumerate(without(COMMENT, read_text(path)).splitlines(), 1):
            yield from (f"{path}:{number}: there is no {name}" for _, name in ASSET.findall(line) if name not in assets)
        known = tables | shared | names_made_by(text)
        for number, line in enumerate(text.splitlines(), 1):
            for name, member in GLOBAL.findall(line):
                if name not in known:
                    yield f"{path}:{number}: there is no {name}{like(name, known)}"
                elif name in tables and (name, member) not in commands:
                    yield f"{path}:{number}: there is no command {name}.{member}"
