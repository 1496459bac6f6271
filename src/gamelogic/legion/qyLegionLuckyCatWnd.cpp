/*
 * Runs a legion game of reels in which the server decides the symbols and the window plays them.
 * The buttons only send requests; the open acknowledgement starts `spin`, `onFrame` turns the
 * reels until they stand, and `refresh` then shows award, price and games left. `isSpinning_` ties
 * this together: while it is set the buttons are off and `refresh` does nothing. The game is read
 * anew from the legion handler each time, never kept here.
 */
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Reel.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/ErrorCode.h"
#include "protocol/legion/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

constexpr int kHint = 10773;
using LuckyCat = LegionDetail::LuckyCat;
constexpr int kReels = LuckyCat::kReels, kHead = LuckyCat::kHead;
constexpr int kRounds = 8;

const LegionSettings::LuckyCat& design() { return m_kLegionBaseCfg.rolling; }
// Returns a copy, and a default game while the legion has none, so callers needn't check for one.
LuckyCat game() { return g_Self->kLegionHandler->detail().Rolling.value_or(LuckyCat{}); }

int mostGames() { return g_Self->kLegionHandler->getTechLimit(ELegionTechType::Treasure); }
// If more games were opened than the limit now allows, say 6 of 5, this gives 0 and not -1.
int gamesLeft() { return std::max(mostGames() - game().OpenCount, 0); }

const AskFirst terms = {
    {MSG_ID::WS_LegionGame_RollingOpen_Req,
     {.obstacle =
          [](const Value&) {
              // An empty text means that nothing stands in the way.
              return gamesLeft() > 0 ? ""
                                     : getErrorCodeMap(static_cast<int>(EErrorCode::NoLuckyCatGamesLeft));
          }}},
    {MSG_ID::WS_LegionGame_RollingContinue_Req,
     {.price = [](const Value&) { return inDiamonds(design().priceAfter(game().ContinueCount)); }}},
};

/// What a reel shows. The first symbol stands where the strip repeats it.
int symbolAt(int reel) {
    constexpr int kUsual = 6;
    const std::vector<int> reels = game().LevelState;
    // Reels count from 1, the vector from 0. Symbols outside the range are pulled to its ends, and
    // a reel without an entry shows the usual one: a `LevelState` of {1} gives `kHead` + 1 for
    // reel 1 and 6 for reel 2.
    const int symbol = reel <= std::ssize(reels) ? std::clamp(reels[reel - 1], 1, kHead) : kUsual;
    return symbol == 1 ? kHead + 1 : symbol;
}

/// A game with five reels. Those that show the hero's head are held, and the more there are, the better the
/// award.
class qyLegionLuckyCatWnd : public qyBaseWnd {
public:
    qyLegionLuckyCatWnd() : qyBaseWnd("legion/lucky_cat") {}

    void refresh() {
        // News of the legion may arrive in mid-spin; drawing it then would give away the result
        // and put the reels in place early. `onFrame` calls again when they stand.
        if (isSpinning_ || !g_Self->kLegionHandler->detail().Rolling) return;
        int heads = 0;
        for (int number = 1; number <= kReels; ++number) {
            reels_[number].standAt(symbolAt(number));
            heads += symbolAt(number) == kHead;
        }
        reels_.show();
        const bool isRunning = game().isRunning();
        setShown("lbHint", !isRunning);
        setShown("lbKept", isRunning);
        setShown("start", !isRunning);
        setShown("continue", isRunning);
        setShown("awards", isRunning);
        showAwards(part("awards"), design().awardFor(heads));
        // Heads are held, so with a head on every reel a further round would have nothing to turn.
        part<Button>("btnContinue").setEnabled(heads < kReels);
        showGamesLeft();
        showPrice();
    }

private:
    void build() override {
        const Award head{ECommonAwardType::HeroFrag, design().heroTemplateId, 1};
        for (int number = 1; number <= kReels; ++number) {
            auto& icon = part<qyItem>(fmt::format("reel.{}.head", number));
            icon.refreshAward(head, {.name = false, .count = false});
            icon.setTouchable(false);
        }
        // The hint names the hero, so it is only set if the hero has a record.
        if (const qyHeroRecord* hero = g_HeroTable.getRecord(head.awardId))
            setText("lbHint", formatText(kHint, hero->name.text));
        setClaim("btnCollect", ClaimState::Waiting);
        onTapSend(part<Button>("btnStart"), [] { return request::WS_LegionGame_RollingOpen(); });
        onTap("btnContinue", [] { ask::WS_LegionGame_RollingContinue_Req(); });
        onTap("btnCollect", [] { ask::WS_LegionGame_RollingGain_Req(); });
        // Spinning waits for the acknowledgement because `spin` needs the new symbols in `game()`
        // while the reels still show the old ones.
        on(qyGameEvent::Event_LegionRollingOpenAck, [this] { spin(); });
        on(qyGameEvent::Event_LegionLuckCatEnd, [this] { refresh(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { refresh(); });
    }

    void showGamesLeft() {
        if (g_LegionTechTable.getRecord(ELegionTechType::Treasure))
            setText("lbGames", outOf(gamesLeft(), mostGames()));
    }

    /// Of the next continue.
    void showPrice() {
        // With 3 free and 1 used the free part shows 2 of 3; from the third use on the paid part
        // takes its place.
        const int free = design().freeNum, used = game().ContinueCount;
        setShown("free", used < free);
        setShown("paid", used >= free);
        setText("lbFree", outOf(free - used, free));
        setDigits("dgPrice", design().priceAfter(used));
    }

    // --- the reels --------------------------------------------------------------------------------------

    void spin() {
        for (int number = 1; number <= kReels; ++number) {
            // Compares what the reel shows now with what it shall show. Only a head that stays a
            // head is held; a head from a former game that gives way to another symbol spins like
            // the rest.
            const bool isHeld = reels_[number].symbol() == kHead && symbolAt(number) == kHead;
            if (!isHeld) reels_[number].spinTo(symbolAt(number));
        }
        setSpinning(true);
    }

    // Switches all three buttons together, without regard to the heads; `refresh` has the last
    // word on continuing.
    void setSpinning(bool spins) {
        isSpinning_ = spins;
        for (const auto button : {"btnStart", "btnContinue", "btnCollect"})
            part<Button>(button).setEnabled(!spins);
    }

    void onFrame(double seconds) override {
        if (!isSpinning_) return;
        reels_.turn(kRounds, seconds);
        if (!reels_.areStopped()) return;
        // Must come before `refresh`, which returns at once while the flag is set. It also turns
        // on `btnContinue`, which `refresh` then turns off again if all reels show heads.
        setSpinning(false);
        refresh();
    }

    Reels reels_{*this, kReels, Reel(7, 10, 6)};
    bool isSpinning_ = false;
};

const RegisterWnd<qyLegionLuckyCatWnd> registered(showLegionLuckyCat);

}  // namespace
