"""The offices and their salaries."""
from common.awards import ITEM
from tables import write_with_texts

# The lower offices are ranks of ten grades, of which the last has nine; the highest stand alone.
RANKS = ["兵卒", "夫长", "都尉", "校尉", "中郎将"]
GRADES = "一二三四五六七八九十"
NUMERALS = "ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩ"
HIGHEST = ["裨将军", "偏将军", "平虏将军", "镇军将军", "征东将军", "卫将军", "车骑将军", "骠骑将军", "大将军", "大司马", "太尉", "丞相", "霸王"]
PLACES = [200, 150, 100, 80, 60, 50, 40, 30, 20, 10, 5, 2, 1]
POINTS_A_GRADE = 30


def graded():
    for rank, name in enumerate(RANKS, start=1):
        for grade in reversed(range(9 if rank == len(RANKS) else 10)):
            yield rank, f"{name}{GRADES[grade]}阶", NUMERALS[grade]


def condition_of(number, place):
    if place == 1:
        return "本赛季获得[乱世王者]第1名"
    if place:
        return f"本赛季获得[乱世王者]前{place}名"
    return "默认获得" if number == 1 else f"本赛季[王者之路]总积分超过{POINTS_A_GRADE * (number - 1)}"


def offices(texts):
    alone = [(6 if place > 1 else 7, name, "") for name, place in zip(HIGHEST, PLACES)]
    all = [*graded(), *alone]
    places = [0] * (len(all) - len(PLACES)) + PLACES
    for number, ((rank, name, numeral), place) in enumerate(zip(all, places), start=1):
        id = 1000 + number
        salary = [[5, 0, 1], [ITEM, 3020101, rank], [8, 0, 90 + 10 * number]]
        yield [id, texts.key(f"office.name.{id}", name), rank, salary, [[ITEM, 2041701, 50 * rank]], [[ITEM, 3023021, rank]],
               max(number - 10, 1), max(4 - rank, 0), texts.key(f"office.desc.{id}", f"位列{name}，俸禄加身。"),
               texts.key(f"office.conditionDesc.{id}", condition_of(number, place)), "1" if place else "0", numeral]


def make():
    write_with_texts("rank/office", {
        "officeId": "官职编号", "name": "名称", "quality": "品质", "dailyAwardList": "每日俸禄", "bestAwardList": "最高官职奖励",
        "csAwardList": "赛季奖励", "initDanGrading": "下赛季初始段位", "lvlRevise": "匹配等级修正", "desc": "描述",
        "conditionDesc": "获得条件", "ntf": "是否公告", "displayNumber": "短标识"}, offices)
