/*
 * Plays the claw machine: coins are exchanged for grabs, and a tap on a prize sends the claw after
 * it. The server decides the outcome first; its answer is held while the claw moves, and then
 * refresh takes over the new state. Until that moment the window works from its own copy of the
 * machine, so the prizes on show still match the indices used by the grab.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"

namespace {

enum Text { Missed = 27500, GrabsLeft, InsertCoinsFirst };

constexpr std::size_t kPlaces = 8;
// A grab goes across, down, up and back, which makes 2 * (0.6 + 0.5) = 2.2 seconds. This has to
// match the sequence in showGrab, because the refresh afterwards stops the claw and puts it home.
constexpr double kAcross = 0.6, kDown = 0.5, kWholeGrab = 2 * (kAcross + kDown);
/// From the middle of the claw down to that of what it holds, and up to the rope.
constexpr float kGrip = 70, kToRope = 56;

/// The claw machine: coins buy grabs, and a grab may bring up the prize that the player points at.
class qyWawajiWnd : public qyBaseWnd {
public:
    qyWawajiWnd() : qyBaseWnd("activity/claw_machine") {}

    void refresh() {
        // A refresh during a grab would stop the claw halfway and show the outcome too soon.
        if (isHoldingAnswer(*this)) return;
        machine_ = g_Self->kHeroTrialHandler->DollsInfo;
        for (std::size_t place = 0; place < kPlaces; ++place) showPrize(place);
        setText("lbGrabs", formatText(GrabsLeft, machine_.DollsCount));
        claw().stopActions();
        claw().setPosition(home_);
        setShown("caught", false);
    }

private:
    void build() override {
        // The resting place is read from the layout before the claw has ever moved.
        home_ = claw().position();
        onTap("btnCoin", [] { insertCoins(); });
        on(qyGameEvent::Event_Dolls_PutCoinAck, [this] { refresh(); });
        on(qyGameEvent::Event_Dolls_GrabAck, [this] { showGrab(); });
        // Neither a new day nor a new connection tells of the machine.
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
                     [] { ask::WS_Dolls_GetInfo_Req(); });
    }

    /// The rope follows the claw.
    void onFrame(double) override {
        Node& rope = part("rope");
        rope.setPosition(claw().position().x, rope.position().y);
        // The rope is stretched to reach from its own height down to the top of the claw. With the
        // rope at 500, the claw at 344 and a rope 50 high, the scale is (500 - 344 - 56) / 50 = 2.
        rope.setScale(1, (rope.position().y - claw().position().y - kToRope) / rope.contentSize().height);
    }

    Node& claw() { return part("claw"); }
    static std::string nameOf(std::size_t place) { return fmt::format("prize.{}", place + 1); }

    void showPrize(std::size_t place) {
        auto& prize = part<qyItem>(nameOf(place));
        prize.setVisible(place < machine_.ItemList.size());
        if (!prize.isVisible()) return;
        prize.refreshAward(machine_.ItemList[place], {.name = false});
        prize.onTap([this, place] { grab(place); });
    }

    static void insertCoins() {
        // One coin is enough to go on; the next window gets the number of coins held.
        if (canPayOrOffer({{ECommonAwardType::DollsMoney, 0, 1}}))
            showOtherCountSelcetWnd(static_cast<int>(g_GameData.Wealth[ECommonAwardType::DollsMoney]));
    }

    void grab(std::size_t place) {
        if (isHoldingAnswer(*this)) return;
        if (machine_.DollsCount <= 0) return g_Bubble.bubbleInfo(InsertCoinsFirst);
        // The place is remembered for showGrab and close, which read it from here. The server
        // counts places from 1.
        grabbed_ = place;
        ask::WS_Dolls_Grab_Req(static_cast<int>(place) + 1);
    }

    void showGrab() {
        const bool isCaught = heldAnswer()["Result"].integer() > 0;
        const Vec2 prize = part(nameOf(grabbed_)).position();
        const float above = home_.y;
        claw().run(sequence(engine::moveTo(kAcross, {prize.x, above}),
                            engine::moveTo(kDown, {prize.x, prize.y + kGrip}),
                            engine::call([this, isCaught] { close(isCaught); }),
                            engine::moveTo(kDown, {prize.x, above}), engine::moveTo(kAcross, home_)));
        applyHeldAnswerAfter(kWholeGrab, *this, [this, isCaught] {
            refresh();
            if (!isCaught) g_Bubble.bubbleInfo(Missed);
        });
    }

    void close(bool isCaught) {
        // After a miss the prize stays where it is. The check of the index guards against a place
        // that the list does not reach.
        if (!isCaught || grabbed_ >= machine_.ItemList.size()) return;
        // The prize seems to move into the claw: its icon on the floor vanishes as the one in the
        // claw appears. The next refresh undoes both and draws the places anew.
        setShown(nameOf(grabbed_), false);
        setShown("caught", true);
        part<qyItem>("caught").refreshAward(machine_.ItemList[grabbed_], {.name = false});
    }

    /// As the player sees it; the server may be a grab ahead.
    DollsInfo machine_;
    std::size_t grabbed_ = 0;
    Vec2 home_;
};

const RegisterWnd<qyWawajiWnd> registered(showWawajiWnd);

}  // namespace
