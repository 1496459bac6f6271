"""What the standing activities give, step by step."""
from tables import write

GOLD, DIAMOND, TILI, CARD, BAR_MONEY, ITEM, HERO, PURPLE = 1, 2, 4, 5, 12, 21, 23, 32
GIFT_CARD = 2053901

LOGIN_DAYS = {
    1: 10, 2: 15, 3: 20, 4: 25, 5: 30, 6: 35, 7: 50, 9: 55, 11: 60, 13: 65, 15: 80, 17: 85, 19: 90, 21: 95, 24: 100,
    27: 105, 30: 120, 34: 130, 38: 140, 42: 150, 46: 160, 50: 170, 55: 180, 60: 200, 65: 210, 70: 220, 75: 230, 80: 240,
    85: 250, 90: 260, 96: 280, 102: 290, 108: 300, 114: 310, 120: 320, 127: 330, 134: 340, 141: 360, 148: 370, 155: 380,
    162: 390, 169: 400, 176: 450, 183: 500, 190: 600, 200: 800}
RECHARGE_TARGETS = [188, 688, 1688, 3688, 6888, 16688, 28888, 47688, 82888, 128888, 186888, 245888, 306888, 376888,
                    456888, 538888]
# Levels 1 to 10, and once more 11 to 20: the award for everybody, and the bought one.
SEVEN_DAYS = [
    ([ITEM, 2020301, 30], [ITEM, 2040201, 120]), (None, [ITEM, 3040301, 10]), ([GOLD, 0, 50000], [ITEM, 3040601, 20]),
    (None, [BAR_MONEY, 0, 10]), ([CARD, 0, 5], [ITEM, 2040401, 100]), (None, [ITEM, 2040501, 20]),
    (None, [ITEM, 2041501, 100]), ([ITEM, 2040401, 20], [ITEM, 2041101, 20]), (None, [ITEM, 3040600, 60]),
    ([BAR_MONEY, 0, 5], [ITEM, 2041701, 100])]
# The score of a step, and what it gives.
PASS_TRACKS = {"BarMoney": (20, [BAR_MONEY, 0, 2]), "Gold": (1000000, [GOLD, 0, 100000]),
               "HeroUpgrade": (50, [ITEM, 2020301, 20]), "HeroXilian": (100, [ITEM, 2040401, 20])}


def level_gifts():
    purple = {20: 68, 30: 68, 40: 88, 50: 88, 60: 188, 70: 188, 80: 288, 90: 288}
    third = {10: [HERO, 4011, 1], 15: [ITEM, 1031042, 1]}
    for level in range(10, 91, 5):
        great = level in purple
        first = [PURPLE, -1, purple[level]] if great else [ITEM, GIFT_CARD, level - 5]
        yield level, [first, [GOLD, -1, 2000 * (level - 5)], third.get(level, [BAR_MONEY, -1, 5 if great else 1])], great


def recharge_awards():
    for step, target in enumerate(RECHARGE_TARGETS, 1):
        if step <= 6:
            yield target, [[GOLD, 0, 300000 * step], [BAR_MONEY, 0, 10 * step], [ITEM, 2040201, 100 * step], [TILI, 0, 100]], 0
        else:
            yield target, [[ITEM, 2063803, step // 2], [ITEM, 2063804, step // 5], [ITEM, 3070901, 1],
                           [ITEM, 2041701, 1250 * step]], 1


def chapter_awards():
    for chapter in range(3, 36):
        if chapter % 5 == 0:
            yield chapter, [[PURPLE, 0, [50, 100, 200, 300][(chapter - 1) // 10]]]
        else:
            yield chapter, [[BAR_MONEY, 0, [20, 20, 30, 30, 40, 50, 70][chapter // 5]]]


def make():
    write("welfare/actCrazyUpgrade", {"level": "等级", "awardList": "奖励", "rank20": "前20名双倍"}, level_gifts())
    write("welfare/actRechargeTotal", {"target": "累计充值", "awardList": "奖励", "showType": "领取上一档后显示"},
          recharge_awards())
    write("welfare/actLoginDiamond", {"day": "登录天数", "award": "奖励"},
          ((day, [ITEM, GIFT_CARD, count]) for day, count in LOGIN_DAYS.items()))
    write("welfare/actForceAward", {"forceId": "章节", "awardList": "奖励"}, chapter_awards())
    write("activity/sevenDaysLevel", {"level": "等级", "awardLow": "普通奖励", "awardHigh": "帝王奖励", "actAward": "武将碎片"},
          ((level, [low] if low else "", [high], {5: 10, 10: 15, 15: 25, 20: 30}.get(level, 0))
           for level, (low, high) in enumerate(SEVEN_DAYS * 2, 1)))
    for track, (score, (kind, id, count)) in PASS_TRACKS.items():
        write(f"zhanling/zhanLing{track}", {"score": "积分", "lowAward": "普通奖励", "highAward": "进阶奖励"},
              ((score * step, [[kind, id, count]], [[kind, id, 4 * count], [DIAMOND, 0, 100]]) for step in range(1, 21)))
