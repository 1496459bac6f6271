"""The hero trials and their difficulties."""
from bag.items import item, items
from common.awards import FOOD, ITEM
from tables import write

# Fights a day, rounds, opening chapter.
TRIALS = [(3, 10, 8), (3, 10, 9), (3, 30, 6), (3, 10, 7), (1, 10, 10)]
INGOT, MAGNIFIER, HOLE_DRILL = item("银锭"), item("放大镜"), item("开孔石")
# The trials that give a better material every other difficulty: those materials, and how many at first.
TRIAL_MATERIALS = {1: (items("大还丹 九转还丹 太上金丹"), 15), 3: (items("神之微光 神之辉光 神之圣光"), 8), 4: (items("粗炼石 精炼石 玄炼石"), 8)}
CONVOY_LOADS = [750000, 1500000, 2250000, 4500000, 5250000, 6000000]

DIFFICULTIES = {"简单": 10, "普通": 25, "困难": 40, "大师": 55, "深渊": 70, "死亡": 85}
# Who fights, by cell, in each wave. The first of the last wave is the boss.
WAVES = {
    1: [{5: 602}],
    2: [{1: 101, 3: 83, 5: 102, 7: 1, 9: 1}, {1: 102, 3: 101, 5: 103, 7: 13, 9: 13}, {5: 100, 7: 22, 9: 6}],
    3: [{2: 114, 4: 13, 5: 24, 6: 13, 8: 24}],
    4: [{8: 83, 2: 102, 4: 101, 5: 103, 6: 101}],
    5: [{5: 601}],
}
MOST_MONSTERS = 5
# The level of all monsters and the factor on their attributes, by difficulty.
STRENGTH = [(10, 1), (33, 5.42), (41, 9.36), (60, 36), (75, 78), (90, 147)]
STRENGTH_OF_FIRST = [(20, 1.65), (33, 5.42), (41, 9.36), (70, 67), (90, 162), (100, 234)]


def trial_awards(trial, difficulty):
    if trial == 5:
        return [[FOOD, -1, CONVOY_LOADS[difficulty - 1]]]
    share = (5 if trial == 1 else 4) * difficulty
    if trial in TRIAL_MATERIALS:
        materials, count = TRIAL_MATERIALS[trial]
        own = [ITEM, materials[(difficulty - 1) // 2], count * (2 - difficulty % 2)]
    else:
        own = [ITEM, HOLE_DRILL, 40 * difficulty]
    return [[ITEM, INGOT, 5 * share], [ITEM, MAGNIFIER, share], own]


def line_up_ids(trial, difficulty):
    return [trial * 100 + difficulty * 10 + wave for wave in range(1, len(WAVES[trial]) + 1)]


def line_ups():
    for trial, waves in WAVES.items():
        for difficulty in range(1, len(DIFFICULTIES) + 1):
            strength = (STRENGTH_OF_FIRST if trial == 1 else STRENGTH)[difficulty - 1]
            for id, wave in zip(line_up_ids(trial, difficulty), waves):
                monsters = [(monster, cell, int(wave is waves[-1] and place == 0), *strength)
                            for place, (cell, monster) in enumerate(wave.items())]
                monsters += [("",) * 5] * (MOST_MONSTERS - len(monsters))
                yield id, *(value for monster in monsters for value in monster)


def degrees():
    for trial in WAVES:
        for difficulty, (word, level) in enumerate(DIFFICULTIES.items(), 1):
            ids = line_up_ids(trial, difficulty)
            yield trial, difficulty, word, level, trial_awards(trial, difficulty), ids if len(ids) > 1 else ids[0]


def make():
    write("trial/heroTrialBase", {"trialId": "试炼编号", "name": "名称", "desc": "描述", "openTimesEveryDay": "每日次数",
                                  "fightType": "战斗类型", "roundCount": "回合数", "openForce": "开启章节"},
          ((id, f"heroTrialBase.name.{id}", f"heroTrialBase.desc.{id}", fights, id, rounds, chapter)
           for id, (fights, rounds, chapter) in enumerate(TRIALS, 1)))
    write("trial/heroTrialDegree", {"trialId": "试炼编号", "difficultyId": "难度", "desc": "难度名称", "openLevel": "开启等级",
                                    "awardList": "奖励", "formatId": "阵容"}, degrees())
    columns = {"formatId": "阵容"}
    for place in range(1, MOST_MONSTERS + 1):
        columns |= {f"monsterId{place}": f"武将{place}", f"position{place}": f"站位{place}", f"isBoss{place}": f"首领{place}",
                    f"level{place}": f"等级{place}", f"difficulty{place}": f"难度系数{place}"}
    write("trial/heroTrialBoss", columns, line_ups())
