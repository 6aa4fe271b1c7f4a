#!/usr/bin/env python3
"""Synthesises the cues of the draw presentation and writes their cue sheet. Needs numpy and ffmpeg.

usage: make_draw_sounds.py CONTENT_FOLDER

All is in D major. Times are seconds from the cue's start, and follow the templates in art/movie/source.ab.
Most cues stop the one before them, so each carries all that is to be heard until the next.
"""

import re
import subprocess
import sys
from pathlib import Path

import numpy as np

RATE = 44100
PEAK = 10 ** (-2.5 / 20)
SHEET_GAIN = 5  # The presentation turns the effects down to a fifth.
TICK_LOOP = (7.6, 9.6)
CHORD_RISE, CHORD_PERIOD, CHORD_LOUDNESS = 1.5, 4, -23  # Held behind a card until the player taps.
TAU = 2 * np.pi


def frames(seconds):
    return round(seconds * RATE)


def times(seconds):
    return np.arange(frames(seconds)) / RATE


def hertz(note):
    name, octave = note[:-1], int(note[-1])
    return 440 * 2 ** (("C C# D D# E F F# G G# A A# B".split().index(name) - 9) / 12 + octave - 4)


def noise(seconds, seed):
    return np.random.default_rng(seed).standard_normal(frames(seconds))


def shaped(sound, attack=0.002, release=0.03):
    at = np.arange(len(sound)) / RATE
    return sound * np.minimum(at / attack, 1) * np.minimum(at[::-1] / release, 1)


def band(sound, middle, octaves):
    """Keeps what lies round a frequency, at a level of 1."""
    away = np.log2(np.maximum(np.fft.rfftfreq(len(sound), 1 / RATE), 1) / middle) / octaves
    kept = np.fft.irfft(np.fft.rfft(sound) * np.exp(-(away**2)), len(sound))
    return kept / kept.std()


# Instruments


def struck(pitch, seconds, partials):
    """Partials are (ratio, level, share of the time that they ring)."""
    t = times(seconds)
    ringing = (level * np.sin(TAU * pitch * ratio * t) * np.exp(-6 * t / (seconds * share))
               for ratio, level, share in partials if pitch * ratio < 15000)
    return shaped(sum(ringing), 0.001)


def bell(note, seconds=3.0):
    return 0.4 * struck(hertz(note), seconds, [
        (0.5, 0.5, 1), (1, 1, 0.9), (1.004, 0.4, 0.9), (1.5, 0.3, 0.6), (2, 0.7, 0.6), (2.007, 0.25, 0.6),
        (2.52, 0.3, 0.35), (3, 0.35, 0.3), (4.07, 0.25, 0.18), (5.43, 0.16, 0.1), (6.8, 0.1, 0.06)])


def chime(note, seconds=1.2):
    return 0.6 * struck(hertz(note), seconds, [(1, 1, 1), (2, 0.22, 0.5), (4.01, 0.16, 0.22), (6.27, 0.07, 0.08)])


def tick(pitch=2100):
    t = times(0.07)
    body = struck(pitch, 0.07, [(0.42, 0.7, 1), (1, 1, 0.6), (1.63, 0.5, 0.4), (2.7, 0.3, 0.3)])
    return shaped(0.35 * body + 0.16 * band(noise(0.07, 1), pitch * 1.6, 1) * np.exp(-t * 330), 0.0003)


def clank(pitch=310):
    return 0.3 * struck(pitch, 0.5, [(1, 1, 1), (1.59, 0.8, 0.8), (2.31, 0.7, 0.6), (3.47, 0.6, 0.4), (5.1, 0.5, 0.3),
                                     (7.9, 0.3, 0.15)])


def thud(seconds=0.7, low=52):
    t = times(seconds)
    drum = np.sin(TAU * np.cumsum(low * (1 + 2 * np.exp(-t * 28))) / RATE) * np.exp(-5.5 * t / seconds)
    return shaped(0.7 * np.tanh(1.8 * drum) + 0.14 * band(noise(seconds, 2), 300, 1.3) * np.exp(-t * 22))


def cymbal(seconds=1.5):
    return shaped(0.16 * band(noise(seconds, 3), 6000, 0.9) * np.exp(-5.5 * times(seconds) / seconds))


def whoosh(seconds, start, end, crest=0.6, seed=4):
    """Wind whose pitch glides, and which is loudest at the share `crest` of its time."""
    share = times(seconds) / seconds
    pitch = np.log2(start) + np.log2(end / start) * share
    wind = sum(band(noise(seconds, seed * 50 + index), 2**octave, 0.4) * np.exp(-(((pitch - octave) / 0.7) ** 2))
               for index, octave in enumerate(np.arange(6.5, 13.6, 0.5)))
    return shaped(0.17 * wind * np.minimum(share / crest, (1 - share) / (1 - crest)) ** 2)


def glide(seconds, start, end, swell=1.0):
    share = times(seconds) / seconds
    phase = TAU * np.cumsum(hertz(start) * (hertz(end) / hertz(start)) ** share) / RATE
    tone = sum(np.sin(phase * ratio) / ratio**1.5 for ratio in (1, 1.005, 1.5, 2, 3))
    return shaped(0.2 * tone * (share**swell if swell > 0 else 1 - share), 0.01)


def ensemble(notes, seconds, brightness, level):
    """Three slightly detuned players a note; `brightness` is where their overtones fade, in hertz."""
    t, random, sound = times(seconds), np.random.default_rng(5), 0
    for note in notes.split():
        for detune in (0.9965, 1, 1.004):
            pitch = hertz(note) * detune
            phase = TAU * pitch * t + pitch * 0.0005 * np.sin(TAU * random.uniform(4.5, 6) * t) + random.uniform(0, TAU)
            for overtone in range(1, min(int(9000 / pitch), 20) + 1):
                sound = sound + np.sin(phase * overtone) / overtone * np.exp(-pitch * (overtone - 1) / brightness)
    return 0.22 * sound * level / np.sqrt(len(notes.split()))


def strings(notes, seconds, attack=0.4, release=0.8):
    return shaped(ensemble(notes, seconds, 1100, 1), attack, release)


def held(notes, period):
    """A soft stereo chord that repeats without a seam: all that moves in it fits into the period."""
    t, random = times(period), np.random.default_rng(9)
    sides = np.zeros((2, frames(period)))
    for side in sides:
        for pitch in (hertz(note) * detune for note in notes.split() for detune in (0.997, 1.003)):
            for overtone in range(1, 7):
                swell = 1 + 0.3 * np.sin(TAU * t / period + random.uniform(0, TAU))
                turns = round(pitch * period) / period * overtone * t + random.uniform()
                side += swell * np.sin(TAU * turns) / overtone**2.2
    return 0.05 * sides


def brass(notes, seconds):
    t = times(seconds)
    blown = np.minimum(t / 0.035, 1) * (0.6 + 0.4 * np.exp(-t * 7))
    return shaped(ensemble(notes, seconds, 300 + 2300 * blown, 1.5 * blown), 0.008, min(seconds * 0.6, 0.9))


def scale(low, count):
    """Notes of the five-note scale, upwards from `low`."""
    notes = [f"{name}{octave}" for octave in range(3, 9) for name in ("D", "E", "F#", "A", "B")]
    return notes[notes.index(low) :][:count]


# Mixing


class Mix:
    def __init__(self, seconds):
        self.dry = np.zeros((2, frames(seconds)))

    def add(self, at, sound, gain=1.0, pan=0.0):
        """What begins before the cue does is cut; `pan` may be a pair, to move from one side to the other."""
        turn = (np.linspace(*np.broadcast_to(pan, 2), len(sound)) + 1) * np.pi / 4
        both = (sound * gain * np.array([np.cos(turn), np.sin(turn)]))[:, max(-frames(at), 0) :]
        room = self.dry[:, max(frames(at), 0) :][:, : both.shape[1]]
        room += both[:, : room.shape[1]]

    def run(self, start, end, notes, gain, ring=0.9):
        for index, (at, note) in enumerate(zip(np.linspace(start, end, len(notes)), notes)):
            self.add(at, chime(note, ring), gain, 0.55 * np.sin(index * 2.1))

    def ratchet(self, start, end, count, gain, curve=1.0, pitches=(1700, 2600)):
        """A curve below 1 speeds up, one above 1 slows down."""
        for index, share in enumerate(np.linspace(0, 1, count)):
            pitch = np.interp(share, (0, 1), pitches) * (0.84 if index % 2 else 1)
            self.add(start + (end - start) * share**curve, tick(pitch), gain, 0.25 if index % 2 else -0.25)

    def glitter(self, start, end, count, gain):
        random = np.random.default_rng(count)
        for index, at in enumerate(np.sort(random.uniform(start, end, count))):
            note = random.choice(scale("A6", 7))
            self.add(at, chime(note, 0.4), gain * (1 - 0.7 * index / count), random.uniform(-0.8, 0.8))

    def in_hall(self, wet=0.3):
        t, length = times(1.8), self.dry.shape[1]
        size = 1 << (length + len(t)).bit_length()
        result = self.dry.copy()
        for side in (0, 1):
            hall = band(noise(1.8, 6 + side), 900, 2) * np.exp(-t * 4)
            hall += 0.5 * band(noise(1.8, 8 + side), 5000, 1) * np.exp(-t * 7)
            hall *= np.clip((t - 0.015) / 0.02, 0, 1)
            echo = np.fft.irfft(np.fft.rfft(self.dry[side], size) * np.fft.rfft(hall / np.linalg.norm(hall), size))
            result[side] += wet * echo[:length]
        return result

    def finished(self, release=0.25, wet=0.3):
        return np.array([shaped(side, 0.001, release) for side in self.in_hall(wet)])


# Passages that several cues share


def flight(mix, tap, gain=1.0):
    """The racing hands and the shaft; `tap` is when the player tapped."""
    mix.ratchet(tap + 0.75, tap + 2.25, 34, 0.55 * gain, 0.6, (1500, 3200))
    mix.add(tap + 0.9, glide(1.4, "D3", "D5", 1.5), 0.7 * gain)
    mix.add(tap + 1.4, whoosh(1.3, 300, 4500, 0.66), 1.1 * gain)
    mix.add(tap + 2.25, thud(0.8), 0.5 * gain)
    mix.add(tap + 2.2, strings("A2 A3 E4 A4 D5", 1.95, 0.25, 0.2), 0.6 * gain)
    mix.run(tap + 2.3, tap + 3.74, "A5 D6 E6 A6 E6 D6 A5 D6 E6 A6 B6 D7 E7".split(), 0.2 * gain, 0.5)
    for index in range(6):
        side = 0.6 * (-1) ** index
        mix.add(tap + 2.3 + 0.24 * index, whoosh(0.36, 2200, 500, 0.45, index), 0.65 * gain, (0, side))
    mix.add(tap + 3.2, whoosh(0.85, 250, 2600, 0.92), gain)


def ignition(mix, at, rank):
    """A gate wakes: rank 0 is blue, 1 silver, 2 gold."""
    mix.add(at, thud(0.5 + 0.2 * rank), 0.6 + 0.15 * rank)
    mix.add(at, clank(330), 0.6)
    for index, note in enumerate((("D4",), ("A4", "E5"), ("D4", "D5", "F#5", "A5"))[rank]):
        mix.add(at + 0.02 * index, bell(note, 2.0), 0.9 / (1 + 0.25 * rank), 0.2 * (-1) ** index)
    mix.run(at + 0.05, at + 0.45, scale(("D5", "A5", "D5")[rank], 4 + 4 * rank), 0.24)
    mix.ratchet(at + 0.04, at + 0.55, 10, 0.4, 1.6)
    if rank:
        mix.add(at, cymbal(), 0.5 * rank)
        mix.glitter(at + 0.2, at + 1.1, 8 * rank, 0.13)
    if rank == 2:
        mix.add(at, brass("D3 A3 D4 F#4 A4", 0.6), 0.7)
        mix.add(at + 0.68, brass("G3 D4 G4 B4 D5", 0.9), 0.75)
    mix.add(at + 0.58, clank(520), 0.35)
    mix.add(at + 0.6, whoosh(0.88, 400, 3200, 0.6), 0.9)


# The cues


def opening():
    mix = Mix(9)
    mix.add(0, strings("D3 A3 E4 F#4", 4.2, 1.2, 1.4), 0.4)
    mix.add(3, strings("G2 D3 B3 F#4 A4", 6, 1.2, 3.5), 0.4)
    mix.add(0, whoosh(1.0, 1500, 7000, 0.25), 0.25)
    for beat, note in ((0, "D6"), (1, "A5"), (2, "E6"), (3, "F#6"), (5, "A6"), (6, "B6"), (7, "F#6"), (8, "D6"),
                       (9, "E6"), (11, "A5"), (13, "D6")):
        mix.add(0.15 + 0.5 * beat, chime(note, 2.2), 0.4, 0.4 * np.sin(beat * 2.1))
    for second in range(8):
        mix.add(0.15 + second, tick(1500 if second % 2 else 1900), 0.25)
    return mix.finished(1.5, 0.5)


def opening_next():
    mix = Mix(TICK_LOOP[1])
    mix.add(0, cymbal(1.0), 0.7)
    mix.add(0, bell("D6", 1.2), 0.6)
    mix.run(0.08, 1.35, scale("A4", 14)[::-1], 0.22)
    mix.add(0.1, whoosh(1.45, 6000, 500, 0.8), 0.7)
    mix.add(1.5, bell("D4", 4), 1.5)
    mix.add(1.5, thud(1.0), 0.7)
    mix.add(1.5, strings("D3 A3 D4 F#4 A4", 3.2, 0.8, 1.8), 0.55)
    mix.ratchet(1.65, 2.95, 20, 0.4)
    mix.run(2.25, 2.98, scale("D5", 12), 0.2)
    mix.add(3, clank(620), 0.7)
    mix.add(3.02, chime("A6"), 0.4)
    chord = np.tile(held("D3 A3 E4 F#4", TICK_LOOP[1] - TICK_LOOP[0]), 3)[:, -frames(TICK_LOOP[1] - 4):]
    mix.dry[:, frames(4) :] += 0.6 * chord * np.minimum(times(TICK_LOOP[1] - 4) / 1.5, 1)
    for index, at in enumerate(np.arange(3.6, TICK_LOOP[1] - 0.5)):
        mix.add(at, tick(1400 if index % 2 else 1850), 0.9)
        mix.add(at, chime("A4" if index % 2 else "D5", 1.4), 0.14)
    return mix.in_hall()


def tap():
    mix = Mix(4.15)
    mix.add(0, thud(0.35), 0.5)
    for index, note in enumerate(("D5", "F#5", "A5")):
        mix.ratchet(0.3 * index, 0.3 * index + 0.16, 6, 0.8)
        mix.add(0.3 * index, bell(note, 1.0), 0.6)
    flight(mix, 0)
    return mix.finished(0.1)


def arrival():
    mix = Mix(1.2)
    mix.add(0, thud(0.9, 52), 0.7)
    mix.add(0, clank(220), 1.2)
    mix.add(0, clank(587), 0.7, -0.3)
    mix.add(0, whoosh(0.6, 3500, 500, 0.04), 0.9)
    mix.add(0.07, clank(255), 0.5, 0.3)
    mix.ratchet(0.1, 0.42, 5, 0.3, 1.6, (1300, 900))
    mix.add(0.53, thud(0.3, 62), 0.4)
    mix.add(0.53, chime("A4", 0.6), 0.2)
    return mix.finished()


def gate_wakes(rank):
    mix = Mix(1.7)
    ignition(mix, 0, rank)
    return mix.finished()


def gate_open():
    """Nothing of the opening may sound before 1.5 s, where the reversal would stop this cue."""
    strain, burst = Mix(3.6), Mix(3.6)
    for at, note in ((0.1, "A4"), (0.5, "C#5"), (0.82, "E5")):
        strain.add(at, thud(0.35, 58), 0.6)
        strain.add(at, bell(note, 0.9), 0.55)
    strain.ratchet(0, 1.25, 30, 0.45, 0.6, (1400, 3400))
    strain.add(0, glide(1.3, "A2", "A4"), 0.8)
    strain.add(0, strings("A2 E3 A3 C#4 G4", 1.3, 0.9, 0.1), 0.6)
    strain.add(0.2, whoosh(1.15, 400, 7000, 0.85))
    burst.add(1.56, thud(1.2, 48))
    burst.add(1.56, cymbal(2), 1.1)
    burst.add(1.56, bell("D5", 2), 0.8)
    burst.add(1.56, brass("D3 A3 D4 F#4 A4 D5", 1.5), 0.7)
    burst.add(1.6, strings("D4 A4 D5 E5 F#5", 1.9, 0.6, 0.5), 0.6)
    burst.run(1.65, 2.8, scale("D5", 14), 0.2)
    burst.add(2, whoosh(1.2, 600, 8000, 0.8), 0.8)
    return strain.finished() * np.interp(times(3.6), (1.25, 1.4, 1.6), (1, 0.08, 0)) + burst.finished(0.5)


def cutin_light():
    mix = Mix(2.3)
    flight(mix, -1.833, 0.6)
    mix.add(0, whoosh(0.4, 900, 6000, 0.3), 1.2, (-0.8, 0.2))
    mix.run(0.03, 0.25, scale("A5", 5), 0.3)
    mix.add(0.33, bell("A5", 1.6), 1.0, -0.3)
    mix.add(0.68, bell("D6", 1.5), 0.9, -0.3)
    mix.glitter(0.35, 1.1, 10, 0.14)
    mix.add(1.1, whoosh(0.4, 1200, 6000, 0.6), 1.0, (-0.2, 0.9))
    return mix.finished(0.1)


def cutin_hot():
    mix = Mix(3.15)
    flight(mix, -1, 0.55)
    mix.add(0, cymbal(0.6))
    mix.add(0, thud(0.3), 0.7)
    for index, note in enumerate(("D4", "E4", "F#4", "A4", "B4", "C#5")):
        mix.add(0.14 + 0.08 * index, brass(note, 0.1), 0.75, -0.7 + 0.28 * index)
        mix.add(0.14 + 0.08 * index, thud(0.14, 80 + 8 * index), 0.4, -0.7 + 0.28 * index)
    mix.add(0.75, thud(1.1, 46), 1.1)
    mix.add(0.75, cymbal(1.8), 1.3)
    mix.add(0.75, bell("D4", 2.2), 0.9)
    mix.add(0.75, brass("D3 A3 D4 F#4 A4 D5", 1.25), 1.1)
    mix.glitter(0.8, 1.7, 16, 0.15)
    mix.add(1.6, whoosh(0.55, 700, 6000, 0.5), 1.2)
    return mix.finished(0.1)


def reverse():
    mix = Mix(7.35)
    mix.add(0, glide(0.55, "A4", "A2", 0), 0.5)
    mix.add(0.75, tick(1300), 0.9)
    mix.add(0.8, whoosh(0.4, 4000, 900), 0.5)
    mix.add(1.2, bell("B4", 2), 1.2, 0.3)
    mix.add(1.6, bell("F#5", 2), 1.1, -0.3)
    mix.add(1.5, strings("B2 F#3 B3 D4 F#4", 1.6, 0.5, 0.4), 0.55)
    mix.add(2.8, strings("A2 E3 A3 C#4 E4", 1.35, 0.4, 0.1), 0.6)
    mix.add(1.9, whoosh(1.5, 6000, 300, 0.12), 1.1)
    for index, note in enumerate(scale("B4", 12)[::-1]):  # Backwards: they swell, and break off.
        mix.add(1.55 + 0.15 * index, chime(note, 0.6)[::-1], 0.4, 0.6 * np.sin(index * 2.1))
    for share in np.linspace(0, 1, 36):
        mix.add(1.7 + 2.3 * share**1.3, tick(3000 - 1600 * share)[::-1], 0.45)
    mix.add(2.6, bell("D4", 1.5)[::-1], 0.9)
    mix.add(3.1, cymbal(1.0)[::-1], 0.8)
    mix.add(4.1, bell("D4", 3), 1.4)
    mix.add(4.1, thud(0.9), 0.7)
    mix.add(4.1, strings("D3 A3 D4 F#4 A4 D5", 1.6, 0.05, 0.5), 0.75)
    mix.run(4.12, 4.7, scale("D5", 12), 0.25)
    mix.add(4.55, whoosh(1.15, 400, 6000, 0.85), 1.2)
    ignition(mix, 5.667, 2)
    return mix.finished(0.2)


def emergence(rank):
    mix = Mix(1.7 + 0.5 * rank)
    mix.add(0, thud(0.5 + 0.35 * rank), 0.5 + 0.25 * rank)
    mix.add(0, cymbal(1 + 0.5 * rank), 0.6 + 0.3 * rank)
    mix.add(0, bell(("D5", "A4", "D4")[rank], 1.6 + 0.5 * rank), 0.8)
    mix.add(0, whoosh(0.9, 6000, 900, 0.08), 0.6)
    mix.run(0.03, 0.35 + 0.2 * rank, scale("D5", 6 + 4 * rank), 0.24)
    mix.add(0, strings(("D4 A4 E5", "G3 D4 B4 F#5", "G2 G3 D4 B4 F#5")[rank], 1.5, 0.08, 0.9), 0.45)
    if rank:
        mix.glitter(0.3, 1.3, 10 * rank, 0.13)
    if rank == 2:
        mix.add(0, brass("G3 D4 G4 B4", 0.5), 0.75)
        mix.add(0.5, brass("A3 E4 A4 C#5", 0.9), 0.8)
        mix.add(0.5, thud(0.7), 0.7)
    return mix.finished(0.5)


def jingle(rank):
    """One note for each star as it lands, and then the chord."""
    notes = ("F#5 A5 B5", "D5 F#5 A5 C#6", "D5 E5 F#5 A5 C#6")[rank].split()
    end = 0.2 + 0.166 * len(notes)
    mix = Mix(end + 1.6 + 0.5 * rank)
    for index, note in enumerate(notes):
        mix.add(0.2 + 0.166 * index, chime(note), 0.6)
        if rank:
            mix.add(0.2 + 0.166 * index, brass(note[:-1] + str(int(note[-1]) - 1), 0.16), 0.3 * rank)
    for index, note in enumerate(("D6", "A5", "F#5")):
        mix.add(end + 0.015 * index, chime(note, 1.8), 0.45, 0.3 * (index - 1))
    mix.add(end, strings("D3 A3 F#4 D5", 1.3 + 0.5 * rank, 0.04, 1.1 + 0.3 * rank), 0.55)
    if rank:
        mix.add(end, brass("D4 F#4 A4 D5", 0.6 + 0.5 * rank), 0.4 * rank)
        mix.add(end, bell("D5", 2), 0.6)
        mix.glitter(end, end + 1.1, 8 * rank, 0.13)
    if rank == 2:
        mix.add(end, thud(0.9), 0.7)
        mix.add(end, cymbal(2), 0.9)
        mix.run(end + 0.1, end + 0.8, scale("D5", 13), 0.17)
    return mix.finished(0.6)


def with_chord(sound, notes):
    """Holds a chord on after the sound; from the sound's end on it is the cue's loop."""
    chord = np.tile(levelled(held(notes, CHORD_PERIOD), CHORD_LOUDNESS), 2)[:, -frames(CHORD_RISE + CHORD_PERIOD) :]
    chord = chord * np.minimum(times(CHORD_RISE + CHORD_PERIOD) / CHORD_RISE, 1)
    whole = np.pad(sound, ((0, 0), (0, frames(CHORD_PERIOD))))
    whole[:, -chord.shape[1] :] += chord
    return whole


def star():
    mix = Mix(0.55)
    mix.add(0, thud(0.12, 130), 0.35)
    mix.add(0, tick(3000), 0.5)
    mix.add(0, chime("A6", 0.45), 0.5, -0.15)
    mix.add(0.025, chime("D7", 0.45), 0.4, 0.15)
    return mix.finished(0.15, 0.15)


HELD_CHORDS = {"draw_jingle_s": "D3 A3 D4 F#4", "draw_jingle_m": "D3 A3 E4 F#4", "draw_jingle_l": "D2 A2 D3 A3 E4 F#4"}

# The cue, its clip, its loudness in LUFS, and what makes it.
CUES = (
    ("JN_GA_0001_s", "draw_jingle_s", -18, lambda: jingle(0)),
    ("JN_GA_0002_m", "draw_jingle_m", -17, lambda: jingle(1)),
    ("JN_GA_0003_l", "draw_jingle_l", -16, lambda: jingle(2)),
    ("SE_GA_0005_star_single", "draw_star", -24, star),
    ("SE_GA_1001_opening", "draw_verse", -21, opening),
    ("SE_GA_1002_opening_next", "draw_tower", -19, opening_next),
    ("SE_GA_1003_tap_team", "draw_wind_up", -18.5, tap),
    ("SE_GA_1004_arrival_gate", "draw_arrival", -19, arrival),
    ("SE_GA_1005_ignition_nomal", "draw_gate_blue", -19, lambda: gate_wakes(0)),
    ("SE_GA_1006_ignition_silver", "draw_gate_silver", -18, lambda: gate_wakes(1)),
    ("SE_GA_1007_ignition_gold", "draw_gate_gold", -16.5, lambda: gate_wakes(2)),
    ("SE_GA_1008_gate_open", "draw_gate_open", -17, gate_open),
    ("SE_GA_1010_cutin_nomal", "draw_cutin_light", -17.5, cutin_light),
    ("SE_GA_1011_cutin_gekiatu", "draw_cutin_hot", -16, cutin_hot),
    ("SE_GA_1012_reverse", "draw_reverse", -17.5, reverse),
    ("SE_GA_1013_emergence_s", "draw_appear_s", -20, lambda: emergence(0)),
    ("SE_GA_1014_emergence_m", "draw_appear_m", -18.5, lambda: emergence(1)),
    ("SE_GA_1015_emergence_l", "draw_appear_l", -17, lambda: emergence(2)),
)


def ffmpeg(sound, *arguments):
    command = ["ffmpeg", "-y", "-f", "f32le", "-ar", str(RATE), "-ac", "2", "-i", "-", *arguments]
    return subprocess.run(command, input=sound.T.astype("<f4").tobytes(), capture_output=True, check=True).stderr


def levelled(sound, loudness):
    """Brings it to the loudness, and rounds off the few peaks that then stand out."""
    measured = float(re.findall(rb"I: +(\S+) LUFS", ffmpeg(sound, "-af", "ebur128", "-f", "null", "-"))[-1])
    sound = sound * 10 ** ((loudness - measured) / 20)
    knee = 0.6 * PEAK
    over = np.maximum(abs(sound) - knee, 0)
    return sound - np.sign(sound) * (over - (PEAK - knee) * np.tanh(over / (PEAK - knee)))


def write(content):
    clips, archive = content / "sound/draw", content / "ab/sound/lottery_se.ab"
    clips.mkdir(parents=True, exist_ok=True)
    archive.mkdir(parents=True, exist_ok=True)
    sheet = "# The presentation turns the effects down to a fifth; the gain gives them their usual loudness back.\n"
    for cue, clip, loudness, make in CUES:
        sound = levelled(make(), loudness)
        loop = f" loop={frames(TICK_LOOP[0])}..{frames(TICK_LOOP[1])}" if make is opening_next else ""
        if clip in HELD_CHORDS:
            loop = f" loop={sound.shape[1]}..{sound.shape[1] + frames(CHORD_PERIOD)}"
            sound = with_chord(sound, HELD_CHORDS[clip])
        ffmpeg(sound, "-c:a", "libvorbis", "-q:a", "4", "-bitexact", str(clips / f"{clip}.ogg"))
        sheet += f"{cue:28}{clip:18}gain={SHEET_GAIN}{loop}\n"
    (archive / "lottery_se_cue_sheet.txt").write_text(sheet)
    (archive / "borrowed.txt").write_text("* = sound/draw/*.ogg\n")


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    write(Path(sys.argv[1]))
