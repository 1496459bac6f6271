"""The map of the mine war: five by five points, and an altar at the end of every row and column."""
from common.awards import TILI
from tables import write_with_texts

SIDE = range(-2, 3)

CITY, FORT, GATE, MARKET, FARM = range(5)
# Name, picture, stamina an hour, store, description.
KINDS = {
    CITY: ("皇城", "centercity", 20, 100, "天下之中，王气所在，产出丰厚的体力。"),
    GATE: ("瓮城", "centercity", 20, 100, "拱卫皇城的门户，城高池深，产出丰厚的体力。"),
    FORT: ("卫城", "city", 10, 100, "镇守四方的坚城，产出可观的体力。"),
    MARKET: ("集市", "jinbi", 5, 50, "商旅云集之地，产出少量体力。"),
    FARM: ("农田", "nongtian", 5, 50, "阡陌纵横的沃土，产出少量体力。"),
}


def kind_of(x, y):
    """From the middle outwards."""
    if x == y == 0:
        return CITY
    if max(abs(x), abs(y)) == 1:
        return MARKET
    return {4: FORT, 2: GATE}.get(abs(x) + abs(y), FARM)


def points(texts):
    for number, (x, y) in enumerate(((x, y) for x in SIDE for y in SIDE), start=1):
        name, picture, output, store, description = KINDS[kind_of(x, y)]
        yield [number, texts.key(f"mineNode.name.{number}", name), [x, y], [TILI, 0, output], store, [[TILI, 0, 2]],
               f"image/minecrossserver/mine_icon_{picture}.png", texts.key(f"mineNode.desc.{number}", description), name, ""]


ROW, COLUMN = 1, 2
# What the lines from -2 to 2 raise, by which share, and their stars.
RAISES = [("物防", 6, 0.1), ("物攻", 5, 0.05), ("血量", 4, 0.2), ("法攻", 7, 0.05), ("法防", 8, 0.1)]
STARS = {ROW: ["紫微", "贪狼", "天相", "文曲", "廉贞"], COLUMN: ["天同", "武曲", "天府", "天机", "巨门"]}


def altars(texts):
    number = 0
    for line, stars in STARS.items():
        for place, star, (raised, attribute, share) in zip(SIDE, stars, RAISES):
            number += 1
            name = f"[{star}]{raised}+{share:.0%}"
            yield [number, texts.key(f"mineBuff.name.{number}", name), line, place, attribute, share, name]


def make():
    write_with_texts("mine/mineNode", {
        "id": "阵列点ID", "name": "阵列点名称", "pixel": "阵列点坐标", "resOut": "每小时资源产出 [类型,ID,每小时产出数量]",
        "maxOut": "产出最大容量", "awardList": "战斗奖励", "icon": "阵列点点icon", "desc": "阵列点描述", "remName": "备注", "remDesc": "备注"}, points)
    write_with_texts("mine/mineBuff", {
        "buffId": "Buff ID", "name": "Buff名称", "actCondition": "激活条件(1代表行，2代表列)", "actValue": "激活条件值(行或列的编号)",
        "buffAttrType": "Buff属性类型", "buffAddition": "增益比例", "remName": "备注"}, altars)
