#!/usr/bin/env python3
"""Synthesises the jingles that fit what plays around them, and the sounds of counting. Needs numpy and ffmpeg.

usage: make_jingles.py CONTENT_FOLDER

The instruments are those of make_draw_sounds.py.
"""

import subprocess
import sys
from pathlib import Path

import numpy as np

from make_draw_sounds import (RATE, Mix, band, bell, brass, chime, cymbal, ffmpeg, frames, levelled, noise, shaped,
                              strings, thud, tick, times, whoosh)

LAMENT_START, LAMENT_LOOP = 6.3, (8, 20)


def clock_break():
    """Over when the attack is (2.2 s), and in E minor as the overture before it."""
    mix = Mix(2.3)
    for at, low, chord in ((0, 46, "E3 B3 E4 G4"), (0.37, 52, "C3 G3 C4 E4"), (0.74, 50, "D3 A3 D4 F#4")):
        mix.add(at, thud(0.5, low), 0.9)
        mix.add(at, brass(chord, 0.34), 0.9)
    mix.add(0.9, whoosh(0.3, 600, 6000, 0.9), 0.9)
    mix.add(1.11, thud(1.0, 44), 1.2)
    mix.add(1.11, cymbal(1.1), 1.2)
    mix.add(1.11, bell("E4", 1.1), 0.8)
    mix.add(1.11, brass("E3 B3 E4 G4 B4 E5", 0.8), 1.1)
    return mix.finished(0.7, 0.2)


def overkill():
    """Without a key, so that it fits any music."""
    mix = Mix(1.5)
    mix.add(0, thud(0.5, 60), 1.0)
    mix.add(0, cymbal(1.2), 1.2)
    mix.add(0.16, thud(1.2, 40), 1.3)
    mix.add(0.16, cymbal(1.3), 1.4)
    mix.add(0.1, whoosh(1.0, 6000, 300, 0.1), 1.0)
    return mix.finished(0.5, 0.35)


def level_up():
    """In F: its notes belong to the home music (F major) and to that of the results (C major)."""
    mix = Mix(2.9)
    for index, note in enumerate("C5 F5 A5 C6".split()):
        mix.add(0.11 * index, chime(note, 1.0), 0.6, 0.3 * (-1) ** index)
        mix.add(0.11 * index, brass(note[0] + str(int(note[1]) - 1), 0.12), 0.5)
    mix.add(0.48, brass("F3 C4 F4 A4 C5", 1.1), 0.9)
    mix.add(0.48, strings("F3 C4 A4 F5", 1.9, 0.04, 1.3), 0.5)
    mix.add(0.48, cymbal(1.5), 0.7)
    mix.add(0.48, bell("F5", 2.0), 0.6)
    for index, note in enumerate("F5 G5 A5 C6 D6 F6 G6 A6 C7".split()):
        mix.add(0.55 + 0.06 * index, chime(note, 0.6), 0.17, 0.6 * (-1) ** index)
    return mix.finished(0.8)


def lament():
    """A quiet round of four chords in D minor, for as long as a fallen party hesitates."""
    length = LAMENT_LOOP[1] - LAMENT_LOOP[0]
    mix = Mix(3 * length)
    for bar, chord in enumerate(("D3 A3 E4 F4", "A#2 F3 D4 F4", "G2 D3 A#3 D4", "A2 E3 A3 C#4") * 3):
        mix.add(bar * length / 4, strings(chord, length / 4 + 1.6, 1.3, 1.9), 0.5, 0.25 * (-1) ** bar)
    for turn in range(3):
        for beat, note in ((0.5, "A5"), (2, "F5"), (3.5, "D6"), (5, "A#5"), (6.5, "A5"), (8, "G5"), (9.5, "E5"), (11, "C#5")):
            mix.add(turn * length + beat, chime(note, 2.6), 0.16, 0.4 * np.sin(beat))
    return mix.in_hall(0.5)[:, frames(length) :][:, : frames(length)]  # The second of three, which all others ring into.


def defeat(jingle):
    """What it has before the lament, and then that."""
    fall = np.array([shaped(side, 0.001, 0.5) for side in jingle[:, : frames(LAMENT_START)]])
    at = np.arange(frames(LAMENT_LOOP[1]) - frames(LAMENT_START))
    quiet = np.take(levelled(lament(), -20), at, axis=1, mode="wrap") * np.minimum(at / RATE / 1.5, 1)
    return np.concatenate([fall, quiet], axis=1)


def ringing(sound, end, length):
    """What it has before its end, and then its last chord, which dies away while the next scene comes."""
    body = np.array([shaped(side, 0.001, 0.4) for side in sound[:, : frames(end)]])
    t, start = times(length), frames(end) - frames(1)
    echo = np.zeros((2, len(t)))
    for side in (0, 1):
        hall = band(noise(length, 6 + side), 900, 2) * np.exp(-t * 1.4)
        size = 2 * len(t)
        rung = np.fft.irfft(np.fft.rfft(body[side, start:], size) * np.fft.rfft(hall, size))
        echo[side, start:] = rung[: len(t) - start]
    echo *= 0.3 * abs(body[:, -frames(0.6) :]).max() / abs(echo).max()
    echo *= np.clip((t - end + 0.8) / 0.3, 0, 1) * np.clip((length - t) / 0.5, 0, 1)
    echo[:, : frames(end)] += body
    return echo


def count():
    """Two seconds of counting, upwards."""
    mix = Mix(2.1)
    for index in range(30):
        mix.add(index / 15, tick(1500 + 35 * index), 0.8, 0.2 * (-1) ** index)
        if index % 3 == 0:
            mix.add(index / 15, chime("F5 G5 A5 C6 D6 F6 G6 A6 C7 D7".split()[index // 3], 0.35), 0.16)
    return mix.finished(0.1, 0.15)


def write(path, sound, loudness, quality):
    if loudness:
        sound = levelled(sound, loudness)
    ffmpeg(sound, "-c:a", "libvorbis", "-q:a", str(quality), "-bitexact", str(path))


def read(path):
    command = ["ffmpeg", "-v", "error", "-i", str(path), "-f", "f32le", "-ac", "2", "-ar", str(RATE), "-"]
    return np.frombuffer(subprocess.run(command, capture_output=True, check=True).stdout, "<f4").reshape(-1, 2).T


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    sounds = Path(sys.argv[1]) / "sound"
    write(sounds / "music/jingle_clockbreak.ogg", clock_break(), -16.5, 5)
    write(sounds / "music/jingle_overkill.ogg", overkill(), -16.5, 5)
    write(sounds / "music/jingle_levelup.ogg", level_up(), -16.5, 5)
    write(sounds / "music/jingle_lose.ogg", defeat(read(sounds / "music/jingle_lose.ogg")), None, 3)
    write(sounds / "music/jingle_bosswin.ogg", ringing(read(sounds / "music/jingle_bosswin.ogg"), 5.2, 7.8), None, 4)
    write(sounds / "effects/map_defeat.ogg", ringing(read(sounds / "effects/map_defeat.ogg"), 1.1, 3.6), None, 4)
    write(sounds / "effects/ui_count.ogg", count(), -26, 1)
