"""What the shops may offer. Each shop has its own currency."""
from bag.items import FIRST_HORSES, FIRST_WEAPONS, equipment, is_named, item, items
from common.awards import BAR_MONEY, DIAMOND, FOOD, GOLD, HERO_FRAG, ITEM, TILI
from hero.growth import heroes, is_first
from tables import Numbers, read, write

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
    EXPLOIT_SHOP: (EXPLOIT, {"S": 1500, "A": 600, "B": 250}, [2101, 2103, 3101, 3102, 4101, 4103]),
}

# Award type, thing, count, price, and the player's level from which it is offered.
GOODS = {
    (NORMAL_SHOP, GOLD): [
        (ITEM, item("小还丹"), 10, 5000, 1), (ITEM, item("还丹"), 5, 12000, 10), (ITEM, item("技能书"), 5, 20000, 1),
        (ITEM, item("扫荡令"), 10, 8000, 1), (ITEM, item("洗髓石"), 5, 15000, 15), (ITEM, item("粗炼石"), 5, 10000, 20),
        (ITEM, item("一级宝石袋"), 1, 10000, 25), (ITEM, item("青铜钥匙"), 5, 6000, 1)],
    (NORMAL_SHOP, DIAMOND): [
        (ITEM, item("大还丹"), 5, 60, 20), (ITEM, item("突破石"), 2, 80, 20), (BAR_MONEY, 0, 1, 240, 1), (TILI, 0, 60, 50, 1),
        (ITEM, item("开孔石"), 5, 50, 25), (ITEM, item("洗心露"), 1, 100, 10)],
    (MYSTERY_SHOP, SOUL): [
        (ITEM, item("突破石"), 2, 200, 1), (ITEM, item("觉醒石"), 20, 3000, 30), (ITEM, item("校尉令"), 2, 150, 20),
        (ITEM, item("杂号将军印"), 1, 300, 40), *((ITEM, soul, 4, 3000, 30) for soul in items("蜀之魂 魏之魂 吴之魂 群之魂")),
        (ITEM, item("万能碎片·B"), 2, 120, 1), (ITEM, item("万能碎片·A"), 2, 300, 1)],
    (HONOUR_SHOP, HONOUR): [
        (ITEM, item("技能书"), 10, 200, 1), (ITEM, item("洗髓石"), 10, 200, 1), (ITEM, item("升星石"), 5, 300, 20),
        (ITEM, item("都尉令"), 2, 150, 20)],
    (EQUIP_SHOP, EQUIP_SOUL): [
        *((EQUIP_FRAG, piece, 5, 200, 1) for piece in items("百炼剑 百炼扇 百炼斧 百炼骏马 百炼良马 百炼战马")),
        *((EQUIP_FRAG, piece, 5, 500, 20) for piece in items("紫电剑 紫电扇 紫电斧 紫电骏马 紫电良马 紫电战马")),
        *((EQUIP_FRAG, piece, 5, 1200, 40) for piece in items("赤金剑 赤金扇 赤金斧 赤金骏马 赤金良马 赤金战马")),
        (ITEM, item("精铁"), 10, 100, 1), (ITEM, item("兽革"), 10, 100, 1), (ITEM, item("升星石"), 5, 300, 20),
        *((EQUIP_FRAG, piece, 5, 100, 1) for piece in items("精钢剑 精钢扇 精钢斧 精钢骏马 精钢良马 精钢战马")),
        *((EQUIP_FRAG, piece, 5, 1600, 60) for piece in items("赤焰剑 赤焰扇 赤焰斧 赤焰骏马 赤焰良马 赤焰战马"))],
    (LEGION_SHOP, LEGION): [
        (ITEM, item("力之结晶"), 5, 150, 1), (ITEM, item("智之结晶"), 5, 150, 1), (ITEM, item("体之结晶"), 5, 150, 1),
        (ITEM, item("精炼石"), 5, 200, 20)],
    (EXPLOIT_SHOP, EXPLOIT): [
        (ITEM, item("神之辉光"), 2, 1000, 1), (ITEM, item("神技卷轴"), 5, 1000, 1), (ITEM, item("神星石"), 5, 1500, 1),
        (ITEM, item("军功章"), 5, 1000, 1), (ITEM, item("紫色宝物匣"), 1, 2000, 1), (ITEM, item("天炼石"), 2, 1500, 1),
        (ITEM, item("金色宝物匣"), 1, 4000, 1), (ITEM, item("红色宝物匣"), 1, 8000, 1), (ITEM, item("万能碎片·S"), 5, 10000, 1)],
    (WORLD_SHOP, FOOD): [
        (ITEM, item("放大镜"), 2, 10000, 1), (ITEM, item("还丹"), 10, 20000, 1), (ITEM, item("大还丹"), 5, 40000, 20),
        (ITEM, item("神之碎屑"), 10, 20000, 1), (ITEM, item("扫荡令"), 20, 15000, 1), (ITEM, item("开孔石"), 10, 30000, 20),
        (ITEM, item("洗髓石"), 20, 40000, 20), (ITEM, item("一级宝石袋"), 2, 20000, 1)],
}

# The best equipment, by quality: what its fragments cost and the level from which they are offered.
BEST_PIECES = {7: (8000, 90), 8: (12000, 100)}


def fragments():
    counters = [(NORMAL_SHOP, (DIAMOND, dict.fromkeys("SAB", 200), NORMAL_HEROES)), *FRAGMENTS.items()]
    for shop, (money, prices, heroes) in counters:
        numbers = Numbers(f"fragments in shop {shop}", shop * 1000 + 101)
        for hero in heroes:
            name, rarity = UNITS[hero]["name"], UNITS[hero]["rarity"]
            vip = VIP_OF_RARITY[rarity] if shop == NORMAL_SHOP else 0
            yield [numbers.of(hero), shop, HERO_FRAG, hero, 1, 1, LAST_LEVEL, vip, money, prices[rarity], 1, 1, 10, 1,
                   name, rarity]


def things():
    for (shop, money), goods in GOODS.items():
        numbers = Numbers(f"goods in shop {shop}", shop * 1000 + 201)
        for kind, thing, count, price, level in goods:
            yield [numbers.of(kind, thing), shop, kind, thing, count, level, LAST_LEVEL, 0, money, price, 1, 1, 10, 0, "", ""]


def best_pieces():
    """There are many, so each comes seldom."""
    numbers = Numbers("best pieces", EQUIP_SHOP * 1000 + 301)
    pieces = [(id, *BEST_PIECES[quality]) for id, _, quality, *_ in equipment() if quality in BEST_PIECES]
    for piece, price, level in pieces:
        yield [numbers.of(piece), EQUIP_SHOP, EQUIP_FRAG, piece, 20, level, LAST_LEVEL, 0, EQUIP_SOUL, price, 1, 1, 2, 0,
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
