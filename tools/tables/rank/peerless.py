"""The peerless ranking by fight value: how to rise in it, and what every place gives."""
from bag.items import item
from common.awards import FOOD, GOLD, HERO_FRAG, ITEM
from tables import write

WAYS = [
    ("玩家等级", 5, "玩家等级越高，可上阵的武将越多、武将等级上限越高。完成日常任务可获得大量经验。", "level", "daily"),
    ("武将养成", 5, "升级、突破、升星和技能都能大幅提升武将战力，优先培养上阵的武将。", "hero", "hero"),
    ("神兵", 4, "神兵随队出战，升级和升星后威力更强，还能提升全队属性。", "god", "magic"),
    ("将魂殿", 4, "点亮将魂可永久提升对应武将的属性。", "soul", "yaollingge"),
    ("科技", 3, "研究科技可强化阵法、援助和领地产出，越早研究收益越大。", "tech", "tech"),
]
GREATEST, GREAT = item("无双金印"), item("无双银印")
IRON, STONE = item("开孔石"), item("突破石")
LAST_PLACE, ALL_BELOW = 50, 51


def stones(count):
    """One of the finer kind for five of the others."""
    return [[ITEM, IRON, count], [ITEM, STONE, count // 5]]


def awards(place):
    if place == 1:
        return [[ITEM, GREATEST, 1], [ITEM, GREAT, 1], *stones(10000)]
    if place <= 10:
        return [[ITEM, GREAT, 1], *stones(5000 - 425 * (place - 2))]
    if place <= 30:
        group = (place - 11) // 5
        return [[HERO_FRAG, 4001, 20 - 2 * group], *stones(1500 - 100 * group)]
    if place <= LAST_PLACE:
        return [[HERO_FRAG, 4001, 12 if place <= 40 else 10], *stones(1100 if place <= 40 else 1000)]
    return [[12, 0, 10], [ITEM, IRON, 200], [GOLD, 0, 100000], [FOOD, 0, 100000]]


def make():
    write("activity/actSgWuShuang",
          {"rank": "序号", "name": "名称", "star": "推荐星级", "desc": "说明", "icon": "图标", "linkUrl": "跳转"},
          [[place, name, star, advice, f"image/icon/daily/{icon}.png", link]
           for place, (name, star, advice, icon, link) in enumerate(WAYS, start=1)])
    write("activity/actSgWuShuangAward", {"rank": f"名次（{ALL_BELOW}为{LAST_PLACE}名以后）", "award": "奖励"},
          [[place, awards(place)] for place in range(1, ALL_BELOW + 1)])
