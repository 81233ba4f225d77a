"""Writes the scene's XML: what several results have in common stands there once."""
import itertools
import math
from xml.sax.saxutils import quoteattr

import curve
from motions import id_of, twin, motion
from plan import AT_GOAL, Plan, Fault
from catalogue import NEVER_SAID, NO_EXTRAS, possible
from script import ROLES, LINES, cast_of, commentary, lines_of, steps_of

# The director's fields that point into the template.
STAGE = {
    "mBall": "Stage/Ball", "mCameraObject": "CutSceneCamera", "mScreenFade": "Fade", "mSides": "Sides", "mTimeText": "Time",
    "mScoreText": "Score", "mPlayerTeamNameText": "Player Team", "mOpposingTeamNameText": "Opposing Team",
    "mCommentaryText": "Commentary", "mBoards": "Boards", "mPlayerSuccessRate": "Player Success",
    "mOpposingSuccessRate": "Opposing Success"}


# A volume as large as the pitch: whoever is on its layer enters it as soon as the cast is placed. What is in it waits.
EVERYWHERE = {"size": "400 60 400", "trigger": "true"}
MACHINE = "Match/Footballer"                          # what footballers move by in cut scenes
LEVEL_AT = 0.08                                       # when the ball tells the shot type to the cameras


def variants(script, info):
    results = script.results or info["results"]
    shots = script.shots or info["shots"]
    feet = ["right", "left"] if script.foot else ["right"]
    skills = [[], ["skill"]] if script.skill else [[]]
    return [frozenset([*v, *skill]) for *v, skill in itertools.product(results, shots, feet, skills)
            if possible(script.name, v[0], v[1])], results, shots, feet


def step_time(t):
    return round(round(t / 0.02) * 0.02, 2)


def r2(p):
    return tuple(round(x, 2) + 0.0 for x in p)


def in_step(a, b, seconds, rest):
    """Both cameras get one speed: where the shorter way ends, it stands still for the rest, and flies off unseen."""
    long, short = sorted((a, b), key=curve.length, reverse=True)
    if curve.length(long) < curve.length(short) * 1.02:
        return a, b, seconds
    pieces, far, (x, y, z) = len(short) - 1, 0.0, short[-1]
    still = short + [short[-1]] * (2 + math.ceil(rest * pieces / seconds))
    for _ in range(8):
        more = still + [(x, y + far, z)]
        far += curve.length(long) * (len(more) - 1) / pieces - curve.length(more)
    return (a, more, seconds) if long is a else (more, b, seconds * (len(more) - 1) / pieces)


class Writer:
    def __init__(self, script, info):
        self.script, self.info = script, info
        self.all, self.results, self.shots, self.feet = variants(script, info)
        self.plans = {v: Plan(script, info, v) for v in self.all}
        self.faults = list(script.faults)
        for v, plan in self.plans.items():
            for f in plan.faults:
                if f not in self.faults:
                    self.faults.append(f)
        self.done = {}                                        # action: the variants that have it
        self.films_feet = len(self.feet) > 1 and any(len(alike) == 1 for alike in self.filmed_alike())

    def add(self, v, *action):
        self.done.setdefault(action, set()).add(v)

    def collect(self):
        for v, plan in self.plans.items():
            for t, seconds, points, sound, _ in plan.ball:
                self.add(v, step_time(t), "Ball", "move", tuple(map(r2, points)), round(seconds, 3), False, sound or "")
            for who, track in plan.tracks.items():
                for leg in track.legs:
                    if leg.t < plan.end + 0.3:
                        turns = leg.turns and not any(t - 0.01 <= leg.t < t + seconds for t, seconds, _ in track.spins)
                        self.add(v, step_time(leg.t), who, "move", tuple(leg.nodes), round(leg.seconds, 2), turns, "")
                for t, seconds, rounds in track.spins:
                    self.add(v, step_time(t), who, "spin", rounds, seconds)
                before = "Stand"
                for t, name, fade, _ in plan.played[who]:
                    share = round(min(0.9, fade / motion(before).length), 2)
                    self.add(v, step_time(t), who, "motion", name, share)
                    before = name
            for t, line in plan.others:
                if line.who == "say":
                    if line.words[0] not in LINES:
                        self.faults.append('line %d: there is no commentary line "%s"' % (line.number, line.words[0]))
                    self.add(v, step_time(t), "Ball", "say", line.words[0])
                elif line.who == "sound":
                    self.add(v, step_time(t), "Ball", "sound", line.words[0])
            twin = self.plans[(v - {"left"}) | {"right"}] if "left" in v else plan    # sparks know no feet
            for c in twin.contacts:
                if c.verb in AT_GOAL and c.sound == "BALL_KICK_HIGH":
                    self.add(v, step_time(c.t), "Ball", "sparks")
            for c in plan.contacts:                            # the crowd
                if c.verb == "in":
                    self.add(v, step_time(c.t + 0.1), "Ball", "sound", "BOOING_OR_CHEERING_FOR_GOAL")
                elif c.verb == "saves":
                    self.add(v, step_time(c.t + 0.3), "Ball", "sound", "BOOING_OR_CHEERING_FOR_SAVING")
            self.add(v, step_time(plan.end), "Cue", "end")
            self.focus(v, plan)
        for alike in self.filmed_alike():
            plan = self.plans[alike[0]]
            shots = self.shots_of(plan)
            for (t, a, b, seconds), following in zip(shots, [s[0] for s in shots[1:]] + [plan.end + 0.5]):
                a, b, seconds = in_step(a, b, seconds, following - t - seconds)
                for v in alike:
                    self.add(v, step_time(t), "Ball", "camera", tuple(map(r2, a)), tuple(map(r2, b)), round(seconds, 2))

    def filmed_alike(self):
        """Both feet of a result and shot type have the same cameras, unless the script gives one of them its own."""
        found = {}
        for v in self.all:
            lines = tuple(line.number for _, line in self.plans[v].cameras)
            found.setdefault((v - {"left", "right"}, lines), []).append(v)
        return found.values()

    def join(self):
        """What differs by centimetres between two results becomes the same, and so one trigger."""
        near, kept = {"Ball": 0.03, "Focus": 0.15}, {}
        for action in sorted(self.done, key=lambda a: (-len(self.done[a]), str(a))):
            t, who, kind, *more = action
            if kind != "move":
                continue
            nodes, seconds, *rest = more
            alike = kept.setdefault((t, who, len(nodes), *rest), [])
            for other in alike:
                if abs(other[4] - seconds) < 0.03 and all(
                        math.dist(p, q) < near.get(who, 0.1) for p, q in zip(nodes, other[3])):
                    self.done[other] |= self.done.pop(action)
                    break
            else:
                alike.append(action)

    # -- cameras -------------------------------------------------------------------------------------------------------
    def cuts(self, plan):
        lines = sorted(plan.cameras, key=lambda c: c[0])
        return [(t, lines[i + 1][0] if i + 1 < len(lines) else plan.end + 0.5, line)
                for i, (t, line) in enumerate(lines)]

    def shots_of(self, plan):
        """Where the cameras are: (from, points of A, points of B, seconds)."""
        found = []
        for t, until, line in self.cuts(plan):
            words = line.words
            if "look" in words:
                words = words[:words.index("look")]
            seconds = until - t
            if "for" in words:
                seconds = min(seconds, float(words[words.index("for") + 1]))
                words = words[:words.index("for")]
            try:
                if "B" in words:
                    i = words.index("B")
                    a = self.stand(plan, words[:i], t, seconds)
                    b = a if words[i + 1:] == ["same"] else self.stand(plan, words[i + 1:], t, seconds)
                else:
                    a = self.stand(plan, words, t, seconds)
                    b = self.stand(plan, words, t, seconds, -1) if words[0] == "with" else \
                        [(x, y, -z + 0.0) for x, y, z in a]
                found.append((t, a, b, seconds))
            except (ValueError, IndexError, KeyError):
                self.faults.append("line %d: a camera is x z height, > x z height ..., or with SOMEBODY dx dz height"
                                   % line.number)
        return found

    def stand(self, plan, words, t, seconds, side=1):
        if words[0] == "with":                                 # with Shooter dx dz height > ...: goes along
            away = [float(w) for w in words[2:] if w != ">"]
            away = [away[i:i + 3] for i in range(0, len(away), 3)]
            n = max(2, math.ceil(seconds / 0.5))
            nodes = []
            for i in range(n + 1):
                now = t + seconds * i / n
                dx, dz, h = curve.at(away, i / n)
                around = [self.spot(plan, words[1], min(max(now + d, t), t + seconds)) for d in
                          (-0.4, -0.2, 0, 0.2, 0.4)]
                nodes.append((sum(p[0] for p in around) / 5 + dx, h, sum(p[2] for p in around) / 5 + dz * side))
            return nodes
        numbers = [float(w) for w in words if w != ">"]
        if not numbers or len(numbers) % 3:
            raise ValueError
        nodes = [(numbers[i], numbers[i + 2], numbers[i + 1]) for i in range(0, len(numbers), 3)]
        if len(nodes) == 1:
            nodes.append((nodes[0][0] + 0.05, nodes[0][1], nodes[0][2]))
        return nodes

    def spot(self, plan, who, t):
        return plan.ball_at(t) if who == "ball" else plan.tracks[who].pos(t)

    def focus(self, v, plan):
        """The point that the camera looks at: the ball, as a calm operator follows it, or whom the script names."""
        played = max([c.t for c in plan.contacts] + [0]) + 0.2      # afterwards the ball matters no more
        if plan.contacts and plan.contacts[-1].verb == "saves":
            played = 99
        for t, until, line in self.cuts(plan):
            look = line.words[line.words.index("look") + 1:] if "look" in line.words else ["ball"]
            try:
                fixed = (float(look[0]), float(look[2]) if len(look) > 2 else 1.0, float(look[1]))
            except ValueError:
                fixed = None
            names = look[0].split("+") if not fixed else []     # ball+Keeper: between them
            up = float(look[1]) if names and len(look) > 1 else None      # Shooter 1.5: at his face
            for name in names:
                if name != "ball" and name not in plan.tracks:
                    self.faults.append('line %d: cannot look at "%s"' % (line.number, name))
                    return

            def raw(now):
                if fixed:
                    return fixed
                now = min(max(now, t), until)
                points = []
                for name in names:
                    p = self.spot(plan, name, min(now, played) if name == "ball" else now)
                    points.append((p[0], 0.75 + p[1] * 0.55, p[2]) if name == "ball" else (p[0], 1.15, p[2]))
                x, y, z = (sum(c) / len(points) for c in zip(*points))
                return x, up or y, z
            grid = [raw(t + i * 0.05) for i in range(int((until - t) / 0.05) + 2)]
            weights = [math.exp(-(k * 0.05 / 0.2) ** 2 / 2) for k in range(-9, 10)]

            def calm(i):
                total, point = 0, [0, 0, 0]
                for k, w in zip(range(-9, 10), weights):
                    p = grid[min(max(i + k + 1, 0), len(grid) - 1)]
                    total += w
                    point = [a + b * w for a, b in zip(point, p)]
                return r2(a / total for a in point)
            start, count = 0, int(round((until - t) / 0.05))
            while start < count:
                stop = start + 30 if count - start > 40 else count
                pieces = max(2, round((stop - start) / 5))
                nodes = tuple(calm(round(start + (stop - start) * i / pieces)) for i in range(pieces + 1))
                if math.dist(nodes[0], nodes[-1]) < 0.03 and curve.length(nodes) < 0.1:
                    nodes = (nodes[0], (nodes[0][0] + 0.02, nodes[0][1], nodes[0][2]))
                self.add(v, step_time(t + start * 0.05), "Focus", "move", nodes, round((stop - start) * 0.05, 2), False, "")
                start = stop

    # -- conditions ------------------------------------------------------------------------------------------------------
    def conditions(self, found):
        """The fewest triggers whose tests together hold for exactly these variants."""
        def tests(values):
            yield None, set(values)
            for x in values:
                yield (x, False), {x}
            if len(values) > 2:
                for x in values:
                    yield (x, True), set(values) - {x}
        boxes = []
        for a, in_a in tests(self.results):
            for b, in_b in tests(self.shots):
                for c, in_c in tests(self.feet):
                    for d in (None, True, False) if self.script.skill else (None,):
                        covered = {v for v in self.all if v & in_a and v & in_b and v & in_c and d in (None, "skill" in v)}
                        boxes.append(((a, b, c, d), covered))
        left, chosen = set(found), []
        boxes.sort(key=lambda x: (-len(x[1]), sum(t is not None for t in x[0])))
        while left:
            box = next(((t, s) for t, s in boxes if s and s <= left), None)
            if not box:
                raise Fault("cannot tell these cases apart: " + str([sorted(v) for v in left]))
            chosen.append(box[0])
            left -= box[1]
        return chosen

    def test_attributes(self, test, person=True):
        result, shot, foot, _ = test
        a = {}
        if result and result[0] != "any":
            a["levelOfSuccess"] = result[0]
            if result[1]:
                a["reverseTheFlag"] = "true"
        else:
            a["ignoreLevelOfSuccess"] = "true"
        if person:
            if shot and shot[0] != "any":
                a["shotType"] = shot[0]
                if shot[1]:
                    a["excludeSelectedShotType"] = "true"
            else:
                a["ignoreShotType"] = "true"
            if foot:
                kicker = {"Initiator": "initiator", "Passer": "lastPasser", "Shooter": "shooter",
                          "Second": "freeKicker"}[self.script.foot]
                a.update(eUsePreferredFoot="true", ePreferredFootBranch=foot[0].capitalize(), eBallKicker=kicker)
        return a

    # -- the file ----------------------------------------------------------------------------------------------------------
    def cases(self, test):
        """What a camera can tell apart, as (shot type, foot): those that pass the test."""
        def passes(value, check):
            return not check or (value == check[0]) != check[1]
        feet = self.feet if self.films_feet else [None]
        return [(shot, foot) for shot in self.shots for foot in feet if passes(shot, test[1]) and passes(foot, test[2])]

    def level(self, case):
        shot, foot = case
        return "Level%d" % (3 + self.shots.index(shot) + (len(self.shots) if foot == "left" else 0))

    def act(self, a, t, who, kind, more, path):
        """Fills in what a trigger does. Its tag."""
        tag = "MoveTrigger"
        if kind == "move":
            nodes, seconds, turns, sound = more
            a.update(pathName=path(who, nodes), speed="%.4g" % max(curve.length(nodes) / seconds, 0.001))
            if not turns:
                a["orientToPath"] = "false"
            elif t > 0.1:                              # nobody is seen turning round at the start
                a["m_LookTime"] = "0.25"
            if sound:
                a.update(playSE="true", se=sound)
        elif kind == "motion":
            tag = self.play(a, t, who, *more)
        elif kind == "spin":
            a.update(rotationOn="true", rotateTo="0 %g 0" % (360 * more[0]), rotationTime="%g" % more[1])
        elif kind == "say":
            a.update(commentary="true", selectCommentary=more[0])
        elif kind == "sound":
            a.update(playSE="true", se=more[0])
        elif kind == "end":
            a.update(pathName="Curtain", speed="100", orientToPath="false")
        elif kind == "camera":
            tag = "CameraTrigger"
            nodes, other, seconds = more
            a.update(cameraPathA=path("Camera A", nodes), cameraPathB=path("Camera B", other),
                     speed="%.4g" % max(curve.length(nodes) / seconds, 0.001),
                     orientToPath="false", lookAtTarget="true", cameraTargetA="Stage/Focus")
        return tag

    def play(self, a, t, who, name, fade):
        """The same for a motion."""
        keeper = who == "Keeper"
        number, other = id_of(name, keeper), twin(name)
        if number and (other == name or id_of(other, keeper)):
            tag = "AnimationTrigger"
            a.update(animationID=number, crossFadeTime="%g" % fade)
            if t < 0.02:
                a["e_goalKeeperAnimator" if number.startswith("G_") else "e_fieldPlayerAnimator"] = MACHINE
            if other != name:
                a.update(useReverseAnimation="true", revAnimationID=id_of(other, keeper))
                late = (motion(name).contact or (0, 0))[1] - (motion(other).contact or (0, 0))[1]
                if late > 0.015:
                    a["revAnimWait"] = "%.2f" % late
        else:
            tag = "AnimatorTrigger"
            a.update(eAnimator=MACHINE, eParameterName=name)
            if other != name:
                a.update(useReverseAnimation="true", eRevParameterName=other)
        return tag

    def write(self):
        self.cast()
        self.collect()
        self.join()
        self.sparks = []
        paths, triggers, leveled = {}, {}, set()

        def path(who, nodes):
            if nodes not in paths:
                paths[nodes] = "%s %d" % (who, sum(1 for n in paths.values() if n.rsplit(" ", 1)[0] == who) + 1)
            return paths[nodes]

        def wait(t):
            return {} if t < 0.02 else {"waitTime": "%g" % round(t - 0.01, 2)}
        for action, found in sorted(self.done.items(), key=lambda x: (x[0][0], x[0][1], x[0][2] == "motion", str(x[0][3:]))):
            t, who, kind, *more = action
            for test in self.conditions(found):
                if kind == "sparks":
                    self.sparks.append((t, test))
                    continue
                a = wait(t)
                a.update(self.test_attributes(test, kind != "camera"))
                if who in ("Focus", "Cue"):
                    a.update(useFlag="true", whenStart="Level2")
                cases = self.cases(test) if kind == "camera" and (test[1] or test[2]) else []
                if cases:                                      # it knows shot type and foot by the progress level
                    a.update(wait(max(t - LEVEL_AT, 0)), useFlag="true", whenStart="")
                    leveled.update(cases)
                tag = self.act(a, t, who, kind, more, path)
                triggers.setdefault((test[3], who), []).extend(
                    [(tag, {**a, "whenStart": self.level(case)}) for case in cases] or [(tag, a)])
        for case in sorted(self.cases((None, None, None)) if leveled else [], key=self.level):
            a = {"waitTime": "%g" % (LEVEL_AT - 0.01), **self.test_attributes((None, *((x, False) if x else None for x in case), None)),
                 "changeFlag": "true", "changeTo": self.level(case)}
            triggers[None, "Ball"].insert(0, ("MoveTrigger", a))
        triggers.setdefault((None, "Ball"), []).insert(0, ("MoveTrigger", {
            "ignoreLevelOfSuccess": "true", "ignoreShotType": "true", "changeFlag": "true", "changeTo": "Level2"}))
        return self.xml(paths, triggers)

    def xml(self, paths, triggers):
        s, info, out = self.script, self.info, []
        def tag(depth, name, attributes, close=True):
            text = "".join(" %s=%s" % (k, quoteattr(str(v))) for k, v in attributes.items())
            out.append("  " * depth + "<%s%s%s>" % (name, text, "/" if close else ""))
        def place(p):
            return "%g 0 %g" % (p[0], p[1])
        out.append("<!-- Made from choreography/%s.scene: change that, not this. -->" % s.name)
        tag(0, "Object", {"name": s.name}, False)
        tag(1, info["root"], {})
        marks = {"mBallStart": "Ball Start"}
        for who in s.starts:
            if who != "ball":
                marks["m%sStart" % ROLES[who][0]] = "%s Start" % who
        lines = lines_of(info["director"])
        tag(1, info["director"], {**STAGE, **marks}, not s.extras and not lines)
        for who, group, reverse, order in s.extras:
            tag(2, "mOtherPlayerSelections", {
                "playerRole": ROLES[who][0], "positionRole": group, "revPositionRole": reverse, "order": order,
                "revOrder": order, "isOffenceTeam": "false" if who.startswith("x") else "true"})
        for line in lines:   # "when the shot type is DirectShot": DirectShot
            when = line["when"].split(" ")[-1]
            tag(2, "lines", {"line": line["line"], "key": line["key"], **({"when": when.capitalize() if when.islower() else when} if when else {})})
        if s.extras or lines:
            out.append("  </%s>" % info["director"])
        tag(1, "Use", {"template": "CutScene/Stage"})
        tag(1, "Object", {"name": "Starting Positions"}, False)
        first = self.plans[self.all[0]]
        ball = first.contacts[0].place if first.contacts else (0, 0.11, 0)
        for who, at in [("Ball", "%g %g %g" % r2(ball))] + [(who, place(p)) for who, p in s.starts.items() if who != "ball"]:
            out.append('    <Object name="%s Start" at="%s"><StartPosition/></Object>' % (who, at))
        out.append("  </Object>")
        tag(1, "Object", {"name": "Paths"}, False)
        for nodes, name in paths.items():
            tag(2, "Path", {"called": name, "points": ", ".join("%g %g %g" % n for n in nodes)})
        tag(2, "Path", {"called": "Curtain", "points": "0 -40 0, 0 -50 0"})
        out.append("  </Object>")
        tag(1, "Object", {"name": "Triggers"}, False)
        def volumes(depth, skill):
            for (kind, who), list_ in triggers.items():
                if kind != skill:
                    continue
                volume, where = self.volume(who)
                tag(depth, "Object", {"name": "For " + who, **where}, False)
                tag(depth + 1, "Collider", {**volume, "touches": ROLES[who][1] if who in ROLES else who})
                for name, attributes in list_:
                    tag(depth + 1, name, attributes)
                out.append("  " * depth + "</Object>")
            for t, (result, shot, _, kind) in self.sparks:     # each belongs to some chances only
                if kind != skill:
                    continue
                tag(depth, "Object", {"name": "Shot"}, False)
                tag(depth + 1, "Collider", {**EVERYWHERE, "touches": "Ball"})
                if result:
                    tag(depth + 1, "GameObjectSuicide_bySuccess", {
                        "successToDie": result[0], **({} if result[1] else {"ReverseTheFlag": "true"})})
                if shot:
                    tag(depth + 1, "GameObjectSuicide_byShot", {
                        "shotTypeToLive": shot[0], **({"excludeSelectedShotType": "true"} if shot[1] else {})})
                tag(depth + 1, "ShotSparkEffectTrigger", {"eActivateObject": "Stage/Ball/Sparks", "eActivateDelayTime": "%g" % t})
                out.append("  " * depth + "</Object>")
        volumes(2, None)
        if s.skill:                                            # which of the two, a skill decides
            for name, skill in (("Plain", False), ("Skilled", True)):
                tag(2, "Object", {"name": name, **({"active": "false"} if skill else {})}, False)
                volumes(3, skill)
                out.append("    </Object>")
            tag(2, "Object", {"name": "%s %s" % (s.name, s.skill)}, False)
            tag(3, "MoveTriggerSwitcher", {"eRootMoveTriggers": "Plain", "eBrunchMoveTriggers": "Skilled"})
            out.append("    </Object>")
        self.skills(tag, out)
        out += ["  </Object>", "</Object>", ""]
        return "\n".join(out)

    def volume(self, who):
        """Two who share a layer, as the takers of a short free kick do, each get one where they stand."""
        if "Second" in self.script.starts and who in ("Shooter", "Second"):
            return {"size": "0.5 6 0.5", "trigger": "true"}, {"at": "%g 0 %g" % self.script.starts[who]}
        return EVERYWHERE, {}

    def cast(self):
        """Who stands there, and whether anybody plays him."""
        name, there = self.script.name, cast_of(self.script.name, self.info["pattern"])
        extras = [e[0] for e in self.script.extras]
        for who in self.script.starts:
            if who != "ball" and who not in there and who not in extras:
                self.faults.append("nobody plays %s: %s" % (who, "this scene has only " + " ".join(there)
                                   if name in NO_EXTRAS else 'write "extra %s GROUP"' % who))
        said = {line.words[0] for line in self.script.lines if line.who == "say"}
        lines = {line for line, _, _ in commentary(self.info["director"])}
        for line in sorted(lines - said - set(NEVER_SAID.get(name, "").split())):
            self.faults.append('nobody ever says %s' % line)
        for line in sorted(said - lines):
            self.faults.append('"say %s" shows nothing: this director knows %s' % (line, ", ".join(sorted(lines))))

    def skills(self, tag, out):
        """Boards and skills of each duel, where the tables look for them."""
        if self.info["pattern"] is None:
            return
        steps, first = steps_of(self.info["pattern"]), self.plans[self.all[0]]
        told = {int(l.words[0]): t for t, l in first.others if l.who == "step"}
        for plan in self.plans.values():
            for t, l in plan.others:
                if l.who == "step":
                    told.setdefault(int(l.words[0]), t)
        for n in steps:
            if n not in told:
                self.faults.append('step %d has no moment: write "TIME step %d" where %s meets %s' %
                                   (n, n, *(str(x) for x in steps[n])))
                continue
            for who, name, side, late in ((steps[n][0], "Offense", "true", 0), (steps[n][1], "Deffense", "false", 0.3)):
                if not who:
                    continue
                if who not in self.script.starts:
                    self.faults.append("step %d: %s has no place in the scene" % (n, who))
                    continue
                t = round(told[n] + late, 2)
                p = first.tracks[who].pos(t)
                volume, where = self.volume(who)
                tag(2, "Object", {"name": "Skill_%s%d" % (name, n), "at": "%.1f 0 %.1f" % (p[0], p[2]), **where}, False)
                tag(3, "Collider", {**volume, "touches": ROLES[who][1]})
                tag(3, "ShowParameterTrigger", {
                    "ignoreLevelOfSuccess": "true", "ignoreShotType": "true", "showParameter": "true",
                    "parameterWait": "%g" % t, "eAttackStep": n, "eIsOffensiveTeam": side})
                if name == "Offense" and n in (1, 11):
                    tag(3, "ShowSuccessRatioTrigger", {"e_IsBranchScene": "true"} if n == 11 else {})
                tag(3, "ShowSkillTrigger", {"parameterWait": "%g" % t})
                tag(3, "SkillEffect", {"waitTime": "%g" % t, "isChildOfTarget": "true", "duration": "1.5"})
                out.append("    </Object>")
