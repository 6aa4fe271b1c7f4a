#!/usr/bin/env python3
"""Records a newcomer's first minutes and measures what is heard: there is nobody here who can listen.

usage: measure_sound.py [MINUTES] [TESTS]

TESTS is a gtest filter, whose tests are played instead. Needs numpy, ffmpeg and `tools/build release orvane_tests`.
"""

import os
import re
import subprocess
import sys
import tempfile
from pathlib import Path

import numpy as np

RATE, STEP = 44100, 1470  # Frames a second, and a step of the game.
PROGRAM = Path(__file__).resolve().parent.parent / "build/release/orvane_tests"
JINGLES_WITHOUT_KEY = ("bgm_overkill",)
AUDIBLE = 0.25  # Of a cue's volume. Music steps back to less than that behind a jingle.


def play(folder, channel, tests):
    """The same seed plays the same game, so one channel of it can be recorded at a time."""
    record = folder / f"{channel}.raw"
    os.mkfifo(record)
    heard = {"ORVANE_RECORD_CHANNEL": channel} if channel != "all" else {"ORVANE_RECORD_LOG": str(folder / "log")}
    return subprocess.Popen([PROGRAM, f"--gtest_filter={tests}"], stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL,
                            env=os.environ | {"ORVANE_RECORD": str(record)} | heard), record


def recordings(minutes, tests):
    size = round(minutes * 60 * RATE) * 8
    with tempfile.TemporaryDirectory() as name:
        folder, sounds = Path(name), {}
        for channel in ("all", "bgm", "voice"):
            game, record = play(folder, channel, tests)
            with open(record, "rb") as samples:
                sounds[channel] = np.frombuffer(samples.read(size), "<f4").reshape(-1, 2)
            game.terminate()
            game.wait()
        steps = [line.split("\t") for line in (folder / "log").read_text().split("\n")[:-1]]
    return sounds, steps[: len(sounds["all"]) // STEP]


def loudness(sound):
    """In LUFS, without gates."""
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(len(sound), 1 / RATE) / 48000)
    shelf = (1.53512486 - 2.69169619 * z + 1.19839281 * z**2) / (1 - 1.69065929 * z + 0.73248077 * z**2)
    low_cut = (1 - 2 * z + z**2) / (1 - 1.99004745 * z + 0.99007225 * z**2)
    heard = abs(np.fft.rfft(sound, axis=0) * (shelf * low_cut)[:, None])
    return 10 * np.log10(2 * np.sum(heard**2) / len(sound) ** 2 + 1e-12) - 0.691


def stretches(steps, state_of):
    """Gives (start, end, state) for each run of steps with the same state, if it has one."""
    start, state = 0, None
    for index in range(len(steps) + 1):
        now = state_of(index) if index < len(steps) else None
        if now != state:
            if state:
                yield start, index, state
            start, state = index, now


def cues(step):
    return [cue.split(" ") for cue in step[2:]]


def measure(sounds, steps):
    whole = sounds["all"]
    report = subprocess.run(["ffmpeg", "-f", "f32le", "-ar", str(RATE), "-ac", "2", "-i", "-", "-af", "ebur128=peak=true",
                             "-f", "null", "-"], input=whole.tobytes(), capture_output=True, check=True).stderr.decode()
    print(f"{len(whole) / RATE / 60:.1f} minutes, {re.findall(r'I: +(.*)', report)[-1]}, "
          f"true peak {re.findall(r'Peak: +(.*)', report)[-1]}, sample peak {20 * np.log10(abs(whole).max()):.1f} dBFS")

    margins = {}
    def lines(index):
        return " ".join(sorted(name for channel, name, *_ in cues(steps[index]) if channel.startswith("voice")))
    for start, end, names in stretches(steps, lines):
        voice, music = (loudness(sounds[channel][start * STEP : end * STEP]) for channel in ("voice", "bgm"))
        if voice > -50 and music > -40:
            margins.setdefault(steps[start][1], []).append(voice - music)
    every = sorted(sum(margins.values(), []))
    if every:
        print(f"Voices above the music: {np.median(every):+.1f} dB, "
              f"a tenth below {np.quantile(every, 0.1):+.1f}, a tenth above {np.quantile(every, 0.9):+.1f}")
        for scene, values in margins.items():
            print(f"    {np.median(values):+5.1f} dB in {scene} ({len(values)})")

    def music(index):
        return " and ".join(sorted(name for _, name, _, volume in cues(steps[index])
                                   if name.startswith("bgm") and float(volume) > AUDIBLE
                                   and name not in JINGLES_WITHOUT_KEY))
    print("Two pieces of music at once:")
    for start, end, names in stretches(steps, music):
        if " and " in names and end - start > 15:
            print(f"    {(end - start) / 30:4.1f} s from {start / 30:.1f} s: {names}")

    steps_heard = abs(whole[: len(steps) * STEP]).reshape(len(steps), -1).max(1) > 10 ** (-60 / 20)
    print("Silence of more than 3 s:")
    for start, end, scene in stretches(steps, lambda index: "" if steps_heard[index] else steps[index][1]):
        if end - start > 90:
            print(f"    {(end - start) / 30:4.1f} s from {start / 30:.1f} s in {scene}")

    started = {}
    for step, before in zip(steps[1:], steps):
        known = {cue[1] for cue in cues(before)}
        for cue in cues(step):
            started[cue[1]] = started.get(cue[1], 0) + (cue[1] not in known)
    print("Heard:", ", ".join(f"{name} {count}" for name, count in sorted(started.items()) if count))


if __name__ == "__main__":
    if len(sys.argv) > 3 or sys.argv[1:2] == ["--help"]:
        sys.exit(__doc__)
    measure(*recordings(float(sys.argv[1]) if len(sys.argv) > 1 else 15,
                        sys.argv[2] if len(sys.argv) > 2 else "Playthrough.ANewcomer*"))
