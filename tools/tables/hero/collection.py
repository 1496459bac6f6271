"""The hero atlas and the soul halls."""
import math

from hero.growth import heroes
from tables import Texts, read, write

DIAMOND, GOLD = 2, 1
# Where each country's portraits begin on the map, and those that lead it.
CORNERS = {"Wei": (2740, 2440), "Shu": (520, 1210), "Wu": (2740, 1210), "Qun": (520, 2440)}
COLUMNS, ACROSS, DOWN = 7, 290, 300
LEADERS = {"Caocao", "Liubei", "Sunquan", "Lvbu"}
ONLY_SP = {"CaopiSP", "LiuchanSP", "SunhaoSP"}
PRICES = [500000, 1000000, 1500000, 2000000, 2000000]
SOULS = {1: (200, 200, 100, 100, 1000), 2: (500, 500, 250, 250, 2500), 3: (900, 900, 450, 450, 4500)}


def portraits():
    """The heroes on the map with their places."""
    shown = [hero for hero in heroes() if not hero["stem"].endswith("SP") or hero["stem"] in ONLY_SP]
    placed = dict.fromkeys(CORNERS, 0)
    for hero in shown:
        place = placed[hero["country"]]
        placed[hero["country"]] += 1
        x, y = CORNERS[hero["country"]]
        yield hero, [x + place % COLUMNS * ACROSS, y - place // COLUMNS * DOWN]


def relations(texts):
    """Each caption takes the free place under a portrait that is nearest to its heroes."""
    places = {hero["stem"]: (hero["id"], place) for hero, place in portraits()}
    free = [[x, y - DOWN // 2] for stem, (_, (x, y)) in places.items() if stem not in LEADERS]
    for id, relation in enumerate(read("relations"), 1):
        members = [places[stem] for stem in relation["heroes"].split("|")]
        middle = [round(sum(place[axis] for _, place in members) / len(members)) for axis in (0, 1)]
        place = min(free, key=lambda spot: math.dist(spot, middle))
        free.remove(place)
        yield [id, texts.key(f"heroAtlasRelation.name.{id}", relation["name"]), [int(hero) for hero, _ in members], [[DIAMOND, 0, 100]],
               place]


def halls(texts):
    """Halls of four or five heroes of one country, for the roles of attack, magic, two defences and hit points."""
    ids = iter([*range(11, 47), 57, 58])
    for number, (country, name, count) in enumerate([("Wei", "魏武", 9), ("Shu", "蜀汉", 10), ("Wu", "东吴", 9), ("Qun", "群雄", 10)], 1):
        own = [hero["id"] for hero in heroes() if hero["country"] == country]
        for place in range(count):
            id, members = next(ids), own[len(own) * place // count:len(own) * (place + 1) // count]
            yield [id, texts.key(f"heroSoulHall.name.{id}", f"{name}·第{place + 1}殿"), number, 48, *(members + [0] * (5 - len(members)))]


def souls(texts):
    for quality, name in enumerate(("青铜", "白银", "黄金", "铂金", "钻石"), 1):
        for grade, additions in SOULS.items():
            price = [GOLD, -1, PRICES[quality - 1]] if grade == 1 else [DIAMOND, -1, (188, 888)[grade - 2]]
            yield [quality * 10 + grade, quality, texts.key(f"heroSoul.qualityDesc.{quality}", name), grade,
                   ("初阶", "中阶", "高阶")[grade - 1], (48, 60, 70, 80, 90)[quality - 1], price, *additions]


def make():
    write("hero/heroAtlas", {"id": "编号", "tid": "武将", "awardList": "奖励", "iconScale": "缩放", "position": "位置"},
          ([id, hero["id"], [[DIAMOND, 0, 50]], 1.2 if hero["stem"] in LEADERS else 0.9, place]
           for id, (hero, place) in enumerate(portraits(), 1)))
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
