/*
 * Shows a winding chain of gifts and a bar for the score they bring. refresh() copies the server's
 * state into gift_ and draws everything from it; take() claims the current gift or starts its
 * payment. When news comes in, moveOn() compares it with the old gift_: if a gift was taken,
 * tokens may fly and the strip may scroll first, and only then does refresh() take over the new
 * state. Until that happens gift_ must stay the old one, as the animation finds its cells through
 * it.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "engine/Action.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/childrenOf.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/InfiniteGift.h"
#include "protocol/records/VipInfo.h"

namespace {

using Goods = InfiniteGift::Goods;
using enum InfiniteGift::GoodsState;

enum Text { Bonus = 11098, TakeEarlierFirst = 14088, AboutScore = 14089, TimeLeft = 14090 };

/// Three of the columns can be seen; the chain scrolls on by one when both gifts of a column are taken.
constexpr int kCells = 10, kInColumn = 2;
constexpr float kColumnWidth = 312, kPointsPerSecond = 600;
// 312 / 600 makes 0.52 seconds for a column and 1.56 for the tokens' flight.
constexpr double kScroll = kColumnWidth / kPointsPerSecond, kFlight = 3 * kScroll;
constexpr int kTokens = 10;
// Keeps the bar short of its end, even when the score has passed the target.
constexpr double kFullestUnfinished = 99.9;

std::optional<InfiniteGift> toldGift() { return g_Self->kGmActivityHandler->getInfiniteGiftInfo(); }

// Cells count from 0 here but from 1 in the layout, so cell 0 is "goods1".
std::string cellName(int cell) { return fmt::format("goods{}", cell + 1); }

Vec2 middleOf(const Node& node) {
    return node.toWorld({node.contentSize().width / 2, node.contentSize().height / 2});
}

/// A chain of gifts, free or for money, to be taken one after another.
class qyGmInfiniteGiftWnd : public qyBaseWnd {
public:
    qyGmInfiniteGiftWnd() : qyBaseWnd("activity/infinite_gift") {}

    void refresh() {
        // An answer is held while the chain moves on. Drawing now would show its outcome early;
        // the refresh() given to applyHeldAnswerAfter() catches up.
        if (isHoldingAnswer(*this)) return;
        const auto told = toldGift();
        if (!told) return hide();
        gift_ = *told;
        showTime();
        showChain();
        refreshTarget();
    }

private:
    void build() override {
        // The resting place has to be taken before the first scroll, as showChain() places the
        // strip by it each time.
        start_ = part("strip").position();
        part("view").setClipsChildren(true);
        part("blocker").setTouchBarrier(true);
        onTap("btnScore", [] { g_Bubble.bubbleInfo(AboutScore); });
        on(qyGameEvent::Event_GmActivity_Ack, [this] { moveOn(); });
        on(qyGameEvent::Event_InfiniteGiftTarget_Ack, [this] { refreshTarget(); });
    }

    void onSecond() override { showTime(); }

    void showTime() {
        setText("lbTime", gmTimeText(gift_.GmBaseInfo, [](double left) {
                    return formatText(TimeLeft, qyUtil::TimeMainBtn(left));
                }));
    }

    // --- the chain

    /// It winds: odd columns run down, even ones up. Where it begins with an even one, the first column stays
    /// empty to the left of what can be seen.
    void showChain() {
        const auto& chain = gift_.GoodsList;
        // Two gifts make a column, so the pattern repeats after four: a chain from index 5 has 5 %
        // 4 = 1 and begins odd, one from 7 has 3 and begins even. An empty chain keeps the last
        // answer.
        if (!chain.empty()) beginsWithOdd_ = chain.front().ClientIndex % (2 * kInColumn) == 1;
        const int skipped = beginsWithOdd_ ? 0 : kInColumn;
        for (int cell = 0; cell < kCells; ++cell) {
            // After an even beginning cells 0 and 1 get places -2 and -1 and stay hidden, and the
            // first gift lands in cell 2.
            const int place = cell - skipped;
            const bool isThere = place >= 0 && place < std::ssize(chain);
            showCell(cell, isThere ? &chain[static_cast<std::size_t>(place)] : nullptr);
        }
        // A scroll still under way would carry the strip off the position set next.
        part("strip").stopActions();
        part("strip").setPosition(start_ - Vec2{beginsWithOdd_ ? 0 : kColumnWidth, 0});
        setShown("link1", beginsWithOdd_);
    }

    void showCell(int place, const Goods* goods) {
        Parts cell(part(cellName(place)));
        cell.root().setVisible(goods != nullptr);
        if (!goods) return;
        // Null when there is no current gift; then none counts as current, passed or secret. The
        // comparison below is by address, so goods must point into gift_.GoodsList as well.
        const Goods* current = gift_.getCurGood();
        const bool isCurrent = goods == current;
        const bool isPassed = current && goods->ClientIndex < current->ClientIndex;
        // Only a paid gift further on hides what it is; a free one can be seen from the start.
        const bool isSecret = current && !goods->isFree() && goods->ClientIndex > current->ClientIndex;
        cell.setShown("selection", isCurrent);
        cell.setShown("spLock", !isCurrent && goods->State != Taken);
        cell.root().setGrey(isPassed);
        cell.setShown("free", goods->isFree());
        cell.setShown("paid", !goods->isFree() && !isSecret);
        cell.setShown("question", isSecret);
        if (goods->isFree())
            showFree(cell, *goods, isPassed, isCurrent);
        else
            showPaid(cell, goods->GoodsId);
        // A copy, because refresh() replaces gift_ and with it the list that goods points into.
        // take() checks the copy against the chain as it then stands.
        const auto tap = [this, picked = *goods] { take(picked); };
        cell.whole<Button>().onTap(tap);
        // Icons lie over the button, so those of the current gift pass the same tap on.
        for (qyItem* icon : childrenOf<qyItem>(cell.part("awards")))
            icon->onTap(isCurrent ? tap : std::function<void()>());
    }

    static void showFree(Parts& cell, const Goods& goods, bool isPassed, bool isCurrent) {
        cell.setShown("claim", isCurrent);
        cell.setText("lbState", isPassed ? "" : getStringTable(isCurrent ? texts::Claim : texts::Free));
        showAwards(cell.part("awards"), goods.AwardList);
        for (qyItem* icon : childrenOf<qyItem>(cell.part("awards")))
            showClaim(*icon, claimState(false, isPassed));
        cell.setShown("score", goods.Score > 0);
        cell.setText("lbScore", fmt::format("+{}", goods.Score));
        cell.onTap("btnAbout", [] { g_Bubble.bubbleInfo(AboutScore); });
    }

    static void showPaid(Parts& cell, int goodsId) {
        const auto shop = told(&VipInfo::VipShop);
        const auto goods = std::ranges::find(shop, goodsId, &VipGoods::GoodsId);
        if (goods == shop.end()) return;
        // A first purchase takes precedence: the "hot" mark shows only on goods bought before.
        const bool isFirst = goods->BuyState == 0;
        cell.setShown("firstTime", isFirst);
        cell.setShown("hot", !isFirst && goods->IsHot == 1);
        cell.setShown("lbCurrency", g_Login->pay_channel != EPayChannelType::one_store);
        cell.setText("lbPrice", numberText(goods->Price));
        cell.setDigits("dgDiamond", goods->Diamond);
        cell.setPicture("spIcon", "image/vip/" + goods->Icon);
        cell.setText("lbBonus",
                     goods->GoodsType == EVipGoodsType::Common ? formatText(Bonus, goods->bonus()) : "");
    }

    void take(const Goods& goods) const {
        if (goods.State == Taken || isHoldingAnswer(*this)) return;
        // The store would still take the money.
        if (gmStageOf(gift_.GmBaseInfo) == GmStage::Over) return g_Bubble.bubbleInfo(texts::EventIsOver);
        const Goods* current = gift_.getCurGood();
        // Compared by ClientIndex, not by address, since the tapped gift is a copy.
        if (!current || current->ClientIndex != goods.ClientIndex)
            return g_Bubble.bubbleInfo(TakeEarlierFirst);
        if (goods.isFree())
            ask::WS_ActivityGm_InfiniteGiftAward_Req(gift_.ActId, goods.Index);
        else
            qyChannelUtil_Pay::onPay(goods.GoodsId);
    }

    /// The server has told of the activities: when a gift was taken since, by whatever way, the chain moves
    /// on before the player sees what it brought.
    void moveOn() {
        const auto now = toldGift();
        // Still the old state: the gift that was current before the news is the one that has been
        // taken.
        const Goods* taken = gift_.getCurGood();
        if (!isShow() || isHoldingAnswer(*this)) return;
        // Only a higher BuyCount within the same activity means that a gift was taken. Anything
        // else has nothing to animate and is drawn at once.
        if (!taken || !now || now->ActId != gift_.ActId || now->BuyCount <= gift_.BuyCount) return refresh();
        // The second gift of a column has an even index: taking 4 scrolls the strip, taking 3
        // leaves it where it is.
        const bool endsColumn = taken->ClientIndex % kInColumn == 0;
        const bool bringsScore = taken->isFree() && taken->Score > 0;
        // With all targets taken there is no score left to fill, so no tokens fly. hasPart()
        // covers a gift that lies beyond the ten cells.
        if (bringsScore && !now->getLastCurTarget().areAllTaken && hasPart(cellOf(*taken)))
            flyTokens(part(cellOf(*taken) + ".score"));
        if (endsColumn) part("strip").run(engine::moveBy(kScroll, {-kColumnWidth, 0}));
        // refresh() must wait for the scroll: it fills the cells anew and puts the strip back to
        // its resting place, which would cut the movement short.
        applyHeldAnswerAfter(endsColumn ? kScroll : 0, *this, [this] { refresh(); });
    }

    std::string cellOf(const Goods& goods) const {
        // Takes the place from the address, so goods must be an element of gift_.GoodsList and
        // never a copy. After an even beginning place 0 is "goods3", as in showChain().
        const auto place = static_cast<int>(&goods - gift_.GoodsList.data());
        return cellName(place + (beginsWithOdd_ ? 0 : kInColumn));
    }

    // --- the score

    void flyTokens(const Node& source) {
        const Node& air = part("tokens");
        // Source and goal hang under different parents, so both go through world coordinates into
        // those of the tokens' node.
        const Vec2 from = air.toLocal(middleOf(source)), to = air.toLocal(middleOf(part("lbProgress")));
        // Even tokens swing out to one side and odd ones to the other.
        for (int token = 1; token <= kTokens; ++token)
            fly(part(fmt::format("token.{}", token)), from, to, token % 2 == 0 ? 1 : -1);
        // The blocker is a touch barrier: shown for the length of the flight, it keeps taps off
        // the window, then has the score drawn again and hides.
        part("blocker").run(sequence(engine::showNode(), engine::wait(kFlight),
                                     engine::call([this] { refreshTarget(); }), engine::hideNode()));
    }

    static void fly(Node& token, Vec2 from, Vec2 to, int side) {
        // Gives the bends of the curve, up to 200 to the token's side: one above the start, one
        // below the goal.
        const auto stray = [side](int leastUp, int mostUp) {
            return Vec2{static_cast<float>(side * qyUtil::random(1, 200)),
                        static_cast<float>(qyUtil::random(leastUp, mostUp))};
        };
        token.stopActions();
        token.setPosition(from);
        // The flight before this one ended at 128, so the token has to be made opaque again.
        token.setOpacity(255);
        token.run(sequence(engine::showNode(),
                           together(engine::bezierTo(kFlight, from + stray(1, 200), to + stray(-200, 0), to),
                                    engine::fadeTo(kFlight, 128)),
                           engine::hideNode()));
    }

    void refreshTarget() {
        const auto now = toldGift();
        const auto stretch = now ? now->getLastCurTarget() : InfiniteGift::Stretch{};
        // Without data or without a target the bar and the icon stay as they are.
        if (!stretch.current) return;
        const int before = stretch.last ? stretch.last->Target : 0;
        // Counts from the last target, not from 0: with targets 100 and 250 and a total of 160, it
        // shows 60/150 and a bar at 40 percent.
        const int score = now->TotalScore - before, whole = stretch.current->Target - before;
        part<Progress>("bar").setPercent(std::min(100.0 * score / std::max(whole, 1), kFullestUnfinished));
        setText("lbProgress", stretch.areAllTaken ? "MAX" : fmt::format("{}/{}", score, whole));
        showTarget(*stretch.current);
    }

    void showTarget(const InfiniteGift::ScoreTarget& target) {
        const bool isWaiting = target.State == ClaimState::Waiting;
        auto& icon = part<qyItem>("target");
        if (!target.AwardList.empty()) showFirstAward(icon, target.AwardList, {.name = false});
        showClaim(icon, target.State);
        // Stays empty unless the award is waiting, and giving it to the icon also removes the
        // claim set by an earlier drawing.
        std::function<void()> claim;
        if (isWaiting)
            claim = [id = gift_.ActId, index = target.Index] {
                ask::WS_ActivityGm_InfiniteGiftTarget_Req(id, index);
            };
        icon.onTap(std::move(claim));
    }

    /// As the player sees it; the server may be a gift ahead.
    InfiniteGift gift_;
    // Set by showChain() and read by cellOf(), so both agree on which cell holds which gift.
    bool beginsWithOdd_ = true;
    Vec2 start_;
};

const RegisterWnd<qyGmInfiniteGiftWnd> registered(showGmInfiniteGiftWnd);

}  // namespace
