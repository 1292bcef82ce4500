"""Shared by the drawing scripts of this folder: colours, small shapes, and save(), which writes one picture."""
import math
import pathlib
import re

HERE = pathlib.Path(__file__).resolve().parent
ASSETS = pathlib.Path(__file__).resolve().parents[3] / "assets"
PALETTE = dict(re.findall(r"^\.([\w-]+)(\{.*\})$", (HERE.parent / "palette.css").read_text(), re.M))


def grey(rule):
    """A CSS rule with its colours turned grey, for locked pictures."""
    def one(match):
        r, g, b = (int(match[1][i:i + 2], 16) for i in (0, 2, 4))
        light = (.30 * r + .59 * g + .11 * b) / 255
        if light < .17:
            return "#4A556E"                                    # outlines
        mix = [a + (b - a) * light ** 1.7 for a, b in zip((104, 118, 141), (240, 244, 249))]
        return "#" + "".join(f"{round(v):02X}" for v in mix)
    return re.sub(r"#([0-9A-Fa-f]{6})", one, rule)


def tidy(body):
    """Indents by nesting, so that drawings can be put into one another."""
    out, depth = [], 1
    for line in filter(None, map(str.strip, body.splitlines())):
        opened, closed = len(re.findall(r"<[a-zA-Z][^>]*[^/>]>", line)), line.count("</")
        out.append("  " * (depth - (line.startswith("</"))) + line)
        depth += opened - closed
    return "\n".join(out)


def unique(body):
    """Removes repeated ids, which come from drawings used twice in a picture."""
    seen = set()

    def one(match):
        first = match[1] not in seen
        seen.add(match[1])
        return match[0] if first else ""
    return re.sub(r' id="([^"]*)"', one, body)


def save(path, width, height, body, view=None, nine=None, locked=False):
    """Writes path.svg; view is the viewBox if it differs from the size, nine the insets for stretching."""
    used = {c for names in re.findall(r'class="([^"]*)"', body) for c in names.split()}
    unknown = used - set(PALETTE)
    assert not unknown, f"{path}: unknown colours {unknown}"
    rules = ""
    for name, rule in PALETTE.items():
        if name in used:
            rules += f"\n    .{name}{grey(rule) if locked and not name.startswith('key-') else rule}"
    slices = f' data-slice="{nine}"' if nine else ""
    target = ASSETS / f"{path}.svg"
    target.parent.mkdir(parents=True, exist_ok=True)
    target.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{width:g}" height="{height:g}" '
                      f'viewBox="{view or f"0 0 {width:g} {height:g}"}"{slices}>\n'
                      f"  <style>{rules}\n  </style>\n{tidy(unique(body))}\n</svg>\n")


def n(value):
    return f"{round(value, 1):g}"


def ring(cx, cy, radii, count, turn=-90):
    """Points around a centre; the radii take turns."""
    return [(cx + r * math.cos(a), cy + r * math.sin(a))
            for i in range(count)
            for r, a in [(radii[i % len(radii)], math.radians(turn + 360 * i / count))]]


def polygon(points):
    return "M" + " L".join(f"{n(x)} {n(y)}" for x, y in points) + " Z"


def star(cx, cy, r, inner=.5, tips=5, turn=-90):
    return polygon(ring(cx, cy, (r, r * inner), tips * 2, turn))


def rays(cx, cy, r, count, part=.5, turn=0):
    """Light rays as one path."""
    out = []
    for i in range(count):
        a, b = (math.radians(turn + 360 * (i + s) / count) for s in (0, part))
        out.append(polygon([(cx, cy), (cx + r * math.cos(a), cy + r * math.sin(a)), (cx + r * math.cos(b), cy + r * math.sin(b))]))
    return " ".join(out)


def sparkle(cx, cy, r):
    """A four-pointed glint."""
    k = r * .27
    return (f"M{n(cx)} {n(cy - r)} Q{n(cx + k)} {n(cy - k)} {n(cx + r)} {n(cy)} Q{n(cx + k)} {n(cy + k)} {n(cx)} {n(cy + r)} "
            f"Q{n(cx - k)} {n(cy + k)} {n(cx - r)} {n(cy)} Q{n(cx - k)} {n(cy - k)} {n(cx)} {n(cy - r)} Z")


def icon(name):
    """The drawing of icons/name.svg, 96 x 96, to be placed in another picture."""
    text = (HERE / "icons" / f"{name}.svg").read_text()
    return re.search(r"</style>\n(.*)</svg>", text, re.S)[1].rstrip()
