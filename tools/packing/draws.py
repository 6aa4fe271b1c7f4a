"""Checks the tables that choose how a draw is presented: a wrong one costs the player the show."""

import json

from make_draw_tables import FLAGS, KINDS, RARITIES, TABLES

FOLDER = "Lottery/table/"
# Of the cut-ins. The tables that we make do without them.
OTHER_NAMES = {"tap": ("hikari_and_uru", "gekiatu2")}


def problems_in_draw_table(table, columns, known):
    rows, patterns = table["results"], table["patterns"]
    for row in rows:
        if tuple(row["keys"]) != columns or len(row["values"]) != len(columns):
            yield f"the row {row} must have the columns {', '.join(columns)}"
        for value, choice in zip(row["values"], known):
            if value not in choice:
                yield f"the row {row} has {value}, which is none of {', '.join(sorted(choice))}"
    draws = [f"{kind}_{rarity}_{flag}" for kind in KINDS for rarity in RARITIES for flag in FLAGS]
    if sorted(patterns["keys"]) != sorted(draws) or len(patterns["values"]) != len(draws):
        yield f"must have weights for each of {', '.join(draws)}"
    for draw, weights in zip(patterns["keys"], patterns["values"]):
        if [type(weight) is int and weight >= 0 for weight in weights["values"]] != [True] * len(rows):
            yield f"{draw} needs {len(rows)} whole numbers, a weight for each row"


def problems_in_draw_tables(archives):
    entries = archives["ab/builtin/resources.ab"].entries if "ab/builtin/resources.ab" in archives else {}
    for name, (columns, rows) in TABLES.items() if any(entry.startswith(FOLDER) for entry in entries) else ():
        file = entries.get(f"{FOLDER}{name}.json")
        if not file:
            yield f"ab/builtin/resources.ab/{FOLDER}{name}.json: is missing; tools/make_draw_tables.py writes it"
            continue
        values = zip(*(row for row, _, _ in rows))
        known = [{*map(str, choice), *OTHER_NAMES.get(column, ())} for column, choice in zip(columns, values)]
        try:
            problems = [*problems_in_draw_table(json.loads(file.read()), columns, known)]
        except (AttributeError, KeyError, TypeError) as error:
            problems = [f"is not laid out as tools/make_draw_tables.py does: {error!r}"]
        yield from (f"{file.path}: {problem}" for problem in problems)
