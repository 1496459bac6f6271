#include "tables/combat/qyBulletScreenTable.h"

qyBulletScreenTable::List qyBulletScreenTable::getRecord(EBarrageDungeonType type, int subType) const {
    constexpr auto kCampaign = EBarrageDungeonType::Tuitu;
    for (const auto& [ofType, ofSubType] :
         {std::pair(type, subType), {type, 1}, {kCampaign, subType}, {kCampaign, 1}}) {
        List comments = having(
            [&](const auto& comment) { return comment.typeId == ofType && comment.subType == ofSubType; });
        if (!comments.empty()) return comments;
    }
    return {};
}
