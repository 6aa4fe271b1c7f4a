"""Checks the tables against sample/content/columns.txt, which says what each column takes."""

import itertools
import json
import re
from collections import Counter, defaultdict
from pathlib import Path
from unicodedata import east_asian_width

from packing.files import ContentError, like, read_text, rows_in
from packing.pictures import size_of
from packing.sounds import cues_in

REFERENCE = re.compile(r"([a-z_]+\d*)(?:\.(\w+))?(?:, same (\w+))?( or 0)?")
TILE = 512
CODE = re.compile(r"(-?\d+) ([^:]+)(?:: (.+))?")


def is_number(cell):
    return re.fullmatch(r"-?\d+(\.\d+)?", cell) is not None


def is_whole(cell, bits=32):
    return re.fullmatch(r"0|-?[1-9]\d*", cell) is not None and abs(int(cell)) < 1 << (bits - 1)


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


def is_plain(cell):
    """Without tags, places to fill, and what a spreadsheet writes when a formula fails."""
    return not re.search(r"</?(color|size|[bi]|lt)\b|\{\w|#(REF!|N/A|NAME\?|VALUE!|DIV/0!|NUM!|NULL!)", cell)


PLAIN = {
    "text": (is_plain, "must be plain text, without tags, {0} or the error of a formula"),
    "words": (lambda cell: cell.strip() != "" and is_plain(cell), "must be plain text, and not empty"),
    "text with {0}": (lambda cell: is_plain(cell.replace("{0}", "")), "must be plain text, but for {0}"),
    "whole": (lambda cell: not cell or is_whole(cell) and int(cell) >= 0, "must be a whole number from 0 on"),
    "signed": (lambda cell: not cell or is_whole(cell), "must be a whole number"),
    "time": (lambda cell: not cell or is_whole(cell, 64) and 0 <= int(cell) < 1 << 32, "must be in seconds since 1970"),
    "clock": (lambda cell: re.fullmatch(r"([01]\d|2[0-3])(:[0-5]\d){2}", cell), "must be like 07:30:00"),
    "number": (lambda cell: not cell or is_number(cell), "must be a number"),
    "count": (lambda cell: is_whole(cell) and int(cell) > 0, "must be a whole number from 1 on"),
    "flag": (lambda cell: cell in ("", "0", "1"), "must be 0 or 1"),
    "point": (lambda cell: not cell or is_json(cell) and is_point(json.loads(cell)), 'must be like {"x":1,"y":2}'),
    "points": (lambda cell: not cell or is_json(cell) and are_points(json.loads(cell)), 'must be like [{"x":1,"y":2}]'),
}


def is_exempt(row, exception):
    column, _, value = exception.partition("=")
    return exception != "" and row[column] == value


class Row(dict):
    """The cells by column, as they are written. One that is left out is empty."""

    def __init__(self, table, line, cells):
        super().__init__(cells)
        self.table = table
        self.line = line

    def __missing__(self, column):
        return ""


class Table:
    def __init__(self, path):
        self.path = path
        self.name = path.stem
        self.text = "\n".join(map(self.unquoted, read_text(path).split("\n")))
        self.rows = []
        self.columns = []
        for number, line in enumerate(self.text.split("\n"), 1):
            if not line or line.startswith("#"):
                continue
            cells = line.split("\t")
            if not self.columns:
                self.columns, self.head = cells, number
            elif len(cells) > len(self.columns):
                raise ContentError(f"{path}:{number}: has more cells than there are columns")
            else:
                self.rows.append(Row(self, number, zip(self.columns, cells)))

    @staticmethod
    def unquoted(line):
        """A spreadsheet quotes cells that hold a comma or a quotation mark, and fills lines up with tabs."""
        cells = line.rstrip("\t").split("\t")
        return "\t".join(cell[1:-1].replace('""', '"') if re.fullmatch('".+"', cell) else cell for cell in cells)


class Schema:
    """What columns.txt says, as it is written there."""

    def __init__(self, path):
        self.codes = {}
        self.tables = {}
        columns = None
        for number, line in enumerate(read_text(path).splitlines() if path.exists() else [], 1):
            if not line.strip() or line.startswith("#"):
                continue
            if not line.startswith(" "):
                columns = self.codes if line == "Codes" else self.tables.setdefault(line, [])
                continue
            names, _, rule = line.strip().partition("  ")
            if not rule or columns is None:
                raise ContentError(f"{path}:{number}: needs a name, two spaces and what it takes")
            if columns is self.codes:
                self.codes[names] = rule.strip()
            else:
                columns += [(name, rule.strip()) for name in names.split()]

    def codes_in(self, rule):
        """The meaning and the further rule of each code, or nothing if the rule is no list of codes."""
        first, _, others = rule.partition(", ")
        if first in self.codes:
            rule = self.codes[first] + (", " + others if others else "")
        if not re.match(r"-?\d", rule):
            return None
        codes = (CODE.fullmatch(code) for code in re.split(r", (?=-?\d+ )", rule))
        return {code[1]: (code[2], code[3]) for code in codes}


class Checker:
    def __init__(self, schema, tables, assets, content):
        self.schema = schema
        self.tables = tables
        self.assets = assets
        self.content = content
        self.problems = []
        self.found = {}
        self.cues = {}

    def report(self, row, problem):
        self.problems.append(f"{row.table.path}:{row.line}: {problem}")

    def check(self):
        folder = self.content / "tables"
        self.problems += [f"{folder}/{name}.tsv: is missing" for name in self.schema.tables if name not in self.tables]
        sound = [table for table in self.tables.values() if self.knows_columns_of(table)]
        for table in sound:
            for column, rule in self.schema.tables[table.name]:
                if column in ("Once", "Alike", "Counts", "Ends", "Has"):
                    getattr(self, column.lower())(table, rule)
                elif rule == "key":
                    self.once(table, column)
        for table in sound:
            for column, rule in self.schema.tables[table.name]:
                if column in ("Needs", "When", "Some"):
                    getattr(self, column.lower())(table, rule)
                elif column not in ("Once", "Alike", "Counts", "Ends", "Has", "Given"):
                    self.each(table, column, "count" if rule == "key" else rule)
        return self.problems

    def knows_columns_of(self, table):
        rules = self.schema.tables.get(table.name)
        if rules is None:
            self.problems.append(f"{table.path}: there is no table of that name")
            return False
        if not table.columns:
            self.problems.append(f"{table.path}:1: must name its columns")
            return False
        lost = [column for column in table.columns if column not in dict(rules)]
        wrong = [f"there is no column '{column}'{like(column, dict(rules)) or '; columns.txt lists them'}" for column in lost]
        wrong += [f"names the column '{column}' twice" for column, count in Counter(table.columns).items() if count > 1]
        self.problems += [f"{table.path}:{table.head}: {problem}" for problem in wrong]
        return not wrong

    def each(self, table, column, rule):
        for row in table.rows:
            if problem := self.problem(row, row[column], rule):
                self.report(row, f"{column} '{row[column]}' {problem}")

    # One cell

    def problem(self, row, cell, rule):
        """What is wrong with the cell, or nothing."""
        if rule in PLAIN:
            fits, demand = PLAIN[rule]
            return None if fits(cell) else demand
        if match := re.fullmatch(r"(.+) up to (\d+) wide", rule):
            is_long = width_of(cell.replace("{0}", "")) > int(match[2])
            too_long = f"is too long for its box, which takes {match[2]} full-width letters"
            return self.problem(row, cell, match[1]) or (too_long if is_long else None)
        if match := re.fullmatch(r"(\d+) to (\d+)", rule):
            is_between = is_whole(cell or "0") and int(match[1]) <= whole(cell) <= int(match[2])
            return None if is_between else f"must be from {rule}"
        if match := re.fullmatch(r"from (\w+) on", rule):
            return None if is_whole(cell) and int(cell) >= whole(row[match[1]]) else f"must be at least the {match[1]}"
        if match := re.fullmatch(r"(\w+) on (\w+)", rule):
            return self.problem_on_map(row, cell, *match.groups())
        if match := re.fullmatch(r"(list|some|1 to \d+) of (.+)", rule):
            return self.problem_in_list(row, cell, *match.groups())
        if match := re.fullmatch(r"each (\w+) of (\w+)", rule):
            return self.problem_in_list(row, cell, "some", match[2]) or self.problem_in_set(cell, *match.groups())
        if match := re.fullmatch(r"as (\w+) says", rule):
            return self.problem_by_code(row, cell, match[1])
        if match := re.fullmatch(r"time after (\w+)", rule):
            if problem := self.problem(row, cell, "time"):
                return problem
            return None if whole(row[match[1]]) < whole(cell) else f"must be after {match[1]}"
        if match := re.fullmatch(r"up to (\w+)\.(\w+)(?:, the least for (.+))?", rule):
            return self.problem_with_height(row, cell, *match.groups())
        if match := re.fullmatch(r"rows of (\w+), same (\w+)", rule):
            count = len(self.rows_with(match[1], match[2], row[match[2]]))
            return None if cell == str(count) else f"must be {count}, as many as {match[1]} has for the {match[2]}"
        if rule.startswith("like "):
            pattern = self.filled(rule.removeprefix("like "), row)
            return None if re.fullmatch(pattern.replace("#", r"\d"), cell) else f"must be like {pattern}"
        if match := re.fullmatch(r"(archive|asset|cue|entry|file|tiles)( or none)? of ([^:]+)(?:: (.+))?", rule):
            if match[2] and cell in ("", "0"):
                return None
            return getattr(self, match[1])(row, cell, self.filled(match[3], row), (match[4] or "").split())
        if codes := self.schema.codes_in(rule):
            meanings = ", ".join(f"{code} {meaning}" for code, (meaning, _) in codes.items())
            return None if (cell or "0") in codes else f"is none of {meanings}"
        if match := REFERENCE.fullmatch(rule):
            return self.problem_in_reference(row, cell, match)
        words = rule.split(", ")
        return None if (cell or "nothing") in words else f"is none of {rule}"

    def problem_with_height(self, row, cell, table, column, narrow):
        if problem := self.problem(row, cell, "whole"):
            return problem
        heights = [whole(other[column]) for other in self.tables[table].rows]
        is_narrow = narrow and all(row[name] == value for name, value in (term.split("=") for term in narrow.split()))
        limit = (min if is_narrow else max)(heights, default=0)
        return f"must be at most {limit}, the {column} of {table}" if whole(cell) > limit else None

    def problem_on_map(self, row, cell, kind, table):
        """Positions count from the first of the map's tiles."""
        found = next(iter(self.rows_with(table, self.key_of(table), row[self.key_of(table)])), {})
        width, height = (whole(found.get(side, "")) * TILE for side in ("size_w", "size_h"))
        if kind == "points":
            points = json.loads(cell) if cell and not self.problem(row, cell, "points") else []
            inside = all(0 <= point["x"] <= width and 0 <= point["y"] <= height for point in points)
        else:
            inside = is_whole(cell) and 0 <= int(cell) <= (width if kind == "x" else height)
        return None if inside else f"lies outside the map, which has {width} × {height}"

    def tiles(self, row, cell, path, names):
        columns = "position_x", "position_y", "size_w", "size_h"
        left, top, width, height = (min(whole(row[column]), 99) for column in columns)
        places = itertools.product(range(top, top + height), range(left, left + width))
        return self.archive(row, cell, path, [f"map_{y:02}_{x:02}={TILE}x{TILE}" for y, x in places])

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

    def problem_in_set(self, cell, column, table):
        codes = self.schema.codes_in(dict(self.schema.tables[table])[column])
        found = [self.rows_with(table, self.key_of(table), str(key))[0][column] for key in json.loads(cell)]
        return None if sorted(found) == sorted(codes) else f"needs one of each {column}: {', '.join(codes)}"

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

    def problem_in_reference(self, row, cell, match):
        table, column, same, or_none = match.groups()
        if or_none and cell in ("", "0"):
            return None
        column = column or self.key_of(table)
        if any(not same or other[same] == row[same] for other in self.rows_with(table, column, cell or "0")):
            return None
        return f"is in no row of {table}" + (f" with the {same} {row[same]}" if same else "")

    # Files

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

    # Whole rows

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

    def once(self, table, rule):
        rule, _, exception = rule.partition(", unless ")
        seen = {}
        for row in table.rows:
            if is_exempt(row, exception):
                continue
            first = seen.setdefault(tuple(row[column] for column in rule.split()), row)
            if first is not row:
                same = " and ".join(f"{column} {row[column]}" for column in rule.split())
                self.report(row, f"has the same {same} as line {first.line}")

    def alike(self, table, rule):
        """Rows with the same first column have the same second one."""
        rule, _, exception = rule.partition(", unless ")
        group, column = rule.split()
        seen = {}
        for row in table.rows:
            if is_exempt(row, exception):
                continue
            first = seen.setdefault(row[group], row)
            if first[column] != row[column]:
                self.report(row, f"{column} must be {first[column]}, as in line {first.line} with the same {group}")

    def when(self, table, rule):
        """Such as: quest_type=4: dayofweek count. Without a value, anything but 0 counts."""
        condition, _, demand = rule.partition(": ")
        (name, _, value), (column, _, demand) = condition.partition("="), demand.partition(" ")
        for row in table.rows:
            if (row[name] == value if value else row[name] not in ("", "0")) and (
                problem := self.problem(row, row[column], demand)
            ):
                self.report(row, f"{column} '{row[column]}' {problem}, since {name} is {row[name]}")

    def some(self, table, rule):
        rule, _, exception = rule.partition(", unless ")
        for row in table.rows:
            if not is_exempt(row, exception) and all(row[column] in ("", "0") for column in rule.split()):
                self.report(row, f"needs a number above 0 in one of {', '.join(rule.split())}")

    def counts(self, table, rule):
        """The last column runs 1, 2, 3 ... among the rows that are alike in the others."""
        *alike, number = rule.split()
        groups = defaultdict(dict)
        for row in table.rows:
            group = groups[tuple(row[column] for column in alike)]
            if row[number] in group:
                self.report(row, f"has the same {' and '.join(rule.split())} as line {group[row[number]].line}")
            group[row[number]] = row
        for group in groups.values():
            for cell, row in group.items():
                if is_whole(cell) and int(cell) > 1 and str(int(cell) - 1) not in group:
                    self.report(row, f"{number} {cell} needs a row with the {number} {int(cell) - 1} before it")

    def ends(self, table, column):
        key = self.key_of(table.name)
        for row in table.rows:
            way, following = [], row
            while following and following[key] not in way:
                way.append(following[key])
                following = next(iter(self.rows_with(table.name, key, following[column])), None)
            if following is row:
                self.report(row, f"{column} leads in a circle: {', '.join([*way, row[key]])}")

    def has(self, table, rule):
        terms = [term.partition("=")[::2] for term in rule.split()]
        fits = (all(row[column] == value if value else row[column] for column, value in terms) for row in table.rows)
        if not any(fits):
            wanted = " and the ".join(" ".join(term).rstrip() for term in terms)
            self.problems.append(f"{table.path}: needs a row with the {wanted}")

    def needs(self, table, rule):
        """Such as: map_stage map_id stage_type=2|3, unless map_type=1"""
        rule, _, exception = rule.partition(", unless ")
        other, *terms = rule.split()
        pairs = [(term.partition("=")[0], term.partition("=")[2] or term) for term in terms]
        columns = dict(self.schema.tables[table.name])
        for row in table.rows:
            if is_exempt(row, exception):
                continue
            wanted = {column: [row[value]] if value in columns else value.split("|") for column, value in pairs}
            candidates = self.rows_with(other, pairs[0][0], wanted[pairs[0][0]][0])
            if not any(all(found[column] in cells for column, cells in wanted.items()) for found in candidates):
                terms = (f"{column} {' or '.join(cells)}" for column, cells in wanted.items())
                self.report(row, f"needs a row in {other} with {' and '.join(terms)}")


def read_tables(folder):
    tables = {}
    for path in sorted(folder.glob("[!.]*")):
        if path.suffix != ".tsv":
            raise ContentError(f"{path}: is no table; save it as text with tabs between the cells, and the ending .tsv")
        tables[path.stem] = Table(path)
    return tables


def check_tables(tables, assets, content):
    return Checker(Schema(content / "columns.txt"), tables, assets, content).check()
