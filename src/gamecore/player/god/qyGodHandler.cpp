#include "gamecore/player/god/qyGodHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "engine/Label.h"
#include "gamecore/GameData.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "tables/bag/qyItemTable.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/god/qyGodSkillUpgradeTable.h"
#include "tables/god/qyGodStarTable.h"
#include "tables/god/qyGodUpgradeTable.h"

namespace {

int countOf(const qyItemRecord* item) {
    return item ? static_cast<int>(
                      g_Self->kWealthHandler->getOwnedCount({ECommonAwardType::Item, item->id, 0}))
                : 0;
}

/// Whether there is so much of the weakest of these materials, and so much gold.
bool canPay(const qyItemTable::List& materials, int count, double gold) {
    return countOf(materials.empty() ? nullptr : materials.front()) >= count &&
           g_GameData.Wealth[ECommonAwardType::Gold] >= gold;
}

}  // namespace

void qyGodHandler::updateGodInfo(const Value& godInfo, bool findNewGod) {
    if (!godInfo.isTable()) return;
    const std::vector<int> before = g_GameData.GodInfo.GodList;
    const bool hadGods = g_GameData.GodInfo.Level > 0 || !before.empty();
    g_GameData.store("GodInfo", godInfo);
    if (findNewGod) {
        getnewGodId = 0;
        for (const int god : g_GameData.GodInfo.GodList) {
            if (hadGods && !std::ranges::count(before, god)) getnewGodId = god;
        }
    }
    g_Self->kFormation->godId = g_GameData.GodInfo.GodId;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_GodInfo);
}

bool qyGodHandler::isGodOpen(int godId) const {
    return std::ranges::count(g_GameData.GodInfo.GodList, godId);
}

int qyGodHandler::getSkillLevel(int skillId) const {
    const auto& skills = g_GameData.GodInfo.SkillList;
    const auto found = std::ranges::find(skills, skillId, &GodInfo::Skill::SkillId);
    return found == skills.end() ? 0 : found->Level;
}

int qyGodHandler::getGodMaxLevel(bool capped) const {
    const int most = g_GodUpgradeTable.highest(&qyGodUpgradeRecord::id, 1);
    return capped ? std::min(most, g_Self->getLevel()) : most;
}
int qyGodHandler::getGodMaxStar() { return g_GodStarTable.highest(&qyGodStarRecord::id, 1); }
int qyGodHandler::getGodMaxSkillLevel() {
    return g_GodSkillUpgradeTable.highest(&qyGodSkillUpgradeRecord::skilllv, 1);
}

double qyGodHandler::getCurLevelAllExp(int level) {
    double exp = 0;
    for (int below = 1; below < level; ++below) exp += getCurLevelMaxExp(below);
    return exp;
}

double qyGodHandler::getCurLevelMaxExp(int level) {
    return static_cast<double>(g_GodUpgradeTable.getOrEmpty(level).exp);
}

int qyGodHandler::getLevelByexp(double allExp) const {
    const int cap = getGodMaxLevel();
    double filled = 0;
    for (int level = 1; level < cap; ++level) {
        filled += getCurLevelMaxExp(level);
        if (allExp <= filled) return level;
    }
    return cap;
}

double qyGodHandler::getGodPower(int level, int star) {
    const auto* levelRecord = g_GodUpgradeTable.getRecord(level);
    const auto* starRecord = g_GodStarTable.getRecord(star);
    return (levelRecord ? levelRecord->power : 1) * (starRecord ? starRecord->power : 1);
}

double qyGodHandler::getGodSkillUpSucRate(int skillLevel) {
    return g_GodSkillUpgradeTable.getOrEmpty(skillLevel).successrate;
}

std::string qyGodHandler::getGodSkillDesc(int skillId, int skillLevel) {
    constexpr double kPerLevel = 1.1;
    const auto* skill = g_GodSkillTable.getRecord(skillId);
    if (!skill) return "";
    const double power = g_GameData.GodInfo.Power * std::pow(kPerLevel, skillLevel);
    return formatText(skill->desc.text, skill->base1 + skill->powerFactor * power,
                      skill->base2 + skill->lvlFactor * skillLevel);
}

// --- What can be raised now -------------------------------------------------------------------------------

void qyGodHandler::setGodStarTexture(engine::Label& label, int star) { label.setNumber(star); }

void qyGodHandler::setGodTypeTexture(engine::Label& label, int godType) {
    label.setText(formatText(getStringTable(11470), godType));
}

bool qyGodHandler::isGodCanLevelUp() const {
    const GodInfo& god = g_GameData.GodInfo;
    if (god.Level == 0 || god.Level >= getGodMaxLevel()) return false;
    double exp = 0;
    for (const auto* item : g_ItemTable.getGodLevelUpItems()) exp += countOf(item) * item->virtualValue;
    return getCurLevelMaxExp(god.Level) <= exp;
}

bool qyGodHandler::isGodCanStarUp() const {
    const GodInfo& god = g_GameData.GodInfo;
    const auto* next = g_GodStarTable.getRecord(god.Star);
    return god.Level > 0 && next && god.Star < getGodMaxStar() &&
           canPay(g_ItemTable.getGodStarUpItems(), next->costitemCount, next->costgold);
}

bool qyGodHandler::isGodSkillCanUp(const GodInfo::Skill& skill) const {
    return skill.Level > 0 && skill.Level < getGodMaxSkillLevel() &&
           g_GodSkillUpgradeTable.getSkillUpNeedLv(skill.Level + 1) <= g_GameData.GodInfo.Level &&
           canPaySkill(skill);
}

bool qyGodHandler::canPaySkill(const GodInfo::Skill& skill) const {
    const auto& next = g_GodSkillUpgradeTable.getOrEmpty(skill.Level);
    return canPay(g_ItemTable.getGodSkillUpItems(), next.costitemCount, next.costgold);
}

bool qyGodHandler::haveGodSkillCanUp() const {
    return std::ranges::any_of(g_GameData.GodInfo.SkillList,
                               [this](const GodInfo::Skill& skill) { return isGodSkillCanUp(skill); });
}
