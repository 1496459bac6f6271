#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

constexpr int kHint = 10773;
constexpr int kReels = 5, kHead = 7;

// A reel is a strip of symbols behind a window. It shows each of the seven once, and the first two again at
// its end, so that it can jump back unseen.
constexpr double kSymbol = 88;
constexpr double kJumpAt = -131, kJumpTo = -744;

double calHeight(int symbol) { return kSymbol * symbol - 10 * kSymbol; }

struct Reel {
    int symbol = 6;
    double offset = calHeight(6);
    double target = calHeight(6);
    int loops = 0;
    bool isStopped = true;
};

const Value& design() { return m_kLegionBaseCfg["rolling"]; }
const Value& game() { return g_Self->kLegionHandler->legionDetail["Rolling"]; }

/// What a reel shows. The first symbol stands where the strip repeats it.
int symbolAt(int reel) {
    const int symbol = std::clamp(game()["LevelState"][reel - 1].integer(6), 1, kHead);
    return symbol == 1 ? kHead + 1 : symbol;
}

/// A game with five reels. Those that show the hero's head are held, and the more there are, the better the
/// award.
class qyLegionLuckyCatWnd : public qyBaseWnd {
public:
    qyLegionLuckyCatWnd() : qyBaseWnd("legion/lucky_cat") {}

    void refresh() {
        if (isSpinning_ || !game().isRecord()) return;
        int heads = 0;
        for (int number = 1; number <= kReels; ++number) {
            Reel& reel = reelAt(number);
            reel.symbol = symbolAt(number);
            reel.offset = reel.target = calHeight(reel.symbol);
            heads += reel.symbol == kHead;
            moveStrip(number);
        }
        const bool isRunning = game()["State"].integer() != 0;
        setShown("lbHint", !isRunning);
        setShown("start", !isRunning);
        setShown("continue", isRunning);
        setShown("awards", isRunning);
        showAwards(part("awards"), readAwards(design()["levelAward"].entryWith("headCount", heads)["award"]));
        part<Button>("btnContinue").setEnabled(heads < kReels);
        showGamesLeft();
        showPrice();
    }

private:
    void build() override {
        const Award head{ECommonAwardType::HeroFrag, design()["heroTemplateId"].integer(), 1};
        for (int number = 1; number <= kReels; ++number) {
            reelNode(number).setClipsChildren(true);
            auto& icon = part<qyItem>(fmt::format("reel.{}.head", number));
            icon.refreshAward(head, {.name = false, .count = false});
            icon.setTouchable(false);
        }
        if (const qyHeroRecord* hero = g_HeroTable.getRecord(head.awardId))
            setText("lbHint", formatText(getStringTable(kHint), hero->name.text));
        onTap("btnStart", [] { g_WsMsgHandler->WS_LegionGame_RollingOpen_Req(); });
        onTap("btnContinue", [] { g_WsMsgHandler->WS_LegionGame_RollingContinue_Req(); });
        onTap("btnCollect", [] { g_WsMsgHandler->WS_LegionGame_RollingGain_Req(); });
        on(qyGameEvent::Event_LegionRollingOpenAck, [this] { spin(); });
        on(qyGameEvent::Event_LegionLuckCatEnd, [this] { refresh(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { refresh(); });
        on(qyGameEvent::Event_LegionTickOutAck, [this] { hide(); });
    }

    void showGamesLeft() {
        if (!g_LegionTechTable.getRecord(ELegionTechType::Treasure)) return;
        const int limit = g_Self->kLegionHandler->getTechLimit(ELegionTechType::Treasure);
        setText("lbGames", outOf(limit - game()["OpenCount"].integer(), limit));
    }

    /// Of the next continue. The last price goes on for ever.
    void showPrice() {
        const int free = design()["freeNum"].integer(), used = game()["ContinueCount"].integer();
        const Value& prices = design()["costDiamond"];
        const int paid = std::min(used - free, static_cast<int>(prices.size()) - 1);
        setShown("free", used < free);
        setShown("paid", used >= free);
        setText("lbFree", outOf(free - used, free));
        if (paid >= 0) part<DigitLabel>("dgPrice").setText(prices[paid].text());
    }

    // --- the reels --------------------------------------------------------------------------------------

    Reel& reelAt(int number) { return reels_[static_cast<std::size_t>(number - 1)]; }
    Node& reelNode(int number) { return part(fmt::format("reel.{}", number)); }
    void moveStrip(int number) {
        part(fmt::format("reel.{}.strip", number))
            .setPosition(0, static_cast<float>(reelAt(number).offset - 1));
    }

    void spin() {
        for (int number = 1; number <= kReels; ++number) {
            Reel& reel = reelAt(number);
            reel.offset = reel.target;
            reel.target = calHeight(symbolAt(number));
            reel.loops = 0;
            reel.isStopped = reel.symbol == kHead && symbolAt(number) == kHead;
        }
        setSpinning(true);
    }

    void setSpinning(bool spins) {
        isSpinning_ = spins;
        for (const auto button : {"btnStart", "btnContinue", "btnCollect"})
            part<Button>(button).setEnabled(!spins);
    }

    void onFrame(double seconds) override {
        if (!isSpinning_) return;
        for (int number = 1; number <= kReels; ++number) {
            if (reelAt(number).isStopped) continue;
            turn(number, seconds);
            moveStrip(number);
        }
        if (!std::ranges::all_of(reels_, &Reel::isStopped)) return;
        setSpinning(false);
        refresh();
    }

    /// Some quick rounds, fewer from reel to reel, and a slow one to the symbol.
    void turn(int number, double seconds) {
        constexpr double kFrames = 30;
        Reel& reel = reelAt(number);
        const int quickLoops = 8 - number;
        reel.offset += reel.loops < quickLoops ? 36 * seconds * kFrames - number : number + 7;
        if (reel.offset >= kJumpAt) {
            ++reel.loops;
            reel.offset = kJumpTo;
        }
        if (reel.loops < quickLoops || reel.offset < reel.target) return;
        reel.offset = reel.target;
        reel.isStopped = true;
    }

    std::array<Reel, kReels> reels_;
    bool isSpinning_ = false;
};

const RegisterWnd<qyLegionLuckyCatWnd> registered(showLegionLuckyCat);

}  // namespace
