"""Whether the game's fonts have every letter that its texts need."""

import ctypes
from pathlib import Path

from packing.files import PROJECT, read_text, without
from packing.scripts import COMMENT

# What nobody reads.
MARKUP_NOTE = r"(?s)<!--.*?-->"
NOTES = {".tsv": r"(?m)^#.*", ".txt": r"(?m)^#.*", ".lua": COMMENT, ".xml": MARKUP_NOTE, ".html": MARKUP_NOTE}
# The names of the fonts that the game draws with.
TYPEFACE = PROJECT / "engine/draw/Typeface.cpp"
KINDS = (".xml", ".txt", ".json", ".lua", ".html")


def fonts_of(paths):
    """Through the library that the game itself draws letters with."""
    library, handle = ctypes.CDLL("libfreetype.so.6"), ctypes.c_void_p()
    library.FT_Get_Char_Index.argtypes = [ctypes.c_void_p, ctypes.c_ulong]
    library.FT_Init_FreeType(ctypes.byref(handle))
    for path in paths:
        font = ctypes.c_void_p()
        if library.FT_New_Face(handle, str(path).encode(), 0, ctypes.byref(font)) == 0:
            yield lambda letter, font=font: library.FT_Get_Char_Index(font, ord(letter))


def problems_in_letters(archives, pages, tables):
    fonts = archives.get("ab/builtin/fonts.ab")
    if not fonts:
        return
    drawn = TYPEFACE.read_text("utf-8")
    fonts = [*fonts_of(file.path for name, file in fonts.entries.items() if f'"{Path(name).stem}"' in drawn)]
    files = [file for archive in archives.values() for file in archive.entries.values()]
    shown = {file.path for file in [*files, *pages.values()] if file.path.suffix in KINDS}
    known = set("\n\t\r")
    for path in sorted(shown | {table.path for table in tables.values()}):
        text = without(NOTES.get(path.suffix, "$^"), read_text(path))
        for letter in sorted(set(text) - known):
            if any(has(letter) for has in fonts):
                known.add(letter)
            else:
                line = text.count("\n", 0, text.index(letter)) + 1
                yield (
                    f"{path}:{line}: no font of the game has the letter {letter} (U+{ord(letter):04X}); write another, "
                    "or exchange the spare font in ab/builtin/fonts.ab/borrowed.txt"
                )
