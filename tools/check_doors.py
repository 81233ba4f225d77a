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
    "Common/GUI/ChoiceOkWindow": "for the search of guilds and friends, which no screen offers yet",
    "CutScene/Preview": "footballers for a match's scene that a developer looks at alone",
    "Effects/Dust": "for a test of what a stage costs",
}


def read(*patterns):
    return {path.relative_to(ROOT).as_posix(): path.read_text() for pattern in patterns for path in sorted(ROOT.glob(pattern))}


CODE = read("game/**/*.cpp", "game/**/*.h", "engine/**/*.cpp", "engine/**/*.h", "server/**/*.cpp")
SCREENS = read("content/templates/**/*.xml", "content/scenes/**/*.xml", "content/clips/**/*.xml", "content/choreography/**/*")
TABLES = {name: text for name, text in read("content/tables/*.csv").items() if "assistant_texts" not in name}
STRING = re.compile(r'"((?:[^"\\\n]|\\.)*)"')
SAID = {found for text in CODE.values() for found in STRING.findall(text)}
WORDS = {word for text in [*SCREENS.values(), *TABLES.values()] for word in re.findall(r"[A-Za-z][\w\-/]*", text)} | SAID
TEXTS = {path: [row for row in csv.reader(path.read_text().splitlines())][1:] for path in sorted((ROOT / "content/texts").glob("*.csv"))}
KEYS = {row[0] for rows in TEXTS.values() for row in rows if row}
BEGINNINGS = tuple({re.split(r"[{%]", said)[0] for said in SAID - KEYS if re.match(r"(?:MSG|MESS)_[A-Z0-9_]{3,}(?:[{%]|$)", said)})
ASSISTANTS = {row[1] for row in csv.reader((ROOT / "content/tables/assistant_texts.en.csv").read_text().splitlines()) if len(row) > 1}

# What a component offers to templates stands in its list; whoever else knows a name calls it.
OFFERS = re.compile(r"^COMPONENT\((\w+(?:::\w+)*),([^;]*?)\)$", re.M)
BASES = {found[1].split("::")[-1]: found[2].split(",")[0].strip() for text in CODE.values() for found in OFFERS.finditer(text)}


def derived(cls):
    """The component and all that are made from it: a template may call it by any of these names."""
    return {cls}.union(*(derived(heir) for heir, base in BASES.items() if base.split("::")[-1] == cls))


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
    bound = {call for text in SCREENS.values() for call in re.findall(r'\b\w+\.On[A-Z]\w*|(?<=")On[A-Z]\w*', text)}
    for name, text in CODE.items():
        for found in OFFERS.finditer(text):
            cls = found[1].split("::")[-1]
            for offered in re.findall(r"\b(On[A-Z]\w*)", found[2].split(",", 1)[-1]):
                is_bound = offered in bound or any(f"{heir}.{offered}" in bound for heir in derived(cls))
                if not is_bound and offered not in bare:
                    yield f"{name}: no template binds {cls}.{offered}, and nobody calls it"


def templates():
    names = {path[len("content/templates/"):-len(".xml")] for path in SCREENS if path.startswith("content/templates/")}
    begun = tuple(said for said in SAID if "/" in said[1:] and said not in names)
    for name in sorted(names - WORDS - WAITING.keys()):
        is_variant = any(name.startswith(said) and name[len(said):] in SAID for said in names & SAID)   # "Board" + "Second"
        if not is_variant and not name.startswith(("Debug/", *begun)):
            yield f"content/templates/{name}.xml: nothing opens it"


def texts():
    for path, rows in TEXTS.items():
        for key in (row[0] for row in rows if row):
            if key not in WORDS and not key.startswith(BEGINNINGS):
                yield f"{path.relative_to(ROOT)}: nothing shows {key}"
            elif key in ASSISTANTS and path.stem != "tips":   # tips are read before the tables have come
                yield f"{path.relative_to(ROOT)}: {key} is spoken from tables/assistant_texts, not from here"


def sounds():
    cues = SCREENS["content/templates/Common/Sound/SoundManager.xml"]
    for path in sorted((ROOT / "content/sounds").glob("*.ogg")):
        if not re.search(rf"\b{path.stem}\b", cues):
            yield f"{path.relative_to(ROOT)}: no cue plays it"
    played = {call for name, text in CODE.items() if name != "game/platform/sound.h" for call in re.findall(r"\w+::ID_\d+", text)}
    played |= {f"SE::{cue}" for text in SCREENS.values() for found in re.findall(r'SE="([^"]*)"', text) for cue in found.split()}
    played |= {"SE::ID_000", "SE::ID_001"}   # every button's
    for kind, clips in (("SE", "eSeNameList"), ("JINGLE", "eJingleNameList")):
        named = re.search(rf"enum class {kind} {{(.*?)NUM", CODE["game/platform/sound.h"], re.S)[1]
        for cue, clip in zip(re.findall(r"ID_\d+", named), re.search(rf'{clips}="([^"]*)"', cues)[1].split()):
            if f"{kind}::{cue}" not in played and f"Cue::{cue}" not in played:
                yield f"content/sounds/{clip}.ogg: nobody plays {kind}::{cue}"


def main():
    complaints = [*handlers(), *templates(), *texts(), *sounds()]
    for complaint in complaints:
        print(complaint)
    sys.exit(bool(complaints))


main()
