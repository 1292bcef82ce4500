#!/usr/bin/env python3
"""Draws every Riruvudur/equips/<name>/<slot>.svg and Riruvudur/Icons/Body-<name>.svg of these costumes anew."""
import math, pathlib, re
from costumes import COSTUMES, face
from tailor import LEG, SLEEVE, far, picture

GAME = pathlib.Path(__file__).resolve().parents[3] / "assets/Riruvudur"
EQUIPS, ICONS = GAME / "equips", GAME / "Icons"


def plain(part):
    """The part without its emblem, which only the near side wears."""
    cut, layers, top, *rest = part
    return cut, layers, [layer for layer in top if " flag-" not in layer], *rest


def costume(name):
    """Slot -> SVG text, far limbs included."""
    out = {}
    for slot, parts in COSTUMES[name]().items():
        note = f"{name}: {slot.replace('right_', 'near ').replace('_', ' ')}; canvas and pivot of the figure's own piece"
        out[slot] = picture(slot, note, *parts)
        if slot.startswith("right_"):
            out[slot.replace("right", "left")] = far(picture(slot, note, *map(plain, parts)))
    return out


def laid(text, prefix, x, y, turn=0, mirror=1):
    """A picture's content with its pivot at x, y; classes and ids become its own."""
    inner = re.search(r"<svg[^>]*>(.*)</svg>", text, re.S)[1]
    inner = re.sub(r"<!--.*?-->\s*", "", inner)
    inner = re.sub(r"<style>.*?</style>", lambda m: re.sub(r"\.([a-z][\w-]*)(?=\s*{)", rf".{prefix}-\1", m[0]), inner, flags=re.S)
    inner = re.sub(r'(\bclass="|\bid="|url\(#|href="#)', rf"\g<1>{prefix}-", inner)
    return f'<g id="{prefix}" transform="translate({x},{y}) rotate({turn}) scale({mirror},1)">{inner.rstrip()}\n</g>'


def card(name, wear):
    """The empty costume laid out; one with a headdress is worn by a bust."""
    parts = COSTUMES[name]()
    sleeve = picture("right_backarm_shirt", "", *(p for p in parts["right_backarm_shirt"] if not p[1][0].endswith(" loose")))
    shirt = laid(re.sub(r' *<g id="light".*\n', "", wear["body_shirt"]), "shirt", 0, 0)
    cut = next(c for c in ("long", "cap", "elbow", "short") if SLEEVE[c] in sleeve)
    turn = 24 if "hair" in wear else {"long": 26, "cap": 62}.get(cut, 46)
    far_x = 31 if "hair" in wear or cut != "cap" else 37
    arms = [laid(sleeve, "far-sleeve", far_x, -74, -turn, -1), laid(sleeve, "near-sleeve", -30, -74, turn)]
    if "hair" in wear:
        bust = ['<clipPath id="bust"><path d="M-130,-130 H130 V-27 H74 Q0,-4 -72,-27 H-130 Z"/></clipPath>\n<g clip-path="url(#bust)">', *arms, shirt,
                '</g>\n<path style="fill:none;stroke:#1B2440;stroke-width:5;stroke-linecap:round" d="M-70,-27 Q0,-5 71,-27"/>']
        groups = [("translate(66,133) scale(.5)", 7, bust), ("translate(66,88) scale(.51)", 7.5, [laid(FACE, "face", 0, 0), laid(wear["hair"], "hair", 0, 0)])]
    else:
        if cut == "long":
            x, y = 62 * math.sin(math.radians(turn)), 62 * math.cos(math.radians(turn)) - 74
            arms += [laid(wear["right_forearm_shirt"], f"{side}-cuff", round(at, 1), round(y, 1), 4 * m, m) for side, at, m in (("far", 31 + x, -1), ("near", -30 - x, 1))]
        top, bottom = -107 if "M-12,-103" in shirt else -99, 76 if LEG["long"] in wear["right_backleg_short"] else 65
        scale = min(.76, 122 / (bottom - top))
        legs = [laid(wear[f"{side}_backleg_short"], f"{side}-leg", x, 2, turn) for side, x, turn in (("left", 14, -4), ("right", -13, 4))]
        groups = [(f"translate(64,{64 - scale * (top + bottom) / 2:.1f}) scale({scale:.2f})", 6.3, [legs[0], laid(wear["body_pelvis"], "pelvis", 0, 0), legs[1], arms[0], shirt, *arms[1:]])]
    body = "".join(f'<g transform="{place}">\n' + "\n".join(pieces).replace("stroke-width:5;", f"stroke-width:{width};") + "\n</g>\n" for place, width, pieces in groups)
    return ('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128" width="128" height="128">\n'
            f"  <!-- card picture of the costume {name}, put together from its pieces by make.py -->\n{body}</svg>\n")


FACE = picture("hair", "face", *face())


def write():
    ICONS.mkdir(parents=True, exist_ok=True)
    for name in COSTUMES:
        wear = costume(name)
        (EQUIPS / name).mkdir(parents=True, exist_ok=True)
        for slot, text in wear.items():
            (EQUIPS / name / f"{slot}.svg").write_text(text)
        (ICONS / f"Body-{name}.svg").write_text(card(name, wear))


if __name__ == "__main__":
    write()
