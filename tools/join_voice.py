#!/usr/bin/python3
"""Makes a spoken line from phrases of the same hero's other lines.

usage: join_voice.py NEW.ogg CLIP.ogg:PHRASE ...

A phrase is what lies between two pauses, counted from 1; "2-3" takes two and the pause between them, "1+" all from the
first on. With a clip alone, it tells where that one's phrases lie. The result is as loud as the other lines.
"""

import re
import subprocess
import sys
from pathlib import Path

subprocess.run([Path(__file__).resolve().parent / "setup", "python3-numpy", "ffmpeg"], check=True)

import numpy as np

RATE = 44100
FRAME = 220  # 5 ms.
PAUSE = 0.25  # Seconds between joined phrases.
SHORTEST_PAUSE = 0.14  # Shorter gaps are closed consonants.
LOUDNESS = -18.5  # LUFS, as a mono file.
PEAK = 10 ** (-2 / 20)


def read(path):
    decode = ["ffmpeg", "-v", "error", "-i", path, "-f", "f32le", "-ar", str(RATE), "-ac", "1", "-"]
    return np.frombuffer(subprocess.run(decode, capture_output=True, check=True).stdout, "<f4")


def phrases(sound):
    """Where each begins and ends, in samples."""
    level = abs(sound[: len(sound) // FRAME * FRAME]).reshape(-1, FRAME).max(1)
    loud = np.flatnonzero(level > 10 ** (-40 / 20))
    breaks = np.flatnonzero(np.diff(loud) * FRAME > SHORTEST_PAUSE * RATE)
    starts, ends = loud[np.r_[0, breaks + 1]], loud[np.r_[breaks, len(loud) - 1]] + 1
    spoken = ends - starts > 0.07 * RATE / FRAME  # Anything shorter is noise in the pause.
    return [(start * FRAME, end * FRAME) for start, end in zip(starts[spoken], ends[spoken])]


def cut(sound, wanted):
    found = phrases(sound)
    first, _, last = wanted.partition("-")
    start, end = found[int(first.rstrip("+")) - 1][0], found[-1 if "+" in first else int(last or first) - 1][1]
    margin = int(0.012 * RATE)
    piece = sound[max(start - margin, 0) : end + margin].copy()
    piece[:margin] *= np.linspace(0, 1, margin)
    piece[-margin:] *= np.linspace(1, 0, margin)
    return piece


def ffmpeg(sound, *arguments):
    command = ["ffmpeg", "-y", "-f", "f32le", "-ar", str(RATE), "-ac", "1", "-i", "-", *arguments]
    return subprocess.run(command, input=sound.astype("<f4").tobytes(), capture_output=True, check=True).stderr


def levelled(sound):
    """Cries that are shorter than the meter's window are measured with silence behind them."""
    padded = np.pad(sound, (0, max(int(0.45 * RATE) - len(sound), 0)))
    loudness = float(re.findall(rb"I: +(\S+) LUFS", ffmpeg(padded, "-af", "ebur128", "-f", "null", "-"))[-1])
    sound = sound * 10 ** ((LOUDNESS - loudness) / 20)
    knee = 0.5 * PEAK
    over = np.maximum(abs(sound) - knee, 0)
    return sound - np.sign(sound) * (over - (PEAK - knee) * np.tanh(over / (PEAK - knee)))


if __name__ == "__main__":
    if len(sys.argv) == 2 and sys.argv[1].endswith(".ogg"):
        for number, (start, end) in enumerate(phrases(read(sys.argv[1])), 1):
            print(f"{number}: {start / RATE:.2f} to {end / RATE:.2f} s")
    elif len(sys.argv) > 2:
        pieces = []
        for source in sys.argv[2:]:
            path, _, wanted = source.rpartition(":")
            pieces += [levelled(cut(read(path), wanted)), np.zeros(int(PAUSE * RATE))]
        line = levelled(np.concatenate(pieces[:-1]))
        ffmpeg(line, "-c:a", "libvorbis", "-q:a", "6", "-bitexact", sys.argv[1])
    else:
        sys.exit(__doc__)
