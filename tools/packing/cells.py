"""Whether a table's cell is what sample/content/columns.txt lets its column take."""

import itertools
import json
import re
from collections import defaultdict
from functools import cache
from pathlib import Path
from unicodedata import east_asian_width

from packing.files import PROJECT, ContentError, read_text, rows_in
from packing.pictures import size_of
from packing.sounds import cues_in

MOST = f"{(1 << 31) - 1}, in plain digits"
CODES = PROJECT / "game/server/CommonConstant.h"
REFERENCE = re.compile(r"([a-z_]+\d*)(?:\.(\w+))?(?:, same (\w+))?( or 0)?")
TILE = 512
STAGE = 128  # Half the width of its picture.


def is_number(cell):
    """As the server reads it, which is as JSON does: 05 is none."""
    return re.fullmatch(r"-?(0|[1-9][0-9]*)(\.[0-9]+)?", cell) is not None


def is_whole(cell, bits=32):
    return re.fullmatch(r"0|-?[1-9][0-9]*", cell) is not None and abs(int(cell)) < 1 << (bits - 1)


def whole(cell):
    """0 for what is none, which another check tells."""
    return int(cell) if is_whole(cell, 64) else 0


def is_json(cell):
    try:
        json.loads(cell)
        return True
    except ValueError:
        return False


def width_of(text):
    """In full-width letters. Others are about half as wide."""
    return sum(1 if east_asian_width(letter) in "FW" else 0.5 for letter in text)


def is_point(value):
    return isinstance(value, dict) and value.keys() == {"x", "y"} and {*map(type, value.values())} <= {int, float}


def are_points(value):
    return isinstance(value, list) and all(map(is_point, value))


@cache
def codes_of_game(name):
    return set(re.findall(r"\w+ = (\d+)", re.search(rf"ORVANE_CODES\({name},([^;]*)", read_text(CODES))[1]))


def is_plain(cell):
    """Without tags, places to fill, and what a spreadsheet writes when a formula fails."""
    return not re.search(r"</?(color|size|[bi]|lt)\b|\{\w|#(REF!|N/A|NAME\?|VALUE!|DIV/0!|NUM!|NULL!)", cell)


PLAIN = {
    "text": (is_plain, "must be plain text, without tags, {0} or the error of a formula"),
    "words": (lambda cell: cell.strip() != "" and is_plain(cell), "must be plain text, and not empty"),
    "text with {0}": (lambda cell: is_plain(cell.replace("{0}", "")), "must be plain text, but for {0}"),
    "whole": (lambda cell: is_whole(cell or "0") and whole(cell) >= 0, f"must be a whole number from 0 to {MOST}"),
    "signed": (lambda cell: not cell or is_whole(cell), "must be a whole number"),
    "time": (lambda cell: not cell or is_whole(cell, 64) and 0 <= int(cell) < 1 << 32, "must be in seconds since 1970"),
    "clock": (lambda cell: re.fullmatch(r"([01][0-9]|2[0-3])(:[0-5][0-9]){2}", cell), "must be like 07:30:00"),
    "number": (lambda cell: not cell or is_number(cell), "must be a number"),
    "scale": (lambda cell: is_number(cell or "0") and 0 <= float(cell or 0) <= 5, "must be a number from 0 to 5"),
    "count": (lambda cell: is_whole(cell) and int(cell) > 0, f"must be a whole number from 1 to {MOST}"),
    "flag": (lambda cell: cell in ("", "0", "1"), "must be 0 or 1"),
    "point": (lambda cell: not cell or is_json(cell) and is_point(json.loads(cell)), 'must be like {"x":1,"y":2}'),
    "points": (lambda cell: not cell or is_json(cell) and are_points(json.loads(cell)), 'must be like [{"x":1,"y":2}]'),
}


JUDGES = {}


def judges(pattern):
    """Marks what tells the problem with a cell whose rule in columns.txt is of that form."""

    def keep(judge):
        JUDGES[re.compile(pattern)] = judge
        return judge

    return keep


@cache
def judge_of(rule):
    """With the words of the rule that it needs."""
    matches = ((judge, pattern.fullmatch(rule)) for pattern, judge in JUDGES.items())
    return next(((judge, match.groups()) for judge, match in matches if match), None)


class CellChecker:
    def __init__(self, schema, tables, assets, content):
        self.schema = schema
        self.tables = tables
        self.assets = assets
        self.content = content
        self.found = {}
        self.cues = {}

    def problem(self, row, cell, rule):
        """What is wrong with the cell, or nothing."""
        rule = self.schema.codes.get(rule, rule)
        if rule in PLAIN:
            fits, demand = PLAIN[rule]
            return None if fits(cell) else demand
        if found := judge_of(rule):
            judge, words = found
            return judge(self, row, cell, *words)
        if codes := self.schema.codes_in(rule):
            meanings = ", ".join(f"{code} {meaning}" for code, (meaning, _) in codes.items())
            return None if (cell or "0") in codes else f"is none of {meanings}"
        if match := REFERENCE.fullmatch(rule):
            return self.problem_in_reference(row, cell, *match.groups())
        return None if (cell or "nothing") in rule.split(", ") else f"is none of {rule}"

    @judges(r"(.+) up to (\d+) wide")
    def problem_with_width(self, row, cell, rule, most):
        if problem := self.problem(row, cell, rule):
            return problem
        is_long = width_of(cell.replace("{0}", "")) > int(most)
        return f"is too long for its box, which takes {most} full-width letters" if is_long else None

    @judges(r"(\d+) to (\d+)")
    def problem_with_range(self, _, cell, least, most):
        is_between = is_whole(cell or "0") and int(least) <= whole(cell) <= int(most)
        return None if is_between else f"must be a whole number from {least} to {most}"

    @judges(r"from (\w+) on")
    def problem_with_least(self, row, cell, column):
        return None if is_whole(cell) and int(cell) >= whole(row[column]) else f"must be at least the {column}"

    @judges(r"time after (\w+)")
    def problem_with_end(self, row, cell, start):
        if problem := self.problem(row, cell, "time"):
            return problem
        return None if whole(row[start]) < whole(cell) else f"must be after {start}"

    @judges(r"rows of (\w+), same (\w+)")
    def problem_with_count(self, row, cell, table, column):
        count = len(self.rows_with(table, column, row[column]))
        return None if cell == str(count) else f"must be {count}, as many as {table} has for the {column}"

    @judges(r"one of ([A-Z_]+)")
    def problem_with_code(self, _, cell, name):
        return None if cell in codes_of_game(name) else f"is no {name}; {CODES.relative_to(PROJECT)} lists them"

    @judges(r"place in (\w+)")
    def problem_with_place(self, _, cell, table):
        count = len(self.tables[table].rows)
        return None if 1 <= whole(cell) <= count else f"must be from 1 to {count}, to count the rows of {table}"

    @judges(r"like (.+)")
    def problem_with_pattern(self, row, cell, pattern):
        pattern = self.filled(pattern, row)
        return None if re.fullmatch(pattern.replace("#", "[0-9]"), cell) else f"must be like {pattern}"

    @judges(r"up to (\w+)\.(\w+)(, the least)?(?: for (.+))?")
    def problem_with_height(self, row, cell, table, column, least, narrow):
        if problem := self.problem(row, cell, "whole"):
            return problem
        heights = [whole(other[column]) for other in self.tables[table].rows]
        terms = (term.split("=") for term in (narrow or "").split())
        is_narrow = least and all(row[name] == value for name, value in terms)
        limit = (min if is_narrow else max)(heights, default=0)
        return f"must be at most {limit}, the {column} of {table}" if whole(cell) > limit else None

    @judges(r"(\w+) on (\w+)")
    def problem_on_map(self, row, cell, kind, table):
        """Positions count from the first of the map's tiles."""
        found = next(iter(self.rows_with(table, self.key_of(table), row[self.key_of(table)])), {})
        width, height = (whole(found.get(side, "")) * TILE for side in ("size_w", "size_h"))
        if not width or not height:
            return None  # The map itself is wrong or missing, which another check tells.
        if kind == "points":
            points = json.loads(cell) if cell and not self.problem(row, cell, "points") else []
            inside = all(0 <= point["x"] <= width and 0 <= point["y"] <= height for point in points)
            return None if inside else f"lies outside the map, which has {width} × {height}"
        most = (width if kind == "x" else height) - STAGE
        inside = is_whole(cell) and STAGE <= int(cell) <= most
        return None if inside else f"must be from {STAGE} to {most}, or the edge of the map hides a part of the stage"

    def tiles(self, row, cell, path, names):
        columns = "position_x", "position_y", "size_w", "size_h"
        left, top, width, height = (min(whole(row[column]), 99) for column in columns)
        places = itertools.product(range(top, top + height), range(left, left + width))
        return self.archive(row, cell, path, [f"map_{y:02}_{x:02}={TILE}x{TILE}" for y, x in places])

    @judges(r"(list|some|1 to \d+) of (.+)")
    def problem_in_list(self, row, cell, kind, rule):
        if not cell and kind == "list":
            return None
        values = json.loads(cell) if is_json(cell) else None
        if not isinstance(values, list) or kind != "list" and not values:
            return "must be a list such as [1,2]"
        if kind.startswith("1 to ") and len(values) > int(kind.removeprefix("1 to ")):
            return f"may have {kind}"
        problems = (self.problem(row, str(value), rule) for value in values)
        return next((problem for problem in problems if problem), None)

    @judges(r"each (\w+) of (\w+)")
    def problem_in_set(self, row, cell, column, table):
        if problem := self.problem_in_list(row, cell, "some", table):
            return problem
        codes = self.schema.codes_in(dict(self.schema.tables[table])[column])
        found = [self.rows_with(table, self.key_of(table), str(key))[0][column] for key in json.loads(cell)]
        return None if sorted(found) == sorted(codes) else f"needs one of each {column}: {', '.join(codes)}"

    @judges(r"as (\w+) says")
    def problem_by_code(self, row, cell, column):
        rule = next(rule for name, rule in self.schema.tables[row.table.name] if name == column)
        _, further = (self.schema.codes_in(rule) or {}).get(row[column] or "0", ("", None))
        if not further:
            return None if not cell or is_whole(cell) else "must be a whole number"
        return self.problem(row, cell, further) or self.problem_as_reward(cell, further)

    def problem_as_reward(self, cell, name):
        """Whoever gets the row must have a use for it."""
        for column, rule in self.schema.tables.get(name, []):
            if column == "Given":
                column, _, rule = rule.partition(": ")
                given = self.rows_with(name, self.key_of(name), cell)[0]
                if self.problem(given, given[column], rule):
                    table, _, other = rule.partition(".")
                    return f"is of no use to anybody: no row of {table} has the {other} {given[column]}"
        return None

    def problem_in_reference(self, row, cell, table, column, same, or_none):
        if or_none and cell in ("", "0"):
            return None
        column = column or self.key_of(table)
        if any(not same or other[same] == row[same] for other in self.rows_with(table, column, cell or "0")):
            return None
        return f"is in no row of {table}" + (f" with the {same} {row[same]}" if same else "")

    # Files

    @judges(r"(archive|asset|cue|entry|file|tiles)( or none)? of ([^:]+)(?:: (.+))?")
    def problem_with_file(self, row, cell, kind, or_none, path, names):
        if or_none and cell in ("", "0"):
            return None
        return getattr(self, kind)(row, cell, self.filled(path, row), (names or "").split())

    def archive(self, row, _, path, names):
        if path not in self.assets:
            return f"needs the archive {path}, which is not there"
        held = {Path(name).stem: file for name, file in self.assets[path].entries.items()}
        sizes = dict(self.filled(name, row, path).partition("=")[::2] for name in names)
        missing = [name for name in sizes if name not in held]
        if missing:
            return f"needs {', '.join(missing)} in {path}"
        for name, size in sizes.items():
            if size and (found := "x".join(f"{side:g}" for side in held[name].pixels())) != size:
                return f"needs {name} in {path} with {size} pixels; {held[name].path} gives it {found}"
        return None

    asset = archive

    def cue(self, row, cell, path, names):
        if path not in self.cues:
            self.cues[path] = cues_in(self.assets[path]) if path in self.assets else set()
        return None if cell in self.cues[path] else f"is no cue of {path}"

    def entry(self, row, cell, path, names):
        if problem := self.archive(row, cell, path, names):
            return problem
        numbers = [str(entry.get("no")) for entry in rows_in(self.assets[path].entries[f"{names[0]}.json"]) or []]
        return None if cell in numbers else f"is no `no` of {names[0]} in {path}"

    def file(self, row, cell, path, sizes):
        files = [file for file in (self.content / path, (self.content / path).with_suffix(".svg")) if file.is_file()]
        if not files:
            return "names no file below web/"
        found = "x".join(f"{side:g}" for side in size_of(files[0])) if sizes else None
        return f"must have {sizes[0]} pixels; {files[0]} has {found}" if found not in (None, *sizes) else None

    def filled(self, text, row, archive=""):
        def value(match):
            name, other, cut = match.groups()
            if name == "stem":
                return Path(archive).stem
            if not other:
                return row[name].removesuffix(cut or "")
            rule = next(rule for column, rule in self.schema.tables[row.table.name] if column == name)
            table, first = rule.rpartition(" ")[2], re.match(r"\W*(\w*)", row[name])[1]
            found = next(iter(self.rows_with(table, self.key_of(table), first)), {other: ""})
            return found[other].removesuffix(cut or "")

        return re.sub(r"\{(\w+)(?:\.(\w+))?(?:-([^}]+))?\}", value, text)

    # Rows

    def key_of(self, table):
        if table not in self.schema.tables:
            raise ContentError(f"{self.content}/columns.txt: '{table}' is no rule and no table")
        return self.schema.tables[table][0][0]

    def rows_with(self, table, column, cell):
        if (table, column) not in self.found:
            rows = self.found[table, column] = defaultdict(list)
            for row in self.tables[table].rows if table in self.tables else []:
                rows[row[column]].append(row)
        return self.found[table, column].get(cell, [])
