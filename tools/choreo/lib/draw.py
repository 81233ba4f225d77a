"""Pictures without any library: a strip as the camera sees it, and the pitch from above."""
import math
import struct
import zlib

from motions import in_world, motion
from play import STEP
from script import ROLES

FONT = {}
for row in """0 ### #.# #.# #.# ###
1 .#. ##. .#. .#. ###
2 ##. ..# .#. #.. ###
3 ##. ..# .#. ..# ##.
4 #.# #.# ### ..# ..#
5 ### #.. ##. ..# ##.
6 .## #.. ### #.# ###
7 ### ..# .#. .#. .#.
8 ### #.# ### #.# ###
9 ### #.# ### ..# ##.
A .#. #.# ### #.# #.#
B ##. #.# ##. #.# ##.
C .## #.. #.. #.. .##
D ##. #.# #.# #.# ##.
E ### #.. ##. #.. ###
F ### #.. ##. #.. #..
G .## #.. #.# #.# .##
H #.# #.# ### #.# #.#
I ### .#. .#. .#. ###
J ..# ..# ..# #.# .#.
K #.# #.# ##. #.# #.#
L #.. #.. #.. #.. ###
M #.# ### ### #.# #.#
N ##. #.# #.# #.# #.#
O .#. #.# #.# #.# .#.
P ##. #.# ##. #.. #..
Q .#. #.# #.# ##. .##
R ##. #.# ##. #.# #.#
S .## #.. .#. ..# ##.
T ### .#. .#. .#. .#.
U #.# #.# #.# #.# ###
V #.# #.# #.# #.# .#.
W #.# #.# ### ### #.#
X #.# #.# .#. #.# #.#
Y #.# #.# .#. .#. .#.
Z ### ..# .#. #.. ###
. ... ... ... ... .#.
: ... .#. ... .#. ...
- ... ... ### ... ...
_ ... ... ... ... ###""".split("\n"):
    parts = row.split()
    FONT[parts[0]] = parts[1:]


class Picture:
    def __init__(self, w, h, color=(0, 0, 0)):
        self.w, self.h = w, h
        self.rows = [bytearray(bytes(color) * w) for _ in range(h)]

    def span(self, y, x0, x1, color):
        x0, x1 = max(0, int(x0)), min(self.w, int(x1))
        if x1 > x0 and 0 <= y < self.h:
            self.rows[y][x0 * 3:x1 * 3] = bytes(color) * (x1 - x0)

    def polygon(self, points, color):
        ys = [p[1] for p in points]
        for y in range(max(0, int(min(ys))), min(self.h, int(max(ys)) + 2)):
            xs, c = [], y + 0.5
            for (x0, y0), (x1, y1) in zip(points, points[1:] + points[:1]):
                if (y0 <= c) != (y1 <= c):
                    xs.append(x0 + (c - y0) * (x1 - x0) / (y1 - y0))
            xs.sort()
            for a, b in zip(xs[::2], xs[1::2]):
                self.span(y, a + 0.5, max(b + 0.5, a + 1.5), color)

    def line(self, a, b, color, width=1.0):
        dx, dy = b[0] - a[0], b[1] - a[1]
        n = math.hypot(dx, dy)
        if n > 6000:
            return
        if n < 0.01:
            dx, dy, n = 1, 0, 1
        w = max(width, 1.0) / 2
        px, py = -dy / n * w, dx / n * w
        if width < 1.6:                                       # a thin one, point by point
            for i in range(int(n) + 1):
                x, y = a[0] + dx * i / max(n, 1), a[1] + dy * i / max(n, 1)
                self.span(int(y), x, int(x) + 1, color)
            return
        self.polygon([(a[0] + px, a[1] + py), (b[0] + px, b[1] + py), (b[0] - px, b[1] - py), (a[0] - px, a[1] - py)],
                     color)

    def disc(self, c, r, color):
        for y in range(int(c[1] - r), int(c[1] + r) + 1):
            d = r * r - (y + 0.5 - c[1]) ** 2
            if d > 0:
                self.span(y, c[0] - math.sqrt(d) + 0.5, c[0] + math.sqrt(d) + 0.5, color)

    def text(self, x, y, text, color=(255, 255, 255), size=2):
        for letter in str(text).upper():
            for j, row in enumerate(FONT.get(letter, ["..."] * 5)):
                for i, dot in enumerate(row):
                    if dot == "#":
                        for k in range(size):
                            self.span(int(y) + j * size + k, x + i * size, x + i * size + size, color)
            x += 4 * size

    def paste(self, other, x, y):
        for j, row in enumerate(other.rows):
            self.rows[y + j][x * 3:(x + other.w) * 3] = row

    def save(self, path):
        raw = b"".join(b"\0" + bytes(r) for r in self.rows)
        def chunk(kind, data):
            return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
        with open(path, "wb") as f:
            f.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", self.w, self.h, 8, 2, 0, 0, 0)) +
                    chunk(b"IDAT", zlib.compress(raw, 6)) + chunk(b"IEND", b""))


def shade(color, by):
    return tuple(max(0, min(255, int(c * by))) for c in color)


RED, BLUE, YELLOW = (205, 52, 44), (48, 92, 190), (240, 200, 40)


def kit(who):
    return YELLOW if who == "Keeper" else BLUE if who.startswith("x") else RED


def _arc(cx, cz, r, a, b, n=14):
    return [(cx + r * math.cos(a + (b - a) * i / n), cz + r * math.sin(a + (b - a) * i / n)) for i in range(n + 1)]


def pitch_lines():
    lines = [[(-52.5, -34), (52.5, -34), (52.5, 34), (-52.5, 34), (-52.5, -34)], [(0, -34), (0, 34)],
             _arc(0, 0, 9.15, 0, 2 * math.pi, 28)]
    for s in (1, -1):
        lines += [[(s * 52.5, -20.16), (s * 36, -20.16), (s * 36, 20.16), (s * 52.5, 20.16)],
                  [(s * 52.5, -9.16), (s * 47, -9.16), (s * 47, 9.16), (s * 52.5, 9.16)],
                  [(s * x, z) for x, z in _arc(41.5, 0, 9.15, math.pi - 0.93, math.pi + 0.93)]]
    return lines


class Camera:
    """Draws one moment."""

    def __init__(self, view, w, h):
        self.view, self.w, self.h, self.p = view, w, h, Picture(w, h, (150, 190, 225))

    def project(self, points):
        """A polygon or line, cut off where it gets behind the camera."""
        local, out = [self.view.local(p) for p in points], []
        for i, p in enumerate(local):
            q = local[i - 1]
            if (p[2] > 0.15) != (q[2] > 0.15) and (i or len(points) > 2):
                u = (0.15 - q[2]) / (p[2] - q[2])
                out.append(tuple(a + (b - a) * u for a, b in zip(q, p)))
            if p[2] > 0.15:
                out.append(p)
        k = self.view.zoom * self.h / 2
        return [(self.w / 2 + x / z * k, self.h / 2 - y / z * k) for x, y, z in out]

    def fill(self, points, color):
        shape = self.project(points)
        if len(shape) > 2:
            self.p.polygon(shape, color)

    def stroke(self, points, color, thick):
        for a, b in zip(points, points[1:]):
            far = max((self.view.local(a)[2] + self.view.local(b)[2]) / 2, 0.3)
            s = self.project([a, b])
            if len(s) == 2:
                self.p.line(s[0], s[1], color, thick * self.view.zoom * self.h / 2 / far)

    def scene(self, run, t):
        for z, s in ((42, 1), (-42, -1)):                      # stands
            self.fill([(-75, 0, z), (75, 0, z), (75, 13, z + s * 16), (-75, 13, z + s * 16)], (92, 88, 104))
        for x, s in ((60, 1), (-60, -1)):
            self.fill([(x, 0, -45), (x, 0, 45), (x + s * 14, 12, 45), (x + s * 14, 12, -45)], (104, 98, 112))
        self.fill([(-62, 0, -44), (62, 0, -44), (62, 0, 44), (-62, 0, 44)], (84, 150, 74))
        for i in range(-6, 6):
            if i % 2:
                self.fill([(i * 8.75, 0, -34), (i * 8.75 + 8.75, 0, -34), (i * 8.75 + 8.75, 0, 34), (i * 8.75, 0, 34)],
                          (96, 165, 84))
        for line in pitch_lines():
            for (a, b), (c, d) in zip(line, line[1:]):         # in short pieces: their width follows the distance
                n = max(1, round(math.hypot(c - a, d - b) / 2))
                self.stroke([(a + (c - a) * i / n, 0, b + (d - b) * i / n) for i in range(n + 1)], (235, 240, 235), 0.12)
        things = []
        for x, z0, z1 in ((57.1, -38.6, 38.6),):
            things.append((max(self.view.local((x, 0, 0))[2], 60), lambda x=x, a=z0, b=z1: self.fill(
                [(x, 0, a), (x, 0, b), (x, .95, b), (x, .95, a)], (200, 196, 210))))
        things.append((self.view.local((53, 1, 0))[2], self.goal))
        for who, body in run.bodies.items():
            place, yaw, name, since = run.at(who, t)
            if who == "Ball":
                things.append((self.view.local(place)[2], lambda p=place: self.ball(p)))
            elif who in ROLES:
                things.append((self.view.local(place)[2],
                               lambda w=who, p=place, y=yaw, m=name, s=since: self.figure(w, p, y, m, s)))
        for _, draw in sorted(things, key=lambda x: -x[0]):
            draw()
        return self.p

    def goal(self):
        post = (250, 250, 250)
        for i in range(9):
            z = -3.66 + 7.32 * i / 8
            self.stroke([(52.5, 2.44, z), (53.3, 2.3, z), (54.4, 0, z)], (205, 212, 215), 0.015)
        for y in (0.5, 1.0, 1.5, 2.0):
            self.stroke([(54.4 - y * .48, y, -3.66), (54.4 - y * .48, y, 3.66)], (205, 212, 215), 0.015)
        for side in (-3.66, 3.66):
            self.stroke([(52.5, 0, side), (52.5, 2.44, side)], post, 0.12)
        self.stroke([(52.5, 2.44, -3.66), (52.5, 2.44, 3.66)], post, 0.12)

    def ball(self, place):
        self.shadow(place, 0.14)
        s = self.project([place])
        if s:
            r = max(1.6, 0.125 * self.view.zoom * self.h / 2 / max(self.view.local(place)[2], 0.3))
            self.p.disc(s[0], r + 0.8, (30, 30, 40))
            self.p.disc(s[0], r, (255, 255, 255))

    def shadow(self, place, r):
        self.fill([(place[0] + r * math.cos(a * 0.785), 0.01, place[2] + r * math.sin(a * 0.785)) for a in range(8)],
                  (62, 118, 56))

    def figure(self, who, place, yaw, name, since):
        self.shadow(place, 0.38)
        joints = {i: in_world(place, yaw, p) for i, p in motion(name or "Stand").pose(since).items()}
        shirt, skin = kit(who), (236, 188, 150)
        far = self.view.local(place)[2]
        if far < 0.4:
            return
        def limb(a, b, color, thick):
            self.stroke([joints[a], joints[b]], color, thick)
        for a, b, c, d in ((11, 12, 13, 14), (19, 20, 21, 22)):
            limb(a, b, (245, 245, 245), 0.17)
            limb(b, c, shade(shirt, 0.75), 0.12)
            limb(c, d, (30, 30, 36), 0.12)
        for a, b, c in ((8, 9, 10), (16, 17, 18)):
            limb(a, b, shade(shirt, 0.85), 0.12)
            limb(b, c, skin, 0.09)
        hips, chest = joints[1], joints[5]
        self.stroke([hips, chest], shirt, 0.36)
        limb(8, 16, shirt, 0.16)
        head = self.project([joints[6]])
        if head:
            r = 0.14 * self.view.zoom * self.h / 2 / far
            back = (joints[6][0] - 0.04 * math.sin(yaw), joints[6][1] + 0.08, joints[6][2] - 0.04 * math.cos(yaw))
            top = self.project([back])
            if top:
                self.p.disc(top[0], r * 1.05, (70, 48, 36))
            face = (joints[6][0] + 0.05 * math.sin(yaw), joints[6][1] + 0.04, joints[6][2] + 0.05 * math.cos(yaw))
            front = self.project([face])
            if front and (self.view.eye[0] - place[0]) * math.sin(yaw) + (self.view.eye[2] - place[2]) * math.cos(yaw) > 0:
                self.p.disc(front[0], r * 0.85, skin)


def strip(run, side, path, times=None, columns=4, w=480, h=270):
    end = run.over or 10
    if not times:
        count = 12
        times = sorted([0.3 + (end - 0.35) * i / (count - 1) for i in range(count)])
    rows = math.ceil(len(times) / columns)
    page = Picture(columns * (w + 4), rows * (h + 4), (20, 20, 24))
    for i, t in enumerate(times):
        view = run.view(side, t)
        if not view:
            continue
        p = Camera(view, w, h).scene(run, t)
        said = [s for when, s in run.said if when <= t]
        label = "%.2f" % t + ("  " + said[-1] if said else "")
        p.text(7, 7, label, (20, 20, 30))
        p.text(6, 6, label)
        page.paste(p, i % columns * (w + 4) + 2, i // columns * (h + 4) + 2)
    page.save(path)


def above(runs, path, scale=17):
    """The pitch from above: one run after another, side by side."""
    pages = []
    for run in runs:
        points = [log[0] for b in run.bodies.values() if b.name in ROLES or b.name == "Ball" for log in b.log[::10]]
        points = [p for p in points if p[1] > -1]
        x0 = max(-53, min(p[0] for p in points) - 4)
        z0, z1 = min(-9, min(p[2] for p in points) - 3), max(9, max(p[2] for p in points) + 3)
        w, h = int((56 - x0) * scale), int((z1 - z0) * scale)
        p = Picture(w, h, (92, 158, 80))
        def at(q):
            return ((q[0] - x0) * scale, (z1 - q[2]) * scale)
        for line in pitch_lines():
            for a, b in zip(line, line[1:]):
                p.line(at((a[0], 0, a[1])), at((b[0], 0, b[1])), (225, 235, 225), 2)
        p.line(at((52.5, 0, -3.66)), at((52.5, 0, 3.66)), (255, 255, 255), 6)
        for side, color in (("A", (40, 40, 60)), ("B", (130, 150, 120))):
            last = None
            for i in range(10, int(run.over / STEP), 8):
                eye = run.cameras[side][i]
                if eye and last and math.dist(eye, last) < 2:
                    p.line(at(last), at(eye), color, 1.6)
                elif eye and side == "A":
                    p.disc(at(eye), 6, color)
                    q = run.at("Focus", i * STEP)[0]
                    n = math.hypot(q[0] - eye[0], q[2] - eye[2]) or 1
                    p.line(at(eye), at((eye[0] + (q[0] - eye[0]) / n * 2.5, 0, eye[2] + (q[2] - eye[2]) / n * 2.5)),
                           color, 3)
                last = eye
        n = int(run.over / STEP)
        for who, body in run.bodies.items():
            if who not in ROLES:
                continue
            color = shade(kit(who), 0.9)
            for i in range(0, n - 6, 6):
                p.line(at(body.log[i][0]), at(body.log[i + 6][0]), color, 3)
            for i in range(0, n, 50):
                p.disc(at(body.log[i][0]), 4, color)
            p.disc(at(body.log[0][0]), 9, color)
            x, y = at(body.log[0][0])
            p.text(x + 11, y - 6, who, (20, 30, 20))
        ball = run.bodies["Ball"].log
        for i in range(0, n - 3, 3):
            p.line(at(ball[i][0]), at(ball[i + 3][0]), (255, 255, 255), 2)
        for i in range(0, n, 50):
            p.disc(at(ball[i][0]), 5, (255, 255, 255))
            x, y = at(ball[i][0])
            p.text(x - 3, y - 16, int(i * STEP), (255, 255, 255))
        p.text(8, 8, run.name(), (20, 30, 20), 3)
        pages.append(p)
    page = Picture(sum(p.w + 6 for p in pages), max(p.h for p in pages), (20, 20, 24))
    x = 0
    for p in pages:
        page.paste(p, x, 0)
        x += p.w + 6
    page.save(path)
