"""Reads the game's sheets for what is drawn after them; game/data/TableJson.h tells how they are written."""
import json
import os

GAME = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "system", "Table", "Game")


def rows(sheet):
    with open(os.path.join(GAME, sheet + ".json")) as file:
        table = json.load(file)
    columns = table["columns"]
    return [{**columns, **row} if isinstance(columns, dict) else dict(zip(columns, row)) for row in table["rows"]]
