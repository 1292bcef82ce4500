"""The clips of the player's figure by their kind of movement. Any clip of a kind may play; both sides of an online
match take the first one in the figure's own file."""

import json
import pathlib

FIGURE = pathlib.Path(__file__).parents[2] / "assets/Riruvudur/Animation/REF_Body"
CLIPS = json.loads((FIGURE / "clips.json").read_bytes())["clips"]

DATABASE = {"animation": [{"spineName": clip["name"], "typeID": clip["kind"], "locked": 0} for clip in CLIPS]}
