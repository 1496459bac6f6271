#include "protocol/records/InfiniteGift.h"

#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"

// A chain of gifts, some for money, that are taken one after another. It never ends: what has been taken
// comes again behind all others.
namespace {

using enum InfiniteGift::GoodsState;

constexpr std::string_view kKind = "InfiniteGift";

Value* readyIn(Value& gift) { return rowWith(gift.member("GoodsList"), "State", Ready); }

void addScore(Value& gift, int score) {
    const int total = gift["TotalScore"].integer() + score;
    gift.set("TotalScore", total);
    for (Value& target : gift.member("TargetList").changeItems()) {
        if (readAs<ClaimState>(target["State"]) == ClaimState::NotReached &&
            target["Target"].integer() <= total)
            target.set("State", ClaimState::Waiting);
    }
}

/// The client shows the chain in pairs: both of a pair move on together.
void moveTakenPairToTheEnd(Value::List& chain) {
    std::ranges::rotate(chain, chain.begin() + 2);
    for (auto goods = chain.end() - 2; goods != chain.end(); ++goods) goods->set("State", Ahead);
}

void take(Value& gift, Value& goods) {
    const int taken = gift["BuyCount"].integer() + 1;
    gift.set("BuyCount", taken);
    goods.set("State", Taken);
    addScore(gift, goods["Score"].integer());
    Value& chain = gift.member("GoodsList");
    if (taken % 2 == 0 && chain.size() > 1) moveTakenPairToTheEnd(chain.changeItems());
    if (Value* next = rowWith(chain, "State", Ahead)) next->set("State", Ready);
}

Reply takeFree(const Request& request) {
    return changeActivity(request, kKind, [&](Value& gift) -> std::optional<EErrorCode> {
        Value* goods = readyIn(gift);
        if (!goods || (*goods)["Index"] != request.body["Index"] || (*goods)["GoodsId"].truth())
            return EErrorCode::IllegalRequest;
        giveAwards(request.role, readAwards((*goods)["AwardList"]));
        take(gift, *goods);
        return std::nullopt;
    });
}

Reply claimTarget(const Request& request) {
    return changeActivity(request, kKind, [&](Value& gift) {
        return claimRow(request.role, rowWith(gift.member("TargetList"), "Index", request.body["Index"]));
    });
}

const OnPurchase bought{[](Role& role, Purchase& purchase) {
    changeOrdered(role, kKind, purchase.orderedTm, [&](Value& gift) {
        Value* goods = readyIn(gift);
        if (goods && (*goods)["GoodsId"].integer() == purchase.goods.id) take(gift, *goods);
    });
}};

const RegisterServices<"ActivityGm.InfiniteGift"> services{
    {MSG_ID::WS_ActivityGm_InfiniteGiftAward_Req, takeFree},
    {MSG_ID::WS_ActivityGm_InfiniteGiftTarget_Req, claimTarget},
};

}  // namespace
