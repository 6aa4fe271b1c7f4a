"""Whether a tutorial's script names only what there is: an unknown name ends the script, and the newcomer's lesson."""

import re
import subprocess
from functools import cache
from pathlib import Path

from packing.files import PROJECT, like, read_text, without

# The table of the commands, and beside it the code that reads their arguments.
COMMANDS = PROJECT / "game/screens/tutorial/commands/CommandTable.cpp"
UNREAD_KEYS = {"type"}  # `ShowFinger` takes one, and gives the same finger whatever it says.
READ_KEY = re.compile(r'\b(?:Has|Integer|Number|Flag|Word)\("(\w+)"|argument\["(\w+)"\]')
# Which of Lua's libraries the game opens, and what it keeps from scripts.
BORDER = PROJECT / "game/framework/script/LuaBorder.cpp"
LIST_NAMES = """
require = nil
for name, value in pairs(_G) do
  for member in pairs(type(value) == "table" and value or {}) do print(name, member) end
  if type(value) ~= "table" then print("base", name) end
end"""

# A compiled script tells the line of each step. This one takes a global name, and perhaps a member of it.
USE = re.compile(
    r'\[(\d+)\]\tGETTABUP \t(\d+) .*; _ENV "(\w+)"'
    r'(?:\n\t\d+\t\[\d+\]\tGETFIELD \t\d+ \2 \d+\t; "(\w+)")?'
)
METHOD = re.compile(r'\[(\d+)\]\tSELF .*; "(\w+)"')
FIELD = re.compile(r'\tSETFIELD .*?; "(\w+)"')
# The second way is that of very long scripts.
GLOBAL = re.compile(r'\tSETTABUP .*?; _ENV "(\w+)"|\tGETUPVAL .*; _ENV\n.*\tLOADK .*; "(\w+)"')

SCENES = "ab/builtin/scenes.ab"
SCENE = re.compile(
    r"""(?:(?<!local )\b(?:next|current)\s*=|\bWaitCurrentScene\s*\(?)\s*["']([^"']*)["']|["'](\w+Scene)["']"""
)
WORDS = r""""(?:\\.|[^"\\\n])*"|'(?:\\.|[^'\\\n])*'"""
ARGUMENT = re.compile(r"\b([A-Z]\w*)\.(\w+)\s*\{([^{}]*)\}")
KEY = re.compile(r"(?:^|,)\s*(\w+)\s*=(?!=)")
ASSET = re.compile(r"""(?:image|descriptionImage|templateName)\s*=\s*["']([^"']+)["']""")
COMMENT = r"--\[(?P<c>=*)\[(?s:.*?)\](?P=c)\]|--[^\n]*"


@cache
def names_of_lua():
    """What the game leaves of it: each library's members, and those that it withholds."""
    border = read_text(BORDER)
    opened = dict(re.findall(r"\{LUA_(\w+), luaopen_(\w+)\}", border))
    withheld = {(opened[library], name) for library, name in re.findall(r'\{LUA_(\w+), "(\w+)"\}', border)}
    listed = subprocess.run(["lua5.4", "-e", LIST_NAMES], capture_output=True, text=True, check=True).stdout
    members = {tuple(line.split("\t")) for line in listed.splitlines()}
    return {(library, name) for library, name in members - withheld if library in opened.values()}, withheld


class Script:
    def __init__(self, file):
        file.read()  # Refuses one that Lua cannot read.
        self.path = file.path
        self.text = without(COMMENT, read_text(file.path))
        compiled = subprocess.run(["luac5.4", "-l", "-p", file.path], capture_output=True, text=True, check=True)
        self.steps = compiled.stdout
        self.globals = {name or other for name, other in GLOBAL.findall(self.steps)}
        self.fields = set(FIELD.findall(self.steps))


def problems_in_names(script, library, commands):
    """Each with its line."""
    lua, withheld = names_of_lua()
    members = lua | commands
    tables = {table for table, _ in members} - {"base"}
    shared = [script, *library]
    known = tables.union({name for table, name in lua if table == "base"}, *(each.globals for each in shared))
    methods = {name for table, name in lua if table == "string"}.union(*(each.fields for each in shared))
    for line, _, name, member in USE.findall(script.steps):
        if name not in known:
            yield line, f"there is no {name}{like(name, known)}"
        elif (name, member) in withheld:
            yield line, f"{name}.{member} is kept from scripts; docs/content/tutorial.md says what to write instead"
        elif member and name in tables and (name, member) not in members:
            others = [other for table, other in members if table == name]
            yield line, f"there is no {name}.{member}{like(member, others)}"
    for line, name in METHOD.findall(script.steps):
        if name not in methods:
            yield line, f"no text has the function {name}{like(name, methods)}"


def problems_in_keys(script, commands):
    """A key that no command reads is left out without a word."""
    readers = COMMANDS.parent.glob("*.cpp")
    known = UNREAD_KEYS.union(*(keys for path in readers for keys in READ_KEY.findall(read_text(path))))
    code = re.sub(WORDS, '""', script.text)
    for call in ARGUMENT.finditer(code):
        for key in KEY.finditer(call[3]) if call.groups()[:2] in commands else ():
            if key[1] not in known:
                line = code.count("\n", 0, call.start(3) + key.start(1)) + 1
                yield line, f"{call[1]}.{call[2]} has no use for {key[1]}{like(key[1], known)}"


def lost_in(script, assets, scenes):
    for number, line in enumerate(script.text.splitlines(), 1):
        yield from ((number, f"there is no {name}") for name in ASSET.findall(line) if name not in assets)
        for name in map("".join, SCENE.findall(line)):
            if name not in scenes:
                yield number, f"there is no scene {name}{like(name, scenes)}"


def problems_in_scripts(archives):
    scripts = [
        Script(file)
        for path, archive in archives.items()
        for name, file in archive.entries.items()
        if path.startswith("ab/tutorial/") and name.endswith(".lua")
    ]
    if not scripts:
        return
    assets = {Path(name).stem for archive in archives.values() for name in archive.entries}
    scenes = {Path(name).stem for name in archives[SCENES].entries} if SCENES in archives else set()
    commands = set(re.findall(r'\{"(\w+)", "(\w+)",', read_text(COMMANDS)))
    library = [script for script in scripts if script.path.stem == "tutorialLibrary"]
    for script in scripts:
        for number, problem in (
            *problems_in_names(script, library, commands),
            *problems_in_keys(script, commands),
            *lost_in(script, assets, scenes),
        ):
            yield f"{script.path}:{number}: {problem}"
