"""The command: see ./choreo without arguments."""
import math
import os
import sys

import draw
import play
from catalogue import SCENES, possible
from script import Script, cast_of, commentary, steps_of
from write import Writer

PROJECT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../..")
PICTURES = "build/choreo"
USAGE = """choreo SCENE ...                 write content/scenes/SCENE.xml, play it in every way, draw it
choreo --quick SCENE ...         without pictures
choreo --show SCENE WORDS        draw one way of it: Goaled Head left mirrored B, and moments (5.2 5.4 ...)
choreo --ball SCENE WORDS        where the ball goes and how fast
choreo --new SCENE               begins its text: roles, duels and lines of commentary
choreo --all                     all that there are"""


def path(*parts):
    return os.path.normpath(os.path.join(PROJECT, *parts))


def make(name):
    file = path("content/choreography", name + ".scene")
    if not os.path.exists(file):
        sys.exit("there is no %s; --new begins one" % file)
    script = Script(file)
    if script.name not in SCENES:
        sys.exit('"%s" is none of the 39 scenes' % script.name)
    writer = Writer(script, SCENES[script.name])
    text = writer.write()
    writer.faults = list(dict.fromkeys(writer.faults))
    for f in writer.faults:
        print("  " + f)
    os.makedirs(path(PICTURES), exist_ok=True)
    with open(path("content/scenes", script.name + ".xml"), "w", encoding="utf-8") as f:
        f.write(text)
    return writer, play.Stage(text, path("content/templates"))


def ways(writer, stage):
    feet = ["right", "left", "both"] if stage.uses_feet else ["right"]
    for result in writer.results:
        for shot in [s for s in writer.shots if possible(writer.script.name, result, s)]:
            for foot in feet:
                for mirrored in (False, True):
                    for skill in (False, True) if stage.with_skill else (False,):
                        yield play.Run(stage, result, shot, foot, mirrored, skill)


def check(name, writer, stage):
    found, count, longest = {}, 0, []
    performance = name.startswith(("Performance", "Result"))
    for run in ways(writer, stage):
        count += 1
        longest.append(run.over or 0)
        for t, what in play.check(run, performance):
            key = "".join(c for c in what if not c.isdigit() and c != ".")
            found.setdefault(key, []).append((t, what, run.name()))
    for hits in found.values():
        t, what, way = hits[0]
        print("  %5.2f  %s   [%s%s]%s" % (t, what, way, " and %d more" % (len(hits) - 1) if len(hits) > 1 else "",
                                          where(writer, t, what, way)))
    print("%s: %d ways played, %.1f to %.1f s, %s" % (
        name, count, min(longest), max(longest), "%d faults" % (len(found) + len(writer.faults)) if found or writer.faults else "all well"))
    return len(found) + len(writer.faults)


def where(writer, t, what, way):
    """The script's line that moves whom a fault names."""
    who, plan = what.split()[0].rstrip(":"), next(p for v, p in writer.plans.items() if all(
        f in way for f in v if f not in ("left", "right")) and ("skill" in v) == ("skill" in way))
    leg = plan.tracks[who].leg(t) if who in plan.tracks else None
    return "  line %d" % leg.line if leg and leg.line else ""


def pictures(name, writer, stage):
    runs = [play.Run(stage, r, s, "right", False) for s in writer.shots for r in writer.results
            if possible(name, r, s)]
    draw.above(runs[:3], path(PICTURES, name + "-above.png"), 13 if len(runs) > 1 else 17)
    for run in runs:
        word = run.result + ("-" + run.shot if len(writer.shots) > 1 else "")
        draw.strip(run, "A", path(PICTURES, "%s-%s.png" % (name, word)))
    draw.strip(runs[-1], "B", path(PICTURES, name + "-B.png"))
    print("  pictures: %s/%s-*.png" % (PICTURES, name))


def chosen(writer, stage, words):
    result = next((w for w in words if w in writer.results), writer.results[-1])
    shot = next((w for w in words if w in writer.shots), writer.shots[0])
    foot = next((w for w in words if w in ("left", "both")), "right")
    return play.Run(stage, result, shot, foot, "mirrored" in words, "skill" in words)


def begin(name):
    """A first draft to fill in."""
    info = SCENES.get(name) or sys.exit('"%s" is none of the 39 scenes' % name)
    file = path("content/choreography", name + ".scene")
    if os.path.exists(file):
        sys.exit(file + " is there already")
    steps = steps_of(info["pattern"]) if info["pattern"] is not None else {}
    out = ["idea  ...", "foot  Shooter", "", "# results: %s    shot types: %s" % (
        " ".join(info["results"]), " ".join(info["shots"])), ""]
    for i, who in enumerate(dict.fromkeys(cast_of(name, info["pattern"]))):
        out.append("at %-11s %g %g" % (who, 50 if who == "Keeper" else 20 + 3 * (i // 2), 0 if who == "Keeper" else
                                      i * 2 - 4))
    out += ["", "# extra A  LeftFW RightFW        others who stand about", "", "# The duels, in their order:"]
    out += ["TIME  step %-2d   # %s against %s" % (n, *pair) for n, pair in sorted(steps.items())]
    out += ["", "# What can be said:"]
    out += ["TIME  say %-16s # %s%s" % (line, text, "   (%s)" % when if when else "")
            for line, text, when in commentary(info["director"])]
    out += ["", "0      Keeper guards 3", "", "0      camera 10 -9 1.6 look ball", "8      end", ""]
    with open(file, "w", encoding="utf-8") as f:
        f.write("\n".join(out))
    print(file)


def run(args):
    if not args:
        print(USAGE)
        return 1
    if args[0] == "--new":
        return begin(args[1])
    if args[0] == "--all":
        args = ["--quick"] + sorted(f[:-6] for f in os.listdir(path("content/choreography")) if f.endswith(".scene"))
    if args[0] in ("--show", "--ball"):
        writer, stage = make(args[1])
        one = chosen(writer, stage, args[2:])
        if args[0] == "--ball":
            plan = next(p for v, p in writer.plans.items() if one.result in v and one.shot in v and
                        (one.foot in v or not stage.uses_feet) and one.skill == ("skill" in v))
            for a, b in zip(plan.contacts, plan.contacts[1:] + [None]):
                gap = "%5.1f m %5.1f m/s" % (math.dist(a.place, b.place),
                                             math.dist(a.place, b.place) / max(b.t - a.t, .01)) if b else ""
                print("  %5.2f  %-10s %-9s x %6.2f  z %6.2f  height %.2f   %s" % (
                    a.t, a.who, a.verb, a.place[0], a.place[2], a.place[1], gap))
            return 0
        times = [float(w) for w in args[2:] if w.replace(".", "").isdigit()]
        big = dict(columns=2, w=960, h=540) if 0 < len(times) <= 4 else {}
        draw.strip(one, "B" if "B" in args else "A", path(PICTURES, "show.png"), times, **big)
        print("  %s/show.png" % PICTURES)
        return 0
    quick, faults = "--quick" in args, 0
    for name in args:
        if name.startswith("--"):
            continue
        name = os.path.splitext(os.path.basename(name))[0]
        writer, stage = make(name)
        faults += check(name, writer, stage)
        if not quick:
            pictures(name, writer, stage)
    return 1 if faults else 0
