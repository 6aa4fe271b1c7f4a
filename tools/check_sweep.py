#!/usr/bin/env python3
"""Names each request that a screen can send while no errand of the refusal sweep asks for it."""

import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
REQUEST = re.compile(r'struct (\w+Request) \{\s*static constexpr std::string_view path = "([^"]+)"')

# Sent by code that no scene runs.
OUT_OF_REACH = {"bonus/get_leave"}


def text_of(folder, *suffixes):
    files = sorted(file for file in (ROOT / folder).rglob("*") if file.suffix in suffixes)
    return "\n".join(file.read_text(encoding="utf-8") for file in files)


def main():
    floors = [floor.name for floor in (ROOT / "game").iterdir() if floor.name != "server"]
    screens = "\n".join(text_of(f"game/{floor}", ".cpp", ".h") for floor in floors)
    errands = text_of("tests/sweep", ".cpp")
    missing = [path for name, path in REQUEST.findall(text_of("game/server/requests", ".h"))
               if re.search(rf"\b{name}\b", screens) and f'"{path}"' not in errands and path not in OUT_OF_REACH]
    for path in missing:
        print(f"{path}: no errand in tests/sweep/ asks for it")
    return bool(missing)


if __name__ == "__main__":
    sys.exit(main())
