"""The hero trials and their difficulties."""
from common.awards import FOOD, ITEM
from tables import write

# Fights a day, rounds, opening chapter.
TRIALS = [(3, 10, 8), (3, 10, 9), (3, 30, 6), (3, 10, 7), (1, 10, 10)]
INGOT, MAGNIFIER, HOLE_DRILL = 2030001, 2041601, 2041501
# The trials that give a better material every other difficulty: those materials, and how many at first.
TRIAL_MATERIALS = {1: ([2040301, 2050301, 2060301], 15), 3: ([2032101, 2042101, 2052101], 8), 4: ([2021101, 2031101, 2041101], 8)}
CONVOY_LOADS = [750000, 1500000, 2250000, 4500000, 5250000, 6000000]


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


def make():
    write("trial/heroTrialBase", {"trialId": "试炼编号", "name": "名称", "desc": "描述", "openTimesEveryDay": "每日次数",
                                  "fightType": "战斗类型", "roundCount": "回合数", "openForce": "开启章节"},
          ((id, f"heroTrialBase.name.{id}", f"heroTrialBase.desc.{id}", fights, id, rounds, chapter)
           for id, (fights, rounds, chapter) in enumerate(TRIALS, 1)))
    # The second trial has three waves; its last line-up holds the boss.
    write("trial/heroTrialDegree", {"trialId": "试炼编号", "difficultyId": "难度", "awardList": "奖励", "formatId": "阵容"},
          ((trial, difficulty, trial_awards(trial, difficulty), trial * 100 + difficulty * 10 + (3 if trial == 2 else 1))
           for trial in range(1, len(TRIALS) + 1) for difficulty in range(1, 7)))
