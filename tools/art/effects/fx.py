"""Tools of the effect scripts: colours, shapes, timing and the writer of numbered SVG frames.

An effect script imports this file and calls animate(). Shapes are returned as SVG text; 0,0 is the picture's anchor, y down.
"""
import math
import random
import re
from pathlib import Path

ASSETS = Path(__file__).resolve().parents[3] / 'assets'

COLOURS = {
    'white': '#FFFFFF', 'cream': '#FFF7E6', 'dark': '#1B2440',
    'gold': '#FFC93C', 'gold-shade': '#EE9A1C', 'gold-light': '#FFE98F',
    'orange': '#FF8A1F', 'orange-shade': '#DB5F0C', 'orange-light': '#FFB45C',
    'red': '#E5484D', 'red-shade': '#B52C3A', 'red-light': '#FF8C88',
    'blue': '#3FA9F5', 'blue-shade': '#1F7CCB', 'blue-light': '#8BD2FF',
    'aqua': '#4FD8E8', 'aqua-shade': '#22A6C6', 'aqua-light': '#B9F6FC',
    'green': '#35B66B', 'green-shade': '#1F8A4D', 'green-light': '#7FDFA0',
    'purple': '#A05CE6', 'purple-shade': '#7438B8', 'purple-light': '#CFA2FC', 'lilac': '#EBDDFF',
    'pink': '#FF7FC4', 'pink-light': '#FFC2E4',
    'smoke': '#EADFD0', 'smoke-shade': '#C9B8A6',
}


# ---- timing: t runs from 0 (first frame) to 1 (last frame) ----

def key(t, *points):
    """Value at time t of a curve through (time, value) points, easing between them."""
    before = points[0]
    for point in points:
        if t <= point[0]:
            span = point[0] - before[0]
            s = (t - before[0]) / span if span > 0 else 1
            s = s * s * (3 - 2 * s)
            return before[1] + (point[1] - before[1]) * s
        before = point
    return before[1]


def out(t):
    """Fast start, soft end; t is clamped to 0 … 1."""
    t = min(max(t, 0), 1)
    return 1 - (1 - t) ** 3


def part(t, start, end):
    """The share of the time from start to end that has passed at t, 0 … 1."""
    return min(max((t - start) / (end - start), 0), 1)


# ---- shapes ----

def polar(angle, radius, x=0, y=0):
    """Point at an angle in degrees (0 right, 90 down)."""
    a = math.radians(angle)
    return x + radius * math.cos(a), y + radius * math.sin(a)


def number(value):
    text = f'{value:.1f}'
    return '0' if text in ('-0.0', '0.0') else text.removesuffix('.0')


def path(points):
    """Closed polygon as path data."""
    return 'M' + ' L'.join(f'{number(x)},{number(y)}' for x, y in points) + 'Z'


def smooth(points):
    """Closed soft curve through the points as path data."""
    n, data = len(points), f'M{number(points[0][0])},{number(points[0][1])}'
    for i in range(n):
        p0, p1, p2, p3 = (points[(i + k) % n] for k in (-1, 0, 1, 2))
        c1 = (p1[0] + (p2[0] - p0[0]) / 6, p1[1] + (p2[1] - p0[1]) / 6)
        c2 = (p2[0] - (p3[0] - p1[0]) / 6, p2[1] - (p3[1] - p1[1]) / 6)
        data += ' C' + ' '.join(f'{number(x)},{number(y)}' for x, y in (c1, c2, p2))
    return data + 'Z'


def shape(css, data, line=None, **more):
    """A path with the given classes, from path data or corners; `line` makes its outline thinner, more attributes go by name."""
    if not isinstance(data, str):
        data = path(data)
    if line is not None:
        more['style'] = f'stroke-width:{number(line)}'
    extra = ''.join(f' {name.replace("_", "-")}="{number(value) if isinstance(value, float) else value}"' for name, value in more.items())
    return f'<path class="{css}" d="{data}"{extra}/>'


def group(name, *parts, **more):
    """A named group; empty when it holds nothing."""
    inside = '\n    '.join(p for p in parts if p)
    if not inside:
        return ''
    extra = ''.join(f' {key_.replace("_", "-")}="{value}"' for key_, value in more.items())
    return f'<g id="{name}"{extra}>\n    {inside}\n  </g>'


def disc(css, x, y, r, **more):
    if r < 0.4:
        return ''
    extra = ''.join(f' {name.replace("_", "-")}="{value}"' for name, value in more.items())
    return f'<circle class="{css}" cx="{number(x)}" cy="{number(y)}" r="{number(r)}"{extra}/>'


def inset(points, depth):
    """The corners of the same polygon, every side moved inwards by depth."""
    n = len(points)
    area = sum(points[i - 1][0] * points[i][1] - points[i][0] * points[i - 1][1] for i in range(n))
    depth, result = (depth if area > 0 else -depth), []
    for i in range(n):
        (ax, ay), (bx, by), (cx, cy) = points[i - 1], points[i], points[(i + 1) % n]
        ux, uy, vx, vy = bx - ax, by - ay, cx - bx, cy - by
        ul, vl = math.hypot(ux, uy) or 1, math.hypot(vx, vy) or 1
        ux, uy, vx, vy = ux / ul, uy / ul, vx / vl, vy / vl
        turn = ux * vy - uy * vx
        if abs(turn) < .02:
            result.append((bx - uy * depth, by + ux * depth))
        else:
            result.append((bx + (vx - ux) * depth / turn, by + (vy - uy) * depth / turn))
    return result


def joined(name, css, *data):
    """Several shapes drawn as one body with one common outline."""
    return group(name, *(shape('rim ' + css, d) for d in data if d), *(shape(css, d) for d in data if d))


def dot(x, y, r):
    """Path data of a disc."""
    return ring(x, y, r, 0)


def horn(x, y, width, height, lean):
    """Path data of a curved horn standing on x, y; its tip leans to the side by `lean`."""
    w = width / 2
    return (f'M{number(x - w)},{number(y)} Q{number(x - w * .9 + lean * .1)},{number(y - height * .6)} {number(x + lean)},{number(y - height)} '
            f'Q{number(x + w * .9 + lean * .35)},{number(y - height * .5)} {number(x + w)},{number(y)}Z')


def drop(x, y, r, direction):
    """Path data of a drop flying in this direction, in degrees, its tail behind it."""
    tail, a, b = polar(direction + 180, r * 2.3, x, y), polar(direction + 112, r, x, y), polar(direction - 112, r, x, y)
    return (f'M{number(tail[0])},{number(tail[1])} L{number(b[0])},{number(b[1])} '
            f'A{number(r)},{number(r)} 0 1 1 {number(a[0])},{number(a[1])}Z')


def burst(spikes, outer, inner, turn=0, uneven=0.2, seed=1, x=0, y=0):
    """Corners of a spiky flash whose spikes differ in length by the share `uneven`."""
    dice, points = random.Random(seed), []
    for i in range(spikes):
        step = 360 / spikes
        long = outer * (1 - uneven * dice.random())
        points.append(polar(turn + i * step + dice.uniform(-.16, .16) * step, long, x, y))
        points.append(polar(turn + (i + .5) * step, inner * (1 - uneven / 2 * dice.random()), x, y))
    return points


def sparkle(x, y, r, thin=0.16):
    """Path data of a four-pointed star with hollow sides."""
    k = r * thin
    return (f'M{number(x)},{number(y - r)} Q{number(x + k)},{number(y - k)} {number(x + r)},{number(y)} '
            f'Q{number(x + k)},{number(y + k)} {number(x)},{number(y + r)} '
            f'Q{number(x - k)},{number(y + k)} {number(x - r)},{number(y)} '
            f'Q{number(x - k)},{number(y - k)} {number(x)},{number(y - r)}Z')


def star(x, y, r, turn=-90):
    """Path data of a plump five-pointed star."""
    return path([polar(turn + 36 * i, r if i % 2 == 0 else r * .52, x, y) for i in range(10)])


def ring(x, y, outer, inner):
    """Path data of a flat ring (needs the class hole, for its even-odd filling)."""
    def circle(r):
        return (f'M{number(x - r)},{number(y)} A{number(r)},{number(r)} 0 1 1 {number(x + r)},{number(y)} '
                f'A{number(r)},{number(r)} 0 1 1 {number(x - r)},{number(y)}Z')
    return circle(outer) + (' ' + circle(inner) if inner > 0.5 else '')


def moon(x, y, r, bite, angle):
    """Path data of a disc out of which a round piece is bitten on the side `angle`; bite from 0 (nothing) to 1 (all)."""
    if bite <= 0.02:
        return ring(x, y, r, 0)
    hole, gap = r * .92, r * 1.92 * (1 - bite) + r * .08
    along = (gap * gap + r * r - hole * hole) / (2 * gap)
    if abs(along) >= r:
        return ''
    half = math.degrees(math.acos(along / r))
    (x1, y1), (x2, y2) = polar(angle + half, r, x, y), polar(angle - half, r, x, y)
    inner = 1 if gap < along else 0
    return (f'M{number(x1)},{number(y1)} A{number(r)},{number(r)} 0 {1 if half < 90 else 0} 1 {number(x2)},{number(y2)} '
            f'A{number(hole)},{number(hole)} 0 {inner} 0 {number(x1)},{number(y1)}Z')


def streak(angle, near, far, width, x=0, y=0):
    """Path data of a speed streak: pointed at `near`, widest and round at `far` from the centre."""
    length = far - near
    (x0, y0), (x1, y1) = polar(angle, near, x, y), polar(angle, far - width / 2, x, y)
    nx, ny = polar(angle + 90, width / 2)
    (mx, my) = polar(angle, near + length * .45, x, y)
    r = width / 2
    return (f'M{number(x0)},{number(y0)} Q{number(mx + nx * .6)},{number(my + ny * .6)} {number(x1 + nx)},{number(y1 + ny)} '
            f'A{number(r)},{number(r)} 0 0 0 {number(x1 - nx)},{number(y1 - ny)} '
            f'Q{number(mx - nx * .6)},{number(my - ny * .6)} {number(x0)},{number(y0)}Z')


def jag(points, widths):
    """Corners of a band with sharp elbows that runs through the points and has the given width at each."""
    sides, n = ([], []), len(points)
    for i, (x, y) in enumerate(points):
        (ax, ay), (cx, cy) = points[max(i - 1, 0)], points[min(i + 1, n - 1)]
        ul, vl = math.hypot(x - ax, y - ay), math.hypot(cx - x, cy - y)
        u = ((x - ax) / ul, (y - ay) / ul) if ul else ((cx - x) / vl, (cy - y) / vl)
        v = ((cx - x) / vl, (cy - y) / vl) if vl else u
        turn = u[0] * v[1] - u[1] * v[0]
        for side, half in zip(sides, (widths[i] / 2, -widths[i] / 2)):
            if abs(turn) < .02:
                side.append((x - u[1] * half, y + u[0] * half))
            else:
                side.append((x + (v[0] - u[0]) * half / turn, y + (v[1] - u[1]) * half / turn))
    return sides[0] + sides[1][::-1]


def spark_bolt(x, y, long, width, turn=0.0, flip=False):
    """Corners of a short lightning bolt with its middle at x, y and its tip in the direction `turn`; long is half its length."""
    c, s, result = math.cos(math.radians(turn)), math.sin(math.radians(turn)), []
    for along, across in ((-1, .02), (.1, -.54), (.1, -.04), (1, .02), (-.2, .54), (-.2, .04)):
        px, py = along * long, across * width * (-1 if flip else 1)
        result.append((x + px * c - py * s, y + px * s + py * c))
    return result


# ---- writing ----

STYLES = {
    'ink': 'stroke:#1B2440; stroke-width:{ink}; stroke-linejoin:round; stroke-linecap:round',
    'rim': 'stroke:#1B2440; stroke-width:{rim}; stroke-linejoin:round',
    'hole': 'fill-rule:evenodd',
}


def animate(pattern, first, count, size, draw, anchor=(.5, .5), ink=3, loop=False):
    """Writes `count` frames. draw(i, t) returns the parts of frame i; t goes from 0 to 1 (a loop stops one step before 1)."""
    width, height = size
    left, top = -width * anchor[0], -height * anchor[1]
    for i in range(count):
        parts = draw(i, i / (count if loop else count - 1))
        body = '\n  '.join(p for p in parts if p)
        used = {name for css in re.findall(r'class="([^"]+)"', body) for name in css.split()}
        rules = [f'.{name} {{ fill:{COLOURS[name]} }}' for name in COLOURS if name in used]
        rules += [f'.{name} {{ {STYLES[name].format(ink=ink, rim=ink * 2)} }}' for name in STYLES if name in used]
        target = ASSETS / (pattern % (first + i))
        target.parent.mkdir(parents=True, exist_ok=True)
        target.write_text(
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" '
            f'viewBox="{number(left)} {number(top)} {width} {height}">\n'
            f'  <style>{" ".join(rules)}</style>\n  {body}\n</svg>\n', encoding='utf-8')
    print(f'{pattern}: {count} frames')
