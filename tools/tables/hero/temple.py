"""The temple's levels."""
from tables import curve, write

TEMPLE_EXP = {2: 30, 3: 30, 4: 60, 10: 300, 30: 3000, 100: 60000}
# The room levels that bring a stronger buff. A room's buffs are 51<room>01 and on in buffs.csv.
BUFF_LEVELS = (5, 20, 50, 100)


def buffs(level):
    step = sum(level >= each for each in BUFF_LEVELS)
    return [51000 + 100 * room + step if step else 0 for room in (1, 2, 3)]


def temple():
    exp = [30, 30] + curve(TEMPLE_EXP)
    levels = [1, 1, 20, 30, 40]
    fight, cast = (5, 6, 8), (7, 8, 6)
    for level in range(101):
        rooms = []
        for attack, defence, other in (fight, cast, fight):
            points = [[attack, 400 * level], [defence, 200 * level], [other, 200 * level], [4, 2000 * level], [9, 5 * level]]
            rooms.append(sorted(points + [[attribute, 10 * level] for attribute in range(10, 15)]))
        yield level, exp[level], levels[level] if level < 5 else min(40 + level // 2, 110), *rooms, *buffs(level), "xuanyuan1", "shennong1", "chiyou1"


def make():
    rooms = {"force": "武力", "intelligence": "智力", "tili": "体力"}
    write("hero/temple", {"lvl": "等级", "exp": "经验", "requireLvl": "主公等级", **{f"{room}Growth": f"{name}殿加成" for room, name in rooms.items()},
                     **{f"{room}SkillId": f"{name}殿技能" for room, name in rooms.items()},
                     **{f"{room}BG": f"{name}殿背景" for room, name in rooms.items()}}, temple())
