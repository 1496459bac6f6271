"""What the rankings of a newly opened server bring, by the first place of each bracket."""
from common.awards import FOOD, HERO_FRAG, ITEM, TILI
from tables import tidy, write

SOUL, TOWER_COIN, LEGION_COIN, RECRUIT, EQUIP_FRAG = 6, 7, 10, 12, 22
FV, LEVEL, LEGION, TOWER, CAMPAIGN, SPENT, RECHARGED = range(1, 8)
BRACKETS = [1, 2, 3, 4, 7, 11, 21, 31]
LEGION_BRACKETS = BRACKETS[:5]
# For the first place and for the last bracket; between them the counts fall evenly.
AWARDS = {
    SPENT: ([[HERO_FRAG, 4103, 300], [SOUL, 0, 20000], [RECRUIT, 0, 60]], [[ITEM, 3062440, 10], [SOUL, 0, 2000], [RECRUIT, 0, 10]]),
    FV: ([[ITEM, 3062337, 3], [ITEM, 2040501, 500], [ITEM, 2042201, 1000]],
         [[ITEM, 3023021, 1], [ITEM, 2040501, 50], [ITEM, 2042201, 50]]),
    CAMPAIGN: ([[ITEM, 3050600, 100], [ITEM, 3060501, 5], [FOOD, 0, 2000000]],
               [[ITEM, 3020600, 50], [ITEM, 3040301, 3], [FOOD, 0, 300000]]),
    LEGION: ([[LEGION_COIN, 0, 20000], [ITEM, 3042101, 100], [ITEM, 2040401, 800]],
             [[LEGION_COIN, 0, 5000], [ITEM, 3042101, 20], [ITEM, 2040401, 150]]),
    LEVEL: ([[ITEM, 3062328, 3], [ITEM, 2040201, 800], [TILI, 0, 600]],
            [[ITEM, 3023021, 1], [ITEM, 2040201, 50], [TILI, 0, 50]]),
    TOWER: ([[ITEM, 3062422, 2], [TOWER_COIN, 0, 10000], [ITEM, 2041501, 1000]],
            [[ITEM, 3062434, 1], [TOWER_COIN, 0, 1000], [ITEM, 2041501, 100]]),
    RECHARGED: ([[HERO_FRAG, 2101, 200], [EQUIP_FRAG, 1031073, 200], [ITEM, 2040501, 600]],
                [[ITEM, 3040279, 1], [ITEM, 3050211, 20], [ITEM, 2040501, 100]]),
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
