"""Checks the cue sheets: a line that the game cannot use is silence."""

import re
import struct
from functools import cache
from pathlib import Path

NUMBER = r"(?:\d+\.?\d*|\.\d+)"
OPTION = rf"(?:gain|detune|hush)={NUMBER}|control\d+={NUMBER}:{NUMBER}(?:,{NUMBER}:{NUMBER})*|loop=\d+\.\.\d+"
CUE = re.compile(rf"\s*(\S+)\s+(\S+)((?:\s+(?:{OPTION}))*)\s*")
SHORTEST_LOOP = 1000


def lines_in(sheet):
    """Without the notes, which may also stand behind a cue."""
    return [line.partition("#")[0] for line in sheet.read().decode().splitlines()]


def cues_in(archive):
    sheets = [file for name, file in archive.entries.items() if name.endswith(".txt")]
    return {cue[1] for sheet in sheets for line in lines_in(sheet) if (cue := CUE.fullmatch(line))}


@cache
def frames_and_rate(path):
    """Of an Ogg file: its last page tells how many frames there are. Whether it is whole is seen when it is packed."""
    with open(path, "rb") as file:
        head = file.read(64)
        file.seek(max(0, path.stat().st_size - (1 << 16)))
        tail = file.read()
    last = tail.rfind(b"OggS")
    whole = head[28:35] == b"\x01vorbis" and 0 <= last <= len(tail) - 14
    return (*struct.unpack_from("<q", tail, last + 6), *struct.unpack_from("<I", head, 40)) if whole else (0, 0)


def problem_with_layer(clip, options, first):
    frames, rate = frames_and_rate(clip)
    if frames_and_rate(first) != (frames, rate):
        return f"{clip.stem} has another length than {first.stem}, the first layer of this cue"
    loop = re.search(r"loop=(\d+)\.\.(\d+)", options)
    if loop and not int(loop[1]) + SHORTEST_LOOP <= int(loop[2]) <= frames:
        return f"{loop[0]} must have {SHORTEST_LOOP} frames and end within the {frames} of {clip.stem}"
    for curve in re.findall(r"control\d+=(\S+)", options):
        values = [float(point.partition(":")[0]) for point in curve.split(",")]
        if values != sorted(set(values)):
            return f"{curve} must rise from value to value"
    return None


def problems_in_sheet(file, clips):
    firsts = {}
    for number, line in enumerate(lines_in(file), 1):
        cue = CUE.fullmatch(line)
        if cue and cue[2] not in clips:
            yield f"{file.path}:{number}: there is no clip {cue[2]}"
        elif cue:
            clip = clips[cue[2]]
            if problem := problem_with_layer(clip, cue[3], firsts.setdefault(cue[1], clip)):
                yield f"{file.path}:{number}: {problem}"
        elif line.strip():
            yield f"{file.path}:{number}: is no cue, its clip and options as in docs/content/sound.md"


def problems_in_sounds(archives, is_shared):
    clips = {
        path: {Path(name).stem: file.path for name, file in archive.entries.items() if name.endswith(".ogg")}
        for path, archive in archives.items()
    }
    shared = {name: clip for path, own in clips.items() if is_shared(path) for name, clip in own.items()}
    for path, archive in archives.items():
        if path.endswith("_voice.ab") or path.startswith(("ab/sound/", "ab/builtin/se_", "ab/builtin/bgm_")):
            for name, file in archive.entries.items():
                if name.endswith(".txt"):
                    yield from problems_in_sheet(file, shared | clips[path])
