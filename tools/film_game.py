#!/usr/bin/env python3
"""Plays the game offscreen, and makes the pictures and the film of the documents anew.

usage: film_game.py [SUBJECT...]

A subject is a test of tests/guide, such as Home or Film; without one, all are played. The results lie in docs/pictures.
"""

import os
import shutil
import subprocess
import sys
import tempfile
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
SHOTS = ROOT / "build/pictures/guide"
TARGET = ROOT / "docs/pictures"
FILM_RATE = 20  # Pictures a second, as tests/guide/BattleFilm.cpp takes them.


def play(subjects):
    subprocess.run([ROOT / "tools/build", "release", "orvane_guide"], check=True)
    shutil.rmtree(SHOTS, ignore_errors=True)
    names = ":".join(f"Guide.{subject}" for subject in subjects or ["*"])
    subprocess.run([ROOT / "build/release/orvane_guide", f"--gtest_filter={names}", "--gtest_brief=1"], check=True)


def convert(source, width, *arguments):
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-i", source, "-vf", f"scale={width}:-2:flags=lanczos", *arguments],
                   check=True)


def develop_film(target):
    """Each frame is whole: what the encoder would take over from the frame before leaves blocks in our soft skies."""
    with tempfile.TemporaryDirectory() as folder:
        convert(SHOTS / "film/%04d.png", 560, f"{folder}/%04d.png")
        subprocess.run(["img2webp", "-loop", "0", "-kmin", "0", "-kmax", "1", "-lossy", "-q", "20", "-m", "6",
                        "-d", str(1000 // FILM_RATE), *sorted(Path(folder).iterdir()), "-o", target],
                       check=True, capture_output=True)


def main(subjects):
    subprocess.run([ROOT / "tools/setup", "ffmpeg", "webp"], check=True)
    play(subjects)
    if not subjects:
        shutil.rmtree(TARGET, ignore_errors=True)
    TARGET.mkdir(exist_ok=True)
    for shot in sorted(SHOTS.glob("*.png")):
        convert(shot, 960, "-pix_fmt", "yuvj420p", "-q:v", "4", TARGET / f"{shot.stem}.jpg")
    if (SHOTS / "film").exists():
        develop_film(TARGET / "film.webp")
    for picture in sorted(TARGET.iterdir()):
        print(f"{picture.stat().st_size // 1024:6} KB  {picture.relative_to(ROOT)}")


if __name__ == "__main__":
    main(sys.argv[1:])
