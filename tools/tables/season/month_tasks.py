"""The tasks of a month, in chains of which the next opens when the last is paid, and the awards for their points."""
from bag.items import item
from common.awards import ITEM
from tables import Numbers, write

MERIT_BADGE = item("军功章")
ICONS = "image/icon/daily/{}.jpg"
GREAT, USUAL = [40, 40, 60, 100, 160], [30, 40, 60, 100, 150]
# What is counted, and in which way; icon, link, targets, points.
CHAINS = [
    ("Bar", "TypeCount", "jiuGuanChouKa", "pub", [10, 50, 100, 150, 200], GREAT),
    ("DailyTask", "Count", "kaiGongFuLi", "daily", [20, 40, 60, 80, 100], GREAT),
    ("Friend", "ActiveCount", "haoYouJiaoHu", "friend", [16, 32, 48, 64, 80], USUAL),
    # To strong players each week brings one fight. The last award needs no fifth one.
    ("LegionBoss", "Count", "junTuanJuanXian", "legion_boss", [1, 2, 3, 4, 5], USUAL),
    ("LegionDinner", "Count", "gouMaiShangPin", "legion_party", [5, 10, 15, 20, 25], USUAL),
    ("Pata", "DiamondCount", "diGongTanXian", "pata", [10, 30, 60, 100, 150], USUAL),
    ("Login", "Count", "riChangTuiTu", "daily", [3, 7, 14, 21, 28], USUAL),
    ("Tili", "Count", "wuJiangXiuLian", "normalLevel", [1000, 3000, 6000, 10000, 15000], USUAL),
    ("Shop", "Count", "gouMaiShangPin", "shop", [20, 50, 100, 150, 200], USUAL),
    ("WorldTask", "Count", "shiJieRenWu", "world_task", [5, 10, 20, 30, 40], USUAL),
]
SCORE_AWARDS = {200: 10, 500: 20, 800: 40, 1000: 80, 1500: 120, 2500: 160, 3500: 200}


def month_tasks():
    numbers = Numbers("monthTask")
    for event, way, icon, link, targets, points in CHAINS:
        for step, (target, score) in enumerate(zip(targets, points), 1):
            id = numbers.of(event, way, step)
            kind = 1 if event == "Bar" else 0
            yield id, step, f"monthTask.desc.{id}", ICONS.format(icon), event, way, target, kind, score, 1, link


def make():
    write("season/monthTask",
          {"taskid": "编号", "id": "步骤", "desc": "描述", "icon": "图标", "event": "事件", "subEvent": "子事件", "param1": "目标",
           "param2": "类别", "score": "积分", "showtype": "显示分组", "link": "跳转"}, month_tasks())
    write("season/monthTaskAward", {"score": "积分", "awardList1": "单月奖励", "awardList2": "双月奖励"},
          ((score, *[[[ITEM, MERIT_BADGE, badges]]] * 2) for score, badges in SCORE_AWARDS.items()))
