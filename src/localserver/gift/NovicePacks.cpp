/*
 * Keeps packs in VipInfo.NovicePack that go from NotReached to Waiting when paid and to Taken when
 * claimed. The list is rebuilt from the settings each new day, and the states are carried over by
 * goods id. Buying a pack gives none of its awards yet; claim does that. The functions work on a
 * copy from packsOf, so a change needs store.
 */
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/VipSettings.h"

// Five packs, each of which can be bought once and is claimed afterwards.
namespace {

std::vector<NovicePack> packsOf(const Role& role) {
    return readAs<std::vector<NovicePack>>(role.game["VipInfo"]["NovicePack"]);
}

// The pointer leads into the given vector and is good only while that vector lives and isn't
// resized. Id 0 finds nothing, even if an entry has it.
NovicePack* findPack(std::vector<NovicePack>& packs, int goodsId) {
    const auto found = std::ranges::find(packs, goodsId, &NovicePack::GoodsId);
    return found == packs.end() || goodsId == 0 ? nullptr : &*found;
}

void store(Role& role, const std::vector<NovicePack>& packs) {
    role.game.store("VipInfo.NovicePack", toValue(packs));
}

/// The settings say what there is; what was bought stays so.
void offer(Role& role) {
    std::vector<NovicePack> known = packsOf(role), packs;
    for (const auto& pack : kVipBase.novicePack.goodsList) {
        const NovicePack* before = findPack(known, pack.goodsId);
        // A pack that is new in the settings starts as NotReached. The awards come from the
        // settings each time, so a pack still waiting follows a change made there.
        packs.push_back({pack.goodsId, before ? before->State : ClaimState::NotReached, pack.awardList});
    }
    store(role, packs);
}

const OnNewDay offered{offer};

const OnSale once{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    std::vector<NovicePack> packs = packsOf(role);
    if (const NovicePack* pack = findPack(packs, goods.id); pack && pack->State != ClaimState::NotReached)
        refusal = EErrorCode::OfferEnded;
}};

/// The first pack comes with a border for the player's head.
void giveHeadBorder(Role& role) {
    constexpr int kBorder = 4;
    std::vector<int>& owned = role.game.BaseInfo.HeadBorderInfo;
    // The list is changed in place, and the count keeps the border from being entered twice.
    if (std::ranges::count(owned, kBorder) == 0) owned.push_back(kBorder);
}

const OnPurchase packed{[](Role& role, Purchase& purchase) {
    std::vector<NovicePack> packs = packsOf(role);
    NovicePack* pack = findPack(packs, purchase.goods.id);
    if (!pack) return;
    pack->State = ClaimState::Waiting;
    store(role, packs);
    // Compares addresses, so the first pack is the one that stands first in the stored list. This
    // works because pack still points into the local copy.
    if (pack == &packs.front()) giveHeadBorder(role);
}};

Reply claim(const Request& request) {
    std::vector<NovicePack> packs = packsOf(request.role);
    NovicePack* pack = findPack(packs, request.body["GoodsId"].integer());
    if (!pack) return EErrorCode::NotOffered;
    // Stops both a pack that wasn't bought and one that was already claimed.
    if (pack->State != ClaimState::Waiting) return EErrorCode::OfferEnded;
    pack->State = ClaimState::Taken;
    giveAwards(request.role, pack->AwardList);
    store(request.role, packs);
    return Value::record({{"NovicePack", request.role.game["VipInfo"]["NovicePack"]}});
}

const RegisterServices<"VipInfo.NovicePack"> services{{MSG_ID::WS_ActivityAct_NovicePack_Req, claim}};

}  // namespace
