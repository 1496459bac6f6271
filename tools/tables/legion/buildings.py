"""The legion's buildings, and what the levels of those that have any cost and bring."""
from tables import write

# The legion level that opens each building. The first seven have levels of their own.
LEGION_BUILDINGS = [0, 1, 3, 2, 5, 5, 6, 2, 3, 1, 2, 0, 0]
WITH_LEVELS = 7

# What the legion itself needs to reach its next level; the buildings need less.
LEGION_EXP = [800, 1200, 1600, 2000, 4400, 8000, 20000, 40000, 48000, 68000, 72000, 76000, 104000, 160000, 160000]
MEMBER_EXP = [300, 400, 500, 1100, 2000, 5000, 10000]
BUILDING_EXP = MEMBER_EXP + [exp // 4 for exp in LEGION_EXP[len(MEMBER_EXP):]]
TREASURES = [2, 3, 3, 3, 4, 4, 4, 5, 5, 5, 6, 6, 6, 7, 7]
# By building: the limit at each level.
LIMITS = {
    1: lambda level: level,
    2: lambda level: 19 + level,
    3: lambda level: 1 + level,
    4: lambda level: TREASURES[level - 1],
    5: lambda level: 400 + 100 * level,
    6: lambda level: 40 + 10 * level,
    7: lambda level: 1 + level,
}


def make():
    write("legion/legionTech", {"id": "编号", "name": "名称", "unlock": "军团等级", "upgradeId": "升级编号", "title": "标题"},
          ((id, f"legionTech.name.{id}", level, *((1000 + id, f"legionTech.title.{id}") if id <= WITH_LEVELS else (0, "")))
           for id, level in enumerate(LEGION_BUILDINGS, 1)))
    write("legion/legionTechUpgrade", {"id": "升级编号", "lvl": "等级", "exp": "升级经验", "limit": "上限", "desc": "描述"},
          ((1000 + id, level, (LEGION_EXP if id == 1 else BUILDING_EXP)[level - 1], limit(level),
            f"legionTechUpgrade.desc.{1000 + id}.{level}")
           for id, limit in LIMITS.items() for level in range(1, len(LEGION_EXP) + 1)))
