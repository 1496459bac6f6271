"""The levels of the seven days."""
from common.awards import BAR_MONEY, CARD, GOLD, ITEM
from tables import write

# Levels 1 to 10, and once more 11 to 20: the award for everybody, and the bought one.
SEVEN_DAYS = [
    ([ITEM, 2020301, 30], [ITEM, 2040201, 120]), (None, [ITEM, 3040301, 10]), ([GOLD, 0, 50000], [ITEM, 3040601, 20]),
    (None, [BAR_MONEY, 0, 10]), ([CARD, 0, 5], [ITEM, 2040401, 100]), (None, [ITEM, 2040501, 20]),
    (None, [ITEM, 2041501, 100]), ([ITEM, 2040401, 20], [ITEM, 2041101, 20]), (None, [ITEM, 3040600, 60]),
    ([BAR_MONEY, 0, 5], [ITEM, 2041701, 100])]


def make():
    write("activity/sevenDaysLevel", {"level": "等级", "awardLow": "普通奖励", "awardHigh": "帝王奖励", "actAward": "武将碎片"},
          ((level, [low] if low else "", [high], {5: 10, 10: 15, 15: 25, 20: 30}.get(level, 0))
           for level, (low, high) in enumerate(SEVEN_DAYS * 2, 1)))
