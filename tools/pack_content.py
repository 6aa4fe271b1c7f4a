#!/usr/bin/env python3
"""Packs the sample content into what the client and the sample server read, and refuses what would fail a player.
docs/content.md gives the rules.

usage: pack_content.py CONTENT_FOLDER OUTPUT_FOLDER
"""

import hashlib
import json
import os
import sys
from pathlib import Path

from packing.drawings import refuse_wrong_drawings
from packing.files import LOOKED_AT, PROJECT, ContentError, stamp_of, state_of, write_file
from packing.letters import problems_in_letters
from packing.mentions import check_mentions
from packing.sources import Archive, Generated, by_name
from packing.tables import check_tables, read_tables
from packing.templates import check_templates

# Each archive below these belongs to one row of a table and has the same names as its neighbours.
ONE_ARCHIVE_A_RECORD = ("ab/unit/", "ab/weapon/", "ab/map/", "ab/novel/")
PLATFORM_FOLDER = "served/android/"
VERSION_LIST = PLATFORM_FOLDER + "resource_version.json"
RESOURCES = "packaged/ab/builtin/resources.ab"


def is_shared(path):
    return not path.startswith(ONE_ARCHIVE_A_RECORD)


def refuse_clashes(archives):
    """Assets are found by bare name, so two different ones of one name would make a screen depend on the way to it."""
    seen = {}
    for path, archive in archives.items():
        if not is_shared(path):
            continue
        for entry, file in archive.entries.items():
            place, first = seen.setdefault(Path(entry).name, (f"{path}/{entry}", file))
            if first != file and first.read() != file.read():
                raise ContentError(f"{path}/{entry}: {place} has the same name and is something else")


def plan_outputs(content):
    refuse_wrong_drawings(content)
    assets = {f"ab/{name}": file for name, file in by_name(content, content / "ab").items()}
    movies = {f"{PLATFORM_FOLDER}movie/{name}": file for name, file in by_name(content, content / "movie").items()}
    pages = by_name(content, content / "web")
    tables = read_tables(content / "tables")

    archives = {path: file for path, file in assets.items() if isinstance(file, Archive)}
    refuse_clashes(archives)
    problems = check_tables(tables, archives, content)
    problems += check_templates(archives, content, is_shared)
    problems += check_mentions(archives, pages, content, is_shared)
    problems += problems_in_letters(archives, pages, tables)
    if problems:
        raise ContentError("\n".join(problems))

    outputs = {("packaged/" if "ab/builtin/" in path else PLATFORM_FOLDER) + path: assets[path] for path in assets}
    outputs |= movies
    outputs |= {f"served/{name}": file for name, file in pages.items()}
    outputs |= {f"tables/{name}.tsv": Generated(table.text) for name, table in tables.items()}

    resources = outputs.setdefault(RESOURCES, Archive({}))
    listed = [{"path": path, "version": 0} for path in archives]
    resources.entries["AssetBundleList.json"] = Generated(json.dumps({"ablist": listed}))
    return outputs


# Writing


def version_list(records):
    """A version is taken from the archive's bytes, so it changes when they do and is the same on every machine."""
    files = [
        {
            "file": path.removeprefix(PLATFORM_FOLDER),
            "size": record["size"],
            "md5": record["md5"],
            "version": int(record["md5"][:7], 16) + 1,
        }
        for path, record in sorted(records.items())
        if path.startswith(PLATFORM_FOLDER) and path.endswith(".ab")
    ]
    return json.dumps({"files": files}, indent=1)


MODULES = [module.__file__ for module in sys.modules.values() if getattr(module, "__file__", None)]
TOOL = "".join(stamp_of(path) for path in sorted(MODULES) if PROJECT in Path(path).resolve().parents)


def digest_of(stamp):
    """A change of this tool repacks everything."""
    return hashlib.md5((TOOL + stamp).encode()).hexdigest()


def stamp_of_folder(folder):
    paths = [f"{below}/{name}" for below, _, names in os.walk(folder) for name in names]
    return str([(path, state_of(path)) for path in paths])


def sources_beside(*folders):
    """What else the result depends on, such as the code that names the scripts' commands, or a font."""
    known = tuple(f"{folder.absolute()}/" for folder in folders)
    return {path: state for path, state in LOOKED_AT.items() if state and not path.startswith(known)}


def is_untouched(target, record):
    """An edited copy is written anew at once, or its author would lose the change some builds later."""
    return target.exists() and os.stat(target).st_mtime_ns == record.get("time")


def is_up_to_date(ledger, output):
    return all(state_of(path) == state for path, state in ledger["sources"].items()) and all(
        is_untouched(output / path, record) for path, record in ledger["files"].items()
    )


def update(target, file, record):
    """Writes the file unless its record shows that it is up to date. Gives the record as it is now."""
    stamp = digest_of(file.stamp())
    if record and record["stamp"] == stamp and is_untouched(target, record):
        return record
    data = file.read()
    write_file(target, data)
    digest = hashlib.md5(data).hexdigest()
    return {"stamp": stamp, "size": len(data), "md5": digest, "time": os.stat(target).st_mtime_ns}


def pack(content, output):
    ledger_path = output / "ledger.json"
    ledger = json.loads(ledger_path.read_text()) if ledger_path.exists() else {"content": None, "files": {}}
    records = ledger["files"]
    whole = digest_of(stamp_of_folder(content))
    if ledger["content"] == whole and is_up_to_date(ledger, output):
        return  # Most builds end here.

    outputs = plan_outputs(content)
    ledger["content"] = None
    try:
        for path in records.keys() - outputs.keys() - {VERSION_LIST}:
            (output / path).unlink(missing_ok=True)
            del records[path]
        for path, file in outputs.items():
            records[path] = update(output / path, file, records.get(path))
        versions = Generated(version_list(records))
        records[VERSION_LIST] = update(output / VERSION_LIST, versions, records.get(VERSION_LIST))
        ledger |= {"content": whole, "sources": sources_beside(content, output)}
    finally:
        write_file(ledger_path, json.dumps(ledger).encode())


if __name__ == "__main__":
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    try:
        pack(Path(sys.argv[1]), Path(sys.argv[2]))
    except (ContentError, OSError) as error:
        sys.exit(f"error: {error}")
