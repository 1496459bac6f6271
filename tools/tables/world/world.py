"""The world map: its cells, its places, their defenders, and the campaigns that heroes are sent on."""
from math import dist

from bag.items import item
from common.awards import GOLD, ITEM
from tables import read, write, write_with_texts

# --- the cells: diamonds that cover the map around the imperial city ---------------------------------------------

SIDEWAYS, DOWNWARDS = 18, 19
CELL_WIDTH, CELL_HEIGHT = 140, 72
MIDDLE = (1355, 916)  # of cell 0, 0 on the map


def cells():
    """Every one on the map, by its first coordinate."""
    for x in range(-DOWNWARDS, DOWNWARDS + 1):
        for y in range(-DOWNWARDS, DOWNWARDS + 1):
            if abs(x - y) <= SIDEWAYS and abs(x + y) <= DOWNWARDS:
                yield x, y


def grid_id(cell):
    return int("".join(f"{1 if number >= 0 else 2}{abs(number):02}" for number in cell))


def middle_of(cell):
    x, y = cell
    return MIDDLE[0] + (x - y) * CELL_WIDTH / 2, MIDDLE[1] - (x + y) * CELL_HEIGHT / 2


# --- the places --------------------------------------------------------------------------------------------------

KIND = {"blank": 1, "city": 2, "gold": 3, "ore": 3, "pills": 3, "task": 4, "domain": 5, "boss": 6}
PICTURE = {"blank": "world_none_rand.png", "gold": "world_res_gold.png", "ore": "world_res_ore.png",
           "pills": "world_res_pill.png", "task": "world_task.png", "boss": "world_boss.png"}
CITY_PICTURE = {1: "world_5001.png", 4: "world_5003.png", 6: "world_5004.png", 8: "world_5005.png", 10: "world_5006.png"}

# What opening costs at each level of the scouts.
FOOD = [0, 700, 1600, 2900, 6500, 13200, 18000, 24000, 30000, 36000, 43000, 50000, 58000, 66000, 75000, 84000, 95000]

# What an hour gives at first, how it grows with the scouts' level, and the tech that raises it.
YIELD = {"gold": ((GOLD, -1), 5000, 0.3, 3002), "ore": ((ITEM, item("神之碎屑")), 2, 0.5, 3003),
         "pills": ((ITEM, item("小还丹")), 10, 0.3, 3004)}
STORED_HOURS = 8

# The land of the places around the imperial city; the others have the cells next to them.
FIXED_CELLS = {
    1: [(0, 0), (0, 1), (1, 1), (1, 0)],
    2: [(x, y) for x in (0, -1, -2) for y in (-1, -2, -3, -4) if (x, y) != (0, -4)],
    3: [(x, y) for x in (-6, -5) for y in (-4, -5, -6)],
    4: [(x, y) for x in (-3, -2, -1) for y in (-10, -11, -12, -13) if (x, y) not in ((-3, -13), (-2, -13), (-1, -10))],
    5: [(x, y) for x in (2, 3, 4) for y in (-7, -8, -9) if (x, y) != (4, -7)],
}


def cells_around(place):
    x, y = place[0] + 55, place[1] - 30
    reach = [(dist((x, y * 2), (cx, cy * 2)), (cx, cy), cell) for cell in cells() for cx, cy in [middle_of(cell)]]
    return [cell for *_, cell in sorted(reach)[:7]]


def land_of(id, kind, place):
    """Nobody owns the land of the world boss."""
    return [] if kind == "boss" else FIXED_CELLS.get(id) or cells_around(place)


def node_rows(texts):
    for node in read("nodes"):
        id, kind, tech, place = int(node["id"]), node["kind"], int(node["tech"]), (int(node["x"]), int(node["y"]))
        out, stored, tech_of_yield = [], "", ""
        if kind in YIELD:
            (type, thing), first, growth, tech_of_yield = YIELD[kind]
            amount = int(first * (1 + growth * max(tech - 1, 0)))
            out, stored = [type, thing, amount], amount * STORED_HOURS
        is_domain = kind == "domain"
        yield (id, texts.key(f"worldNode.name.{id}", node["name"]), KIND[kind], 1 + (tech + 3) // 4,
               [grid_id(cell) for cell in land_of(id, kind, place)], tech, FOOD[tech],
               500 + 250 * tech if kind in YIELD else "", out or "", stored, 0.1 if is_domain else "", 0.1 if is_domain else "",
               node["lineup"], node["task"], texts.key(f"worldNode.desc.{id}", node["desc"]),
               CITY_PICTURE.get(id) or PICTURE[kind], *place, tech_of_yield)


# --- the campaigns -----------------------------------------------------------------------------------------------

# By task: minutes, needed fight value, about that of whoever is just high enough to reach the place, and gems of each kind.
TASKS = {101: (20, 3000, 1), 102: (120, 24000, 2), 103: (180, 36000, 3), 104: (240, 50000, 4), 105: (300, 68000, 4),
         106: (360, 81000, 4), 107: (420, 99000, 4), 108: (480, 117000, 4), 109: (600, 135000, 4)}
TEAMS_A_DAY, TASK_FOOD = 3, 4000
GEM_WEIGHT, STONE, STONE_WEIGHT = 2, [ITEM, item("开孔石"), 5], 50


def task_rows(texts):
    battles = {int(node["task"]): node for node in read("nodes") if node["kind"] == "task"}
    for id, battle in battles.items():
        minutes, fight_value, count = TASKS[id]
        gems = [[ITEM, 1300000 + 1000 * level + shape, count] for level in range(1, 6) for shape in range(1, 6)]
        yield (id, texts.key(f"worldTask.name.{id}", battle["name"]), minutes, fight_value, TEAMS_A_DAY, TASK_FOOD,
               [*([*gem, GEM_WEIGHT] for gem in gems), [*STONE, STONE_WEIGHT]], [*gems, STONE],
               texts.key(f"worldTask.desc.{id}", battle["desc"]))


def line_up(row):
    for hero in row["heroes"].split():
        template, cell, quality = hero.split("/")
        yield from (template, cell, 0, quality)


def make():
    write("world/worldGrid", {"gridId": "格子编号", "pos": "坐标"}, ((grid_id(cell), list(cell)) for cell in cells()))
    write_with_texts("world/worldNode", {
        "nodeId": "据点编号", "name": "名称", "nodeType": "类型 1空地 2主城 3资源 4任务 5神域 6首领", "areaId": "区域", "gridList": "占据的格子",
        "techLevel": "所需斥候等级", "openFood": "开拓粮草", "fightFood": "战斗粮草", "resOut": "每小时产出", "maxOut": "仓库上限",
        "addRatio": "神域资源加成", "fvRatio": "神域战力减免", "npcId": "守军", "taskId": "任务", "desc": "描述", "texPath": "图片",
        "pixelX": "横坐标", "pixelY": "纵坐标", "resTechId": "产出科技"}, node_rows)
    write("world/worldNpc", {"id": "阵容", **{
        f"{key}{place}": f"{caption}{place}" for place in range(1, 6)
        for key, caption in (("tid", "武将"), ("index", "站位"), ("boss", "首领"), ("quality", "品质"))}},
          ((row["id"], *line_up(row)) for row in read("lineups")))
    write_with_texts("world/worldTask", {
        "taskId": "任务编号", "name": "名称", "needTm": "所需分钟", "needFightValue": "所需战力", "maxTeamCnt": "每日队伍", "needFood": "所需粮草",
        "award": "随机奖励 [类型,编号,数量,权重]", "awardPreview": "奖励预览", "desc": "描述"}, task_rows)
