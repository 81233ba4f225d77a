#!/usr/bin/env python3
"""Checks that whatever is built has a door: handlers that no button calls, templates that nothing opens, texts that nothing
shows, sounds that nothing plays, pictures that nobody sees, and members, functions and constants that nothing reads. Tests
don't count. A name that is put together counts by its beginning: "MSG_HELP_{0}". And that each door leads somewhere: to a
text, a picture or a screen that is there."""
import collections
import csv
import pathlib
import re
import sys
from xml.etree import ElementTree

ROOT = pathlib.Path(__file__).resolve().parent.parent

# What waits for a way in, and why.
WAITING = {
    "Kit/Everything": "the kit at a glance, for developers and tests",
    "Kit/Cards": "cards at a glance",
    "Kit/Frame": "panels at a glance",
    "Widgets/Everything": "widgets at a glance",
    "Common/GUI/ChoiceOkWindow": "for the search of guilds and friends, which no screen offers yet",
    "Help/Accordion": "another form of the list of help, for a screen with little room",
    "Training/AwardResult": "for trainings with prizes of their own",
    "Training/PlayerList": "for trainings that ask who takes part before their screen opens",
    "CutScene/Preview": "footballers for a match's scene that a developer looks at alone",
    "Effects/Dust": "for a test of what a stage costs",
}


def read(*patterns):
    return {path.relative_to(ROOT).as_posix(): path.read_text() for pattern in patterns for path in sorted(ROOT.glob(pattern))}


COMMENT = re.compile(r'("(?:[^"\\\n]|\\.)*"|\'(?:\\.|[^\\])\')|//.*')   # but no address in a text
CODE = {path: COMMENT.sub(lambda found: found[1] or "", text) for path, text in
        read(*(f"{folder}/**/*.{kind}" for folder in ("game", "engine", "server", "tools") for kind in ("cpp", "h"))).items()}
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


HANDLERS = {found[1].split("::")[-1]: set(re.findall(r"\b(On[A-Z]\w*)", found[2].split(",", 1)[-1]))
            for text in CODE.values() for found in OFFERS.finditer(text)}
BINDING = re.compile(r"(?:(\w+)\.)?(On[A-Z]\w*)(?:\(.*\))?")
TREES = {path: ElementTree.fromstring(text) for path, text in SCREENS.items() if path.endswith(".xml")}


def who_offers(component, handler):
    while component and handler not in HANDLERS.get(component, ()):
        component = BASES.get(component, "").split("::")[-1]
    return component


def components_of(node):
    """Those of an object, with what its template has on its outermost one."""
    own = [child.tag for child in node if child.tag not in ("Object", "Use")]
    lent = TREES.get(f"content/templates/{node.get('template')}.xml") if node.tag == "Use" else None
    return own if lent is None else own + components_of(lent)


def bound(node, above=()):
    """(component, handler), as a template finds them: from the control upwards. Clips name the component alone."""
    above = (*above, components_of(node)) if node.tag in ("Object", "Use") or not above else above
    for cls, handler in (found.groups() for value in node.attrib.values() if (found := BINDING.fullmatch(value))):
        near = [component for level in reversed(above) for component in level if not cls or component in derived(cls)]
        owners = [owner for component in near or [cls] if (owner := who_offers(component, handler))]
        yield (owners or [None])[0], handler
    for child in node:
        yield from bound(child, above)


def handlers():
    """Whoever calls one from code knows its component: another one may have a handler of the same name."""
    bindings = {found for tree in TREES.values() for found in bound(tree)}
    calls = collections.defaultdict(set)
    for name, text in CODE.items():
        plain = STRING.sub('""', OFFERS.sub("", text))
        plain = re.sub(r"\bvoid \w+\(|\b\w+::On\w+\([^;{]*\)[^;{]*\{", "", plain)   # declared, or defined
        plain += " ".join(re.findall(r"&\w+::(On\w+)", text))
        for word in re.findall(r"(?<![\w:])(On\w+)\b", plain):
            calls[word].add(name.rsplit(".", 1)[0])
    for name, text in CODE.items():
        for found in OFFERS.finditer(text):
            cls = found[1].split("::")[-1]
            for offered in sorted(HANDLERS[cls]):
                known = re.compile(rf"\b(?:{'|'.join(derived(cls))})\b")
                is_called = any(known.search(CODE.get(f"{file}.h", "") + CODE.get(f"{file}.cpp", "")) for file in calls[offered])
                if not is_called and not {(heir, offered) for heir in derived(cls) | {None}} & bindings:
                    yield f"{name}: no template binds {cls}.{offered}, and nobody calls it"


def templates():
    names = {path[len("content/templates/"):-len(".xml")] for path in SCREENS if path.startswith("content/templates/")}
    begun = tuple(said for said in SAID if "/" in said[1:] and said not in names)
    for name in sorted(names - WORDS - WAITING.keys()):
        is_variant = any(name.startswith(said) and name[len(said):] in SAID for said in names & SAID)   # "Board" + "Second"
        if not is_variant and not name.startswith(("Debug/", *begun)):
            yield f"content/templates/{name}.xml: nothing opens it. If it may wait, say why in WAITING of tools/check_doors.py"


def texts():
    for path, rows in TEXTS.items():
        for key in (row[0] for row in rows if row):
            if key not in WORDS and not key.startswith(BEGINNINGS):
                yield f"{path.relative_to(ROOT)}: nothing shows {key}"
            elif key in ASSISTANTS and path.stem != "tips":   # tips are read before the tables have come
                yield f"{path.relative_to(ROOT)}: {key} is spoken from tables/assistant_texts, not from here"


def missing_texts():
    known = KEYS | set(re.findall(r"\bMSG_\w+", " ".join(read("content/tables/assistant*.en.csv").values())))
    for path, text in {**SCREENS, **CODE}.items():
        for key in sorted(set(re.findall(r"\bMSG_[\w-]+", " ".join(STRING.findall(text)))) - known):
            if not any(begun.startswith(key) for begun in known):
                yield f"{path}: there is no text {key} in content/texts"
    framed = derived("SceneBaseInMenuCommon")   # their frame says where one is
    for scene, file in re.findall(r'^SCENE\((\w+), "(\w+)"', CODE["game/data/scene_list.h"], re.M):
        has_frame = framed & set(re.findall(r"<(\w+)", SCREENS.get(f"content/scenes/{file}.xml", "")))
        if has_frame and f"MSG_HEADER_SCENE_{scene}" not in KEYS:
            yield f"content/scenes/{file}.xml: there is no text MSG_HEADER_SCENE_{scene} in content/texts, its title"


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


def pictures():
    """Those that stand in art.csv for themselves. Layers and moods go by the first part of their names."""
    rows = {file: csv.reader((ROOT / "content/art" / file).read_text().splitlines()[1:]) for file in ("art.csv", "named/named.csv")}
    known = WORDS | {layer for row in rows["named/named.csv"] for layer in row[1].split()}
    pages = {file for text in read("content/pages/**/*.html").values() for file in re.findall(r"/art/([\w/]+\.png)", text)}
    begun = tuple(said for said in SAID if re.fullmatch(r"[a-z]\w*_", said))
    for name, file, *_ in rows["art.csv"]:
        if not {name, name.rsplit("_", 1)[0]} & known and file not in pages and not name.startswith(begun):
            yield f"content/art/{file}: nothing shows {name}"


def missing_pictures():
    """Those that tables name in a column called ...image, by their own name or that of their bundle."""
    named = csv.reader((ROOT / "content/art/named/named.csv").read_text().splitlines())
    known = {part for name, *_ in named for part in name.split("/")} | {""}
    for path, text in TABLES.items():
        rows = list(csv.reader(text.splitlines()))
        for column in (number for number, name in enumerate(rows[0]) if name.endswith("image")):
            for picture in sorted({row[column] for row in rows[1:] if not row[0].startswith("@")} - known):
                yield f"{path}, column {rows[0][column]}: {picture} needs a line in content/art/named/named.csv, as bundles/item1/item_whistle"


def missing_screens():
    """Those that home's banners name. Pages have an address."""
    scenes = {""}.union(re.findall(r'^SCENE\(\w+, "(\w+)"', CODE["game/data/scene_list.h"], re.M))
    for path in ("content/tables/top_banners.en.csv", "content/tables/top_banners.ja.csv"):
        for banner in csv.DictReader(TABLES[path].splitlines()):
            if "/" not in banner["link"] and banner["link"] not in scenes:
                yield f"{path}: banner {banner['id']} leads to {banner['link']}, which is no scene of game/data/scene_list.h"


# Where a name stands without being read: declared or a parameter, defined, or given a value.
NO_TYPE = "return|co_await|co_return|co_yield|else|new|throw|case|delete|goto|using|sizeof|class|struct|enum|public|private"
UNREAD = DECLARED, DEFINED, SET = (
    re.compile(rf"(?:(?!\b(?:{NO_TYPE})\b)\b\w+|[\w<>\])][*&>]+) (\w+)(?=\(|;| = | ?\{{|\[|,|\))"),
    re.compile(r"^[^\s#}(][^(=\n]*?::(\w+)(?=\()", re.M),
    re.compile(r"(?:(?<=[;{()=] )|(?<=[{(])|^ *|(?<=, ))(?:(?:[\w:]|->|\.|\(\))*(?:\.|->|::))?(\w+) = ", re.M))
ALSO = re.compile(r"^ +[^\n()]*;", re.M)   # int one = 1, another = 2;
OVERRIDDEN = re.compile(r"(\w+)\([^;{]*\) (?:const )?override")   # the base may be somebody else's
BY_THE_LANGUAGE = {"begin", "end", "await_ready", "await_suspend", "await_resume", "promise_type", "initial_suspend", "final_suspend",
                   "unhandled_exception", "return_value", "return_void", "get_return_object"}


def is_parameter(text, name):
    at = re.search(rf"\b{name}\b", text).start()
    statement = text[max(text.rfind(mark, 0, at) for mark in ";{}") + 1:at]
    return statement.count("(") > statement.count(")")


def components():
    """Those that no template names, nor other code, unless another one is made from them."""
    shown = {word for text in SCREENS.values() for word in re.findall(r"\w+", text)}
    named = collections.defaultdict(set)
    for path, text in CODE.items():
        for word in re.findall(r"\w+", re.sub(r"^\s*(?:class|struct) \w+|^[^\s(=][^(=\n]*::", "", text, flags=re.M)):
            named[word].add(path.rsplit(".", 1)[0])
    for path, text in CODE.items():
        for found in OFFERS.finditer(text):
            cls = found[1].split("::")[-1]
            if not any(heir in shown or named[heir] - {path.rsplit(".", 1)[0]} for heir in derived(cls)):
                yield cls, path


def look_ups():
    """Those of tables, each with its manager's name: others may have one that is called the same."""
    asked = set()
    for path, text in CODE.items():
        also = CODE.get(path.rsplit(".", 1)[0] + ".h", "")
        aliases = dict(re.findall(r"\busing (\w+) = (?:\w+::)*(\w+);", text + also))
        uses = re.sub(r"^[^\s#}/][^;=\n(]*?::\w+(?=\()", "", STRING.sub("", text), flags=re.M)   # but no definition
        asked |= {(aliases.get(cls, cls), name) for cls, name in re.findall(r"(?=\b(\w+)::(\w+))", uses)}
        asked |= {(cls, name) for cls in re.findall(r"^class (\w+)", also, re.M) for name in re.findall(r"(?<![\w:.>])(\w+)\(", uses)
                  if path.endswith(".cpp")}
    for path, text in CODE.items():
        for cls, body in re.findall(r"^class (\w+)[^;{]*\bManagerBase<[^;{]*\{(.*?)^\};", text, re.M | re.S):
            for name in re.findall(r"^ +static [^=(\n]*?\b(\w+)\(", body, re.M):
                if (cls, name) not in asked and len(re.findall(rf"\b{name}\(", body)) < 2:
                    yield f"{cls}::{name}", path


def switches():
    """Components' own, that neither a template nor code ever turns."""
    declared = re.compile(r"^ +bool [^;()]*;", re.M)
    turned = {word for text in CODE.values() for word in re.findall(r"\b(\w+)(?: [|&]?= |\{)", declared.sub("", text))}
    turned |= {word for text in SCREENS.values() for word in re.findall(r'\b(\w+)="', text)}
    for path, text in CODE.items():
        lines = " ".join(declared.findall(CODE.get(path.rsplit(".", 1)[0] + ".h", "")))
        for found in OFFERS.finditer(text):
            for name in set(re.findall(r"(?:bool|,) (\w+)", lines)) & set(re.findall(r"\w+", found[2])) - turned:
                yield name, path


def unread():
    """Names that headers declare, components and constants, but for those that wait for their use in unread.txt. What the
    engine offers counts as read by its tests."""
    plain = {path: STRING.sub("", text) for path, text in CODE.items()}
    headers = {path: text for path, text in plain.items() if path.endswith(".h") and path.startswith(("game/", "server/", "engine/"))}
    reads = collections.Counter(SAID)
    for text in plain.values():
        reads.update(re.findall(r"\w+", text))
        for where in UNREAD:
            reads.subtract(where.findall(text))
    known = {word for text in SCREENS.values() for word in re.findall(r"\w+", text)} | BY_THE_LANGUAGE
    known.update(*(OVERRIDDEN.findall(text) for text in headers.values()))
    tried = {word for text in read("tests/**/*.cpp", "tests/**/*.h").values() for word in re.findall(r"\w+", text)}
    found = {name: path for path, text in headers.items()
             for name in DECLARED.findall(text) + [also for line in ALSO.findall(text) for also in re.findall(r", (\w+)(?= = |,|;)", line)]
             if reads[name] < 1 and name not in known and not is_parameter(text, name)
             and not (path.startswith("engine/") and name in tried)}
    found.update([*components(), *look_ups()])
    found.update((name, path) for name, path in switches() if not (path.startswith("engine/") and name in tried))

    begun = tuple(said for said in SAID if re.fullmatch(r"[A-Z][A-Z0-9_]*_", said))
    for path in ("content/tables/game_constants.csv", "content/tables/match_constants.csv"):
        names = re.findall(r"^(?:\d+,)?(\w*[A-Z]\w*),", TABLES[path], re.M)
        found.update({name: path for name in names if reads[name] < 1 and not name.startswith(begun)})

    waiting = set(re.findall(r"\w+(?:::\w+)?", re.sub(r"#.*|^\w+\.\w+[^:]*: ", "", (ROOT / "tools/unread.txt").read_text(), flags=re.M)))
    known_by = {name: {name, name.split("::")[-1]} for name in found}
    yield from (f"{path}: nothing uses {name}. If it may wait, name it in tools/unread.txt"
                for name, path in found.items() if not known_by[name] & waiting)
    yield from (f"tools/unread.txt: {name} is used by now, or gone" for name in sorted(waiting - set().union(*known_by.values())))


def main():
    complaints = [*handlers(), *templates(), *texts(), *missing_texts(), *sounds(), *pictures(), *missing_pictures(), *missing_screens(), *unread()]
    for complaint in complaints:
        print(complaint)
    sys.exit(bool(complaints))


main()
