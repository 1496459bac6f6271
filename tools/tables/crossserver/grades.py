"""The grades of the contest between servers, the places on its ladder, and the offices of both."""
from tables import write, write_with_texts

TIERS = ["兵卒", "夫长", "都尉", "校尉", "将军"]
ABOVE_ALL_TIERS = ["骠骑将军", "大将军"]
STEPS = "一二三四五六七八九十"
SCORES = [
    0, 30, 60, 90, 120, 150, 180, 210, 240, 270,
    310, 350, 410, 480, 550, 620, 690, 770, 860, 940,
    1030, 1140, 1260, 1380, 1510, 1640, 1770, 1910, 2060, 2210,
    2360, 2520, 2690, 2860, 3040, 3220, 3400, 3590, 3790, 4010,
    4240, 4480, 4720, 4970, 5230, 5490, 5750, 6020, 6300, 6590,
    6880, 7200]
# The last place that brings each office, from the first place on.
LADDER = [(1, 1062, "大司马"), (2, 1061, "大将军一阶"), (3, 1060, "大将军二阶"), (7, 1059, "大将军三阶"), (11, 1058, "大将军四阶"),
          (18, 1057, "大将军五阶"), (26, 1056, "大将军六阶"), (34, 1055, "大将军七阶"), (42, 1054, "大将军八阶"), (50, 1053, "大将军九阶")]


def name(level):
    tier, step = divmod(level - 1, len(STEPS))
    return f"{TIERS[tier]}{STEPS[-1 - step]}阶" if tier < len(TIERS) else ABOVE_ALL_TIERS[step]


def grades(texts):
    for level, score in enumerate(SCORES, 1):
        yield level, texts.key(f"danGrading.name.{level}", name(level)), score, 1000 + level, name(level)


def places():
    for rank in range(1, LADDER[-1][0] + 1):
        _, office, remark = next(step for step in LADDER if rank <= step[0])
        yield rank, office, remark


def make():
    write_with_texts("crossserver/danGrading", {
        "level": "段位等级", "name": "段位名称", "score": "总积分对应段位", "officeId": "对应官职Id", "rem": "备注"}, grades)
    write("crossserver/ladder", {"rank": "天梯排名", "officeId": "对应官职Id", "rem1": "备注1"}, places())
