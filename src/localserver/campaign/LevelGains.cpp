/*
 * Books what campaign fights cost and bring, for fought and swept levels alike. Stamina goes in
 * two parts: payEntry takes the one for entering, and payWin the one for winning. payWin also
 * gives the awards itself, so callers only show the list it returns and mustn't give it again.
 */
#include "localserver/campaign/LevelGains.h"

#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/activity/doubleDrops.h"
#include "localserver/hero/Heroes.h"

namespace {

void growFighters(Role& role, const qyForceSetMode& gains) {
    // Each fighter gets the full amounts; they aren't shared out among the line-up.
    for (const auto& [slot, hero] : fighters(role.game)) {
        addHeroExp(role, hero->id(), gains.heroExp);
        ownedHero(role, hero->id())->HeroSubInfo.SkillPoint += gains.heroSP;
    }
}

std::vector<Award> rollDrops(const LevelChoice& level, Dice& dice) {
    std::vector<Award> fallen;
    const auto gains = g_ForceSetTable.getLevelAwardItems(level.LevelId, level.LevelType);
    for (const qyForceDrop& drop : gains.drops) {
        // The roll lies from 0 up to but not including 1, so a rate of 1 always drops and a rate
        // of 0 never does.
        if (std::uniform_real_distribution()(dice) >= drop.dropRate) continue;
        fallen.push_back({drop.awardType, drop.awardId, drop.awardCount});
    }
    if (gains.gold > 0) fallen.push_back({ECommonAwardType::Gold, 0, gains.gold});
    return fallen;
}

Deed winOf(ELevelType difficulty) {
    if (difficulty == ELevelType::Normal) return Deed::WinNormalLevel;
    return difficulty == ELevelType::Elite ? Deed::WinEliteLevel : Deed::WinNightmareLevel;
}

}  // namespace

const qyForceSetMode& gainsOf(const LevelChoice& level) {
    // The level must have a record in the table.
    return g_ForceSetTable.getRecord(level.LevelId)->mode(level.LevelType);
}

std::optional<EErrorCode> payEntry(Role& role, const LevelChoice& level, int times) {
    const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(level.LevelId, level.LevelType);
    // With 1 for entering and 5 for winning, three times over, 18 must be there, but only 3 are
    // taken now.
    if (const auto lack = lackOf(role, {{ECommonAwardType::Tili, 0, entry + win}}, times)) return lack;
    return payCosts(role, {{ECommonAwardType::Tili, 0, entry}}, times);
}

std::vector<Award> payWin(Role& role, const LevelChoice& level, Dice& dice, int fightsToday) {
    const qyForceSetMode& gains = gainsOf(level);
    levelProgress(role, level).FightCount += fightsToday;
    // Stamina may have been spent since the entry, so no more is taken than is left: with 5 due
    // and 3 left, 3 go, and the deed reports 3.
    const double stamina = std::min<double>(gains.winTili, role.game.Wealth[ECommonAwardType::Tili]);
    role.earn(ECommonAwardType::Tili, -stamina);
    reportDeed(role, Deed::SpendStamina, static_cast<int>(stamina));
    reportDeed(role, winOf(level.LevelType));
    addRoleExp(role, gains.roleExp);
    growFighters(role, gains);
    // The cast needs both enums to number their kinds alike.
    const auto type = static_cast<EActDoubleDropType>(level.LevelType);
    const auto awards = withDoubleDrops(role, type, rollDrops(level, dice));
    giveAwards(role, awards);
    return awards;
}
