/*
 * Draws the battle pass with a tab for each track, and sells a track's high awards in a second
 * window. Opening the pass asks the server for its data, and the event that follows an answer
 * redraws the current tab; a claim changes nothing on screen until then. Tabs count from 1, while
 * the tracks, the claims and the place given to the buying window count from 0. On a diamond
 * update the pass, while shown, asks for its data anew, and the buying window closes.
 */
#include "base/data/entryWith.h"
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/battlepass/Events.h"
#include "gamecore/player/battlepass/qyZhanlingHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamelogic/battlepass/Openers.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/battlepass/Messages.h"
#include "protocol/records/VipInfo.h"
#include "tables/battlepass/BattlePassSettings.h"
#include "tables/battlepass/qyZhanlingTable.h"
#include "tables/common/ClaimState.h"

namespace {

// WhatCounts is the first of a run, one text for each tab: tab 1 reads 27801 and tab 4 reads
// 27804. The ids in between must stay in the order of the tracks.
enum Text { Reached = 27800, WhatCounts = 27801, BuyHigher = 27805 };

/// In the order of the tracks: what claims a step's awards.
void (*const kClaims[])(int score) = {
    [](int score) { ask::WS_ActivityZhanLing_BarMoney_Req(score); },
    [](int score) { ask::WS_ActivityZhanLing_Gold_Req(score); },
    [](int score) { ask::WS_ActivityZhanLing_HeroUpgrade_Req(score); },
    [](int score) { ask::WS_ActivityZhanLing_HeroXilian_Req(score); },
};

/// Four tracks of steps, each with a low and a high award.
class qyZhanlingWnd : public qyTabWnd {
public:
    qyZhanlingWnd() : qyTabWnd("battlepass/battle_pass") {}
    void refresh() { ask::WS_ActivityZhanLing_GetData_Req(); }

private:
    // Tab 1 gives track 0. A tab below 1 would wrap to a huge index, for which at throws instead
    // of reading outside the tracks.
    const BattlePassSettings::Track& track() const {
        return kZhanLingBase.tracks.at(static_cast<std::size_t>(currTab() - 1));
    }
    BattlePassTrack state() const { return g_Self->kZhanlingHandler->stateOf(track().key); }

    /// Where the pass doesn't tell, the shop does.
    bool isBought() const {
        // Nothing means that the pass is silent, which is not the same as a told false: that one
        // is final, and the shop isn't asked.
        if (const Value isBought = state().Bought; !isBought.isNothing()) return isBought.truth();
        const auto shop = told(&VipInfo::VipShop);
        const auto* goods = entryWith(shop, &VipGoods::GoodsId, track().goodsId);
        return goods && goods->BuyState != 0;
    }

    void build() override {
        int tab = 0;
        for (const BattlePassSettings::Track& each : kZhanLingBase.tracks) {
            // Names the layout's buttons tab1, tab2 and so on. The red dot's check refers to the
            // track in kZhanLingBase itself, not to a copy in the loop, so it can run long after
            // the loop is over.
            const std::string button = fmt::format("tab{}", ++tab);
            part<Button>(button).setTitle(each.name);
            redDot(button, [&each] { return g_Self->kZhanlingHandler->hasTrackNotify(each.key); });
        }
        onTap("btnBuy", [this] { showZhanlingBuyWnd(currTab() - 1); });
        on(qyGameEvent::Event_ActivityZhanLing_Ack, [this] { showTrack(); });
        onWhileShown(qyGameEvent::Event_Update_Diamond, [this] { refresh(); });
        // The number of tabs comes from the claims, but the titles come from the tracks and the
        // texts from a run of ids. A new track therefore needs its entry in each of them, at the
        // same place.
        initTab(static_cast<int>(std::size(kClaims)));
    }

    // With 5 steps taken, scrollTo gets 4, so the list doesn't begin right after what is done;
    // with none taken, max keeps it at 0 instead of -1.
    void doSelectTab() override {
        showTrack();
        list().scrollTo(std::max(stepsTaken() - 1, 0));
        list().startAt(stepsTaken());  // where the answer leaves it while the window comes up
    }

    // What is taken is known as a score up to which everything has been claimed. A buyer has
    // finished a step only with both awards, so the lower of the two marks counts: with steps at
    // 100, 200 and 300, a low mark of 300 and a high mark of 100 give 1. Without the purchase the
    // low mark alone decides, and the result would be 3.
    int stepsTaken() const {
        const BattlePassTrack done = state();
        const int taken = isBought() ? std::min(done.LowAward, done.HighAward.integer()) : done.LowAward;
        return static_cast<int>(
            std::ranges::count_if(battlePassSteps(track().key).records(),
                                  [taken](const auto& step) { return step.score <= taken; }));
    }

    void showTrack() {
        setText("lbReach", getStringTable(Reached) + amountText(static_cast<double>(state().Reach)));
        setText("lbRule", getStringTable(WhatCounts + currTab() - 1));
        setShown("btnBuy", !isBought());
        part<Button>("btnBuy").setTitle(getStringTable(BuyHigher) + moneyText(track().goodsId));
        list().fill(battlePassSteps(track().key).records(),
                    [this](Row& row, const qyZhanlingRecord& step) { showStep(row, step); });
        list().startAt(stepsTaken());
    }

    void showStep(Row& row, const qyZhanlingRecord& step) {
        const BattlePassTrack done = state();
        // Reach is tested first, so a step beyond it is NotReached whatever the mark says. With
        // Reach at 250 and a mark of 100, the step at 200 is reached but not taken, the one at 100
        // is taken, and the one at 300 is out of reach.
        const auto stateOf = [&](int taken) {
            return done.Reach < step.score ? ClaimState::NotReached : claimState(true, taken >= step.score);
        };
        const bool paid = isBought();
        const ClaimState low = stateOf(done.LowAward);
        // Where it isn't told, it may be there for who has paid.
        const ClaimState high = paid ? stateOf(done.HighAward.integer()) : ClaimState::NotReached;
        row.setNumber("lbScore", step.score);
        showAwards(row.part("lowAwards"), step.lowAward, {.name = false, .glow = low == ClaimState::Waiting});
        showAwards(row.part("highAwards"), step.highAward,
                   {.name = false, .glow = high == ClaimState::Waiting});
        row.part("highAwards").setOpacity(paid ? 255 : 120);
        // One button serves both awards. It waits as soon as either does, so someone who took the
        // low award and then bought the pass can still claim the high one. Otherwise it follows
        // the low award, which doesn't depend on the purchase.
        const bool waits = low == ClaimState::Waiting || high == ClaimState::Waiting;
        row.setClaim("btnClaim", waits ? ClaimState::Waiting : low);
        // Only the score is copied into the tap. Which request it goes into is decided by the tab
        // that is current when the player taps, so the rows shown must belong to that tab.
        row.onTap("btnClaim", [this, score = step.score] { kClaims[currTab() - 1](score); });
    }
};

/// Sells the high awards of a track.
class qyZhanlingBuyWnd : public qyBaseWnd {
public:
    qyZhanlingBuyWnd() : qyBaseWnd("battlepass/battle_pass_buy") {}

    void refresh(int place) {
        // A place outside the tracks closes the window before anything is read from the table.
        if (place < 0 || place >= std::ssize(kZhanLingBase.tracks)) return hide();
        const auto& [key, name, goodsId] = kZhanLingBase.tracks[static_cast<std::size_t>(place)];
        setText("lbTitle", name);
        setText("lbPrice", moneyText(goodsId));
        std::vector<Award> all;
        // The awards are strung together in the order of the steps and not summed up: an item that
        // three steps give fills three entries.
        for (const qyZhanlingRecord& step : battlePassSteps(key).records())
            all.insert(all.end(), step.highAward.begin(), step.highAward.end());
        list().fill(all, [](Row& row, const Award& award) {
            row.part<qyItem>("icon").refreshAward(award, {.name = false});
        });
        // Set at each refresh rather than in build, because the goods depend on the track that was
        // just opened.
        onTap("btnBuy", [id = goodsId] { qyChannelUtil_Pay::onPay(id); });
    }

private:
    void build() override {
        on(qyGameEvent::Event_Update_Diamond, [this] { hide(); });
    }
};

const RegisterWnd<qyZhanlingWnd> pass(showZhanlingWnd);
const RegisterWnd<qyZhanlingBuyWnd> buy(showZhanlingBuyWnd);

}  // namespace
