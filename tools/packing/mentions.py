"""Looks for what pages, passages, scripts, figures, the loading screens and the code name."""

import csv
import itertools
import json
import posixpath
import re
from functools import cache
from pathlib import Path
from urllib.parse import unquote

from packing.draws import problems_in_draw_tables
from packing.files import read_text, rows_in, without
from packing.scripts import problems_in_scripts
from packing.sources import Archive
from packing.sounds import cues_in, problems_in_sounds

LINK = re.compile(r"""(?:\b(?:src|href)\s*=\s*["']|url\(["']?)([^"'()#?]+)""")
OUTSIDE = re.compile(r"[a-z]+:|//")
COMMENT = r"(?s)<!--.*?-->|/\*.*?\*/"
PASSAGE_TAG = re.compile(r"<(?:pi_[hv](\d+)>|(?=/?[a-zA-Z]))")

# Of every figure in a battle.
MOVES = ("wait", "standby", "attack", "special1", "special2", "special3", "damage", "win")

SETTINGS = {
    "ConnectConfig/connect.json": {"serverList", "isConnection"},
    "Settings/operator.json": {
        *("deviceBackupSecret", "pushToken", "cloudPush", "officialSiteUrl", "migrationHelpUrl", "newsUrl", "legal")
    },
}


def lines_of(file):
    return enumerate(file.read().decode().splitlines(), 1)


def problems_in_pages(files):
    for name, file in files.items():
        if not name.endswith((".html", ".css")):
            continue
        for number, line in enumerate(without(COMMENT, file.read().decode()).splitlines(), 1):
            if layout := re.search(r"display\s*:\s*(inline-)?(flex|grid)", line):
                yield f"{file.path}:{number}: the game does not know {layout[0]}; use a table"
            for link in LINK.findall(line):
                folder = posixpath.dirname(name)
                if OUTSIDE.match(link):
                    continue
                if link.startswith("/"):
                    near = posixpath.relpath(link, "/" + folder)
                    yield f"{file.path}:{number}: {link} may lie elsewhere on a real server; write {near}"
                elif posixpath.normpath(posixpath.join(folder, unquote(link))) not in files:
                    yield f"{file.path}:{number}: there is no file {link}"


def problems_in_passages(archives):
    for path, archive in archives.items():
        for name, file in archive.entries.items() if path.startswith("ab/novel/") else ():
            if name.endswith(".txt") and not file.read().strip():
                yield f"{file.path}: has no text"
            for number, line in lines_of(file) if name.endswith(".txt") else ():
                for tag in PASSAGE_TAG.finditer(line):
                    picture = f"illust_0{tag[1]}.png" if tag[1] else None
                    if not picture:
                        yield f"{file.path}:{number}: the only markup is a picture, such as <pi_h111>"
                    elif picture not in archive.entries:
                        yield f"{file.path}:{number}: {tag[0]} needs {picture.removesuffix('.png')} in this archive"


def lost_names_in(figure, pictures):
    """What the figure names, and does not have: its kind and the name."""
    bones, poses = figure["bones"], figure.get("poses", {})
    keys = [key for animation in figure.get("animations", {}).values() for key in animation.get("keys", [])]
    turned = [*poses.values(), *(key.get("bones", {}) for key in keys)]
    skins = [figure.get("pictures", {}), *figure.get("skins", {}).values()]
    for kind, known, named in (
        ("picture", pictures, [picture for skin in skins for picture, *_ in skin.values()]),
        ("bone", bones, [bone["parent"] for bone in bones.values() if "parent" in bone] + [*itertools.chain(*turned)]),
        ("pose", poses, [key["pose"] for key in keys if "pose" in key]),
    ):
        yield from ((kind, name) for name in dict.fromkeys(named) if name not in known)


def lost_moves_in(fighter):
    """What a battle asks of every figure. A blow lands with its event."""
    moves = fighter.get("animations", {})
    blows = [name for name in moves if name.startswith(("attack", "special", "support"))]
    events = {name: {event.get("string") for event in moves[name].get("events", [])} for name in blows}
    return [
        *(("bone", name) for name in {"target"} - fighter["bones"].keys()),
        *(("animation", name) for name in MOVES if name not in moves),
        *(('event "attack" in', name) for name in blows if "attack" not in events[name]),
    ]


def problems_in_figures(archives, is_shared):
    pictures = {
        path: {Path(name).stem for name in archive.entries if name.endswith(".png")}
        for path, archive in archives.items()
    }
    shared = {name for path, own in pictures.items() if is_shared(path) for name in own}
    for path, archive in archives.items():
        for name, file in archive.entries.items():
            if not name.endswith(".skeleton"):
                continue
            try:
                figure = json.loads(file.read())
                moves = lost_moves_in(figure) if path.startswith(("ab/builtin/figures.ab", "ab/unit/")) else ()
                for kind, lost in (*lost_names_in(figure, shared | pictures[path]), *moves):
                    yield f"{file.path}: needs the {kind} {lost}"
            except (AttributeError, KeyError, TypeError, ValueError) as error:
                yield f"{file.path}: is not laid out as in docs/content/motion.md: {error!r}"


def problems_in_settings(archives):
    """A wrong address locks every player out, and a changed key makes their devices' backups useless."""
    resources = archives.get("ab/builtin/resources.ab")
    if not resources:
        return
    for name, keys in SETTINGS.items():
        file = resources.entries.get(name)
        if not file:
            yield f"ab/builtin/resources.ab/{name}: is missing"
            continue
        settings = json.loads(file.read())
        found = settings.keys() if isinstance(settings, dict) else set()
        yield from (f"{file.path}: needs {key}" for key in sorted(keys - found))
        yield from (f"{file.path}: has no use for {key}" for key in sorted(found - keys))
        for key in ("officialSiteUrl", "migrationHelpUrl", "newsUrl"):
            address = str(settings.get(key) or "") if found else ""
            if address and not re.match(r"https?://|pages/", address):
                yield f"{file.path}: {key} '{address}' must begin with https://"
        if "serverList" in found:
            yield from (f"{file.path}: {problem}" for problem in problems_in_servers(settings["serverList"]))


def problems_in_servers(servers):
    known = [server for server in servers if isinstance(server, dict)] if isinstance(servers, list) else []
    server = next((server for server in known if server.get("name") == "cbt"), None)
    if not server:
        yield 'needs a server named "cbt"'
        return
    yield from (f"has no use for {key}" for key in sorted(server.keys() - {"name", "api", "cdn", "chat", "room"}))
    api, cdn, room = (str(server.get(key) or "") for key in ("api", "cdn", "room"))
    for key, address in (("api", api), ("cdn", cdn)) if api or cdn else ():
        if not re.fullmatch(r"https?://[^/\s]+/(\S+/)?", address):
            yield f"{key} '{address}' must be like https://game.example/ and end in /"
    if room and not re.fullmatch(r"[^/\s]+:\d+", room):
        yield f"room '{room}' must be like game.example:8650"


def problems_in_loading_screens(archives):
    for name, file in archives["ab/loading/loading.ab"].entries.items() if "ab/loading/loading.ab" in archives else ():
        if not name.endswith(".json"):
            continue
        rows = rows_in(file)
        if rows is None:
            yield f'{file.path}: must be like {{"content": [{{"no": 1, "text": "..."}}]}}'
        for row in rows or []:
            path, picture = row.get("resource_path"), row.get("resource_key")
            if path and (path not in archives or f"{picture}.png" not in archives[path].entries):
                yield f"{file.path}: no. {row.get('no')} needs {picture} in {path}"


def problems_in_films(content):
    path = content / "art/movie/films.tsv"
    lines = path.read_text("utf-8").splitlines() if path.exists() else []
    for row in csv.DictReader((line for line in lines if line[:1] != "#"), delimiter="\t"):
        film = f"movie/movie_{row['archive']}.ab/{row['name']}.webm"
        if not (content / film).exists():
            yield f"{path}: there is no {film}; tools/film_movie.py {row['name']} makes it"


def names_held_by(archive):
    """Its assets without their endings, and the cues of its sheets."""
    return cues_in(archive) | {Path(name).stem for name in archive.entries}


def problems_in_asked(archives, content):
    path = content / "asked.txt"
    held = cache(lambda archive: names_held_by(archives[archive]) if archive in archives else set())
    for number, line in enumerate(read_text(path).splitlines() if path.exists() else [], 1):
        archive, _, name = line.partition(" ")
        if archive != "#" and name not in held(archive):
            yield (
                f"{path}:{number}: {archive} has no {name}, which the code asks for. "
                "If it no longer does, run tools/list_asked.py"
            )


def check_mentions(archives, pages, content, is_shared):
    return [
        *problems_in_pages(pages),
        *problems_in_passages(archives),
        *problems_in_scripts(archives),
        *problems_in_sounds(archives, is_shared),
        *problems_in_figures(archives, is_shared),
        *problems_in_settings(archives),
        *problems_in_loading_screens(archives),
        *problems_in_films(content),
        *problems_in_asked(archives | {"web": Archive(pages)}, content),
        *problems_in_draw_tables(archives),
    ]
