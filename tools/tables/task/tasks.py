"""The main tasks, and the milestones that give an award once."""
from collections import Counter

from bag.items import item
from campaign.campaign import levels
from common.awards import BAR_MONEY, CARD, DIAMOND, GOLD, HERO, HERO_FRAG, ITEM, TILI
from hero.growth import first_heroes
from tables import write

CHAPTERS, LAYERS, DIFFICULTIES = 36, 150, 6
# The hero whose fragments the campaign gives.
CAMPAIGN_HERO = 1107
COUNTRIES = ["Wei", "Shu", "Wu", "Qun"]


def milestones():
    """Kind, parameters and award of each."""
    for difficulty in (1, 2, 3):
        for chapter in range(1, CHAPTERS + 1):
            frags = 20 if chapter < 10 else 30 if chapter < 15 else 40
            yield difficulty, 0, chapter, 0, [[HERO_FRAG, CAMPAIGN_HERO, frags], [CARD, 0, 5], [GOLD, 0, 10000 * chapter]]
    for layer in range(1, LAYERS + 1):
        yield 4, 0, layer, 0, [[DIAMOND, 0, 50 if layer % 10 == 0 else 10], [GOLD, 0, 10000 + 1000 * layer]]
    for difficulty in range(1, DIFFICULTIES + 1):
        yield 5, 0, difficulty, 0, [[DIAMOND, 0, 50 * difficulty]]
    for country, name in enumerate(COUNTRIES, 1):
        total = sum(hero["country"] == name for hero in first_heroes())
        for count in (total // 4, total // 2, total):
            yield 6, country, count, total, [[DIAMOND, 0, 20 * count]]


# By kind: the first id, and how many milestones the game began with. Saves hold the ids, so later ones have a range of their own.
FIRST_MILESTONES = {1: (100001, 36), 2: (100037, 36), 3: (100073, 36), 4: (100109, 150), 5: (100259, 6), 6: (100265, 12)}


def numbered_milestones():
    known = Counter()
    for kind, *milestone in milestones():
        first, count = FIRST_MILESTONES[kind]
        yield [first + known[kind] if known[kind] < count else kind * 1_000_000 + known[kind], kind, *milestone, ""]
        known[kind] += 1


# Types of main tasks, as EMainTaskType numbers them. Each type is one chain, whose ids begin with the chain's number.
ROLE_LEVEL, NORMAL_LEVEL, ELITE_LEVEL, FIGHT_VALUE = 1, 2, 3, 4
ROLE_LEVELS = [5, 8, 10, 12, 14, 16, 18, 20, 22, 25, 28, 30, 33, 36, 40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90, 95, 100, 105, 110]
# They fill the beginners' line-up: player level and hero.
FIRST_HEROES = [(5, 2004), (8, 2014)]
FIGHT_VALUES = [14000, 16000, 18000, 22000, 26000, 31000, 37000, 46000, 55000, 68000, 82000, 100000, 117000, 135000]


def chain(ids, tasks):
    """Main tasks one after another: kind, three parameters, award and link of each."""
    before = 0
    for id, task in zip(ids, tasks):
        yield [id, before, *task]
        before = id


def level_ids(first):
    """Five tasks to a hundred: 210103, 210106 … 210115, 210203 …"""
    return (first + 100 * (number // 5 + 1) + 3 * (number % 5 + 1) for number in range(999))


def main_tasks():
    generals = [level for level in levels() if level.general]
    yield from chain(range(300001, 300999), (
        (ROLE_LEVEL, level, 0, 1, [[DIAMOND, 0, 50 if level % 10 else 100], [TILI, 0, 30], [GOLD, 0, 2000 * level],
                                   *([HERO, hero, 1] for at, hero in FIRST_HEROES if at == level)], "WarPath")
        for level in ROLE_LEVELS))
    yield from chain(level_ids(210000), (
        (NORMAL_LEVEL, level.chapter, level.id, 1, [[ITEM, item("银锭"), 10]], "WarPath") for level in generals))
    yield from chain(level_ids(220000), (
        (ELITE_LEVEL, level.chapter, level.id, 1, [[DIAMOND, 0, 20], [CARD, 0, 1]], "eliteLevel")
        for level in generals if level.last))
    yield from chain(range(400001, 400999), (
        (FIGHT_VALUE, value, 0, 1, [[BAR_MONEY, 0, 1], [GOLD, 0, value * 2]], "hero") for value in FIGHT_VALUES))


CHESTS = {"id": "编号", "icon": "图标", "requireActive": "所需活跃度", "rewardTypeDesc": "说明", "rewardItem": "奖励"}
DAY_CHESTS = [(20, "奖励20钻石", [[DIAMOND, -1, 10]]), (50, "奖励30钻石", [[DIAMOND, -1, 20]]),
              (100, "奖励40钻石", [[DIAMOND, -1, 40]]), (150, "奖励50钻石", [[DIAMOND, -1, 80]])]
# A player who earns 100 points on each day of the week opens them all.
WEEK_CHESTS = [(200, "每周宝箱", [[DIAMOND, -1, 50], [GOLD, 0, 100000]]), (450, "每周宝箱", [[DIAMOND, -1, 100], [CARD, 0, 5]]),
               (700, "每周宝箱", [[DIAMOND, -1, 200], [BAR_MONEY, 0, 10]])]


def chests(of, picture):
    return ([id, f"image/icon/task/giftbox{picture(id)}", *chest] for id, chest in enumerate(of, 1))


def make():
    write("task/mainTask", {"id": "编号", "preId": "前置任务", "type": "类型", "param1": "参数1", "param2": "参数2", "param3": "参数3",
                            "award": "奖励", "linkUrl": "跳转"}, main_tasks())
    write("task/activenessReward", CHESTS, chests(DAY_CHESTS, lambda id: id))
    write("task/activenessWeekReward", CHESTS, chests(WEEK_CHESTS, lambda id: id + 1))
    write("task/targetTask", {"id": "编号", "type": "类型", "param1": "参数1", "param2": "参数2", "param3": "参数3", "award": "奖励",
                         "linkUrl": "备注"},
          numbered_milestones())
