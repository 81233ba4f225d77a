#!/usr/bin/env python3
"""Checks what a compiler does not: that includes point down the house, and that heavy headers stay in .cpp files."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent

# Who may include whom: a room's own folder is always allowed, and so are those listed.
ROOMS = {
    "engine/core": [],
    "engine/device": ["engine/core"],
    "engine": ["engine"],
    "server": ["engine/core", "engine/device", "game/save", "game/data", "game/net", "proto"],
    "game/save": ["engine"],
    "game/save/models": ["engine", "game/save", "game/data"],
    "game/data": ["engine", "game/save"],
    "game/net": ["engine", "game/save", "game/data", "proto"],
}
# Each costs every file that includes it a second or more.
HEAVY = re.compile(r'#include [<"](grpc|google/|proto/|nlohmann/json\.hpp|msgpack|curl/|SDL|GLES|unicode/|btBullet|openssl/|sqlite3)')


def room_of(path):
    found = [room for room in ROOMS if path == room or path.startswith(room + "/")]
    return max(found, key=len) if found else None


def check(path, text):
    name = path.relative_to(ROOT).as_posix()
    room = room_of(name)
    for number, line in enumerate(text.splitlines(), 1):
        if not line.startswith("#include"):
            continue
        if name.endswith(".h") and HEAVY.match(line) and not name.startswith("tests/"):
            yield f"{name}:{number}: this header is slow to compile: include it in the .cpp and declare what you need"
        included = re.match(r'#include "([^"]+)"', line)
        if not included or room is None:
            continue
        target = included[1]
        if not any(target.startswith(allowed + "/") for allowed in [room, *ROOMS[room]]):
            yield f"{name}:{number}: {room}/ may not include {target}"


def main():
    complaints = []
    for folder in ("engine", "game", "server", "tests"):
        for path in sorted((ROOT / folder).rglob("*")):
            if path.suffix in (".h", ".cpp"):
                complaints += check(path, path.read_text())
    for complaint in complaints:
        print(complaint)
    sys.exit(bool(complaints))


main()
