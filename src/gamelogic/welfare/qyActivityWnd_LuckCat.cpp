/*
 * Runs a draw in which the stake and the winnings are both diamonds. A tap on the draw button
 * passes the VIP and payment checks and sends a request; the answer is then held back while its
 * amount is spun out on the reels, and onFrame applies it as soon as they stand. Whether an answer
 * is held is the state that the methods share: refresh and tellWinners do nothing during it, so
 * that the page can't give the result away. endRoll brings everything up to date afterwards.
 * Beside this, a repeating action leads the recent winners through two rows.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/Reel.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/LuckyDiamond.h"
#include "protocol/welfare/Messages.h"

namespace {

enum Text { Title = 10007, NoneLeft = 10084, NeedsVip = 10374, HasWon = 11360 };
// kRows must match the parts named winner.1 and winner.2, and kReels is also the number of digits
// that a win is split into.
constexpr int kReels = 5, kRounds = 5, kRows = 2;

/// Diamonds for a stake of diamonds: five reels roll until they show what was won.
class qyActivityWnd_LuckCat : public WelfarePage {
public:
    explicit qyActivityWnd_LuckCat(qyBaseWnd& window) : WelfarePage(window, "luck", "welfare/draws") {}

    /// While the reels roll, the terms are those of their round.
    void refresh() override {
        if (isHoldingAnswer(root())) return;
        const auto told = standing<LuckyDiamond>("LuckyDiamond");
        if (!told) return;
        // Must be set before onSecond is called below, which reads the needed level from it.
        offer_ = *told;
        const bool isOffered = offer_.Diamond != 0;
        setShown("offer", isOffered);
        setShown("btnRate", isOffered);
        setShown("lbOver", !isOffered);
        setNumber("lbStake", offer_.Diamond);
        setText("lbNeedVip", formatText(NeedsVip, offer_.NeedVip));
        onSecond();
        setDigits("dgMost", isOffered ? std::to_string(offer_.MaxIncome) : "-");
        tellWinners();
    }

    /// The level may rise meanwhile.
    void onSecond() override { setShown("lbNeedVip", offer_.NeedVip > g_Self->getVipLevel()); }

    void onChosen() override { ask::WS_ActivityAct_LuckyDiamondLog_Req(); }

    void onFrame(double seconds) override {
        if (!isHoldingAnswer(root())) return;
        reels_.turn(kRounds, seconds);
        if (reels_.areStopped()) applyHeldAnswer(root());
    }

private:
    void build() override {
        // These stay hidden until there is something to put in them, as refresh returns early
        // while no record has come.
        for (int row = 1; row <= kRows; ++row) setShown(fmt::format("winner.{}", row), false);
        for (const char* control : {"offer", "btnRate"}) setShown(control, false);
        onTapUnless(part<Button>("btnDraw"), [this] { return neededVip(); }, [this] { draw(); });
        onTap("btnRate", [this] { showRateLuckyDiamondWnd(offer_.NeedVip); });
        wnd.on(qyGameEvent::Event_LuckyDiamond_Ack, [this] { roll(); });
        wnd.on(qyGameEvent::Event_LuckyRecord_Ack, [this] { tellWinners(); });
    }

    // --- who has won lately

    /// The list has the player's own luck already while the reels roll. Without one, who was told of last
    /// stays.
    void tellWinners() {
        if (isHoldingAnswer(root())) return;
        winners_ = g_Self->kActivityHandler->RecordList;
        Node& rows = part("winners");
        // Stopped before the check for an empty list: a loop left running would take the remainder
        // by a size of 0. It also keeps a second loop from running beside the first.
        rows.stopActions();
        if (winners_.empty()) return;
        rows.run(forever(sequence(engine::call([this] { tellNextWinners(); }), engine::wait(2))));
    }

    void tellNextWinners() {
        for (int row = 1; row <= kRows; ++row) {
            // The position outlives a change of the list, so it is wrapped before each use. With
            // three winners the rows show the first and second, then the third and first; a single
            // winner fills both rows.
            nextWinner_ = nextWinner_ % winners_.size();
            const LuckyWinner& winner = winners_[nextWinner_++];
            Parts line(part(fmt::format("winner.{}", row)));
            line.root().setVisible(true);
            line.setText("lbName", formatText(HasWon, winner.RoleName));
            line.setDigits("dgWon", winner.Diamond);
        }
    }

    // --- the draw

    std::string neededVip() const {
        // Empty when the level is high enough. The wording comes from the shared texts, not from
        // this file's NeedsVip, which is for the label.
        return offer_.NeedVip > g_Self->getVipLevel() ? formatText(texts::NeedsVip, offer_.NeedVip) : "";
    }

    void draw() const {
        if (!canPayOrOffer(inDiamonds(offer_.Diamond))) return;
        // A stake of 0 means that no draw is on offer, so nothing is sent.
        if (offer_.Diamond == 0) return g_Bubble.bubbleInfo(NoneLeft);
        ask::WS_ActivityAct_LuckyDiamond_Req();
    }

    void roll() {
        constexpr double kLongest = 10;
        int won = heldAnswer()["HitDiamond"].integer();
        // Takes the digits from the right, with the nought as symbol 10. A win of 1208 puts 8 on
        // reel 5, 10 on reel 4, 2 on reel 3, 1 on reel 2 and 10 on reel 1, which reads 01208.
        for (int number = kReels; number >= 1; --number, won /= 10)
            reels_[number].spinTo(won % 10 == 0 ? 10 : won % 10);
        // No second draw can be asked for from here until endRoll enables the button again.
        part<Button>("btnDraw").setEnabled(false);
        applyHeldAnswerAfter(kLongest, root(), [this] { endRoll(); });
    }

    void endRoll() {
        for (int number = 1; number <= kReels; ++number) reels_[number].standAt(reels_[number].symbol());
        reels_.show();
        part<Button>("btnDraw").setEnabled(true);
        // Calls to refresh during the roll returned at once, so the new terms and winners are
        // fetched here.
        refresh();
    }

    LuckyDiamond offer_;
    /// Ten digits, of which the nought is the tenth. Sixes stand there before the first draw.
    Reels reels_{*this, kReels, Reel(10, 12, 6)};
    std::vector<LuckyWinner> winners_;
    std::size_t nextWinner_ = 0;
};

const WelfareTabs registered = {
    {EActivityType::LuckCat, Title, &qyGiftHandler::hasLuckCat, welfarePage<qyActivityWnd_LuckCat>}};

}  // namespace
