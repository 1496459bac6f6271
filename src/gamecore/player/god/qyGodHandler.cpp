/*
 * Takes in the player's treasure record and answers from it what the treasures are worth and what
 * can be raised. updateGodInfo replaces g_GameData.GodInfo and sends the event; later questions
 * read the record from there. Ceilings and chances come from tables and shared rules. The checks
 * for raising combine such a ceiling with what the bag or the wallet holds.
 */
#include "gamecore/player/god/qyGodHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "engine/Label.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "protocol/god/GodRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/god/qyGodSkillUpgradeTable.h"
#include "tables/god/qyGodStarTable.h"

void qyGodHandler::updateGodInfo(const Value& godInfo, bool findNewGod) {
    if (!godInfo.isTable()) return;
    // Copied before the store replaces the record, or there would be nothing to compare the new
    // list with.
    const std::vector<int> before = g_GameData.GodInfo.GodList;
    // The first record of a session mustn't look like a win: without this, all its treasures would
    // count as new.
    const bool hadGods = g_GameData.GodInfo.Level > 0 || !before.empty();
    g_GameData.store("GodInfo", godInfo);
    if (findNewGod) {
        for (const int god : g_GameData.GodInfo.GodList) {
            // With 1 and 2 before and 1, 2 and 5 now, this becomes 5. If several are new, the last
            // in the list stays. Without a new one the old value remains.
            if (hadGods && !std::ranges::count(before, god)) getnewGodId = god;
        }
    }
    // Sent last, so that listeners find both the new record and getnewGodId in place.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_GodInfo);
}

bool qyGodHandler::isGodOpen(int godId) const {
    return std::ranges::count(g_GameData.GodInfo.GodList, godId);
}

int qyGodHandler::getSkillLevel(int skillId) const {
    const auto& skills = g_GameData.GodInfo.SkillList;
    const auto found = std::ranges::find(skills, skillId, &GodInfo::Skill::SkillId);
    // A skill that the record doesn't list has level 0, which the checks below take as not open.
    return found == skills.end() ? 0 : found->Level;
}

int qyGodHandler::getGodMaxLevel(bool capped) const {
    // The largest int in place of the player's level lifts the limit that this level sets.
    return godLevelCap(capped ? g_Self->getLevel() : std::numeric_limits<int>::max());
}
int qyGodHandler::getGodMaxStar() { return g_GodStarTable.highest(&qyGodStarRecord::id, 1); }
int qyGodHandler::getGodMaxSkillLevel() {
    return g_GodSkillUpgradeTable.highest(&qyGodSkillUpgradeRecord::skilllv, 1);
}

double qyGodHandler::getCurLevelAllExp(int level) { return godExpBelow(level); }
double qyGodHandler::getCurLevelMaxExp(int level) { return godExpOf(level); }
int qyGodHandler::getLevelByexp(double allExp) const { return godLevelAt(allExp, getGodMaxLevel()); }
double qyGodHandler::getGodPower(int level, int star) { return godPower(level, star); }

double qyGodHandler::getGodSkillUpSucRate(int skillLevel) {
    return g_GodSkillUpgradeTable.getOrEmpty(skillLevel).successrate;
}

std::string qyGodHandler::getGodSkillDesc(int skillId, int skillLevel) {
    constexpr double kPerLevel = 1.1;
    const auto* skill = g_GodSkillTable.getRecord(skillId);
    if (!skill) return "";
    // Each skill level adds a tenth to the power, compounded: a power of 1000 counts as 1210 at
    // skill level 2.
    const double power = g_GameData.GodInfo.Power * std::pow(kPerLevel, skillLevel);
    return formatText(skill->desc.text, skill->base1 + skill->powerFactor * power,
                      skill->base2 + skill->lvlFactor * skillLevel);
}

// --- What can be raised now -------------------------------------------------------------------------------

void qyGodHandler::setGodStarTexture(engine::Label& label, int star) { label.setNumber(star); }

void qyGodHandler::setGodTypeTexture(engine::Label& label, int godType) {
    constexpr int kOfType = 11470, kTypeNames = 23300;
    // The names stand in the string table one after another: type 2 is found at 23302.
    label.setText(formatText(kOfType, getStringTable(kTypeNames + godType)));
}

bool qyGodHandler::isGodCanLevelUp() const {
    const GodInfo& god = g_GameData.GodInfo;
    if (god.Level == 0 || god.Level >= getGodMaxLevel()) return false;
    double exp = 0;
    // All items are added up together: 3 worth 100 and 2 worth 500 give 1300.
    for (const auto* item : g_ItemTable.getGodLevelUpItems())
        exp += g_Self->kBagItemHandler->getItemCountByTemplateId(item->id) * item->virtualValue;
    return getCurLevelMaxExp(god.Level) <= exp;
}

bool qyGodHandler::isGodCanStarUp() const {
    const GodInfo& god = g_GameData.GodInfo;
    // The star must have a row of its own and a higher one above it before its costs are asked.
    return god.Level > 0 && g_GodStarTable.getRecord(god.Star) && god.Star < getGodMaxStar() &&
           g_Self->kWealthHandler->canPay(godStarCosts(god.Star));
}

bool qyGodHandler::isGodSkillCanUp(const GodInfo::Skill& skill) const {
    // The needed treasure level is looked up under the next skill level, the costs under the
    // present one. For a skill at 4 that is the need of 5 and the price of 4.
    return skill.Level > 0 && skill.Level < getGodMaxSkillLevel() &&
           g_GodSkillUpgradeTable.getSkillUpNeedLv(skill.Level + 1) <= g_GameData.GodInfo.Level &&
           canPaySkill(skill);
}

bool qyGodHandler::canPaySkill(const GodInfo::Skill& skill) const {
    return g_Self->kWealthHandler->canPay(godSkillCosts(skill.Level));
}

bool qyGodHandler::haveGodSkillCanUp() const {
    return std::ranges::any_of(g_GameData.GodInfo.SkillList,
                               [this](const GodInfo::Skill& skill) { return isGodSkillCanUp(skill); });
}
