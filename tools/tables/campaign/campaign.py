"""The campaign: chapters, levels, line-ups, drops, star boxes and treasure hunts."""
import collections

from bag.items import FIRST_HORSES, FIRST_WEAPONS, item, items
from hero.growth import HERO_LEVELS, first_heroes
from role.levels import PLAYER_EXP
from tables import Texts, between, curve, read, write

ITEM, EQUIP_FRAG, HERO_FRAG, FOOD, BAR_CARD, BAR_MONEY = 21, 22, 24, 3, 5, 12
OPEN_LEVELS = [1, 1, 5, 5, 10, 10, 15, 15, 20, 20, 25, 25, 30, 30, 35, 35, 42, 45, 50, 50, 60, 60, 70, 70, 80, 80, 85, 85, 92, 92,
               96, 96, 99, 99, 100, 100]
NORMAL, ELITE, NIGHTMARE = 1, 2, 3
# What a normal victory gives, by the level that opens the chapter: the player's experience, which against PLAYER_EXP sets the
# pace of the whole game, and gold. `./run balance` shows both by the day.
VICTORY_EXP = {1: 10, 5: 20, 10: 41, 20: 50, 30: 75, 40: 210, 50: 340, 60: 420, 80: 500, 100: 520}
VICTORY_GOLD = {1: 500, 10: 2500, 20: 6000, 30: 8000, 100: 12000}

PLACES = {1: [2], 2: [2, 5], 3: [2, 4, 6], 4: [1, 3, 5, 8], 5: [1, 2, 3, 7, 9]}


def strengths(column):
    """By chapter. Between the rows that name one it rises or falls evenly."""
    return {int(row["chapter"]): float(row[column]) for row in read("strengths") if row[column]}


# How many times as strong as a fresh hero of their level the enemies are: as players grow who follow the tasks. The harder
# difficulties come on top of that: whoever meets those of the first chapters has grown meanwhile. `./run balance --tune` tells
# how much room these numbers leave.
STRENGTH, HARDER = strengths("normal"), {ELITE: strengths("elite"), NIGHTMARE: strengths("nightmare")}
# What bosses have of their level's strength whose kits make them worth more: they heal, shield and harden themselves or their
# side, rise again, or strike again with each kill. With all of it they would fight for two minutes, or win in the first round.
SHARES = {int(row["boss"]): float(row["share"]) for row in read("bosses")}


def at(points, level):
    return round(curve(points)[level - 1])


# The fields of battle (config/combat/scene.json) by the ground that the chapter's map shows. Whoever attacks at night, sets
# fires, crosses a river or storms a wall does it on another one, but for the snow, which lies everywhere.
SNOW, RIVER = 31, 32
FIELDS = {1: 1, 2: 2, 3: SNOW, 4: RIVER, 5: 1, 6: 2}
SIGNS = [(5, "夜"), (3, "火赤"), (RIVER, "水江河津渡湖"), (4, "城关宫门楼阙台")]


def field(ground, name):
    """The number of a map's picture ends with its ground."""
    usual = FIELDS[ground % 100]
    return next((scene for scene, signs in SIGNS if usual != SNOW and set(signs) & set(name)), usual)


class Level:
    """A level with its place in the campaign."""

    def __init__(self, chapter, number, count, name, force):
        self.chapter, self.number, self.name, self.force = chapter, number, name, force
        self.field = field(int(force["first" if chapter % 2 else "second"]), name)
        self.id = chapter * 10000 + number
        self.general = number % 3 == 0
        self.last = number == count
        self.type = NIGHTMARE if self.last else ELITE if self.general else NORMAL
        following = OPEN_LEVELS[min(chapter + 1, len(OPEN_LEVELS) - 1)]
        opened = OPEN_LEVELS[chapter - 1]
        self.level = max(round(opened + (following - opened) * (number - 1) / count), 1)
        if chapter == 1:
            self.level = 1 + (number - 1) // 2 + (number == count)

    def list_id(self, difficulty):
        return difficulty * 10000 + self.chapter * 100 + self.number

    def line_up_id(self, difficulty):
        return self.list_id(difficulty) * 10 + 1

    def boss(self):
        """Each general's level of a pair of chapters has one of its own."""
        return int(self.force["bosses"].split("|")[self.number // 3 - 1 + (0 if self.chapter % 2 else 2)])

    def might(self):
        """Evens out what the kits of those who stand here are worth."""
        return float(self.force["mights"].split("|")[self.number - 1 + (0 if self.chapter % 2 else 6)])

    def enemies(self, difficulty):
        """Template, level, cell, coefficient and boss flag of each enemy."""
        if fixed := FIRST_FIGHTS.get(self.line_up_id(difficulty)):
            yield from fixed
            return
        harder = between(HARDER[difficulty], self.chapter) if difficulty > NORMAL else 1
        strength = round(between(STRENGTH, self.chapter) * harder * self.might(), 2)
        count = min(1 + (self.chapter - 1) * 2 + self.number // 2 + (difficulty > 1), 5)
        if self.general:
            count = max(count, 2)
        level = self.level + {NORMAL: 0, ELITE: 3, NIGHTMARE: 6}[difficulty]
        for place, cell in enumerate(PLACES[count]):
            boss = self.general and place == 0
            if boss:
                template = self.boss()
            else:
                troops = [int(troop) for troop in self.force["back" if cell > 3 else "front"].split("|")]
                template = troops[(self.chapter * 3 + self.number + place) % len(troops)]
                if self.general and self.chapter > 1:
                    template += 100
            share = SHARES.get(template, 1) if boss else 1
            yield template, level, cell, round(strength * share, 2), int(boss)


# The campaign's first fights, as the tutorial leads through them: whoever only follows it has three heroes, fresh from the tavern.
FIRST_FIGHTS = {
    101011: [(1, 1, 2, 0.49, 0)],
    101021: [(1, 1, 2, 0.49, 0), (5, 1, 8, 0.44, 0)],
    101031: [(26, 1, 2, 0.27, 1), (112, 1, 5, 0.44, 0)],
    101041: [(2, 6, 2, 1, 0), (1, 6, 4, 1, 0), (5, 6, 8, 1, 0)],
    101051: [(13, 6, 2, 1.3, 0), (3, 6, 4, 1.3, 0), (6, 6, 6, 1.3, 0)],
    101061: [(38, 3, 2, 1.4, 1), (13, 3, 4, 1.4, 0), (5, 3, 9, 1.4, 0)],
}
FIRST_DROPS = {
    10101: [(ITEM, item("精钢斧"), 1, 1), (ITEM, item("小还丹"), 1, 1)],
    10102: [(ITEM, item("精钢骏马"), 1, 1), (ITEM, item("精钢良马"), 1, 1), (ITEM, item("精钢战马"), 1, 1)],
    10103: [(ITEM, item("精钢剑"), 1, 0.1), (ITEM, item("新兵令"), 1, 0.65), (HERO_FRAG, 3021, 1, 0.125), (ITEM, item("小还丹"), 1, 1)],
    10104: [(ITEM, item("精钢扇"), 1, 1), (ITEM, item("神之碎屑"), 3, 1), (FOOD, 0, 1000, 1), (ITEM, item("小还丹"), 5, 1)],
}

# What the tutorial makes of the first star box: a hero, and a better quality for another.
FIRST_BOX = [[ITEM, item("放大镜"), 5], [HERO_FRAG, 2008, 30], [ITEM, item("新兵令"), 2]]


def levels():
    chapter = 0
    for force in read("chapters"):
        names = force["levels"].split("|")
        for count, part in ((6, names[:6]), (9, names[6:])):
            chapter += 1
            for number, name in enumerate(part, 1):
                yield Level(chapter, number, count, name, force)


def fragment_heroes():
    """The heroes whose fragments fall: each general level gives one of its own. Shops sell those of later heroes."""
    rarities = {rarity: [hero["id"] for hero in first_heroes() if hero["rarity"] == rarity] for rarity in "BAS"}
    return {NORMAL: rarities["B"], ELITE: rarities["A"], NIGHTMARE: rarities["S"]}


def general_levels():
    return [(level.chapter, level.number) for level in levels() if level.general]


def bonded_pieces():
    """The weapons and horses of the heroes' bonds: fragments of one at each general level, by its list of drops. Shops sell
    those of later weapons."""
    lists = [level.list_id(difficulty) for level, difficulty in offered() if level.general and difficulty != ELITE]
    return dict(zip([id for id in lists if id not in FIRST_DROPS], [*FIRST_WEAPONS, *FIRST_HORSES], strict=False))


def dropped_piece(level, difficulty):
    """The harder difficulties have general levels only, so they take the slots and types of hero in another turn."""
    quality = min(2 + level.chapter // 7, 7)
    slot, variant = level.number % 6 + 1, level.chapter % 3 + 1
    if difficulty > NORMAL:
        place = general_levels().index((level.chapter, level.number))
        slot, variant = place % 6 + 1, place // 6 % 3 + 1
    # Weapons and horses come for each type of hero, the other slots in three suits from purple on.
    return 1000000 + quality * 10000 + slot * 100 + (variant if slot <= 2 or quality >= 4 else 1)


def drops(level, difficulty, fragments, bonded):
    if level.list_id(difficulty) in FIRST_DROPS:
        return FIRST_DROPS[level.list_id(difficulty)]
    tier = min(level.chapter // 9, 3)
    pill = items("小还丹 还丹 大还丹 九转还丹")[tier]
    token = 2000600 + [20000, 30000, 40000, 40000][tier] + (level.chapter + level.number) % 5 + 1
    falling = [(ITEM, pill, difficulty, 1), (ITEM, token, 1 + 2 * difficulty, 0.65), (ITEM, dropped_piece(level, difficulty), 1, 0.3)]
    if level.general:
        place = general_levels().index((level.chapter, level.number))
        heroes, rarest = fragments[difficulty], fragments[NIGHTMARE]
        falling.append((HERO_FRAG, heroes[place % len(heroes)], 1, (0.25, 0.6, 1)[difficulty - 1]))
        # There are fewer nightmare levels than heroes of the highest rarity. Who falls at none comes as often here.
        if difficulty == ELITE:
            falling.append((HERO_FRAG, rarest[place % len(rarest)], 1, 0.1 if level.type == NIGHTMARE else 0.4))
    if level.list_id(difficulty) in bonded:
        falling.append((EQUIP_FRAG, bonded[level.list_id(difficulty)], 1, 0.5 if difficulty == NORMAL else 1))
    return falling


def hero_exp(chapter):
    """What fighters gain. Whoever joins late catches up with the player, who gains VICTORY_EXP."""
    opened = OPEN_LEVELS[chapter - 1]
    exp = 2 * at(VICTORY_EXP, opened) * curve(HERO_LEVELS)[opened + 2] / curve(PLAYER_EXP)[opened + 2]
    return round(exp) if chapter > 2 else 10


def gains(level, difficulty, offered):
    """The eight columns of one difficulty."""
    tili = {NORMAL: (1, 4), ELITE: (1, 9), NIGHTMARE: (1, 19)}[difficulty]
    opened, times = OPEN_LEVELS[level.chapter - 1], 2 ** (difficulty - 1)
    exp, heroes, points = at(VICTORY_EXP, opened) * times, hero_exp(level.chapter) * times, times
    if not offered:
        return [*tili, exp, heroes, points, "", "", ""]
    gold = at(VICTORY_GOLD, opened) * times
    return [*tili, exp, heroes, points, gold, level.list_id(difficulty), level.line_up_id(difficulty)]


# Who bars the way, with the first and the last of the troops there.
SIGHTS = ["{0}守在此地，挡住了去路。", "探马来报：{0}与{1}正在前方布阵。", "{force}派出{0}与{1}迎战。", "{1}早已在此设伏，{0}断了退路。",
          "要过此地，先胜过这队{0}。", "{0}与{1}把守着要道。", "尘头起处，{0}已列成阵势，{1}压住阵脚。", "营门紧闭，只见{0}在墙头张望。",
          "{force}料定我军必经此路，留下{0}与{1}。", "前军来报：{0}正在埋锅造饭，此时不攻更待何时！", "溃兵重整旗鼓，又聚起一队{0}和{1}。",
          "山道狭窄，{0}据险而守，{1}在后策应。", "听得一声鼓响，{0}从两侧杀出。", "{force}的粮道就在前方，{0}与{1}押送左右。",
          "桥头只有一队{0}，桥后却伏着{1}。"]
LEADERS = ["{boss}率{0}拦住了去路。", "{boss}亲自坐镇，{0}护其左右。", "{force}的{boss}在此等候多时。", "大旗招展，{boss}横刀立马，喝问来者何人！",
           "{boss}收拢{0}，要在此决一死战。", "{force}上下皆听{boss}号令，进退如一。", "{boss}紧守不出，只派{0}挑战。", "火光之中，{boss}领着{0}杀到阵前。",
           "{boss}久闻主公之名，今日要亲自领教。"]


# Whom a sight doesn't suit: what has no legs climbs no wall, and machines light no fires.
MOUNTED, MACHINES = {8, 9, 20}, {15, 16, 17, 18, 19}
UNSUITED = {"墙头": MOUNTED | MACHINES, "埋锅造饭": MACHINES, "据险": MACHINES, "只派": MACHINES}


def suits(sight, troop):
    return not any(words in sight and troop in unsuited for words, unsuited in UNSUITED.items())


def described(level, units, hints, told):
    """What the player reads before the fight: who stands there, and what to beware of."""
    enemies = [(template, boss) for template, _, _, _, boss in level.enemies(NORMAL)]
    troops = [template % 100 for template, boss in enemies if not boss]
    names = [units[troop]["name"] for troop in troops]
    turn = level.chapter * 7 + level.number
    force = level.force["force"]
    side = "各路豪强" if force.endswith("势力") else force + "军"
    # Of those who stand there, the one of whom the player has read least.
    troop = min(troops, key=lambda each: told[each])
    told[troop] += 1
    warning = hints[troop]
    if level.general:
        boss = units[level.boss()]
        sight = next(sight for sight in turned(LEADERS, turn) if suits(sight, troops[0]))
        if boss["name"] in side:
            sight = sight.replace("{force}的", "")
        return sight.format(*names, force=side, boss=boss["name"]), warning
    sights = turned(SIGHTS, turn) if len(set(names)) > 1 else SIGHTS
    return next(sight for sight in sights if suits(sight, troops[0])).format(names[0], names[-1], force=side), warning


def turned(sights, turn):
    return sights[turn % len(sights):] + sights[:turn % len(sights)]


def level_rows(texts):
    units = {int(unit["id"]): unit for unit in read("units")}
    hints = {int(row["troop"]): row["hint"] for row in read("hints")}
    told = collections.Counter()
    for level in levels():
        sight, warning = described(level, units, hints, told)
        icon = "image/icon/leveltag/dijizhangpeng.png" if level.general else ""
        yield [level.id, level.chapter, texts.key(f"forceSet.name.{level.id}", level.name), level.general,
               texts.key(f"forceSet.desc1.{level.id}", sight), texts.key(f"forceSet.desc2.{level.id}", warning), icon,
               level.field, level.type,
               *[cell for difficulty in (NORMAL, ELITE, NIGHTMARE) for cell in gains(level, difficulty, difficulty <= level.type)]]


def offered():
    """Every level in every difficulty that it offers."""
    for level in levels():
        for difficulty in range(NORMAL, level.type + 1):
            yield level, difficulty


def line_ups():
    for level, difficulty in offered():
        yield [level.line_up_id(difficulty), *flat(level.enemies(difficulty), 5, 5), level.name]


def flat(groups, count, width):
    cells = [cell for group in groups for cell in group]
    return cells + [""] * (count * width - len(cells))


def star_boxes():
    small = [[ITEM, item("放大镜"), 5], [ITEM, item("洗髓石"), 5], [BAR_CARD, -1, 1]]
    large = [[ITEM, item("放大镜"), 10], [ITEM, item("洗髓石"), 10], [BAR_MONEY, -1, 1]]
    for chapter in range(1, 37):
        generals = 2 if chapter % 2 else 3
        for box, awards in enumerate((small, small, large), 1):
            yield chapter, generals * box, FIRST_BOX if (chapter, box) == (1, 1) else awards, generals * box, awards, box, awards


def treasure_hunts():
    for chapter in range(1, 37):
        step = [5, 10, 15, 20, 40, 40][(chapter - 1) // 2] if chapter <= 12 else 50
        yield (chapter, chapter * 10000 + (3 if chapter % 2 else 6), "image/background/xunbao.jpg", step, step * 2, step * 3,
               [[1000008, 1]], [[1000006, 1]], [[ITEM, item("洗髓石"), 10]], [[ITEM, item("突破石"), 1]], [[ITEM, item("神星石"), 1]])


def chapters():
    """The chapters' names stand among the data texts already: they cover chapters yet to come."""
    for place, force in enumerate(read("chapters")):
        for half in (0, 1):
            id = place * 2 + half + 1
            yield [id, f"force.name.{id}", OPEN_LEVELS[id - 1], -1, 3, 1,
                   force["second" if half else "first"], ""]


DIFFICULTIES = {1: "普通", 2: "精英", 3: "噩梦"}


def make():
    write("campaign/force", {"id": "章节编号", "name": "名称", "loginLevel": "开启等级", "maxFight1": "普通次数", "maxFight2": "精英次数",
                          "maxFight3": "噩梦次数", "bgId": "背景", "sound": "音效"}, chapters())
    texts = Texts("forceSet")
    write("campaign/forceSet", {
        "id": "关卡编号", "forceID": "章节", "name": "名称", "showBoss": "首领登场", "desc1": "描述1", "desc2": "描述2", "levelIcon": "图标",
        "sceneId": "场景", "levelType": "最高难度", **{f"{key}{n}": name + caption for n, name in DIFFICULTIES.items() for key, caption in (
            ("loginTili", "进入体力"), ("winTili", "胜利体力"), ("roleExp", "主公经验"), ("heroExp", "武将经验"), ("heroSP", "技能点"),
            ("awardGold", "金币"), ("awardItem", "掉落"), ("npc", "阵容"))}}, level_rows(texts))
    texts.save()
    write("campaign/forceHero", {"id": "阵容编号", **{f"{key}{n}": f"{caption}{n}" for n in range(1, 6) for key, caption in (
        ("tid", "武将"), ("level", "等级"), ("index", "站位"), ("difficult", "难度系数"), ("boss", "首领"))}, "rem": "备注"}, line_ups())
    fragments, bonded = fragment_heroes(), bonded_pieces()
    write("campaign/forceAward", {"id": "掉落编号", **{f"{key}{n}": f"{caption}{n}" for n in range(1, 6) for key, caption in (
        ("awardType", "类型"), ("awardId", "编号"), ("awardCount", "数量"), ("rate", "概率"))}},
          ([level.list_id(difficulty), *flat(drops(level, difficulty, fragments, bonded), 5, 4)]
           for level, difficulty in offered()))
    write("campaign/forceStarAward", {"id": "章节", **{f"{key}{n}": name + caption for n, name in DIFFICULTIES.items() for key, caption in (
        ("star", "星数"), ("award", "奖励"))}}, star_boxes())
    write("campaign/forceTreasure", {"forceId": "章节", "setId": "开启关卡", "sceneId": "场景", "box1Times": "宝箱1次数", "box2Times": "宝箱2次数",
                                  "box3Times": "宝箱3次数", "randAward1": "寻宝奖励", "randAward2": "一键奖励", "box1Award": "宝箱1",
                                  "box2Award": "宝箱2", "box3Award": "宝箱3"}, treasure_hunts())
