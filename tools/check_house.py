#!/usr/bin/env python3
"""Checks what a compiler does not: that includes point down the house, that heavy headers stay in .cpp files, that no
two files have a class of the same name, that nothing is called which a text from outside can end the program with, that
the tables have every game constant that the code reads, and that each call which changes something is tried with a server
that falls over."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent

# The house from the ground up. A room may include its own files and those of the rooms before it.
ROOMS = """
    engine/core  engine/device  engine
    game/save  game/data  game/models  game/team  game/match  game/platform  game/session  game/net
    game/render  game/app  game/ui  game/stage  game/scenes  game/start  game/tour  game
""".split()
# Some see less than that: the server links them too, or reads them without a screen.
NARROW = {
    "game/team": "engine/core game/save game/data game/models",
    "game/match": "engine/core game/save game/data game/models game/team",
    "server": "engine/core engine/device game/save game/data game/models game/team game/match game/net",
}
# For all: what rooms ask of those above them.
ANYWHERE = ("game/features.h",)
SPEAK_TO_SERVERS = ("game/net", "server")   # with the schemas of proto/

# Each costs every file that includes it a second or more.
HEAVY = re.compile(r'#include [<"](grpc|google/|proto/|nlohmann/json\.hpp|msgpack|curl/|SDL|GLES|unicode/|btBullet|openssl/|sqlite3|boost/)')

# What ends the program when somebody sends it, and where our own files are read.
DEADLY = {
    re.compile(r"\b[Jj]son::parse\("): "a text with a hundred thousand brackets would end the program: engine::ParseJson refuses it",
    re.compile(r"\bstd::w?s?regex"): "it ends the program on a long text: write a loop",
}
HARMLESS = ("engine/core/json.cpp", "engine/render/glb.cpp", "game/data/packing/prize_checks.cpp", "game/data/packing/table_sources.cpp")

# In files that read constants, quoted names in capitals are constants or steps of the tutorial; MSG_... are texts.
NAME = re.compile(r"\b(?!MSG_)[A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+\b")
QUOTED = re.compile(f'"({NAME.pattern})"')
TABLES_OF_NAMES = ("game_constants", "match_constants", "tutorials")

# Both stand at the beginning of a line.
SPACE = re.compile(r"namespace ?([\w:]*) \{")
DECLARED = re.compile(r"^namespace \w+ \{\n(?:(?:class|struct|enum) .*;\n)+\}", re.M)   # in another room: no class here
CLASS = re.compile(r"(?:struct|class) (\w+)(?: final)?(?: : [^;{]*)? \{")
NAMED = re.compile(r"(?:^|[{;] *)(?:struct|class) (\w+);", re.M)   # without its header


def room_of(path):
    found = [room for room in (*ROOMS, "server") if path == room or path.startswith(room + "/")]
    room = max(found, key=len, default=None)
    return "/".join(path.split("/")[:3]) if room == "game/scenes" else room   # each screen is a room of its own


def may_include(room, target):
    other = room_of(target)
    if target.startswith("proto/"):
        return room in SPEAK_TO_SERVERS
    if other in (room, None) or target in ANYWHERE:
        return True
    if room in NARROW:
        return other in NARROW[room].split()
    floor = [ROOMS.index("game/scenes" if name.startswith("game/scenes/") else name) for name in (room, other)]
    return floor[1] < floor[0]


def check(path, text):
    name = path.relative_to(ROOT).as_posix()
    room = room_of(name)
    for number, line in enumerate(text.splitlines(), 1):
        for call, why in DEADLY.items():
            if call.search(line) and name not in HARMLESS and not name.startswith("tests/"):
                yield f"{name}:{number}: {why}"
        if not line.startswith("#include"):
            continue
        if name.endswith(".h") and HEAVY.match(line) and not name.startswith("tests/"):
            yield f"{name}:{number}: this header is slow to compile: include it in the .cpp and declare what you need"
        included = re.match(r'#include "([^"]+)"', line)
        if not included or room is None:
            continue
        if not may_include(room, included[1]):
            yield (f"{name}:{number}: {room}/ may not include {included[1]}, which isn't below it (ROOMS in tools/check_house.py): "
                   "what it needs of rooms above it asks through game/features.h")


def check_constants(path, text, known):
    if '#include "game/data/constants.h"' not in text:
        return
    for number, line in enumerate(text.splitlines(), 1):
        for name in QUOTED.findall(line):
            if name not in known:
                yield f"{path.relative_to(ROOT)}:{number}: content/tables/game_constants.csv has no {name}, nor any other table of constants"


def classes(text):
    """The classes of a file by their full names, but for those that no other file can see."""
    spaces = []
    text = DECLARED.sub(lambda found: "\n" * found[0].count("\n"), text)
    for number, line in enumerate(text.splitlines(), 1):
        if (opened := SPACE.match(line)) and not line.rstrip().endswith("}"):
            spaces.append(opened[1])
        elif line.startswith("}  // namespace") and spaces:
            spaces.pop()
        elif (found := CLASS.match(line)) and "" not in spaces:
            yield number, "::".join([*spaces, found[1]])


def check_classes(path, text, seen):
    for number, name in classes(text):
        other = seen.setdefault(name, path)
        if other != path:
            yield (f"{path.relative_to(ROOT)}:{number}: {name} is also a class of {other.relative_to(ROOT)}, and the "
                   "linker would mix them up: rename it, or put it into a namespace without a name")


def check_named(path, text, seen):
    """A class that is only named points up the house as an include does."""
    name = path.relative_to(ROOT).as_posix()
    room = room_of(name)
    for found in NAMED.finditer(text):
        homes = {other.relative_to(ROOT).as_posix() for full, other in seen.items() if full.split("::")[-1] == found[1]}
        if room and name not in ANYWHERE and len(homes) == 1 and not may_include(room, home := homes.pop()):
            line = text.count("\n", 0, found.start(1)) + 1
            yield f"{name}:{line}: {room}/ may not know {found[1]} of {home}: see ROOMS in tools/check_house.py"


# The compiler refuses what a step or task only borrows, but can't tell a function's first parameter from a method's object.
FIRST = re.compile(r"^(?:static |inline )*(?:engine::)?(?:Step|Task)<.*> [\w:]+\((?:const )?([\w:]+)(<.*?>)?(?: const)?([&*]?)", re.M)
COMPONENT = re.compile(r"^COMPONENT\((?:\w+::)*(\w+),", re.M)


def check_borrowed(path, text, components):
    for found in FIRST.finditer(text):
        name = found[1].split("::")[-1]
        body = text[found.end():text.find("\n}", found.end())].partition(" {")[2]
        if re.search(r"\bco_\w+", body.split("\n\n")[0]) and (name == "string_view" or found[3] and name not in components):
            line = text.count("\n", 0, found.start()) + 1
            yield f"{path.relative_to(ROOT)}:{line}: this outlives the call: take {name} by value, and objects as Ref<T>"


# Calls of the server that do more than tell. Tests name the older ones by their messages.
ANSWERED = re.compile(r'\{("|Command::)(?!Get|Check)([A-Z][a-z]\w*)"?, ')
TRIED = {'"': "tests/server/lost_replies_test.cpp", "Command::": "tests/game/net/legacy/lost_replies_test.cpp"}


def check_saves():
    tried = set(re.findall(r"\w+", " ".join((ROOT / path).read_text() for path in TRIED.values())))
    for path in sorted((ROOT / "server" / "services").glob("*.cpp")):
        text = path.read_text()
        for found in ANSWERED.finditer(text):
            form, call = found.groups()
            if not {call, "Message" + call} & tried:
                line = text.count("\n", 0, found.start()) + 1
                yield (f"{path.relative_to(ROOT)}:{line}: is {call} done once when its answer is lost? Try it in {TRIED[form]}, "
                       "or say there why that isn't needed. What only tells is called Get... or Check...")


def main():
    complaints = list(check_saves())
    seen = {}
    tables = (ROOT / "content" / "tables" / f"{table}.csv" for table in TABLES_OF_NAMES)
    known = {name for table in tables for name in NAME.findall(table.read_text())}
    for texts in (ROOT / "content" / "texts").glob("*.csv"):   # some keys look like constants
        known.update(re.findall(rf"(?m)^({NAME.pattern}),", texts.read_text()))
    sources = {path: path.read_text() for folder in ("engine", "game", "server", "tests")
               for path in sorted((ROOT / folder).rglob("*")) if path.suffix in (".h", ".cpp")}
    components = {"Component"}.union(*(COMPONENT.findall(text) for text in sources.values()))
    for path, text in sources.items():
        complaints += check_borrowed(path, text, components)
        complaints += check(path, text)
        complaints += check_classes(path, text, seen)
        if not path.is_relative_to(ROOT / "tests"):
            complaints += check_constants(path, text, known)
    for path in sorted({path for folder in ("engine", "game", "server") for path in (ROOT / folder).rglob("*.h")}):
        complaints += check_named(path, path.read_text(), seen)
    for complaint in complaints:
        print(complaint)
    sys.exit(bool(complaints))


main()
