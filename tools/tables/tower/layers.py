"""The tower: its layers, whom one meets there, and what they give."""
from bag.items import item, items
from common.awards import DIAMOND, FOOD, GOLD, HERO_FRAG, ITEM
from tables import write
from tower.blessings import blessings

LAYERS = 150
FIGHT, BUFF, AWARD = 1, 2, 3
TOWER_SCORES = [
    300, 500, 1000, 1300, 1700, 2200, 2500, 3400, 4200, 5300, 6100, 7700, 9300, 11300, 12900, 14900, 17100, 19000, 21400, 23600,
    25600, 28200, 30700, 33200, 35800, 38200, 40900, 43700, 46200, 49100, 52000, 54700, 57300, 60400, 63100, 66200, 69100, 72300,
    75200, 78100, 81500, 84500, 87900, 91000, 94100, 97200, 100300, 103800, 107000, 110100, 113700, 117000, 120300, 123600,
    127300, 130700, 134000, 137800, 141300, 144800]
# Layer, level and difficulty of an opponent. Between these both rise evenly, and from the last one on by a fixed step.
OPPONENTS = [(1, 8, 0.5), (2, 11, 0.5), (4, 14, 0.66), (5, 16, 0.89), (7, 19, 1.3), (21, 30, 4.36), (35, 40, 8.91), (51, 61, 27.66),
             (71, 80, 57.85), (91, 92, 88.52), (111, 98, 119.9), (112, 99, 122.36)]
DIFFICULTY_STEP = 2.46
# What the cards of an award layer hide beside gold: one of these often, one of those seldom.
OFTEN, SELDOM = items("体之结晶 力之结晶 智之结晶 力之结晶 智之结晶 体之结晶"), [item("碎裂的锋芒石")] * 3 + [item("碎裂的麒麟石")] * 3


def kind(layer):
    return {3: AWARD, 0: AWARD, 6: BUFF}.get(layer % 10, FIGHT)


def layers_of(wanted):
    return [layer for layer in range(1, LAYERS + 1) if kind(layer) == wanted]


def opponents():
    beyond = 0
    for layer in layers_of(FIGHT):
        after = next((known for known in OPPONENTS if known[0] >= layer), None)
        if after:
            before = max(known for known in OPPONENTS if known[0] <= layer)
            share = (layer - before[0]) / max(after[0] - before[0], 1)
            level, difficulty = (low + (high - low) * share for low, high in zip(before[1:], after[1:]))
        else:
            beyond += 1
            level, difficulty = OPPONENTS[-1][1] + beyond / 2, OPPONENTS[-1][2] + DIFFICULTY_STEP * beyond
        yield layer, int(level), round(difficulty, 2), 50


def cards():
    for layer in layers_of(AWARD):
        yield layer, *([[GOLD, -1, 10000, 80], [ITEM, often, 1, 16], [ITEM, seldom, 1, 4]] for often, seldom in zip(OFTEN, SELDOM))


def clear_awards():
    for layer in layers_of(FIGHT):
        yield layer, [[GOLD, -1, 5000], [ITEM, item("开孔石"), 1], *([[ITEM, item("青铜宝箱"), 1]] if layer % 10 in (2, 8) else [])]


def make():
    write("tower/pataLayerBase", {"layer": "层", "layerType": "类型 1战斗 2增益 3宝箱"},
          ((layer, kind(layer)) for layer in range(1, LAYERS + 1)))
    write("tower/pataMatchBoss", {"layer": "层", "level": "对手等级", "difficult": "难度系数", "baseScore": "基础积分"}, opponents())
    write("tower/pataScoreAward", {"score": "积分", "awardList": "奖励"},
          ((score, [[HERO_FRAG, 4010, 1], [DIAMOND, -1, 10], [GOLD, -1, 20000], [FOOD, -1, 20000]]) for score in TOWER_SCORES))
    write("tower/pataTurnBrandAward", {"level": "层", **{f"type{pool}": f"牌组{pool} 类型,编号,数量,概率" for pool in range(1, 7)}}, cards())
    write("tower/pataAwardBase", {"layer": "层", "baseAwardList": "通关奖励"}, clear_awards())
    write("tower/pataBuffBase",
          {"buffId": "状态编号", "skillIndex": "位置", "cost": "价格", "weight": "权重", "times": "次数", "desc": "备注"},
          ([buff["id"], buff["slot"], buff["cost"], buff["weight"], buff["times"], buff["description"]] for buff in blessings()))
