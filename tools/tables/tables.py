"""Reads the small source tables of this folder and writes the game's tables below config."""
import csv
from pathlib import Path

HERE = Path(__file__).parent
CONFIG = HERE.parent.parent / "config"


def read(name):
    """The rows of a source table as dictionaries."""
    with open(HERE / f"{name}.csv", encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


def write(name, columns, rows):
    """A table for the game. `columns` maps each column key to its caption, in file order."""
    path = CONFIG / f"{name}.csv"
    path.parent.mkdir(parents=True, exist_ok=True)
    # Spreadsheets take a file for UTF-8 by its byte-order mark.
    with open(path, "w", encoding="utf-8-sig", newline="") as file:
        table = csv.writer(file, lineterminator="\n")
        table.writerow(columns.values())
        table.writerow(columns)
        table.writerows([cell(value) for value in row] for row in rows)


def cell(value):
    if isinstance(value, bool):
        return int(value)
    if isinstance(value, (list, tuple)):
        return "[" + ",".join(str(cell(item)) for item in value) + "]"
    if isinstance(value, float):
        return f"{value:.4f}".rstrip("0").rstrip(".")
    return value


class Texts:
    """The texts of one table: its cells hold the keys, translators work on this file."""

    def __init__(self, name):
        self.name = name
        self.texts = {}

    def key(self, key, text):
        """The cell for a text: its key, or nothing where there is no text."""
        if not text:
            return ""
        self.texts[key] = text
        return key

    def save(self):
        write(f"language/chinese/{self.name}", {"key": "键", "text": "文本"}, self.texts.items())
