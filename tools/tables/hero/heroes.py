"""Heroes, troops and bosses with their skills and looks."""
import kits
from tables import Texts, read, write
from tower.blessings import blessings

COUNTRY = {"Wei": 1, "Shu": 2, "Wu": 3, "Qun": 4}
RARITY = {"B": 1, "A": 2, "S": 3}
SEX = {"f": 1, "m": 2}
STRENGTH = {"B": 1, "A": 1.06, "S": 1.12}
LEVELS_AT_BIRTH = 12
MAX_STAR = 25

# The quality levels that unlock a hero's skills, slot by slot. Troops and bosses know theirs from the start.
UNLOCKS = [0, 0, 2, 5, 10]
SKILL_VALUES = [(4, 1), (12, 3), (8, 2), (8, 2), (8, 2)]
# By hero; a fashion item names one of them in its value.
FASHIONS = {2002: [1], 1001: [2]}


def is_hero(unit):
    return 1000 <= int(unit["id"]) < 5000


SIDES = {"Wei": "魏国", "Shu": "蜀国", "Wu": "吴国", "Qun": "群雄"}
TALENTS = {
    "striker": "出手凌厉，擅长以物理攻击斩将破阵",
    "brute": "勇力过人，能攻能守，惯于正面厮杀",
    "guard": "体魄强健，适合立于前排，为同伴挡下攻击",
    "archer": "眼明手快，适合居于后排，伺机重创敌将",
    "mage": "足智多谋，擅长以法术攻击左右战局",
    "healer": "心思缜密，适合居于后排，辅佐同伴久战",
}


def story(unit):
    talent = unit.get("talent") or TALENTS.get(unit["growth"]) if is_hero(unit) else None
    return f"{SIDES[unit['country']]}阵营的{unit['name']}，{talent}。" if talent else unit["title"]


# The fragments for each star. A hero is composed with those of the star that it is born with.
STAR_FRAGMENTS = [10, 20, 50, 80, 120, 160, 200, 250] + [250 + 50 * n for n in range(1, 18)]


def hero_rows(units, growths, texts):
    for unit in units:
        id, growth = int(unit["id"]), growths[unit["growth"]]
        hero = is_hero(unit)
        strength = STRENGTH[unit["rarity"]]
        slots = int(unit["slots"])
        force, intelligence, tili = (float(growth[name]) * strength for name in ("force", "intelligence", "tili"))
        physical = growth["attackType"] == "1"
        skills = []
        for slot in range(5):
            skills += [int(unit["skills"] or id) * 10 + slot, UNLOCKS[slot] if hero else 0] if slot < slots else [0, 0]
        labels = [int(label) for label in unit["labels"].split("|") if label] or [0, 0, 0]
        yield [
            id,
            texts.key(f"hero.name.{id}", unit["name"]),
            texts.key(f"hero.description0.{id}", unit["title"]),
            texts.key(f"hero.description.{id}", story(unit)),
            id, FASHIONS.get(id, []), RARITY[unit["rarity"]], growth["heroType"], growth["attackType"], COUNTRY[unit["country"]],
            SEX[unit["sex"]], RARITY[unit["rarity"]], MAX_STAR if hero else 1, 1, 60 if hero else 1, 1001,
            1000 + COUNTRY[unit["country"]], hero, 60 if hero else 0,
            *(STAR_FRAGMENTS if hero else [0] * MAX_STAR),
            *[1 + 0.1 * star for star in range(MAX_STAR)],
            *skills,
            [int(slot) for slot in unit["order"].split("|")],
            force * LEVELS_AT_BIRTH, force, intelligence * LEVELS_AT_BIRTH, intelligence, tili * LEVELS_AT_BIRTH, tili,
            round(350 * tili), 40 if physical else 10, 10 if physical else 40, 20, 20,
            *[growth[name] for name in ("violent", "tough", "hit", "dodge", "pierceDamage", "block")],
            hero, hero, hero, *labels, RARITY[unit["rarity"]] if hero else 0, unit["stem"],
        ]


HERO_COLUMNS = {
    "id": "武将编号", "name": "名称", "description0": "简介", "description": "描述", "avatarId": "默认形象",
    "fashionList": "时装", "rarity": "资质", "heroType": "类型 1武力 2智力 3体力", "attackType": "攻击 1物理 2法术",
    "country": "国家 1魏 2蜀 3吴 4群", "sex": "性别 1女 2男", "star": "初始星级", "startMax": "最高星级",
    "quality": "初始品质", "qualityMax": "最高品质", "qualityUpId": "进阶编号", "awakeId": "觉醒编号",
    "openAwaken": "开放觉醒", "tupo": "最高突破",
    **{f"star{n}NeedFrag": f"{n}星碎片" for n in range(1, 26)},
    **{f"attrStar{n}": f"{n}星成长" for n in range(1, 26)},
    **{f"{key}{n}": f"{caption}{n}" for n in range(5) for key, caption in (("skillId", "技能"), ("skillLvl", "解锁品质"))},
    "skillSequence": "出招顺序", "forceBase": "武力", "forceGrowth": "武力成长", "intelligenceBase": "智力",
    "intelligenceGrowth": "智力成长", "tiliBase": "体力", "tiliGrowth": "体力成长", "hpBase": "生命",
    "physicAttackBase": "物攻", "magicAttackBase": "法攻", "physicDefendBase": "物防", "magicDefendBase": "法防",
    "violentBase": "暴击", "toughBase": "韧性", "hitBase": "命中", "dodgeBase": "闪避", "pierceDamageBase": "增伤",
    "blockBase": "减伤", "preShow": "是否开放", "gmShow": "后台显示", "heroBookShow": "图鉴显示", "buff1": "标签1",
    "buff2": "标签2", "buff3": "标签3", "fragment": "万能碎片", "rem": "备注",
}


# What the points of a skill's levels are added to.
POINTS = {"damage": "伤害", "healing": "治疗", "guard": "减伤", "shield": "护盾", "life": "生命上限", "cut": "削减", "store": "积蓄"}


def points_text(kinds, texts):
    words = "与".join(POINTS[kind] for kind in kinds)
    return texts.key("heroSkill.descLevel." + "_".join(kinds), f"附加[%d]点{words}")


def skill_rows(units, texts):
    for unit in units:
        if unit["skills"]:
            continue
        hero = is_hero(unit)
        for slot in range(int(unit["slots"])):
            id = int(unit["id"]) * 10 + slot
            skill = unit["kit"].get(slot, {})
            base, growth = SKILL_VALUES[slot] if hero else (0, 0)
            base, growth = skill.get("base", base), skill.get("growth", growth)
            fight_value = 300 if slot == 1 else 100
            yield [
                id,
                texts.key(f"heroSkill.name.{id}", skill.get("name") or ("普通攻击" if slot == 0 else f"{unit['name']}之技")),
                texts.key(f"heroSkill.descBase.{id}", skill.get("description") or ("全力攻击敌人。" if slot else "攻击正面的敌人。")),
                points_text(skill.get("adds", "damage").split(), texts) if growth else "",
                f"ui/image/icon/heroskill/{id}.jpg", 1001, *kits.effects_of(unit, slot), base, growth,
                fight_value, fight_value // 10 if skill.get("worth", True) else 0, unit["name"],
            ]


SKILL_COLUMNS = {
    "id": "技能编号", "name": "名称", "descBase": "描述", "descLevel": "等级描述", "icon": "图标", "upgradeId": "升级编号",
    "riseEffectId": "起手特效", "riseEffectAttackId": "攻击特效", "flyEffectId": "飞行特效", "hitEffectId": "受击特效",
    "targetEffectId": "目标特效", "baseVar": "基础值", "growthVar": "成长值", "fvBase": "战力基础", "fvGrowth": "战力成长",
    "rem": "备注",
}


def avatar_rows(units, texts):
    for unit in units:
        id, stem = int(unit["id"]), unit["stem"].lower()
        yield [
            id, texts.key(f"avatar.name.{id}", unit["name"]), f"image/icon/hero/{id}.jpg",
            f"image/icon/headicon/{id}.jpg" if is_hero(unit) else "", f"animation/hero/{stem}/{stem}", "", "", "",
            150, f"animation/uiex/icon/herocard/{id}.png",
            *([f"audio/hero/{stem}_click.mp3", f"audio/hero/{stem}_skill.mp3"] if is_hero(unit) else ["", ""]),
            "", unit["name"],
        ]
    # The player's own figures and the guide.
    for id, name in ((10001, "女主公"), (10002, "男主公"), (10003, "南华仙子")):
        yield [id, texts.key(f"avatar.name.{id}", name), f"image/icon/hero/{id}.jpg", f"image/icon/headicon/{id}.jpg",
               f"animation/hero/lord{id}/lord{id}", "", "", "", 150, f"animation/uiex/icon/herocard/{id}.png", "", "", "", name]


AVATAR_COLUMNS = {
    "avatarId": "形象编号", "name": "名称", "headIcon": "头像", "lordhead": "主公头像", "bone": "骨骼动画",
    "idleFxRoot": "身后特效", "idleFxParticle": "身前特效", "idleFxBody": "身体特效", "hudOffset": "血条高度",
    "card": "卡牌", "click": "点击语音", "skill": "大招语音", "herohandbook": "图鉴", "remName": "备注",
}


# Whether a buff stacks: never, always, or unless the same skill gives it again.
STACKING = {"": 1, "1": 2, "skill": 3}


def buff_rows(texts):
    for buff in sorted([*read("buffs"), *blessings()], key=lambda buff: int(buff["id"])):
        id = buff["id"]
        yield [
            id, texts.key(f"buff.name.{id}", buff["name"]), texts.key(f"buff.description.{id}", buff["description"]),
            buff.get("type") or id, buff.get("pataDesc") or 0, buff.get("param1") or 0, 0, buff["round"], STACKING[buff["stacks"]],
            buff["clearable"], buff["bossImmune"], buff["name"],
        ]


BUFF_COLUMNS = {
    "id": "状态编号", "name": "名称", "description": "描述", "buffType": "类型", "pataDesc": "爬塔显示值", "param1": "参数1",
    "param2": "参数2", "round": "持续回合", "replaceadd": "1替换 2叠加 3同技能替换", "canClear": "可驱散", "bossImmune": "首领免疫",
    "remName": "备注",
}


def make():
    units = kits.units()
    growths = {growth["growth"]: growth for growth in read("growth")}
    for name, columns, rows in [
        ("hero/hero", HERO_COLUMNS, lambda texts: hero_rows(units, growths, texts)),
        ("hero/heroSkill", SKILL_COLUMNS, lambda texts: skill_rows(units, texts)),
        ("hero/avatar", AVATAR_COLUMNS, lambda texts: avatar_rows(units, texts)),
        ("combat/buff", BUFF_COLUMNS, buff_rows),
    ]:
        texts = Texts(name)
        write(name, columns, rows(texts))
        texts.save()
