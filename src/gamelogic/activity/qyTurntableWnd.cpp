/*
 * Runs the prize wheel: it checks and sends a request for turns, spins the pointer to the prize
 * won and then shows the gains. While the pointer spins, the server's answer is held back, and
 * both refresh and turn do nothing, so that the window doesn't give away the result early. Once
 * the spin is over the answer is applied, and the window is redrawn from the activity's data.
 * Boxes earned by turns and a reset of the wheel are handled alongside.
 */
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/activity/turntable.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/prizeWheel.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"

namespace {

enum Text { Turns = 11593 };

const Value& told() { return currentGmActivity("LocalTurntable"); }

constexpr std::size_t kBoxes = 3;
constexpr int kWholeTurns = 5;
constexpr double kSpinSeconds = 3;

/// Eight prizes to win with golden keys, boxes for many turns, and a ranking that pays at the end.
class qyTurntableWnd : public qyBaseWnd {
public:
    qyTurntableWnd() : qyBaseWnd("activity/turntable") {}

    void refresh() {
        // Without an entry for the activity there is nothing to draw, so the window closes itself.
        if (!told().isTable()) return hide();
        if (isHoldingAnswer(*this)) return;
        showPrizes();
        showBoxes();
        part<CostSlot>("priceOne").show(turnsPrice(1));
        part<CostSlot>("priceTen").show(turnsPrice(10));
        setText("lbTurns", formatText(Turns, turntable().TotalTimes));
        onSecond();
    }

    /// Asks for so many turns, 1 or 10.
    void turn(int count) {
        if (isHoldingAnswer(*this)) return;
        // The buttons check this as well, but the award window's offer to turn again comes here
        // without passing them.
        if (const std::string reason = gmObstacle(told()); !reason.empty())
            return g_Bubble.bubbleInfo(reason);
        if (canPayOrOffer({turnsPrice(count)}, this))
            ask::WS_ActivityGm_LocalTurntable_Req(turntable().ActId, count);
    }

private:
    void build() override {
        for (const auto& [button, count] : {std::pair("btnOne", 1), {"btnTen", 10}})
            onTapUnless(
                part<Button>(button), [] { return gmObstacle(told()); }, [this, count] { turn(count); });
        onTap("btnRank", [] { showTurntableRankWnd(); });
        onTap("btnReset", [] { ask::WS_ActivityGm_ResetLocalTurntable_Req(turntable().ActId); });
        on(qyGameEvent::Event_LocalTurntable_Ack, [this] { spin(); });
        using namespace qyGameEvent;
        onWhileShown({Event_LocalTurntableBox_Ack, Event_ResetLocalTurntable_Ack, Event_GmActivity_Ack},
                     [this] { refresh(); });
    }

    void onSecond() override { setText("lbTime", gmTimeText(turntable().GmBaseInfo)); }

    void showPrizes() {
        const std::vector<GmDraw::Prize> prizes = turntable().ItemList;
        for (int place = 0; place < prizeWheel::kSlots; ++place) {
            auto& icon = part<qyItem>(prizeWheel::slotName(place) + ".icon");
            // With fewer prizes than slots, the slots left over are hidden.
            icon.setVisible(place < std::ssize(prizes));
            if (!icon.isVisible()) continue;
            const GmDraw::Prize& prize = prizes[static_cast<std::size_t>(place)];
            icon.refreshAward(prize.Item, {.name = false, .glow = prize.Rare == 1});
        }
        // Prizes beyond the slots are reachable through the last icon, which gets their number and
        // the full list. placeOf sends the pointer to that same slot for them.
        if (prizes.size() <= prizeWheel::kSlots) return;
        std::vector<Award> all;
        for (const GmDraw::Prize& prize : prizes) all.push_back(prize.Item);
        lastSlot().setMore(prizes.size() - prizeWheel::kSlots, all);
    }

    /// It stands for those that have no slot of their own, too.
    qyItem& lastSlot() { return part<qyItem>(prizeWheel::slotName(prizeWheel::kSlots - 1) + ".icon"); }

    void showBoxes() {
        const GmDraw now = turntable();
        fillPlaces("box.", boxesInPlaces(*this, now.BoxsState, kBoxes, isOpened),
                   [](Parts& box, const GmDraw::Box& reached) {
                       showScoreBox(box, reached.NeedTm, reached.State);
                       box.redDot("btnBox", [state = reached.State] { return state == ClaimState::Waiting; });
                       box.onTap("btnBox", [reached] { openBox(reached); });
                   });
        // The wheel can be reset only after every box has been taken, and only while the activity
        // is running.
        setShown("btnReset", now.areAllBoxesTaken() && qyGmActivityHandler::isRunning(told()));
    }

    static bool isOpened(const GmDraw::Box& box) { return box.State == ClaimState::Taken; }
    static void openBox(const GmDraw::Box& box) {
        tapScoreBox(
            box.State, [&] { ask::WS_ActivityGm_GetLocalTurntableBox_Req(turntable().ActId, box.Index); },
            [&] { showTurntableAwardWnd(box.AwardList, 0); });
    }

    /// The pointer stops at what was won last; the gains come with it.
    void spin() {
        if (!isShow()) return;
        const auto won = readAs<std::vector<GmDraw::Prize>>(heldAnswer()["ItemList"]);
        std::vector<Award> awards;
        for (const GmDraw::Prize& prize : won) awards.push_back(prize.Item);
        // An answer without prizes gives the pointer nowhere to go, so the window is just brought
        // up to date.
        if (awards.empty()) return refresh();

        lock(true);
        Node& pointer = part("spPointer");
        // The rotation grows with each spin, so whole turns are taken off first. Otherwise a
        // pointer left at 2000 degrees would be turned backwards by the sum below.
        const double from = std::fmod(pointer.rotation(), 360.0F);
        // The half aims at the middle of the sector rather than at its edge. After several turns
        // the last prize decides where the pointer stops.
        const double to = prizeWheel::kSector * (placeOf(won.back().Index) + 0.5);
        pointer.stopActions();
        // From 300 degrees to a goal of 100 this turns by 1800 + 100 - 300 = 1600. The pointer
        // ends at 1900, which is five whole turns and 100.
        pointer.run(
            easeInOut(engine::rotateBy(kSpinSeconds, static_cast<float>(360 * kWholeTurns + to - from)), 2));
        applyHeldAnswerAfter(kSpinSeconds, *this, [this, awards] {
            // Unlocking comes before the check for a closed window, so the buttons work again when
            // it is next opened.
            lock(false);
            // A player who has left during the spin still learns of the gains, only without the
            // window's own list.
            if (!isShow()) return tell(awards);
            refresh();
            // One award stands for one turn, so their number decides whether the next offer is for
            // one turn or ten.
            showTurntableAwardWnd(awards, static_cast<int>(awards.size()));
        });
    }

    /// To who has left already.
    static void tell(const std::vector<Award>& awards) {
        awards.size() > 1 ? showAwardMuchWnd(awards) : showAwardWnd(awards);
    }

    static int placeOf(int index) {
        const std::vector<GmDraw::Prize> prizes = turntable().ItemList;
        // The server names a prize by its Index, which need not be its position in the list. An
        // unknown one falls back to the first slot, and one beyond the wheel to the last.
        const auto won = std::ranges::find(prizes, index, &GmDraw::Prize::Index);
        if (won == prizes.end()) return 0;
        return std::min(static_cast<int>(won - prizes.begin()), prizeWheel::kSlots - 1);
    }

    void lock(bool locked) {
        for (const char* button : {"btnOne", "btnTen", "btnReset"}) part<Button>(button).setEnabled(!locked);
    }
};

const RegisterWnd<qyTurntableWnd> registered(showTurntableWnd, turnAgain);

}  // namespace
