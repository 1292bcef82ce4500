#!/usr/bin/env python3
"""make.py   draws all clothes and their card pictures, and the bare bodies in every colour of skin"""
import colorsys, pathlib, re
from shutil import copy
from designs import SETS, SKINS
from shapes import Side, border, numbers

GAME = pathlib.Path(__file__).resolve().parents[3] / "assets/Riruvudur"
EQUIPS, ICONS, FIGURE = GAME / "equips", GAME / "Icons", GAME / "Animation/REF_Body"

# canvases: x, y, width, height; 0,0 is the joint
BODY, HEAD, UPPER, FORE = (-76, -120, 152, 186), (-130, -164, 230, 204), (-34, -32, 68, 120), (-32, -28, 64, 110)
THIGH, CALF, FOOT, SQUARE = (-40, -36, 80, 136), (-36, -28, 72, 122), (-36, -26, 98, 66), (0, 0, 128, 128)
# printable sides of what is worn, and of the card pictures
TORSO, LEG, SKIRT, SOCK, SHOE = Side(-40, 40, -1, 5, 13, -58, 1), Side(-30, 30, 53, 4.5, 3, 27, 1), Side(-58, 56, 35, 5, 6, 14, 1), Side(-20, 18, 58, 5, 2, 47, 1), Side(-26, 56, 20, 0, 3, 7, 1)
CARD, CARD_LEG, CARD_SOCK, CARD_SHOE = Side(28, 100, 83, 1, 64, 48, .85), Side(24, 68, 119, 1, 44, 102, .72), Side(12, 58, 56, 5, 35, 36, 1.35), Side(4, 122, 96, 0, 48, 77, 1.75)

BONE, WHICH = ("right", "left"), ("near", "far")  # [far]


def pen(width):
    return f"fill:none;stroke:#1B2440;stroke-width:{width};stroke-linecap:round;stroke-linejoin:round"


WORN, ON_CARD = {"line": pen(5), "thin": pen(3)}, {"line": pen(6), "thin": pen(4), "lace": "fill:none;stroke:#FFFFFF;stroke-width:5;stroke-linecap:round"}


def tone(colour, shift, grey):
    """The colour with its hue, saturation and value changed; near-white colours are multiplied by grey."""
    r, g, b = (int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5))
    h, s, v = colorsys.rgb_to_hsv(r, g, b)
    rgb = (r * grey[0], g * grey[1], b * grey[2]) if s < .15 else colorsys.hsv_to_rgb(*shift(h, s, v))
    return "#" + "".join(f"{round(c * 255):02X}" for c in rgb)


def far_side(colour):
    return tone(colour, lambda h, s, v: (h, min(1, s * 1.15), v * .9), (.87, .89, .94))


def shadow(colour):
    """The shadow tone of a colour. Yellow and orange turn warmer instead of grey."""
    return tone(colour, lambda h, s, v: (h - .016, min(1, s * 1.12), v * .91) if .07 < h < .17 else (h, min(1, s * 1.12), v * .81), (.81, .85, .92))


def write(path, box, about, body, colours={}, far=False, pens=WORN):
    """One picture with the classes that it uses; x-d is the shadow tone of colour x."""
    x, y, w, h = box
    used = set(re.findall(r'class="([^"]+)"', body))
    tones = {k: v for name, c in {"white": "#FFFFFF", **colours}.items() for k, v in ((name, c), (name + "-d", shadow(c))) if k in used}
    rules = [" ".join(f".{k}{{fill:{far_side(v) if far else v}}}" for k, v in tones.items())] if tones else []
    rules += [f".{k}{{{v}}}" for k, v in pens.items() if k in used]
    style = "".join(f"    {r}\n" for r in rules)
    path = path.with_name(path.name + ".svg")
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x} {y} {w} {h}" width="{w}" height="{h}">\n  <!-- {about} -->\n'
                    + (f"  <style>\n{style}  </style>\n" if rules else "") + body + "</svg>\n")


def part(name, outline, ground, prints, dark, over=(), edge=None):
    """One piece of cloth: ground colour and prints, both in their shadow tones within dark; then over, then the ink.

    edge: path of the ink line, if the outline stays open at a joint."""
    lines = [f'  <g id="{name}">', "    <defs>", f'      <path id="{name}-cut" d="{outline}"/>', f'      <clipPath id="{name}-in"><use href="#{name}-cut"/></clipPath>',
             f'      <clipPath id="{name}-dark"><path d="{dark}"/></clipPath>', "    </defs>", f'    <g clip-path="url(#{name}-in)">', f'      <use href="#{name}-cut" class="{ground}"/>']
    lines += ["      " + p for p in prints]
    lines += [f'      <g clip-path="url(#{name}-dark)" style="isolation:isolate">', f'        <use href="#{name}-cut" class="{ground}-d"/>']
    lines += ["        " + re.sub(r'class="(?!thin)([^"]+)"', r'class="\1-d"', p) for p in prints]
    lines += ["      </g>"] + ["      " + p for p in over] + ["    </g>"]
    lines += [f'    <path class="line" d="{edge}"/>' if edge else f'    <use href="#{name}-cut" class="line"/>', "  </g>"]
    return "\n".join(lines) + "\n"


def prints(design, garment, side):
    return [line for draw in design.get(garment, []) for line in draw(side).split("\n")]


def area(kind, path):
    return f'<path class="{kind}" d="{path}"/>'


# ---- worn pictures

SHIRT = "M-13,-95 C-19,-92 -24,-91.5 -30,-91.5 A17.5,17.5 0 0 0 -47.5,-74 C-48,-58 -34,-42 -34,-22 C-34,-12 -35,-7 -37,-1 Q0,9 37,-2 C35,-9 34,-16 35,-26 C36,-42 48,-56 48,-74 A17.5,17.5 0 0 0 31,-92 C26,-92 23,-93 20,-95 Q4,-78 -13,-95 Z"
SHIRT_F = "M-12,-95 C-18,-92 -24,-91.5 -30,-91.5 A17.5,17.5 0 0 0 -47.5,-74 C-47,-58 -30,-42 -30,-24 C-30,-14 -34,-8 -36,-1 Q0,9 36,-2 C34,-9 31,-16 31,-26 C32,-40 47,-54 47,-74 A17.5,17.5 0 0 0 31,-92 C26,-92 22,-93 18,-95 Q4,-78 -12,-95 Z"


def shirt(file, name, cut=SHIRT):
    d = SETS[name]
    shine = [area("light", "M37,-64 C36,-50 31,-38 30,-22 C25,-36 27,-52 31,-66 Z")] * ("light" in d["colours"])
    body = part("shirt", cut, "cloth", shine + prints(d, "shirt", TORSO),
                "M-50,-74 L-30,-70 C-16,-44 -24,-10 -14,20 L-50,20 Z", [
                    area("white", "M-12.5,-100 L-12.5,-74 A17.5,17.5 0 0 1 -47.5,-74 L-60,-74 L-60,-110 Z M22,-100 Q28,-76 50,-64 L60,-64 L60,-110 Z"),
                    area("white-d", "M-38,-100 L-38,-58 A17.5,17.5 0 0 1 -47.5,-74 L-60,-74 L-60,-110 Z"),
                    area("thin", "M-12.5,-92 L-12.5,-74 A17.5,17.5 0 0 1 -47.5,-74 M23,-94 Q29,-76 50,-64"),
                    area("collar", "M-22,-98 Q4,-62 29,-98 Z"), area("thin", "M-22,-98 Q4,-62 29,-98")])
    write(EQUIPS / file, BODY, f"{name}: shirt, white at the shoulders for the white sleeves; canvas and pivot of body", body, d["colours"])


def trouser_leg(file, name, far):
    d = SETS[name]
    body = part("leg", "M-22,0 A22,22 0 0 1 22,0 L24.5,0 C27,18 28,36 27,53 Q0,62 -28,53 C-29,36 -26,18 -24.5,0 Z", "shorts", prints(d, "leg", LEG),
                "M-34,-34 L-12,-34 L-10,70 L-34,70 Z", edge="M24.5,0 C27,18 28,36 27,53 Q0,62 -28,53 C-29,36 -26,18 -24.5,0")
    write(EQUIPS / file, THIGH, f"{name}: {WHICH[far]} leg of the shorts; canvas and pivot of {BONE[far]}_leg_thigh; no outline over the hip", body, d["colours"], far)


def pelvis(file, name):
    body = part("pelvis", "M-33,-20 Q0,-12 33,-20 C37,-8 39,0 38,9 C36,20 20,24 2,24 C-18,24 -36,20 -38,9 C-39,0 -37,-8 -33,-20 Z", "shorts", [], "M-50,-30 L-22,-30 L-14,40 L-50,40 Z")
    write(EQUIPS / file, BODY, f"{name}: top of the shorts; canvas and pivot of body", body, SETS[name]["colours"])


def skirt(file, name):
    """Five folds; the set names the shape of their lower ends."""
    d = SETS[name]
    ends = [(55 - 22.4 * i, 32 + .64 * i * (5 - i)) for i in range(6)]
    dark = ["M-62,-30 L-24,-30 C-26,-4 -32,14 -35,54 L-62,54 Z"] + [f"M{x / 2 - 1:.1f},0 L{x:.1f},{y + 14:.1f} L{x + 11:.1f},{y + 14:.1f} Z" for x, y in ends[1:4]]
    folds = [f"M{x / 2 - 1:.1f},4 L{x:.1f},{y:.1f}" for x, y in ends[1:5]]
    body = part("skirt", f"M-34,-21 Q0,-13 34,-21 C38,-6 49,12 55,32 {border(*d.get('folds', ('pleat', 5, -8)), 55, -57, 32, 4)} C-50,12 -39,-6 -34,-21 Z",
                "shorts", prints(d, "skirt", SKIRT), " ".join(dark), [area("thin", " ".join(folds))])
    write(EQUIPS / file, BODY, f"{name}: skirt over the thighs; canvas and pivot of body", body, d["colours"])


def sock(file, name, far):
    d = SETS[name]
    crew = "M-18.5,35 Q0,41 15.5,34 C13,46 12.5,57 12.5,69 A12.5,12.5 0 0 1 -12.5,69 C-12.5,57 -16,47 -18.5,35 Z"
    high = "M-21,21 Q0,27 17,20 C15,40 12.5,55 12.5,69 A12.5,12.5 0 0 1 -12.5,69 C-12.5,54 -22,40 -21,21 Z"
    body = part("sock", high if d.get("high") else crew, "sock", prints(d, "sock", SOCK), "M-30,10 L-9,10 C-9,46 -4,57 -4,94 L-30,94 Z")
    write(EQUIPS / file, CALF, f"{name}: {WHICH[far]} sock; canvas and pivot of {BONE[far]}_leg", body, d["colours"], far)


def shoe(file, name, far):
    d = SETS[name]
    body = part("shoe", "M-17,-12 C-8,-6 6,-6 16,-12 C19,-4 28,2 38,5 C50,8 55,16 54,23 C54,27 51,29 46,29 L-18,29 C-24,29 -26,25 -25,19 C-22,9 -21,-2 -17,-12 Z", "shoe",
                [area("heel", "M-30,-18 L-8,-18 C-5,-2 -8,10 -16,24 L-30,24 Z"), area("toe", "M38,0 C34,8 34,14 38,24 L62,24 L62,0 Z"), *prints(d, "shoe", SHOE)],
                "M-8,24 C10,18 22,16 36,17 L36,24 Z", [area("sole", "M-30,20 L60,20 L60,34 L-30,34 Z"), area("thin", "M-30,20 L60,20 M13,1 L21,-3 M18,7 L27,2")])
    body += "".join(f"  {p}\n" for p in prints(d, "ankle", SHOE))
    write(EQUIPS / file, FOOT, f"{name}: {WHICH[far]} shoe; 0,0 is the ankle, the sole stands on y=30", body, d["colours"], far)


# ---- undressed default and bare bodies

def sleeve(file, far):
    body = part("sleeve", "M-15,0 A15,15 0 0 1 15,0 L17.5,0 C21,12 22,24 21,37 Q0,45 -21,37 C-22,24 -21,12 -17.5,0 Z", "white", [], "M-30,-20 L-8,-20 L-8,50 L-30,50 Z",
                [area("thin", "M-30,27 Q0,37 30,27")], "M17.5,0 C21,12 22,24 21,37 Q0,45 -21,37 C-22,24 -21,12 -17.5,0")
    write(EQUIPS / file, UPPER, f"white sleeve for every shirt; canvas and pivot of {BONE[far]}_backarm; no outline over the shoulder", body, far=far)


def hair(file):
    body = part("hair", "M-18,-44 C-20,-55 -27,-64 -35,-61 C-38,-52 -39,-42 -42,-31 C-56,-42 -62,-60 -61,-80 C-60,-118 -32,-142 6,-142 C42,-142 66,-120 67,-88 C61,-92 55,-97 48,-99 C34,-94 12,-93 -4,-97 C-9,-92 -11,-86 -11,-78 C-10,-67 -12,-54 -18,-44 Z",
                "hair", [area("light", "M-42,-98 C-34,-117 -14,-127 10,-128 C30,-128 44,-120 52,-108 C40,-116 24,-119 8,-118 C-12,-117 -28,-110 -42,-98 Z")],
                "M-70,-90 L-50,-86 C-48,-66 -40,-50 -36,-44 L-40,-20 L-70,-40 Z")
    write(EQUIPS / file, HEAD, "short plain hair; canvas and pivot of face", body, {"hair": "#2F3656", "light": "#5D699C"})


def bodies():
    """The figure's own bare pieces in every skin colour."""
    pieces = {"bodyM": "body", "bodyF": "bodyF", "left_hand_Close": "left_hand_Close", "right_hand_Close": "right_hand_Close"}
    pieces.update({f"face{sex}{mood}": f"face{cut}{mood}" for sex, cut in (("M", ""), ("F", "F")) for mood in ("", "_hit", "_win", "_lose", "_tired")})
    pieces.update({f"{side}_{p}": f"{side}_{p}" for side in ("left", "right") for p in ("backarm", "forearm", "hand", "leg_thigh", "leg")})
    for colour, tones in SKINS.items():
        for slot, piece in pieces.items():
            text = (FIGURE / f"{piece}.svg").read_text()
            smile = '  <path class="line" style="stroke-width:4.5"'
            if slot.startswith("face") and smile in text:  # a soft lower lip behind it
                text = text.replace("<style>", "<style>\n    .lip{fill:#000000}").replace(smile, '  <path class="lip" d="M23,-16 Q31,-5 39,-17 Z"/>\n' + smile)
            for kind, c in tones.items():
                c = far_side(c) if slot.startswith("left") else c
                text = re.sub(rf"(\.{kind}{{[^}}]*?)#[0-9A-F]{{6}}", rf"\g<1>{c}", text)
            path = EQUIPS / colour / f"{slot}.svg"
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(text)


def dress_figure():
    """Copies the default clothes into the figure. Their white sleeves stay visible under every shirt."""
    for bone in BONE:
        copy(EQUIPS / f"Original/{bone}_backarm_shirt.svg", FIGURE)
    (FIGURE / "body_shirt.svg").write_text((EQUIPS / "Shirts/Shirt-Basic.svg").read_text())
    (FIGURE / "body_shirtF.svg").write_text((EQUIPS / "Shirts/Shirt-Woman-Basic.svg").read_text())


# ---- card pictures

TEE = "M44,7 L24,14 Q19,16 18,21 L10,43 Q9,48 14,50 L29,55 L34,45 V79 Q34,85 40,85 H88 Q94,85 94,79 V45 L99,55 L114,50 Q119,48 118,43 L110,21 Q109,16 104,14 L84,7 C79,19 49,19 44,7 Z"
TROUSER = "M36,74 L29,114 Q28.5,119 33,119.5 L56,122 Q60,122 60.5,118 L64,100 L64,74 Z"


def shirt_card(name):
    d, body = SETS[name], ""
    for side, dark, place in (("left", "M20,70 H70 V126 H51 L55,93 H20 Z", lambda x, y: (x, y)), ("right", "M60,70 H100 V126 H84 L80,93 H60 Z", lambda x, y: (128 - x, y))):
        body += part(side + "-leg", numbers(TROUSER, place), "shorts", [numbers(p, place) for p in prints(d, "leg", CARD_LEG)], dark)
    body += part("tee", TEE, "cloth", prints(d, "shirt", CARD), "M82,30 Q88,60 76,88 H100 V30 Z", [
        area("white", "M45,0 C45,26 42,36 33,48 L24,70 L0,60 V0 Z M83,0 C83,26 86,36 95,48 L104,70 L128,60 V0 Z"),
        area("white-d", "M95,48 L93,43 L122,32 V62 H98 Z M33,48 L35,43 L8,34 V41 L33,50 Z"),
        area("thin", "M45,10 C45,26 42,36 34,46 M83,10 C83,26 86,36 94,46 M12,37 L34,45 M116,37 L94,45"),
        area("collar", "M32,0 C38,38 90,38 96,0 Z"), area("thin", "M32,0 C38,38 90,38 96,0")])
    write(ICONS / f"Shirt-{name}", SQUARE, f"{name}: shirt and shorts, card picture", body, d["colours"], pens=ON_CARD)


def shoe_card(name):
    d = SETS[name]
    body = part("sock", "M16,11 Q35,19 53,10 L55,66 H13 Z", "sock", prints(d, "sock", CARD_SOCK), "M43,0 H60 V70 H43 Z")
    body += part("tongue", "M44,56 L53,36 Q62,34 65,41 L70,60 Z", "toe", [], "M0,0")
    body += part("shoe", "M10,58 Q11,49 20,51 C30,56 42,56 50,48 Q54,44 59,48 L66,55 C74,66 86,71 99,74 C113,77 120,86 120,100 H9 C5,86 13,72 10,58 Z", "shoe",
                 [area("heel", "M0,42 H24 C30,66 26,82 16,102 H0 Z"), area("toe", "M96,66 C90,82 93,90 100,102 H128 V66 Z"), *prints(d, "shoe", CARD_SHOE)],
                 "M20,92 C50,82 70,82 94,86 L100,102 H12 Z")
    body += '  <g id="laces">\n    <path class="line" style="stroke-width:11" d="M59,62 L69,54 M68,72 L79,63"/>\n    <path class="lace" d="M59,62 L69,54 M68,72 L79,63"/>\n  </g>\n'
    body += part("sole", "M15,95 H114 Q123,95 123,103 Q123,115 110,115 H18 Q6,115 6,103 Q6,95 15,95 Z", "sole", [], "M0,107 H128 V120 H0 Z")
    body += "".join(f"  {p}\n" for p in prints(d, "ankle", CARD_SHOE))
    write(ICONS / f"Shoes-{name}", SQUARE, f"{name}: shoe and sock, card picture", body, d["colours"], pens=ON_CARD)


if __name__ == "__main__":
    bodies()
    hair("Original/hair")
    shirt("Original/body_shirt", "Original")
    pelvis("Original/body_pelvis", "Original")
    skirt("Original/body_female_skirt", "Original")
    for bone, far in (("right", False), ("left", True)):
        sleeve(f"Original/{bone}_backarm_shirt", far)
        trouser_leg(f"Original/{bone}_backleg_short", "Original", far)
        sock(f"Original/{bone}_socks", "Original", far)
        shoe(f"Original/{bone}_shoe", "Original", far)
        copy(FIGURE / f"{bone}_forearm_shirt.svg", EQUIPS / "Original")
        write(EQUIPS / f"Original/{bone}_foreleg_short", CALF, f"lower part of long trousers: empty; canvas and pivot of {bone}_leg", "")
    shirt("Shirts/Shirt-Woman-Basic", "Basic", SHIRT_F)
    for name in [n for n in SETS if n != "Original"]:
        shirt(f"Shirts/Shirt-{name}", name)
        pelvis(f"Pants/Short-{name}-M", name)
        skirt(f"Pants/Skirt-{name}", name)
        for letter, far in (("R", False), ("L", True)):
            trouser_leg(f"Pants/Short-{name}-{letter}", name, far)
            sock(f"Socks/Socks-{name}-{letter}", name, far)
            shoe(f"Shoes/Shoes-{name}-{letter}", name, far)
        shirt_card(name)
        shoe_card(name)
    dress_figure()
