"""Gods and artifacts."""
from items import artifacts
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

ARTIFACT_GROUPS = [("魏国", "蜀国", "吴国", "群雄"), ("力量型", "智力型", "体力型")]
ARTIFACT_LEVELS = [(1, 0, 0), (2, 10, 0), (4, 15, 0), (8, 20, 1), (12, 30, 1), (16, 40, 1), (24, 50, 2), (48, 60, 2), (72, 80, 2),
                   (96, 100, 2), (120, 100, 3), (144, 100, 3), (168, 120, 3), (192, 120, 3), (216, 120, 4)]
ARTIFACT_SOUL = 38


def gods():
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


def straight(points):
    levels = sorted(points)
    for low, high in zip(levels, levels[1:]):
        for level in range(low, high):
            yield points[low] + (points[high] - points[low]) * (level - low) / (high - low)
    yield points[levels[-1]]


def artifact_skills():
    """Damage dealt and taken by each group of heroes, and against and from each; then by all."""
    for group in ARTIFACT_GROUPS:
        for text, raises in (("{}武将造成的伤害提高", 1), ("{}武将受到的伤害降低", 0), ("对{}武将的伤害提高", 1), ("受到{}武将的伤害降低", 0)):
            for member in group:
                yield text.format(member), raises
    yield "全体武将造成的伤害提高", 1
    yield "全体武将受到的伤害降低", 0


def artifact_tables():
    texts, set_texts, skill_texts = Texts("artifact"), Texts("artifactSet"), Texts("artifactSkill")
    qualities = {}

    def rows():
        for set, number, name, quality, copy in artifacts():
            qualities[set] = quality
            id = set * 100 + number
            first = (set * 3 + number - 4) % 30 + 1
            yield [id, texts.key(f"artifact.name.{id}", name), f"image/icon/artifact/{id}.png", quality, [first, first % 30 + 1],
                   [(first + 13) % 30 + 1], 0.01, 0.01, 100, 50, copy]

    write("artifact/artifact", {"id": "宝物编号", "name": "名称", "icon": "图标", "quality": "品质", "skillList": "技能", "phaseSkillList": "阶段技能",
                                "phaseBase": "阶段基础", "phaseGrowth": "阶段成长", "fvBase": "战力基础", "fvGrowth": "战力成长",
                                "templateId": "图样"}, rows())
    write("artifact/artifactSet", {"id": "套装编号", "name": "名称", "setList": "宝物", "quality": "品质", "skillList": "技能",
                                   "phaseSkillList": "阶段技能", "phaseBase": "阶段基础", "phaseGrowth": "阶段成长", "fvBase": "战力基础",
                                   "fvGrowth": "战力成长", "preshow": "预览", "icon": "图标"},
          ([int(set["set"]), set_texts.key(f"artifact.name.{set['set']}", set["name"]), [int(set["set"]) * 100 + n for n in (1, 2, 3)],
            qualities[int(set["set"])], [int(set["set"])], [int(set["set"]) % 30 + 1], 0.02, 0.02, 300, 150, 1,
            f"image/icon/artifact/set{set['set']}.png"] for set in read("artifacts")))
    write("artifact/artifactSkill", {"id": "技能编号", "desc": "描述", "buffId": "状态", "baseVal": "基础", "baseGrowth": "成长", "setVal": "套装基础",
                                     "setGrowth": "套装成长", "type": "1提高 0降低"},
          ([id, skill_texts.key(f"artifactskill.descBase.{id}", text), 50000 + id,
            *[value * (1 if raises else 0.5) for value in (0.0004, 0.0004, 0.06, 0.0012)], raises]
           for id, (text, raises) in enumerate(artifact_skills(), 1)))
    write("artifact/artifactQuality", {"quality": "品质", "attrRate": "技能倍率", "fvRate": "战力倍率", "cuilianCost": "淬炼消耗"},
          [(1, 1, 1, 1), (2, 1, 1, 1), (3, 1, 1, 1), (4, 1.5, 1.5, 2), (5, 2, 2, 3), (6, 5, 5, 4), (7, 10, 10, 5)])
    refinings = [0, 5, 10, 15, 20, 30, 40, 50] + [100 * n for n in range(1, 19)]
    write("artifact/artifactStar", {"star": "星级", "upgradeNum": "累计淬炼", "attrRate": "技能倍率", "fvRate": "战力倍率"},
          ((star, count, 1 + 0.1 * star, 1 + 0.1 * star) for star, count in enumerate(refinings)))
    write("artifact/artifactUpgrade", {"lvl": "等级", "costSelf": "图样", "costList": "消耗", "phase": "阶段"},
          ((level, copies, [[ARTIFACT_SOUL, 0, souls]] if souls else "", phase)
           for level, (copies, souls, phase) in enumerate(ARTIFACT_LEVELS, 1)))
    for each in (texts, set_texts, skill_texts):
        each.save()


def make():
    gods()
    artifact_tables()
