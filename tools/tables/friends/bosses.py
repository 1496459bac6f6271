"""The bosses that players fight together with their friends, one ordinary and one strong for each level."""
from bag.items import item
from common.awards import BAR_MONEY, CARD, GOLD, ITEM
from tables import write

LEVELS = 110
COLUMNS = {"templateId": "武将模板id", "index": "站位", "difficult": "难度系数",
           "victoryAward": "胜利奖励（1金币，3粮草，21道具，22道具碎片）", "discoveryAward": "发现boss奖励",
           "participationAward": "参与奖励", "killAward": "击杀奖励", "time": "停留时间（单位：秒）", "desc": "描述"}
MIDDLE = 5


def boss(level, hero, gold, extra, find, hours):
    # The gold grows by a half every ten levels.
    gold *= 1 + (level - 1) // 10 / 2
    shared = [[GOLD, -1, int(2 * gold)], [extra, -1, 1]]
    return [hero, MIDDLE, 0.5 + 0.05 * level, [[GOLD, -1, int(gold)]], shared, [[GOLD, -1, int(2 * gold)], [ITEM, find, 1]], shared,
            hours * 3600, "friendBoss.desc"]


def make():
    write("friends/friendBoss", {"level": "boss等级", **{f"{key}{degree}": caption for degree in (1, 2) for key, caption in COLUMNS.items()}},
          ([level, *boss(level, 901, 10000, CARD, item("洗髓石"), 1), *boss(level, 902, 50000, BAR_MONEY, item("突破石"), 4)]
           for level in range(1, LEVELS + 1)))
