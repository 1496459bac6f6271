"""What the kits say of their units and skills: a file of `kits` each, named by the unit's stem (docs/battle.md)."""
import functools
import re
import sys
import tomllib

from tables import HERE, each_once, read

SOURCES = HERE.parent.parent / "src" / "battle"
UNIT_KEYS = {"growth", "talent"}
SKILL_KEYS = {"name", "description", "base", "growth", "worth", "adds", "rise", "attack", "fly", "hit", "target"}


@functools.cache
def boosters():
    """The skills, as stem and slot, whose ratio the battle adds to that of others of their hero."""
    return {found for path in (SOURCES / "skill").rglob("*.cpp")
            for found in re.findall(r"qyBoostedSkill<qy(\w+)_(\d)", path.read_text(encoding="utf-8"))}


def fault_in(text, stem, slot):
    """What players would read otherwise than the battle does it, or nothing."""
    if "本回合" in text:
        return "promises something for this turn alone, but buffs last into the next (直至下回合结束)"
    if (stem, slot) in boosters() and re.search("伤害[^，；。]*提高", text) and not re.search("附加|至[0-9]+%", text):
        return "raises damage by points, which reads as times (附加N%伤害, or 至N%)"
    return None


@functools.cache
def units():
    """The units as their kits have them; `kit` holds the skills by slot."""
    rows = {unit["id"]: {**unit, "kit": {}} for unit in read("units")}
    owners = {unit["stem"]: unit
              for unit in each_once("units.csv", [unit for unit in rows.values() if not unit["skills"]], "stem")}
    for path in sorted((HERE / "kits").glob("*.toml")):
        if path.stem not in owners:
            sys.exit(f"{path}: no unit of units.csv has that stem")
        unit = owners[path.stem]
        for key, value in tomllib.loads(path.read_text(encoding="utf-8")).items():
            if key in UNIT_KEYS:
                unit[key] = value
            elif key.isdigit() and int(key) < int(unit["slots"]) and set(value) <= SKILL_KEYS:
                if fault := fault_in(value.get("description", ""), path.stem, key):
                    sys.exit(f"{path}: {key} {fault}")
                unit["kit"][int(key)] = value
            else:
                sys.exit(f"{path}: can't read {key}")
    return list(rows.values())


def named_effects():
    """The effects that the battle's code names. No other number there has six digits or more."""
    numbers = (re.findall(r"(?<![\w.'])[1-9]\d{5,8}(?![\w.'])", path.read_text(encoding="utf-8"))
               for folder in ("skill", "buff") for path in (SOURCES / folder).rglob("*.cpp"))
    return {int(number) for found in numbers for number in found}


def physical(unit):
    return unit["growth"] not in ("mage", "healer", "chanter", "mageboss")


def effects_of(unit, slot):
    """The skill's effects at the start, at the attack, in flight, on those hit and at the target.

    Battles tell those who shoot from those who charge by the missile of the normal attack."""
    first = int(unit["id"]) * 10000 + slot * 10
    charges = slot == 0 and physical(unit) and unit["growth"] not in ("archer", "bowman", "engine")
    own = {"rise": first, "attack": first + 3, "fly": first + 1, "hit": 1001 if physical(unit) else 1002, "target": first + 2}
    wanted = {"attack": False, "fly": not charges, **unit["kit"].get(slot, {})}
    return [effect if wanted.get(key, True) is True else int(wanted[key]) for key, effect in own.items()]
