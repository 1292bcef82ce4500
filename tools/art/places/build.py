#!/usr/bin/env python3
"""python3 build.py [word ...]   composes the pictures whose path contains one of the words (default: all) into the assets.
A scene (scenes/NAME.py) has PATH, STYLE, DEFS, FAR, CROWD, COURT; pieces come from pieces/*.svg, helpers from kit.py."""
import importlib.util, pathlib, re, sys
from xml.parsers import expat

HERE = pathlib.Path(__file__).resolve().parent
ASSETS = pathlib.Path(__file__).resolve().parents[3] / "assets"
sys.path.insert(0, str(HERE))
sys.dont_write_bytecode = True
import kit


def library():
    """Every piece (child of <defs>) of pieces/*.svg by its id, and the style rules in order."""
    pieces, rules = {}, {}
    for f in sorted((HERE / "pieces").glob("*.svg")):
        data, stack, start = f.read_bytes(), [], {}
        p = expat.ParserCreate()

        def opened(tag, attrs):
            stack.append(tag)
            if len(stack) == 3 and stack[1] == "defs":
                start["at"], start["id"] = p.CurrentByteIndex, attrs["id"]

        def closed(tag):
            if len(stack) == 3 and stack[1] == "defs":
                at = p.CurrentByteIndex                       # of </tag>, or just behind <tag/>
                end = data.index(b">", at) + 1 if data[at:at + 2] == b"</" else at
                pieces[start["id"]] = data[start["at"]:end].decode().replace("\n    ", "\n")
            stack.pop()
        p.StartElementHandler, p.EndElementHandler = opened, closed
        p.Parse(data, True)
        rules.update(re.findall(r"^\s*\.([\w-]+)\s*\{(.*?)\}\s*$", data.decode(), re.M))
    return pieces, rules


def needed(text, pieces):
    """The pieces a text refers to, each after those it is built from."""
    done = []

    def visit(t):
        for name in re.findall(r'(?:href="|url\()#([\w-]+)', t):
            if name in pieces and name not in done:
                visit(pieces[name])
                done.append(name)
    visit(text)
    return [pieces[n] for n in done]


def indent(text, by):
    return "\n".join(" " * by + line for line in text.strip("\n").splitlines() if line.strip())


def compose(scene, pieces, rules):
    defs = scene.DEFS
    body = "\n".join(f'  <g id="{name}"{more}>\n{indent(part, 4)}\n  </g>\n' for name, more, part in (
        ("far", "", scene.FAR), ("crowd", "", scene.CROWD), ("court", "", scene.COURT),
        ("lines", f' fill="{getattr(scene, "LINE", "#FFFFFF")}"', kit.LINES)))
    own = set(re.findall(r' id="([\w-]+)"', defs))
    parts = needed(defs + body, {k: v for k, v in pieces.items() if k not in own})
    text = "\n".join(parts) + defs + body
    rules = {**rules, **scene.STYLE}
    used = {c for names in re.findall(r'class="([^"]*)"', text) for c in names.split()}
    if used - set(rules):
        sys.exit(f"{scene.PATH}: unknown classes {used - set(rules)}")
    missing = set(re.findall(r'(?:href="|url\()#([\w-]+)', text)) - set(re.findall(r'id="([\w-]+)"', text))
    if missing:
        sys.exit(f"{scene.PATH}: unknown pieces {missing}")
    style = "\n".join(f"    .{n} {{ {rules[n].strip()} }}" for n in rules if n in used)
    about = scene.__doc__.strip().splitlines()[0]
    return f"""<svg xmlns="http://www.w3.org/2000/svg" width="1500" height="980" viewBox="0 0 1500 980">
  <!-- {about} Net at x 750, feet at y 690, lower edge of the window at y 860. -->
  <style>
{style}
  </style>
  <defs>
{indent(chr(10).join(parts), 4)}
{indent(defs, 4)}
  </defs>

{body}</svg>
"""


def menu(court, name, veil):
    """A menu background: the court a little nearer and lower, soft, under a veil of one colour."""
    head, body = court.split("  </defs>\n", 1)
    head = re.sub(r'height="980" viewBox="0 0 1500 980"', 'height="852" viewBox="0 0 1500 852"', head)
    head = re.sub(r"<!--.*?-->", f"<!-- {name}: the court of the same name made calm by build.py. A 1136 x 640 window shows the middle. -->", head, count=1)
    color, share = veil
    body = body.rsplit("</svg>", 1)[0].strip("\n")
    return f"""{head}    <filter id="soft" filterUnits="userSpaceOnUse" x="-20" y="-20" width="1540" height="892"><feGaussianBlur stdDeviation="3"/></filter>
    <linearGradient id="veil" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{color}" stop-opacity="{share * .7:g}"/><stop offset=".55" stop-color="{color}" stop-opacity="{share:g}"/><stop offset="1" stop-color="{color}" stop-opacity="{share * .6:g}"/></linearGradient>
  </defs>

  <!-- once sharp, since the blur thins out at the edges of the picture, then once soft -->
  <g id="place" transform="translate(-60 -107) scale(1.08)">
{indent(body, 2)}
  </g>
  <use href="#place" filter="url(#soft)"/>
  <rect id="veil-over-all" width="1500" height="852" fill="url(#veil)"/>
</svg>
"""


def scenes():
    for f in sorted((HERE / "scenes").glob("*.py")):
        spec = importlib.util.spec_from_file_location(f.stem, f)
        module = importlib.util.module_from_spec(spec)
        spec.loader.exec_module(module)
        yield from getattr(module, "ALL", [module])


def write(path, text):
    out = ASSETS / "Riruvudur" / (path + ".svg")
    out.parent.mkdir(parents=True, exist_ok=True)
    out.write_text(text)
    print(out.relative_to(ASSETS), out.stat().st_size)


if __name__ == "__main__":
    words = sys.argv[1:]
    pieces, rules = library()
    for scene in scenes():
        if not words or any(w in scene.PATH for w in words):
            court = compose(scene, pieces, rules)
            write(scene.PATH, court)
            if hasattr(scene, "VEIL_OF_MENU"):
                name = scene.PATH.replace("Game", "Menu")
                write(name, menu(court, name.split("/")[1], scene.VEIL_OF_MENU))
