"""The battle treasures, their skills and their growth."""
from tables import Texts, curve, read, write

GOD_SKILL_COSTS = [(1, 1, 1000, 1, 20), (1, 1, 10000, 0.8, 20), (1, 1, 10000, 0.6, 10), (1, 2, 20000, 0.4, 10),
                   (1, 2, 20000, 0.2, 5), (5, 2, 20000, 0.1, 5), (10, 5, 50000, 0.05, 2), (20, 5, 50000, 0.03, 1),
                   (30, 5, 50000, 0.02, 1), (40, 10, 100000, 0.01, 1), (50, 10, 100000, 0.01, 1), (60, 10, 100000, 0.01, 1),
                   (70, 15, 150000, 0.01, 1), (80, 15, 150000, 0.01, 1), (90, 20, 200000, 0.01, 1)] \
    + [(100, 20, 200000, 0.01, 1)] * 5
GOD_STARS = [(20, 800000, 1), (40, 1600000, 1.05), (80, 4800000, 1.1), (160, 6400000, 1.16), (320, 9600000, 1.22),
             (400, 12800000, 1.28), (800, 24000000, 1.34), (1200, 52800000, 1.41), (2000, 81600000, 1.48)]
GOD_EXP = {1: 1000, 2: 2000, 10: 15000, 50: 2291000, 99: 71548000, 100: 82668000}
GOD_POWER = {1: 1240, 2: 1310, 10: 1910, 50: 4870, 100: 8570, 110: 9270}
# What the skills from the second on give to one side in battle or take from the other: the name of the skill, and the share
# of the treasures' power that it is worth. `src/battle/legend` does what god_gifts.csv says.
GIFTS = {"己方法攻": ("聚灵", 0.05), "己方物攻": ("锐气", 0.05), "己方法防": ("凝神", 0.04), "己方物防": ("坚甲", 0.04),
         "己方生命": ("强身", 0.5), "己方回复": ("回春", 0.1), "己方破击": ("破军", 0.02), "己方格挡": ("固守", 0.02),
         "敌方法攻": ("封灵", 0.05), "敌方物攻": ("挫锐", 0.05), "敌方法防": ("破咒", 0.04), "敌方物防": ("破甲", 0.04),
         "敌方生命": ("侵蚀", 0.5), "敌方回复": ("断脉", 0.1)}
# The game's own enemies neither dodge nor land critical hits by chance.
AGAINST_PLAYERS = ("己方命中", "己方韧性", "敌方闪避")
# The last two give again what an earlier one may give.
LAST_NAMES = {8: "天佑", 9: "神威"}


def told(gift, unit):
    side, attribute = gift[:2], gift[2:]
    if gift == "敌方格挡":
        return f"抵消敌方神兵提高的格挡至多{unit}"
    if attribute == "回复":
        return f"{side}每回合{'恢复' if side == '己方' else '损失'}{unit}生命"
    return f"{side}{attribute}{'提高' if side == '己方' else '降低'}{unit}"


def passive_skills(gifts):
    """Place, name, text and power share of each."""
    for place in range(2, 10):
        points, *chance = gifts[str(place)].split()
        name, share = GIFTS[points]
        # Battles add ten times the second value.
        text = "，".join([told(points, "%d点")] + [told(gift, "%d0点") for gift in chance])
        if chance and chance[0] in AGAINST_PLAYERS:
            text += "（对其他玩家的队伍）"
        yield place, LAST_NAMES.get(place, name), text + "。", share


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
        gifts = {row["god"]: row for row in read("god_gifts")}
        for god in all_gods:
            for place, name, text, share in [(1, god["first"], god["text"], 1), *passive_skills(gifts[god["id"]])]:
                id = int(god["id"]) * 100 + place
                yield [id, skill_texts.key(f"godSkill.name.{id}", name), f"ui/image/icon/godskill/{id}.jpg",
                       skill_texts.key(f"godSkill.desc.{id}", text), 0, 20 if place == 1 else 5, share, 2]

    write("god/godSkill", {"id": "技能编号", "name": "名称", "icon": "图标", "desc": "描述", "base1": "数值1", "base2": "数值2",
                           "powerFactor": "威能系数", "lvlFactor": "等级系数"}, skills())
    write("god/godSkillUpgrade", {"lvl": "技能等级", "godLvl": "神兵等级", "costItem": "卷轴", "costGold": "金币", "rate": "成功率", "bless": "失败祝福"},
          ((level, *costs) for level, costs in enumerate(GOD_SKILL_COSTS, 1)))
    write("god/godStar", {"star": "星级", "costItem": "神星石", "costGold": "金币", "factor": "威能系数"},
          ((star, *costs) for star, costs in enumerate(GOD_STARS, 1)))
    # From level 99 on the experience rises by the same step each level.
    exp = curve(GOD_EXP) + [82668000 + 11120000 * n for n in range(1, 11)]
    power = [round(value / 10) * 10 for value in straight(GOD_POWER)]
    write("god/godUpgrade", {"lvl": "等级", "exp": "经验", "power": "威能"}, ((level, *row) for level, row in enumerate(zip(exp, power), 1)))
    base_texts.save()
    skill_texts.save()
