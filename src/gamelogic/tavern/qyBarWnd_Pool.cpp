/*
 * Runs the tavern pages whose draws come from the server's pools, with one class serving every row
 * of `kPools`. A refresh copies the pool's state from `qyPubHandler` into `bardetail_`; the free
 * draw, the target bar and the countdown are shown from that copy, while prices are asked of the
 * handler each time. A press on a draw button passes the pause and the check of means. It then
 * goes out on terms agreed earlier, opens the question before ten draws, or is left to the
 * handler. `terms` prices the same request from its own fields.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/tavern/BarPage.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/tavern/Messages.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/Currency.h"
#include "tables/common/qyDataConfig.h"
#include "tables/tavern/qyBarProbabilityDetailTable.h"

namespace {

using enum ECommonAwardType;

enum Text { FreeIn = 10841, Draws = 11477, DrawOnce = 23202 };

// Goes into the window's `pubTmCool`, which the pages of one window share, so a press on one of
// them holds back the others too.
constexpr int kSecondsBetweenPresses = 3;

/// What tells the three pools apart, beside what their templates hold.
struct Pool {
    EBarTab tab;
    EBarType type;
    std::string_view layoutTemplate;
    // Decides three things in a draw: whether the pool's state must have arrived, which check of
    // means applies, and whether ten draws get their own question.
    bool takesDiamonds;
};
// Each page keeps a reference to its row, so the rows must live as long as the pages.
// `createBarPool` takes the first row with the wanted tab, so a second row for the same tab would
// not be reached.
constexpr Pool kPools[] = {
    {EBarTab::Normal, EBarType::Normal, "normal", true},
    {EBarTab::Friend, EBarType::Friend, "friend", false},
    {EBarTab::Country, EBarType::Country, "country", true},
};

// The last argument is how many cards the friend points buy, rounded down: 250 points at a price
// of 100 give 2. A price of zero or less gives 0, without a division.
void offerFriendCards() {
    const double price = qyDataConfig::m_kCommonCfg.barCardExchange.friendPoint;
    showItemBatchWnd(EBatchType::E_BARCARD, 1,
                     price > 0 ? static_cast<int>(g_GameData.Wealth[FriendPoint] / price) : 0);
}

/// One of the pools that the server draws from.
class qyBarWnd_Pool : public BarPage {
public:
    qyBarWnd_Pool(qyBarWnd& window, const Pool& pool)
        : BarPage(window, "tavern/bar_pool", pool.layoutTemplate), pool_(pool) {}

    // The layouts differ, so a button that not every one has is bound only where `hasPart` finds
    // it. The endless turn of the effect starts once here; `showTarget` merely shows or hides the
    // node.
    void build() override {
        onTap("btnOne", [this] { onBar(1); });
        onTap("btnTen", [this] { onBar(10); });
        onTap("btnTarget", [this] { onTarget(); });
        if (hasPart("btnBar50")) onTap("btnBar50", [] { showBar50Wnd(); });
        if (hasPart("btnCountry")) onTap("btnCountry", [] { showBarCountryWnd(); });
        part("spriteEffect").run(engine::forever(engine::rotateBy(5, 360)));
    }

    // Prices appear even before the server has told of the pool. What follows the early return
    // needs `bardetail_`, and when nothing is told an older copy stays as it was.
    void refresh() override {
        if (hasPart("btnBar50")) showChapterAwards();
        showPrices();
        const auto told = qyPubHandler::pool(pool_.type);
        if (!told) return;
        bardetail_ = told;
        if (hasPart("lbtimes")) showFreeDraw();
        if (hasPart("spriteCountry"))
            setPicture("spriteCountry",
                       fmt::format("image/bar/bar_bg_country{}.jpg", static_cast<int>(bardetail_->Country)));
        showTarget(bardetail_->TargetAward);
        showTime();
    }

    void onSecond() override { showTime(); }

    // The pause is set before the means are checked, so a press that fails for want of money
    // starts it as well.
    bool onBar(int count) override {
        // Over the city, where a late answer is shown, the pause doesn't run down.
        if (parentWnd.isShow() && parentWnd.pubTmCool > 0) return false;
        parentWnd.pubTmCool = kSecondsBetweenPresses;
        if ((pool_.takesDiamonds && !bardetail_) || !canPayOrTell(count)) return false;
        const UnsentRequest draw = request::WS_Bar_Draw(pool_.type, count);
        const Deal now = dealOf(draw);
        // The agreement is weighed against the amounts of this deal, not by its key alone. Without
        // it, ten draws from a diamond pool open a question that sends the request itself once
        // confirmed; a single draw, or one from the friend pool, goes to the handler.
        if (g_Self->kSetHandler->isAgreedForGood(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, amountsIn(now.price)))
            send(draw, now);
        else if (count > 1 && pool_.takesDiamonds)
            return showPubTenNotifyWnd(pool_.type);
        else
            g_Self->kPubHandler->draw(pool_.type, count);
        return true;
    }

    void onRate() override { showBarRateWnd(); }
    void onPreview() override {
        // Until the pool's state has come, the list is asked for with the enum's zero value as the
        // country.
        showRateWnd(g_BarProbabilityDetailTable.getList(pool_.tab,
                                                        bardetail_ ? bardetail_->Country : ECountryType{}));
    }

private:
    /// Tells what is missing, or where to get it.
    bool canPayOrTell(int count) const {
        // A free draw passes before a price is looked at. Diamond pools leave the offer to
        // `canPayOrOffer`; otherwise the stock is compared here, so 9 held against a price of 10
        // opens the exchange and returns false.
        if (qyPubHandler::isFree(pool_.type, count)) return true;
        const Award price = qyPubHandler::drawPrice(pool_.type, count);
        if (pool_.takesDiamonds) return canPayOrOffer({price});
        const bool hasCards = g_GameData.Wealth[price.awardType] >= price.awardCount;
        if (!hasCards) offerFriendCards();
        return hasCards;
    }

    // A reached target is claimed from the server. Short of it, a tap only shows the awards, and
    // an empty list opens no window.
    void onTarget() {
        if (!bardetail_) return;
        if (bardetail_->TargetAward.isReached())
            ask::WS_Bar_TargetAward_Req(pool_.type);
        else if (!bardetail_->TargetAward.AwardList.empty())
            showOnlineAwardWnd(bardetail_->TargetAward.AwardList);
    }

    void showPrices() {
        // The names complete those of the parts: `One` fills `spriteMoneyOne` and `lbMoneyOne`.
        for (const auto& [name, count] : {std::pair("One", 1), std::pair("Ten", 10)}) {
            const Award price = qyPubHandler::drawPrice(pool_.type, count);
            setPicture(fmt::format("spriteMoney{}", name), findCurrency(price.awardType)->moneyIcon());
            setText(fmt::format("lbMoney{}", name), fmt::format("x{}", price.awardCount));
        }
    }

    void showFreeDraw() {
        // Only the single draw can put the red dot here. Either `lbtimes` or `lbtimedesc` is
        // visible, not both; `showTime` still writes the countdown while it is hidden.
        const bool isFree = qyPubHandler::isFree(pool_.type, 1);
        RedDot::on(part("btnOne")).setWanted(isFree);
        setShown("nodemoneyOne", !isFree);
        setText("lbtimes", getStringTable(texts::FreeNow));
        setShown("lbtimes", isFree);
        setShown("lbtimedesc", !isFree);
    }

    void showChapterAwards() {
        setShown("btnBar50", !g_Self->kActivityHandler->isBar50Over());
        RedDot::on(part("btnBar50")).setWanted(g_Self->kActivityHandler->hasBar50Gift());
    }

    /// A full bar would look as if the award were taken.
    void showTarget(const BarTarget& target) {
        // With 30 of 40 the bar stands at 75; the `100.0` keeps the division out of whole numbers.
        // A target of 0 gives an empty bar instead of a division by zero.
        part<Progress>("spriteProgress")
            .setPercent(target.Target > 0 ? std::min(100.0 * target.Count / target.Target, kNeverQuiteFull)
                                          : 0);
        setText("lbTarget", fmt::format("{}{}/{}", getStringTable(Draws), target.Count, target.Target));
        setShown("spriteEffect", target.isReached());
    }

    /// Nothing once the time is up: what comes then, the server tells.
    void showTime() {
        if (!bardetail_) return;
        // Called at each refresh and each second, so an empty text is what clears a countdown that
        // has run out. A layout may have either label or both.
        const double left = secondsUntil(bardetail_->NextTm);
        const std::string time = left > 0 ? qyUtil::timeLeftText(left) : "";
        if (hasPart("lbtimedesc")) setText("lbtimedesc", time.empty() ? "" : formatText(FreeIn, time));
        if (hasPart("lbLeftTime"))
            setText("lbLeftTime", time.empty() ? "" : getStringTable(texts::TimeLeft) + time);
    }

    const Pool& pool_;
    // Empty until the server has told of this pool; after that it is replaced but not emptied
    // again.
    std::optional<BarPool> bardetail_;
};

// An empty list means that there is nothing to pay or no price to name: the draw is free, or the
// pool's state has not come yet.
std::vector<Award> priceOf(const Value& request) {
    const auto type = readAs<EBarType>(request["BarType"]);
    const int count = request["Count"].integer();
    if (!qyPubHandler::pool(type) || qyPubHandler::isFree(type, count)) return {};
    return {qyPubHandler::drawPrice(type, count)};
}
/// Ten draws have a question of their own.
const AskFirst terms = {{MSG_ID::WS_Bar_Draw_Req,
                         {.price = priceOf, .gain = [](const Value&) { return getStringTable(DrawOnce); }}}};

}  // namespace

// The tab must have a row in `kPools`, as the result of the search is used without a test for the
// end.
std::unique_ptr<Page> createBarPool(qyBarWnd& window, EBarTab pool) {
    return std::make_unique<qyBarWnd_Pool>(window, *std::ranges::find(kPools, pool, &Pool::tab));
}
