"""Writes the game's data files: config database, binary tables and JSON."""

import json
import os
import sqlite3
import struct


def table(text):
    """Parses a text table into a list of dicts. The first line has the column names; numeric cells become numbers."""
    names, *lines = (line.split() for line in text.strip().splitlines())
    assert all(len(cells) == len(names) for cells in lines), f"a row does not fit its columns: {names}"
    return [dict(zip(names, map(cell, cells))) for cells in lines]


def cell(text):
    for kind in (int, float):
        try:
            return kind(text)
        except ValueError:
            pass
    return "" if text == '""' else text


def without(column, rows):
    return [{name: value for name, value in row.items() if name != column} for row in rows]


def write(path, data):
    """Writes a file atomically: an interrupted build leaves the old one."""
    os.makedirs(os.path.dirname(path), exist_ok=True)
    temporary = f"{path}.{os.getpid()}"
    with open(temporary, "wb") as file:
        file.write(data)
    os.replace(temporary, path)


def json_file(value):
    return json.dumps(value, ensure_ascii=False).encode()


def database(tables):
    """Returns an SQLite database. Each table is a list of rows, and the first row defines the columns.

    An empty table is given as a single row instead of a list.
    """
    connection = sqlite3.connect(":memory:")
    for name, rows in tables.items():
        example, rows = (rows, []) if isinstance(rows, dict) else (rows[0], rows)
        columns = (f"{column} {'TEXT' if isinstance(value, str) else 'INTEGER'}" for column, value in example.items())
        connection.execute(f"CREATE TABLE {name} ({', '.join(columns)})")
        connection.executemany(f"INSERT INTO {name} VALUES ({', '.join(':' + column for column in example)})", rows)
    connection.commit()
    return connection.serialize()


def encode(value):
    """Encodes a binary table. A row is a tuple of its fields; tuples can nest, and lists start with their length."""
    if isinstance(value, float):
        return struct.pack("<f", value)
    if isinstance(value, int):
        return compact(value & 0xFFFFFFFF)
    if isinstance(value, str):
        return compact(len(value.encode())) + value.encode()
    fields = b"".join(map(encode, value))
    return compact(len(value)) + fields if isinstance(value, list) else fields


def compact(number):
    """An integer in 1 to 5 bytes, big-endian. The first byte starts with a 1 bit for each byte that follows."""
    for more, mark in enumerate((0x00, 0x80, 0xC0, 0xE0)):
        if number < 1 << (7 + 7 * more):
            return (number | mark << 8 * more).to_bytes(more + 1, "big")
    return b"\xF0" + number.to_bytes(4, "big")
