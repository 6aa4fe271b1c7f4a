"""Checks the tables against sample/content/columns.txt, which says what each column takes."""

import re
from collections import Counter, defaultdict
from itertools import pairwise

from packing.cells import CellChecker, is_whole, whole
from packing.files import ContentError, like, read_text

CODE = re.compile(r"(-?\d+) ([^:]+)(?:: (.+))?")


def of_some_rows(rule):
    """The rule without its last words, such as ", if kind=2" or ", unless kind=2", and a test for the rows meant."""
    rule, word, condition = re.fullmatch(r"(.*?)(?:, (if|unless) (\S+))?", rule).groups()
    column, _, value = (condition or "").partition("=")
    return rule, lambda row: not word or (row[column] == value) == (word == "if")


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
        lines = read_text(path).split("\n")
        for number, line in enumerate(lines, 1):
            if re.search(r'(^|\t)"([^"]|"")*$', line):
                problem = "has a line break in a cell, or a quotation that does not end; write \\n for a line break"
                raise ContentError(f"{path}:{number}: {problem}")
        self.text = "\n".join(map(self.unquoted, lines))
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


class TableChecker(CellChecker):
    def __init__(self, *content):
        super().__init__(*content)
        self.problems = []

    def report(self, row, problem):
        cells, columns = len(row), len(row.table.columns)
        hint = f"; the line has {cells} of {columns} cells, so a tab may be missing" if cells < columns else ""
        self.problems.append(f"{row.table.path}:{row.line}: {problem}{hint}")

    def check(self):
        folder = self.content / "tables"
        self.problems += [f"{folder}/{name}.tsv: is missing" for name in self.schema.tables if name not in self.tables]
        sound = [table for table in self.tables.values() if self.knows_columns_of(table)]
        for table in sound:
            for column, rule in self.schema.tables[table.name]:
                if column in ("Once", "Alike", "Counts", "Rises", "Ends", "Has"):
                    getattr(self, column.lower())(table, rule)
                elif rule == "key":
                    self.once(table, column)
        for table in sound:
            for column, rule in self.schema.tables[table.name]:
                if column in ("Needs", "When", "Some", "Reached"):
                    getattr(self, column.lower())(table, rule)
                elif column not in ("Once", "Alike", "Counts", "Rises", "Ends", "Has", "Given"):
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
        known = dict(rules)
        wrong = [
            f"there is no column '{column}'" + (like(column, known) or "; columns.txt lists them")
            for column in table.columns
            if column not in known
        ]
        wrong += [f"names the column '{column}' twice" for column, count in Counter(table.columns).items() if count > 1]
        self.problems += [f"{table.path}:{table.head}: {problem}" for problem in wrong]
        return not wrong

    def each(self, table, column, rule):
        for row in table.rows:
            if problem := self.problem(row, row[column], rule):
                self.report(row, f"{column} '{row[column]}' {problem}")

    def once(self, table, rule):
        rule, concerns = of_some_rows(rule)
        seen = {}
        for row in table.rows:
            if not concerns(row):
                continue
            first = seen.setdefault(tuple(row[column] for column in rule.split()), row)
            if first is not row:
                same = " and ".join(f"{column} {row[column]}" for column in rule.split())
                self.report(row, f"has the same {same} as line {first.line}")

    def alike(self, table, rule):
        """Rows with the same first column have the same second one."""
        rule, concerns = of_some_rows(rule)
        group, column = rule.split()
        seen = {}
        for row in table.rows:
            if not concerns(row):
                continue
            first = seen.setdefault(row[group], row)
            if first[column] != row[column]:
                self.report(row, f"{column} must be {first[column]}, as in line {first.line} with the same {group}")

    def when(self, table, rule):
        """Such as: quest_type=4 price=0: dayofweek count. Without a value, anything but 0 counts."""
        condition, _, demand = rule.partition(": ")
        terms = [term.partition("=")[::2] for term in condition.split()]
        column, _, demand = demand.partition(" ")
        for row in table.rows:
            if all(row[name] == value if value else row[name] not in ("", "0") for name, value in terms) and (
                problem := self.problem(row, row[column], demand)
            ):
                reason = " and ".join(f"{name} is {row[name]}" for name, _ in terms)
                self.report(row, f"{column} '{row[column]}' {problem}, since {reason}")

    def some(self, table, rule):
        rule, concerns = of_some_rows(rule)
        for row in table.rows:
            if concerns(row) and all(row[column] in ("", "0") for column in rule.split()):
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

    def rises(self, table, rule):
        for before, row in pairwise(table.rows):
            for column in rule.split():
                if is_whole(row[column]) and whole(row[column]) <= whole(before[column]):
                    self.report(row, f"{column} {row[column]} must be above {before[column]}, that of line {before.line}")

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
        rule, concerns = of_some_rows(rule)
        other, *terms = rule.split()
        pairs = [(term.partition("=")[0], term.partition("=")[2] or term) for term in terms]
        columns = dict(self.schema.tables[table.name])
        for row in table.rows:
            if not concerns(row):
                continue
            wanted = {column: [row[value]] if value in columns else value.split("|") for column, value in pairs}
            candidates = self.rows_with(other, pairs[0][0], wanted[pairs[0][0]][0])
            if not any(all(found[column] in cells for column, cells in wanted.items()) for found in candidates):
                terms = (f"{column} {' or '.join(self.told(other, column, cells))}" for column, cells in wanted.items())
                self.report(row, f"needs a row in {other} with {' and '.join(terms)}")

    def told(self, table, column, cells):
        """With the meanings of codes."""
        codes = self.schema.codes_in(dict(self.schema.tables.get(table, [])).get(column, "")) or {}
        return [f"{cell} ({codes[cell][0]})" if cell in codes else cell for cell in cells]

    def reached(self, table, rule):
        """Such as: stage_id by map_route start_id end_id, same map_id, from stage_type=2. Roads lead both ways."""
        node, roads, first, second, same, column, value = re.fullmatch(
            r"(\w+) by (\w+) (\w+) (\w+), same (\w+), from (\w+)=(\w+)", rule
        ).groups()
        maps = defaultdict(list)
        for row in table.rows:
            maps[row[same]].append(row)
        for each, rows in maps.items():
            ways = [{road[first], road[second]} for road in self.rows_with(roads, same, each)]
            reached = {row[node] for row in rows if row[column] == value}
            while further := {there for way in ways if way & reached for there in way} - reached:
                reached |= further
            for row in rows if reached else ():
                if row[node] not in reached:
                    self.report(row, f"no {roads} leads to the {node} {row[node]} from where {column} is {value}")


def read_tables(folder):
    tables = {}
    for path in sorted(folder.glob("[!.]*")):
        if path.suffix != ".tsv":
            raise ContentError(f"{path}: is no table; save it as text with tabs between the cells, and the ending .tsv")
        tables[path.stem] = Table(path)
    return tables


def check_tables(tables, assets, content):
    return TableChecker(Schema(content / "columns.txt"), tables, assets, content).check()
