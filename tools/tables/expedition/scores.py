"""What the expedition's score gives."""
from common.awards import DIAMOND, FOOD, GOLD, HERO_FRAG
from tables import write

EXPEDITION_SCORES = [1000 * thousands for thousands in (
    9, 11, 13, 14, 16, 18, 19, 21, 22, 24, 26, 27, 29, 31, 32, 34, 35, 37, 39, 40, 42, 44, 45, 47, 48, 50, 52, 53, 55, 56,
    58, 60, 61, 63, 65, 66, 68, 69, 71, 73, 74, 76, 78, 79, 81, 82, 84, 86, 87, 89, 90, 92, 94, 95, 97, 99, 100, 102, 103, 105)]


def make():
    write("expedition/bgzScoreAward", {"score": "积分", "awardList": "奖励"},
          ((score, [[HERO_FRAG, 4009, 1], [DIAMOND, -1, 10], [GOLD, -1, 20000], [FOOD, -1, 20000]]) for score in EXPEDITION_SCORES))
