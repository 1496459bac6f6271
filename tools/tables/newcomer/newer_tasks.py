"""The tasks of the two events for newcomers, with seven days each. The texts count them in the same order."""
from bag.items import item
from common.awards import BAR_MONEY, DIAMOND, GOLD, HERO, ITEM
from tables import Numbers, write

PURPLE_TICKET = 35
# Whom players find with them as they come back: Xu Shu, Zhuge Liang for the third visit, and Meng Huo for the seventh.
GUESTS = {2: 2003, 3: 2009, 7: 2010}
HERO_STONE, SKILL_BOOK, PILL = item("大还丹"), item("技能书"), item("小还丹")
POINTS = [1, 2, 2, 3, 3, 4]
# By day: what somebody has in the evening who uses all stamina, as `./run balance` tells.
LEVELS = [10, 24, 27, 29, 31, 33, 35]
CHAPTERS = [1, 9, 11, 12, 13, 14, 15]
ELITE_CHAPTERS = [0, 4, 6, 8, 9, 10, 11]
FIGHT_VALUES = [28000, 40000, 48000, 55000, 60000, 64000, 68000]


def first_day():
    """What is counted, how much of it, a second number, the link; the first eight have a tab of their own."""
    return [("Player", "Login", 1, 0, ""), ("GameLevel", "ForcePass", 1, 1, "normalLevel"), ("Resource", "Consume", 100, 4, "normalLevel"),
            ("Arena", "Count", 10, 0, "arena"), ("Shop", "Count", 2, 0, "shop"), ("Train", "Count", 5, 5, "trial_5"),
            ("Bar", "Count", 1, 0, "pub"), ("DailyTask", "Count", 10, 0, "daily")], \
           [("Hero", "Level", 5, LEVELS[0], "hero"), ("Hero", "Quality", 1, 2, "hero"), ("Formation", "HeroCount", 5, 0, "formation"),
            ("Hero", "FullEquip", 1, 0, "hero"), ("Player", "FV", FIGHT_VALUES[0], 0, "hero"), ("Hero", "RarityCount", 1, 0, "pub")]


def later_day(day):
    # Heroes are purple from the start, and golden from the eleventh level on.
    quality = {2: (1, 3), 3: (2, 3), 4: (3, 4), 5: (4, 5), 6: (5, 6), 7: (5, 11)}[day]
    return [("Player", "Login", 1, 0, ""), ("GameLevel", "ForcePass", CHAPTERS[day - 1], 1, "normalLevel"),
            ("GameLevel", "ForcePass", ELITE_CHAPTERS[day - 1], 2, "eliteLevel"), ("Resource", "Consume", 100 * (day + 1), 4, "normalLevel"),
            ("Arena", "Count", 5 * (day + 1), 0, "arena"), ("Legion", "DonateCount", day, 0, "legion_donate"),
            ("Train", "Count", 5 * day, 0, "trial"), ("World", "ResCount", POINTS[day - 2], 0, "world"),
            ("DailyTask", "Count", 10 + 2 * day, 0, "daily"), ("Shop", "Count", 3 * day, 0, "shop")], \
           [("Hero", "Level", 5, LEVELS[day - 1], "hero"), ("Hero", "Quality", *quality, "hero"), ("Tech", "Level", 5 * day, 0, "tech"),
            ("Formation", "Count", POINTS[day - 2], 0, "tech_formation"), ("Equip", "Level", day, LEVELS[day - 1], "equip_upgrade"),
            ("Player", "FV", FIGHT_VALUES[day - 1], 0, "hero"), *[("Hero", "RarityCount", day, 0, "pub")][:day < 6]]


def second_event_day(day):
    """Counted from 1; the event's first day is the player's ninth."""
    # The last trial allows one fight a day.
    trials = [*((4 + day, trial, f"trial_{trial}") for trial in (1, 2, 3, 4)), (5 + day // 4, 5, "trial_5")]
    return [("Player", "Login", 1, 0, ""), ("ReCharge", "Amount", 60 * day, 0, "vip"), ("Bar", "TypeCount", 5 + 5 * day, 3, "pub"),
            ("Bar", "TypeCount", 10 + 10 * day, 1, "pub"), ("Resource", "Consume", 400 + 100 * day, 4, "exchangeTili"),
            ("Resource", "Consume", 1500000 + 500000 * day, 1, "exchangeGold"), ("Resource", "Consume", 250000 * day, 3, "exchangeFood"),
            ("Shop", "Count", 5 + 5 * day, 0, "shop"), *(("Train", "Count", *trial) for trial in trials),
            ("Arena", "Count", 8 + 2 * day, 0, "arena"), ("Bgz", "Count", 1 + day // 4 + day // 7, 0, "bgz"),
            ("Pata", "TurnCount", 5 + 5 * day, 0, "pata"), ("World", "TaskCount", 2 + day, 0, "world_task"),
            ("Player", "FV", FIGHT_VALUES[-1] + 3000 * day, 0, "hero")]


def award(event, number, day):
    if event == "Player":
        return [[DIAMOND, 0, 20 * day]]
    if event == "ReCharge":
        return [[PURPLE_TICKET, 0, 1], [DIAMOND, 0, 120]]
    return [[[ITEM, SKILL_BOOK, 5 * day]], [[ITEM, HERO_STONE, 10 + 10 * day]], [[ITEM, PILL, 20 * day]], [[GOLD, 0, 20000 * day]]][number % 4]


def rows(name, days):
    """The second event's gifts begin with those of the first one's fifth day."""
    numbers = Numbers(name)
    for day, groups in days:
        for tab, tasks in enumerate(groups, 1):
            for event, way, first, second, link in tasks:
                # The second number tells kinds apart where there are several, and else how much is asked.
                id = numbers.of(day, event, way, link, *[second][:way in ("TypeCount", "Consume")])
                guest = [[HERO, GUESTS[day], 1]] if way == "Login" and day in GUESTS else []
                yield (id, f"{name}.desc.{id}", day, event, way, first, second,
                       guest + award(event, id, min(day if day < 8 else day - 4, 7)),
                       2 if event == "ReCharge" else 1, tab, link)


def make():
    columns = {"taskid": "编号", "desc": "描述", "day": "天数", "event": "事件", "subEvent": "子事件", "param1": "参数1", "param2": "参数2",
               "awardList": "奖励", "score": "积分", "showtype": "分页", "link": "跳转"}
    write("newcomer/newerTask", columns,
          rows("newerTask", [(1, first_day()), *((day, later_day(day)) for day in range(2, 8))]))
    write("newcomer/newerNextTask", columns,
          rows("newerNextTask", ((8 + day, [second_event_day(day)]) for day in range(1, 8))))

    targets = {"score": "积分", "awardList": "奖励"}
    write("newcomer/newerTargetAward", targets,
          [(20, [[ITEM, item("一级宝石袋"), 20]]), (40, [[ITEM, item("洗髓石"), 100]]), (60, [[BAR_MONEY, 0, 10]]),
           (80, [[ITEM, item("白衣剑"), 1]]),
           (100, [[HERO, 2007, 1]])])
    write("newcomer/newerNextTargetAward", targets,
          [(20, [[DIAMOND, 0, 288]]), (40, [[BAR_MONEY, 0, 10]]), (60, [[ITEM, item("快航"), 1]]), (80, [[ITEM, item("刚烈刀"), 1]]),
           (100, [[HERO, 1003, 1]])])
    offers = [[BAR_MONEY, 0, 5], [ITEM, item("一级宝石袋"), 200], [ITEM, item("突破石"), 10], [ITEM, item("洗髓石"), 250],
              [ITEM, item("黄金宝箱"), 40], [ITEM, item("开孔石"), 100], [ITEM, item("神技卷轴"), 100]]
    write("newcomer/newerDiscount", {"day": "天数", "awardList": "商品", "showDiamond": "原价", "saleDiamond": "现价"},
          ((day, [offer], 1200 if day == 1 else 1000, 500) for day, offer in enumerate(offers, 1)))
