#!/usr/bin/python3
"""Records a newcomer's first minutes and measures what is heard: there is nobody here who can listen.

usage: measure_sound.py [MINUTES] [TESTS]

TESTS is a gtest filter, whose tests are played instead.
"""

import os
import re
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
if __name__ == "__main__":
    if len(sys.argv) > 3 or not re.fullmatch(r"[\d.]+", "".join(sys.argv[1:2]) or "15"):
        sys.exit(__doc__)
    subprocess.run([ROOT / "tools/setup", "python3-numpy", "ffmpeg"], check=True)

import numpy as np

RATE, STEP = 44100, 1470  # Frames a second, and a step of the game.
PROGRAM = ROOT / "build/release/orvane_tests"
JINGLES_WITHOUT_KEY = ("bgm_overkill",)
SILENT_CUE = "silence"
AUDIBLE = 0.25  # Of a cue's volume. Music steps back to less than that behind a jingle.


def record(channel, log, minutes, tests):
    """The same seed plays the same game, so its channels can be recorded one by one."""
    reader, writer = os.pipe()
    heard = {"ORVANE_RECORD_LOG": str(log)} if channel == "all" else {"ORVANE_RECORD_CHANNEL": channel}
    game = subprocess.Popen([PROGRAM, f"--gtest_filter={tests}"], stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL,
                            env=os.environ | {"ORVANE_RECORD": f"/dev/fd/{writer}"} | heard, pass_fds=[writer])
    os.close(writer)
    with open(reader, "rb") as samples:
        sound = samples.read(round(minutes * 60 * RATE) * 8)
    game.terminate()
    game.wait()
    return np.frombuffer(sound[: len(sound) // 8 * 8], "<f4").reshape(-1, 2)


def recordings(minutes, tests):
    channels = ("all", "bgm", "se", "voice")
    with tempfile.TemporaryDirectory() as folder, ThreadPoolExecutor(len(channels)) as players:
        log = Path(folder) / "log"
        sounds = dict(zip(channels, players.map(lambda channel: record(channel, log, minutes, tests), channels)))
        steps = [line.split("\t") for line in log.read_text().split("\n")[:-1]] if log.exists() else []
    return sounds, steps[: min(map(len, sounds.values())) // STEP]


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


def speakers(step):
    return sorted(name for channel, name, *_ in cues(step) if channel.startswith("voice") and name != SILENT_CUE)


def tell_levels(whole):
    report = subprocess.run(["ffmpeg", "-f", "f32le", "-ar", str(RATE), "-ac", "2", "-i", "-", "-af", "ebur128=peak=true",
                             "-f", "null", "-"], input=whole.tobytes(), capture_output=True, check=True).stderr.decode()
    print(f"{len(whole) / RATE / 60:.1f} minutes, {re.findall(r'I: +(.*)', report)[-1]}, "
          f"true peak {re.findall(r'Peak: +(.*)', report)[-1]}, sample peak {20 * np.log10(abs(whole).max()):.1f} dBFS")


def tell_margins(sounds, steps, others):
    margins = {}
    for start, end, _ in stretches(steps, lambda index: " ".join(speakers(steps[index]))):
        voice = loudness(sounds["voice"][start * STEP : end * STEP])
        other = loudness(sum(sounds[channel][start * STEP : end * STEP] for channel in others))
        if voice > -50 and other > -40:
            margins.setdefault(steps[start][1], []).append(voice - other)
    every = sum(margins.values(), [])
    if not every:
        return
    print(f"Voices above {' and '.join(others)}: {np.median(every):+.1f} dB, "
          f"a tenth below {np.quantile(every, 0.1):+.1f}, a tenth above {np.quantile(every, 0.9):+.1f}")
    for scene, values in margins.items():
        print(f"    {np.median(values):+5.1f} dB in {scene} ({len(values)})")


def tell_crowding(steps):
    spoken = {}
    for step in steps:
        if voices := len(speakers(step)):
            spoken.setdefault(step[1], []).append(voices > 1)
    every = sum(spoken.values(), [])
    if every:
        print(f"Two or more voices at once: {np.mean(every):.0%} of {len(every) / 30:.0f} s of speech")
    for scene, crowded in spoken.items():
        print(f"    {np.mean(crowded):4.0%} of {len(crowded) / 30:.0f} s in {scene}")


def tell_clashes(steps):
    def music(index):
        return " and ".join(sorted(name for _, name, _, volume in cues(steps[index])
                                   if name.startswith("bgm") and float(volume) > AUDIBLE
                                   and name not in JINGLES_WITHOUT_KEY))
    print("Two pieces of music at once:")
    for start, end, names in stretches(steps, music):
        if " and " in names and end - start > 15:
            print(f"    {(end - start) / 30:4.1f} s from {start / 30:.1f} s: {names}")


def tell_silence(whole, steps):
    heard = abs(whole[: len(steps) * STEP]).reshape(len(steps), -1).max(1) > 10 ** (-60 / 20)
    print("Silence of more than 1 s:")
    for start, end, scene in stretches(steps, lambda index: "" if heard[index] else steps[index][1]):
        if end - start > 30:
            print(f"    {(end - start) / 30:4.1f} s from {start / 30:.1f} s in {scene}")


def tell_cues(steps):
    """Each cue's time only grows while it plays, also where it loops. One that began anew is younger than before."""
    started, ages = {}, {}
    for step in steps:
        before, ages = ages, {}
        for channel, name, age, _ in cues(step):
            ages.setdefault((channel, name), []).append(int(age))
        for cue, now in ages.items():
            older = sorted(before.get(cue, []))
            for age in sorted(now):
                if older and older[0] <= age:
                    older.pop(0)
                else:
                    started[cue[1]] = started.get(cue[1], 0) + 1
    print("Started:", ", ".join(f"{name} {count}" for name, count in sorted(started.items())))


def main(minutes="15", tests="Playthrough.ANewcomer*"):
    subprocess.run([ROOT / "tools/build", "release", "orvane_tests"], check=True)
    if not subprocess.run([PROGRAM, "--gtest_list_tests", f"--gtest_filter={tests}"], capture_output=True).stdout:
        sys.exit(f"No test is named {tests}.")
    sounds, steps = recordings(float(minutes), tests)
    if not steps or not np.any(sounds["all"]):
        sys.exit(f"Nothing sounds in {tests}.")
    tell_levels(sounds["all"])
    tell_crowding(steps)
    tell_margins(sounds, steps, ["bgm"])
    tell_margins(sounds, steps, ["bgm", "se"])
    tell_clashes(steps)
    tell_silence(sounds["all"], steps)
    tell_cues(steps)


if __name__ == "__main__":
    main(*sys.argv[1:])
