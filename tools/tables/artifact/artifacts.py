"""The artifacts, their sets and their growth."""
from bag.items import artifacts
from tables import Texts, read, write

ARTIFACT_GROUPS = [("魏国", "蜀国", "吴国", "群雄"), ("武力型", "智力型", "体力型")]
ARTIFACT_LEVELS = [(1, 0, 0), (2, 10, 0), (4, 15, 0), (8, 20, 1), (12, 30, 1), (16, 40, 1), (24, 50, 2), (48, 60, 2), (72, 80, 2),
                   (96, 100, 2), (120, 100, 3), (144, 100, 3), (168, 120, 3), (192, 120, 3), (216, 120, 4)]
ARTIFACT_SOUL = 38
# The fight value of the first level, and of each one more. All fighters live on it: with every artifact at its best they have about
# as much life again as heroes of level 90 have without.
WORTH, WORTH_OF_SET = (20, 2), (60, 6)
# What the skill of a phase comes to at the first, and with each one more, before quality and stars multiply it.
PHASE, PHASE_OF_SET = (0.001, 0.001), (0.002, 0.002)


def artifact_skills():
    """Damage dealt and taken by each group of heroes, and against and from each; then by all."""
    for group in ARTIFACT_GROUPS:
        for text, raises in (("{}武将造成的伤害", 1), ("{}武将受到的伤害", 0), ("对{}武将的伤害", 1), ("受到{}武将的伤害", 0)):
            for member in group:
                yield text.format(member), raises
    yield "全体武将造成的伤害", 1
    yield "全体武将受到的伤害", 0


def felt(skill):
    """The skill of that number, counted round. No battle goes by those against and from a group: the one for what that group
    itself deals or takes stands in their place."""
    number = (skill - 1) % 30 + 1
    return number - 8 if 9 <= number <= 16 else number - 6 if 23 <= number <= 28 else number


def make():
    texts, set_texts, skill_texts = Texts("artifact"), Texts("artifactSet"), Texts("artifactSkill")
    qualities = {}

    def rows():
        for set, number, name, quality, copy in artifacts():
            qualities[set] = quality
            id = set * 100 + number
            first = set * 3 + number - 3
            yield [id, texts.key(f"artifact.name.{id}", name), f"image/icon/artifact/{id}.png", quality, [felt(first), felt(first + 1)],
                   [felt(first + 14)], *PHASE, *WORTH, copy]

    write("artifact/artifact", {"id": "宝物编号", "name": "名称", "icon": "图标", "quality": "品质", "skillList": "技能", "phaseSkillList": "阶段技能",
                                "phaseBase": "阶段基础", "phaseGrowth": "阶段成长", "fvBase": "战力基础", "fvGrowth": "战力成长",
                                "templateId": "图样"}, rows())
    write("artifact/artifactSet", {"id": "套装编号", "name": "名称", "setList": "宝物", "quality": "品质", "skillList": "技能",
                                   "phaseSkillList": "阶段技能", "phaseBase": "阶段基础", "phaseGrowth": "阶段成长", "fvBase": "战力基础",
                                   "fvGrowth": "战力成长", "preshow": "预览", "icon": "图标"},
          ([int(set["set"]), set_texts.key(f"artifact.name.{set['set']}", set["name"]), [int(set["set"]) * 100 + n for n in (1, 2, 3)],
            qualities[int(set["set"])], [felt(31 - int(set["set"]))], [felt(32 - int(set["set"]))], *PHASE_OF_SET, *WORTH_OF_SET, 1,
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
