"""What the shops may offer. Each shop has its own currency."""
from collections import Counter

from bag.items import FIRST_HORSES, FIRST_WEAPONS, equipment, is_named
from common.awards import BAR_MONEY, DIAMOND, FOOD, GOLD, HERO_FRAG, ITEM, TILI
from hero.growth import heroes, is_first
from tables import read, write

SOUL, EQUIP_SOUL, HONOUR, LEGION, EQUIP_FRAG, EXPLOIT = 6, 7, 8, 10, 22, 36
NORMAL_SHOP, MYSTERY_SHOP, HONOUR_SHOP, EQUIP_SHOP, LEGION_SHOP, EXPLOIT_SHOP, WORLD_SHOP = range(1, 8)
LAST_LEVEL = 110

UNITS = {int(unit["id"]): unit for unit in read("units")}
VIP_OF_RARITY = {"S": 10, "A": 5, "B": 0}

# Heroes whose fragments a shop has, and what one costs by rarity.
NORMAL_HEROES = [2001, 3001, 4001, 2014, 2006, 3005, 4009, 2003, 3015, 2017, 3010, 4014, 4020]
FRAGMENTS = {
    MYSTERY_SHOP: (SOUL, {"S": 300, "A": 120, "B": 50}, range(2002, 2025)),
    HONOUR_SHOP: (HONOUR, {"S": 400, "A": 150, "B": 60}, range(3002, 3024)),
    LEGION_SHOP: (LEGION, {"S": 400, "A": 150, "B": 60}, range(4002, 4024)),
    EXPLOIT_SHOP: (EXPLOIT, {"S": 300, "A": 120, "B": 50}, [2101, 2103, 3101, 3102, 4101, 4103]),
}

# Award type, thing, count, price, and the player's level from which it is offered.
GOODS = {
    (NORMAL_SHOP, GOLD): [
        (ITEM, 2020301, 10, 5000, 1), (ITEM, 2030301, 5, 12000, 10), (ITEM, 2040201, 5, 20000, 1), (ITEM, 2021001, 10, 8000, 1),
        (ITEM, 2040401, 5, 15000, 15), (ITEM, 2021101, 5, 10000, 20), (ITEM, 3020600, 1, 10000, 25), (ITEM, 3020100, 5, 6000, 1)],
    (NORMAL_SHOP, DIAMOND): [
        (ITEM, 2040301, 5, 60, 20), (ITEM, 2040501, 2, 80, 20), (BAR_MONEY, 0, 1, 240, 1), (TILI, 0, 60, 50, 1),
        (ITEM, 2041501, 5, 50, 25), (ITEM, 2040701, 1, 100, 10)],
    (MYSTERY_SHOP, SOUL): [
        (ITEM, 2040501, 2, 200, 1), (ITEM, 2050901, 20, 3000, 30), (ITEM, 2030601, 2, 150, 20), (ITEM, 2040601, 1, 300, 40),
        *((ITEM, soul, 4, 3000, 30) for soul in (2060911, 2060912, 2060913, 2060914)),
        (ITEM, 3062472, 2, 120, 1), (ITEM, 3062473, 2, 300, 1)],
    (HONOUR_SHOP, HONOUR): [
        (ITEM, 2040201, 10, 200, 1), (ITEM, 2040401, 10, 200, 1), (ITEM, 2041701, 5, 300, 20), (ITEM, 2030602, 2, 150, 20)],
    (EQUIP_SHOP, EQUIP_SOUL): [
        *((EQUIP_FRAG, piece, 5, 200, 1) for piece in (1030101, 1030102, 1030103, 1030201, 1030202, 1030203)),
        *((EQUIP_FRAG, piece, 5, 500, 20) for piece in (1040101, 1040102, 1040103, 1040201, 1040202, 1040203)),
        *((EQUIP_FRAG, piece, 5, 1200, 40) for piece in (1050101, 1050102, 1050103, 1050201, 1050202, 1050203)),
        (ITEM, 2021801, 10, 100, 1), (ITEM, 2021802, 10, 100, 1), (ITEM, 2041701, 5, 300, 20),
        *((EQUIP_FRAG, piece, 5, 100, 1) for piece in (1020101, 1020102, 1020103, 1020201, 1020202, 1020203)),
        *((EQUIP_FRAG, piece, 5, 1600, 60) for piece in (1060101, 1060102, 1060103, 1060201, 1060202, 1060203))],
    (LEGION_SHOP, LEGION): [
        (ITEM, 2021803, 5, 150, 1), (ITEM, 2021804, 5, 150, 1), (ITEM, 2021805, 5, 150, 1), (ITEM, 2031101, 5, 200, 20)],
    (EXPLOIT_SHOP, EXPLOIT): [
        (ITEM, 2042101, 2, 200, 1), (ITEM, 2042201, 5, 200, 1), (ITEM, 2042301, 5, 300, 1), (ITEM, 2053901, 5, 200, 1),
        (ITEM, 3062509, 1, 400, 1), (ITEM, 2051101, 2, 300, 1), (ITEM, 3062510, 1, 800, 1), (ITEM, 3062511, 1, 1600, 1),
        (ITEM, 3062474, 5, 2000, 1)],
    (WORLD_SHOP, FOOD): [
        (ITEM, 2041601, 2, 10000, 1), (ITEM, 2030301, 10, 20000, 1), (ITEM, 2040301, 5, 40000, 20), (ITEM, 2022101, 10, 20000, 1),
        (ITEM, 2021001, 20, 15000, 1), (ITEM, 2041501, 10, 30000, 20), (ITEM, 2040401, 20, 40000, 20), (ITEM, 3020600, 2, 20000, 1)],
}

# The best equipment, by quality: what its fragments cost and the level from which they are offered.
BEST_PIECES = {7: (8000, 90), 8: (12000, 100)}


def fragments():
    counters = [(NORMAL_SHOP, (DIAMOND, dict.fromkeys("SAB", 200), NORMAL_HEROES)), *FRAGMENTS.items()]
    for shop, (money, prices, heroes) in counters:
        for number, hero in enumerate(heroes, 1):
            name, rarity = UNITS[hero]["name"], UNITS[hero]["rarity"]
            vip = VIP_OF_RARITY[rarity] if shop == NORMAL_SHOP else 0
            yield [shop * 1000 + 100 + number, shop, HERO_FRAG, hero, 1, 1, LAST_LEVEL, vip, money, prices[rarity], 1, 1, 10, 1,
                   name, rarity]


def things():
    sold = Counter()
    for (shop, money), goods in GOODS.items():
        for kind, thing, count, price, level in goods:
            sold[shop] += 1
            yield [shop * 1000 + 200 + sold[shop], shop, kind, thing, count, level, LAST_LEVEL, 0, money, price, 1, 1, 10, 0, "", ""]


def best_pieces():
    """There are many, so each comes seldom."""
    pieces = [(id, *BEST_PIECES[quality]) for id, _, quality, *_ in equipment() if quality in BEST_PIECES]
    for number, (piece, price, level) in enumerate(pieces, 1):
        yield [EQUIP_SHOP * 1000 + 300 + number, EQUIP_SHOP, EQUIP_FRAG, piece, 20, level, LAST_LEVEL, 0, EQUIP_SOUL, price, 1, 1, 2, 0,
               "", ""]


def latecomers():
    """What came to the game after the campaign's drops had been dealt out: fragments of heroes, of weapons and of horses."""
    money, prices, _ = FRAGMENTS[EXPLOIT_SHOP]
    for hero in heroes():
        if not is_first(hero):
            yield [later_index(EXPLOIT_SHOP, hero["id"]), EXPLOIT_SHOP, HERO_FRAG, hero["id"], 1, 1, LAST_LEVEL, 0, money,
                   prices[hero["rarity"]], 1, 1, 10, 1, hero["name"], hero["rarity"]]
    for piece, name, *_ in equipment():
        if is_named(piece) and piece not in FIRST_WEAPONS and piece not in FIRST_HORSES:
            yield [later_index(EQUIP_SHOP, piece), EQUIP_SHOP, EQUIP_FRAG, piece, 5, 20, LAST_LEVEL, 0, EQUIP_SOUL, 500, 1, 1, 10, 0, name, ""]


def later_index(shop, thing):
    return shop * 10_000_000 + int(thing)


def make():
    write("shop/shop", {
        "index": "商品编号", "shopType": "商店", "awardType": "商品类型", "templateId": "商品", "count": "数量", "comeOutLevel": "出现等级",
        "clearLevel": "消失等级", "viplvl": "VIP等级", "moneyType": "货币", "price": "价格", "isSale": "是否出售", "grid": "格子数",
        "weight": "权重", "effect": "特效", "desc": "名称备注", "desc2": "稀有度备注"}, [*fragments(), *things(), *best_pieces(), *latecomers()])
