"""Plays a scene's XML as the game does, knowing nothing of the script behind it."""
import math
import xml.etree.ElementTree as ET

import curve
from motions import ID_TO_MOTION, motion, in_world
from script import ROLES

STEP = 0.02
FOOT = {"left": 0, "right": 1, "both": 2}
KICKER = {"initiator": "Initiator", "lastPasser": "Passer", "shooter": "Shooter", "freeKicker": "Second"}
FOV = 38.0                                              # upright; the template's camera
PAGE = 1334, 750
WRITTEN = ((0, 0, 1334, 96), (0, 662, 1334, 750), (622, 628, 712, 662),     # commentary, score, clock,
           (1010, 112, 1310, 240), (0, 66, 616, 170), (718, 502, 1334, 606))   # the attack's edge, scarves
GOAL_SEEN = 0.3                                         # seconds behind the line


def numbers(text):
    return tuple(float(x) for x in text.split())


class Stage:
    """The file, read once."""

    def __init__(self, text, templates):
        self.root = ET.fromstring(text)
        self.paths, self.volumes, self.starts, self.bodies = {}, [], {}, {}
        for path in self.root.iter("Path"):
            self.paths[path.get("called")] = tuple(numbers(p) for p in path.get("points").split(","))
        for o in self.root.find("Object[@name='Starting Positions']"):
            self.starts[o.get("name")[:-6]] = numbers(o.get("at"))
        self.with_skill, self.without_skill = set(), set()      # volumes
        triggers = self.root.find("Object[@name='Triggers']")
        for o in triggers.iter("Object"):
            box = o.find("Collider")
            if box is None:
                continue
            for name, places in (("Skilled", self.with_skill), ("Plain", self.without_skill)):
                if o in (triggers.find("Object[@name='%s']" % name) or ()):
                    places.add(len(self.volumes))
            self.volumes.append((box.get("touches"), numbers(o.get("at", "0 0 0")), numbers(box.get("size")), list(o)[1:]))
        for o in ET.parse(templates + "/CutScene/Stage.xml").getroot():
            box = o.find("Collider")
            if o.find("EndTrigger") is not None:
                self.volumes.append((box.get("touches"), numbers(o.get("at")), numbers(box.get("size")),
                                     [o.find("EndTrigger")]))
            elif o.find("RigidBody") is not None and o.find("Camera") is None:
                self.bodies[o.get("name")] = (o.get("layer"), numbers(o.get("at")))
        self.uses_feet = any(t.get("eUsePreferredFoot") for v in self.volumes for t in v[3])


class Body:
    def __init__(self, name, layer, place):
        self.name, self.layer, self.pos, self.yaw = name, layer, place, 0.0
        self.tween, self.spin, self.motion, self.since, self.inside = None, None, None, 0.0, set()
        self.log = []                                       # per step: place, yaw, motion, its time

    def move(self, now):
        if self.spin:
            start, seconds, yaw, turn = self.spin
            self.yaw = yaw + turn * min(1, (now - start) / seconds)
            if now - start >= seconds:
                self.spin = None
        if not self.tween:
            return
        points, start, seconds, turns, look = self.tween
        share = (now - start) / seconds
        self.pos = curve.at(points, share)
        if turns and share <= 1.02:
            a, b = curve.at(points, share - 0.04), curve.at(points, share + 0.02)
            dx, dz = b[0] - a[0], b[2] - a[2]
            if math.hypot(dx, dz) > 1e-4:
                turn = (math.atan2(dx, dz) - self.yaw + math.pi) % (2 * math.pi) - math.pi
                self.yaw += turn if look <= 0 else turn * curve.TURN
        if share >= 1:
            self.tween = None


class Run:
    def __init__(self, stage, result, shot, foot, mirrored, skill=False):
        self.stage, self.result, self.shot, self.foot, self.mirrored = stage, result, shot, foot, mirrored
        self.skill, self.sleeping = skill, stage.without_skill if skill else stage.with_skill
        self.progress, self.now, self.over = "Level1", 0.0, None
        self.camera, self.cuts, self.said, self.sounds, self.acted = {}, [], [], [], []
        self.cameras = {"A": [], "B": []}
        flip = -1 if mirrored else 1
        self.paths = {n: tuple((x, y, z * flip) for x, y, z in p) for n, p in stage.paths.items()}
        self.bodies = {n: Body(n, layer, at) for n, (layer, at) in stage.bodies.items()}
        for who, at in stage.starts.items():
            place = (at[0], at[1], at[2] * flip)
            if who == "Ball":
                self.bodies["Ball"].pos = place
            else:
                self.bodies[who] = Body(who, ROLES[who][1], place)
        if shot == "DirectShot" and stage.root.find("CS_LtoC_Cross") is not None:
            for a, b in (("Shooter", "C"), ("xShooter", "xC")):
                if a in self.bodies and b in self.bodies:
                    a, b = self.bodies[a], self.bodies[b]
                    a.pos, b.pos = b.pos, a.pos
        self.waiting, self.entered = [], set()
        while self.now < 20 and (self.over is None or self.now < self.over + 0.3):
            self.step()

    def name(self):
        return " ".join([self.result, self.shot, self.foot + " foot"] + ["mirrored"] * self.mirrored + ["skill"] * self.skill)

    def step(self):
        for body in self.bodies.values():
            for i, (layer, at, size, triggers) in enumerate(self.stage.volumes):
                if layer != body.layer or i in body.inside or i in self.sleeping:
                    continue
                z = -at[2] if self.mirrored else at[2]
                if all(abs(p - q) <= s / 2 for p, q, s in zip(body.pos, (at[0], at[1], z), size)):
                    body.inside.add(i)
                    for k, t in enumerate(triggers):
                        self.enter(body, t, (i, k))
        waiting, self.waiting = self.waiting, []
        for item in waiting:
            body, t, gate, waited = item
            if not gate and self.progress == t.get("whenStart", "Level1"):
                gate = True
            if gate:
                waited += STEP
            if gate and waited >= float(t.get("waitTime", 0)):
                self.act(body, t)
            else:
                self.waiting.append((body, t, gate, waited))
        for body in self.bodies.values():
            body.move(self.now)
            body.log.append((body.pos, body.yaw, body.motion, self.now - body.since))
        for side in "AB":
            move = self.camera.get(side)
            self.cameras[side].append(curve.at(move[0], (self.now - move[1]) / move[2]) if move else None)
        self.now += STEP

    def enter(self, body, t, key):
        if t.tag.startswith("GameObjectSuicide") or t.tag in ("ShotSparkEffectTrigger", "ShowParameterTrigger", "ShowSuccessRatioTrigger", "ShowSkillTrigger", "SkillEffect"):
            return
        if t.tag == "EndTrigger":
            self.over = self.over or self.now
            return
        if key in self.entered:
            return
        self.entered.add(key)
        if t.tag != "CameraTrigger":
            if t.get("eUsePreferredFoot"):
                branch = t.get("ePreferredFootBranch")
                if self.mirrored:
                    branch = "Left" if branch == "Right" else "Right"
                foot = FOOT[self.foot] if KICKER[t.get("eBallKicker")] in self.bodies else None
                if foot is not None and not (foot == (branch == "Right") or branch == "Right" and foot == 2):
                    return
            if not t.get("ignoreShotType"):
                if (self.shot == t.get("shotType")) == bool(t.get("excludeSelectedShotType")):
                    return
        if not t.get("ignoreLevelOfSuccess"):
            if (self.result == t.get("levelOfSuccess")) == bool(t.get("reverseTheFlag")):
                return
        if t.get("useFlag") or float(t.get("waitTime", 0)):
            self.waiting.append((body, t, not t.get("useFlag"), 0.0))
        else:
            self.act(body, t)

    def act(self, body, t):
        if t.get("changeFlag"):
            self.progress = t.get("changeTo")
        if t.get("playSE"):
            self.sounds.append((self.now, t.get("se")))
        if t.get("commentary"):
            self.said.append((self.now, t.get("selectCommentary")))
        if t.tag == "CameraTrigger":
            a, b = ("B", "A") if self.mirrored else ("A", "B")
            for side, field in (("A", a), ("B", b)):
                points = self.paths[t.get("cameraPath" + field)]
                self.camera[side] = (points, self.now, max(curve.length(points) / float(t.get("speed")), STEP))
            self.cuts.append(self.now)
        elif t.tag == "MoveTrigger" and t.get("pathName"):
            points = self.paths[t.get("pathName")]
            body.tween = (points, self.now, max(curve.length(points) / float(t.get("speed")), STEP),
                          t.get("orientToPath") != "false", float(t.get("m_LookTime", 0)))
        if t.get("rotationOn"):
            turn = math.radians(numbers(t.get("rotateTo"))[1])
            body.spin = self.now, float(t.get("rotationTime")), body.yaw, -turn if self.mirrored else turn
        name = None
        if t.tag == "AnimationTrigger":
            other = self.mirrored and t.get("useReverseAnimation")
            name = ID_TO_MOTION[t.get("revAnimationID") if other else t.get("animationID")]
            wait = float(t.get("revAnimWait", 0)) if other else 0
        elif t.tag == "AnimatorTrigger":
            name, wait = t.get("eRevParameterName") if self.mirrored and t.get("useReverseAnimation") \
                else t.get("eParameterName"), 0
        if name:
            body.motion, body.since = name, self.now + wait
            self.acted.append((self.now + wait, body.name, name))

    # -- what a picture and the checks ask -----------------------------------------------------------------------------
    def at(self, who, t):
        log = self.bodies[who].log
        return log[max(0, min(int(round(t / STEP)), len(log) - 1))]

    def view(self, side, t):
        i = max(0, min(int(round(t / STEP)), len(self.cameras[side]) - 1))
        eye = self.cameras[side][i]
        return View(eye, self.at("Focus", t)[0]) if eye else None


class View:
    def __init__(self, eye, target, aspect=16 / 9):
        self.eye = eye
        f = [b - a for a, b in zip(eye, target)]
        n = math.sqrt(sum(x * x for x in f)) or 1
        self.f = [x / n for x in f]
        r = (self.f[2], 0, -self.f[0])                          # right = up x forward in a left-handed world
        n = math.hypot(r[0], r[2]) or 1
        self.r = (r[0] / n, 0, r[2] / n)
        f, r = self.f, self.r
        self.u = (f[1] * r[2] - f[2] * r[1], f[2] * r[0] - f[0] * r[2], f[0] * r[1] - f[1] * r[0])
        self.zoom, self.aspect = 1 / math.tan(math.radians(FOV) / 2), aspect

    def local(self, p):
        d = [a - b for a, b in zip(p, self.eye)]
        return tuple(sum(a * b for a, b in zip(d, axis)) for axis in (self.r, self.u, self.f))

    def sees(self, p, margin=1.0):
        x, y, z = self.local(p)
        return z > 0.2 and abs(x / z * self.zoom / self.aspect) < margin and abs(y / z * self.zoom) < margin

    def free(self, p):
        """Whether nothing is written over it."""
        x, y, z = self.local(p)
        if z <= 0.2:
            return False
        x, y = (1 + x / z * self.zoom / self.aspect) / 2 * PAGE[0], (1 + y / z * self.zoom) / 2 * PAGE[1]
        return 8 < x < PAGE[0] - 8 and not any(a - 8 < x < c + 8 and b - 8 < y < d + 8 for a, b, c, d in WRITTEN)


def speed_at(log, i, over=5):
    a, b = log[max(0, i - over)][0], log[min(len(log) - 1, i + over)][0]
    return math.dist(a, b) / ((min(len(log) - 1, i + over) - max(0, i - over)) * STEP or 1)


def covers(view, place, subject):
    """Whether somebody close to the camera hides what it shows."""
    x, y, z = view.local((place[0], 1.9, place[2]))             # a ball above his head is to be seen
    u, v, w = view.local(subject)
    return 0.3 < z < 7 and w > z + 0.9 and abs(x / z - u / w) < 0.24 / z and v / w < y / z


def hides(view, place, ball):
    """Whether somebody stands between the camera and the ball."""
    x, y, z = view.local((place[0], 1.8, place[2]))
    u, v, w = view.local(ball)
    return 0.3 < z < w - 0.3 and abs(x / z - u / w) < 0.2 / z and v / w < y / z


def beaten(run, who, t, d):
    """An opponent got to the ball first: kicking or heading the air is then part of the story."""
    for when, other, name in run.acted:
        m = motion(name)
        if other != who and other in ROLES and not m.loops and (m.contact or name.startswith(("Sliding", "Tackle"))):
            event = m.contact[1] if m.contact else 0.46
            if abs(when + event - t) < 0.45 and d < 3.5 and \
                    math.dist(run.at(other, when + event)[0], run.at("Ball", when + event)[0]) < 2.3:
                return True
    return False


def one_through_the_other(run, side):
    """Two who fight for a ball upright, in one line with the camera: (time, who, who)."""
    fights = [(when + motion(name).contact[1], who) for when, who, name in run.acted if motion(name).contact and
              not motion(name).loops and who in ROLES and not name.startswith(("Sliding", "Tackle"))]
    for t, who in fights:
        for other_t, other in fights:
            if who.startswith("x") or who == "Keeper" or not other.startswith("x") or abs(t - other_t) > 0.4 or \
                    math.dist(run.at(who, t)[0], run.at(other, t)[0]) > 2.6:
                continue
            hidden = 0
            for k in range(-8, 9):
                view = run.view(side, t + k * 0.04)
                a, b = (view.local(run.at(p, t + k * 0.04)[0]) for p in (who, other))
                hidden += min(a[2], b[2]) > 0.3 and abs(a[0] / a[2] - b[0] / b[2]) * min(a[2], b[2]) < 0.4
            if hidden > 8:
                return t, who, other
    return None


# Bones between two joints, and how thick somebody is there.
LIMBS = (1, 4, .13), (4, 6, .11), (11, 12, .08), (12, 13, .06), (19, 20, .08), (20, 21, .06)
JOINTS = sorted({j for a, b, _ in LIMBS for j in (a, b)})
DEEP = 0.12                                             # metres: closer is a tackle, deeper a ghost


def gap(p, q, r, s):
    """Between the lines from p to q and from r to s."""
    u, v, w = ([b - a for a, b in zip(*ends)] for ends in ((p, q), (r, s), (r, p)))
    a, b, c, d, e = (sum(x * y for x, y in zip(*two)) for two in ((u, u), (u, v), (v, v), (u, w), (v, w)))
    within = lambda x: min(1.0, max(0.0, x))
    i = within((b * e - c * d) / (a * c - b * b)) if a * c - b * b > 1e-9 else 0.0
    j = within((b * i + e) / c)
    i = within((b * j - d) / a)
    return math.dist([x + y * i for x, y in zip(p, u)], [x + y * j for x, y in zip(r, v)])


def ghosts(run, people, n):
    """Whose body goes through somebody else's: (time, who, who)."""
    def joints(who, i):
        place, yaw, name, since = who.log[i]
        pose = motion(name or "Stand").pose(since)
        return {j: in_world(place, yaw, pose[j]) for j in JOINTS}
    for k, p in enumerate(people):
        for q in people[k + 1:]:
            for i in range(5, n, 2):
                a, b = p.log[i][0], q.log[i][0]
                if abs(a[0] - b[0]) > 1.5 or abs(a[2] - b[2]) > 1.5 or "Overlap" in (p.log[i][2], q.log[i][2]):
                    continue                                    # too far; or he rides on his back
                one, other = joints(p, i), joints(q, i)
                if math.dist(one[1], other[1]) < 1.5 and any(
                        gap(one[a], one[b], other[c], other[d]) < x + y - DEEP for a, b, x in LIMBS for c, d, y in LIMBS):
                    yield i * STEP, p.name, q.name
                    break


def check(run, performance=False):
    """Says plainly what is wrong: a list of (time, what)."""
    wrong = []
    if run.over is None:
        return [(0, "never ends: no end is reached")]
    if not 5 <= run.over <= 15:
        wrong.append((run.over, "lasts %.1f s; 5 to 15 are good" % run.over))
    ball, n = run.bodies["Ball"].log, int(run.over / STEP)
    people = [b for b in run.bodies.values() if b.name in ROLES]
    touched, saves, missed = [], [], []
    for t, who, name in run.acted:                              # feet, heads and gloves
        m = motion(name)
        ends = min([x for x, w, _ in run.acted if w == who and x > t + 0.01] + [run.over])
        for what, when, point in m.events:
            if what == "tackle":
                touched.append(t + when)
            while point and t + when < ends and t + when < run.over:
                place, yaw, _, _ = run.at(who, t + when)
                meet = in_world(place, yaw, point)
                d = min(math.dist(meet, run.at("Ball", t + when + x)[0]) for x in (-0.04, -0.02, 0, 0.02))
                if m.loops:
                    if d > 1.2 and t + when > 0.5:
                        missed.append((t + when, "%s dribbles, but the ball is %.1f m from his foot" % (who, d)))
                elif who == "Keeper" and what in ("catch", "touch", "punch"):
                    saves.append((t + when, d, name))
                elif d > 0.4 and not beaten(run, who, t + when, d):
                    wrong.append((t + when, "%s: %s, but the ball is %.1f m away" % (who, name, d)))
                if d <= 0.6:
                    touched.append(t + when)
                if not m.loops:
                    break
                when += m.length
    wrong += missed[:1]
    if run.result == "ShotSaved" and not performance and not any(d <= 0.4 for _, d, _ in saves):
        wrong.append((min(saves, key=lambda s: s[1])[0] if saves else run.over, "ShotSaved, but the keeper %s" % (
            "saves the air: the ball is %.1f m from his gloves" % min(s[1] for s in saves) if saves else "does nothing")))
    if run.result == "Fouled" and not any(name == "Trip" for _, _, name in run.acted):
        wrong.append((run.over, "Fouled, but nobody falls (does Trip)"))
    crossed = None
    for i in range(1, n):                                       # the ball
        a, b = ball[i - 1][0], ball[i][0]
        if a[0] < 52.6 <= b[0] and crossed is None:
            u = (52.6 - a[0]) / (b[0] - a[0])
            crossed = (i * STEP, abs(a[2] + (b[2] - a[2]) * u), a[1] + (b[1] - a[1]) * u)
    if crossed and run.result == "Goaled" and not performance:
        for side in "AB":
            i, end = round(crossed[0] / STEP) - 1, round((crossed[0] + GOAL_SEEN) / STEP)
            lost = next((k for k in range(i, end + 1) if not run.view(side, k * STEP).free(ball[k][0]) or any(
                hides(run.view(side, k * STEP), p.log[k][0], ball[k][0]) for p in people) or
                k > i and any(abs(cut - k * STEP) < 0.01 for cut in run.cuts)), None)
            if lost is not None:
                wrong.append((crossed[0], "camera %s shows the ball for %.2f s behind the line" % (
                    side, max(0, lost - i - 1) * STEP)))
    inside = crossed and crossed[1] < 3.55 and crossed[2] < 2.33
    if run.result == "Goaled" and not performance and not inside:
        wrong.append((crossed[0] if crossed else run.over, "Goaled, but the ball " + (
            "passes the goal %.1f m aside, %.1f m up" % crossed[1:] if crossed else "never crosses the line")))
    if run.result != "Goaled" and inside:
        wrong.append((crossed[0], "%s, but the ball is in the goal" % run.result))
    fast = max(range(5, n), key=lambda i: speed_at(ball, i, 3))
    if speed_at(ball, fast, 3) > 34:
        wrong.append((fast * STEP, "the ball flies at %.0f m/s; 34 are the most" % speed_at(ball, fast, 3)))
    last_turn = -1
    for i in range(6, n - 6):                                   # who has turned it?
        v = [(b - a) / 0.06 for a, b in zip(ball[i - 3][0], ball[i][0])]
        w = [(b - a) / 0.06 for a, b in zip(ball[i][0], ball[i + 3][0])]
        if math.hypot(w[0] - v[0], w[2] - v[2]) > 5 and i * STEP > last_turn + 0.3:
            last_turn = i * STEP
            near = min((math.dist((p.log[i][0][0], p.log[i][0][2]), (ball[i][0][0], ball[i][0][2])) for p in people),
                       default=9)
            if not any(abs(t - i * STEP) < 0.12 for t in touched) and near > 1.0 and ball[i + 3][0][0] < 52.5:
                wrong.append((i * STEP, "the ball turns by itself; the next footballer is %.1f m away" % near))
    for p in people:
        if any(who == p.name and name == "CollectBall" for _, who, name in run.acted):      # it is in his hand
            continue
        for i in range(6, n):
            b, q = ball[i][0], p.log[i][0]
            if math.hypot(b[0] - q[0], b[2] - q[2]) < 0.25 and b[1] < 1.75 and speed_at(ball, i, 3) > 9 and \
                    not any(abs(t - i * STEP) < 0.2 for t in touched + [x for x, _, _ in saves]):
                wrong.append((i * STEP, "%s: the ball flies through him" % p.name))
                break
    for p in people:                                            # bodies
        worst = max(range(5, n), key=lambda i: speed_at(p.log, i, 8))
        if speed_at(p.log, worst, 8) > 8.5:
            wrong.append((worst * STEP, "%s runs %.1f m/s; 8.5 are the most" % (p.name, speed_at(p.log, worst, 8))))
        for i in range(0, n, 5):
            x, _, z = p.log[i][0]
            if abs(x) > 55 or abs(z) > 36:
                wrong.append((i * STEP, "%s leaves the pitch" % p.name))
                break
    for i, p in enumerate(people):
        for q in people[i + 1:]:
            limit = 0.3 if performance else 0.45
            close = [k for k in range(0, n, 4) if math.dist(p.log[k][0], q.log[k][0]) < limit]
            if len(close) >= 3:
                wrong.append((close[0] * STEP, "%s and %s stand in one place" % (p.name, q.name)))
    wrong += [(t, "%s and %s go through each other" % (a, b)) for t, a, b in ghosts(run, people, n)]
    dead = max(touched + [t for t, _, _ in saves] + [crossed[0] if crossed else 0]) + 0.3 if touched else 0
    for side in "AB":                                           # the picture
        fight = one_through_the_other(run, side)
        if fight and not performance:
            wrong.append((fight[0], "%s and %s fight in one line with camera %s" % (*fight[1:], side)))
        out, hidden, said = 0, 0, False
        for i in range(int(0.3 / STEP), n, 5):
            view = run.view(side, i * STEP)
            if view is None:
                if not said:
                    wrong.append((i * STEP, "there is no camera yet"))
                said = True
                continue
            subject = ball[i][0] if not performance else run.bodies["Shooter"].log[i][0]
            if not performance and i * STEP > dead:           # now whoever the camera looks at
                subject = run.bodies["Focus"].log[i][0]
            rests = not performance and speed_at(ball, i, 10) < 0.3      # it may lie where it lies
            out = 0 if rests or view.sees(subject, 1.0) else out + 5 * STEP
            if out > 0.5 and not said and (performance or i * STEP <= dead):
                wrong.append((i * STEP, "camera %s has lost the %s" % (side, "scorer" if performance else "ball")))
                said = True
            block = next((p.name for p in people if covers(view, p.log[i][0], subject) and (
                i * STEP <= dead or math.dist(p.log[i][0], subject) > 4)), None)
            hidden = hidden + 5 * STEP if block and not rests else 0
            if hidden > 0.4 and not said:
                wrong.append((i * STEP, "%s stands before camera %s" % (block, side)))
                said = True
            near = min((p for p in people), key=lambda p: math.dist(p.log[i][0][::2], view.eye[::2]))
            if math.dist(near.log[i][0][::2], view.eye[::2]) < 0.9 and view.eye[1] < 2.3 and not said:
                wrong.append((i * STEP, "camera %s stands in %s" % (side, near.name)))
                said = True
    quiet = 0
    for i in range(0, n, 5):
        t = i * STEP
        lively = speed_at(ball, i) > 2 or any(speed_at(p.log, i) > 2.5 for p in people) or any(
            p.log[i][2] and not motion(p.log[i][2]).loops and p.log[i][3] < motion(p.log[i][2]).length for p in people)
        lively = lively or any(0 <= t - cut < 0.6 for cut in run.cuts)
        quiet = 0 if lively else quiet + 5 * STEP
        if quiet > 1.0:
            wrong.append((t, "nothing happens for a second"))
            break
    if not performance and not run.said:
        wrong.append((0, "nobody comments"))
    return wrong
