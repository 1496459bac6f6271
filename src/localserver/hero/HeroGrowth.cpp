#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "tables/bag/qyItemTable.h"

namespace {

Reply feed(Role& role, int heroId, int itemId, int count) {
    const HeroEntry* hero = role.game.HeroList.find(heroId);
    if (!hero) return EErrorCode::NotOwned;
    if (hero->HeroBaseInfo.Level >= role.level()) return EErrorCode::HeroLevelLimit;
    const qyItemRecord* item = g_ItemTable.getRecord(itemId);
    if (!item || !item->isMaterial(EMaterialType::HeroExpPill)) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Item, itemId, 1}}, count)) return *lack;
    const int risen = addHeroExp(role, heroId, count * item->virtualValue);
    recountLineUp(role.game);
    return Value::record({{"UpLevel", risen}});
}

Reply upgrade(const Request& request) {
    const Value& body = request.body;
    return feed(request.role, body["HeroTid"].integer(), body["ItemTid"].integer(), body["Count"].integer());
}

/// Feeds one item after the other, the weakest first, until the hero rises or nothing is left.
Reply fastUpgrade(const Request& request) {
    Role& role = request.role;
    Reply reply = EErrorCode::NotEnoughItems;
    for (const qyItemRecord* item : g_ItemTable.getHeroLevelUpItems()) {
        while (role.game.BagItemList.find(item->id)) {
            reply = feed(role, request.body["HeroTid"].integer(), item->id, 1);
            if (reply.refusal || reply.data["UpLevel"].integer() > 0) return reply;
        }
    }
    return reply;
}

const RegisterServices services{
    {MSG_ID::WS_Hero_Upgrade_Req, upgrade},
    {MSG_ID::WS_Hero_FastUpgrade_Req, fastUpgrade},
};

}  // namespace
