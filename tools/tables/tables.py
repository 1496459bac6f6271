"""Reads the small source tables of this folder and writes the game's tables below config."""
import csv
from collections import Counter
from pathlib import Path

HERE = Path(__file__).parent
CONFIG = HERE.parent.parent / "config"
WRITTEN = set()


def read(name):
    """The rows of a source table, in whichever feature's folder it lies, as dictionaries."""
    found = list(HERE.rglob(f"{name}.csv"))
    if len(found) != 1:
        raise SystemExit(f"{len(found)} source tables are named {name}.csv")
    with open(found[0], encoding="utf-8", newline="") as file:
        table = csv.DictReader(file)
        return each_once(f"{name}.csv", list(table), table.fieldnames[0])


def each_once(table, rows, column):
    """The rows, of which no two may have the same in that column."""
    twice = [name for name, count in Counter(row[column] for row in rows).items() if count > 1]
    if twice:
        raise SystemExit(f"{table}: more than one row has the {column} {', '.join(twice)}")
    return rows


def write(name, columns, rows):
    """A table for the game. `columns` maps each column key to its caption, in file order."""
    with open_table(name) as file:
        table = csv.writer(file, lineterminator="\n")
        table.writerow(columns.values())
        table.writerow(columns)
        table.writerows([cell(value) for value in row] for row in rows)


def write_with_texts(name, columns, rows):
    """The same for a table with texts: `rows` is called with its Texts."""
    texts = Texts(name)
    write(name, columns, rows(texts))
    texts.save()


def open_table(name):
    if name in WRITTEN:
        raise SystemExit(f"config/{name}.csv is made twice")
    WRITTEN.add(name)
    path = CONFIG / f"{name}.csv"
    path.parent.mkdir(parents=True, exist_ok=True)
    # Spreadsheets take a file for UTF-8 by its byte-order mark.
    return open(path, "w", encoding="utf-8-sig", newline="")


def cell(value):
    if isinstance(value, bool):
        return int(value)
    if isinstance(value, (list, tuple)):
        return "[" + ",".join(str(cell(item)) for item in value) + "]"
    if isinstance(value, float):
        return f"{value:.4f}".rstrip("0").rstrip(".")
    return value


class Numbers:
    """The numbers by which saves know the rows of a table. numbers.csv has them, told by what each row is about: so a row keeps
    its number wherever it stands, a new one gets the next, and nobody gets that of a row that is gone."""
    known = {}

    def __init__(self, table, first=1):
        if not Numbers.known:
            Numbers.known.update((row["row"], int(row["number"])) for row in read("numbers"))
        self.table, self.given = table, set()
        self.last = max((number for row, number in Numbers.known.items() if row.startswith(f"{table}: ")), default=first - 1)

    def of(self, *about):
        row = f"{self.table}: {' '.join(map(str, about))}"
        if row in self.given:
            raise SystemExit(f"Two rows are about the same: {row}")
        self.given.add(row)
        if row not in Numbers.known:
            self.last += 1
            Numbers.known[row] = self.last
        return Numbers.known[row]


class Texts:
    """The texts of one table: its cells hold the keys, translators work on this file."""

    def __init__(self, name):
        self.name = Path(name).name
        self.texts = {}

    def key(self, key, text):
        """The cell for a text: its key, or nothing where there is no text."""
        if not text:
            return ""
        self.texts[key] = text
        return key

    def save(self):
        with open_table(f"language/chinese/data/{self.name}") as file:
            csv.writer(file, lineterminator="\n").writerows([("key", "text"), *self.texts.items()])


def curve(points, last=None):
    """The values of levels 1 up to the last one, drawn through the known points: it never falls between them."""
    levels = sorted(points)
    values = []
    for level in range(levels[0], (last or levels[-1]) + 1):
        after = next((known for known in levels if known >= level), levels[-1])
        before = max(known for known in levels if known <= level)
        if before == after or level > levels[-1]:
            values.append(points[before])
            continue
        share = (level - before) / (after - before)
        low, high = points[before], points[after]
        value = low * (high / low) ** share if low > 0 else low + (high - low) * share
        values.append(max(tidy(value), min(low, high)))
    return values


def between(points, level):
    """The value of one level on the same line, as exact as it is; beyond the known points it stays."""
    low = max((known for known in points if known <= level), default=min(points))
    high = min((known for known in points if known >= level), default=max(points))
    return points[low] * (points[high] / points[low]) ** ((level - low) / (high - low) if high > low else 0)


def tidy(value):
    """Two telling digits, as designers write costs."""
    step = 10 ** max(len(str(int(value))) - 2, 0)
    return int(value // step * step)
