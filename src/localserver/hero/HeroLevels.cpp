/*
 * Turns experience items into hero levels. Both services go through feed, which checks hero, item
 * and cap, pays only for the items that are of use, and answers with the levels gained. The fast
 * upgrade calls it once for each kind of item held and adds up the answers.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/bag/qyItemTable.h"

namespace {

/// Takes no more items than bring the hero to its cap.
Reply feed(Role& role, int heroId, int itemId, int count) {
    const HeroEntry* hero = role.game.HeroList.find(heroId);
    if (!hero) return EErrorCode::NotOwned;
    const qyItemRecord* item = g_ItemTable.getRecord(itemId);
    if (!item || !item->isMaterial(EMaterialType::HeroExpPill)) return EErrorCode::IllegalRequest;
    if (hero->HeroBaseInfo.Level >= heroLevelCap(role.level())) return EErrorCode::HeroLevelLimit;

    const Award one{ECommonAwardType::Item, itemId, 1};
    // The whole count must be owned, even if fewer items turn out to be enough.
    if (const auto lack = lackOf(role, {one}, count)) return *lack;
    // With 250 experience to the cap and 100 to an item, 2.5 rounds up to 3, so the last one may
    // be partly wasted. If count is 2, both are used.
    const double useful = std::ceil(expToCap(hero->HeroBaseInfo, role.level()) / item->virtualValue);
    const int used = static_cast<int>(std::clamp<double>(useful, 1, count));
    if (const auto lack = payCosts(role, {one}, used)) return *lack;
    const int levels = addHeroExp(role, heroId, used * item->virtualValue);
    reportDeed(role, Deed::RaiseHeroLevel, levels);
    return Value::record({{"UpLevel", levels}});
}

Reply upgrade(const Request& request) {
    const Value& body = request.body;
    return feed(request.role, body["HeroTid"].integer(), body["ItemTid"].integer(), body["Count"].integer());
}

/// Feeds the weakest items first, until the hero is at its cap or nothing is left.
Reply fastUpgrade(const Request& request) {
    Role& role = request.role;
    // Stays empty until an item has been fed, which tells "nothing to feed" apart from "fed, but
    // no level gained".
    std::optional<int> risen;
    for (const qyItemRecord* item : g_ItemTable.getHeroLevelUpItems()) {
        const ItemEntry* held = role.game.BagItemList.find(item->id);
        if (!held) continue;
        const Reply fed = feed(role, request.body["HeroTid"].integer(), item->id, held->Count);
        // Once something was fed, a later refusal, such as the cap being reached, no longer fails
        // the request.
        if (fed.refusal && !risen) return fed;
        risen = risen.value_or(0) + fed.data["UpLevel"].integer();
    }
    if (!risen) return EErrorCode::NotEnoughItems;
    return Value::record({{"UpLevel", *risen}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Hero_Upgrade_Req, upgrade},
    {MSG_ID::WS_Hero_FastUpgrade_Req, fastUpgrade},
};

}  // namespace
