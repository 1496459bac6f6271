#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"
#include "tables/vip/VipSettings.h"

// Five packs, each of which can be bought once and is claimed afterwards.
namespace {

enum State { NotBought, Waiting, Taken };

struct Pack {
    int GoodsId = 0;
    int State = NotBought;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(Pack, (), (GoodsId, State, AwardList))

std::vector<Pack> packsOf(const Role& role) {
    return readAs<std::vector<Pack>>(role.game["VipInfo"]["NovicePack"]);
}

Pack* findPack(std::vector<Pack>& packs, int goodsId) {
    const auto found = std::ranges::find(packs, goodsId, &Pack::GoodsId);
    return found == packs.end() || goodsId == 0 ? nullptr : &*found;
}

void store(Role& role, const std::vector<Pack>& packs) {
    role.game.store("VipInfo.NovicePack", toValue(packs));
}

/// The settings say what there is; what was bought stays so.
void offer(Role& role) {
    std::vector<Pack> known = packsOf(role), packs;
    for (const Value& written : kVipBase["novicePack"]["goodsList"].items()) {
        const int goodsId = written["goodsId"].integer();
        const Pack* before = findPack(known, goodsId);
        packs.push_back({goodsId, before ? before->State : NotBought, readAwards(written["awardList"])});
    }
    store(role, packs);
}

const OnNewDay offered{offer};

const OnSale once{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    std::vector<Pack> packs = packsOf(role);
    if (const Pack* pack = findPack(packs, goods.id); pack && pack->State != NotBought)
        refusal = EErrorCode::OfferEnded;
}};

/// The first pack comes with a border for the player's head.
void giveHeadBorder(Role& role) {
    constexpr int kBorder = 4;
    std::vector<int>& owned = role.game.BaseInfo.HeadBorderInfo;
    if (std::ranges::count(owned, kBorder) == 0) owned.push_back(kBorder);
}

const OnPurchase packed{[](Role& role, Purchase& purchase) {
    std::vector<Pack> packs = packsOf(role);
    Pack* pack = findPack(packs, purchase.goods.id);
    if (!pack) return;
    pack->State = Waiting;
    store(role, packs);
    if (pack == &packs.front()) giveHeadBorder(role);
}};

Reply claim(const Request& request) {
    std::vector<Pack> packs = packsOf(request.role);
    Pack* pack = findPack(packs, request.body["GoodsId"].integer());
    if (!pack) return EErrorCode::NotOffered;
    if (pack->State != Waiting) return EErrorCode::OfferEnded;
    pack->State = Taken;
    giveAwards(request.role, pack->AwardList);
    store(request.role, packs);
    return Value::record({{"NovicePack", request.role.game["VipInfo"]["NovicePack"]}});
}

const RegisterServices<"VipInfo.NovicePack"> services{{MSG_ID::WS_ActivityAct_NovicePack_Req, claim}};

}  // namespace
