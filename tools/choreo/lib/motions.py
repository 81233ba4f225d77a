"""The footballers' motions: how long they last, where they meet the ball, and where each bone is (for the pictures).

All places are in a footballer's own metres: x to his right, y up, z ahead of him.
"""
import json
import math
import os
import re
import struct
from functools import lru_cache

BODIES = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../content/bodies")


def _quat_mul(a, b):
    ax, ay, az, aw = a
    bx, by, bz, bw = b
    return (aw * bx + ax * bw + ay * bz - az * by, aw * by - ax * bz + ay * bw + az * bx,
            aw * bz + ax * by - ay * bx + az * bw, aw * bw - ax * bx - ay * by - az * bz)


def _turn(q, v):
    x, y, z, w = q
    tx, ty, tz = 2 * (y * v[2] - z * v[1]), 2 * (z * v[0] - x * v[2]), 2 * (x * v[1] - y * v[0])
    return (v[0] + w * tx + y * tz - z * ty, v[1] + w * ty + z * tx - x * tz, v[2] + w * tz + x * ty - y * tx)


class _File:
    def __init__(self):
        data = open(os.path.join(BODIES, "motions.glb"), "rb").read()
        length = struct.unpack("<I", data[12:16])[0]
        self.json = json.loads(data[20:20 + length])
        self.bin = data[20 + length + 8:]
        self.by_name = {a["name"]: a for a in self.json["animations"]}

    @lru_cache(maxsize=None)
    def numbers(self, index):
        a = self.json["accessors"][index]
        view = self.json["bufferViews"][a["bufferView"]]
        width = {"SCALAR": 1, "VEC3": 3, "VEC4": 4}[a["type"]]
        start = view.get("byteOffset", 0) + a.get("byteOffset", 0)
        kind = a["componentType"]
        letter, size, scale = {5126: ("f", 4, 1), 5122: ("h", 2, 32767), 5120: ("b", 1, 127)}[kind]
        raw = struct.unpack_from("<%d%s" % (a["count"] * width, letter), self.bin, start)
        return [tuple(v / scale for v in raw[i:i + width]) for i in range(0, len(raw), width)]


_file = _File()


class Motion:
    def __init__(self, name):
        a = _file.by_name[name]
        extras = a.get("extras") or {}
        self.name, self.loops, self.animation = name, extras.get("loops", False), a
        self.length = max(_file.json["accessors"][s["input"]]["max"][0] for s in a["samplers"])
        self.events = []                       # (what, when, where the ball is or None)
        for e in extras.get("events", []):
            b = e.get("ball")
            self.events.append((e["name"], e["time"], (-b[0], b[1], b[2]) if b else None))

    @property
    def contact(self):                         # the last event with the ball, which is the kick
        with_ball = [e for e in self.events if e[2]]
        return with_ball[-1] if with_ball else None

    def contacts(self):
        return [e for e in self.events if e[2]]

    @lru_cache(maxsize=None)
    def _pose(self, step):
        """All joints at a time in hundredths of a second."""
        time = step / 100
        time = time % self.length if self.loops else min(time, self.length)
        turns, moves = {}, {}
        for c in self.animation["channels"]:
            s = self.animation["samplers"][c["sampler"]]
            times, values = _file.numbers(s["input"]), _file.numbers(s["output"])
            i = min(int(time / max(self.length, 1e-6) * (len(times) - 1)), len(times) - 1)
            while i + 1 < len(times) and times[i + 1][0] <= time:
                i += 1
            while i and times[i][0] > time:
                i -= 1
            (turns if c["target"]["path"] == "rotation" else moves)[c["target"]["node"]] = values[i]
        joints = {}

        def walk(i, place, turn):
            node = _file.json["nodes"][i]
            t = moves.get(i) or node.get("translation") or (0, 0, 0)
            moved = _turn(turn, t)
            place = (place[0] + moved[0], place[1] + moved[1], place[2] + moved[2])
            turn = _quat_mul(turn, turns.get(i) or node.get("rotation") or (0, 0, 0, 1))
            joints[i] = (-place[0], place[1], place[2])
            for child in node.get("children") or []:
                walk(child, place, turn)
        walk(0, (0, 0, 0), (0, 0, 0, 1))
        return joints

    def pose(self, time):
        return self._pose(int(max(time, 0) * 100))

    def held(self, time):
        """Where a caught ball is while this goes on."""
        what, when, where = self.contact
        def hands(t):
            p = self.pose(t)
            return tuple((a + b) / 2 for a, b in zip(p[10], p[18]))
        at, now = hands(when), hands(time)
        share = min(1, max(0, (time - when) / 0.25))     # what lay between the hands and the ball melts away
        return tuple(n + (w - a) * (1 - share * 0.7) for n, w, a in zip(now, where, at))

    def in_hand(self, time):
        """Where the left hand carries a ball."""
        p = self.pose(time)
        arm = [b - a for a, b in zip(p[9], p[10])]
        return tuple(h + a / math.hypot(*arm) * 0.18 for h, a in zip(p[10], arm))


@lru_cache(maxsize=None)
def motion(name):
    return Motion(name)


def exists(name):
    return name in _file.by_name


# Which motion an AnimationId plays, as the game lists it. Every other motion needs an AnimatorTrigger.
with open(os.path.join(BODIES, "../../game/match/animation_id.cpp"), encoding="utf-8") as ids:
    ID_TO_MOTION = dict(re.findall(r'Id::([FG]_\w+), {"(\w+)"}', ids.read()))
ALONE = {"DriveShotARight": "DirectShotLeft", "JumpOutLeft": "JumpOutLeft"}   # those without a twin on the other side


def id_of(name, keeper=False):
    found = [i for i, m in ID_TO_MOTION.items() if m == name]
    if not found:
        return None
    mine = [i for i in found if i.startswith("G_") == keeper]
    return (mine or found)[0]


def twin(name):
    """The same motion in a mirrored scene."""
    if name in ALONE:
        return ALONE[name]
    for a, b in (("Right", "Left"), ("Left", "Right")):
        if name.endswith(a) and exists(name[:-len(a)] + b):
            return name[:-len(a)] + b
    return name


def in_world(place, yaw, point):
    """From a footballer's own metres to the pitch's."""
    s, c = math.sin(yaw), math.cos(yaw)
    return (place[0] + c * point[0] + s * point[2], place[1] + point[1], place[2] - s * point[0] + c * point[2])
