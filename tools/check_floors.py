#!/usr/bin/env python3
"""Refuses an include that runs upward through the floors of the house, or closes a circle among the screens.

Usage: check_floors.py [ROOT]
"""

import re
import sys
from pathlib import Path

# From the ground up. A floor includes only itself and those before it.
FLOORS = ["engine", "game/framework", "game/server", "game/data", "game/media", "game/ui", "game/shell",
          "game/battle", "game/map", "game/screens"]

# Folders that may include less than their floor allows.
NARROW = {
    "game/battle/rules": ["engine/base", "engine/data", "game/framework/util", "game/server", "game/data",
                          "game/battle/rules"],
    "sample": ["engine", "game/server", "sample"],
}


def folder_of(path, folders):
    return next((folder for folder in folders if path.startswith(folder + "/")), None)


def screen_of(path):
    return path.split("/")[2] if path.startswith("game/screens/") else None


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


def find_circle(doors, way):
    for screen in doors.get(way[-1], {}):
        if screen == way[0]:
            return way + [screen]
        if screen not in way and (circle := find_circle(doors, way + [screen])):
            return circle
    return None


def faults(root):
    doors = {}  # From screen to screen: the first include that leads there.
    for file, number, included in includes(root):
        place = f"{file}:{number}: includes {included}"
        if reason := objection(file, included):
            yield f"{place}, but {reason}"
        elif screen_of(file) and screen_of(included) not in (None, screen_of(file)):
            doors.setdefault(screen_of(file), {}).setdefault(screen_of(included), place)
    for screen in doors:
        if circle := find_circle(doors, [screen]):
            steps = (f"\n  {doors[here][there]}" for here, there in zip(circle, circle[1:]))
            yield f"the screens include each other, {' -> '.join(circle)}:{''.join(steps)}"
            break


if __name__ == "__main__":
    found = list(faults(Path(sys.argv[1]) if len(sys.argv) > 1 else Path(__file__).resolve().parent.parent))
    sys.exit("\n".join(found) or None)
