"""The legion's buildings."""
from tables import write

# The legion level that opens each building. The first seven have levels of their own.
LEGION_BUILDINGS = [0, 1, 3, 2, 5, 5, 6, 2, 3, 1, 2, 0, 0]


def make():
    write("legion/legionTech", {"id": "编号", "name": "名称", "unlock": "军团等级", "upgradeId": "升级编号", "title": "标题"},
          ((id, f"legionTech.name.{id}", level, *((1000 + id, f"legionTech.title.{id}") if id <= 7 else (0, "")))
           for id, level in enumerate(LEGION_BUILDINGS, 1)))
