"""What the tavern's pools hold, and the rates that it publishes: each is a row's share of what the usual draw may give."""
import kits
from bag.items import item
from common.awards import HERO, ITEM
from tables import write

FIRST, FIRST_SURE, USUAL = 1, 2, 3
SETS = {FIRST: "首抽集合", FIRST_SURE: "首次保底", USUAL: "常规保底"}
COUNTRIES = ("Wei", "Shu", "Wu", "Qun")
RARITY = {"B": 1, "A": 2, "S": 3}

# By pool: the weights of a hero by rarity, the items, the first draw, and the first sure hero. A hero after a colon asks
# for that VIP level.
POOLS = {
    "Normal": {
        "heroes": {"S": 11, "A": 60, "B": 110}, "items": {item("还丹"): (5, 2400), item("技能书"): (5, 1080), item("洗髓石"): (10, 480)},
        "first": [2016, 1006, 4013], "sure": [2011, 3006, 2006, 3003], "label": "普通招募"},
    "Friend": {
        "heroes": {"S": 2, "A": 30, "B": 150},
        "items": {item("小还丹"): (5, 2600), item("力之结晶"): (2, 900), item("智之结晶"): (2, 900), item("体之结晶"): (2, 900)},
        "first": {item("精钢马镫"): 1}, "sure": [1006, 1015, 2015, 2016, 3005, 3015, 4012, 4013], "label": "友情招募"},
    "Country": {
        "heroes": {"S": 38, "A": 90, "B": 120}, "items": {item("大还丹"): (2, 600), item("技能书"): (10, 400), item("升星石"): (5, 200)},
        "first": [1017, 4012, 2016, 3010], "sure": ["1001", "2002", "3003", "4010", "1006:4", "2011:4", "3006:4", "4013:4"],
        "label": "国家招募"},
}


def is_plain(unit):
    return 1000 <= int(unit["id"]) < 5000 and not unit["stem"].endswith("SP")


def pool_rows(pool, heroes, names):
    def row(which, type, id, count, weight, vip=0):
        return [which, type, id, count, weight, vip, SETS[which], names.get(id, "")]

    first = pool["first"]
    if isinstance(first, dict):
        yield from (row(FIRST, ITEM, id, count, 1) for id, count in first.items())
    else:
        yield from (row(FIRST, HERO, id, 1, 1) for id in first)
    for sure in pool["sure"]:
        id, _, vip = str(sure).partition(":")
        yield row(FIRST_SURE, HERO, int(id), 1, 1, int(vip or 0))
    for hero in heroes:
        yield row(USUAL, HERO, int(hero["id"]), 1, pool["heroes"][hero["rarity"]])
    for id, (count, weight) in pool["items"].items():
        yield row(USUAL, ITEM, id, count, weight)


def published(tab, pool, heroes, countries):
    """The highest rarity first. A pool of one country at a time shares out among that country's heroes."""
    items = sum(weight for _, weight in pool["items"].values())
    for country in countries:
        drawn = [hero for hero in heroes if hero["country"] in country]
        total = items + sum(pool["heroes"][hero["rarity"]] for hero in drawn)
        for hero in sorted(drawn, key=lambda hero: -RARITY[hero["rarity"]]):
            yield [tab, HERO, int(hero["id"]), RARITY[hero["rarity"]],
                   round(100 * pool["heroes"][hero["rarity"]] / total, 2), hero["name"], hero["rarity"], pool["label"]]


def make():
    heroes = [unit for unit in kits.units() if is_plain(unit)]
    names = {int(hero["id"]): hero["name"] for hero in heroes}
    rates = []
    for tab, (name, pool) in enumerate(POOLS.items(), 1):
        write(f"tavern/barPool{name}",
              {"poolType": "集合 EBarPoolType", "type": "类型", "id": "编号", "count": "数量", "weight": "权重",
               "vipLimit": "VIP等级", "rem": "集合名称", "remName": "奖励名称"},
              pool_rows(pool, heroes, names))
        rates += published(tab, pool, heroes, [[country] for country in COUNTRIES] if name == "Country" else [COUNTRIES])
    write("tavern/barProbabilityDetail",
          {"barType": "招募页签", "type": "类型", "heroId": "武将编号", "rarity": "资质", "probability": "概率%",
           "remHero": "武将", "remRarity": "资质", "remPool": "招募"}, rates)
