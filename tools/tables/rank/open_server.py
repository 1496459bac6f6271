"""What the rankings of a newly opened server bring, by the first place of each bracket."""
from bag.items import item
from common.awards import FOOD, HERO_FRAG, ITEM, TILI
from tables import tidy, write

SOUL, TOWER_COIN, LEGION_COIN, RECRUIT, EQUIP_FRAG = 6, 7, 10, 12, 22
FV, LEVEL, LEGION, TOWER, CAMPAIGN, SPENT, RECHARGED = range(1, 8)
BRACKETS = [1, 2, 3, 4, 7, 11, 21, 31]
LEGION_BRACKETS = BRACKETS[:5]
# For the first place and for the last bracket; between them the counts fall evenly.
AWARDS = {
    SPENT: ([[HERO_FRAG, 4103, 300], [SOUL, 0, 20000], [RECRUIT, 0, 60]], [[ITEM, item("消费礼包"), 10], [SOUL, 0, 2000], [RECRUIT, 0, 10]]),
    FV: ([[ITEM, item("战力礼包"), 3], [ITEM, item("突破石"), 500], [ITEM, item("神技卷轴"), 1000]],
         [[ITEM, item("名将画卷"), 1], [ITEM, item("突破石"), 50], [ITEM, item("神技卷轴"), 50]]),
    CAMPAIGN: ([[ITEM, item("四级宝石袋"), 100], [ITEM, item("五级宝石袋"), 5], [FOOD, 0, 2000000]],
               [[ITEM, item("一级宝石袋"), 50], [ITEM, item("黄金宝箱"), 3], [FOOD, 0, 300000]]),
    LEGION: ([[LEGION_COIN, 0, 20000], [ITEM, item("神火匣"), 100], [ITEM, item("洗髓石"), 800]],
             [[LEGION_COIN, 0, 5000], [ITEM, item("神火匣"), 20], [ITEM, item("洗髓石"), 150]]),
    LEVEL: ([[ITEM, item("招贤令"), 3], [ITEM, item("技能书"), 800], [TILI, 0, 600]],
            [[ITEM, item("名将画卷"), 1], [ITEM, item("技能书"), 50], [TILI, 0, 50]]),
    TOWER: ([[ITEM, item("定军山礼包"), 2], [TOWER_COIN, 0, 10000], [ITEM, item("开孔石"), 1000]],
            [[ITEM, item("定军山锦囊"), 1], [TOWER_COIN, 0, 1000], [ITEM, item("开孔石"), 100]]),
    RECHARGED: ([[HERO_FRAG, 2101, 200], [EQUIP_FRAG, item("方天画戟"), 200], [ITEM, item("突破石"), 600]],
                [[ITEM, item("充值礼包"), 1], [ITEM, item("强化礼包"), 20], [ITEM, item("突破石"), 100]]),
}
# From here on, the prize of the last bracket takes the place of the first one's.
FIRST_CONSOLATION = 4


def bracket_awards(first, last, place, share):
    for best, least in zip(first, last):
        if best[:2] == least[:2]:
            yield [*best[:2], tidy(best[2] - share * (best[2] - least[2]))]
        else:
            yield [*best[:2], max(tidy(best[2] * (1 - share)), 1)] if place < FIRST_CONSOLATION else least


def make():
    write("rank/openServerAward", {"rankType": "排行类型", "rank": "起始排名", "award": "奖励"},
          ((type, place, list(bracket_awards(first, last, place, step / (len(brackets) - 1))))
           for type, (first, last) in sorted(AWARDS.items())
           for brackets in [LEGION_BRACKETS if type == LEGION else BRACKETS]
           for step, place in enumerate(brackets)))
