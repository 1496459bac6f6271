/*
 * Tells which functions of the game are still locked and which one to announce. The answers come
 * from the unlock table, checked against the player's state: isLockNoTip asks isOpen and is the
 * base of the other lock questions, while getNextFunction and getCurNewFunction go through the
 * table in its order, so the first fitting record wins even if a later one needs a lower level.
 */
#include "gamecore/player/city/qyFunHelper.h"

#include "gamecore/GameData.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "protocol/city/isOpen.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/city/qyFunctionUnlockTable.h"

namespace qyFunHelper {

bool isLockNoTip(EFuncType function) { return !isOpen(g_GameData, function); }

std::string lockOf(EFuncType function) {
    return isLockNoTip(function) ? g_FunctionUnlockTable.getOrEmpty(function).unlockDesc.text : "";
}

bool isBuildingLockNoTip(EBuildingType building) {
    const Building* found = findBuilding(building);
    // Buildings that are unknown or have no function count as unlocked.
    return found && found->function && isLockNoTip(*found->function);
}

const qyFunctionUnlockRecord* lockBehindLink(std::string_view link) {
    const auto& records = g_FunctionUnlockTable.records();
    const auto leadsTo = [&](std::string_view place) {
        return std::ranges::find(records, place, [](const auto& record) { return record.linkUrl; });
    };
    auto found = link.empty() ? records.end() : leadsTo(link);
    // A second try with the part before the first underscore, so shop_2 is looked up as shop; a
    // link without one is searched again whole.
    if (found == records.end()) found = leadsTo(link.substr(0, link.find('_')));
    // An empty link can match a record that has none, which the check for an empty linkUrl rules
    // out.
    return found != records.end() && !found->linkUrl.empty() && isLockNoTip(found->id) ? &*found : nullptr;
}

const qyFunctionUnlockRecord* getNextFunction() {
    const auto& records = g_FunctionUnlockTable.records();
    const auto found = std::ranges::find_if(records, [](const auto& record) {
        return record.isAnnounced() && record.requireLevel > g_Self->getLevel();
    });
    return found == records.end() ? nullptr : &*found;
}

const qyFunctionUnlockRecord* getCurNewFunction(bool levelUp, const std::optional<FoughtLevel>& fought) {
    const auto chapters = static_cast<int>(g_GameData.ForceSection.size());
    for (const auto& record : g_FunctionUnlockTable.records()) {
        if (levelUp && record.requireLevel > 0 && record.requireLevel == g_Self->getLevel()) {
            if (record.isAnnounced()) return &record;
            continue;
        }
        const ELevelType difficulty = gateOf(record.id);
        if (record.requireForce <= 0 || !fought || fought->levelType != difficulty ||
            !g_Self->isFirstPassForce() ||
            !g_Self->kWarPathHandler->isBossLevelPass(difficulty, record.requireForce))
            continue;
        const bool byThisLevel = fought->levelId == g_ForceSetTable.getLastLevelId(record.requireForce);
        if (difficulty == ELevelType::Elite) {
            if (byThisLevel) return &record;
        } else if (record.requireForce >= chapters) {
            // Outside Elite, records for chapters below the number of told ones are passed over,
            // and the first at or above it ends the search: with 5 chapters told, a record for
            // chapter 3 is skipped and one for chapter 5 decides.
            return byThisLevel ? &record : nullptr;
        }
    }
    return nullptr;
}

}  // namespace qyFunHelper
