"""What raising heroes takes and gives: levels, qualities, stars, awakening, skills, training, entourage, bonds."""
from bag.items import BLOCK, HERO_TYPES, HP, MAGIC_DEFEND, PHYSIC_DEFEND, PIERCE, item, items
from tables import Texts, curve, read, write

ITEM = 21
HERO_LEVELS = {1: 10, 2: 10, 3: 20, 10: 50, 20: 400, 30: 2800, 50: 44000, 99: 8000000, 100: 8500000, 105: 8500000, 106: 9000000,
               110: 9000000, 111: 9500000, 115: 9500000, 116: 10000000, 120: 10000000}
SKILL_POINTS = {1: 1, 14: 1, 15: 2, 19: 2, 20: 3, 22: 3, 23: 4, 24: 5, 25: 7, 30: 15, 50: 36, 60: 52, 76: 186, 100: 2878, 110: 7678}
STAR_SOULS = [500, 1000, 5000, 10000, 50000, 100000, 200000, 300000, 400000, 500000, 600000, 700000, 800000, 1000000, 1200000,
              1300000, 1400000, 1600000, 1800000, 1900000, 2000000, 2100000, 2200000, 2400000, 2600000]
AWAKENING = {1: 40, 2: 40, 3: 80, 4: 200, 5: 300, 6: 500, 7: 600, 8: 900, 10: 2000, 25: 100000}
COUNTRY_SOULS = {1001: item("魏之魂"), 1002: item("蜀之魂"), 1003: item("吴之魂"), 1004: item("群之魂")}
TRAINING_STONES = [1, 1, 2, 2, 3, 4, 5, 6, 6, 7, 8, 9, 10, 10, 11, 12, 13, 14, 14, 15, 16, 17, 18]
# What a training takes from the second stage on, by aptitude: newcomers can pay for the first. With less, who trains would
# outgrow who doesn't so far that no enemy suited both.
TRAINING_PRICES = {1: 1, 2: 4, 3: 6, 4: 8}


def quality_rows():
    for level in range(1, 61):
        yield level, 4 if level <= 10 else 5 if level <= 20 else 6 if level <= 30 else 7


def quality_upgrades():
    """The hero level, gold and tokens that leave each quality level."""
    levels = curve({1: 1, 2: 3, 3: 3, 4: 5, 5: 6, 6: 9, 7: 11, 8: 20, 10: 27, 12: 32, 19: 50, 30: 70, 45: 90, 60: 110})
    gold = curve({1: 1000, 2: 10000, 8: 210000, 10: 476000, 12: 828000, 19: 3249000, 30: 8000000, 60: 60000000})
    tokens = items("新兵令 什长令 百夫令 都伯令 军侯令 校尉令 都尉令 中郎令 偏将令 裨将令 "
                   "杂号将军印 四征将军印 四镇将军印 四安将军印 四平将军印 车骑将军印 骠骑将军印 大将军印 天子剑")
    for level in range(1, 61):
        latest = min((level - 1) // 2, len(tokens) - 1)
        costs = [[ITEM, tokens[latest], 2 + (level - 1) % 2 * 3 + level // 10]]
        kinds = 1 if level < 8 else 2 if level < 12 else 3
        costs += [[ITEM, tokens[latest - back], 2 + level // 10] for back in range(1, kinds)]
        if level > 20:
            costs.append([ITEM, item("军功章"), (level - 20) * 5])
        phase = 1 + 0.1 * (level - 1) if level <= 7 else 1.6 + 0.15 * (level - 7)
        yield 1001, level, levels[level - 1], gold[level - 1], costs, phase


def awakening():
    stones = curve(AWAKENING)
    for id, soul in COUNTRY_SOULS.items():
        for star, count in enumerate(stones, 1):
            yield id, star, [[ITEM, item("觉醒石"), count], [ITEM, soul, count // 5]]


def training():
    for id in range(1, 5):
        for stage in range(1, 101):
            stones = TRAINING_STONES[stage - 1] if stage <= len(TRAINING_STONES) else stage - 5
            price = TRAINING_PRICES[id] if stage > 1 else 1
            yield id, stage, (20 + 10 * id) * stage, stage, stones * id, [2, 2], price, [8, 8], 20


def extra_attributes():
    hp = 0
    for level in range(1, 111):
        if level > 1:
            hp += 100 * (level // 10 + 1) if level <= 100 else 1000 if level == 101 else 1030
        yield 1001, level, 10 * (level // 10 + 1), hp, *[hp // 10] * 4


def knowledge():
    """Ten levels for each hero type, which raise its main attribute and from the fifth on its health."""
    health, scroll = 4, item("技能书")
    for hero_type in (1, 2, 3):
        for level in range(1, 11):
            attributes = [[hero_type, 5 * level * (level + 1)]] + ([[health, 200 * (level - 4)]] if level >= 5 else [])
            yield hero_type, level, 5000 * level ** 2, [[scroll, 2 * level]], level, 10 * level, 4 + level, attributes


# The last of the heroes that the game began with, by the hundreds of their numbers.
LAST_OF_FIRST = {10: 1024, 11: 1116, 20: 2024, 21: 2118, 30: 3023, 31: 3117, 40: 4023, 41: 4118}


def heroes():
    return [unit for unit in read("units") if 1000 <= int(unit["id"]) < 5000]


def is_first(hero):
    return int(hero["id"]) <= LAST_OF_FIRST.get(int(hero["id"]) // 100, 0)


def first_heroes():
    """Among these alone things are dealt out by turns, so that nobody's share changes when a hero comes. Later heroes have
    theirs by their own number."""
    return [hero for hero in heroes() if is_first(hero)]


def companions():
    """Each hero with its row of bonds.csv."""
    written = {row["hero"]: row for row in read("bonds")}
    for hero in heroes():
        yield hero, written.get(hero["stem"]) or usual_companions(hero)


def usual_companions(hero):
    """For a hero without a row: the first of its country, its own weapon or one of its type, and a horse of its type."""
    hero_type, _ = HERO_TYPES[hero["id"]]
    mates = [other["stem"] for other in first_heroes() if other["country"] == hero["country"]]
    weapons = [weapon for weapon in read("weapons") if str(hero_type) in weapon["types"]]
    forms = [other["id"] for other in heroes() if other["stem"] in (hero["stem"], hero["stem"].removesuffix("SP"))]
    weapon = next((weapon for weapon in weapons if weapon["hero"] in forms), weapons[0])
    return {"id": int(hero["id"]) * 10 + 1, "attack": mates[0], "health": "|".join(mates[1:3]), "physicDefend": "|".join(mates[3:6]),
            "magicDefend": "|".join(mates[6:10]), "weapon": weapon["id"], "horse": 1032000 + hero_type, "entourage": hero_type}


def entourage():
    for hero, row in companions():
        first = int(row["entourage"])
        order = [first, first % 3 + 1, (first + 1) % 3 + 1]
        cells = []
        for attribute, level, share in zip(order, (70, 80, 90), (0.08, 0.04, 0.04)):
            cells += [attribute, level, share, 0, share]
        yield hero["id"], *cells


def bonds():
    """Four bonds with heroes, one with a weapon and one with a horse, numbered from the row's id on."""
    ids = {hero["stem"]: int(hero["id"]) for hero in heroes()}
    for hero, row in companions():
        _, attack = HERO_TYPES[hero["id"]]
        first = int(row["id"])
        for number, (mates, attribute) in enumerate(
                [("attack", attack), ("health", HP), ("physicDefend", PHYSIC_DEFEND), ("magicDefend", MAGIC_DEFEND)]):
            yield "hero", first + number, hero["id"], 7, 1, 1, [ids[stem] for stem in row[mates].split("|")], attribute, 0.2
        yield "equip", first + 4, hero["id"], 1, 1, 1, [row["weapon"]], PIERCE, 0.5
        yield "equip", first + 5, hero["id"], 2, 1, 1, [row["horse"]], BLOCK, 0.5


FATE_COLUMNS = {"id": "缘分编号", "templateId": "武将", "fateType": "类型 7武将 1武器 2战马", "unlockLvl": "解锁等级", "changeGold": "切换金币",
                "fateCondition": "条件", "fateAttr": "属性", "growthPercent": "百分比", "growthValue": "固定值"}


def tags():
    texts = Texts("heroTag")
    names = {buff["id"]: buff["name"] for buff in read("buffs")}

    def rows():
        for tag in read("tags"):
            id = tag["id"]
            texts.key(id, names[id])
            steps = tag["steps"].split("|")
            yield [id, f"image/icon/herobuff/{id}_{tag['icon']}.png",
                   *[texts.key(f"heroTag.{id}.worker{n}", tag[str(n)]) if str(n) in steps else "" for n in range(5)]]

    write("hero/heroTag", {"id": "标签编号", "icon": "图标", "worker0": "描述", **{f"worker{n}": f"{n}人效果" for n in range(1, 5)}}, rows())
    texts.save()


def make():
    write("hero/heroUpgrade", {"lvl": "等级", "exp": "所需经验"}, enumerate(curve(HERO_LEVELS), 1))
    write("hero/heroQuality", {"qualityLevel": "品质等级", "quality": "颜色"}, quality_rows())
    write("hero/heroQualityUpgrade", {"id": "进阶编号", "qualityLevel": "品质等级", "heroLvl": "所需等级", "gold": "金币", "item": "材料",
                                 "attrPhase": "成长系数"}, quality_upgrades())
    write("hero/heroStarUpgrade", {"star": "星级", "soul": "魂玉"}, enumerate(STAR_SOULS, 1))
    write("hero/heroAwakeUpgrade", {"awakenId": "觉醒编号", "star": "星级", "itemList": "材料"}, awakening())
    write("hero/heroSoulFrag", {"rarity": "资质", "soul": "每个碎片的魂玉"}, [(1, 10), (2, 30), (3, 60)])
    write("hero/heroSkillUpgrade", {"id": "升级编号", "lvl": "技能等级", "skillPoint": "技能点"},
          ((1001, level, points) for level, points in enumerate(curve(SKILL_POINTS), 1)))
    write("hero/heroMainAttrUpgrade", {"id": "修炼编号", "lvl": "阶段", "max": "属性上限", "unlockLvl": "突破等级", "cost": "突破石",
                                  "itemRange": "基础修炼", "itemCost": "洗髓石", "diamondRange": "高级修炼", "diamondCost": "钻石"}, training())
    write("hero/heroExtraAttrUpgrade", {"id": "编号", "lvl": "等级", "costFrag": "碎片", "addHp": "生命", "addPhysicAttack": "物攻",
                                   "addPhysicDefend": "物防", "addMagicAttack": "法攻", "addMagicDefend": "法防"}, extra_attributes())
    slots = {"first": "一", "second": "二", "third": "三"}
    write("hero/heroServant", {"id": "武将", **{slot + key: f"随从{name}{caption}" for slot, name in slots.items() for key, caption in (
        ("", "属性"), ("Lv", "开启等级"), ("Percent", "比例"), ("Hero", "专属武将"), ("SpecialPercent", "专属比例"))}}, entourage())
    write("hero/heroSatisfy", {"heroType": "武将类型", "dessertList": "点心"},
          ((hero_type, [dessert + hero_type for dessert in (2020800, 2030800, 2040800)]) for hero_type in (1, 2, 3)))
    write("hero/heroKnowledge", {"id": "学识编号", "knowledgeLv": "学识等级", "gold": "金币", "item": "材料 [道具,数量]", "speedIncrease": "速度",
                            "needMainLv": "所需等级", "upgradeNum": "升级次数", "attrIncrease": "属性 [属性,数值]"}, knowledge())
    bond_rows = list(bonds())
    write("hero/fateHero", FATE_COLUMNS, ((*row[1:], 0) for row in bond_rows if row[0] == "hero"))
    write("hero/fateEquip", FATE_COLUMNS, ((*row[1:], 0) for row in bond_rows if row[0] == "equip"))
    write("hero/fvAttr", {"attr": "属性", "value": "每点战力"}, [(1, 0), (2, 0), (3, 0), (4, 0.1), *((attr, 1) for attr in range(5, 15))])
    tags()
