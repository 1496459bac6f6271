#include "gamecore/player/tech/qyTechHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/tech/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "tables/tech/qyTechTable.h"

namespace {

bool isFormation(const TechEntry& tech) {
    const auto* record = g_TechTable.getRecord(tech.TechId);
    return record && record->isFormation();
}

}  // namespace

void qyTechHandler::updateTechList(const Value& list) {
    if (!list.isTable()) return;
    const int scouts = qyWorldHandler::scoutLevel();
    g_GameData.store("TechList", list);
    if (qyWorldHandler::scoutLevel() > scouts) g_Self->kWorldHandler->needRefreshOpenDlg = true;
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
    const int level = getStudyedTechLevel(techId);
    return record && level <= lastTechStep(*record, level, g_Self->getLevel());
}

bool qyTechHandler::canUpgrade(int techId) const {
    return canUpgradeLevel(techId) &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Food,
                                                  techCost(techId, getStudyedTechLevel(techId)));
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

TechRun qyTechHandler::getTechMaxUpgradeCost(int techId, int level) const {
    const auto* record = g_TechTable.getRecord(techId);
    if (!record) return {};
    return techRun(*record, level, g_Self->getLevel(), g_GameData.Wealth[ECommonAwardType::Food]);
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
