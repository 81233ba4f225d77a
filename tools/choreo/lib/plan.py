"""Turns a script into what everybody does, for one result, shot type and foot at a time."""
import math

import curve
from motions import motion, in_world, exists
from script import Fault, Line

GOAL = (52.5, 0.0)
WALKS = {"walks": 1.5, "jogs": 3.6, "runs": 5.8, "sprints": 7.2}
# verb: motion (without its side), speed of the ball afterwards, whether it flies, sound
KICKS = {
    "passes": ("Path", 14, False, "BALL_KICK_LOW"), "chips": ("Path", 13, True, "BALL_KICK_LOW"),
    "crosses": ("CrossShot", 19, True, "BALL_KICK_MIDDLE"), "shoots": ("DirectShot", 25, True, "BALL_KICK_HIGH"),
    "strikes": ("DribbleShot", 25, True, "BALL_KICK_HIGH"), "drives": ("DriveShotA", 28, True, "BALL_KICK_HIGH"),
    "volleys": ("VolleyShot", 24, True, "BALL_KICK_HIGH"), "overheads": ("OverHead", 19, True, "BALL_KICK_HIGH"),
    "heads": ("Heading", 15, True, "BALL_KICK_LOW"), "divesin": ("DivingHead", 17, True, "BALL_KICK_LOW"),
    "freekicks": ("PlaySet", 24, True, "BALL_KICK_HIGH"), "clears": ("DirectShot", 19, True, "BALL_KICK_HIGH"),
    "slides": ("Sliding", 11, False, "BALL_KICK_LOW"), "tackles": ("Tackle", 8, False, "BALL_KICK_LOW"),
    "throws": ("ThrowOut", 15, True, None)}
TAKES = {"has": None, "takes": None, "traps": "TrapA", "chests": "TrapB", "collects": "CollectBall"}
STAYS_DOWN = ("OverHead", "DivingHead", "Jump", "HighJump", "JumpOut", "Pratfall", "Trip", "ResultLose", "Lie",
              "KneeSliding", "HeadSliding", "VictoryPose", "CollectBall", "Overlap")
AT_GOAL = ("shoots", "strikes", "drives", "volleys", "overheads", "heads", "divesin", "freekicks")


def stays_down(name):
    """Whether a motion ends on the ground."""
    return name.startswith(STAYS_DOWN) and name not in ("JumpA", "JumpB")


def hypot(a, b):
    return math.hypot(a[0] - b[0], a[-1] - b[-1])


def heading(a, b):
    return math.atan2(b[0] - a[0], b[-1] - a[-1])


def wrap(a):
    return (a + math.pi) % (2 * math.pi) - math.pi


def told(e):
    return str(e) if isinstance(e, Fault) else "a number is missing or misspelt"


class Leg:
    def __init__(self, t, seconds, nodes, turns=True, line=0):
        self.t, self.seconds, self.turns, self.line = t, max(seconds, 0.04), turns, line
        self.nodes = [(round(p[0], 3), round(p[1], 3) if len(p) > 2 else 0.0, round(p[-1], 3)) for p in nodes]

    def at(self, t):
        return curve.at(self.nodes, (t - self.t) / self.seconds)


class Track:
    """Where one footballer is."""

    def __init__(self, start):
        self.start, self.legs, self.acts = (start[0], 0.0, start[1]), [], []   # acts: (from, until, motion, side)
        self.spins = []                                        # (from, seconds, rounds)

    def leg(self, t):
        found = None
        for leg in self.legs:
            if leg.t > t + 1e-6:
                break
            found = leg
        return found

    def pos(self, t):
        leg = self.leg(t)
        return leg.at(t) if leg else self.start

    def vel(self, t):
        a, b = self.pos(t - 0.03), self.pos(t)
        return ((b[0] - a[0]) / 0.03, 0, (b[2] - a[2]) / 0.03)

    def yaw(self, t):
        for leg in reversed(self.legs):
            if leg.t > t + 1e-6 or not leg.turns:
                continue
            u = min(t, leg.t + leg.seconds)
            a, b = leg.at(max(u - 0.08, leg.t)), leg.at(max(u, leg.t + 0.08))
            if math.hypot(b[0] - a[0], b[2] - a[2]) > 1e-4:
                return math.atan2(b[0] - a[0], b[2] - a[2])
        return 0.0


class Contact:
    def __init__(self, t, who, verb, line, event=None, offset=None, place=None, flies=False, speed=None, sound=None,
                 yaw=None):
        self.t, self.who, self.verb, self.line, self.event, self.offset = t, who, verb, line, event, offset
        self.place, self.flies, self.speed, self.sound, self.yaw = place, flies, speed, sound, yaw


def foot_point(name):
    """Where a tackle meets the ball: its motion does not say."""
    m = motion(name)
    what, when, _ = next(e for e in m.events if e[0] == "tackle")
    pose = m.pose(when)
    foot = max((pose[14], pose[22]), key=lambda p: p[2])
    return when, (foot[0], 0.11, foot[2] + 0.15)


class Plan:
    def __init__(self, script, info, facts):
        self.script, self.info, self.facts = script, info, facts
        self.faults, self.tracks, self.contacts = [], {}, []
        self.end = 12.0                                        # the first guess
        self.side = "Left" if "left" in facts else "Right"
        self.lines = [l for l in script.lines if l.holds(facts)]
        starts = dict(script.starts)
        for shot, a, b in script.swaps:
            if shot in facts:
                starts[a], starts[b] = starts[b], starts[a]
        self.starts = starts
        self.tracks = {who: Track(p) for who, p in starts.items() if who != "ball"}
        for _ in range(6):
            self._round()
            self._motions()

    # -- times ------------------------------------------------------------------------------------------------------
    def _time(self, line, last, labels, arrival):
        w = line.when
        if w[0] == "+":
            return last + float(w[1:])
        if w[0] == "~":
            return arrival + float(w[1:] or 0)
        for sign in "+-":
            if sign in w[1:]:
                name, _, more = w.partition(sign)
                if name in labels:
                    return labels[name] + float(sign + more)
        if w in labels:
            return labels[w]
        try:
            return float(w)
        except ValueError:
            raise Fault('no time, and no label "%s" above' % w)

    # -- one round: each uses what the last round found ----------------------------------------------------------------
    def _round(self):
        old, old_contacts = self.tracks, self.contacts
        self.faults = []
        labels, last, i = {}, 0.0, 0
        contacts, todo, cameras, others = [], [], [], []
        for line in self.lines:
            verb = line.words[0] if line.words else ""
            is_ball = line.who == "ball" or verb in KICKS or verb in TAKES or verb in ("saves", "holds")
            arrival = last
            if is_ball and contacts:
                before = contacts[-1]
                arrival = before.t + self._flight(before, old_contacts, i)
            try:
                t = round(self._time(line, last, labels, arrival) / 0.02) * 0.02
                if line.who not in ("say", "sound", "step", "camera") or line.when[0] in "+~":
                    last = t                                   # a remark in between moves nothing
                if line.label:
                    labels[line.label] = t
                if line.who == "mark":
                    continue
                if line.who == "end":
                    self.end = t
                elif line.who == "camera":
                    cameras.append((t, line))
                elif line.who in ("say", "sound", "step", "all"):
                    others.append((t, line))
                elif line.who != "ball" and line.who not in old:
                    raise Fault('%s has no place: write "at %s x z"' % (line.who, line.who))
                elif verb == "tries":                          # as if he met the ball now
                    base = KICKS[line.words[1]][0]
                    side = "Left" if "left" in line.words else "Right" if "right" in line.words else self.side
                    name = base if exists(base) else base + side
                    name = name if exists(name) else base + "Right"
                    event = motion(name).contact[1] if motion(name).contact else foot_point(name)[0]
                    todo.append((t - event, Line(line.number, [], None, "", line.who,
                                                 ["does", name] + line.words[2:]), None))
                elif is_ball:
                    if contacts and t < contacts[-1].t - 1e-6:
                        raise Fault("the ball was already elsewhere at %.2f (line %d)" %
                                    (contacts[-1].t, contacts[-1].line.number))
                    new = self._contact(t, line, verb, old)
                    for j, c in enumerate(new):
                        if c.place is None and i + j < len(old_contacts):
                            c.place = old_contacts[i + j].place
                    contacts += new
                    i += len(new)
                    if line.who != "ball":
                        todo.append((new[0].t - (new[0].event or 0), line, new))
                else:
                    todo.append((t, line, None))
            except (Fault, ValueError, IndexError) as e:
                self.faults.append("line %d: %s" % (line.number, told(e)))
        self.contacts, self.cameras, self.others, self.labels = contacts, cameras, others, labels
        self.tracks, fresh = {who: Track(self.starts[who]) for who in old}, []
        for t, line in [o for o in others if o[1].who == "all"]:
            self.tracks, kept = old, self.tracks
            fresh += list(self._react(t, todo))
            self.tracks = kept
            for who, when, name in fresh:
                todo.append((when, Line(line.number, [], None, "", who,
                                        ["does", name, "for", "1.6" if name == "Applause" else "9"]), None))
        for who, track in self.tracks.items():
            mine = sorted((x for x in todo if x[1].who == who), key=lambda x: x[0])
            for k, (t, line, met) in enumerate(mine):
                until = mine[k + 1][0] if k + 1 < len(mine) else self.end + 0.5
                self._look_after_ball(who, track, t)
                try:
                    if met:
                        self._meet(who, track, t, line, met, contacts)
                    else:
                        self._move(who, track, t, line, until, old)
                except (Fault, ValueError, IndexError) as e:
                    self.faults.append("line %d: %s" % (line.number, told(e)))
            self._look_after_ball(who, track, self.end)
        for c in contacts:
            if c.place is None or c.who != "ball":
                track = self.tracks[c.who]
                yaw = c.yaw if c.yaw is not None else track.yaw(c.t)
                c.place = in_world(track.pos(c.t), yaw, c.offset)
        self._ball()

    def _flight(self, before, old_contacts, i):
        if i >= len(old_contacts) or i < 1 or old_contacts[i - 1].place is None or old_contacts[i].place is None:
            return 1.0
        a, b = old_contacts[i - 1].place, old_contacts[i].place
        return max(0.1, math.dist(a, b) / (before.speed or 12))

    def _contact(self, t, line, verb, old):
        who, words = line.who, line.words
        speed = float(words[words.index("fast") + 1]) if "fast" in words else None      # of the ball afterwards
        if who == "ball":                                 # ball to x z h | ball in z h | ball rolls x z
            n = [float(w) for w in words[1:] if w.replace(".", "").replace("-", "").isdigit()]
            if verb == "in":
                place = (GOAL[0] + 0.15, max(n[1], 0.12), n[0])
            else:
                place = (n[0], max(n[2] if len(n) > 2 else 0.11, 0.11), n[1])
            return [Contact(t, "ball", verb, line, place=place, flies=place[1] > 0.3 or "high" in words, speed=speed)]
        side = "Left" if "left" in words else "Right" if "right" in words else \
            self.side if self._chooses(who) else "Right"
        if verb in ("has", "takes"):
            return [Contact(t, who, verb, line, offset=(0.08, 0.11, 0.45))]
        if verb == "saves":
            name, offset, event = self._save(old[who].pos(t - 0.5), old[who].yaw(t - 0.5), line)
            c = Contact(t, who, "saves", line, event=event, offset=offset, speed=speed or 11, flies=True, sound="SAVE")
            c.motion = name
            return [c]
        base = TAKES.get(verb) or KICKS[verb][0]
        name = base if exists(base) else base + side
        if not exists(name):
            name = base + "Right"
        kick = KICKS.get(verb)
        if base in ("Sliding", "Tackle"):
            event, point = foot_point(name)
            events = [("tackle", event, point)]
        else:
            events = motion(name).contacts()
        end = events[-1][1] if kick else events[0][1]      # what the author's time means
        made = []
        for what, when, point in events:
            c = Contact(t + when - end, who, verb, line, event=when, offset=point)
            c.motion = name
            made.append(c)
        if kick:
            made[-1].speed, made[-1].flies, made[-1].sound = speed or kick[1], kick[2] or "high" in words, kick[3]
        return made

    def _square_up(self, track, t, line, contacts):
        """The last step before a save: towards where the ball comes from."""
        before = [c for c in contacts if c.t < t + 0.45 and c.place and c.who not in ("Keeper", "ball")]
        start = max(t - 0.22, 0.02)
        if before and t > 0.3:
            place = track.pos(start)
            yaw = heading(place, before[-1].place)
            if abs(wrap(yaw - track.yaw(t))) > 0.1:
                track.legs = [l for l in track.legs if l.t < start - 0.001]
                f = (math.sin(yaw), math.cos(yaw))
                track.legs.append(Leg(start, t - start, [(place[0] + f[0] * d, 0, place[2] + f[1] * d)
                                                         for d in (0, 0.06, 0.12)], line=line.number))
        return track.pos(t), track.yaw(t)

    def _chooses(self, who):
        """Whether the script asks for this one's better foot. "Second" stands for both who take a free kick."""
        return who == self.script.foot or self.script.foot == "Second" and who == "Shooter"

    def _save(self, place, yaw, line):
        """The keeper's motion for a ball at z and height, and how far he is moved sideways to meet it."""
        n = [float(w) for w in line.words[1:] if w.lstrip("-").replace(".", "").isdigit()]
        named = next((w for w in line.words[1:] if exists(w)), None)
        right = (math.cos(yaw), -math.sin(yaw))
        z, height = n[0], n[1] if len(n) > 1 else 0.5
        aside = (z - place[2]) / (right[1] if abs(right[1]) > 0.3 else math.copysign(0.3, right[1] or 1))
        if named:
            name = named
        elif height > 2.15 and abs(aside) < 1.2:
            name = "VerticalJump"
        elif abs(aside) < 0.45:
            name = "CatchFront"
        elif abs(aside) < 1.2 and 0.7 < height < 1.5:
            name = "CatchRight" if aside > 0 else "CatchLeft"
        else:
            name = ("HighJump" if height > 0.95 else "Jump") + ("Right" if aside > 0 else "Left")
        what, event, point = motion(name).contact
        self.shift = max(-3.2, min(3.2, aside - point[0]))
        if "short" in line.words:                            # beaten by so many metres
            by = float(line.words[line.words.index("short") + 1])
            self.shift = math.copysign(max(0, abs(self.shift) - by), self.shift)
        return name, point, event

    # -- legs ---------------------------------------------------------------------------------------------------------
    def _meet(self, who, track, t, line, met, contacts):
        c = met[0]
        if line.words[0] in ("has", "takes"):
            return
        place, v = track.pos(t), track.vel(t)
        if line.words[0] == "saves":
            place, yaw = self._square_up(track, t, line, contacts[:contacts.index(c)])
            name, point, event = self._save(place, yaw, line)
            t = max(t, c.t - event)
            c.yaw, c.motion, c.offset = yaw, name, point
            self._shift(track, t, place, yaw, event, line)
            track.acts.append((t, t + motion(name).length, name, line.number))
            return
        k = contacts.index(met[-1])
        yaw = self._facing(place, line, k, contacts, v, c)
        f = (math.sin(yaw), math.cos(yaw))
        along = v[0] * f[0] + v[2] * f[1]
        m = motion(c.motion)
        rest = contacts[k - 1] if k and contacts[k - 1].who == "ball" and k - 1 == 0 or \
            k and contacts[k - 1].verb == "rolls" else None
        if rest and rest.place and c.offset and line.words[0] in (*KICKS, "collects"):     # a ball that lies still: he comes to it
            foot = in_world((0, 0, 0), yaw, met[-1].offset)
            there = (rest.place[0] - foot[0], 0, rest.place[2] - foot[2])
            before = (there[0] - f[0] * 0.6, 0, there[2] - f[1] * 0.6)       # the last step points at the goal
            way = [place, before, there] if math.dist(place, there) > 0.9 else [place, there]
            run = (0, .16, .38, .62, .84, 1) if line.words[0] == "freekicks" else (0, .3, .6, .85, 1)
            track.legs.append(Leg(t, c.event, [curve.at(way, s) for s in run], line=line.number))
            after = [(there[0] + f[0] * d, 0, there[2] + f[1] * d) for d in (0, .2, .36, .45)]
            if line.words[0] != "collects":
                track.legs.append(Leg(t + c.event, 0.5, after, line=line.number))
            track.acts.append((t, t + m.length, c.motion, line.number))
            for x in met:
                x.yaw = yaw
            return
        if c.motion.startswith("Sliding"):
            speed, seconds = max(4.0, min(along, 6.5)), 1.1
        else:
            speed, seconds = max(0.5, min(along * 0.85, 6.0)), min(m.length, 1.1)
        d = speed * seconds / 2
        nodes = [(place[0] + f[0] * d * s, 0, place[2] + f[1] * d * s)
                 for s in (1 - (1 - u / 4) ** 2 for u in range(5))]
        track.legs.append(Leg(t, seconds, nodes, line=line.number))
        track.acts.append((t, t + m.length, c.motion, line.number))
        for x in met:
            x.yaw = yaw

    def _shift(self, track, t, place, yaw, event, line):
        """Sideways in a dive, done when the gloves meet the ball."""
        s, c = math.sin(yaw), math.cos(yaw)
        d = self.shift
        nodes = [(place[0] + c * d * u, 0, place[2] - s * d * u) for u in (0, 0.3, 0.62, 0.88, 1.0)]
        track.legs.append(Leg(t, event, nodes, turns=False, line=line.number))

    def _facing(self, place, line, k, contacts, v, c):
        words = line.words
        if "toward" in words:
            i = words.index("toward")
            if words[i + 1] in self.tracks:
                return heading(place, self.tracks[words[i + 1]].pos(c.t))
            return heading(place, (float(words[i + 1]), float(words[i + 2])))
        if words[0] == "collects":
            return heading(place, contacts[k - 1].place)
        if words[0] in TAKES:                                  # looks where it comes from, unless he runs
            if math.hypot(v[0], v[2]) > 2.5 or k < 1:
                return math.atan2(v[0], v[2]) if math.hypot(v[0], v[2]) > 0.2 else heading(place, GOAL)
            return heading(place, self._spot(contacts[k - len(motion(c.motion).contacts())]))
        if words[0] in AT_GOAL:
            return heading(place, GOAL)
        if k + 1 < len(contacts):
            return heading(place, self._spot(contacts[k + 1]))
        return heading(place, GOAL)

    def _spot(self, contact):
        return contact.place if contact.who == "ball" else self.tracks[contact.who].pos(contact.t)

    def _move(self, who, track, t, line, until, old):
        words, verb = line.words, line.words[0]
        place, v = track.pos(t), track.vel(t)
        if verb in WALKS:
            self._run(track, t, line, place, v, WALKS[verb], until)
        elif verb == "follows":
            self._follow(track, t, line, place, v, until, old)
        elif verb == "guards":
            self._guard(track, t, line, place, until)
        elif verb == "faces":
            if words[1] in old:
                target = old[words[1]].pos(t)
            elif words[1] == "ball":
                target = self.ball_at(t)
            else:
                target = (float(words[1]), float(words[2]))
            self._turn(track, t, place, heading(place, target), line)
        elif verb == "shuffles":                             # without turning
            there = (float(words[1]), float(words[2]))
            speed = float(words[words.index("at") + 1]) if "at" in words else 1.8
            seconds = max(0.2, hypot(place, there) / speed)
            nodes = [tuple(a + (b - a) * s for a, b in ((place[0], there[0]), (0, 0), (place[2], there[1])))
                     for s in (0, 0.15, 0.5, 0.85, 1)]
            track.legs.append(Leg(t, seconds, nodes, turns=False, line=line.number))
        elif verb == "spins":                                 # spins 2 for 1.2: round himself, whatever else he does
            track.spins.append((t, float(words[words.index("for") + 1]), float(words[1])))
        elif verb == "stands":
            track.legs.append(Leg(t, 0.3, [place, (place[0] + v[0] * .1, 0, place[2] + v[2] * .1),
                                           (place[0] + v[0] * .14, 0, place[2] + v[2] * .14)], line=line.number))
        elif verb == "dives":                                # after a ball that he does not get
            place, yaw = self._square_up(track, t, line, self.contacts)
            name, _, event = self._save(place, yaw, line)
            self._shift(track, t, place, yaw, event, line)
            track.acts.append((t, t + motion(name).length, name, line.number))
        elif verb == "does":
            name = words[1] if exists(words[1]) else words[1] + self.side
            if not exists(name):
                raise Fault('there is no motion "%s"' % words[1])
            m = motion(name)
            yaw = track.yaw(t)
            if "toward" in words:
                i = words.index("toward")
                target = old[words[i + 1]].pos(t) if words[i + 1] in old else \
                    (float(words[i + 1]), float(words[i + 2]))
                yaw = heading(place, target)
            speed = math.hypot(v[0], v[2])
            d = float(words[words.index("over") + 1]) if "over" in words else speed * min(m.length, 1.0) / 2
            up = float(words[words.index("up") + 1]) if "up" in words else 0.0         # onto somebody's back
            if d > 0.04 or "toward" in words:
                d = max(d, 0.12)
                f = (math.sin(yaw), math.cos(yaw))
                seconds = min(m.length, max(0.4, 2 * d / max(speed, 1.5)))
                ease = [1 - (1 - u / 4) ** 2 for u in range(5)] if d > 0.5 else (0, 0.58, 1)    # no piece below a
                track.legs.append(Leg(t, seconds, [                                              # rounding's size
                    (place[0] + f[0] * d * s, up * s, place[2] + f[1] * d * s) for s in ease], line=line.number))
            rounds = float(words[words.index("for") + 1]) if "for" in words else m.length
            if not m.loops:
                rounds = min(rounds, m.length)
            track.acts.append((t, t + rounds, name, line.number))
        else:
            raise Fault('nobody knows how to "%s"' % verb)

    def _turn(self, track, t, place, yaw, line=None):
        f = (math.sin(yaw), math.cos(yaw))
        track.legs.append(Leg(t, 0.3, [(place[0] + f[0] * d, 0, place[2] + f[1] * d) for d in (0, 0.07, 0.12)],
                              line=line.number if line else 0))

    def _run(self, track, t, line, place, v, speed, until):
        words = line.words[1:]
        points, by = [], None
        while words:
            if words[0] in (">", "to", "via"):
                words = words[1:]
            elif words[0] == "by":
                by = self._label_time(words[1])
                words = words[2:]
            elif words[0] == "at":
                speed, words = float(words[1]), words[2:]
            else:
                points.append((float(words[0]), float(words[1])))
                words = words[2:]
        v0 = math.hypot(v[0], v[2])
        start = [(place[0], place[2])]
        if v0 > 2 and math.hypot(points[0][0] - place[0], points[0][1] - place[2]) > v0 * 0.35:
            start.append((place[0] + v[0] * 0.13, place[2] + v[2] * 0.13))    # nobody turns on the spot
        fine = [curve.at(start + points, i / 60) for i in range(61)]
        along = [0.0]
        for a, b in zip(fine, fine[1:]):
            along.append(along[-1] + math.dist(a, b))
        total = along[-1]
        toward = math.atan2(points[0][0] - place[0], points[0][1] - place[2])
        v0 = max(0.0, v0 * math.cos(wrap(toward - math.atan2(v[0], v[2])))) if v0 > 0.1 else 0.0

        def gone(cruise, time):                                # speeds up, or eases off, and goes on
            if t < 0.15:                                       # the picture comes in the middle of the game
                return cruise * time
            a = 6.0 if cruise > v0 else -5.0
            ramp = abs(cruise - v0) / 6.0 if cruise > v0 else abs(cruise - v0) / 5.0
            if time <= ramp:
                return v0 * time + a * time * time / 2
            return v0 * ramp + a * ramp * ramp / 2 + cruise * (time - ramp)
        if by:
            if by <= t + 0.1:
                raise Fault("is to arrive at %.2f, before he starts at %.2f" % (by, t))
            low, high = 0.05, 14.0
            for _ in range(40):
                speed = (low + high) / 2
                low, high = (speed, high) if gone(speed, by - t) < total else (low, speed)
        seconds = 0.1
        while gone(speed, seconds) < total and seconds < 30:
            seconds += 0.02
        if until > t + seconds + 0.15:                         # nothing follows: he comes to rest there
            return self._halt(track, t, line, fine, along, speed if not by else None, by, v0 if t > 0.15 else None)
        slow = min(speed / 7.0, 1.0)                           # a few steps to stop
        last = [(b - a) for a, b in zip(fine[-2], fine[-1])]
        norm = math.hypot(*last) or 1
        pieces = max(2, math.ceil((seconds + slow) / 0.3))
        nodes = []
        for i in range(pieces + 1):
            time = (seconds + slow) * i / pieces
            s = gone(speed, time)
            if time > seconds:
                u = time - seconds
                over = speed * u - speed / slow * u * u / 2
                nodes.append((fine[-1][0] + last[0] / norm * over, 0, fine[-1][1] + last[1] / norm * over))
                continue
            k = max(j for j in range(61) if along[j] <= min(s, total) + 1e-9)
            if k >= 60:
                nodes.append((fine[-1][0], 0, fine[-1][1]))
            else:
                u = (min(s, total) - along[k]) / max(along[k + 1] - along[k], 1e-9)
                nodes.append(tuple(a + (b - a) * u for a, b in zip((fine[k][0], 0, fine[k][1]),
                                                                  (fine[k + 1][0], 0, fine[k + 1][1]))))
        track.legs.append(Leg(t, seconds + slow, nodes, line=line.number))

    def _halt(self, track, t, line, fine, along, speed, by, v0):
        total = along[-1]

        def ride(cruise):                                      # where he is every 0.02 s
            s, u, way = 0.0, cruise if v0 is None else min(v0, cruise), [0.0]
            while s < total - 0.02 and len(way) < 1500:
                braking = u * u / 12.0 >= total - s
                u = max(0.25, u - 0.12) if braking else min(cruise, u + 0.12)
                s += u * 0.02
                way.append(min(s, total))
            return way
        if speed is None:
            low, high = 0.2, 14.0
            for _ in range(26):
                speed = (low + high) / 2
                low, high = (speed, high) if len(ride(speed)) * 0.02 > by - t else (low, speed)
        way = ride(speed)
        seconds = (len(way) - 1) * 0.02
        pieces, nodes = max(2, math.ceil(seconds / 0.3)), []
        for i in range(pieces + 1):
            s = way[round((len(way) - 1) * i / pieces)]
            k = min(59, max(j for j in range(61) if along[j] <= s + 1e-9))
            u = min(1.0, (s - along[k]) / max(along[k + 1] - along[k], 1e-9))
            nodes.append((fine[k][0] + (fine[k + 1][0] - fine[k][0]) * u, 0,
                          fine[k][1] + (fine[k + 1][1] - fine[k][1]) * u))
        track.legs.append(Leg(t, seconds, nodes, line=line.number))

    def _label_time(self, word):
        return self._time(type("Word", (), {"when": word}), 0, self.labels, 0)

    def _follow(self, track, t, line, place, v, until, old):
        """Runs with somebody, a little late. Defenders stay between him and the goal."""
        words = line.words
        target = words[1]
        if target != "ball" and target not in old:
            raise Fault('follows "%s", who is not there' % target)
        def option(name, default):
            return float(words[words.index(name) + 1]) if name in words else default
        gap, aside, late, top = option("gap", 1.3), option("aside", 0.0), option("late", 0.25), option("at", 7.4)
        if "for" in words:
            until = min(until, t + option("for", 0))
        p, vel, now = [place[0], place[2]], [v[0], v[2]], t
        if t < 0.15 and target != "ball":
            vel = [x * 0.7 for x in old[target].vel(0.3)[::2]]
        samples = [(now, tuple(p))]
        while now < until - 1e-6:
            q = self.ball_at(now - late) if target == "ball" else old[target].pos(now - late)
            if "behind" in words:
                g = (q[0] - gap, q[2] + aside)
            else:
                d = max(hypot(q, GOAL), 0.1)
                g = (q[0] + (GOAL[0] - q[0]) / d * gap, q[2] + (GOAL[1] - q[2]) / d * gap + aside)
            want = [(g[0] - p[0]) * 2.6, (g[1] - p[1]) * 2.6]
            size = math.hypot(*want)
            if size > top:
                want = [w * top / size for w in want]
            change = [w - x for w, x in zip(want, vel)]
            size = math.hypot(*change)
            most = 8.0 * 0.05
            if size > most:
                change = [c * most / size for c in change]
            vel = [x + c for x, c in zip(vel, change)]
            p = [x + y * 0.05 for x, y in zip(p, vel)]
            now += 0.05
            samples.append((now, tuple(p)))
        i = 0
        while i < len(samples) - 1:                             # in parts, so that results share their beginnings
            part = samples[i:i + 25]
            if len(samples) - (i + 24) < 6:
                part = samples[i:]
            n = max(2, round((part[-1][0] - part[0][0]) / 0.25))
            nodes = []
            for k in range(n + 1):
                x = (len(part) - 1) * k / n
                j = min(int(x), len(part) - 2)
                nodes.append(tuple(a + (b - a) * (x - j) for a, b in zip(part[j][1], part[j + 1][1])))
            far = max(math.dist(nodes[0], q) for q in nodes)
            if far > 0.05:
                track.legs.append(Leg(part[0][0], part[-1][0] - part[0][0], nodes, turns=far > 0.25,
                                      line=line.number))
            i += len(part) - 1

    def _guard(self, track, t, line, place, until):
        """A keeper between the ball and the middle of his goal, so many metres from it, facing the ball."""
        out = float(line.words[1]) if len(line.words) > 1 else 2.5
        top = float(line.words[line.words.index("at") + 1]) if "at" in line.words else 2.6
        if "for" in line.words:
            until = min(until, t + float(line.words[line.words.index("for") + 1]))
        now, p = t, (place[0], place[2])
        while now < until - 0.2:
            track.legs.append(Leg(now, 0.2, [(p[0] + d * math.sin(y), 0, p[1] + d * math.cos(y)) for y in
                                             [heading(p, self.ball_at(now + 0.3))] for d in (0, 0.05, 0.1)],
                                  line=line.number))
            p = track.legs[-1].nodes[-1][::2]
            now += 0.2
            seconds = min(0.8, until - now)
            if seconds < 0.2:
                return
            ball = self.ball_at(now + seconds - 0.15)
            d = max(hypot(ball, GOAL), 0.1)
            far = min(out, d * 0.6)
            want = (GOAL[0] + (ball[0] - GOAL[0]) / d * far, (ball[2] - GOAL[1]) / d * far)
            d = math.dist(p, want)
            go = min(1, top * seconds / d) if d > 0.08 else 0
            if go:
                nodes = [(p[0] + (want[0] - p[0]) * go * u, 0, p[1] + (want[1] - p[1]) * go * u)
                         for u in (0, 0.2, 0.5, 0.8, 1)]
                track.legs.append(Leg(now, seconds, nodes, turns=False, line=line.number))
                p = track.legs[-1].nodes[-1][::2]
            now += seconds

    def _react(self, t, todo):
        """Whoever has nothing more to do shows what he thinks of it."""
        goal, where = "Goaled" in self.facts, self.ball_at(t)
        for n, (who, track) in enumerate(sorted(self.tracks.items())):
            if any(x[1].who == who and (x[0] > t - 1.2 and x[1].words[0] not in ("follows", "guards")) for x in todo):
                continue
            ours = not who.startswith("x") and who != "Keeper"
            if any(stays_down(a[2]) for a in track.acts):
                continue
            if who == "Keeper":
                name = "Frustrated" if goal else None
            elif ours:
                name = ("Joy", "Joy", "Applause")[n % 3] if goal else ("Decline", "Applause", "Decline")[n % 3]
            else:
                name = ("Decline", None)[n % 2] if goal else ("Applause", None, "Joy")[n % 3]
            if name:
                late = 0.15 + min(hypot(track.start, where) * 0.012, 0.5) + n % 4 * 0.07
                yield who, round(t + late, 2), name

    def _look_after_ball(self, who, track, until):
        """Whoever has nothing to do turns to the ball."""
        last = track.leg(1e9)
        t = max([0.0] + ([last.t + last.seconds + 0.1] if last else []) + [a[1] for a in track.acts])
        if any(stays_down(a[2]) for a in track.acts):
            return
        first = not track.legs
        while t < until - 0.35 or (first and t < until + 0.01 and until > 0.01):
            place = track.pos(t)
            yaw = heading(place, self.ball_at(t + 0.2))
            if first or abs(wrap(yaw - track.yaw(t))) > (0.2 if who == "Keeper" else 0.6):
                self._turn(track, round(t, 2), place, yaw)
                first = False
            t += 0.6

    # -- the ball -------------------------------------------------------------------------------------------------------
    def ball_at(self, t):
        found = None
        for t0, seconds, nodes, *_ in getattr(self, "ball", []):
            if t0 > t + 1e-6:
                break
            found = (t0, seconds, nodes)
        if found:
            return curve.at(found[2], (t - found[0]) / found[1])
        if self.contacts and self.contacts[0].place:
            return self.contacts[0].place
        x, z = self.starts.get("ball", (0, 0))
        return (x, 0.11, z)

    def _ball(self):
        parts = []                                             # (from, seconds, points, sound, line)
        cs = self.contacts
        for a, b in zip(cs, cs[1:]):
            seconds = b.t - a.t
            if seconds < 0.03:
                continue
            if a.verb == "collects":
                self._in_hand(parts, a, b.t)
            elif a.who == b.who and a.who != "ball" and not (a.sound and a.verb != "saves"):
                self._carry(parts, a, b)
            else:
                parts.append((a.t, seconds, self._fly(a, b, seconds), a.sound, a.line.number))
        if cs:
            self._last(parts, cs)
        self.ball = parts

    def _fly(self, a, b, seconds):
        n = min(16, max(3, math.ceil(seconds / 0.12)))
        flies = a.flies or b.place[1] > 0.5 or a.place[1] > 0.5
        bend = self._bend(a) / (hypot(a.place, b.place) or 1)
        points = []
        for i in range(n + 1):
            u = i / n
            s = u if flies else 1.14 * u - 0.14 * u * u
            if b.verb == "rolls":
                s = 1 - (1 - u) ** 2
            y = a.place[1] + (b.place[1] - a.place[1]) * u
            if flies and b.verb != "rolls":
                y += 4.9 * u * (1 - u) * seconds * seconds
            elif flies:
                y = max(0.11, a.place[1] * (1 - u * 2.2) + 0.11)
            side = bend * 4 * u * (1 - u)
            points.append((a.place[0] + (b.place[0] - a.place[0]) * s + (b.place[2] - a.place[2]) * side, max(y, 0.11),
                           a.place[2] + (b.place[2] - a.place[2]) * s - (b.place[0] - a.place[0]) * side))
        return points

    @staticmethod
    def _bend(a):
        """How far to the right of its straight way the ball flies: bend 1.5 on the side of the foot, swerve 1.5 always."""
        words = a.line.words
        if "swerve" in words:
            return float(words[words.index("swerve") + 1])
        side = -1 if getattr(a, "motion", "").endswith("Left") else 1
        return side * float(words[words.index("bend") + 1]) if "bend" in words else 0.0

    def _carry(self, parts, a, b):
        """At his feet: a touch, a few steps, a touch."""
        track = self.tracks[a.who]
        if a.verb == "saves":
            return self._hold(parts, a, b.t)
        stops = [(a.t, a.place)]
        for t in self.touches(a, b):
            stops.append((t, in_world(track.pos(t), track.yaw(t), (0.08, 0.11, 0.45))))
        stops.append((b.t, b.place))
        for (t0, p0), (t1, p1) in zip(stops, stops[1:]):
            n = max(2, math.ceil((t1 - t0) / 0.15))
            far = math.dist(p0, p1)
            share = (lambda u: math.sin(u * math.pi / 2)) if far > 1.5 else (lambda u: u)
            points = [tuple(x + (y - x) * (0.55 * share(i / n) + 0.45 * i / n) for x, y in zip(p0, p1))
                      for i in range(n + 1)]
            parts.append((t0, t1 - t0, points, None, a.line.number))

    def touches(self, a, b):
        """Times between two contacts of the same footballer at which his dribble taps the ball ahead."""
        played, found = getattr(self, "played", {}).get(a.who, []), []
        for i, (t, name, *_) in enumerate(played):
            if not name.startswith("Dribble") or name.startswith("DribbleShot"):
                continue
            until = played[i + 1][0] if i + 1 < len(played) else self.end
            m = motion(name)
            t += m.contact[1]
            while t < min(until, b.t - 0.3):
                if t > a.t + 0.2:
                    found.append(round(t, 2))
                t += m.length
        return found

    def _hold(self, parts, a, until):
        track, m = self.tracks[a.who], motion(a.motion)
        rest = min(m.length - a.event, max(until - a.t, 0.1))
        n = max(3, math.ceil(rest / 0.1))
        points = []
        for i in range(n + 1):
            t = a.t + rest * i / n
            p = in_world(track.pos(t), a.yaw or 0, m.held(a.event + rest * i / n))
            points.append((p[0], max(p[1], 0.11), p[2]))
        parts.append((a.t, rest, points, a.sound, a.line.number))

    def _in_hand(self, parts, a, until):
        """Picked up: it goes where his left hand goes, whatever he does."""
        track, played, points = self.tracks[a.who], getattr(self, "played", {}).get(a.who, []), [a.place]
        n, yaw = max(1, round((until - a.t) / 0.06)), a.yaw
        for i in range(1, n + 1):
            t = a.t + 0.06 * i
            for k in (0.04, 0.02, 0):                           # as the engine turns him
                yaw += wrap(track.yaw(t - k) - yaw) * curve.TURN
            name, since = next(((p[1], p[0]) for p in reversed(played) if p[0] <= t), ("Stand", 0))
            points.append(in_world(track.pos(t), yaw, motion(name).in_hand(t - since)))
        parts.append((a.t, 0.06 * n, points, None, a.line.number))

    def _last(self, parts, cs):
        c = cs[-1]
        if c.verb == "collects":
            return self._in_hand(parts, c, self.end + 0.5)
        if c.who != "ball":
            if c.verb == "saves" and c.motion.startswith(("Catch", "Jump")) and not c.motion.startswith("JumpA"):
                self._hold(parts, c, self.end + 1)
            elif c.sound:
                self.faults.append("line %d: nobody gets the ball afterwards" % c.line.number)
            return
        before = cs[-2] if len(cs) > 1 else None
        if not before or c.verb == "rolls":
            return
        seconds = max(c.t - before.t, 0.05)
        v = [(y - x) / seconds for x, y in zip(before.place, c.place)]
        x, y, z = c.place
        if c.verb == "in":                                      # into the net, and down
            deep = 1.74 - 0.49 * y                              # where it touches the net, which gives way by 0.3 m
            zz = max(-3.45, min(3.45, z + v[2] / max(v[0], 5) * deep))
            fall = 0.35 + math.sqrt(max(y, 0.1) / 4.9)
            points = [(x, y, z), (x + deep, y, zz), (x + deep + 0.3, y * 0.97, zz), (x + deep + 0.1, y * 0.85, zz)]
            n = max(3, math.ceil(fall / 0.1))
            reach = max(0.05, deep / max(v[0], 8))
            parts.append((c.t, reach, [points[0], tuple((p + q) / 2 for p, q in zip(points[0], points[1])), points[1]],
                          None, c.line.number))
            fallen = [points[1], points[2], points[3]]
            for i in range(1, n + 1):
                u = i / n
                fallen.append((x + deep + 0.1 - 0.5 * u, max(0.11, y * 0.85 * (1 - u * u * 1.15)), zz))
            parts.append((c.t + reach, 0.1 * (len(fallen) - 1), fallen, None, c.line.number))
            return
        n, points, py, vy = 14, [], y, v[1] - 4.9 * seconds
        for i in range(n + 1):                                  # runs out
            t = i * 0.1
            s = t - t * t * 0.28
            points.append((x + v[0] * s * 0.8, max(0.11, py), z + v[2] * s * 0.8))
            py += vy * 0.1
            vy -= 0.98
            if py < 0.11:
                py, vy = 0.11, -vy * 0.45 if vy < -1.5 else 0
        points = [(min(p[0], 57.0), p[1], p[2]) for p in points]
        parts.append((c.t, 1.4, points, None, c.line.number))

    # -- motions ------------------------------------------------------------------------------------------------------
    def _motions(self):
        """Who plays which motion from when: what the script says, else steps that fit the speed."""
        self.played = {}
        for who, track in self.tracks.items():
            carries = [(a, b) for a, b in zip(self.contacts, self.contacts[1:])
                       if a.who == b.who == who and not a.sound and b.t - a.t > 0.8]
            steps = []
            for i in range(int((self.end + 0.3) / 0.1)):
                t = i * 0.1
                act = next((a for a in track.acts if a[0] - 0.05 <= t < a[1]), None)
                if act:
                    name = "!"
                else:
                    done = [a[2] for a in track.acts if a[1] <= t + 0.01]
                    speed = math.dist(track.pos(t - 0.05), track.pos(t + 0.15)) / 0.2
                    carry = any(a.t - 0.05 <= t < b.t - 0.3 for a, b in carries)
                    later = [a[2] for a in track.acts if a[0] > t]
                    if done and stays_down(done[-1]) and speed < 0.3 and (not later or later[0] == "StandUp"):
                        name = "!"
                    elif speed < 0.45:
                        name = "Ready" if who == "Keeper" else "Stand"
                    elif carry:
                        name = "DribbleA" if speed < 3.7 else "DribbleB"
                    elif who == "Keeper" and not (track.leg(t) and track.leg(t).turns):
                        name = "Ready"
                    else:
                        name = "Walk" if speed < 2.4 else "HalfSpeed" if speed < 4.8 else "FullSpeed"
                steps.append(name)
            i = 0
            while i < len(steps):                               # no motion for less than 0.3 s
                j = i
                while j < len(steps) and steps[j] == steps[i]:
                    j += 1
                if j - i < 3 and steps[i] != "!" and i and steps[i - 1] != "!":
                    steps[i:j] = [steps[i - 1]] * (j - i)
                i = j
            played, last = [], None
            for i, name in enumerate(steps):
                if name != last and name != "!":
                    played.append((round(i * 0.1, 2), name, 0.2 if i else 0.0, 0))
                last = name
            for a in track.acts:
                played = [p for p in played if not a[0] - 0.05 <= p[0] < a[1] - 0.02]
                played.append((round(a[0], 2), a[2], 0.12, a[3]))
            self.played[who] = sorted(played)
