"""The gods, their skills and their growth."""
from tables import Texts, curve, read, write

GOD_SKILL_COSTS = [(1, 1, 1000, 1), (1, 1, 10000, 0.8), (1, 1, 10000, 0.6), (1, 2, 20000, 0.4), (1, 2, 20000, 0.2), (5, 2, 20000, 0.1),
                   (10, 5, 50000, 0.05), (20, 5, 50000, 0.03), (30, 5, 50000, 0.02), (40, 10, 100000, 0.01), (50, 10, 100000, 0.01),
                   (60, 10, 100000, 0.01), (70, 15, 150000, 0.01), (80, 15, 150000, 0.01), (90, 20, 200000, 0.01)] \
    + [(100, 20, 200000, 0.01)] * 5
GOD_STARS = [(20, 800000, 1), (40, 1600000, 1.05), (80, 4800000, 1.1), (160, 6400000, 1.16), (320, 9600000, 1.22),
             (400, 12800000, 1.28), (800, 24000000, 1.34), (1200, 52800000, 1.41), (2000, 81600000, 1.48)]
GOD_EXP = {1: 1000, 2: 2000, 10: 15000, 50: 2291000, 99: 71548000, 100: 82668000}
GOD_POWER = {1: 1240, 2: 1310, 10: 1910, 50: 4870, 100: 8570, 110: 9270}
# The nine skills of a god: name, text, first and second base value, share of the power, growth of the second value.
# Some texts show only the first value.
GOD_SKILLS = [
    ("神兵之怒", "释放神兵，造成%d点伤害，并有%d%%的概率产生{effect}效果。", 0, 20, 1, 2),
    ("锐气", "己方全体攻击提高%d点。", 0, 5, 0.05, 2),
    ("坚甲", "己方全体防御提高%d点。", 0, 5, 0.04, 2),
    ("强身", "己方全体生命提高%d点。", 0, 5, 0.5, 2),
    ("破军", "神兵伤害提高%d点，并有%d%%的概率打断敌人。", 0, 10, 0.2, 2),
    ("护体", "开场为己方全体施加%d点护盾，持续到护盾破碎。", 0, 5, 0.3, 2),
    ("凝神", "己方全体暴击提高%d点。", 0, 5, 0.02, 2),
    ("疾风", "己方全体闪避提高%d点。", 0, 5, 0.02, 2),
    ("天威", "神兵伤害提高%d点，并有%d%%的概率再次释放。", 0, 5, 0.3, 2),
]


def straight(points):
    levels = sorted(points)
    for low, high in zip(levels, levels[1:]):
        for level in range(low, high):
            yield points[low] + (points[high] - points[low]) * (level - low) / (high - low)
    yield points[levels[-1]]


def make():
    base_texts, skill_texts = Texts("godBase"), Texts("godSkill")
    all_gods = read("gods")
    write("god/godBase", {"id": "神兵编号", "name": "名称", "icon": "图标", "type": "类型", "rem": "描述", "open": "开启章节", "skill": "技能"},
          ([god["id"], base_texts.key(f"godBase.name.{god['id']}", god["name"]), f"image/icon/god/{god['id']}.png", god["type"],
            base_texts.key(f"godBase.desc.{god['id']}", god["description"]), god["open"],
            [int(god["id"]) * 100 + n for n in range(1, 10)]] for god in all_gods))

    def skills():
        for god in all_gods:
            for number, (name, text, base1, base2, power, growth) in enumerate(GOD_SKILLS, 1):
                id = int(god["id"]) * 100 + number
                yield [id, skill_texts.key(f"godSkill.name.{id}", god["first"] if number == 1 else name),
                       f"ui/image/icon/godskill/{id}.jpg",
                       skill_texts.key(f"godSkill.desc.{id}", text.format(effect=god["second"])), base1, base2, power, growth]

    write("god/godSkill", {"id": "技能编号", "name": "名称", "icon": "图标", "desc": "描述", "base1": "数值1", "base2": "数值2",
                           "powerFactor": "威能系数", "lvlFactor": "等级系数"}, skills())
    write("god/godSkillUpgrade", {"lvl": "技能等级", "godLvl": "神兵等级", "costItem": "卷轴", "costGold": "金币", "rate": "成功率"},
          ((level, *costs) for level, costs in enumerate(GOD_SKILL_COSTS, 1)))
    write("god/godStar", {"star": "星级", "costItem": "神星石", "costGold": "金币", "factor": "威能系数"},
          ((star, *costs) for star, costs in enumerate(GOD_STARS, 1)))
    # From level 99 on the experience rises by the same step each level.
    exp = curve(GOD_EXP) + [82668000 + 11120000 * n for n in range(1, 11)]
    power = [round(value / 10) * 10 for value in straight(GOD_POWER)]
    write("god/godUpgrade", {"lvl": "等级", "exp": "经验", "power": "威能"}, ((level, *row) for level, row in enumerate(zip(exp, power), 1)))
    base_texts.save()
    skill_texts.save()
