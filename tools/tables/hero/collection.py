"""The hero atlas and the soul halls."""
import math
import sys

from hero.growth import LAST_OF_FIRST, heroes, is_first
from hero.heroes import COUNTRY
from tables import Texts, read, write

DIAMOND, GOLD = 2, 1
# Where each country's portraits begin on the map: four rows of seven, and one more column at the map's edge.
CORNERS = {"Wei": (2740, 2440), "Shu": (520, 1210), "Wu": (2740, 1210), "Qun": (520, 2440)}
EDGES = {"Wei": 4770, "Shu": 230, "Wu": 4770, "Qun": 230}
COLUMNS, ROWS, ACROSS, DOWN = 7, 4, 290, 300
# Those that lead the countries.
LEADERS = {"Caocao", "Liubei", "Sunquan", "Lvbu"}
ONLY_SP = {"CaopiSP", "LiuchanSP", "SunhaoSP"}
PRICES = [500000, 1000000, 1500000, 2000000, 2000000]
# What a soul of the first quality adds, by its grade, and what each quality adds in percent of that.
SOULS = {1: (200, 200, 100, 100, 1000), 2: (500, 500, 250, 250, 2500), 3: (900, 900, 450, 450, 4500)}
SHARES = (100, 120, 140, 160, 180)


def spots(country):
    x, y = CORNERS[country]
    return [[x + column * ACROSS, y - row * DOWN] for row in range(ROWS) for column in range(COLUMNS)] \
        + [[EDGES[country], y - row * DOWN] for row in range(ROWS)]


def portraits():
    """The heroes on the map with the numbers and places of their portraits. Saves hold the numbers. A later hero has its own
    for one, and a place that goes by it: those from 1025 on begin after the first heroes, those from 1117 on at the end."""
    shown = [hero for hero in heroes() if not hero["stem"].endswith("SP") or hero["stem"] in ONLY_SP]
    first = [hero for hero in shown if is_first(hero)]
    for hero in shown:
        id, country = int(hero["id"]), [other for other in first if other["country"] == hero["country"]]
        if is_first(hero):
            yield first.index(hero) + 1, hero, spots(hero["country"])[country.index(hero)]
            continue
        later, free = id - LAST_OF_FIRST.get(id // 100, 0) - 1, spots(hero["country"])[len(country):]
        if later >= len(free):
            sys.exit(f"The atlas has no place left for {hero['stem']}: widen its map")
        yield id, hero, free[later if id // 100 % 10 == 0 else -1 - later]


def relations(texts):
    """Each caption takes the free place under a first hero's portrait that is nearest to its heroes."""
    places = {hero["stem"]: (hero["id"], place) for _, hero, place in portraits()}
    free = [[x, y - DOWN // 2] for _, hero, (x, y) in portraits() if is_first(hero) and hero["stem"] not in LEADERS]
    for relation in sorted(read("relations"), key=lambda relation: int(relation["id"])):
        id, members = relation["id"], [places[stem] for stem in relation["heroes"].split("|")]
        middle = [round(sum(place[axis] for _, place in members) / len(members)) for axis in (0, 1)]
        place = min(free, key=lambda spot: math.dist(spot, middle))
        free.remove(place)
        yield [id, texts.key(f"heroAtlasRelation.name.{id}", relation["name"]), [int(hero) for hero, _ in members], [[DIAMOND, 0, 100]],
               place]


def halls(texts):
    """Halls of up to five heroes of one country, for the roles of attack, magic, two defences and hit points."""
    known = {hero["stem"]: hero for hero in heroes()}
    for hall in read("halls"):
        members = [known[stem] for stem in hall["heroes"].split("|")]
        yield [hall["id"], texts.key(f"heroSoulHall.name.{hall['id']}", hall["name"]), COUNTRY[members[0]["country"]], 48,
               *[hero["id"] for hero in members], *[0] * (5 - len(members))]


def souls(texts):
    for quality, name in enumerate(("青铜", "白银", "黄金", "铂金", "钻石"), 1):
        for grade, additions in SOULS.items():
            price = [GOLD, -1, PRICES[quality - 1]] if grade == 1 else [DIAMOND, -1, (188, 888)[grade - 2]]
            yield [quality * 10 + grade, quality, texts.key(f"heroSoul.qualityDesc.{quality}", name), grade,
                   ("初阶", "中阶", "高阶")[grade - 1], (48, 60, 70, 80, 90)[quality - 1], price,
                   *(addition * SHARES[quality - 1] // 100 for addition in additions)]


def make():
    write("hero/heroAtlas", {"id": "编号", "tid": "武将", "awardList": "奖励", "iconScale": "缩放", "position": "位置"},
          ([id, hero["id"], [[DIAMOND, 0, 50]], 1.3 if hero["stem"] in LEADERS else 1.1, place] for id, hero, place in portraits()))
    for name, columns, rows in [
        ("hero/heroAtlasRelation", {"id": "编号", "name": "名称", "tidList": "武将", "awardList": "奖励", "position": "位置"}, relations),
        ("hero/heroSoulHall", {"id": "编号", "name": "名称", "country": "国家", "openLevel": "开启等级",
                          **{f"heroId{n}": f"武将{n}" for n in range(1, 6)}}, halls),
        ("hero/heroSoul", {"id": "编号", "quality": "品质", "qualityDesc": "品质名称", "grade": "阶", "gradeDesc": "阶名称", "openLevel": "开启等级",
                      "price": "价格", "addAttack": "物攻", "addMagic": "法攻", "addAttackDefense": "物防", "addMagicDefense": "法防",
                      "addBlood": "生命"}, souls),
    ]:
        texts = Texts(name)
        write(name, columns, rows(texts))
        texts.save()
