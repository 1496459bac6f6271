#include "tables/combat/qyBulletScreenTable.h"

#include "base/util/qyUtil.h"

namespace {

template <class Map>
const typename Map::mapped_type* findOr(const Map& map, typename Map::key_type key,
                                        typename Map::key_type standIn) {
    const auto found = map.find(map.contains(key) ? key : standIn);
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace

void qyBulletScreenTable::afterLoad() {
    lines_.clear();
    // The counter advances for every row, even one that overwrites an earlier entry, because it
    // must stay the index into records().
    for (std::size_t place = 0; const qyBulletScreenRecord& row : records())
        lines_[row.typeId][row.subType][row.orderid] = {place++,
                                                        static_cast<EBarrageFontPos>(qyUtil::random(1, 2))};
}

const qyBulletScreenTable::Group& qyBulletScreenTable::groupOf(EBarrageDungeonType type, int subType) const {
    static const Group none;
    const auto* groups = findOr(lines_, type, EBarrageDungeonType::Tuitu);
    const Group* group = groups ? findOr(*groups, subType, 1) : nullptr;
    return group ? *group : none;
}

std::optional<qyBulletScreenTable::Line> qyBulletScreenTable::getRecord(EBarrageDungeonType type, int subType,
                                                                        int orderId) const {
    const Entry* entry = findOr(groupOf(type, subType), orderId, 1);
    if (!entry) return std::nullopt;
    const qyBulletScreenRecord& row = records()[entry->row];
    return Line{row.orderid, row.sMsg.text, entry->position};
}

int qyBulletScreenTable::getMaxNumByType(EBarrageDungeonType type, int subType) const {
    const Group& group = groupOf(type, subType);
    int count = 0;
    while (group.contains(count + 1)) ++count;
    return count;
}
