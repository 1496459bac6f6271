"""What the slots of the artifact wheel may hold."""
from bag.items import artifacts
from common.awards import ITEM
from tables import write

WEIGHT = 100
BLUE, PURPLE, GOLDEN = 3, 4, 5
QUALITY_NAMES = {BLUE: "蓝色", PURPLE: "紫色", GOLDEN: "金色"}
BLUE_SLOTS = range(1, 7)


def copies(quality):
    """The copies of all artifacts of a quality, as item, name and quality."""
    return [(copy, name, quality) for set, number, name, has, copy in artifacts() if has == quality]


def slots():
    """Six slots share the blue copies, four each; the seventh has the purple ones, the last the golden."""
    blue = copies(BLUE)
    threes, ones = blue[:18], blue[18:]
    for place, slot in enumerate(BLUE_SLOTS):
        yield slot, [*threes[place * 3:place * 3 + 3], ones[place]]
    yield 7, copies(PURPLE)
    yield 8, copies(GOLDEN)


def make():
    write("artifact/actArtifactWheelPool", {"index": "格子", "award": "奖励", "weight": "权重", "desc1": "名称", "desc2": "品质"},
          ((slot, [ITEM, copy, 1], WEIGHT, name, QUALITY_NAMES[quality])
           for slot, held in slots() for copy, name, quality in held))
