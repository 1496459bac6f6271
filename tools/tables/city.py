"""The player's levels, titles and frames, and the city's techs, temple and features."""
from tables import Texts, curve, read, write

ITEM = 21
PLAYER_EXP = {1: 10, 10: 120, 20: 800, 40: 8000, 60: 50000, 80: 180000, 99: 500000, 100: 800000, 110: 800000}
TECH_FOOD = {1: 200, 4: 200, 5: 300, 14: 1000, 15: 2100, 41: 10300, 60: 30000, 78: 83000, 110: 300000, 500: 5000000}
TEMPLE_EXP = {2: 30, 3: 30, 4: 60, 10: 300, 30: 3000, 100: 60000}
GRADES = ["士卒", "什长", "百夫长", "校尉", "将军", "国公"]
NUMERALS = ["Ⅰ", "Ⅱ", "Ⅲ", "Ⅳ", "Ⅴ", "Ⅵ", "Ⅶ", "Ⅷ", "Ⅸ", "Ⅹ"]
CHINESE = "一二三四五六七八九十"


def techs(texts):
    for tech in read("techs"):
        id = tech["id"]
        yield [id, tech["type"], *[texts.key(f"tech.{field}.{id}", tech[field]) for field in ("name", "history", "description")],
               f"image/icon/tech/tech_{id}.jpg", *list(tech.values())[5:]]


def functions(texts):
    for function in read("functions"):
        id = function["id"]
        force, level = function["requireForce"], function["requireLevel"]
        difficulty = "精英" if function["link"] == "nightmareLevel" else ""
        how = f"通关{difficulty}第{force}章后开启" if force != "0" else f"主公达到{level}级开启" if level != "0" else "拥有一名八星神将后开启"
        picture = function["picture"]
        yield [id, texts.key(f"functionUnlock.name.{id}", function["name"]), force, level, function["showTime"],
               f"image/icon/fun/{picture}.jpg", texts.key(f"functionUnlock.functionDesc.{id}", function["description"]),
               texts.key(f"functionUnlock.unlockDesc.{id}", how), f"image/icon/fun/newfun_{picture}.png", function["link"]]


def borders(texts):
    for border in read("headborders"):
        id = border["id"]
        yield [id, texts.key(f"headBorder.name.{id}", border["name"]), id, border["quality"], id != "4",
               texts.key(f"headBorder.desc.{id}", border["description"])]


def offices(texts):
    for rank in range(1, 63):
        id = 1000 + rank
        grade, step = min((rank - 1) // 10, 5), 9 - (rank - 1) % 10
        name, numeral = (f"{GRADES[grade]}{CHINESE[step]}阶", NUMERALS[step]) if rank <= 60 else (("大将军", "天子")[rank - 61], "")
        salary = [[5, 0, 1], [ITEM, 3020101, 1 + grade], [8, 0, 90 + 10 * rank]]
        condition = "默认获得" if rank == 1 else f"【跨服天梯】中达到{name}"
        yield [id, texts.key(f"office.name.{id}", name), grade + 1 if rank <= 60 else 7, salary, [[ITEM, 2041701, 50 * (1 + grade)]],
               [[ITEM, 3023021, 1 + grade]], max(rank - 10, 1), max(3 - grade, 0), texts.key(f"office.desc.{id}", f"位列{name}，俸禄加身。"),
               texts.key(f"office.conditionDesc.{id}", condition), "1" if rank > 50 else "0", numeral]


def temple():
    exp = [30, 30] + curve(TEMPLE_EXP)
    levels = [1, 1, 20, 30, 40]
    fight, cast = (5, 6, 8), (7, 8, 6)
    for level in range(101):
        rooms = []
        for attack, defence, other in (fight, cast, fight):
            points = [[attack, 400 * level], [defence, 200 * level], [other, 200 * level], [4, 2000 * level], [9, 5 * level]]
            rooms.append(sorted(points + [[attribute, 10 * level] for attribute in range(10, 15)]))
        yield level, exp[level], levels[level] if level < 5 else min(40 + level // 2, 110), *rooms, 0, 0, 0, "xuanyuan1", "shennong1", "chiyou1"


def make():
    write("role/playerUpgrade", {"lvl": "等级", "exp": "经验", "tili": "体力奖励"},
          ((level, exp, 10 if level <= 10 else min(level, 100)) for level, exp in enumerate(curve(PLAYER_EXP), 1)))
    write("tech/techUpgrade", {"upgradeId": "升级编号", "lvl": "等级", "cost": "粮草"},
          [(1001, level, food) for level, food in enumerate(curve(TECH_FOOD), 1)]
          + [(1002, level, 5000 * level * level) for level in range(1, 17)])
    for name, columns, rows in [
        ("tech/tech", {"id": "科技编号", "type": "类型 1全队 2世界 3阵法 4援军", "name": "名称", "history": "典故", "description": "描述",
                  "iconPath": "图标", "unlockLvl": "解锁等级", "maxLvl": "最高等级", "upInterval": "升级间隔", "attrType1": "属性1",
                  "attrBase1": "基础1", "attrGrowth1": "成长1", "attrType2": "属性2", "attrBase2": "基础2", "attrGrowth2": "成长2",
                  "upgradeId": "升级编号"}, techs),
        ("city/functionUnlock", {"id": "功能编号", "name": "名称", "requireForce": "需通关章节", "requireLevel": "需主公等级",
                            "showTime": "0立即 1回主城提示", "icon": "图标", "functionDesc": "功能描述", "unlockDesc": "开启条件",
                            "linkIcon": "预告图标", "linkUrl": "跳转"}, functions),
        ("role/headBorder", {"borderId": "头像框编号", "name": "名称", "sort": "排序", "quality": "品质", "active": "0自动激活 1手动激活",
                        "desc": "条件"}, borders),
        ("rank/office", {"officeId": "官职编号", "name": "名称", "quality": "品质", "dailyAwardList": "每日俸禄", "bestAwardList": "最高官职奖励",
                    "csAwardList": "赛季奖励", "initDanGrading": "下赛季初始段位", "lvlRevise": "匹配等级修正", "desc": "描述",
                    "conditionDesc": "获得条件", "ntf": "是否公告", "displayNumber": "短标识"}, offices),
    ]:
        texts = Texts(name)
        write(name, columns, rows(texts))
        texts.save()
    rooms = {"force": "力量", "intelligence": "智力", "tili": "体力"}
    write("hero/temple", {"lvl": "等级", "exp": "经验", "requireLvl": "主公等级", **{f"{room}Growth": f"{name}殿加成" for room, name in rooms.items()},
                     **{f"{room}SkillId": f"{name}殿技能" for room, name in rooms.items()},
                     **{f"{room}BG": f"{name}殿背景" for room, name in rooms.items()}}, temple())
