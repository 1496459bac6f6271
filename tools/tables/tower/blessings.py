"""What the tower's buff layers sell: eleven effects, each in three strengths. They are rows of the buff table too."""
from common.awards import DIAMOND, GOLD

FIRST = 10001
# By place on the layer: how strong, what it costs, for how many battles.
STRENGTHS = [(3, [GOLD, -1, 20000], 3), (5, [DIAMOND, -1, 10], 4), (15, [DIAMOND, -1, 20], 5)]
# Name, description, buff type, and whether the tower shows a gain or a loss.
EFFECTS = [
    ("破甲", "敌方受到的物理伤害提高{}%", 2041, 1),
    ("破法", "敌方受到的法术伤害提高{}%", 2042, 1),
    ("坚甲", "我方受到的物理伤害降低{}%", 2044, -1),
    ("法障", "我方受到的法术伤害降低{}%", 2045, -1),
    ("强体", "全队生命提高{}%", 2051, 1),
    ("锐目", "全队暴击率提高{}%", 2052, 1),
    ("坚韧", "全队被暴击率降低{}%", 2053, 1),
    ("精准", "全队命中提高{}%", 2054, 1),
    ("轻灵", "全队闪避提高{}%", 2055, 1),
    ("猛攻", "全队造成的伤害提高{}%", 50029, 1),
    ("固守", "全队受到的伤害降低{}%", 50030, 1),
]
# Enemies of the tower neither land critical hits nor dodge, so nothing is sold against that.
UNSOLD = {2053, 2054}


def blessings():
    for effect, (name, description, type, sign) in enumerate(EFFECTS):
        for slot, (percent, cost, times) in enumerate(STRENGTHS):
            yield {"id": FIRST + 3 * effect + slot, "name": name, "description": description.format(percent), "type": type,
                   "pataDesc": sign * percent / 100, "param1": percent / 100, "round": 1000, "stacks": "1", "clearable": 0,
                   "bossImmune": 0, "slot": slot + 1, "cost": cost, "times": times,
                   "weight": 0 if type in UNSOLD else 100}
