"""The tracks of the battle pass."""
from bag.items import item
from common.awards import BAR_MONEY, DIAMOND, GOLD, ITEM
from tables import write

# The score of a step, and what it gives.
PASS_TRACKS = {"BarMoney": (20, [BAR_MONEY, 0, 2]), "Gold": (1000000, [GOLD, 0, 100000]),
               "HeroUpgrade": (50, [ITEM, item("小还丹"), 20]), "HeroXilian": (100, [ITEM, item("洗髓石"), 20])}


def make():
    for track, (score, (kind, id, count)) in PASS_TRACKS.items():
        write(f"battlepass/zhanLing{track}", {"score": "积分", "lowAward": "普通奖励", "highAward": "进阶奖励"},
              ((score * step, [[kind, id, count]], [[kind, id, 4 * count], [DIAMOND, 0, 100]]) for step in range(1, 21)))
