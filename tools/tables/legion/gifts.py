"""What a legion's members get and give each other: the daily welfare, red packets and blessings."""
from bag.items import item
from common.awards import BAR_MONEY, DIAMOND, GOLD, ITEM
from tables import write, write_with_texts

WELFARE_LEVELS = 20
WELFARE_BOX, GIFT_CARD = item("神火匣"), item("军功章")
INGOT, HERO_STONE = item("银锭"), item("大还丹")

# Name, price, what the sender receives, the whole content, shares, the least share, VIP level.
RED_PACKETS = [
    ("高级金币红包", 98, [[GOLD, -1, 50000], [ITEM, INGOT, 100]], [GOLD, -1, 50000], 8, 5000, 0),
    ("至尊金币红包", 288, [[GOLD, -1, 150000], [ITEM, INGOT, 300]], [GOLD, -1, 300000], 8, 10000, 0),
    ("高级钻石红包", 188, [[GOLD, -1, 100000], [ITEM, HERO_STONE, 10]], [DIAMOND, -1, 100], 10, 5, 8),
    ("至尊钻石红包", 688, [[GOLD, -1, 300000], [ITEM, HERO_STONE, 30]], [DIAMOND, -1, 600], 10, 30, 8),
]
# Bonus, price, hours, VIP level.
BLESSINGS = [(0.05, 100, 3, 4), (0.06, 200, 1, 4), (0.07, 200, 1, 8), (0.08, 500, 1, 8), (0.1, 500, 1, 8), (0.12, 500, 1, 10),
             (0.14, 500, 1, 10), (0.16, 1000, 1, 10), (0.18, 1000, 1, 12), (0.2, 1000, 1, 12)]


def red_packets(texts):
    for type, (name, price, gains, content, *rest) in enumerate(RED_PACKETS, 1):
        yield type, texts.key(f"legionHongbao.name.{type}", name), price, gains, [content], *rest


def make():
    leader = [[ITEM, WELFARE_BOX, 25], [ITEM, GIFT_CARD, 25], [BAR_MONEY, -1, 1]]
    adviser, member = ([[ITEM, WELFARE_BOX, count], [ITEM, GIFT_CARD, count]] for count in (15, 10))
    # Readers go by the order of the columns: the leader's comes first, whatever its number.
    write("legion/legionDailyAward", {"lvl": "军团等级", "dailyAward3": "军团长", "dailyAward2": "参谋", "dailyAward1": "成员"},
          ((level, leader, adviser, member) for level in range(1, WELFARE_LEVELS + 1)))
    write_with_texts("legion/legionHongbao",
                     {"type": "类型", "name": "名称", "diamond": "价格", "awardList": "发送者奖励", "hongbao": "红包总额", "num": "份数",
                      "min": "保底", "needVip": "需要VIP"}, red_packets)
    write("legion/legionBless", {"level": "等级", "addition": "属性加成", "cost": "价格", "expire": "小时", "vipLvl": "需要VIP"},
          ((level, *blessing) for level, blessing in enumerate(BLESSINGS, 1)))
