/*
 * Builds the ranking of legions from two sources: the cast's legions are summed up from their
 * members and techs, and the player's own comes from the role's current state. The list is made
 * anew on each call, and the check for free names searches it too.
 */
#include "localserver/legion/LegionList.h"

#include "localserver/Cast.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/rank/ListedPlayer.h"

namespace {

ListedLegion summary(const Role& role, const CastLegion& legion) {
    // A passing Legion with nothing but the techs filled in, enough to work out the level and the
    // member limit.
    const Legion inside{.Techs = techsOf(role, legion)};
    const std::vector<const GameData*> members = membersOf(legion);
    double fightValue = 0;
    for (const GameData* member : members) fightValue += member->Formation.FV;
    const Value leader = members.empty() ? Value() : listedPlayer(*members.front());
    return {{.LegionId = legion.id,
             .LegionName = std::string(legion.name),
             .IconId = legion.iconId,
             .Level = inside.level(),
             .FV = fightValue,
             .Signature = std::string(legion.signature),
             .Confirm = legion.asksFirst,
             .LimitLvl = legion.lowestLevel,
             .MemberCount = static_cast<int>(members.size()),
             .MaxMemberCount = inside.limitOf(ELegionTechType::Member)},
            0,
            readAs<PlayerInfo>(leader)};
}

ListedLegion summaryOfOwn(const Role& role) {
    // A leader who is not in the cast is the player, who is then listed from the role. Needs a
    // role that is in a legion.
    const GameData* leader = findInCast(kLegion.of(role).LeaderId);
    return {legionDetail(role)->LegionBaseInfo, 0,
            readAs<PlayerInfo>(leader ? listedPlayer(*leader) : listedPlayer(role))};
}

}  // namespace

std::vector<ListedLegion> listLegions(const Role& role) {
    const int ownId = kLegion.of(role).LegionId;
    std::vector<ListedLegion> legions;
    for (const CastLegion& legion : castLegions()) {
        // The cast's entry for the player's legion is left out, or it would appear twice.
        if (legion.id != ownId) legions.push_back(summary(role, legion));
    }
    if (ownId != 0) legions.push_back(summaryOfOwn(role));
    std::ranges::stable_sort(legions, std::greater(), &ListedLegion::FV);
    int rank = 0;
    // Ranks run from 1 without gaps or sharing. Among equal FV the own legion comes last, as it
    // was added last.
    for (ListedLegion& legion : legions) legion.Rank = ++rank;
    return legions;
}

bool isLegionNameFree(const Role& role, std::string_view name) {
    // The player's own legion counts too, so its present name is not free either.
    return !std::ranges::count(listLegions(role), name, &ListedLegion::LegionName);
}
