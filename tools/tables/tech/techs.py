"""The techs and what they cost."""
from tables import curve, read, write, write_with_texts

TECH_FOOD = {1: 200, 4: 200, 5: 300, 14: 1000, 15: 2100, 41: 10300, 60: 30000, 78: 83000, 110: 300000, 500: 5000000}
# Each opens new land, and is worth saving for: a week's convoys by and by.
SCOUTING_FOOD = {1: 15000, 2: 60000, 3: 135000, 6: 3500000, 9: 10000000, 16: 35000000}


def techs(texts):
    for tech in read("techs"):
        id = tech["id"]
        yield [id, tech["type"], *[texts.key(f"tech.{field}.{id}", tech[field]) for field in ("name", "history", "description")],
               f"image/icon/tech/tech_{id}.jpg", *list(tech.values())[5:]]


def make():
    write("tech/techUpgrade", {"upgradeId": "升级编号", "lvl": "等级", "cost": "粮草"},
          [(1001, level, food) for level, food in enumerate(curve(TECH_FOOD), 1)]
          + [(1002, level, food) for level, food in enumerate(curve(SCOUTING_FOOD), 1)])
    write_with_texts("tech/tech", {
        "id": "科技编号", "type": "类型 1全队 2世界 3阵法 4援军", "name": "名称", "history": "典故", "description": "描述",
        "iconPath": "图标", "unlockLvl": "解锁等级", "maxLvl": "最高等级", "upInterval": "升级间隔", "attrType1": "属性1",
        "attrBase1": "基础1", "attrGrowth1": "成长1", "attrType2": "属性2", "attrBase2": "基础2", "attrGrowth2": "成长2",
        "upgradeId": "升级编号"}, techs)
