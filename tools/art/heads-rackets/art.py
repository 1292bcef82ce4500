"""Shared by the drawing scripts: colours, line classes, the file writer."""
import math, pathlib, re, subprocess, zlib

ASSETS = pathlib.Path(__file__).resolve().parents[3] / "assets"
INK = "#1B2440"

# tone: base, -dark for form shadow, -light for highlights
TONES = {
    "ink": (INK, INK, "#38466E"), "white": ("#FFFFFF", "#CFD8EA", "#FFFFFF"), "cream": ("#FFF7E6", "#EAD7AE", "#FFFFFF"),
    "gold": ("#FFC93C", "#EE9A1C", "#FFF0B8"), "orange": ("#FF8A1F", "#DB5F0C", "#FFC27A"), "red": ("#E5484D", "#B52C3A", "#FF9A94"),
    "blue": ("#3FA9F5", "#1F7CCB", "#A6DDFF"), "navy": ("#2F4FA8", "#223B85", "#5B7BD0"), "teal": ("#17B8A6", "#0E8C84", "#A8F3E6"),
    "green": ("#35B66B", "#1F8A4D", "#8FE6AC"), "lime": ("#B7E33C", "#7FB01E", "#E6F8A0"), "purple": ("#A05CE6", "#7438B8", "#D6B0FD"),
    "violet": ("#6A4FD0", "#4E37A6", "#A08CF0"), "pink": ("#FF7DB4", "#DE4E8E", "#FFC3DD"), "silver": ("#C3CDD9", "#8593A8", "#F4F8FC"),
    "bamboo": ("#A5CC4E", "#6F9C2C", "#E0F4A6"), "coal": ("#3C4766", "#28304C", "#6F7FA8"), "wood": ("#E9A457", "#BC7432", "#FFD59C"), "brown": ("#A4572C", "#7C3D1E", "#D68549"),
    "shark": ("#5E8FBF", "#41699A", "#A3CBEA"), "diamond": ("#4FD8E8", "#22A6C6", "#C9FAFF"), "skin": ("#FFD2AC", "#F3AA82", "#FFE6D0"),
    "skin-brown": ("#DDA06C", "#BE7A4A", "#EBC096"), "skin-black": ("#A06A4A", "#7C4A33", "#BE8B6B"),
    "hair-black": ("#2F3656", "#232943", "#5D699C"), "hair-orange": ("#E2702B", "#B34E1B", "#FFA765"), "hair-yellow": ("#FFCB45", "#DE9626", "#FFEC9E"),
}
COLOURS = {name + end: tone for name, tones in TONES.items() for end, tone in zip(("", "-dark", "-light"), tones)}


def rule(name, line, thin):
    """The CSS rule of a class: line, thin = ink outlines; rim = ink behind a group; line-<colour> = stroke whose width the element names; <colour> = fill."""
    if name in ("line", "thin"):
        return f".{name}{{fill:none;stroke:{INK};stroke-width:{line if name == 'line' else thin};stroke-linecap:round;stroke-linejoin:round}}"
    if name == "rim":
        return f".rim{{fill:{INK};stroke:{INK};stroke-width:{1.8 * thin:.1f}}}"
    if name.startswith("line-"):
        return f".{name}{{fill:none;stroke:{COLOURS[name[5:]]};stroke-linecap:round;stroke-linejoin:round}}"
    return f".{name}{{fill:{COLOURS[name]}}}"


def document(box, note, body, line, thin):
    """The text of a picture; only the classes in use enter its style."""
    x, y, w, h = box
    used = sorted(set(re.findall(r'class="([\w-]+)"', body)))
    style = "\n".join("    " + rule(c, line, thin) for c in used)
    body = "\n".join("  " + row for row in body.strip("\n").split("\n") if row.strip())
    return (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x} {y} {w} {h}" width="{w}" height="{h}">\n'
            f'  <!-- {note} -->\n  <style>\n{style}\n  </style>\n{body}\n</svg>\n')


def save(path, box, note, body, line=5, thin=3.5):
    path = ASSETS / path
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(document(box, note, body, line, thin))


def save_png(path, box, body, line=5, thin=3.5, size=128):
    """For a picture that the game loads from the net."""
    subprocess.run(["rsvg-convert", "-w", str(size), "-o", ASSETS / path], input=document(box, "", body, line, thin).encode(), check=True)


def save_card(path, note, draw, turn=0, size=128, edge=3, line=5):
    """Write a square card picture: what draw(outline width) returns, turned by so many degrees, fills it; outlines end as wide as line."""
    pen, place = line, "scale(1)"
    for _ in range(2):
        body = f'<g transform="%s rotate({turn})">\n{draw(pen)}\n</g>'
        left, top, right, bottom, _, _ = bounds(document((-200, -200, 400, 400), "", body % "scale(1)", pen, .7 * pen))
        scale = min(1.3, (size - 2 * edge) / max(right - left, bottom - top))
        x, y = (size / 2 - scale * ((a + b) / 2 - 200) for a, b in ((left, right), (top, bottom)))
        place, pen, last = f"translate({x:.1f} {y:.1f}) scale({scale:.3f})", round(line / scale, 1), pen
    save(path, (0, 0, size, size), note, body % place, last, round(.7 * last, 1))


def form(name, d, tone, shade="", line="line"):
    """A filled shape with its shading cut to the outline."""
    inner = f'\n  <g clip-path="url(#in-{name})">{shade}</g>' if shade else ""
    clip = f'<clipPath id="in-{name}"><use href="#{name}"/></clipPath>' if shade else ""
    return (f'<g>\n  <defs><path id="{name}" d="{d}"/>{clip}</defs>\n  <use href="#{name}" class="{tone}"/>{inner}\n'
            f'  <use href="#{name}" class="{line}"/>\n</g>\n')


def p(tone, d, **more):
    """One path; p("line-gold", d, stroke_width=3)."""
    return f'<path class="{tone}" d="{d}"' + "".join(f' {k.replace("_", "-")}="{v}"' for k, v in more.items()) + "/>"


def oval(cx, cy, rx, ry):
    return f"M{cx - rx:g},{cy:g} A{rx:g},{ry:g} 0 1 1 {cx + rx:g},{cy:g} A{rx:g},{ry:g} 0 1 1 {cx - rx:g},{cy:g} Z"


def star(cx, cy, outer, inner, points=5, turn=-90):
    at = [(r, math.radians(turn + i * 180 / points)) for i, r in enumerate((outer, inner) * points)]
    return "M" + " L".join(f"{cx + r * math.cos(a):.1f},{cy + r * math.sin(a):.1f}" for r, a in at) + " Z"


def mirrored(inner):
    return f'<g transform="scale(-1 1)">\n{inner}\n</g>\n'


def bounds(svg, zoom=1):
    """Left, top, right, bottom of what is drawn, in pixels from the canvas corner, and the canvas size."""
    data, at, raw, last, rows = subprocess.run(["rsvg-convert", "-z", str(zoom)], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout, 8, b"", None, []
    w, h = (int.from_bytes(data[i:i + 4], "big") for i in (16, 20))
    if data[25] != 6:  # no transparency at all
        return 0, 0, w, h, w, h
    while at < len(data):
        size = int.from_bytes(data[at:at + 4], "big")
        raw += data[at + 8:at + 8 + size] if data[at + 4:at + 8] == b"IDAT" else b""
        at += size + 12
    raw = zlib.decompress(raw)
    for r in range(h):
        kind, line = raw[r * (4 * w + 1)], bytearray(raw[r * (4 * w + 1) + 1:(r + 1) * (4 * w + 1)])
        for i in range(4 * w):
            a, b, c = line[i - 4] if i > 3 else 0, last[i] if last else 0, last[i - 4] if last and i > 3 else 0
            line[i] = line[i] + (0, a, b, (a + b) // 2, min((a, b, c), key=lambda v: abs(a + b - c - v)))[kind] & 255
        rows.append([x for x in range(w) if line[4 * x + 3] > 12])
        last = line
    full = [y for y, row in enumerate(rows) if row]
    return min(min(rows[y]) for y in full), full[0], max(max(rows[y]) for y in full) + 1, full[-1] + 1, w, h

