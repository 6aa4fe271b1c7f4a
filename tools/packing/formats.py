"""Whether a finished file is whole, and a script one that Lua can read."""

import ctypes
from functools import cache

from packing.files import ContentError


def is_png(data):
    return data.startswith(b"\x89PNG") and data.endswith(b"IEND\xaeB`\x82")


def is_ogg(data):
    """Its pages follow each other up to one that is marked as the last."""
    place, is_last = 0, False
    while data[place : place + 4] == b"OggS" and place + 27 <= len(data):
        is_last = data[place + 5] & 4
        lengths = data[place + 27 : place + 27 + data[place + 26]]
        place += 27 + len(lengths) + sum(lengths)
    return bool(is_last) and place == len(data)


def is_webm(data):
    """Its outer elements end where the file does."""
    if not data.startswith(b"\x1aE\xdf\xa3"):
        return False
    place = 0
    while place < len(data):
        size_place = place + 9 - data[place].bit_length()
        width = 9 - data[size_place].bit_length() if size_place < len(data) else 9
        size = int.from_bytes(data[size_place : size_place + width], "big") & ((1 << 7 * width) - 1)
        place = size_place + width + size
    return place == len(data)


def is_font(data):
    return data.startswith((b"OTTO", b"\0\1\0\0"))


FORMATS = {".png": is_png, ".ogg": is_ogg, ".webm": is_webm, ".otf": is_font, ".ttf": is_font}


@cache
def lua():
    """The library that the game itself runs its scripts with."""
    library = ctypes.CDLL("liblua5.4.so.0")
    library.luaL_newstate.restype = ctypes.c_void_p
    library.lua_tolstring.restype = ctypes.c_char_p
    library.lua_tolstring.argtypes = [ctypes.c_void_p, ctypes.c_int, ctypes.c_void_p]
    library.luaL_loadbufferx.argtypes = [ctypes.c_void_p, ctypes.c_char_p, ctypes.c_size_t, *[ctypes.c_char_p] * 2]
    library.lua_close.argtypes = [ctypes.c_void_p]
    return library


def check_script(path, data):
    state = lua().luaL_newstate()
    try:
        if lua().luaL_loadbufferx(state, data, len(data), b"=", b"t") != 0:
            _, line, problem = lua().lua_tolstring(state, -1, None).decode(errors="replace").split(":", 2)
            raise ContentError(f"{path}:{line}:{problem}")
    finally:
        lua().lua_close(state)


def check_format(path, data):
    if path.suffix == ".lua":
        check_script(path, data)
    elif not FORMATS.get(path.suffix, lambda data: True)(data):
        raise ContentError(f"{path}: is no whole {path.suffix} file")
