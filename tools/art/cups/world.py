#!/usr/bin/env python3
"""The world cup's map, 1500 x 852, centred. Stages in the scene: STAGES minus 182, 746 minus y."""
import math, pathlib

STAGES = [(300, 292), (344, 420), (474, 372), (470, 240), (790, 296), (946, 262), (1132, 286), (1004, 404), (846, 448), (668, 440), (738, 606), (872, 632), (1166, 640), (1016, 556)]

MAIN = [(392, 300), (388, 230), (420, 150), (500, 176), (560, 130), (650, 140), (730, 108), (860, 116), (960, 96), (1080, 112), (1200, 104), (1290, 140), (1250, 186), (1180, 196), (1130, 190), (1080, 214), (1030, 222), (1028, 290), (1000, 330), (940, 334), (918, 346),
        (960, 356), (1060, 366), (1080, 420), (1030, 462), (950, 470), (922, 500), (900, 524), (846, 530), (800, 514), (782, 470), (748, 452), (738, 486), (706, 520), (668, 542), (632, 514), (598, 468), (572, 444), (560, 480), (540, 520), (496, 526), (478, 476), (462, 452),
        (428, 462), (416, 500), (340, 512), (258, 500), (252, 440), (280, 404), (340, 372), (380, 350)]
ISLES = {
    "britain": [(250, 260), (290, 222), (344, 236), (360, 290), (352, 344), (296, 352), (244, 340)],
    "japan": [(1112, 240), (1154, 214), (1198, 232), (1194, 292), (1166, 340), (1112, 366), (1058, 354), (1068, 316), (1102, 288)],
    "malaysia": [(676, 590), (726, 562), (786, 574), (802, 636), (756, 680), (690, 668)],
    "singapore": [(826, 604), (874, 582), (924, 602), (930, 660), (874, 690), (822, 668)],
    "indonesia": [(950, 530), (1000, 504), (1070, 512), (1100, 552), (1070, 600), (1010, 618), (952, 596)],
    "australia": [(1090, 640), (1118, 592), (1190, 572), (1270, 590), (1316, 650), (1296, 726), (1210, 750), (1140, 722), (1092, 704)],
    "africa": [(210, 590), (300, 566), (420, 574), (500, 604), (560, 640), (600, 700), (590, 800), (560, 900), (220, 900), (150, 780), (150, 660)],
    "greenland": [(70, 90), (170, 60), (250, 90), (240, 150), (170, 190), (90, 160)],
    "new": [(1360, 720), (1400, 690), (1440, 710), (1430, 770), (1380, 800), (1350, 770)],
    "iceland": [(300, 140), (340, 126), (374, 146), (352, 172), (312, 170)],
}


def smooth(points, pull=.17):
    """A closed soft outline through the points."""
    n, out = len(points), f"M{points[0][0]},{points[0][1]}"
    for i in range(n):
        (ax, ay), (bx, by), (cx, cy), (dx, dy) = (points[(i + k) % n] for k in (-1, 0, 1, 2))
        out += f" C{bx + (cx - ax) * pull:.0f},{by + (cy - ay) * pull:.0f} {cx - (dx - bx) * pull:.0f},{cy - (dy - by) * pull:.0f} {cx},{cy}"
    return out + " Z"


def route():
    """A dotted way from stage to stage, bending a little."""
    out = f"M{STAGES[0][0]},{STAGES[0][1]}"
    for i in range(13):
        (ax, ay), (bx, by) = STAGES[i], STAGES[i + 1]
        side = -.14 if i in (3, 11) else .1 * (-1) ** i
        out += f" Q{(ax + bx) / 2 - (by - ay) * side:.0f},{(ay + by) / 2 + (bx - ax) * side:.0f} {bx},{by}"
    return out


def rays(count=14, length=210, width=.1):
    angles = [2 * math.pi * k / count for k in range(count)]
    return "".join(f"M0,0 L{length * math.cos(a - width):.0f},{length * math.sin(a - width):.0f} L{length * math.cos(a + width):.0f},{length * math.sin(a + width):.0f} Z" for a in angles)


def tree(x, y, s=1):
    return f'<use href="#tree" transform="translate({x} {y}) scale({s})"/>'


def hill(x, y, s=1):
    return f'<use href="#peak" transform="translate({x} {y}) scale({s})"/>'


def cloud(x, y, s=1):
    return f'<use href="#cloud" transform="translate({x} {y}) scale({s})"/>'


land = " ".join(smooth(p) for p in (MAIN, *ISLES.values()))
svg = f"""<svg xmlns="http://www.w3.org/2000/svg" width="1500" height="852" viewBox="0 0 1500 852">
  <!-- Map of the world cup. A 1136 x 640 window shows the middle; the dotted way joins the 14 stages of WorldCupLayer. -->
  <style>
    .land {{ fill:#9FE0A4 }}
    .land-dark {{ fill:#4FA77C }}
    .shallow {{ fill:none; stroke:#A6E0F6; stroke-width:30; stroke-linejoin:round }}
    .shallow-far {{ fill:none; stroke:#8BD4F3; stroke-width:58; stroke-linejoin:round }}
    .meadow {{ fill:#BBECB4 }}
    .sand {{ fill:#FFE3A6 }}
    .snow {{ fill:#F1FAFF }}
    .leaf {{ fill:#5CC48C }}
    .leaf-dark {{ fill:#3FA679 }}
    .trunk {{ fill:#A56B3F }}
    .rock {{ fill:#A9BCD0 }}
    .rock-dark {{ fill:#8CA2BB }}
    .white {{ fill:#FFFFFF }}
    .cloud-dark {{ fill:#D5EFFC }}
    .wave {{ fill:none; stroke:#FFFFFF; stroke-opacity:.55; stroke-width:4; stroke-linecap:round }}
    .way-edge {{ fill:none; stroke:#2F7FB8; stroke-opacity:.18; stroke-width:14; stroke-linecap:round }}
    .way {{ fill:none; stroke:#FFFFFF; stroke-width:8; stroke-linecap:round; stroke-dasharray:.1 17 }}
    .red {{ fill:#E5686B }}
    .wood {{ fill:#D9965A }}
  </style>
  <defs>
    <radialGradient id="glow"><stop offset="0" stop-color="#FFF7D6" stop-opacity=".95"/><stop offset=".5" stop-color="#FFF3B8" stop-opacity=".5"/><stop offset="1" stop-color="#FFF3B8" stop-opacity="0"/></radialGradient>
    <radialGradient id="glow-rays" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="210"><stop offset=".2" stop-color="#FFFBE6" stop-opacity=".75"/><stop offset="1" stop-color="#FFFBE6" stop-opacity="0"/></radialGradient>
    <path id="all-land" d="{land}"/>
    <clipPath id="on-land"><use href="#all-land"/></clipPath>
    <g id="tree"><path class="trunk" d="M-3,0 V-12 H3 V0 Z"/><circle class="leaf-dark" cx="1" cy="-20" r="13"/><circle class="leaf" cx="-1.5" cy="-22" r="11"/></g>
    <g id="peak"><path class="rock" d="M-34,0 L0,-46 L34,0 Z"/><path class="rock-dark" d="M0,-46 L34,0 H8 Z"/><path class="white" d="M0,-46 L12,-29.700 L4,-25 L-2,-30 L-9,-25 L-12.600,-29 Z"/></g>
    <g id="cloud"><path class="white" d="M-62,16 A22,22 0 0 1 -46,-22 A31,31 0 0 1 12,-30 A25,25 0 0 1 49,-12 A17,17 0 0 1 58,16 Z"/><path class="cloud-dark" d="M-76,8 Q0,17 72,6 A13,13 0 0 1 58,16 H-62 Q-73,16 -76,8 Z"/></g>
    <g id="boat"><path class="wood" d="M-30,0 H30 L20,16 H-20 Z"/><path class="white" d="M-3,-5 V-44 L-28,-5 Z"/><path class="red" d="M3,-5 V-50 L27,-5 Z"/></g>
    <g id="whale"><path fill="#4F8FD0" d="M-44,10 C-46,-18 -14,-28 10,-20 C28,-14 36,0 50,-2 C54,-10 52,-20 46,-26 C56,-26 62,-20 63,-12 C68,-18 76,-18 82,-14 C76,-4 68,2 60,6 C46,18 26,20 0,20 C-24,20 -42,22 -44,10 Z"/><path fill="#D5EFFC" d="M-43,12 C-20,18 6,14 20,6 C14,18 0,20 -10,20 C-28,20 -41,20 -43,12 Z"/><circle fill="#1B2440" cx="-28" cy="-1" r="3"/><path class="wave" d="M-12,-32 q-2,-14 -14,-14 M-12,-32 q2,-14 14,-14"/></g>
  </defs>

  <rect id="sea" width="1500" height="852" fill="#6FC6EE"/>
  <use class="shallow-far" href="#all-land"/>
  <use class="shallow" href="#all-land"/>
  <use id="coast" class="land-dark" transform="translate(0 9)" href="#all-land"/>
  <use id="land" class="land" href="#all-land"/>
  <g id="regions" clip-path="url(#on-land)">
    <path class="snow" d="M380,60 H1320 V160 C1230,150 1190,176 1110,160 C1010,140 930,170 840,152 C740,132 640,180 560,160 C500,146 470,190 380,180 Z M40,40 H270 V150 Q180,180 40,160 Z M280,110 H390 V150 H280 Z"/>
    <path class="sand" d="M440,560 C500,540 520,470 580,430 C600,420 620,440 610,480 L560,560 Z M130,560 H620 V690 C520,660 420,700 300,670 C240,650 180,690 130,670 Z M1150,640 C1180,600 1250,610 1270,650 C1280,700 1230,720 1190,706 C1150,700 1136,670 1150,640 Z"/>
    <path class="meadow" d="M560,230 C640,190 720,240 700,290 C680,340 580,330 550,290 C540,270 540,244 560,230 Z M860,360 C900,340 960,380 930,420 C900,440 850,430 846,400 Z M1090,150 C1140,140 1180,170 1150,190 C1110,200 1070,180 1090,150 Z M270,430 C300,410 320,450 300,480 C280,500 262,470 270,430 Z"/>
  </g>
  <g id="sights">
    {hill(620, 400, .9)}{hill(664, 394, 1.1)}{hill(712, 398, .85)}{hill(590, 236, .8)}
    {tree(560, 300)}{tree(590, 312, .9)}{tree(622, 296)}{tree(690, 214)}{tree(716, 226, .9)}{tree(860, 196)}{tree(888, 206, .9)}{tree(1176, 164, .9)}{tree(572, 268, .8)}{tree(1000, 176)}{tree(1030, 168, .9)}{tree(900, 372, .9)}
    {tree(250, 790)}{tree(280, 800, .9)}{tree(480, 780)}{tree(512, 770, .9)}{tree(1260, 706, .9)}
  </g>
  <path class="wave" d="M120,330 q14,-12 28,0 t28,0 M100,470 q14,-12 28,0 t28,0 M610,600 q12,-10 24,0 t24,0 M640,700 q14,-12 28,0 t28,0 M1230,450 q14,-12 28,0 t28,0 M1330,340 q14,-12 28,0 t28,0 M700,760 q14,-12 28,0 t28,0 M1350,560 q14,-12 28,0 t28,0 M40,230 q12,-10 24,0 t24,0"/>
  <use href="#boat" transform="translate(1262 356)"/>
  <use href="#whale" transform="translate(986 716) scale(.7)"/>
  <use href="#boat" transform="translate(150 400) scale(-.9 .9)"/>
  <g id="light-of-the-cup" transform="translate(358 638)"><circle r="150" fill="url(#glow)"/><path fill="url(#glow-rays)" d="{rays()}"/></g>
  <path class="way-edge" d="{route()}"/>
  <path class="way" d="{route()}"/>
  <g id="clouds" fill-opacity=".92">{cloud(96, 250, .8)}{cloud(1390, 250, 1)}{cloud(1400, 610, .8)}{cloud(80, 700, 1)}</g>
</svg>
"""
(pathlib.Path(__file__).resolve().parents[3] / "assets/Riruvudur/Shared/cups/world.svg").write_text(svg)
