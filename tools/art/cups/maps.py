#!/usr/bin/env python3
"""Backgrounds of the cup's chapter maps, 1500 x 852, centred: a square of the city without its court, made calm.
Drawn with the tools and pieces of places/."""
import importlib.util, pathlib, re, sys

sys.dont_write_bytecode = True
ART = pathlib.Path(__file__).resolve().parents[1]
PLACES, OUT = ART / "places", ART.parents[1] / "assets/Riruvudur/2022Cup/map"
sys.path.insert(0, str(PLACES))
spec = importlib.util.spec_from_file_location("build", PLACES / "build.py")
build = importlib.util.module_from_spec(spec)
spec.loader.exec_module(build)
from kit import *

FLOOR = 566                                                   # where the square begins; vanishing point 750, 440


def paving(step, color, rows=(582, 606, 642, 694, 768), width=2.5):
    seams = " ".join(f"M{num(750 + k * step)},{FLOOR} L{num(750 + k * step * 3.27)},852" for k in range(-14, 15))
    return f'<path id="paving" d="{seams} {" ".join(f"M0,{y} H1500" for y in rows)}" fill="none" stroke="{color}" stroke-width="{width}"/>'


def hedge(color, light, y=FLOOR, step=46, drop=-26):
    return f'<path fill="{color}" d="{scallops(-10, 1510, y - 14, step, drop)} V{y + 6} H-10Z"/><path fill="none" stroke="{light}" stroke-width="4" stroke-linecap="round" stroke-opacity=".7" d="M-4,{y - 22} ' + " ".join(f"M{x},{y - 24} q6,-6 14,-6" for x in range(0, 1500, 46)) + '"/>'


CITIES = {
    "Beijing": dict(
        veil=("#DCEBFA", .24), sky=[(0, "#6FA8DC"), (.6, "#BBD9F0"), (1, "#FBE6DA")], ground=[(0, "#C3D6E9"), (1, "#DCE9F5")],
        style={"tiles": "fill:#8FAECB", "tiles-light": "fill:#EDF6FD", "tiles-line": "fill:none; stroke:#6F90B5; stroke-opacity:.5; stroke-width:2.5", "edge": "stroke:#5A7DA5; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round",
               "leaf-edge": "stroke:#4F8A8C; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "cloud": "fill:#F4FAFF", "cloud-shade": "fill:#CFE1F2", "lantern-glow": "fill:#FFB35C; fill-opacity:.25", "iron": "fill:#5F7FA8"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 300, 190, 1.2)}{put("cloud-small", 560, 130)}{put("cloud-big", 1180, 170, 1.1)}{put("cloud-small", 930, 210)}{put("cloud-big", 700, 60)}{put("cloud-small", 80, 90, 1.2)}{put("cloud-small", 1420, 80, 1.2)}</g>
<path id="towers" fill="#A9C3DD" d="{skyline(6, FLOOR, 80, 230, (34, 60), (6, 40))[0]}"/>
{put("pagoda", 1180, FLOOR + 2, 1.35, "#A3829A")}{put("round-temple", 322, FLOOR + 2, 1.4, "#6F97C4")}{put("pagoda", 60, FLOOR, .9, "#9FB4CF")}{put("gate-tower", 1440, FLOOR, .8, "#C08A92")}""",
        near=lambda: f"""{put("gate-tower", 750, FLOOR + 4, 1.28, "#C9707A")}
<g id="lanterns">{line_up("lantern", [560, 660, 840, 940], 404, 1, ["#E5533F"])}</g>
<g id="lamps">{line_up("street-lamp", [488, 1012], FLOOR + 30, 1.1)}</g>
<g id="firs">{put("fir", 176, FLOOR + 34, 1.4, "#6FA79E")}{put("fir", 1334, FLOOR + 34, 1.4, "#6FA79E")}{put("fir", 52, FLOOR + 36, 1.2, "#82B5AC")}{put("fir", 1460, FLOOR + 36, 1.2, "#82B5AC")}</g>""",
        floor=lambda: paving(82, "#A9C3DC") + f"""<path id="snow" fill="#F1F7FD" d="M0,{FLOOR + 22} Q70,{FLOOR + 2} 150,{FLOOR + 16} Q240,{FLOOR + 6} 300,{FLOOR + 28} Q180,{FLOOR + 58} 0,{FLOOR + 56}Z M1500,{FLOOR + 22} Q1430,{FLOOR + 2} 1350,{FLOOR + 16} Q1260,{FLOOR + 6} 1200,{FLOOR + 28} Q1320,{FLOOR + 58} 1500,{FLOOR + 56}Z"/>
<path id="snowfall" fill="#FFFFFF" fill-opacity=".85" d="{"".join(f"M{random.Random(i).randrange(1500)},{random.Random(i + 99).randrange(20, 560)} a3,3 0 1 0 .1,0Z" for i in range(90))}"/>"""),
    "Paris": dict(
        veil=("#F3DDEB", .24), sky=[(0, "#6C86D2"), (.55, "#C7A9DC"), (.85, "#F9C3B8"), (1, "#FFDDB8")], ground=[(0, "#CDBBC4"), (1, "#E6D8DC")],
        style={"lattice-light": "fill:none; stroke:#FFFFFF; stroke-opacity:.28; stroke-width:3", "edge": "stroke:#5C5F96; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "leaf-edge": "stroke:#B0688E; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round",
               "shade": "fill:#4A3A78; fill-opacity:.17", "cloud": "fill:#FFF0EA", "cloud-shade": "fill:#F2C9CE", "iron": "fill:#5F6AA0"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 520, 150, 1.1)}{put("cloud-small", 940, 190)}{put("cloud-big", 1230, 150, 1.1)}{put("cloud-big", 160, 130)}{put("cloud-small", 1040, 70, 1.2)}{put("cloud-small", 1400, 80)}</g>
{put("hill-basilica", 1080, FLOOR - 6, 1.3, "#C9A3CC")}
<g id="houses">{put("mansards", 60, FLOOR + 4, 1.1, "#E3B9BC")}{put("mansards", 420, FLOOR + 4, .95, "#DDB4C0")}{put("mansards", 1260, FLOOR + 4, .95, "#E3B9BC")}{put("mansards", 1470, FLOOR + 4, 1.1, "#DDB4C0")}</g>
{put("triumph-arch", 322, FLOOR + 6, 1.35, "#A98CBC")}""",
        near=lambda: f"""{put("iron-tower", 750, FLOOR + 8, 1.6, "#8A7BB5")}
{hedge("#8FA98F", "#B9CFAE")}
<g id="lamps">{line_up("street-lamp", [520, 980], FLOOR + 32, 1.1)}</g>
<g id="blossom-trees">{put("tree", 130, FLOOR + 36, 1.6, "#F2A6C0")}{put("tree", 1370, FLOOR + 36, 1.6, "#F2A6C0", flip=True)}</g>""",
        floor=lambda: paving(58, "#B8A3B2", width=2)),
    "Cairo": dict(
        veil=("#FFF0CF", .22), sky=[(0, "#3FA3D6"), (.55, "#A8DCE0"), (.9, "#FCE8B8"), (1, "#FFDFA0")], ground=[(0, "#E3BF85"), (1, "#F2D7A8")],
        style={"edge": "stroke:#8A6A4A; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "shade": "fill:#7A4A3A; fill-opacity:.17", "cloud": "fill:#FFF8E6", "cloud-shade": "fill:#F5DDB4"},
        far=lambda: f"""<g id="sun"><circle cx="1010" cy="220" r="108" fill="#FFF3B8" fill-opacity=".35"/><circle cx="1010" cy="220" r="78" fill="#FFF3B8" fill-opacity=".5"/><circle cx="1010" cy="220" r="54" fill="#FFEFA6"/></g>
<g id="clouds">{put("cloud-big", 520, 150)}{put("cloud-big", 1260, 170, .9)}{put("cloud-small", 220, 110, 1.2)}{put("cloud-small", 770, 80)}</g>
{put("pyramid", 470, FLOOR - 24, 1.15, "#E3B06A")}{put("pyramid", 830, FLOOR - 24, 1.55, "#EBBB76")}{put("pyramid", 620, FLOOR - 24, .65, "#F0C688")}
<path id="dunes" fill="#EFC98A" d="M0,540 Q200,508 420,532 T820,530 T1180,520 T1500,540 V640 H0Z"/>
<path id="river" fill="#6FC0CE" d="M0,552 Q300,540 640,548 T1500,546 V600 H0Z"/>{put("sailboat", 610, 564, 1.1)}{put("sailboat", 960, 560, .8, flip=True)}
{put("domes", 1240, FLOOR, 1.25, "#D9A070")}{put("domes", 1470, FLOOR, .9, "#E3B484")}{put("domes", 60, FLOOR, .9, "#E3B484")}""",
        near=lambda: f"""{put("sphinx", 300, FLOOR + 4, 1.5, "#CF9A5E")}
<g id="palms">{put("palm", 130, FLOOR + 40, 1.15)}{put("palm", 1380, FLOOR + 40, 1.15, flip=True)}{put("palm", 30, FLOOR + 34, .85)}{put("palm", 1470, FLOOR + 34, .85, flip=True)}</g>""",
        floor=lambda: paving(90, "#CDA066")),
    "Rio": dict(
        veil=("#E4F8FC", .22), sky=[(0, "#2FA6E0"), (.7, "#8FDCF2"), (1, "#E6F8EE")], ground=[(0, "#E9DFC8"), (1, "#F6F0E0")],
        style={"wave": "fill:none; stroke:#FFFFFF; stroke-opacity:.5; stroke-width:2.5; stroke-linecap:round"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 620, 170)}{put("cloud-small", 760, 260)}{put("cloud-big", 960, 130, 1.1)}{put("cloud-small", 160, 120, 1.2)}{put("cloud-big", 1370, 150)}{put("cloud-small", 440, 70)}</g>
{put("statue-peak", 400, FLOOR - 20, 1.45, "#6DB5A0")}{put("sugar-rock", 1130, FLOOR - 20, 1.3, "#7FB0A8")}{put("sugar-rock", 900, FLOOR - 20, .62, "#8CC0B4")}{put("statue-peak", 1440, FLOOR - 16, .8, "#8CC4B0")}{put("sugar-rock", 60, FLOOR - 18, .8, "#8CC4B0")}
<path id="bay" fill="#4FB8D6" d="M0,530 H1500 V600 H0Z"/><path class="wave" d="M60,546 h60 M240,556 h70 M420,544 h50 M600,556 h70 M800,546 h60 M960,556 h60 M1160,544 h60 M1340,556 h60"/>{put("sailboat", 690, 552, 1.2)}{put("sailboat", 850, 546, .8, flip=True)}
{put("hill-houses", 190, FLOOR - 4, 1.1)}{put("hill-houses", 1300, FLOOR - 4, 1.1)}""",
        near=lambda: f"""<g id="parasols">{line_up("parasol", [540, 960], FLOOR + 18, 1.05, ["#F2C33C", "#FF8F4A"])}</g>
<g id="palms">{put("palm", 140, FLOOR + 40, 1.2)}{put("palm", 1370, FLOOR + 40, 1.2, flip=True)}{put("palm", 26, FLOOR + 34, .95)}{put("palm", 1476, FLOOR + 34, .95, flip=True)}</g>""",
        floor=lambda: "".join(f'<path fill="none" stroke="#8FA3A8" stroke-opacity=".5" stroke-width="{w}" d="M{-s},{y} q{s / 2:g},{-h} {s},0' + f" t{s},0" * (1500 // s + 2) + '"/>' for y, s, h, w in ((594, 44, 12, 7), (634, 70, 20, 11), (698, 106, 32, 17), (796, 156, 48, 26)))),
    "Tokyo": dict(
        veil=("#FFEDF3", .2), sky=[(0, "#5FB4EE"), (.6, "#BFE3F6"), (1, "#FFE3E6")], ground=[(0, "#DDD6CF"), (1, "#EFEAE3")],
        style={"edge": "stroke:#6A5A92; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "leaf-edge": "stroke:#B8648A; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round",
               "lantern-glow": "fill:#FFB35C; fill-opacity:.25", "cloud": "fill:#FFFFFF", "cloud-shade": "fill:#F6D5E2", "lattice-light": "fill:none; stroke:#FFFFFF; stroke-opacity:.4; stroke-width:3"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 210, 190, 1.1)}{put("cloud-small", 890, 220)}{put("cloud-big", 1130, 120, 1.1)}{put("cloud-big", 640, 90, 1.2)}{put("cloud-small", 90, 90, 1.2)}{put("cloud-small", 1400, 210)}</g>
{put("snow-mountain", 560, FLOOR, 1.5, "#86A9D8")}
<path id="towers" fill="#A9C4E2" d="{skyline(4, FLOOR, 30, 96, (30, 58), (4, 34))[0]}"/>
{put("iron-tower", 1080, FLOOR + 2, 1.2, "#E5785F")}{put("pagoda", 300, FLOOR + 2, 1.1, "#B8728A")}{put("pagoda", 1450, FLOOR, .9, "#C08AA0")}""",
        near=lambda: f"""{put("torii", 750, FLOOR + 14, 1.6, "#D9543F")}
<g id="lanterns">{put("lantern-rope", 316, 398)}{put("lantern-rope", 904, 398)}</g>
<g id="blossom-trees">{put("tree", 130, FLOOR + 36, 1.6, "#F7A9C4")}{put("tree", 1370, FLOOR + 36, 1.6, "#F7A9C4", flip=True)}</g>""",
        floor=lambda: paving(74, "#C9BFB8") + f"""<path id="petals" fill="#F7B6CC" d="{"".join(f"M{random.Random(i).randrange(1500)},{random.Random(i + 99).randrange(590, 850)} q7,-6 13,0 q-6,6 -13,0Z" for i in range(70))}"/>"""),
    "London": dict(
        veil=("#EAF0F6", .22), sky=[(0, "#7FA9CF"), (.6, "#C2D9EA"), (1, "#F6EBDA")], ground=[(0, "#CDD0D6"), (1, "#E3E5E8")],
        style={"edge": "stroke:#4F5F84; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "leaf-edge": "stroke:#3F7F62; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round",
               "iron": "fill:#3C4A6E", "cloud": "fill:#F8FBFE", "cloud-shade": "fill:#CBD8E6", "wave": "fill:none; stroke:#FFFFFF; stroke-opacity:.5; stroke-width:2.5; stroke-linecap:round"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 420, 200, 1.1)}{put("cloud-big", 660, 120, 1.3)}{put("cloud-big", 1240, 120, 1.2)}{put("cloud-small", 990, 190, 1.1)}{put("cloud-small", 130, 100, 1.3)}{put("cloud-big", 960, 50)}</g>
<path id="houses" fill="#B4C4D6" d="{skyline(9, 540, 40, 120, (36, 70), (0, 20))[0]}"/>
{put("big-wheel", 1130, 546, 1.3, "#7F97BE")}
<path id="river" fill="#8DB4CE" d="M0,536 H1500 V600 H0Z"/><path class="wave" d="M60,548 h60 M240,558 h70 M420,546 h50 M600,558 h70 M800,548 h60 M960,558 h60 M1160,546 h60 M1340,558 h60"/>
{put("tower-bridge", 820, 552, .8, "#B9A796")}{put("clock-tower", 400, 546, 1.2, "#D2B488")}""",
        near=lambda: f"""{hedge("#8FB097", "#B9D2B8")}
<g id="lamps">{line_up("street-lamp", [560, 1000], FLOOR + 32, 1.1)}</g>
<g id="planes">{put("tree", 120, FLOOR + 36, 1.55, "#7FB58A")}{put("tree", 1380, FLOOR + 36, 1.55, "#7FB58A", flip=True)}</g>""",
        floor=lambda: paving(86, "#B4BAC6")),
    "Delhi": dict(
        veil=("#FFF0D6", .2), sky=[(0, "#6FA8E0"), (.5, "#F2C9B0"), (.85, "#FFD9A0"), (1, "#FFE6B8")], ground=[(0, "#E3BB92"), (1, "#F3D9B8")],
        style={"edge": "stroke:#8A5A4A; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "leaf-edge": "stroke:#3F8A55; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "cloud": "fill:#FFF8EC", "cloud-shade": "fill:#F7D9BE"},
        far=lambda: f"""<g id="sun"><circle cx="1010" cy="300" r="108" fill="#FFF3C8" fill-opacity=".4"/><circle cx="1010" cy="300" r="78" fill="#FFF3C8" fill-opacity=".55"/><circle cx="1010" cy="300" r="54" fill="#FFF0B0"/></g>
<g id="clouds">{put("cloud-big", 300, 170)}{put("cloud-small", 560, 120, 1.2)}{put("cloud-big", 1190, 170, .9)}{put("cloud-big", 760, 70, 1.1)}{put("cloud-small", 90, 110)}{put("cloud-small", 1400, 100)}</g>
<path id="far-trees" fill="#A9BE8A" d="{scallops(-10, 1510, 538, 44, -20)} V590 H-10Z"/>
{put("red-fort", 330, FLOOR, 1.15, "#CF7458")}{put("lotus-temple", 1110, FLOOR, 1.2, "#FBEFEA")}{put("domes", 1420, FLOOR, .95, "#D98F74")}""",
        near=lambda: f"""{put("city-gate", 750, FLOOR + 10, 1.7, "#DDA066")}
<g id="flags">{put("bunting", 420, 372)}{put("bunting", 880, 372)}</g>
<g id="trees">{put("tree", 120, FLOOR + 36, 1.5, "#7FBF7A")}{put("tree", 1380, FLOOR + 36, 1.5, "#7FBF7A", flip=True)}</g>
<g id="marigolds">{line_up("flowers", [262, 306, 1194, 1238], FLOOR + 34, 1.5, ["#FF9A2E"])}</g>""",
        floor=lambda: paving(80, "#D2A67C")),
    "Sydney": dict(
        veil=("#E4F6FD", .2), sky=[(0, "#3E9FE6"), (.7, "#A9DDF6"), (1, "#F0F9F4")], ground=[(0, "#D9E0E4"), (1, "#ECF0F1")],
        style={"wave": "fill:none; stroke:#FFFFFF; stroke-opacity:.5; stroke-width:2.5; stroke-linecap:round"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 620, 170)}{put("cloud-small", 280, 150, 1.2)}{put("cloud-big", 1020, 110, 1.1)}{put("cloud-small", 90, 90)}{put("cloud-big", 1330, 190)}{put("cloud-small", 760, 60, 1.2)}</g>
<path id="towers" fill="#B4D2E6" d="{skyline(13, 536, 50, 190, (28, 54), (2, 30), 860)[0]}"/>
{put("arch-bridge", 440, 540, 1.3, "#7F96B8")}
<path id="harbour" fill="#3FA6D2" d="M0,528 H1500 V600 H0Z"/><path class="wave" d="M60,542 h60 M240,554 h70 M420,540 h50 M600,554 h70 M800,542 h60 M960,554 h60 M1160,540 h60 M1340,554 h60"/>
{put("sailboat", 330, 554, 1.3)}{put("sailboat", 640, 548, .9, flip=True)}{put("sail-hall", 1010, 558, 1.4, "#FFFFFF")}""",
        near=lambda: f"""<g id="parasols">{line_up("parasol", [520, 700], FLOOR + 20, 1.05, ["#2FA8B8", "#F2B53C"])}</g>
<g id="gum-trees">{put("tree-slim", 160, FLOOR + 36, 1.8, "#6FB58F")}{put("tree-slim", 56, FLOOR + 34, 1.5, "#86C49C")}{put("tree-slim", 1340, FLOOR + 36, 1.8, "#6FB58F")}{put("tree-slim", 1444, FLOOR + 34, 1.5, "#86C49C")}</g>""",
        floor=lambda: paving(40, "#C2CED4", rows=())),
    "Rome": dict(
        veil=("#FFF1DA", .2), sky=[(0, "#4FA6DE"), (.6, "#B5DCEC"), (1, "#FFF0CF")], ground=[(0, "#DCC8AB"), (1, "#EEE1CA")],
        style={"edge": "stroke:#7F6248; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round", "leaf-edge": "stroke:#3F7F4F; stroke-width:2.5; stroke-linejoin:round; stroke-linecap:round",
               "cloud": "fill:#FFFBF2", "cloud-shade": "fill:#F2DFC4", "iron": "fill:#6A5A6E"},
        far=lambda: f"""<g id="clouds">{put("cloud-big", 330, 150, 1.1)}{put("cloud-small", 660, 200)}{put("cloud-big", 800, 90, 1.2)}{put("cloud-big", 1240, 170)}{put("cloud-small", 90, 110, 1.2)}{put("cloud-small", 1060, 70, 1.2)}</g>
<path id="hills" fill="#B5C79A" d="M0,532 Q160,480 330,518 T700,512 T1080,508 T1500,524 V600 H0Z"/>
{put("great-dome", 1080, FLOOR, 1.3, "#D2BCAE")}{put("mansards", 1410, FLOOR + 6, .95, "#E5BE9A")}{put("mansards", 60, FLOOR + 6, .95, "#E5BE9A")}""",
        near=lambda: f"""{put("arena-ruin", 490, FLOOR + 8, 1.6, "#E0B680")}{put("old-columns", 830, FLOOR + 12, 1.3, "#EADBC0")}
<g id="pines">{put("umbrella-pine", 140, FLOOR + 36, 1.5, "#6FA870")}{put("umbrella-pine", 1360, FLOOR + 36, 1.5, "#6FA870", flip=True)}</g>""",
        floor=lambda: paving(56, "#C9B08E", width=2)),
}


def picture(name, c):
    pieces, rules = build.library()
    color, share = c["veil"]
    defs = "\n".join([gradient("sky", *c["sky"]), gradient("ground", *c["ground"]),
                      '<filter id="soft" filterUnits="userSpaceOnUse" x="-20" y="-20" width="1540" height="892"><feGaussianBlur stdDeviation="1.6"/></filter>',
                      gradient("veil", (0, color, round(share * .6, 3)), (.5, color, share), (1, color, round(share * .5, 3)))])
    groups = (("far", f'<rect width="1500" height="640" fill="url(#sky)"/>\n{c["far"]()}'),
              ("floor", f'<rect y="{FLOOR}" width="1500" height="{852 - FLOOR}" fill="url(#ground)"/>\n{c["floor"]()}'), ("near", c["near"]()))
    body = "\n".join(f'<g id="{n}">\n{build.indent(part, 2)}\n</g>' for n, part in groups)
    parts = build.needed(defs + body, pieces)
    text = "\n".join(parts) + defs + body
    rules = {**rules, **c["style"]}
    used = {k for names in re.findall(r'class="([^"]*)"', text) for k in names.split()}
    assert not used - set(rules), used - set(rules)
    style = "\n".join(f"    .{n} {{ {rules[n].strip()} }}" for n in rules if n in used)
    return f"""<svg xmlns="http://www.w3.org/2000/svg" width="1500" height="852" viewBox="0 0 1500 852">
  <!-- Map-{name}: a square of the city under a soft veil. A 1136 x 640 window shows the middle; feet stand below y 600. -->
  <style>
{style}
  </style>
  <defs>
{build.indent(chr(10).join(parts), 4)}
{build.indent(defs, 4)}
  </defs>

  <!-- once sharp, since the blur thins out at the edges of the picture, then once soft -->
  <g id="place">
{build.indent(body, 4)}
  </g>
  <use href="#place" filter="url(#soft)"/>
  <rect id="veil-over-all" width="1500" height="852" fill="url(#veil)"/>
</svg>
"""


# ---- Route pictures: 980 x 300, the opponents' places at x 60 + 95 j, y 110 and 200 from below in turn -------------------

POINTS = [(60 + 95 * j, 300 - (200 if j % 2 else 110)) for j in range(10)]
TOP = [60, 250, 440, 630, 820]                                # free room above the lower places, foot at y 92
LOW = [155, 345, 535, 725, 915]                               # and below the upper ones, foot at y 268


def blob(x, y, rx, ry, color, opacity=1):
    return f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="{color}"' + (f' fill-opacity="{opacity}"' if opacity < 1 else "") + "/>"


def grove(x, y, piece, color=None, scale=.3, flip=False):
    s = -1 if flip else 1
    return put(piece, x - 17 * s, y - 5, scale * .8, color) + put(piece, x + 15 * s, y - 3, scale * .85, color) + put(piece, x, y + 2, scale, color)


ROUTES = {
    "Beijing": dict(land="#DCE9F5", light="#F1F7FC", water="#9CCBEA", road="#B9CCDF", frame=("#D2463F", "#EF7D74"),
        water_path="M-10,34 C120,6 170,62 300,44 S520,-8 700,20 S900,62 990,32 V-10 H-10Z",
        things=lambda: put("gate-tower", 250, 90, .25, "#D56A6A") + put("round-temple", 440, 92, .33, "#6F97C4") + put("pagoda", 630, 92, .29, "#B0738A") + put("gate-tower", 820, 90, .25, "#D56A6A")
        + grove(62, 94, "fir", "#6FA79E", .33) + grove(155, 266, "fir", "#6FA79E", .36) + put("pagoda", 345, 268, .32, "#B0738A") + grove(535, 266, "fir", "#82B5AC", .36, True) + put("round-temple", 725, 266, .35, "#6F97C4") + grove(915, 266, "fir", "#6FA79E", .36)),
    "Paris": dict(land="#EADCE6", light="#F7EEF3", water="#9DB7EA", road="#CBB4C6", frame=("#4A6FC8", "#86A6EC"),
        water_path="M-10,246 C120,296 220,206 380,234 S640,296 760,250 S920,214 990,232 V310 H-10Z",
        things=lambda: put("iron-tower", 440, 93, .26, "#8A7BB5") + put("triumph-arch", 820, 92, .36, "#A98CBC") + put("mansards", 250, 92, .32, "#DDB4C0") + put("hill-basilica", 630, 92, .34, "#C9A3CC") + grove(62, 90, "tree", "#F2A6C0", .3)
        + grove(155, 252, "tree", "#F2A6C0", .32) + put("mansards", 535, 254, .34, "#E3B9BC") + grove(915, 256, "tree", "#F2A6C0", .32, True) + put("sailboat", 345, 262, .9) + put("sailboat", 725, 264, .8, flip=True)),
    "Cairo": dict(land="#F6DFAE", light="#FCEFD0", water="#7FCAD6", road="#DDB779", frame=("#E39A23", "#FFCB61"),
        water_path="M-10,238 C100,222 220,262 380,246 S600,234 760,244 S900,270 990,248 V310 H-10Z",
        things=lambda: put("pyramid", 250, 92, .34, "#E3B06A") + put("pyramid", 452, 92, .27, "#EBBB76") + put("pyramid", 412, 92, .16, "#F0C688") + put("sphinx", 636, 92, .46, "#CF9A5E") + put("domes", 820, 92, .34, "#D9A070") + grove(60, 97, "palm", None, .2)
        + put("sailboat", 345, 262, .95) + grove(155, 236, "palm", None, .22) + put("sailboat", 725, 260, .8, flip=True) + grove(535, 236, "palm", None, .22, True) + put("domes", 915, 244, .28, "#E3B484")),
    "Rio": dict(land="#CFEBC4", light="#E4F5DB", water="#6FCBE6", road="#A5CF9C", frame=("#1F9A5B", "#67CF93"),
        water_path="M-10,232 C90,250 200,212 330,238 S560,254 700,234 S880,240 990,226 V310 H-10Z",
        things=lambda: put("statue-peak", 250, 92, .26, "#6DB5A0") + put("sugar-rock", 630, 92, .31, "#7FB0A8") + put("hill-houses", 440, 92, .42) + put("hill-houses", 820, 92, .42) + grove(62, 97, "palm", None, .2)
        + put("sailboat", 345, 264, 1) + put("parasol", 140, 246, .5, "#F2C33C") + put("parasol", 172, 254, .46, "#FF8F4A") + put("sailboat", 725, 264, .85, flip=True) + grove(535, 242, "palm", None, .22) + put("parasol", 915, 246, .52, "#4FB0D6")),
    "Tokyo": dict(land="#F3E4E9", light="#FBF1F4", water="#8FC7EC", road="#DDBECB", frame=("#D2486F", "#F08FA8"),
        water_path="M-10,240 C110,222 220,270 360,246 S620,230 760,250 S920,266 990,240 V310 H-10Z",
        things=lambda: put("snow-mountain", 250, 92, .29, "#86A9D8") + put("iron-tower", 440, 93, .26, "#E5785F") + put("torii", 630, 92, .42, "#D9543F") + put("pagoda", 820, 92, .3, "#B8728A") + grove(62, 92, "tree", "#F7A9C4", .3)
        + grove(155, 250, "tree", "#F7A9C4", .31) + put("sailboat", 345, 266, .9) + grove(535, 250, "tree", "#F7A9C4", .31, True) + put("torii", 725, 252, .4, "#D9543F") + put("pagoda", 915, 256, .3, "#C08AA0")),
    "London": dict(land="#DDE6E0", light="#EDF3EE", water="#8DB4CE", road="#B7C6BE", frame=("#2F5F9A", "#7FA6D6"),
        water_path="M-10,236 C120,262 230,216 380,240 S640,262 780,238 S920,226 990,246 V310 H-10Z",
        things=lambda: put("clock-tower", 250, 92, .26, "#CBAA7C") + put("big-wheel", 440, 92, .32, "#6F8CB8") + put("mansards", 630, 92, .34, "#C98F8A") + put("clock-tower", 820, 92, .26, "#CBAA7C") + grove(62, 90, "tree", "#7FB58A", .3)
        + grove(155, 246, "tree", "#7FB58A", .31) + put("tower-bridge", 345, 258, .25, "#B09C88") + put("sailboat", 535, 264, .85, flip=True) + put("tower-bridge", 725, 258, .25, "#B09C88") + grove(915, 246, "tree", "#7FB58A", .31, True)),
    "Delhi": dict(land="#F6E2C2", light="#FCF0DC", water="#7FC4D6", road="#E2BC8C", frame=("#E0782A", "#FFB36B"),
        water_path="M-10,246 C100,230 230,272 380,252 S620,236 760,254 S910,274 990,250 V310 H-10Z",
        things=lambda: put("city-gate", 250, 92, .36, "#D9985C") + put("red-fort", 440, 92, .28, "#CF7458") + put("lotus-temple", 630, 92, .44, "#FFFFFF") + put("domes", 820, 92, .34, "#D98F74") + grove(62, 90, "tree", "#7FBF7A", .3)
        + grove(155, 250, "tree", "#7FBF7A", .31) + put("domes", 345, 256, .3, "#D98F74") + grove(535, 250, "tree", "#7FBF7A", .31, True) + put("red-fort", 725, 256, .27, "#CF7458") + put("city-gate", 915, 256, .34, "#D9985C")),
    "Sydney": dict(land="#DCEEDB", light="#ECF7EB", water="#5FC0E0", road="#B0D0B2", frame=("#14808F", "#5FC9D2"),
        water_path="M-10,226 C100,246 220,208 360,232 S600,250 740,228 S900,236 990,222 V310 H-10Z",
        things=lambda: put("arch-bridge", 250, 92, .25, "#6F88AC") + put("sail-hall", 440, 92, .36, "#FFFFFF") + put("hill-houses", 630, 92, .42) + put("sail-hall", 820, 92, .36, "#FFFFFF") + grove(62, 92, "tree-slim", "#6FB58F", .33)
        + put("sailboat", 155, 262, 1) + put("arch-bridge", 345, 262, .25, "#6F88AC") + put("sailboat", 535, 264, .85, flip=True) + put("parasol", 708, 250, .52, "#2FA8B8") + put("parasol", 742, 258, .48, "#F2B53C") + put("sailboat", 915, 262, .9)),
    "Rome": dict(land="#EFE3C8", light="#F8F0DD", water="#8FC4D6", road="#D6BF98", frame=("#8E3B52", "#D2849A"),
        water_path="M-10,34 C120,6 170,62 300,44 S520,-8 700,20 S900,62 990,32 V-10 H-10Z",
        things=lambda: put("arena-ruin", 250, 92, .36, "#DDAE74") + put("old-columns", 440, 92, .5, "#FFFFFF") + put("great-dome", 630, 92, .3, "#C9AE9E") + put("arena-ruin", 820, 92, .36, "#DDAE74") + grove(62, 94, "umbrella-pine", "#6FA870", .3)
        + grove(155, 264, "umbrella-pine", "#6FA870", .33) + put("great-dome", 345, 264, .32, "#C9AE9E") + grove(535, 264, "umbrella-pine", "#6FA870", .33, True) + put("old-columns", 725, 264, .52, "#FFFFFF") + grove(915, 264, "tree-slim", "#5F9468", .36)),
}


def route(name, r):
    pieces, rules = build.library()
    way = "M" + " L".join(f"{x},{y}" for x, y in POINTS)
    land, light, edge = r["land"], r["light"], r["frame"]
    spots = "".join(f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{h / 2:g}"/>' for x, y, w, h in (
        (106, 62, 70, 18), (88, 76, 60, 16), (300, 30, 96, 18), (322, 44, 56, 16), (500, 60, 74, 18), (486, 46, 52, 16), (690, 28, 90, 18), (676, 42, 60, 16), (880, 56, 74, 18), (870, 42, 50, 16),
        (116, 158, 70, 18), (134, 172, 60, 16), (300, 170, 90, 18), (322, 156, 50, 16), (492, 160, 84, 18), (516, 174, 60, 16), (680, 172, 90, 18), (700, 158, 52, 16), (872, 164, 84, 18), (890, 178, 60, 16), (216, 220, 74, 18), (604, 222, 76, 18), (806, 220, 64, 18), (24, 212, 60, 18), (412, 216, 64, 18)))
    body = f"""<g id="shadow" fill="#1B2440" fill-opacity=".11"><rect x="1" y="3" width="979" height="297" rx="18"/><rect x="2.5" y="4.5" width="976" height="294" rx="16.5"/><rect x="4" y="6" width="973" height="291" rx="15"/></g>
<rect id="frame" class="frame-edge" x="1.5" y="1.5" width="972" height="290" rx="15" fill="{edge[0]}"/>
<path id="frame-light" d="M15,6 H960" fill="none" stroke="{edge[1]}" stroke-width="4" stroke-linecap="round"/>
<g clip-path="url(#inside)">
  <rect id="land" width="980" height="300" fill="{land}"/>
  <g id="light-spots" fill="{light}">{spots}</g>
  <path id="water" fill="{r["water"]}" d="{r["water_path"]}"/>
  <path id="road-edge" d="{way}" fill="none" stroke="{r["road"]}" stroke-width="34" stroke-linejoin="round" stroke-linecap="round"/>
  <path id="road" d="{way}" fill="none" stroke="#FFFDF6" stroke-width="26" stroke-linejoin="round" stroke-linecap="round"/>
  <g id="sights">
{build.indent(r["things"]().replace("/>", "/>" + chr(10)), 4)}
  </g>
  <path id="folds" d="M245,0 V300 M490,0 V300 M735,0 V300" fill="none" stroke="#1B2440" stroke-opacity=".07" stroke-width="3"/>
  <path id="folds-light" d="M248,0 V300 M493,0 V300 M738,0 V300" fill="none" stroke="#FFFFFF" stroke-opacity=".45" stroke-width="3"/>
</g>
<rect id="inner-edge" class="frame-edge" x="11.5" y="11.5" width="952" height="266" rx="9" fill="none"/>"""
    defs = '<clipPath id="inside"><rect x="12" y="12" width="951" height="265" rx="8.5"/></clipPath>'
    parts = build.needed(body, pieces)
    text = "\n".join(parts) + body
    rules = {**rules, **CITIES[name]["style"], "frame-edge": "stroke:#1B2440; stroke-width:3; stroke-linejoin:round"}
    used = {k for names in re.findall(r'class="([^"]*)"', text) for k in names.split()}
    style = "\n".join(f"    .{n} {{ {rules[n].strip()} }}" for n in rules if n in used)
    return f"""<svg xmlns="http://www.w3.org/2000/svg" width="980" height="300" viewBox="0 0 980 300">
  <!-- Route-{name}: lies under the opponents of the chapter, who stand at x 60 + 95 j, y 190 and 100 (from above) in turn. -->
  <style>
{style}
  </style>
  <defs>
{build.indent(chr(10).join(parts), 4)}
{build.indent(defs, 4)}
  </defs>

{build.indent(body, 2)}
</svg>
"""


for name, city in CITIES.items():
    (OUT / f"Map-{name}.svg").write_text(picture(name, city))
for name, r in ROUTES.items():
    (OUT / f"Route-{name}.svg").write_text(route(name, r))
