#!/usr/bin/env python3
"""Refuses an include that runs upward through the floors of the house, or closes a circle among a floor's rooms.

Usage: check_floors.py [ROOT]
"""

import re
import sys
from graphlib import CycleError, TopologicalSorter
from pathlib import Path

# From the ground up. A floor includes only itself and those before it.
FLOORS = ["engine", "game/framework", "game/server", "game/data", "game/media", "game/ui", "game/shell",
          "game/battle", "game/map", "game/screens", "game/waiting"]

# Folders that may include less than their floor allows.
NARROW = {
    "game/battle/rules": ["engine/base", "engine/data", "game/server", "game/data",
                          "game/battle/rules"],
    "sample": ["engine", "game/server", "sample"],
}


def folder_of(path, folders):
    return next((folder for folder in folders if path.startswith(folder + "/")), None)


def room_of(path):
    """The folder that lies on a floor, with all below it; or the floor itself, for the files that lie there.

    The server's own files stand on every height between its folders, so there a header and its source are a room."""
    floor = folder_of(path, [*FLOORS, "sample/server", "sample"])
    room, *rest = path.removeprefix(floor + "/").split("/")
    if floor == "sample/server" and not rest:
        return path.rsplit(".", 1)[0]
    return f"{floor}/{room}" if rest else floor


def includes(root):
    """Each of our includes, as (file, line number, included file)."""
    for top in ("engine", "game", "sample"):
        for file in sorted((root / top).rglob("*")):
            if file.suffix not in (".h", ".cpp"):
                continue
            for number, line in enumerate(file.read_text(encoding="utf-8").splitlines(), start=1):
                if match := re.match(r'\s*#\s*include\s*"(.+)"', line):
                    yield file.relative_to(root).as_posix(), number, match[1]


def objection(file, included):
    if narrow := folder_of(file, NARROW):
        return None if folder_of(included, NARROW[narrow]) else f"{narrow} includes only {', '.join(NARROW[narrow])}"
    own, other = folder_of(file, FLOORS), folder_of(included, FLOORS)
    if not own or not other or ".." in included:
        return f"both must lie on one of the floors {', '.join(FLOORS)}"
    return f"{other} lies above {own}" if FLOORS.index(other) > FLOORS.index(own) else None


def faults(root):
    doors = {}  # From room to room: the first include that leads there.
    for file, number, included in includes(root):
        place = f"{file}:{number}: includes {included}"
        if reason := objection(file, included):
            yield f"{place}, but {reason}"
        elif (own := room_of(file)) != (other := room_of(included)):
            doors.setdefault(own, {}).setdefault(other, place)
    try:
        TopologicalSorter(doors).prepare()
    except CycleError as error:
        circle = error.args[1][::-1]
        steps = (f"\n  {doors[here][there]}" for here, there in zip(circle, circle[1:]))
        yield f"folders include each other, {' -> '.join(circle)}:{''.join(steps)}"


if __name__ == "__main__":
    found = list(faults(Path(sys.argv[1]) if len(sys.argv) > 1 else Path(__file__).resolve().parent.parent))
    sys.exit("\n".join(found) or None)
