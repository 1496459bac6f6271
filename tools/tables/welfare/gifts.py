"""What the standing activities give, step by step."""
from bag.items import item
from common.awards import BAR_MONEY, GOLD, HERO, ITEM, PURPLE, TILI
from tables import write

GIFT_CARD = item("军功章")
LOGIN_DAYS = {
    1: 10, 2: 15, 3: 20, 4: 25, 5: 30, 6: 35, 7: 50, 9: 55, 11: 60, 13: 65, 15: 80, 17: 85, 19: 90, 21: 95, 24: 100,
    27: 105, 30: 120, 34: 130, 38: 140, 42: 150, 46: 160, 50: 170, 55: 180, 60: 200, 65: 210, 70: 220, 75: 230, 80: 240,
    85: 250, 90: 260, 96: 280, 102: 290, 108: 300, 114: 310, 120: 320, 127: 330, 134: 340, 141: 360, 148: 370, 155: 380,
    162: 390, 169: 400, 176: 450, 183: 500, 190: 600, 200: 800}
CHORE_DAYS = [188, 288, 388, 488, 588, 688, 888]
RECHARGE_TARGETS = [188, 688, 1688, 3688, 6888, 16688, 28888, 47688, 82888, 128888, 186888, 245888, 306888, 376888,
                    456888, 538888]


def level_gifts():
    purple = {20: 68, 30: 68, 40: 88, 50: 88, 60: 188, 70: 188, 80: 288, 90: 288}
    third = {10: [HERO, 4011, 1], 15: [ITEM, item("沉井簪"), 1]}
    for level in range(10, 91, 5):
        great = level in purple
        first = [PURPLE, -1, purple[level]] if great else [ITEM, GIFT_CARD, level - 5]
        yield level, [first, [GOLD, -1, 2000 * (level - 5)], third.get(level, [BAR_MONEY, -1, 5 if great else 1])], great


def recharge_awards():
    for step, target in enumerate(RECHARGE_TARGETS, 1):
        if step <= 6:
            yield target, [[GOLD, 0, 300000 * step], [BAR_MONEY, 0, 10 * step], [ITEM, item("技能书"), 100 * step], [TILI, 0, 100]], 0
        else:
            yield target, [[ITEM, item("千年灵芝"), step // 2], [ITEM, item("和氏璧"), step // 5], [ITEM, item("天命宝匣"), 1],
                           [ITEM, item("升星石"), 1250 * step]], 1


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
    write("welfare/actLoginVip", {"day": "天数", "awardList": "奖励"},
          ((day, [[PURPLE, 0, count]]) for day, count in enumerate(CHORE_DAYS, 1)))
    write("welfare/actForceAward", {"forceId": "章节", "awardList": "奖励"}, chapter_awards())
