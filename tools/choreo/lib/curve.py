"""How a path is run: a smooth curve through its points, and every piece between two points takes the same time."""
import math

TURN = 1 - math.exp(-3 * 0.02 / 0.25)        # the share by which somebody turns to his way in each step, with m_LookTime 0.25


def at(points, share):
    n = len(points) - 1
    if n < 1:
        return points[0]
    share = min(1, max(0, share)) * n
    i = min(int(share), n - 1)
    t = share - i
    p1, p2 = points[i], points[i + 1]
    p0 = points[i - 1] if i else tuple(2 * a - b for a, b in zip(p1, p2))
    p3 = points[i + 2] if i + 2 <= n else tuple(2 * b - a for a, b in zip(p1, p2))
    t2, t3 = t * t, t * t * t
    return tuple(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3)
                 for a, b, c, d in zip(p0, p1, p2, p3))


def length(points):
    """What `speed` refers to: the curve measured in 20 steps a piece."""
    n = (len(points) - 1) * 20
    total, last = 0, points[0]
    for i in range(1, n + 1):
        p = at(points, i / n)
        total += sum((a - b) ** 2 for a, b in zip(p, last)) ** 0.5
        last = p
    return total
