#!/usr/bin/env python3
"""build.py FOLDER: writes the game's config data into the package in that folder.

The values stand in the other modules here, each of which says at its end into which files they go.
"""

import sys

import avatar, equipment, leagues, match, opponents, rewards, seasons, shop
from formats import database, encode, json_file, write

MODULES = (avatar, equipment, leagues, match, opponents, rewards, seasons, shop)


def gather(kind):
    return {name: rows for module in MODULES for name, rows in getattr(module, kind, {}).items()}


def main(folder):
    for path, value in gather("JSON").items():
        write(f"{folder}/{path}", json_file(value))
    for name, rows in gather("BINARY").items():
        write(f"{folder}/Riruvudur/GenerateDatas/{name}.bytes", encode(rows))
    # Last, because the build takes its date for that of all of them.
    write(f"{folder}/Riruvudur/riruvudur.db", database(gather("DATABASE")))


main(*sys.argv[1:])
