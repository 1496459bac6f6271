/*
 * Moves the player along a chain of goods in which the next one to be had is `Ready`, those behind
 * it are `Ahead` and those gone are `Taken`. A free one is claimed by `takeFree` and a paid one
 * arrives through `bought`; both end in `take`, which adds the score, turns the chain round once
 * its first pair is gone and readies the next. The score in turn opens targets, which
 * `claimTarget` pays.
 */
#include "protocol/records/InfiniteGift.h"

#include "base/data/entryWith.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "protocol/activity/Messages.h"

// A chain of gifts, some for money, that are taken one after another. It never ends: what has been taken
// comes again behind all others.
namespace {

using enum InfiniteGift::GoodsState;

InfiniteGift::Goods* goodsIn(InfiniteGift& gift, InfiniteGift::GoodsState state) {
    return entryWith(gift.GoodsList, &InfiniteGift::Goods::State, state);
}

void addScore(InfiniteGift& gift, int score) {
    gift.TotalScore += score;
    for (InfiniteGift::ScoreTarget& target : gift.TargetList) {
        // Only targets not yet reached change, so one already taken stays so however far the score
        // grows.
        if (target.State == ClaimState::NotReached && target.Target <= gift.TotalScore)
            target.State = ClaimState::Waiting;
    }
}

/// The client shows the chain in pairs: both of a pair move on together.
void moveTakenPairToTheEnd(std::vector<InfiniteGift::Goods>& chain) {
    // Needs at least two goods, which `take` checks. From 1, 2, 3, 4 the chain becomes 3, 4, 1, 2,
    // and the last two are `Ahead` again.
    std::ranges::rotate(chain, chain.begin() + 2);
    for (auto goods = chain.end() - 2; goods != chain.end(); ++goods) goods->State = Ahead;
}

void makeNextReady(InfiniteGift& gift) {
    auto* next = goodsIn(gift, Ahead);
    // Does nothing while one is `Ready`, so calling it again never opens a second.
    if (next && !goodsIn(gift, Ready)) next->State = Ready;
}

void take(InfiniteGift& gift, InfiniteGift::Goods& goods) {
    ++gift.BuyCount;
    goods.State = Taken;
    // The score must be read before the pair is moved: the rotation puts other goods where `goods`
    // refers to.
    addScore(gift, goods.Score);
    auto& chain = gift.GoodsList;
    if (chain.size() > 1 && chain[0].State == Taken && chain[1].State == Taken) moveTakenPairToTheEnd(chain);
    makeNextReady(gift);
}

/// The chain goes on where the player was. What is new comes last.
void goOn(const Role&, InfiniteGift& gift, const Value& before) {
    const auto chain = readAs<InfiniteGift>(before).GoodsList;
    // Sorts by the place each `Index` had before; unknown ones all rank behind and keep the file's
    // order. With 3, 4, 1, 2 before and 1 to 5 in the file, the result is 3, 4, 1, 2, 5.
    std::ranges::stable_sort(gift.GoodsList, {}, [&](const InfiniteGift::Goods& goods) {
        return std::ranges::find(chain, goods.Index, &InfiniteGift::Goods::Index) - chain.begin();
    });
    makeNextReady(gift);
    // Adds nothing, but opens targets that the score already reaches, such as ones new in the
    // file.
    addScore(gift, 0);
}
const auto offered = whenOffered<InfiniteGift>(goOn);

Reply takeFree(const Request& request) {
    return changeActivity(request, [&](InfiniteGift& gift) -> std::optional<EErrorCode> {
        auto* goods = goodsIn(gift, Ready);
        if (!goods || goods->Index != request.body["Index"].integer() || !goods->isFree())
            return EErrorCode::IllegalRequest;
        // Awards go out before `take`, after which the pointer may show other goods.
        giveAwards(request.role, goods->AwardList);
        take(gift, *goods);
        return std::nullopt;
    });
}

Reply claimTarget(const Request& request) {
    return changeShownActivity(request, [&](InfiniteGift& gift) {
        const int index = request.body["Index"].integer();
        return claimRow(request.role, entryWith(gift.TargetList, &InfiniteGift::ScoreTarget::Index, index));
    });
}

const OnPurchase bought{[](Role& role, Purchase& purchase) {
    changeOrdered(role, InfiniteGift::kToldAs, purchase.orderedTm, [&](InfiniteGift& gift) {
        // Goods that aren't the `Ready` one leave the chain as it is. This step only moves the
        // chain and gives no awards itself.
        auto* goods = goodsIn(gift, Ready);
        if (goods && goods->GoodsId == purchase.goods.id) take(gift, *goods);
    });
}};

const RegisterActivity<InfiniteGift> services{
    {MSG_ID::WS_ActivityGm_InfiniteGiftAward_Req, takeFree},
    {MSG_ID::WS_ActivityGm_InfiniteGiftTarget_Req, claimTarget},
};

}  // namespace
