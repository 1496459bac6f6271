"""The tower's layers and what its score gives."""
from common.awards import DIAMOND, FOOD, GOLD, HERO_FRAG
from tables import write

LAYERS = 150
FIGHT, BUFF, AWARD = 1, 2, 3
TOWER_SCORES = [
    300, 500, 1000, 1300, 1700, 2200, 2500, 3400, 4200, 5300, 6100, 7700, 9300, 11300, 12900, 14900, 17100, 19000, 21400, 23600,
    25600, 28200, 30700, 33200, 35800, 38200, 40900, 43700, 46200, 49100, 52000, 54700, 57300, 60400, 63100, 66200, 69100, 72300,
    75200, 78100, 81500, 84500, 87900, 91000, 94100, 97200, 100300, 103800, 107000, 110100, 113700, 117000, 120300, 123600,
    127300, 130700, 134000, 137800, 141300, 144800]


def make():
    write("tower/pataLayerBase", {"layer": "层", "layerType": "类型 1战斗 2增益 3宝箱"},
          ((layer, {3: AWARD, 0: AWARD, 6: BUFF}.get(layer % 10, FIGHT)) for layer in range(1, LAYERS + 1)))
    write("tower/pataScoreAward", {"score": "积分", "awardList": "奖励"},
          ((score, [[HERO_FRAG, 4010, 1], [DIAMOND, -1, 10], [GOLD, -1, 20000], [FOOD, -1, 20000]]) for score in TOWER_SCORES))
