#!/usr/bin/env python3
"""Films templates of the draw's show into the movies that the game plays. Needs ffmpeg with libvpx-vp9.

usage: film_movie.py NAME...

NAME is a template in sample/content/art/movie/source.ab/movies, and a row of art/movie/films.tsv. Its film replaces the
one in sample/content/movie. ORVANE_SHOW names another orvane_show than that of the release build.
"""

import csv
import os
import subprocess
import sys
import tempfile
from pathlib import Path

from packing.files import write_file
from packing.sources import Archive, by_name

ROOT = Path(__file__).resolve().parent.parent
CONTENT = ROOT / "sample/content"
RATE = 30
CANVAS = "1334x750"
# Each frame is the mean of the first half of this many, which gives the blur of motion.
SUBFRAMES = 12
ENCODING = ("-colorspace bt709 -color_primaries bt709 -color_trc bt709 -color_range tv "
            "-c:v libvpx-vp9 -b:v 0 -g 999 -tile-columns 0 -cpu-used 1 -an").split()


def films():
    lines = (CONTENT / "art/movie/films.tsv").read_text("utf-8").splitlines()
    return {row["name"]: row for row in csv.DictReader((line for line in lines if line[:1] != "#"), delimiter="\t")}


def show_program():
    if "ORVANE_SHOW" in os.environ:
        return os.environ["ORVANE_SHOW"]
    subprocess.run([ROOT / "tools/build", "release", "orvane_show"], check=True)
    return ROOT / "build/release/orvane_show"


def filters(film):
    """The pictures come premultiplied: as they are, they lie on black."""
    size = f"{film['width']}:{film['height']}"
    steps = ["format=gbrap", f"crop={size}" if film["fit"] == "middle" else f"scale={size}:flags=lanczos+accurate_rnd"]
    if film["alpha"] == "1":
        steps.append("unpremultiply=inplace=1")
    steps += ["scale=out_color_matrix=bt709:out_range=tv", "format=" + ("yuva420p" if film["alpha"] == "1" else "yuv420p")]
    return ",".join(steps)


def shoot(program, sources, film, master):
    """Writes the frames without loss, for the encoder's two passes."""
    camera = subprocess.Popen(
        [program, film["name"], "--from", sources, "--rate", str(RATE * SUBFRAMES),
         "--skip", str(SUBFRAMES // 2 + int(film["lead"]) * SUBFRAMES),
         "--film", film["frames"], "--every", str(SUBFRAMES), "--blur", str(SUBFRAMES // 2)],
        stdout=subprocess.PIPE)
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", CANVAS,
                    "-r", str(RATE), "-i", "-", "-vf", filters(film), "-c:v", "ffv1", master],
                   stdin=camera.stdout, check=True)
    if camera.wait() != 0:
        sys.exit(f"{film['name']} could not be shown")


def encode(film, master, folder):
    draft = folder / "film.webm"
    for number in ("1", "2"):
        subprocess.run(["ffmpeg", "-v", "error", "-y", "-i", master, *ENCODING, "-crf", film["crf"],
                        "-pass", number, "-passlogfile", folder / "pass", draft], check=True)
    return draft.read_bytes()


def main(names):
    known = films()
    if not names or not set(names) <= known.keys():
        sys.exit(f"{__doc__}\nThe films are: {' '.join(known)}")
    program = show_program()
    with tempfile.TemporaryDirectory() as name:
        folder = Path(name)
        sources = folder / "source.ab"
        sources.write_bytes(Archive(by_name(CONTENT, CONTENT / "art/movie/source.ab")).read())
        for film in map(known.get, names):
            shoot(program, sources, film, folder / "master.mkv")
            target = CONTENT / f"movie/movie_{film['archive']}.ab/{film['name']}.webm"
            write_file(target, encode(film, folder / "master.mkv", folder))
            print(target.relative_to(ROOT))


if __name__ == "__main__":
    main(sys.argv[1:])
