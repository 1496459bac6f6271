"""Tower, expedition, hero trials and the legion's buildings."""
from collection import DIAMOND, GOLD
from tables import write

FOOD, ITEM, HERO_FRAG = 3, 21, 24
LAYERS = 150
FIGHT, BUFF, AWARD = 1, 2, 3
TOWER_SCORES = [
    300, 500, 1000, 1300, 1700, 2200, 2500, 3400, 4200, 5300, 6100, 7700, 9300, 11300, 12900, 14900, 17100, 19000, 21400, 23600,
    25600, 28200, 30700, 33200, 35800, 38200, 40900, 43700, 46200, 49100, 52000, 54700, 57300, 60400, 63100, 66200, 69100, 72300,
    75200, 78100, 81500, 84500, 87900, 91000, 94100, 97200, 100300, 103800, 107000, 110100, 113700, 117000, 120300, 123600,
    127300, 130700, 134000, 137800, 141300, 144800]
EXPEDITION_SCORES = [1000 * thousands for thousands in (
    9, 11, 13, 14, 16, 18, 19, 21, 22, 24, 26, 27, 29, 31, 32, 34, 35, 37, 39, 40, 42, 44, 45, 47, 48, 50, 52, 53, 55, 56,
    58, 60, 61, 63, 65, 66, 68, 69, 71, 73, 74, 76, 78, 79, 81, 82, 84, 86, 87, 89, 90, 92, 94, 95, 97, 99, 100, 102, 103, 105)]
# Fights a day, rounds, opening chapter.
TRIALS = [(3, 10, 8), (3, 10, 9), (3, 30, 6), (3, 10, 7), (1, 10, 10)]
# The legion level that opens each building. The first seven have levels of their own.
LEGION_BUILDINGS = [0, 1, 3, 2, 5, 5, 6, 2, 3, 1, 2, 0, 0]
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
    write("tower/pataLayerBase", {"layer": "层", "layerType": "类型 1战斗 2增益 3宝箱"},
          ((layer, {3: AWARD, 0: AWARD, 6: BUFF}.get(layer % 10, FIGHT)) for layer in range(1, LAYERS + 1)))
    for name, scores, hero in (("tower/pataScoreAward", TOWER_SCORES, 4010), ("tower/bgzScoreAward", EXPEDITION_SCORES, 4009)):
        write(name, {"score": "积分", "awardList": "奖励"},
              ((score, [[HERO_FRAG, hero, 1], [DIAMOND, -1, 10], [GOLD, -1, 20000], [FOOD, -1, 20000]]) for score in scores))
    write("trial/heroTrialBase", {"trialId": "试炼编号", "name": "名称", "desc": "描述", "openTimesEveryDay": "每日次数",
                                  "fightType": "战斗类型", "roundCount": "回合数", "openForce": "开启章节"},
          ((id, f"heroTrialBase.name.{id}", f"heroTrialBase.desc.{id}", fights, id, rounds, chapter)
           for id, (fights, rounds, chapter) in enumerate(TRIALS, 1)))
    # The second trial has three waves; its last line-up holds the boss.
    write("trial/heroTrialDegree", {"trialId": "试炼编号", "difficultyId": "难度", "awardList": "奖励", "formatId": "阵容"},
          ((trial, difficulty, trial_awards(trial, difficulty), trial * 100 + difficulty * 10 + (3 if trial == 2 else 1))
           for trial in range(1, len(TRIALS) + 1) for difficulty in range(1, 7)))
    write("legion/legionTech", {"id": "编号", "name": "名称", "unlock": "军团等级", "upgradeId": "升级编号", "title": "标题"},
          ((id, f"legionTech.name.{id}", level, *((1000 + id, f"legionTech.title.{id}") if id <= 7 else (0, "")))
           for id, level in enumerate(LEGION_BUILDINGS, 1)))
