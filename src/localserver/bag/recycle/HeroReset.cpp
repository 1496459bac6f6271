/*
 * Sets a hero back to level 1 and returns what was spent on it as materials. materialsIn adds up
 * experience, qualities, training and skill books from the hero's present state, for the preview
 * and the real reset alike. That state has to be read before startAnew wipes it.
 */
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/hero/HeroService.h"
#include "protocol/bag/Messages.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Training.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

using Returns = std::vector<Award>;

// Drops zero counts, so callers can pass on whatever their division gives.
void add(Returns& returns, const Award& more) {
    if (more.awardCount > 0) addAward(returns, more);
}

/// In as few pills as hold it. The last level's bar shows full, though nobody has filled it.
void addExperience(Returns& returns, const HeroEntry::Base& hero) {
    double exp = hero.Level < g_HeroUpgradeTable.maxLevel() ? hero.Exp : 0;
    // Exp holds only the progress within the present level, so the needs of all levels below it
    // are added.
    for (int level = 1; level < hero.Level; ++level) exp += g_HeroUpgradeTable.getHeroUpgradeNeedExp(level);
    auto pills = g_ItemTable.getHeroLevelUpItems();
    // Largest first, each pill taking as much as it can: 2700 with pills of 1000, 500 and 100
    // gives 2, 1 and 2. A rest smaller than the smallest pill is lost.
    std::ranges::sort(pills, std::greater(), &qyItemRecord::virtualValue);
    for (const qyItemRecord* pill : pills) {
        // The check for a positive value also keeps the division from a zero.
        const int count = pill->virtualValue > 0 ? static_cast<int>(exp / pill->virtualValue) : 0;
        exp -= count * pill->virtualValue;
        add(returns, {ECommonAwardType::Item, pill->id, count});
    }
}

void addQualities(Returns& returns, const HeroEntry::Base& hero) {
    // Starts at the quality a new hero of this template has and climbs one step at a time, since
    // qualityCosts reads the price of the next step from the hero it is given.
    for (auto past = newHero(hero.TemplateId, 1).HeroBaseInfo; past.Quality < hero.Quality; ++past.Quality) {
        for (const Award& cost : qualityCosts(past)) add(returns, cost);
    }
}

/// As if all of it had been trained with materials.
void addTraining(Returns& returns, const HeroEntry& hero) {
    HeroEntry past = hero;
    std::map<EAttrType, double> counted;
    // Replays the training level by level, because caps and prices come from a Training built on
    // the level in past.
    for (past.WashInfo.Level = 1; past.WashInfo.Level <= hero.WashInfo.Level; ++past.WashInfo.Level) {
        const Training training(past);
        for (const AttributeValue& trained : hero.WashInfo.MAttr) {
            const double reached = std::min<double>(trained.value, training.cap(trained.type));
            // Only what this level added is priced. A value of 250 under caps of 100, 200 and 300
            // counts as 100, 100 and 50.
            const double gained = reached - std::exchange(counted[trained.type], reached);
            Award materials = training.price(TrainWith::Material);
            materials.awardCount *= static_cast<int>(gained / training.gain(TrainWith::Material));
            add(returns, materials);
        }
        // The present level hasn't been broken through yet, so its price is left out.
        if (past.WashInfo.Level < hero.WashInfo.Level) add(returns, training.breakThroughPrice());
    }
}

int pointsSpentOnSkills(const HeroEntry& hero) {
    int points = 0;
    for (const HeroEntry::Skill& skill : hero.SkillList) {
        const int curve = g_HeroSkillTable.getOrEmpty(skill.SkillId).upgradeId;
        // Level 1 costs no points, so the sum starts there.
        if (skill.Level > 1) points += g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(curve, 1, skill.Level);
    }
    return points;
}

Returns materialsIn(const HeroEntry& hero) {
    Returns returns;
    addExperience(returns, hero.HeroBaseInfo);
    addQualities(returns, hero.HeroBaseInfo);
    addTraining(returns, hero);
    // Whole books only; startAnew credits the remainder. At 10 points a book, 37 points give 3
    // books and 7 points.
    add(returns, {ECommonAwardType::Item, kSkillBook, pointsSpentOnSkills(hero) / pointsOfSkillBook()});
    return returns;
}

Reply preview(const Request&, HeroEntry& hero, const qyHeroRecord&) {
    Returns returns = materialsIn(hero);
    // Worn pieces are listed for show only; the reset itself moves the real ones, with their
    // growth, into the bag.
    for (const HeroEntry::Worn& worn : hero.EquipList)
        returns.push_back({ECommonAwardType::Item, worn.Equip.TemplateId, 1});
    return Value::record({{"AwardList", awardList(returns)}});
}

std::optional<EErrorCode> payResetItem(Role& role) {
    for (const ItemEntry& held : role.game.BagItemList) {
        if (g_ItemTable.getOrEmpty(held.TemplateId).isMaterial(EMaterialType::HeroReset))
            return payCosts(role, {{ECommonAwardType::Item, held.TemplateId, 1}});
    }
    return EErrorCode::NotEnoughItems;
}

/// Stars, awakening, looks and entourage stay, and the skill points that fill no book.
void startAnew(HeroEntry& hero) {
    const HeroEntry fresh = newHero(hero.id(), 1);
    // Has to come before SkillList is replaced, as the spent points are counted from it.
    hero.HeroSubInfo.SkillPoint += pointsSpentOnSkills(hero) % pointsOfSkillBook();
    hero.HeroBaseInfo.Level = 1;
    hero.HeroBaseInfo.Exp = 0;
    hero.HeroBaseInfo.Quality = fresh.HeroBaseInfo.Quality;
    hero.SkillList = fresh.SkillList;
    hero.WashInfo = fresh.WashInfo;
    hero.EquipList.clear();
}

Reply reset(const Request& request, HeroEntry& hero, const qyHeroRecord&) {
    if (hero.HeroBaseInfo.Level <= 1) return EErrorCode::HeroLevelTooLow;
    if (const auto lack = payResetItem(request.role)) return *lack;
    // The reset item is paid by now, and both the materials and the worn pieces must be handed
    // over before startAnew clears the hero.
    giveAwards(request.role, materialsIn(hero));
    for (const HeroEntry::Worn& worn : hero.EquipList) request.role.game.BagEquipList.put(worn.Equip);
    startAnew(hero);
    return Value::record();
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Hero_CalcReset_Req, forHero<preview>},
    {MSG_ID::WS_Hero_ConfirmReset_Req, forHero<reset>},
};

}  // namespace
