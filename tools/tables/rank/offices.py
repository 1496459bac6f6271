"""The offices and their salaries."""
from common.awards import ITEM
from tables import write_with_texts

GRADES = ["士卒", "什长", "百夫长", "校尉", "将军", "国公"]
NUMERALS = ["Ⅰ", "Ⅱ", "Ⅲ", "Ⅳ", "Ⅴ", "Ⅵ", "Ⅶ", "Ⅷ", "Ⅸ", "Ⅹ"]
CHINESE = "一二三四五六七八九十"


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


def make():
    write_with_texts("rank/office", {
        "officeId": "官职编号", "name": "名称", "quality": "品质", "dailyAwardList": "每日俸禄", "bestAwardList": "最高官职奖励",
        "csAwardList": "赛季奖励", "initDanGrading": "下赛季初始段位", "lvlRevise": "匹配等级修正", "desc": "描述",
        "conditionDesc": "获得条件", "ntf": "是否公告", "displayNumber": "短标识"}, offices)
