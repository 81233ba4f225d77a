#!/usr/bin/env python3
"""Checks that whatever is built has a door: handlers that no button calls, templates that nothing opens, texts that nothing
shows and sounds that nothing plays. Tests don't count. A name that is put together counts by its beginning: "MSG_HELP_{0}"."""
import csv
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent

# What waits for a way in, and why.
WAITING = {
    "Kit/Everything": "the kit at a glance, for developers and tests",
    "Kit/Cards": "cards at a glance",
    "Kit/Frame": "panels at a glance",
    "Widgets/Everything": "widgets at a glance",
}


def read(*patterns):
    return {path.relative_to(ROOT).as_posix(): path.read_text() for pattern in patterns for path in sorted(ROOT.glob(pattern))}


CODE = read("game/**/*.cpp", "game/**/*.h", "engine/**/*.cpp", "engine/**/*.h", "server/**/*.cpp")
SCREENS = read("content/templates/**/*.xml", "content/scenes/**/*.xml", "content/clips/**/*.xml", "content/choreography/**/*")
TABLES = {name: text for name, text in read("content/tables/*.csv").items() if "assistant_texts" not in name}
STRING = re.compile(r'"((?:[^"\\\n]|\\.)*)"')
SAID = {found for text in CODE.values() for found in STRING.findall(text)}
WORDS = {word for text in [*SCREENS.values(), *TABLES.values()] for word in re.findall(r"[A-Za-z][\w\-/]*", text)} | SAID
BEGINNINGS = tuple({re.split(r"[{%]", said)[0] for said in SAID if re.match(r"(?:MSG|MESS)_[A-Z0-9_]{3,}(?:[{%]|$)", said)})

# What a component offers to templates stands in its list; whoever else knows a name calls it.
OFFERS = re.compile(r"^COMPONENT\((\w+(?:::\w+)*),([^;]*?)\)$", re.M)


def handlers():
    calls = re.compile(r"(?<![\w:])(\w+)\b")
    bare = {}
    for name, text in CODE.items():
        plain = STRING.sub('""', OFFERS.sub("", re.sub(r"//.*", "", text)))
        plain = re.sub(r"\bvoid \w+\(|\b\w+::On\w+\([^;{]*\)[^;{]*\{", "", plain)   # declared, or defined
        plain += " ".join(re.findall(r"&\w+::(On\w+)", text))
        for word in calls.findall(plain):
            if word.startswith("On"):
                bare.setdefault(word, set()).add(name)
    seen = " ".join(SCREENS.values())
    for name, text in CODE.items():
        for found in OFFERS.finditer(text):
            cls = found[1].split("::")[-1]
            for offered in re.findall(r"\b(On[A-Z]\w*)", found[2].split(",", 1)[-1]):
                is_bound = re.search(rf'(?:\b{cls}\.|")(?:{offered})\b', seen)
                if not is_bound and offered not in bare:
                    yield f"{name}: no template binds {cls}.{offered}, and nobody calls it"


def templates():
    begun = tuple(said for said in SAID if "/" in said[1:] and f"content/templates/{said}.xml" not in SCREENS)
    for path in SCREENS:
        if not path.startswith("content/templates/"):
            continue
        name = path[len("content/templates/"):-len(".xml")]
        if name not in WORDS and not name.startswith(("Debug/", *begun)) and name not in WAITING:
            yield f"{path}: nothing opens it"


def texts():
    for path in sorted((ROOT / "content/texts").glob("*.csv")):
        with path.open(newline="") as lines:
            for row in list(csv.reader(lines))[1:]:
                if row and row[0] not in WORDS and not any(row[0] != begun and row[0].startswith(begun) for begun in BEGINNINGS):
                    yield f"{path.relative_to(ROOT)}: nothing shows {row[0]}"


def sounds():
    cues = SCREENS["content/templates/Common/Sound/SoundManager.xml"]
    listed = set(re.findall(r"[\w]+", cues))
    for path in sorted((ROOT / "content/sounds").glob("*.ogg")):
        if path.stem not in listed:
            yield f"{path.relative_to(ROOT)}: no cue plays it"


def main():
    complaints = [*handlers(), *templates(), *texts(), *sounds()]
    for complaint in complaints:
        print(complaint)
    sys.exit(bool(complaints))


main()
