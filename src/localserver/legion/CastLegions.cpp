/*
 * Spreads the cast of the own server over a fixed list of legions. Membership isn't stored but
 * worked out from a player's number, so members and levels, which both build on legionOf, agree at
 * each call.
 */
#include "localserver/legion/CastLegions.h"

#include "localserver/Cast.h"
#include "localserver/Servers.h"

namespace {

/// Together its members have so many levels for each of the legion's own.
constexpr int kLevelsOfMembers = 80;

}  // namespace

// Built once and kept, so pointers to its entries stay valid and can tell legions apart.
const std::vector<CastLegion>& castLegions() {
    static const std::vector<CastLegion> legions = {
        {1, 1005, "桃园义军", "同心协力，匡扶汉室！", false, 1},
        {2, 1006, "虎豹骑", "天下骁锐，尽在此营。", false, 20},
        {3, 1007, "江东水师", "长江天险，舟师为王。", false, 10},
        {4, 1008, "西凉铁骑", "铁蹄所至，寸草不生！", true, 1},
        {5, 1017, "白马义从", "义之所至，生死相随。", false, 30},
        {6, 1025, "陷阵营", "冲锋之势，有死无生！", true, 40},
        {7, 1032, "卧龙书院", "运筹帷幄，决胜千里。", false, 1},
    };
    return legions;
}

const CastLegion* legionOf(const GameData& other) {
    if (serverOf(other) != kOwnServer) return nullptr;
    // One more than there are legions: the last belong to none.
    const auto place =
        static_cast<std::size_t>(ownNumber(other.BaseInfo.PlayerId)) % (castLegions().size() + 1);
    // With 7 legions the remainder runs from 0 to 7: number 17 gives 1, the second legion, and 15
    // gives 7, none.
    return place < castLegions().size() ? &castLegions()[place] : nullptr;
}

std::vector<const GameData*> membersOf(const CastLegion& legion) {
    std::vector<const GameData*> members;
    for (const GameData& other : cast()) {
        // Compares addresses, so the legion passed in has to be the entry of castLegions itself
        // and not a copy.
        if (legionOf(other) == &legion) members.push_back(&other);
    }
    return members;
}

int levelOf(const CastLegion& legion) {
    int levels = 0;
    for (const GameData* member : membersOf(legion)) levels += member->BaseInfo.Level;
    // 200 levels together make level 3, and a legion without members has level 1.
    return 1 + levels / kLevelsOfMembers;
}
