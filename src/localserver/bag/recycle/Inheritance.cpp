/*
 * Exchanges growth between two heroes or two pieces of equipment for diamonds. Each service finds
 * both sides, checks that they match, takes payment and only then calls exchangeGrowth. For
 * equipment, gold and refining that are left over go back to the player.
 */
#include "protocol/bag/recycle/Inheritance.h"

#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/bag/Equipment.h"
#include "localserver/hero/Heroes.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/hero/Training.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"

namespace {

/// What finds no room in the other piece comes back as the smallest stones.
void returnRefining(Role& role, double exp) {
    const auto stones = g_ItemTable.getEquipLevelUpItems();
    if (stones.empty()) return;
    const auto* smallest = std::ranges::min(stones, {}, &qyItemRecord::virtualValue);
    // The count is rounded down: 250 left with stones of 100 gives 2, and the other 50 are lost.
    const Award left{ECommonAwardType::Item, smallest->id, static_cast<int>(exp / smallest->virtualValue)};
    if (left.awardCount > 0) giveAwards(role, {left});
}

std::optional<EErrorCode> payForInheritance(Role& role) {
    // The level is checked before payment, so a locked player loses no diamonds.
    if (role.level() < inheritanceLevel()) return EErrorCode::LevelLocked;
    return payCosts(role, {{ECommonAwardType::Diamond, 0, inheritanceCost(role.game.BaseInfo.VipLevel)}});
}

Reply passOnHero(const Request& request) {
    HeroEntry* giver = ownedHero(request.role, request.body["SrcHero"].integer());
    HeroEntry* taker = ownedHero(request.role, request.body["DstHero"].integer());
    if (!giver || !taker) return EErrorCode::NotOwned;
    // Comparing the pointers catches a request that names the same hero twice. Both heroes need
    // equal aptitude.
    if (giver == taker || aptitudeOf(giver->HeroBaseInfo) != aptitudeOf(taker->HeroBaseInfo))
        return EErrorCode::IllegalRequest;
    if (const auto lack = payForInheritance(request.role)) return *lack;
    exchangeGrowth(*giver, *taker);
    return Value::record();
}

Reply passOnEquipment(const Request& request) {
    // Either side may be worn or in the bag, as pieceAt searches both.
    EquipEntry* giver = pieceAt(request.role, readAs<EquipSlot>(request.body["SrcSlot"]));
    EquipEntry* taker = pieceAt(request.role, readAs<EquipSlot>(request.body["DstSlot"]));
    if (!giver || !taker) return EErrorCode::NotOwned;
    // A fate piece pairs only with another fate piece, an ordinary one only with an ordinary one.
    if (giver == taker ||
        g_FateTable.isFateEquip(giver->TemplateId) != g_FateTable.isFateEquip(taker->TemplateId))
        return EErrorCode::IllegalRequest;
    if (const auto lack = payForInheritance(request.role)) return *lack;
    // The player's level goes in as well, and whatever the exchange can't place comes out in left.
    const GrowthLeft left = exchangeGrowth(*giver, *taker, request.role.level());
    request.role.earn(ECommonAwardType::Gold, left.gold);
    returnRefining(request.role, left.refining);
    return Value::record();
}

const RegisterServices<EFuncType::Smelt> services{
    {MSG_ID::WS_Hero_Chuangong_Req, passOnHero},
    {MSG_ID::WS_Equip_Chuangong_Req, passOnEquipment},
};

}  // namespace
