#include "localserver/hero/Recount.h"

#include "localserver/hero/Heroes.h"
#include "protocol/hero/OwnGains.h"

namespace {

void recount(const HeroEntry& hero, Role& role) {
    auto shares = partnersShares(hero, role.game);
    AttributeGains gains = ownGains(hero, role.game);
    HeroStrength::run(role, hero, gains);
    auto attributes = attributesOf(hero.HeroBaseInfo, gains);
    const bool isAsCounted = shares == hero.PartnerInfo.PartnerAttr && attributes == hero.HeroAttr &&
                             fightValueOf(hero) == hero.HeroBaseInfo.FV;
    if (isAsCounted) return;  // most are, and what isn't touched needn't be copied and saved
    HeroEntry& counted = *ownedHero(role, hero.id());
    counted.PartnerInfo.PartnerAttr = std::move(shares);
    counted.HeroAttr = std::move(attributes);
    counted.HeroBaseInfo.FV = fightValueOf(counted);
}

}  // namespace

const Note<double> kGreatestStrength{"GreatestStrength"};

bool mayStrengthen(const ChangedParts& changes) {
    // What lies in the bag, too, helps nobody before somebody wears it.
    constexpr std::string_view kNoSource[] = {"Wealth",       "VipInfo",       "TargetTask",  "BagItemList",
                                              "HeroFragList", "EquipFragList", "BagEquipList"};
    const auto isSource = [&](std::string_view part) { return std::ranges::count(kNoSource, part) == 0; };
    return changes.notebook || std::ranges::any_of(changes.game, isSource);
}

void recountHeroes(Role& role) {
    // Those who serve come first: their masters live on their fight value.
    for (const bool serves : {true, false}) {
        for (const HeroEntry& hero : role.game.HeroList) {
            if ((hero.PartnerInfo.MasterTid != 0) == serves) recount(hero, role);
        }
    }
    recountLineUp(role.game);
    if (role.game.Formation.FV > kGreatestStrength.of(std::as_const(role)))
        kGreatestStrength.of(role) = role.game.Formation.FV;
}
