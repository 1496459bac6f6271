#include "localserver/legion/CastLegions.h"

#include "localserver/Cast.h"

namespace {

constexpr CastLegion kLegions[] = {{1, "桃园义军"}, {2, "虎豹骑"}, {3, "江东水师"}, {4, "西凉铁骑"},
                                   {5, "白马义从"}, {6, "陷阵营"}, {7, "卧龙书院"}};
constexpr int kPlaces = 30;
/// Together its members have so many levels for each of the legion's own.
constexpr int kLevelsOfMembers = 80;

struct Roll {
    const CastLegion* legion;
    int members = 0;
    int levels = 0;
    double fightValue = 0;
};

std::vector<Roll> rolls() {
    std::vector<Roll> all;
    for (const CastLegion& legion : kLegions) all.push_back({&legion});
    for (const GameData& member : cast()) {
        const auto found = std::ranges::find(all, legionOf(member), &Roll::legion);
        if (found == all.end()) continue;
        ++found->members;
        found->levels += member.BaseInfo.Level;
        found->fightValue += member.Formation.FV;
    }
    std::ranges::stable_sort(all, std::greater(), &Roll::fightValue);
    return all;
}

}  // namespace

const CastLegion* legionOf(const GameData& other) {
    // One more than there are legions: the last belong to none.
    const auto place = static_cast<std::size_t>(other.BaseInfo.PlayerId) % (std::size(kLegions) + 1);
    return place < std::size(kLegions) ? &kLegions[place] : nullptr;
}

Value legionRanking() {
    Value ranked = Value::list();
    for (const Roll& roll : rolls()) {
        ranked.push(Value::record({{"Rank", ranked.size() + 1},
                                   {"IconId", roll.legion->iconId},
                                   {"LegionName", roll.legion->name},
                                   {"Level", 1 + roll.levels / kLevelsOfMembers},
                                   {"MemberCount", roll.members},
                                   {"MaxMemberCount", kPlaces},
                                   {"FV", roll.fightValue}}));
    }
    return Value::record({{"RankList", ranked}});
}
