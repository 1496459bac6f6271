#include "localserver/legion/LegionList.h"

#include "localserver/Cast.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/rank/ListedPlayer.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

namespace {

int placesAt(int level) {
    const int upgrades = g_LegionTechTable.getOrEmpty(ELegionTechType::Member).upgradeId;
    return g_LegionTechUpgradeTable.getlimitByIdAndLv(upgrades, level);
}

Value summary(const CastLegion& legion) {
    const std::vector<const GameData*> members = membersOf(legion);
    double fightValue = 0;
    for (const GameData* member : members) fightValue += member->Formation.FV;
    return Value::record({{"LegionId", legion.id},
                          {"LegionName", legion.name},
                          {"IconId", legion.iconId},
                          {"Level", levelOf(legion)},
                          {"FV", fightValue},
                          {"Signature", legion.signature},
                          {"Confirm", int{legion.asksFirst}},
                          {"LimitLvl", legion.lowestLevel},
                          {"MemberCount", members.size()},
                          {"MaxMemberCount", placesAt(levelOf(legion))},
                          {"LeaderInfo", members.empty() ? Value() : listedPlayer(*members.front())}});
}

Value summaryOfOwn(const Role& role) {
    Value own = legionDetail(role)["LegionBaseInfo"];
    const GameData* leader = findInCast(kLegion.of(role).LeaderId);
    return own.set("LeaderInfo", leader ? listedPlayer(*leader) : listedPlayer(role));
}

}  // namespace

Value listLegions(const Role& role) {
    const int ownId = kLegion.of(role).LegionId;
    Value::List legions;
    for (const CastLegion& legion : castLegions()) {
        if (legion.id != ownId) legions.push_back(summary(legion));
    }
    if (ownId != 0) legions.push_back(summaryOfOwn(role));
    std::ranges::stable_sort(legions, std::greater(),
                             [](const Value& legion) { return legion["FV"].number(); });
    int rank = 0;
    for (Value& legion : legions) legion.set("Rank", ++rank);
    return legions;
}

bool isLegionNameFree(const Role& role, std::string_view name) {
    return std::ranges::none_of(listLegions(role).items(),
                                [&](const Value& legion) { return legion["LegionName"].text() == name; });
}
