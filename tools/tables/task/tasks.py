"""The milestones that give an award once."""
from hero.collection import DIAMOND, GOLD
from hero.growth import heroes
from tables import write

CARD, HERO_FRAG = 5, 24
CHAPTERS, LAYERS, DIFFICULTIES = 36, 150, 6
# The hero whose fragments the campaign gives.
CAMPAIGN_HERO = 1107
COUNTRIES = ["Wei", "Shu", "Wu", "Qun"]


def milestones():
    """Kind, parameters and award of each."""
    for difficulty in (1, 2, 3):
        for chapter in range(1, CHAPTERS + 1):
            frags = 20 if chapter < 10 else 30 if chapter < 15 else 40
            yield difficulty, 0, chapter, 0, [[HERO_FRAG, CAMPAIGN_HERO, frags], [CARD, 0, 5], [GOLD, 0, 100000]]
    for layer in range(1, LAYERS + 1):
        yield 4, 0, layer, 0, [[DIAMOND, 0, 50 if layer % 10 == 0 else 10], [GOLD, 0, 10000 + 1000 * layer]]
    for difficulty in range(1, DIFFICULTIES + 1):
        yield 5, 0, difficulty, 0, [[DIAMOND, 0, 50 * difficulty]]
    for country, name in enumerate(COUNTRIES, 1):
        total = sum(hero["country"] == name for hero in heroes())
        for count in (total // 4, total // 2, total):
            yield 6, country, count, total, [[DIAMOND, 0, 20 * count]]


def make():
    write("task/targetTask", {"id": "编号", "type": "类型", "param1": "参数1", "param2": "参数2", "param3": "参数3", "award": "奖励",
                         "linkUrl": "备注"},
          ([100001 + number, *milestone, ""] for number, milestone in enumerate(milestones())))
