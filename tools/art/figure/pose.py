#!/usr/bin/env python3
"""Compose the figure from its pieces, rig.json, poses.json and looks.json.

  pose.py POSE [LOOK [OUT]]   writes OUT.svg and OUT.png (default: POSE-LOOK); LOOK may be a chain with costumes: female+Panda
  pose.py --sheet             writes sheet.png, all poses
  pose.py --far               redraws every left_* picture as its right_* picture one step darker
  pose.py --check             compares canvases with the rig, finds cut pictures, lists soles and hit points
"""
import colorsys, json, math, pathlib, re, subprocess, sys, zlib

GAME = pathlib.Path(__file__).resolve().parents[3] / "assets/Riruvudur"
FIGURE = GAME / "Animation/REF_Body"
PIECES = FIGURE  # where the pictures are looked up
RIG, POSES, LOOKS = (json.loads((FIGURE / f).read_text()) for f in ("rig.json", "poses.json", "looks.json"))
POSES["setup"] = {"root": [0, 0], "bones": {}}


def turned(x, y, degrees):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return x * c - y * s, x * s + y * c


def bones(pose):
    """World x, y (y up) and rotation (degrees, counter-clockwise) of every bone."""
    world = {None: (*pose["root"], 0)}
    for b in RIG["bones"]:
        px, py, pr = world[b["parent"]]
        x, y = turned(b["x"], b["y"], pr)
        world[b["name"]] = (px + x, py + y, pr + b["rotation"] + pose["bones"].get(b["name"], 0))
    return world


def tip(world, name):
    x, y, r = world[name]
    dx, dy = turned(next(b["length"] for b in RIG["bones"] if b["name"] == name), 0, r)
    return x + dx, y + dy


def clothes(pose, look):
    """Picture of every slot, back to front."""
    wear = {s["name"]: s["picture"] for s in RIG["slots"]}
    for part in look.split("+"):
        wear.update(LOOKS.get(part) or {"body_female_skirt": None} | {f.stem: str(f.with_suffix("")) for f in (GAME / "equips" / part).glob("*.svg")})
    if "face" in pose:
        wear["face"] += "_" + pose["face"]
    return {**wear, **pose.get("show", {})}


def piece(name, prefix):
    """viewBox and content of a picture, with classes and ids of its own."""
    text = (PIECES / (name + ".svg")).read_text()
    box, inner = re.search(r'<svg[^>]*viewBox="([^"]+)"[^>]*>(.*)</svg>', text, re.S).groups()
    inner = re.sub(r"<style>.*?</style>", lambda m: re.sub(r"\.([a-z][\w-]*)(?=\s*{)", rf".{prefix}\1", m[0]), inner, flags=re.S)
    inner = re.sub(r'(\bclass="|\bid="|url\(#|href="#)', rf"\g<1>{prefix}", inner)
    return [float(v) for v in box.split()], inner


def figure(pose, look="male", prefix="f"):
    """The figure as SVG, feet at the origin."""
    world, wear, out = bones(pose), clothes(pose, look), []
    for i, slot in enumerate(RIG["slots"]):
        name = wear[slot["name"]]
        if name:
            (x, y, w, h), inner = piece(name, f"{prefix}-{i}-")
            bx, by, br = world[slot["bone"]]
            dx, dy = turned(slot["x"], slot["y"], br)
            out.append(f'<g id="{prefix}-{slot["name"]}" transform="translate({bx + dx:.2f},{-by - dy:.2f}) rotate({-br - slot["rotation"]:.2f})">'
                       f'<svg x="{-w / 2}" y="{-h / 2}" width="{w}" height="{h}" viewBox="{x} {y} {w} {h}">{inner}</svg></g>')
    return "\n".join(out)


def document(width, height, body):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">\n{body}\n</svg>\n'


def png(svg, out, zoom=1):
    return subprocess.run(["rsvg-convert", "-z", str(zoom), *(["-o", str(out)] if out else [])], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout


def sheet():
    cells = [(p, "male") for p in POSES if p != "setup"]
    cells += [(p, "female") for p in ("stance", "high_contact", "low_contact", "win")] + [("stand", "storm"), ("smash_contact", "female+storm")]
    columns, width, height, ground, body = 6, 320, 420, 370, []
    for i, (name, look) in enumerate(cells):
        world = bones(POSES[name])
        reach = [x for x, _, _ in world.values()] + [tip(world, "racket")[0]]
        middle = round(width / 2 - .3 * (min(reach) + max(reach)))
        caption = name if look == "male" else f"{name} / {look}"
        body.append(f'<svg x="{i % columns * width}" y="{i // columns * height}" width="{width}" height="{height}">'
                    f'<rect width="{width}" height="{height}" fill="{"#BFE6FF" if (i + i // columns) % 2 else "#CDEBFF"}"/>'
                    f'<rect y="{ground - 14}" width="{width}" height="64" fill="#35B66B"/><rect y="{ground - 14}" width="{width}" height="4" fill="#FFFFFF"/>'
                    f'<ellipse cx="{middle + .6 * world["pelvis"][0]}" cy="{ground + 1}" rx="52" ry="8" fill="#1B2440" opacity=".25"/>'
                    f'<g transform="translate({middle},{ground}) scale(.6)">{figure(POSES[name], look, f"c{i}")}</g>'
                    f'<text x="10" y="{height - 12}" font-family="League Spartan" font-weight="700" font-size="18" fill="#FFFFFF" stroke="#1B2440" stroke-width="3" paint-order="stroke">{caption}</text></svg>')
    png(document(columns * width, -(-len(cells) // columns) * height, "\n".join(body)), "sheet.png")


def far():
    def darker(m):
        r, g, b = (int(m[1][i:i + 2], 16) / 255 for i in (0, 2, 4))
        h, s, v = colorsys.rgb_to_hsv(r, g, b)
        if m[1] == "1B2440":
            return m[0]
        rgb = (r * .87, g * .89, b * .94) if s < .15 else colorsys.hsv_to_rgb(h, min(1, s * 1.15), v * .9)
        return "#" + "".join(f"{round(c * 255):02X}" for c in rgb)
    for f in FIGURE.rglob("right_*.svg"):
        text = re.sub("#([0-9A-F]{6})", darker, f.read_text().replace("right_", "left_").replace("near ", "far "))
        f.with_name(f.name.replace("right_", "left_")).write_text(text)


def cut(name):
    """True when the picture touches the edge of its canvas."""
    data, rows, last = png((FIGURE / (name + ".svg")).read_text(), None), [], None
    w, h = (int.from_bytes(data[i:i + 4], "big") for i in (16, 20))
    at, raw = 8, b""
    while at < len(data):
        size = int.from_bytes(data[at:at + 4], "big")
        raw += data[at + 8:at + 8 + size] if data[at + 4:at + 8] == b"IDAT" else b""
        at += size + 12
    raw = zlib.decompress(raw)
    for r in range(h):
        kind, line = raw[r * (4 * w + 1)], bytearray(raw[r * (4 * w + 1) + 1:(r + 1) * (4 * w + 1)])
        for i in range(4 * w):
            a, b, c = line[i - 4] if i > 3 else 0, last[i] if last else 0, last[i - 4] if last and i > 3 else 0
            p = min((a, b, c), key=lambda v: abs(a + b - c - v))
            line[i] = line[i] + (0, a, b, (a + b) // 2, p)[kind] & 255
        rows.append(line[3::4])
        last = line
    return any(rows[0] + rows[-1]) or any(r[0] or r[-1] for r in rows)


def check():
    for look in LOOKS:
        for slot in RIG["slots"]:
            name = LOOKS[look].get(slot["name"], slot["picture"])
            if name:
                (x, y, w, h), _ = piece(name, "")
                cx, cy = turned(x + w / 2, -y - h / 2, slot["rotation"])
                if max(abs(w - slot["width"]), abs(h - slot["height"]), abs(cx - slot["x"]), abs(cy - slot["y"])) > .01:
                    print(f"{name}: canvas differs from slot {slot['name']}")
    for f in sorted(FIGURE.rglob("*.svg")):
        name = str(f.relative_to(FIGURE))[:-4]
        if cut(name):
            print(f"{name}: touches the edge of its canvas")
    for name, pose in POSES.items():
        world = bones(pose)
        soles = [min(world[f][1] + turned(x, -29, world[f][2])[1] for x in (-24, 48)) for f in ("right_foot", "left_foot")]
        print(f"{name:15} soles near %4.0f far %4.0f   strings %4.0f %4.0f" % (*soles, *tip(world, "racket")))


if __name__ == "__main__":
    args = sys.argv[1:]
    if not args or args[0] in ("-h", "--help"):
        print(__doc__)
    elif args[0] in ("--sheet", "--far", "--check"):
        {"--sheet": sheet, "--far": far, "--check": check}[args[0]]()
    else:
        look = args[1] if len(args) > 1 else "male"
        out = args[2] if len(args) > 2 else f"{args[0]}-{look}"
        svg = document(640, 680, f'<g transform="translate(300,640)">\n{figure(POSES[args[0]], look)}\n</g>')
        pathlib.Path(out + ".svg").write_text(svg)
        png(svg, out + ".png")
