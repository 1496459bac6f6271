"""Items: materials and boxes from items.csv; equipment, gems and artifacts by rule."""
import functools

import kits
from tables import Texts, each_once, read, write

TYPE = {"equip": 1, "material": 2, "gem": 3, "box": 4, "key": 5, "fashion": 6}
FORCE, INTELLIGENCE, TILI = 1, 2, 3
ALL_HEROES = [FORCE, INTELLIGENCE, TILI]
HP, PHYSIC_ATTACK, PHYSIC_DEFEND, MAGIC_ATTACK, MAGIC_DEFEND = 4, 5, 6, 7, 8
VIOLENT, TOUGH, HIT, DODGE, PIERCE, BLOCK = 9, 10, 11, 12, 13, 14
WEAPON, ARMOR, MOUNT, CLOAK, BOOK, MAGIC = range(1, 7)

# What a piece gives at level 1 and per level.
VALUE = {HP: (400, 40), PHYSIC_ATTACK: (70, 7), MAGIC_ATTACK: (70, 7), PHYSIC_DEFEND: (35, 3), MAGIC_DEFEND: (35, 3)}

QUALITY_NAMES = {2: "精钢", 3: "百炼", 4: "紫电", 5: "赤金", 6: "赤焰", 7: "玄天", 8: "琉璃"}
SLOT_NAMES = {MOUNT: "马镫", CLOAK: "披风", BOOK: "兵书", MAGIC: "宝珠"}
SUIT_NAMES = {1: "破军", 2: "天机", 3: "镇岳"}
HORSES = ["赤兔", "的卢", "绝影", "爪黄飞电", "大宛", "紫骍", "照夜玉狮子", "乌云踏雪", "黄骠", "白鹤", "惊帆", "快航",
          "九花虬", "燎原火", "里飞沙", "踏雪无痕", "胭脂兽", "青海骢", "飞翩", "逐电", "奔雷", "追风", "骅骝", "骕骦"]
# The heroes' own weapons and the horses that the game began with. Those that come later are numbered on.
FIRST_WEAPONS, FIRST_HORSES = range(1031001, 1031096), range(1032001, 1032025)

GEM_LEVELS = ["碎裂的", "粗糙的", "普通的", "明亮的", "完美的", "璀璨的", "无瑕的", "传世的"]
# Name, shape, attribute and its value at level 1, which the other levels multiply.
GEMS = [("白虎石", 1, PHYSIC_ATTACK, 50), ("玄武石", 2, MAGIC_DEFEND, 25), ("青龙石", 3, HP, 600), ("朱雀石", 4, MAGIC_ATTACK, 50),
        ("麒麟石", 5, PHYSIC_DEFEND, 25), ("锋芒石", 1, VIOLENT, 6), ("灵动石", 2, DODGE, 6), ("坚韧石", 3, TOUGH, 6),
        ("洞察石", 4, HIT, 6), ("磐石", 5, BLOCK, 6)]
GEM_GROWTH = [1, 2, 3.5, 6, 10, 17, 29, 50]

ARTIFACT_QUALITY = [3] * 8 + [4] * 8 + [5] * 6 + [6] * 4 + [7] * 4
# The copies of the artifacts by quality, three a set.
ARTIFACT_COPIES = [*range(2013701, 2013713), *range(2023713, 2023725),
                   *range(2013713, 2013725), *range(2023701, 2023713),
                   *range(2033701, 2033710), *range(2043710, 2043719),
                   *range(2053701, 2053713), *range(2063701, 2063713)]

def bonus(attribute, share=1):
    value, growth = VALUE.get(attribute, (10, 5))
    return [attribute, 1, round(value * share), max(round(growth * share), 1)]


def suits():
    """The suits' ids: one for green and blue, three for every better quality."""
    return [1201, 1301] + [1000 + 100 * quality + variant for quality in range(4, 9) for variant in (1, 2, 3)]


def suit_attack(variant):
    return {1: [PHYSIC_ATTACK], 2: [MAGIC_ATTACK], 3: [PHYSIC_ATTACK, MAGIC_ATTACK]}[variant]


# The game's own enemies neither dodge nor land critical hits by chance: what helps against that gives something else besides, or
# says against whom it helps.
AGAINST_PLAYERS = (TOUGH, HIT)


def equipment():
    """Every piece as id, name, quality, slot, hero types, main and secondary attributes, upgrade group and suit."""
    for quality, name in QUALITY_NAMES.items():
        for variant in (1, 2, 3):
            weapon = [PHYSIC_ATTACK, MAGIC_ATTACK, PHYSIC_ATTACK][variant - 1]
            kind = ["剑", "扇", "斧"][variant - 1]
            yield (1000000 + quality * 10000 + 100 + variant, name + kind, quality, WEAPON, [variant], [bonus(weapon)],
                   [bonus(VIOLENT)], 1000 + variant, 0)
            yield (1000000 + quality * 10000 + 200 + variant, f"{name}{['骏', '良', '战'][variant - 1]}马", quality, ARMOR,
                   [variant], [bonus(HP), bonus(PHYSIC_DEFEND)], [bonus(TOUGH), bonus(MAGIC_DEFEND)], 1003 + variant, 0)
    for suit in suits():
        quality, variant = suit // 100 % 10, suit % 10
        attack = suit_attack(variant)
        share = 1 / len(attack)
        name = QUALITY_NAMES[quality] + (SUIT_NAMES[variant] if quality >= 4 else "")
        mains = {MOUNT: [bonus(PHYSIC_DEFEND), bonus(HP, 0.3)], CLOAK: [bonus(MAGIC_DEFEND), bonus(HP, 0.3)],
                 BOOK: [bonus(HP, 0.8)], MAGIC: [bonus(attribute, share * 0.6) for attribute in attack]}
        subs = {MOUNT: [bonus(DODGE)], CLOAK: [bonus(BLOCK)], BOOK: [bonus(HIT), bonus(PHYSIC_DEFEND)], MAGIC: [bonus(PIERCE)]}
        for slot in (MOUNT, CLOAK, BOOK, MAGIC):
            yield (1000000 + quality * 10000 + slot * 100 + variant, name + SLOT_NAMES[slot], quality, slot, ALL_HEROES,
                   mains[slot], subs[slot], 0, suit)
    for weapon in read("weapons"):
        hero_type, attack = HERO_TYPES[weapon["hero"]]
        wearers = [int(type) for type in weapon["types"].split("|")]
        yield (int(weapon["id"]), weapon["name"], 4, WEAPON, wearers, [bonus(attack, 1.2)], [bonus(VIOLENT), bonus(PIERCE)],
               1000 + hero_type, 0)
    for number, horse in enumerate(HORSES, 1):
        hero_type = (number - 1) % 3 + 1
        yield (1032000 + number, horse, 4, ARMOR, [hero_type], [bonus(HP, 1.2), bonus(PHYSIC_DEFEND, 1.2)],
               [bonus(TOUGH), bonus(BLOCK)], 1003 + hero_type, 0)


def is_named(piece):
    """A hero's own weapon, or a horse with a name."""
    return piece // 1000 in (1031, 1032)


GROWTHS = {row["growth"]: row for row in read("growth")}
HERO_TYPES = {unit["id"]: (int(GROWTHS[unit["growth"]]["heroType"]),
                           PHYSIC_ATTACK if GROWTHS[unit["growth"]]["attackType"] == "1" else MAGIC_ATTACK)
              for unit in kits.units()}


def gems():
    for level, prefix in enumerate(GEM_LEVELS, 1):
        for number, (name, shape, attribute, value) in enumerate(GEMS, 1):
            yield 1300000 + level * 1000 + number, level, prefix + name, shape, attribute, round(value * GEM_GROWTH[level - 1])


def artifacts():
    """Every artifact as set, number in the set, name, quality and the item of its copies."""
    for set in read("artifacts"):
        index = int(set["set"]) - 1
        for number, key in enumerate(("first", "second", "third")):
            yield index + 1, number + 1, set[key], ARTIFACT_QUALITY[index], ARTIFACT_COPIES[index * 3 + number]


@functools.cache
def item_ids():
    """Every item by its name."""
    named = [{"name": row["name"], "id": int(row["id"])} for row in read("items")]
    named += [{"name": name, "id": id} for id, name, *_ in equipment()]
    named += [{"name": name, "id": id} for id, _, name, *_ in gems()]
    named += [{"name": name, "id": id} for _, _, name, _, id in artifacts()]
    return {row["name"]: row["id"] for row in each_once("items", named, "name")}


def item(name):
    """The item of that name, as spreadsheets know it."""
    if name not in item_ids():
        raise SystemExit(f"no item is named {name}")
    return item_ids()[name]


def items(names):
    """Those of several names."""
    return [item(name) for name in names.split()]


KEYS = {item("青铜宝箱"): item("青铜钥匙"), item("将府宝箱"): item("将府钥匙")}
# Boxes whose contents are fixed: award type, item, count.
PACKS = {item("行军礼包"): [[1, 0, 20000], [21, item("还丹"), 5], [21, item("扫荡令"), 10]],
         item("限时礼包"): [[2, 0, 20], [21, item("洗髓石"), 10]]}
DAYS_VALID = {item("限时礼包"): 7, item("庆典花灯"): 14}  # lanterns for as long as their exchange
RECIPES = {
    item("玄铁"): [[item("精铁"), 5]],
    item("元力结晶"): [[item("玄铁"), 1], [item("力之结晶"), 2], [item("智之结晶"), 2], [item("体之结晶"), 2]],
    item("车骑将军印"): [[item("杂号将军印"), 2], [item("四征将军印"), 2], [item("四镇将军印"), 2]],
    item("骠骑将军印"): [[item("四镇将军印"), 2], [item("四安将军印"), 2], [item("四平将军印"), 2]],
    item("大将军印"): [[item("车骑将军印"), 1], [item("骠骑将军印"), 1]],
    item("天子剑"): [[item("大将军印"), 1], [item("元力结晶"), 2]],
}


def item_row(texts, id, name, description, quality, type, sub_type, main=(), sub=(), shape=0, box=(), key=0, upgrade=0, suit=0,
         compose=(), value=0, fv=0, price=0, shown=0, heroes=(), unsaleable=False, icon=None, days=0):
    return [id, texts.key(f"item.name.{id}", name), texts.key(f"item.description.{id}", description),
            icon or f"image/icon/item/{id}.png", quality, TYPE[type], sub_type, main or "", sub or "", shape, box or "", key,
            upgrade, suit, compose or "", value, fv, price, shown, 1, heroes or "", unsaleable, days, name]


def fight_value(bonuses):
    return round(sum(value * (0.1 if attribute == HP else 1) for attribute, _, value, _ in bonuses))


WORN = {WEAPON: "兵器", ARMOR: "坐骑", MOUNT: "马镫", CLOAK: "披风", BOOK: "兵书", MAGIC: "宝珠"}
TYPE_NAMES = {1: "武力型", 2: "智力型", 3: "体力型"}


def worn_by(slot, types):
    whose = "、".join(TYPE_NAMES[type] for type in types) if 0 < len(types) < len(TYPE_NAMES) else "各类"
    return f"{whose}武将的{WORN[slot]}。"


def item_rows(texts):
    for row in read("items"):
        id = int(row["id"])
        price = int(row["price"])
        yield item_row(texts, id, row["name"], row["description"], id // 10000 % 10, row["type"], row["subType"],
                   box=[[int(row["box"]), 1]] if row["box"] else PACKS.get(id), key=KEYS.get(id, 0),
                   compose=RECIPES.get(id), days=DAYS_VALID.get(id, 0),
                   value=row["value"], price=price, unsaleable=price == 0)
    for id, name, quality, slot, heroes, main, sub, upgrade, suit in equipment():
        yield item_row(texts, id, name, worn_by(slot, heroes), quality, "equip", slot, main, sub, upgrade=upgrade, suit=suit,
                   fv=fight_value(main + sub), price=quality * 1000, shown=1, heroes=heroes)
    for id, level, name, shape, attribute, value in gems():
        use = "对其他玩家的队伍有效。" if attribute in AGAINST_PLAYERS else ""
        yield item_row(texts, id, name, "可镶嵌在属性相同的宝石孔中。" + use, min(level + 1, 8), "gem", level,
                   [[attribute, 1, value, 0]], shape=shape, fv=fight_value([(attribute, 1, value, 0)]) * 2,
                   price=100 * 3 ** level, icon=f"image/icon/gemstone/gem_{level}{id % 10}.png")
    for set, number, name, quality, copy in artifacts():
        yield item_row(texts, copy, name, "宝物的图样，用于激活和升级对应的宝物。", quality, "material", 37, price=quality * 500,
                   icon=f"image/icon/artifact/{set * 100 + number}.png")


ITEM_COLUMNS = {
    "id": "道具编号", "name": "名称", "description": "描述", "icon": "图标", "quality": "品质", "type": "类型 1装备 2材料 3宝石 4宝箱 5钥匙 6时装",
    "subType": "子类型", "mainAttr": "主属性 [属性,加成类型,数值,成长]", "subAttr": "副属性", "gemShape": "宝石形状", "box": "宝箱内容 [库编号,次数]",
    "key": "钥匙", "qualityUpgradeId": "进阶编号", "equipSuitId": "套装编号", "itemCompose": "合成材料 [道具,数量]", "virtual": "虚拟值",
    "fv": "战力", "sellPrice": "出售价格", "preShow": "预览", "gmShow": "后台显示", "heroType": "可穿戴武将类型", "canSell": "0可出售 1不可",
    "timeLimit": "有效天数", "rem": "备注",
}

ITEM, EQUIP_FRAG, HERO, HERO_FRAG = 21, 22, 23, 24
HERO_SETS = {"S": 5100002, "A": 5100001}
COUNTRY_SETS = {"Wei": 5100011, "Shu": 5100012, "Wu": 5100013, "Qun": 5100014}


def box_sets():
    """The random sets: id, award type, item or hero, count, weight."""
    for set, contents in {
        1000000: [(1, -1, 5000, 40), (ITEM, item("小还丹"), 2, 30), (ITEM, item("新兵令"), 1, 30)],
        1000001: [(1, -1, 10000, 40), (ITEM, item("小还丹"), 5, 30), (ITEM, item("技能书"), 2, 30)],
        1000002: [(1, -1, 20000, 40), (ITEM, item("还丹"), 3, 30), (ITEM, item("洗髓石"), 2, 30)],
        1000003: [(1, -1, 20000, 40), (3, -1, 5000, 30), (ITEM, item("洗髓石"), 2, 30)],
        1000004: [(1, -1, 50000, 40), (ITEM, item("大还丹"), 2, 30), (ITEM, item("突破石"), 1, 20), (12, -1, 1, 10)],
        1000006: [(1, -1, 30000, 40), (ITEM, item("洗髓石"), 5, 30), (ITEM, item("突破石"), 1, 30)],
        1000008: [(1, -1, 3000, 50), (ITEM, item("小还丹"), 2, 30), (ITEM, item("洗髓石"), 1, 20)],
        1000010: [(1, -1, 100000, 1), (3, -1, 20000, 1), (ITEM, item("大还丹"), 5, 1), (ITEM, item("洗髓石"), 20, 1),
                  (ITEM, item("升星石"), 10, 1), (EQUIP_FRAG, item("紫电剑"), 10, 1), (ITEM, item("百炼剑"), 1, 1)],
        1000011: [(HERO, hero, 1, 1) for hero in (2001, 2002, 2003)],
        5040100: [(ITEM, item("洗髓石"), 20, 50), (ITEM, item("突破石"), 5, 50)],
        5110000: [(ITEM, item("升星石"), 10, 40), (ITEM, item("开孔石"), 20, 30), (ITEM, item("玄炼石"), 5, 30)],
        5210000: [(ITEM, item("神之辉光"), 2, 50), (ITEM, item("神技卷轴"), 5, 30), (ITEM, item("神星石"), 5, 20)],
    }.items():
        for content in contents:
            yield set, *content
    for id, level, *_ in gems():
        yield 5000000 + level * 10000, ITEM, id, 1, 1
    for set, number, name, quality, copy in artifacts():
        # The rarest lie among the red ones.
        yield 5370000 + min(quality, 6), ITEM, copy, 1, 10 if quality < 7 else 3
    for unit in read("units"):
        if 1000 <= int(unit["id"]) < 5000:
            count = {"S": 5, "A": 10, "B": 20}[unit["rarity"]]
            yield COUNTRY_SETS[unit["country"]], HERO_FRAG, unit["id"], count, 10
            if unit["rarity"] in HERO_SETS:
                yield HERO_SETS[unit["rarity"]], HERO_FRAG, unit["id"], count, 10


def make():
    texts = Texts("item")
    write("bag/item", ITEM_COLUMNS, item_rows(texts))
    texts.save()
    write("bag/itemBox", {"id": "库编号", "awardType": "奖励类型", "templateId": "道具编号", "count": "数量", "weight": "权重", "isNotify": "走马灯",
                      "bPreview": "预览"}, ([*content, 0, 1] for content in box_sets()))
    write("bag/gemCompose", {"level": "投入宝石等级", "templateId": "产出宝石", "weight": "权重", "desc": "备注"},
          ([level - 1, id, 10, name] for id, level, name, *_ in gems() if level > 1))
