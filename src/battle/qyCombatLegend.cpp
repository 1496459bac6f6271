/*
 * Charges a side's treasure, fires its big skill once full and works passive gifts into units that
 * enter. The constructor looks the treasure up by GodId and makes its skill object; without one,
 * legender_ stays null, nothing can be cast and no energy is added. getSkillValue turns the god's
 * data into numbers, which workOutGifts caches for execInitPassiveSkill. The God record is held by
 * reference and must outlive this object.
 */
#include "battle/qyCombatLegend.h"

#include "battle/Battle.h"
#include "platform/Log.h"
#include "tables/god/qyGodSkillTable.h"

namespace {

constexpr double kFull = 100;

}  // namespace

qyCombatLegend::qyCombatLegend(Battle& itsBattle, ForceType side, const BattleInfo::God& god)
    : battle(itsBattle), forceType(side), god_(god), treasure_(qyLegendSkillSystem::find(god.GodId)) {
    // Against players the stored energy is ignored and 70 taken, so three gains of 10 from
    // newRound fill it.
    if (god.GodId > 0) energy_ = battle.options.isPvP() ? 70 : std::clamp(god.Energy, 0.0, kFull);
    if (!treasure_) return;
    legender_ = treasure_->make();
    legender_->legend_ = this;
}

bool qyCombatLegend::isCanExec() const {
    return legender_ && energy_ >= kFull && battle.isInRounds() && !battle.isLegendActing() &&
           !battle.qte.isRunning() && !battle.leftPlayer.isAllDied() && !battle.rightPlayer.isAllDied();
}

bool qyCombatLegend::execBigSkill() {
    if (!isCanExec()) return false;
    // Emptied before the cast, so that energy gained during it counts towards the next.
    energy_ = 0;
    legender_->cast();
    return true;
}

bool qyCombatLegend::checkAutoExecBigSkill() { return battle.options.isPvP() && execBigSkill(); }

void qyCombatLegend::addEnergy(double amount) {
    if (!legender_) return;
    energy_ = std::min(energy_ + amount, kFull);
    battle.clock.stir();
}

void qyCombatLegend::newRound(int round) {
    if (round > 1) addEnergy(10);
}

qyCombatLegend::SkillValue qyCombatLegend::getSkillValue(int slot) const {
    for (const GodInfo::Skill& skill : god_.SkillList) {
        const qyGodSkillRecord* record =
            skill.Index == slot ? g_GodSkillTable.getRecord(skill.SkillId) : nullptr;
        if (!record) continue;
        // A Factor of 0 or less counts as 1. Power 1000 with Factor 10 gives 100, which two levels
        // raise to 121.
        double power = god_.Power / (god_.Factor > 0 ? god_.Factor : 1);
        // Multiplied out, since a library's powers may differ between machines.
        for (int level = 0; level < std::min(skill.Level, 1000); ++level) power *= 1.1;
        return {record->base1 + record->powerFactor * power, record->base2 + skill.Level * record->lvlFactor,
                record};
    }
    // Callers tell this case by the null record.
    platform::logWarning("invalid legendSkillIndex {}", slot);
    return {};
}

void qyCombatLegend::execInitPassiveSkill(qyHero& hero) {
    if (!legender_) return;
    if (!gifts_) workOutGifts();
    const bool isAlly = hero.forceType == forceType;
    for (const Gift& gift : *gifts_) {
        // Foes get the amount negated: a gift of 50 is passed to them as -50.
        if (gift.isForAllies == isAlly) gift.change(hero, isAlly ? gift.amount : -gift.amount);
    }
}

void qyCombatLegend::workOutGifts() {
    gifts_.emplace().reserve(treasure_->gifts.size());
    for (const GodInfo::Skill& skill : god_.SkillList) {
        const auto isOfIt = [&](const LegendGift& gift) { return gift.slot == skill.Index; };
        if (skill.Level <= 0 || std::ranges::none_of(treasure_->gifts, isOfIt)) continue;
        const SkillValue value = getSkillValue(skill.Index);
        if (!value.record) continue;
        for (const LegendGift& gift : treasure_->gifts) {
            if (!isOfIt(gift)) continue;
            // One slot may feed several gifts; a percent of 2.5 is handed on as 25.
            const double amount = gift.by == LegendGift::Points ? value.points : value.percent * 10;
            gifts_->push_back({gift.change, amount, gift.whom == LegendGift::Allies});
        }
    }
}

std::vector<std::string> qyCombatLegend::popPassiveBubble() const {
    std::vector<std::string> names;
    for (const GodInfo::Skill& skill : god_.SkillList) {
        if (!legender_ || skill.Level <= 0 || skill.Index <= 1) continue;
        if (const auto* record = getSkillValue(skill.Index).record) names.push_back(record->name);
    }
    return names;
}
