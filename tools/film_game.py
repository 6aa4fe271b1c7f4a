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


def install_encoders():
    if shutil.which("ffmpeg"):
        return
    as_root = [] if os.geteuid() == 0 else ["sudo"]
    subprocess.run([*as_root, "apt-get", "update", "-qq"], check=True)
    subprocess.run([*as_root, "apt-get", "install", "-y", "-qq", "--no-install-recommends", "ffmpeg"], check=True)


def play(subjects):
    subprocess.run([ROOT / "tools/build", "release", "orvane_guide"], check=True)
    shutil.rmtree(SHOTS, ignore_errors=True)
    names = ":".join(f"Guide.{subject}" for subject in subjects or ["*"])
    subprocess.run([ROOT / "build/release/orvane_guide", f"--gtest_filter={names}", "--gtest_brief=1"], check=True)


def encode(*arguments):
    subprocess.run(["ffmpeg", "-v", "error", "-y", *arguments], check=True)


def main(subjects):
    install_encoders()
    play(subjects)
    TARGET.mkdir(exist_ok=True)
    for shot in sorted(SHOTS.glob("*.png")):
        encode("-i", shot, "-vf", "scale=960:-2:flags=lanczos", "-pix_fmt", "yuvj420p", "-q:v", "4", TARGET / f"{shot.stem}.jpg")
    if (SHOTS / "film").exists():
        encode("-framerate", str(FILM_RATE), "-i", SHOTS / "film/%04d.png", "-vf", "scale=560:-2:flags=lanczos",
               "-c:v", "libwebp_anim", "-loop", "0", "-quality", "25", TARGET / "battle.webp")
    for picture in sorted(TARGET.iterdir()):
        print(f"{picture.stat().st_size // 1024:6} KB  {picture.relative_to(ROOT)}")


if __name__ == "__main__":
    main(sys.argv[1:])
