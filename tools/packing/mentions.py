"""Looks for what pages, passages, cue sheets, figures and the loading screens name."""

import csv
import json
import posixpath
import re
from pathlib import Path

LINK = re.compile(r"""(?:\b(?:src|href)="|url\(["']?)([^"'()#?]+)""")
OUTSIDE = re.compile(r"[a-z]+:|//")
PASSAGE_TAG = re.compile(r"<(?:pi_([hv])(\d+)>)?")
CUE = re.compile(r"(\S+)\s+(\S+)((?:\s+(?:(?:gain|detune|hush|control\d+)=[\d.:,]+|loop=\d+\.\.\d+))*)\s*(#.*)?")


def lines_of(file):
    return enumerate(file.read().decode().splitlines(), 1)


def problems_in_pages(files):
    for name, file in files.items():
        if not name.endswith((".html", ".css")):
            continue
        for number, line in lines_of(file):
            for link in LINK.findall(line):
                target = posixpath.normpath(posixpath.join(posixpath.dirname(name), link))
                if not OUTSIDE.match(link) and target not in files:
                    yield f"{file.path}:{number}: there is no file {link}"


def problems_in_passages(archives):
    for path, archive in archives.items():
        for name, file in archive.entries.items() if path.startswith("ab/novel/") else ():
            for number, line in lines_of(file) if name.endswith(".txt") else ():
                for tag in PASSAGE_TAG.finditer(line):
                    picture = f"illust_{int(tag[2]):04}.png" if tag[2] else None
                    if not picture:
                        yield f"{file.path}:{number}: the only markup is a picture, such as <pi_h111>"
                    elif picture not in archive.entries:
                        yield f"{file.path}:{number}: {tag[0]} needs {picture.removesuffix('.png')} in this archive"


def problems_in_sounds(archives):
    clips = {Path(name).stem for archive in archives.values() for name in archive.entries if name.endswith(".ogg")}
    for path, archive in archives.items():
        if not path.endswith("_voice.ab") and not path.startswith("ab/sound/"):
            continue
        for name, file in archive.entries.items():
            for number, line in lines_of(file) if name.endswith(".txt") else ():
                cue = CUE.fullmatch(line)
                if cue and cue[2] not in clips:
                    yield f"{file.path}:{number}: there is no clip {cue[2]}"
                elif not cue and line.strip() and not line.startswith("#"):
                    yield f"{file.path}:{number}: is no cue, its clip and options as in docs/content/sound.md"


def problems_in_figures(archives):
    pictures = {Path(name).stem for archive in archives.values() for name in archive.entries if name.endswith(".png")}
    for archive in archives.values():
        for name, file in archive.entries.items():
            if name.endswith(".skeleton"):
                figure = json.loads(file.read())
                for skin in [figure.get("pictures", {}), *figure.get("skins", {}).values()]:
                    for part, (picture, *_) in skin.items():
                        if picture not in pictures:
                            yield f"{file.path}: {part} needs the picture {picture}"


def problems_in_loading_screens(archives):
    for name, file in archives["ab/loading/loading.ab"].entries.items() if "ab/loading/loading.ab" in archives else ():
        for row in json.loads(file.read()).get("content", []) if name.endswith(".json") else ():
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


def check_mentions(archives, pages, content):
    return [
        *problems_in_pages(pages),
        *problems_in_passages(archives),
        *problems_in_sounds(archives),
        *problems_in_figures(archives),
        *problems_in_loading_screens(archives),
        *problems_in_films(content),
    ]
