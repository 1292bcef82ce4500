#!/usr/bin/env python3
"""Write poses.json from the table at the end: feet and hands are put where they belong, the bone rotations follow.

pose(name, pelvis, near leg, far leg, near arm, far arm, tilt, lean, head, face, show)
  pelvis  x, y of the pelvis, y up, ground at 0
  leg     ("flat", x) ankle over x, sole on the ground; ("toe", x, a) tiptoe at x, foot turned by a; ("heel", x, a) the same
          on the heel; ("free", thigh, shin, foot) world directions
  arm     world directions of upper arm, forearm, hand (and racket): 0 forward, 90 up, -90 down;
          or ("reach", x, y, elbow 1 up or -1 down, hand, racket) with the wrist at x, y
  tilt, lean, head   world tilt of pelvis, torso and head, + is backward
"""
import json, math
from pose import FIGURE, RIG, turned

BONE = {b["name"]: b for b in RIG["bones"]}
TABLE = []


def joint(origin, rotation, name):
    x, y = turned(BONE[name]["x"], BONE[name]["y"], rotation)
    return origin[0] + x, origin[1] + y


def reach(name, first, second, start, goal, bend):
    """World directions of two bones that lead from start to goal."""
    a, b = BONE[first]["length"], BONE[second]["length"]
    dx, dy = goal[0] - start[0], goal[1] - start[1]
    d = math.hypot(dx, dy)
    if d > a + b + 1:
        print(f"{name}: {second} is {d - a - b:.0f} short")
    d = min(d, a + b - .5)
    base = math.degrees(math.atan2(dy, dx))
    return (base + bend * math.degrees(math.acos((a * a + d * d - b * b) / (2 * a * d))),
            base - bend * math.degrees(math.acos((b * b + d * d - a * a) / (2 * b * d))))


def pose(name, pelvis, near_leg, far_leg, near_arm, far_arm, tilt=0, lean=0, head=0, face=None, show=None):
    world = {"root": 0, "pelvis": 90 + tilt, "body": 90 + lean, "head": 90 + head}
    for side, leg in (("right", near_leg), ("left", far_leg)):
        thigh, shin, foot = leg[1:] if leg[0] == "free" else (0, 0, 0)
        if leg[0] != "free":
            foot = leg[2] if len(leg) > 2 else 0
            dx, dy = turned(*{"flat": (0, -30), "toe": (44, -29), "heel": (-18, -30)}[leg[0]], foot)
            hip = joint(pelvis, 90 + tilt, side + "_thigh")
            thigh, shin = reach(name, side + "_thigh", side + "_leg", hip, (leg[1] - dx, -dy), 1)
        world.update({side + "_thigh": thigh, side + "_leg": shin, side + "_foot": foot})
    for side, arm in (("right", near_arm), ("left", far_arm)):
        if arm[0] == "reach":
            shoulder = joint(pelvis, 90 + lean, side + "_backarm")
            arm = (*reach(name, side + "_backarm", side + "_forearm", shoulder, arm[1:3], arm[3]), *arm[4:])
        world.update(zip((side + "_backarm", side + "_forearm", side + "_hand", "racket"), arm))
    out = {}
    for b in RIG["bones"][1:]:
        r = round((world[b["name"]] - world[b["parent"]] - b["rotation"] + 180) % 360 - 180, 1)
        if r:
            out[b["name"]] = int(r) if r == int(r) else r
    row = f'  "{name}": {{"root": {json.dumps([pelvis[0], pelvis[1] - BONE["pelvis"]["y"]])},\n    "bones": {json.dumps(out)}'
    TABLE.append(row + "".join(f', "{k}": {json.dumps(v)}' for k, v in (("face", face), ("show", show)) if v) + "}")


fist = {"left_hand": "left_hand_Close"}
pose("stand", (-4, 171), ("flat", -24), ("flat", 34), (-84, 76, 88, 146), (-52, -146, -140), 2, 3, 2)
pose("stance", (-8, 142), ("toe", -30, -14), ("flat", 54), (-92, -2, 22, 50), (-56, 28, 38), -12, -24, -4)
pose("run_contact_1", (0, 156), ("heel", 50, 14), ("free", -122, -176, -70), (-150, -66, -50, 0), (-46, 46, 56), -8, -20, -6, show=fist)
pose("run_pass_1", (0, 178), ("toe", 10, -30), ("free", -12, -112, -24), (-116, -30, -16, 34), (-84, 0, 10), -6, -18, -6, show=fist)
pose("run_contact_2", (0, 156), ("free", -122, -178, -70), ("heel", 62, 14), (-62, 14, 26, 56), (-150, -66, -50), -8, -20, -6, show=fist)
pose("run_pass_2", (0, 178), ("free", -14, -114, -24), ("toe", 10, -30), (-96, -10, 6, 48), (-112, -26, -10), -6, -18, -6, show=fist)
pose("high_windup", (-18, 154), ("flat", -56), ("heel", 60, 14), (176, 76, 95, 140), (46, 66, 74), 6, 16, 18, "hit")
pose("high_contact", (18, 172), ("toe", -58, -60), ("flat", 50), (98, 82, 74, 60), (-70, 24, 30), 0, -20, 8, "hit", fist)
pose("high_follow", (28, 150), ("toe", -56, -56), ("flat", 72), (-14, -42, -56, -78), (-146, -172, 176), -14, -32, -10)
pose("low_windup", (4, 136), ("flat", 68), ("toe", -64, -44), (-146, -110, -120, -170), (-20, 20, 24), -10, -22, -6)
pose("low_contact", (26, 116), ("flat", 100), ("toe", -76, -50), (-50, -32, -22, -10), (160, 176, 170), -12, -38, -4, "hit")
pose("smash_takeoff", (0, 188), ("toe", -10, -56), ("free", -4, -96, -30), (178, 84, 100, 146), (54, 74, 80), 4, 12, 20, "hit")
pose("smash_contact", (10, 262), ("free", -108, -196, -86), ("free", -60, -146, -60), (94, 74, 60, 40), (-60, 24, 30), -6, -30, 2, "hit", fist)
pose("serve_ready", (-8, 164), ("flat", -50), ("flat", 42), (-132, -84, -84, -130), (-8, 26, 34), 0, -2, -6)
pose("serve_contact", (2, 165), ("toe", -36, -20), ("flat", 46), (-72, -36, -30, -24), (-14, 40, 50), -2, -10, -10)
pose("win", (0, 210), ("free", -74, -150, -40), ("free", -20, -110, -20), (118, 86, 92, 104), (50, 96, 100), 4, 8, 14, "win", fist)
pose("lose", (0, 160), ("flat", -26), ("flat", 30), (-96, -82, -96, -146), (-66, -82, -90), -6, -20, -36, "lose")
pose("exhausted", (-20, 144), ("flat", -30), ("flat", 42), ("reach", 86, 163, -1, -60, -94), ("reach", 52, 108, -1, -100), -18, -44, -20, "tired")

(FIGURE / "poses.json").write_text("{\n" + ",\n".join(TABLE) + "\n}\n")
