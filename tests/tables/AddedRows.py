#!/usr/bin/env -S python3 -X utf8
"""Adds heroes, a troop, a weapon, a relation, a place of the world, goods and tasks to the source tables, each before all others
of its kind, and fails if tools/make-tables then changes anything that was there: saves hold its numbers, and players what it gives.
"""
import csv
import shutil
import subprocess
import sys
import tempfile
from collections import Counter
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent.parent
# Shares of all that may be drawn: they must change.
SHARES = {"tavern/barProbabilityDetail.csv": "probability"}


def add(table, numbers, **cells):
    """Puts a row on top, with the next free number of those."""
    with open(table, encoding="utf-8", newline="") as file:
        rows = list(csv.DictReader(file))
    taken = [int(row["id"]) for row in rows if int(row["id"]) in numbers]
    added = {**dict.fromkeys(rows[0], ""), "id": max(taken) + 1, **cells}
    with open(table, "w", encoding="utf-8", newline="") as file:
        writer = csv.DictWriter(file, rows[0], lineterminator="\n")
        writer.writeheader()
        writer.writerows([added, *rows])
    return added["id"]


def add_to_all(tables):
    """The numbers of the new heroes."""
    def unit(numbers, stem, country, rarity, growth):
        return add(tables / "hero/units.csv", numbers, stem=stem, name=stem, title=stem, country=country, rarity=rarity, sex="f",
                   growth=growth, slots=5, order="0|2")

    unit(range(1, 100), "AddedTroop", "Qun", "B", "soldier")
    heroes = [unit(range(1000, 1100), "Added", "Wei", "B", "striker"), unit(range(2100, 2200), "AddedSP", "Shu", "S", "mage"),
              unit(range(3100, 3200), "AddedLord", "Wu", "S", "guard"), unit(range(4000, 4100), "AddedHealer", "Qun", "A", "healer")]
    add(tables / "bag/weapons.csv", range(1031000, 1032000), hero=heroes[0], types=1, name="Added")
    add(tables / "hero/relations.csv", range(1, 1000), name="Added", heroes="Added|AddedLord|Caocao")
    add(tables / "world/nodes.csv", range(1, 1000), kind="ore", name="Added", tech=1, x=1000, y=1000, lineup=101, desc="Added")
    return heroes


# Where lists of goods and tasks begin in the makers, and what is put there.
FIRST_OF_LISTS = {
    "shop/goods.py": {"(NORMAL_SHOP, GOLD): [": '(ITEM, item("放大镜"), 1, 100, 1),', "NORMAL_HEROES = [": "2008,"},
    "season/month_tasks.py": {"CHAINS = [": '("Arena", "Count", "gouMaiShangPin", "arena", [1, 2, 3, 4, 5], USUAL),'},
    "newcomer/newer_tasks.py": {'("Player", "Login", 1, 0, ""),': '("Pata", "Count", 1, 0, "pata"),'},
    "activity/seven_days.py": {"TASKS = [": '("Mail", "Count", 0, 1, "mail"),'},
    "kingroad/king_road.py": {"SERIES = [": "(11, 5, [1, 2, 3, 4, 5]),"},
}


def add_to_lists(tables):
    for maker, lists in FIRST_OF_LISTS.items():
        text = (tables / maker).read_text(encoding="utf-8")
        for start, row in lists.items():
            if start not in text:
                raise SystemExit(f"{maker} has no {start}")
            text = text.replace(start, start + row)
        (tables / maker).write_text(text, encoding="utf-8")


def rows_of(config, name):
    with open(config / name, encoding="utf-8-sig", newline="") as file:
        rows = list(csv.reader(file))
    shares = rows[1].index(SHARES[name]) if name in SHARES else len(rows[1])
    return Counter(tuple(row[:shares] + row[shares + 1:]) for row in rows)


def faults(config, heroes):
    for path in sorted(config.rglob("*.csv")):
        name = str(path.relative_to(config))
        lost = rows_of(ROOT / "config", name) - rows_of(config, name)
        yield from (f"config/{name} has changed: {','.join(row)}" for row in list(lost)[:3])
    # Each has bonds, and its fragments can be had.
    for name, column in (("hero/fateHero.csv", 1), ("hero/heroServant.csv", 0), ("shop/shop.csv", 3)):
        known = {row[column] for row in rows_of(config, name)}
        yield from (f"config/{name} has nothing for the new hero {hero}" for hero in heroes if str(hero) not in known)


with tempfile.TemporaryDirectory() as folder:
    root = Path(folder)
    shutil.copytree(ROOT / "tools", root / "tools")
    (root / "src").symlink_to(ROOT / "src")
    (root / "config").mkdir()
    heroes = add_to_all(root / "tools/tables")
    add_to_lists(root / "tools/tables")
    subprocess.run([root / "tools/make-tables"], check=True)
    sys.exit("\n".join(faults(root / "config", heroes)) or 0)
