"""The bosses that a legion fights together, and the awards for the places in their damage ranking."""
from bag.items import item
from common.awards import BAR_MONEY, GOLD, ITEM
from tables import write

LEGION_MONEY = 10
HERO_BOOK, MAGNIFIER, SPIRIT_STONE = item("突破石"), item("放大镜"), item("洗髓石")
CENTRE = 5
# Level, factor on the attributes, hundred thousands of gold for the victory.
BOSSES = [(26, 2.8, 1), (27, 3.11, 1), (29, 3.59, 1), (30, 4.36, 2), (33, 5.42, 2), (40, 8.91, 3), (50, 16.7, 3), (60, 26.76, 4),
          (71, 40.99, 4), (78, 52.53, 5), (83, 63.95, 6), (87, 72.41, 7), (89, 75.77, 8), (93, 93.26, 9), (97, 114.04, 10),
          (100, 135.21, 11)]
RANKED = 40


def rank_award(rank):
    if rank <= 3:
        return [[GOLD, -1, 40000 - 10000 * rank], [ITEM, SPIRIT_STONE, 40 - 10 * rank], [ITEM, MAGNIFIER, 4 - rank]]
    share = 5 if rank == 4 else 1
    return [[GOLD, -1, 1000 * share], [ITEM, SPIRIT_STONE, share]]


def make():
    fight = [[GOLD, -1, 5000], [ITEM, MAGNIFIER, 1], [LEGION_MONEY, -1, 10]]
    write("legion/legionBoss",
          {"bossId": "首领编号", "templateId": "武将", "level": "等级", "formationIndex": "站位", "difficult": "难度系数",
           "boss": "是否首领", "combatAward": "挑战奖励", "passAward": "通关奖励"},
          ((id, 700 + id, level, CENTRE, factor, 1, fight,
            [[GOLD, -1, 100000 * share], [BAR_MONEY, -1, 1], [ITEM, HERO_BOOK, 10 * share]])
           for id, (level, factor, share) in enumerate(BOSSES, 1)))
    write("legion/legionBossRankAward", {"rank": "排名", "awardList": "奖励"},
          ((rank, rank_award(rank)) for rank in range(1, RANKED + 1)))
