"""The player's levels and head frames."""
from tables import curve, read, write, write_with_texts

PLAYER_EXP = {1: 10, 10: 120, 20: 800, 40: 8000, 60: 18000, 80: 28000, 90: 90000, 99: 500000, 100: 800000, 110: 800000}


def borders(texts):
    for border in read("headborders"):
        id = border["id"]
        yield [id, texts.key(f"headBorder.name.{id}", border["name"]), id, border["quality"], id != "4",
               texts.key(f"headBorder.desc.{id}", border["description"])]


def make():
    write("role/playerUpgrade", {"lvl": "等级", "exp": "经验", "tili": "体力奖励"},
          ((level, exp, 10 if level <= 10 else min(level, 100)) for level, exp in enumerate(curve(PLAYER_EXP), 1)))
    write_with_texts("role/headBorder", {
        "borderId": "头像框编号", "name": "名称", "sort": "排序", "quality": "品质", "active": "0自动激活 1手动激活",
        "desc": "条件"}, borders)
