#include "gamecore/player/tech/qyTechHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tables/tech/qyTechTable.h"
#include "tables/tech/qyTechUpgradeTable.h"

namespace {

bool isFormation(const TechEntry& tech) {
    const auto* record = g_TechTable.getRecord(tech.TechId);
    return record && record->isFormation();
}

bool canPayFood(int cost) { return g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Food, cost); }

/// The highest level from which the player's own level lets a tech rise.
int lastStep(const qyTechRecord& tech, int level) {
    const int player = g_Self->getLevel();
    if (player < tech.unlockLvl) return -1;
    if (tech.upInterval > 1) return std::min((player - tech.unlockLvl) / tech.upInterval, tech.maxLvl - 1);
    const bool playerIsDone = std::max(player, level) >= MAX_ROLE_LEVEL;
    return (playerIsDone ? tech.maxLvl : std::min(player, tech.maxLvl)) - 1;
}

}  // namespace

void qyTechHandler::updateTechList(const Value& list) {
    if (!list.isTable()) return;
    g_GameData.store("TechList", list);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Tech);
}

const TechEntry* qyTechHandler::getStudyedTech(int techId) const {
    const auto found = std::ranges::find(g_GameData.TechList, techId, &TechEntry::TechId);
    return found == g_GameData.TechList.end() ? nullptr : &*found;
}

int qyTechHandler::getStudyedTechLevel(int techId) const {
    const TechEntry* tech = getStudyedTech(techId);
    return tech ? tech->Level : 0;
}

std::vector<const TechEntry*> qyTechHandler::sortFormationList() const {
    std::vector<const TechEntry*> formations;
    for (const TechEntry& tech : g_GameData.TechList) {
        if (isFormation(tech)) formations.push_back(&tech);
    }
    std::ranges::sort(formations, {},
                      [](const TechEntry* tech) { return std::pair(-tech->Level, tech->TechId); });
    return formations;
}

// --- Raising them -----------------------------------------------------------------------------------------

bool qyTechHandler::canUpgradeLevel(int techId) const {
    const auto* record = g_TechTable.getRecord(techId);
    if (!record) return false;
    const TechEntry* tech = getStudyedTech(techId);
    return tech ? tech->Level <= lastStep(*record, tech->Level) : g_Self->getLevel() >= record->unlockLvl;
}

bool qyTechHandler::canUpgrade(int techId) const {
    const TechEntry* tech = getStudyedTech(techId);
    return canUpgradeLevel(techId) &&
           canPayFood(g_TechUpgradeTable.getTechUpgradeCost(techId, tech ? tech->Level : 1));
}

bool qyTechHandler::hasTechFormationCanUpgrade() const {
    int studied = 0;
    int raisable = 0;
    for (const TechEntry& tech : g_GameData.TechList) {
        if (!isFormation(tech)) continue;
        studied += tech.Level > 0;
        raisable += canUpgrade(tech.TechId);
    }
    return raisable > 0 && raisable == studied;
}

bool qyTechHandler::hasTechCanUpgrade() const {
    const bool formations = hasTechFormationCanUpgrade();
    return std::ranges::any_of(g_GameData.TechList, [&](const TechEntry& tech) {
        return isFormation(tech) ? formations : canUpgrade(tech.TechId);
    });
}

qyTechHandler::Run qyTechHandler::getTechMaxUpgradeCost(int techId, int level) const {
    const auto* record = g_TechTable.getRecord(techId);
    Run run;
    for (int step = level; record && step <= lastStep(*record, level); ++step) {
        const int price = run.price + g_TechUpgradeTable.getTechUpgradeCost(techId, step);
        if (!canPayFood(price)) break;
        run = {price, step + 1};
    }
    return run;
}

// --- Support slots ----------------------------------------------------------------------------------------

int qyTechHandler::getParterTechLevelByPos(EParterAttrType slot) const {
    const auto* record = g_TechTable.getParterTechRecord(slot);
    return record ? getStudyedTechLevel(record->id) : 0;
}

int qyTechHandler::getParterTechOpenLevel(EParterAttrType slot) const {
    const auto* record = g_TechTable.getParterTechRecord(slot);
    return record ? record->unlockLvl : 0;
}

bool qyTechHandler::parterEnableByPos(EParterAttrType slot) const {
    const auto* record = g_TechTable.getParterTechRecord(slot);
    return record && parterEnableByTechId(record->id);
}

bool qyTechHandler::parterEnableByTechId(int techId) const {
    return isVisible(techId) && g_TechTable.getUnlockLevel(techId) <= g_Self->getLevel();
}
