"""What growing equipment takes, and what suits give."""
from bag.items import (HP, MAGIC_ATTACK, MAGIC_DEFEND, PHYSIC_ATTACK, PHYSIC_DEFEND, QUALITY_NAMES, SUIT_NAMES, item, items,
                       suit_attack, suits)
from tables import curve, write

GOLD, ITEM = 1, 21
PURPLE = 4
LEVEL_COST = [(40, 960), (100, 2000), (120, 2400), (240, 4800), (400, 8000), (900, 18000), (1600, 32000), (3000, 53000)]
STARS = [
    (80, 100, 1, 0), (70, 100, 1, 0.05), (60, 100, 1, 0.1), (50, 100, 1, 0.15), (40, 100, 2, 0.2), (30, 100, 2, 0.25),
    (20, 100, 2, 0.3), (18, 200, 5, 0.35), (15, 200, 5, 0.4), (12, 200, 5, 0.43), (10, 200, 8, 0.46), (9, 300, 8, 0.48),
    (8, 300, 8, 0.5), (7, 300, 10, 0.52), (6, 400, 10, 0.54), (5, 400, 10, 0.56), (4, 500, 15, 0.58), (3, 700, 15, 0.59),
    (2, 1000, 15, 0.61), (1, 1000, 30, 0.63), (1, 2000, 30, 0.64), (1, 2000, 30, 0.65), (1, 2000, 50, 0.66),
    (1, 2000, 50, 0.67), (1, 2000, 50, 0.68), (1, 2000, 80, 0.69), (1, 2000, 80, 0.7), (1, 2000, 80, 0.71),
    (1, 2000, 100, 0.72), (1, 2000, 100, 0.73), (1, 2000, 100, 0.74),
]
QUALITIES = [
    (1, 1, 1000, 0, 0, 1, 1), (2, 20, 20000, 20, 1, 600, 30), (3, 30, 30000, 60, 2, 1200, 40), (4, 40, 40000, 120, 3, 2000, 50),
    (5, 50, 50000, 200, 4, 3000, 60), (6, 60, 60000, 300, 5, 4200, 70), (7, 80, 80000, 480, 6, 6400, 80),
    (8, 100, 100000, 900, 9, 10000, 100),
]
PHASES = [1, 1, 2, 3, 4, 5, 6, 7.2]


def level_costs():
    # So steep that a day's gold raises what five heroes wear by about the day's levels.
    columns = [curve({1: first, 24: later, 45: later * 4, 110: later * 20}) for first, later in LEVEL_COST]
    for level, costs in enumerate(zip(*columns), 1):
        yield level, *costs


def refining():
    green = [50] * 18 + curve({18: 60, 22: 100, 50: 12000, 110: 1580000})
    for level, need in enumerate(green):
        yield level, *[round(need * ratio) for ratio in (1, 1.2, 2.4, 4, 9, 16, 30)]


def quality_upgrades():
    for quality, fragments in enumerate((10, 20, 40, 40, 80, 160, 320, 480), 1):
        yield 0, quality, [[GOLD, -1, 10000]], fragments, PHASES[quality - 1]
    for group in range(1001, 1007):
        for quality, fragments in enumerate((20, 30, 40, 80, 160, 240, 400, 560), 1):
            costs = [*upgrade_materials(group, quality), [GOLD, -1, 20000 * quality * quality]]
            yield group, quality, costs, fragments, PHASES[quality - 1]


def upgrade_materials(group, quality):
    """Iron for weapons, hide for horses, and crystals of the hero's type; from purple on rare ones, made of these."""
    is_weapon = group <= 1003
    if quality < PURPLE:
        crystal = items("力之结晶 智之结晶 体之结晶")[(group - 1001) % 3]
        return [[ITEM, item("精铁") if is_weapon else item("兽革"), 10 * quality], [ITEM, crystal, 5 * quality]]
    return [[ITEM, item("玄铁"), quality - 1] if is_weapon else [ITEM, item("兽革"), 10 * quality], [ITEM, item("元力结晶"), quality - 1]]


def suit_bonuses():
    for suit in suits():
        quality, variant = suit // 100 % 10, suit % 10
        hp = {2: 1500, 3: 3000, 4: 5000, 5: 8000, 6: 12000, 7: 17000, 8: 22500}[quality]
        attacks = suit_attack(variant)
        defences = {1: [PHYSIC_DEFEND], 2: [MAGIC_DEFEND], 3: [PHYSIC_DEFEND, MAGIC_DEFEND]}[variant]
        last = [[HP, 1, hp // 2]] if variant == 3 else []
        yield (suit, QUALITY_NAMES[quality] + (SUIT_NAMES[variant] if quality >= 4 else ""), [[HP, 1, hp]],
               [[defence, 1, hp // 10 // len(defences)] for defence in defences],
               [[attack, 1, hp // 5 // len(attacks)] for attack in attacks] + last)


def make():
    write("bag/equipUpgrade", {"lvl": "等级", **{str(n): f"品质{n}金币" for n in range(1, 9)}}, level_costs())
    write("bag/equipUpStar", {"level": "星级", "rate": "成功率", "luckyValue": "幸运值", "upStarStone": "升星石", "gold": "金币",
                          "addAttrRate": "主属性加成"},
          ((star, rate, luck, stones, 10000, share) for star, (rate, luck, stones, share) in enumerate(STARS)))
    write("bag/equipCuilianUpgrade", {"lvl": "精炼等级", **{str(n): f"品质{n}经验" for n in range(2, 9)}}, refining())
    write("bag/equipHole", {"index": "孔位", "lvl": "装备等级", "cost": "开孔钻"}, [(1, 1, 10), (2, 10, 25), (3, 20, 50), (4, 30, 75), (5, 40, 100)])
    write("bag/equipQuality", {"quality": "品质", "composeFragNum": "合成碎片", "composeGold": "合成金币", "decomposeEquip": "分解整件",
                           "decomposeEquipFrag": "分解碎片", "exchangeExp": "整件精炼经验", "exchangeFragExp": "碎片精炼经验"}, QUALITIES)
    write("bag/equipQualityUpgrade", {"id": "进阶编号", "qualityLevel": "品质", "item": "材料", "frag": "自身碎片", "attrPhase": "主属性倍率"},
          quality_upgrades())
    write("bag/equipSuit", {"id": "套装编号", "name": "名称", "effect2": "两件", "effect3": "三件", "effect4": "四件"}, suit_bonuses())
