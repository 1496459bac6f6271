"""The offices and their salaries. The contest between servers gives them, by its grades and the places on its ladder."""
from bag.items import item
from common.awards import ITEM
from crossserver.grades import LADDER, SCORES, STEPS, name
from tables import write_with_texts

NUMERALS = "ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩ"
# Reaching one of these is announced.
FIRST_OF_THE_HIGHEST = 50


def titles():
    for level, score in enumerate(SCORES, start=1):
        yield name(level), f"本赛季[王者之路]总积分超过{score}" if score else "默认获得"
    for place, _, title in reversed(LADDER):
        yield title, f"本赛季获得[乱世王者]{'第1名' if place == 1 else f'前{place}名'}"


def numeral_of(title):
    return NUMERALS[STEPS.index(title[-2])] if title.endswith("阶") else ""


def offices(texts):
    all = list(titles())
    for number, (title, condition) in enumerate(all, start=1):
        id = 1000 + number
        is_high = number >= FIRST_OF_THE_HIGHEST
        quality = 7 if number == len(all) else 6 if is_high else (number + 9) // 10
        salary = [[5, 0, 1], [ITEM, item("青铜宝箱"), quality], [8, 0, 90 + 10 * number]]
        yield [id, texts.key(f"office.name.{id}", title), quality, salary, [[ITEM, item("升星石"), 50 * quality]],
               [[ITEM, item("名将画卷"), quality]], max(number - 10, 1), max(4 - quality, 0),
               texts.key(f"office.desc.{id}", f"位列{title}，俸禄加身。"),
               texts.key(f"office.conditionDesc.{id}", condition), "1" if is_high else "0", numeral_of(title)]


def make():
    write_with_texts("rank/office", {
        "officeId": "官职编号", "name": "名称", "quality": "品质", "dailyAwardList": "每日俸禄", "bestAwardList": "最高官职奖励",
        "csAwardList": "赛季奖励", "initDanGrading": "下赛季初始段位", "lvlRevise": "匹配等级修正", "desc": "描述",
        "conditionDesc": "获得条件", "ntf": "是否公告", "displayNumber": "短标识"}, offices)
