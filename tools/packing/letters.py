"""Whether the game's fonts have every letter that its texts need."""

import ctypes
import re

from packing.files import read_text

# What nobody reads. It leaves the lines as they are.
NOTE = {".tsv": r"(?m)^#.*", ".txt": r"(?m)^#.*", ".lua": r"--.*", ".xml": r"<!--.*-->", ".html": r"<!--.*-->"}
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
    fonts = [*fonts_of(file.path for file in fonts.entries.values())]
    files = [file for archive in archives.values() for file in archive.entries.values()]
    shown = {file.path for file in [*files, *pages.values()] if file.path.suffix in KINDS}
    known = set("\n\t\r")
    for path in sorted(shown | {table.path for table in tables.values()}):
        text = re.sub(NOTE.get(path.suffix, "$^"), "", read_text(path))
        for letter in sorted(set(text) - known):
            if any(has(letter) for has in fonts):
                known.add(letter)
            else:
                line = text.count("\n", 0, text.index(letter)) + 1
                yield f"{path}:{line}: no font of the game has the letter {letter} (U+{ord(letter):04X})"
