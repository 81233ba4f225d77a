"""Reads a scene's text. README.md shows how it is written."""
import csv
import os
import re

from catalogue import CAST

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../content")
TEXTS, TABLES = os.path.join(CONTENT, "texts"), os.path.join(CONTENT, "tables")

# short name: (role, layer). An x is the opponent who marks him.
ROLES = {"Keeper": ("Keeper", "Goal Keeper")}
for short, role, layer in (("Initiator", "Initiator", "Initiator"), ("Passer", "LastPasser", "Last Passer"),
                           ("Shooter", "Shooter", "Shooter")):
    ROLES[short] = (role, "(Cut Scene) " + layer)
    ROLES["x" + short] = (role + "Opponent", "(Cut Scene) %s Opponent" % layer)
for letter in "ABCD":
    ROLES[letter] = ("OtherAttacker" + letter, "(Cut Scene) Attacker " + letter)
    ROLES["x" + letter] = ("OtherOpponent" + letter, "(Cut Scene) Defender " + letter)
ROLES["Second"] = ("SecondFreeKicker", "(Cut Scene) Shooter")
SHORT = {role: short for short, (role, _) in ROLES.items()}

RESULTS = ["InitiateFailed", "AssistFailed", "KeeperCaughtLastPass", "ShotFailed", "ShotSaved", "Goaled", "Fouled",
           "Offside"]
SHOTS = ["Kick", "Head", "DiveToCross", "DivingHead", "DirectShot", "ControlShot", "Counter", "KickOrHead", "FreeKick",
         "PK", "OneOnOne", "ShortRangeFK"]
LINES = ["Initiate", "Intercept", "Receive1stPass", "LastPass", "LastPassCut", "ReceiveLastPass", "Shot", "ShotFailed",
         "Fauled", "ShotSaved", "ShotCleared", "Get2ndBall", "Goaled"]
GROUPS = """LeftSide RightSide CenterMF FW LeftFW RightFW CenterFW Top SecondTop DeffensiveMF LeftDF RightDF CenterBack
LastLine ForeCheck BuildUp MidControl MidPressure LeftControl RightControl LeftSideBack RighSideBack LeftCenterBack
RighCenterBack LeftSideHalf RightSideHalf LeftDH RightDH LeftWing RightWing ExcludeAllMax All""".split()


class Fault(Exception):
    pass


class Line:
    def __init__(self, number, conditions, label, when, who, words):
        self.number, self.conditions, self.label, self.when, self.who, self.words = \
            number, conditions, label, when, who, words

    def holds(self, facts):
        return all(any(w in facts for w in words) != negated for negated, words in self.conditions)


class Script:
    def __init__(self, path):
        self.path, self.name, self.idea = path, None, ""
        self.starts, self.extras, self.lines = {}, [], []
        self.results, self.shots, self.foot, self.skill, self.swaps = None, None, None, None, []
        self.faults = []
        stack = []                                     # (indent, condition)
        for number, raw in enumerate(open(path, encoding="utf-8"), 1):
            text = re.sub(r"(^|\s)#.*", "", raw).rstrip()
            if not text.strip():
                continue
            indent = len(text) - len(text.lstrip())
            words = text.split()
            last = None
            while stack and stack[-1][0] >= indent:
                last = stack.pop()
            try:
                if words[0] == "if":
                    negated = words[1] == "not"
                    rest = [w.strip(",") for w in words[2 if negated else 1:] if w not in ("or", "|")]
                    known = set(RESULTS + SHOTS + ["left", "right", "skill"])
                    for w in rest:
                        if w not in known:
                            raise Fault('"%s" is no result, shot type, foot or "skill"' % w)
                    stack.append((indent, (negated, rest)))
                elif words[0] == "else":
                    if not last or last[0] != indent:
                        raise Fault("else without its if")
                    stack.append((indent, (not last[1][0], last[1][1])))
                else:
                    self._read(number, [c for _, c in stack], words, text.strip())
            except (Fault, ValueError, IndexError, KeyError) as e:
                self.faults.append("line %d: %s   (%s)" % (number, e if isinstance(e, Fault) else "a word or number is missing",
                                                            text.strip()))
        if not self.name:
            self.name = os.path.splitext(os.path.basename(path))[0]

    def _read(self, number, conditions, words, text):
        key = words[0]
        if key == "scene":
            self.name = words[1]
        elif key == "idea":
            self.idea = text[4:].strip()
        elif key == "results":
            self.results = [w for w in words[1:]]
        elif key == "shots":
            self.shots = words[1:]
        elif key == "foot":
            self.foot = words[1]
        elif key == "skill":                           # skill Offense2: the place whose skills change what happens
            self.skill = words[1]
        elif key == "swap":                            # swap DirectShot Shooter C
            self.swaps.append(tuple(words[1:4]))
        elif key == "at":
            if words[1] not in ROLES and words[1] != "ball":
                raise Fault('nobody is called "%s"' % words[1])
            self.starts[words[1]] = float(words[2]), float(words[3])
        elif key == "extra":                           # extra A LeftFW [RightFW] [1|2]
            if words[1] not in ROLES:
                raise Fault('nobody is called "%s"' % words[1])
            groups = [w for w in words[2:] if not w.isdigit()]
            order = next((int(w) for w in words[2:] if w.isdigit()), 0)
            for g in groups:
                if g not in GROUPS:
                    raise Fault('there is no group "%s" of a formation' % g)
            self.extras.append((words[1], groups[0], groups[-1], order))
        else:
            label = None
            if key.endswith(":"):
                label, words = key[:-1], words[1:]
            if label and len(words) == 1:                  # "head: cross+1.3" only names a moment
                words = words + ["mark"]
            when, who = words[0], words[1]
            if not re.match(r"^[-+~.\w]+$", when):
                raise Fault("begins with no time")
            if who not in ROLES and who not in ("ball", "camera", "say", "sound", "step", "all", "end", "mark"):
                raise Fault('"%s" is nobody, nor ball, camera, say, sound, step or end' % who)
            self.lines.append(Line(number, conditions, label, when, who, words[2:]))


def read_table(name):
    with open(os.path.join(TABLES, name), encoding="utf-8") as f:
        rows = [r for r in csv.reader(f) if r and not r[0].startswith("@")]
    return [dict(zip(rows[0], r)) for r in rows[1:]]


def steps_of(pattern):
    """Per attack step, who duels with whom: {1: ("Passer", "xInitiator")}."""
    steps = {}
    for row in read_table("finish_pattern_player_selections.csv"):
        if int(row["finish_pattern_id"]) != pattern:
            continue
        role = list(RoleNames)[int(row["player_role"])]
        pair = steps.setdefault(int(row["attack_step"]), [None, None])
        side = 1 if role == "Keeper" or "Opponent" in role else 0
        pair[side] = pair[side] or SHORT[role]
    return steps


def lines_of(director):
    here = os.path.dirname(os.path.abspath(__file__))
    with open(os.path.join(here, "lines.csv"), encoding="utf-8") as f:
        return [r for r in csv.DictReader(f) if r["director"] == director]


def commentary(director):
    """What the director can say: [(line, text, when)]."""
    with open(os.path.join(TEXTS, "commentary.csv"), encoding="utf-8") as f:
        texts = {r[0]: r[1] for r in csv.reader(f) if len(r) > 1}
    return [(r["line"], texts.get(r["key"], r["key"]), r["when"]) for r in lines_of(director)]


def cast_of(name, pattern):
    """Who is there anyway."""
    if name in CAST:
        return CAST[name].split()
    return ["Keeper"] + [who for pair in steps_of(pattern).values() for who in pair if who]


RoleNames = ["Dummy", "Keeper", "Initiator", "InitiatorOpponent", "LastPasser", "LastPasserOpponent", "Shooter",
             "ShooterOpponent", "SecondFreeKicker", "OtherAttackerA", "OtherOpponentA", "OtherAttackerB",
             "OtherOpponentB", "OtherAttackerC", "OtherOpponentC", "OtherAttackerD", "OtherOpponentD"]
