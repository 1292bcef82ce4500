#!/usr/bin/env python3
"""Draws the costumes of wardrobe.py and their card pictures."""
import pathlib
import cards, draw, wardrobe

GAME = pathlib.Path(__file__).resolve().parents[3] / "assets/Riruvudur"
PARTS = {"backarm_shirt": "upper sleeve", "forearm_shirt": "lower sleeve", "backleg_short": "thigh", "foreleg_short": "lower leg", "socks": "sock", "shoe": "shoe"}
OUT, ICONS = GAME / "equips", GAME / "Icons"


def build():
    for name, (note, colours, parts) in wardrobe.COSTUMES.items():
        folder = OUT / name
        folder.mkdir(parents=True, exist_ok=True)
        for old in folder.glob("*.svg"):
            old.unlink()
        for part, art in parts.items():
            if part.startswith("body") or part == "hair":
                (folder / f"{part}.svg").write_text(draw.picture(part, f"{name}: {note}", colours, art))
            else:
                text = draw.picture("right_" + part, f"{name}: near {PARTS[part]}" + ("" if art else ", empty (clears the slot)"), colours, art)
                (folder / f"right_{part}.svg").write_text(text)
                (folder / f"left_{part}.svg").write_text(draw.far(text))
        ICONS.mkdir(exist_ok=True)
        (ICONS / f"Body-{name}.svg").write_text(cards.card(name, {f.stem: f.read_text() for f in folder.glob("*.svg")}))


if __name__ == "__main__":
    build()
