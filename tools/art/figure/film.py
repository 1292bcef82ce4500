#!/usr/bin/env python3
"""Play, show and check clips.

  film.py strip CLIP [EVERY [LOOK]]   CLIP.png: every few frames side by side; the wide cell of the figure shows the paths of its parts
  film.py gif CLIP [LOOK]             CLIP.gif as the game plays it, on a floor with marks
  film.py check                       feet, loops and racket speed of every clip; ! marks a fault

CLIP is a name of clips.json or of an emote.
"""
import json, math, pathlib, re, subprocess, sys, tempfile

import pose
from pose import FIGURE, GAME, document, png, turned

EMOTES = GAME / "Expression"

EASE = {"linear": lambda t: t, "in": lambda t: t * t, "out": lambda t: t * (2 - t), "inOut": lambda t: t * t * (3 - 2 * t), "step": lambda t: 0}
SOLE = ((-25, -22), (-18, -30), (46, -30), (54, -24))
SKY, FLOOR = ("#BFE6FF", "#CDEBFF"), 40


def load(folder, name):
    return json.loads((folder / name).read_text())


def keyed(keys, frame):
    """Rotation, x and y at a frame; keys are [frame, rotation, ease] or [frame, rotation, x, y, ease]."""
    if not keys:
        return 0, 0, 0
    i = max((n for n, k in enumerate(keys) if k[0] <= frame), default=0)
    a, b = keys[i], keys[min(i + 1, len(keys) - 1)]
    t = EASE[a[-1]](min(max((frame - a[0]) / max(b[0] - a[0], 1), 0), 1))
    v = [p + (q - p) * t for p, q in zip(a[1:-1], b[1:-1])]
    return v if len(v) == 3 else (v[0], 0, 0)


def jump(clip, frame):
    """How high the game carries a jump smash: it takes off after 5 frames and lands after 42."""
    return sum(11.5 - .65 * k for k in range(frame - 5)) / .6 if clip.get("kind") == 16 and frame < 42 else 0


class Film:
    """A rig with its pictures and clips: the figure in a look, or an emote by its folder."""

    def __init__(self, look="male", emote=None):
        self.emote, folder = emote, EMOTES / emote if emote else FIGURE
        self.rig, self.pieces = load(folder, "rig.json"), folder
        self.clips = {c["name"]: c for c in load(folder, "clips.json")["clips"]}
        self.wear = {s["name"]: s["picture"] for s in self.rig["slots"]}
        for part in [] if emote else look.split("+"):
            self.wear.update(pose.LOOKS[part])
        self.used = {}

    def world(self, clip, frame):
        """x, y and rotation of every bone."""
        out = {None: (0, jump(clip, frame), 0)}
        for b in self.rig["bones"]:
            px, py, pr = out[b["parent"]]
            r, dx, dy = keyed(clip["bones"].get(b["name"]), frame)
            x, y = turned(b["x"] + dx, b["y"] + dy, pr)
            out[b["name"]] = (px + x, py + y, pr + b["rotation"] + r)
        return out

    def picture(self, slot, clip, frame):
        """Name and alpha of a slot's picture; a look with a face of its own shows the mood of that face."""
        name, alpha, keys = self.wear[slot], 1, clip["slots"].get(slot, [])
        for i, (start, swap, a, ease) in enumerate(keys):
            if start <= frame:
                name = self.wear[slot] + swap[4:] if slot == "face" and not self.emote else swap
                end, _, b, _ = keys[min(i + 1, len(keys) - 1)]
                alpha = a + (b - a) * EASE[ease]((frame - start) / max(end - start, 1))
        return name, alpha

    def draw(self, clip, frame):
        """One frame as SVG, the rig's origin at 0, 0; it refers to defs()."""
        world, out = self.world(clip, frame), []
        for s in self.rig["slots"]:
            name, alpha = self.picture(s["name"], clip, frame)
            if name and alpha > 0:
                x, y = point(world, s["bone"], s["x"], s["y"])
                key = self.used.setdefault(name, f"{self.emote or 'p'}{len(self.used)}")
                out.append(f'<use href="#{key}" opacity="{alpha:.2f}" transform="translate({x:.2f},{-y:.2f}) rotate({-world[s["bone"]][2] - s["rotation"]:.2f}) '
                           f'translate({-s["width"] / 2},{-s["height"] / 2})"/>')
        return "".join(out)

    def defs(self):
        """The pictures that were drawn so far."""
        pose.PIECES, out = self.pieces, []
        for name, key in self.used.items():
            (x, y, w, h), inner = pose.piece(name, key + "-")
            size = re.search(r'width="[\d.]+" height="[\d.]+"', (self.pieces / f"{name}.svg").read_text())[0]
            out.append(f'<g id="{key}"><svg {size} viewBox="{x} {y} {w} {h}">{inner}</svg></g>')
        return "<defs>" + "\n".join(out) + "</defs>"

    def bounds(self, clip):
        """Left, right and top of the clip."""
        places = [p for f in range(0, clip["length"] + 1, 2) for w in [self.world(clip, f)] for p in [*(w[b][:2] for b in w if b), point(w, "head", 160), point(w, "racket", 150)]]
        return min(x for x, _ in places), max(x for x, _ in places), max(y for _, y in places)


def point(world, bone, x, y=0):
    dx, dy = turned(x, y, world[bone][2])
    return world[bone][0] + dx, world[bone][1] + dy


def back(width, height, shade):
    return f'<rect width="{width}" height="{height}" fill="{SKY[shade % 2]}"/><rect y="{height - FLOOR}" width="{width}" height="{FLOOR}" fill="#35B66B"/>'


def stage(film, clip, frame, width, height, scale, more=""):
    """One frame over its piece of floor."""
    left, right, _ = film.bounds(clip)
    return (f'<g transform="translate({width / 2 - (left + right) / 2 * scale:.1f},{height - FLOOR}) scale({scale})">{film.draw(clip, frame)}{more}</g>'
            f'<text x="7" y="{height - 10}" font-family="League Spartan" font-weight="700" font-size="15" fill="#fff">{frame}</text>')


def bubbles(film, clip, frames):
    """Frames of an emote side by side, each in a speech bubble of 150 by 120."""
    return "".join(f'<g transform="translate({80 + i * 160},70)"><rect x="-75" y="-60" width="150" height="120" rx="16" fill="#FFFFFF" stroke="#1B2440" stroke-width="3"/>'
                   f"{film.draw(clip, frame)}</g>" for i, frame in enumerate(frames))


def paths(film, clip):
    """The paths of feet, head, far hand and racket head, a dot for each frame."""
    out = ""
    for bone, x, colour in (("right_foot", 0, "#FFFFFF"), ("left_foot", 0, "#27407A"), ("head", 60, "#FF8A1F"), ("left_hand", 20, "#A05CE6"), ("racket", 112, "#E5484D")):
        path = [point(film.world(clip, f), bone, x) for f in range(clip["length"] + 1)]
        out += f'<polyline fill="none" stroke="{colour}" stroke-width="3" points="{" ".join(f"{x:.0f},{-y:.0f}" for x, y in path)}"/>'
        out += "".join(f'<circle cx="{x:.0f}" cy="{-y:.0f}" r="4.5" fill="{colour}"/>' for x, y in path)
    return out


def strip(film, clip, every=4, scale=.42, columns=8, frames=None):
    frames = frames or range(0, clip["length"] + 1, every)
    if film.emote:
        return document(160 * len(frames), 140, f'<rect width="100%" height="140" fill="{SKY[0]}"/>' + bubbles(film, clip, frames) + film.defs())
    left, right, top = film.bounds(clip)
    width, height = max(180, round((right - left) * scale * .8)), round(top * scale) + FLOOR + 12
    cells = [(0, 2, clip.get("contact", [0])[0], paths(film, clip))] + [(i, 1, f, "") for i, f in enumerate(frames, 2)]
    places = [f'<g transform="translate({i % columns * width},{i // columns * height})">' for i, *_ in cells]
    body = [p + back(width * wide, height, i + i // columns) + "</g>" for p, (i, wide, *_) in zip(places, cells)]
    body += [p + stage(film, clip, f, width * wide, height, scale, more) + "</g>" for p, (_, wide, f, more) in zip(places, cells)]
    return document(columns * width, (cells[-1][0] // columns + 1) * height, film.defs() + "\n".join(body))


def gif(film, clip, out):
    slow, pictures = 2 if clip.get("kind") in range(17, 21) else 1, []
    with tempfile.TemporaryDirectory() as folder:
        for i, frame in enumerate(range(0, clip["length"] + (not clip["loop"]), 2)):
            if film.emote:
                svg = strip(film, clip, frames=[frame])
            else:
                left, right, top = film.bounds(clip)
                width, height = round((right - left) * .6) + 80, round(top * .6) + FLOOR + 20
                marks = "".join(f'<rect x="{(x - clip.get("travel", 0) * frame) % 1200 - 600:.1f}" y="4" width="60" height="8" fill="#7FDFA0"/>' for x in range(0, 1200, 120))
                floor = back(width, height, 0) + f'<g transform="translate({width / 2},{height - FLOOR}) scale(.6)">{marks}</g>'
                svg = document(width, height, floor + stage(film, clip, frame, width, height, .6) + film.defs())
            png(svg, f"{folder}/{i:03}.png")
            pictures += ["-delay", str((3, 3, 4)[i % 3] * slow), f"{folder}/{i:03}.png"]
        subprocess.run(["convert", *pictures, *([] if clip["loop"] else ["-delay", "50", pictures[-1]]), "-loop", "0", "-layers", "optimize", str(out)], check=True)


def check(film):
    for name, clip in film.clips.items():
        worlds, travel = [film.world(clip, f) for f in range(clip["length"] + 1)], clip.get("travel", 0)
        low, high, slip, old = 0, 0, 0, None
        for w in worlds:
            feet = [[point(w, foot, *p) for p in SOLE] for foot in ("right_foot", "left_foot")]
            lowest = min(y for foot in feet for _, y in foot)
            low, high = min(low, lowest), max(high, lowest)
            for before, now in zip(old or [], feet):
                n = min(range(4), key=lambda i: before[i][1])
                if before[n][1] < 1 and now[n][1] < 1:
                    slip = max(slip, abs(now[n][0] - before[n][0] + travel))
            old = feet
        notes = [f"soles {low:3.0f} to {high:3.0f}", f"slip {slip:.1f}" + (" !" if low < -3 or slip > 3 else "")]
        if clip["loop"]:
            gap = max(math.dist(worlds[0][n][:2], worlds[-1][n][:2]) for n in worlds[0])
            notes.append(f"gap {gap:.1f}" + (" !" if gap > 1 else ""))
        if "contact" in clip:
            frame, x, y = clip["contact"]
            heads = [point(w, "racket", 112) for w in worlds]
            speeds = [math.dist(a, b) for a, b in zip(heads, heads[1:])]
            fastest = speeds.index(max(speeds))
            notes.append(f"contact {frame} at {x} {y}, fastest {fastest} to {fastest + 1}" + ("" if fastest in (frame - 1, frame) else " !"))
        print(f"{clip['kind']:2} {name:19}", "  ".join(notes))


def stages(film, clip, count):
    """Frames for a strip, with the same amount of movement between each two."""
    spots = (("racket", 112), ("head", 60), ("left_hand", 0), ("right_foot", 0), ("left_foot", 0))
    places = [[point(w, *s) for s in spots] for f in range(clip["length"] + 1) for w in [film.world(clip, f)]]
    distance = [0]
    for a, b in zip(places, places[1:]):
        distance.append(distance[-1] + .3 + sum(math.dist(p, q) for p, q in zip(a, b)))
    parts = count if clip["loop"] else count - 1
    out = {0, *clip.get("contact", [])[:1], *([] if clip["loop"] else [clip["length"]])}
    for i in range(count):
        if len(out) < count:
            out.add(min(set(range(len(distance))) - out, key=lambda f: abs(distance[f] - distance[-1] * i / parts)))
    return sorted(out)


def main(command="", name="", *more):
    if command == "check":
        check(Film())
    elif command in ("strip", "gif"):
        emote = next((f for f in EMOTES.glob("*/*") if load(f, "clips.json")["clips"][0]["name"] == name), None)
        film = Film(more[-1] if more and not more[-1].isdigit() else "male", emote)
        if command == "gif":
            gif(film, film.clips[name], f"{name}.gif")
        else:
            png(strip(film, film.clips[name], int(more[0]) if more else 4), f"{name}.png")
    else:
        print(__doc__)


if __name__ == "__main__":
    main(*sys.argv[1:])
