"""The king road: the awards of its levels and ranks, what its score buys, and the tasks of its weeks."""
from bag.items import item
from common.awards import GOLD, HERO_FRAG, ITEM
from tables import Numbers, write

HERO, SOUL, RECRUIT, CARD, EQUIP_FRAG = 3104, 6, 12, 5, 22
FRAGMENTS = [HERO_FRAG, HERO, 2]
# The awards of ten levels, which repeat: for everybody, and on the king's track.
PATTERN = [
    ([[ITEM, item("小还丹"), 300]], [[ITEM, item("技能书"), 600]]),
    ([], [[ITEM, item("黄金宝箱"), 50], FRAGMENTS]),
    ([[GOLD, 0, 500000]], [[ITEM, item("三级宝石袋"), 100]]),
    ([], [[RECRUIT, 0, 50], FRAGMENTS]),
    ([[CARD, 0, 50]], [[ITEM, item("洗髓石"), 500]]),
    ([], [[ITEM, item("突破石"), 100], FRAGMENTS]),
    ([], [[ITEM, item("开孔石"), 500]]),
    ([[ITEM, item("洗髓石"), 200]], [[ITEM, item("精炼石"), 100], FRAGMENTS]),
    ([], [[ITEM, item("二级宝石袋"), 300]]),
    ([[RECRUIT, 0, 50]], [[ITEM, item("升星石"), 500], FRAGMENTS]),
]
LEVELS, RANKS = 80, 20

# Award, price, how often, from which level.
EXCHANGES = [([HERO_FRAG, HERO, 1], 2, 0), ([HERO_FRAG, HERO, 40], 70, 10), ([HERO_FRAG, HERO, 100], 160, 5),
             ([EQUIP_FRAG, item("五斗米符"), 10], 5, 30)]

# Tiers of one to five stars.
WEIGHTS, EXP = [150, 300, 300, 150, 100], [200, 400, 600, 800, 1000]
# What is counted, the place in the week's list, and the targets of the tiers.
SERIES = [(2, 2, [50, 100, 200, 400, 500]), (3, 2, [5, 10, 20, 40, 50]), (4, 2, [2, 4, 6, 8, 10]), (5, 2, [2, 4, 6, 8, 10]),
          (6, 3, [20, 40, 60, 80, 100]), (7, 3, [4, 8, 12, 16, 20]), (8, 4, [3, 6, 9, 12, 15]), (9, 4, [6, 12, 18, 24, 30]),
          (10, 5, [2, 4, 6, 8, 10])]


def week_tasks():
    rows, numbers = [(1, 5, 100, 1, 60, 1000)], Numbers("kingRoadWeekTask")
    for counted, place, targets in SERIES:
        rows += [(place, tier + 1, WEIGHTS[tier], counted, target, EXP[tier]) for tier, target in enumerate(targets)]
    for place, stars, weight, counted, *rest in rows:
        id = numbers.of(counted, stars)
        yield id, place, stars, weight, f"kingRoadWeekTask.name.{id}", f"kingRoadWeekTask.desc.{id}", counted, *rest


def rank_fragments(rank):
    return 600 - 100 * rank if rank < 5 else 240 - 10 * rank


def make():
    write("kingroad/kingRoadLevel", {"level": "等级", "awardLow": "普通奖励", "awardHigh": "帝王奖励"},
          ((level, *PATTERN[(level - 1) % len(PATTERN)]) for level in range(1, LEVELS + 1)))
    write("kingroad/kingRoadRank", {"rank": "排名", "rankAward": "排名奖励"},
          ((rank, [[HERO_FRAG, HERO, rank_fragments(rank)], [SOUL, 0, 105000 - 5000 * rank]]) for rank in range(1, RANKS + 1)))
    write("kingroad/kingRoadWeekScore", {"grid": "格子", "award": "奖励", "score": "积分", "numLimit": "兑换上限", "unlockLv": "解锁等级"},
          ((grid, [award], price, limit, LEVELS) for grid, (award, price, limit) in enumerate(EXCHANGES, 1)))
    write("kingroad/kingRoadWeekTask",
          {"taskId": "编号", "grid": "任务栏", "star": "星级", "weight": "权重", "name": "名称", "desc": "描述", "targetType": "目标类型",
           "targetNum": "目标数量", "expAward": "经验奖励"}, week_tasks())
