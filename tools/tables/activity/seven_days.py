"""The seven days: the awards of their levels and the tasks of their days."""
from bag.items import item
from common.awards import BAR_MONEY, CARD, GOLD, ITEM
from tables import Numbers, write

# Levels 1 to 10, and once more 11 to 20: the award for everybody, and the bought one.
SEVEN_DAYS = [
    ([ITEM, item("小还丹"), 30], [ITEM, item("技能书"), 120]), (None, [ITEM, item("黄金宝箱"), 10]), ([GOLD, 0, 50000], [ITEM, item("三级宝石袋"), 20]),
    (None, [BAR_MONEY, 0, 10]), ([CARD, 0, 5], [ITEM, item("洗髓石"), 100]), (None, [ITEM, item("突破石"), 20]),
    (None, [ITEM, item("开孔石"), 100]), ([ITEM, item("洗髓石"), 20], [ITEM, item("玄炼石"), 20]), (None, [ITEM, item("二级宝石袋"), 60]),
    ([BAR_MONEY, 0, 5], [ITEM, item("升星石"), 100])]

# What is counted, in which way and of which kind (0 for any); how much for each day that has begun; where it is done.
TASKS = [
    ("Bar", "TypeCount", 1, 20, "pub"), ("Bar", "TypeCount", 3, 2, "pub"), ("Resource", "Consume", 4, 300, "normalLevel"),
    ("Resource", "Consume", 1, 500000, "equip_upgrade"), ("Resource", "Consume", 3, 300000, "tech"), ("Shop", "Count", 0, 10, "shop"),
    ("Train", "Count", 0, 5, "trial"), ("Pata", "FlipCard", 0, 10, "pata"), ("World", "TaskCount", 0, 2, "world"),
    ("Arena", "Count", 0, 10, "arena"), ("Force", "EliteCount", 0, 10, "eliteLevel"), ("Equip", "UpgradeCount", 0, 20, "equip_upgrade"),
    ("Legion", "DonateCount", 0, 3, "legion_donate"), ("Bgz", "Count", 0, 1, "bgz")]
DAYS = 6
LEFT_OUT = {1: ["Force", "Equip", "Legion", "Bgz"], 6: ["Legion", "Bgz"]}
EXP = 50


def tasks():
    numbers = Numbers("sevenDaysTask")
    for day in range(1, DAYS + 1):
        for place, (event, way, kind, amount, link) in enumerate(TASKS):
            if event in LEFT_OUT.get(day, []):
                continue
            id = numbers.of(day, event, way, kind)
            yield id, f"sevendaytask.desc.{id}", day, event, way, amount * day, kind, EXP, 1, len(TASKS) - place, link


def make():
    write("activity/sevenDaysLevel", {"level": "等级", "awardLow": "普通奖励", "awardHigh": "帝王奖励", "actAward": "武将碎片"},
          ((level, [low] if low else "", [high], {5: 10, 10: 15, 15: 25, 20: 30}.get(level, 0))
           for level, (low, high) in enumerate(SEVEN_DAYS * 2, 1)))
    write("activity/sevenDaysTask",
          {"taskid": "编号", "desc": "描述", "day": "天数", "event": "事件", "subEvent": "子事件", "param1": "目标", "param2": "类别",
           "exp": "经验", "show": "是否显示", "sort": "排序", "link": "跳转"}, tasks())
