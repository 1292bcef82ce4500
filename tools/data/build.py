#!/usr/bin/env python3
"""build.py FOLDER: writes the game's config data into the package in that folder.

The values are in the other modules here. Each ends with a list of the files that it fills.
"""

import pathlib
import re
import sys

import avatar, equipment, leagues, match, opponents, rewards, seasons, shop
from formats import database, encode, json_file, write
from rewards import RESOURCE_TYPE

MODULES = (avatar, equipment, leagues, match, opponents, rewards, seasons, shop)


def gather(kind):
    return {name: rows for module in MODULES for name, rows in getattr(module, kind, {}).items()}


def resources_in(value):
    """All resource ids in a value: in columns named "rid", and in lists of rewards."""
    if isinstance(value, dict):
        for name, part in value.items():
            yield from [part] if name.lower() == "rid" else resources_in(part)
    elif isinstance(value, list):
        for part in value:
            yield from resources_in(part)
    elif isinstance(value, str) and re.fullmatch(r"\d+x\d+(_\d+x\d+)*", value):
        yield from (int(reward.split("x")[0]) for reward in value.split("_"))


def check_equipment():
    """Checks names and card pictures. Without this check, they would only be missed once a player gets the piece."""
    assets = pathlib.Path(__file__).parents[2] / "assets"
    named = {line.split("\t")[0] for line in (assets / "texts/names.tsv").read_text("utf-8").splitlines()}
    for piece in equipment.DATABASE["equip"]:
        if piece["type"] + piece["name"] not in named:
            sys.exit(f"assets/texts/names.tsv has no line {piece['type']}{piece['name']}, which equipment.py needs")
        card = f"assets/Riruvudur/Icons/{piece['type']}-{piece['name']}.svg"
        if not (assets.parent / card).exists():
            sys.exit(f"there is no {card}, which equipment.py needs")


def main(folder):
    check_equipment()
    for name, rows in (gather("JSON") | gather("DATABASE")).items():
        if unknown := set(resources_in(rows)) - RESOURCE_TYPE.keys():
            sys.exit(f"{name} refers to resource ids that rewards.py doesn't have: {unknown}")
    for path, value in gather("JSON").items():
        write(f"{folder}/{path}", json_file(value))
    for name, rows in gather("BINARY").items():
        write(f"{folder}/Riruvudur/GenerateDatas/{name}.bytes", encode(rows))
    # Written last, because the build checks only the date of this file.
    write(f"{folder}/Riruvudur/riruvudur.db", database(gather("DATABASE")))


main(*sys.argv[1:])
