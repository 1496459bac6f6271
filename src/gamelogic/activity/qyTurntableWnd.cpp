#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/prizeWheel.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { NotNow = 10097, TimeLeft = 10383, Ended = 11485, Turns = 11593 };

constexpr int kWholeTurns = 5;
constexpr double kSpinSeconds = 3;

const Value& turntable() { return g_GameData["ActivityGm"]["LocalTurntable"][0]; }
ClaimState stateOf(const Value& box) { return readAs<ClaimState>(box["State"]); }

/// Eight prizes to win with golden keys, boxes for many turns, and a ranking that pays at the end.
class qyTurntableWnd : public qyBaseWnd {
public:
    qyTurntableWnd() : qyBaseWnd("activity/turntable") {}

    void refresh() {
        if (!turntable().isTable()) return hide();
        if (isHoldingAnswer(*this)) return;
        showPrizes();
        showBoxes();
        part<CostSlot>("priceOne").show(priceOf(1));
        part<CostSlot>("priceTen").show(priceOf(10));
        setText("lbTurns", formatText(Turns, turntable()["TotalTimes"].integer()));
        onSecond();
    }

    /// Asks for so many turns, 1 or 10.
    void turn(int count) {
        if (isHoldingAnswer(*this)) return;
        if (!qyGmActivityHandler::isRunning(turntable())) return g_Bubble.bubbleInfo(NotNow);
        if (canPayOrOffer({priceOf(count)}, this))
            g_WsMsgHandler->WS_ActivityGm_LocalTurntable_Req(turntable()["ActId"], count);
    }

private:
    void build() override {
        onTap("btnOne", [this] { turn(1); });
        onTap("btnTen", [this] { turn(10); });
        onTap("btnRank", [] { showTurntableRankWnd(); });
        onTap("btnReset",
              [] { g_WsMsgHandler->WS_ActivityGm_ResetLocalTurntable_Req(turntable()["ActId"]); });
        on(qyGameEvent::Event_LocalTurntable_Ack, [this] { spin(); });
        using enum qyGameEvent;
        onWhileShown({Event_LocalTurntableBox_Ack, Event_ResetLocalTurntable_Ack, Event_GmActivity_Ack},
                     [this] { refresh(); });
    }

    void onSecond() override {
        const double left = secondsUntil(turntable()["GmBaseInfo"]["ActEndTm"]);
        setText("lbTime",
                left > 0 ? getStringTable(TimeLeft) + qyUtil::timeLeftText(left) : getStringTable(Ended));
    }

    static Award priceOf(int count) {
        return {ECommonAwardType::GoldenKey, 0, turntable()[count == 1 ? "OnceCost" : "TenCost"].integer()};
    }

    void showPrizes() {
        const Value& prizes = turntable()["ItemList"];
        for (int place = 0; place < prizeWheel::kSlots; ++place) {
            auto& icon = part<qyItem>(prizeWheel::slotName(place) + ".icon");
            icon.setVisible(place < std::ssize(prizes.items()));
            const bool isRare = prizes[place]["Rare"].integer() == 1;
            icon.refreshAward(readAward(prizes[place]["Item"]), {.name = false, .glow = isRare});
        }
    }

    void showBoxes() {
        const Value& boxes = turntable()["BoxsState"];
        bool areAllTaken = !boxes.empty();
        fillPlaces("box.", boxes.items(), [&areAllTaken](Parts& box, const Value& told) {
            const ClaimState state = stateOf(told);
            areAllTaken = areAllTaken && state == ClaimState::Taken;
            showScoreBox(box, told["NeedTm"].integer(), state);
            box.redDot("btnBox", [state] { return state == ClaimState::Waiting; });
            box.onTap("btnBox", [told] { openBox(told); });
        });
        setShown("btnReset", areAllTaken && qyGmActivityHandler::isRunning(turntable()));
    }

    static void openBox(const Value& box) {
        tapScoreBox(
            stateOf(box),
            [&] {
                g_WsMsgHandler->WS_ActivityGm_GetLocalTurntableBox_Req(turntable()["ActId"], box["Index"]);
            },
            [&] { showTurntableAwardWnd(readAwards(box["AwardList"]), 0); });
    }

    /// The pointer stops at what was won last; the gains come with it.
    void spin() {
        if (!isShow()) return;
        const Value won = heldAnswer()["ItemList"];
        std::vector<Award> awards;
        for (const Value& prize : won.items()) awards.push_back(readAward(prize["Item"]));
        if (awards.empty()) return refresh();

        lock(true);
        Node& pointer = part("spPointer");
        const double from = std::fmod(pointer.rotation(), 360.0F);
        const double to = prizeWheel::kSector * (placeOf(won[won.size() - 1]["Index"]) + 0.5);
        pointer.stopActions();
        pointer.run(
            easeInOut(engine::rotateBy(kSpinSeconds, static_cast<float>(360 * kWholeTurns + to - from)), 2));
        applyHeldAnswerAfter(kSpinSeconds, *this, [this, awards] {
            lock(false);
            if (!isShow()) return tell(awards);
            refresh();
            showTurntableAwardWnd(awards, static_cast<int>(awards.size()));
        });
    }

    /// To who has left already.
    static void tell(const std::vector<Award>& awards) {
        awards.size() > 1 ? showAwardMuchWnd(awards) : showAwardWnd(awards);
    }

    static int placeOf(const Value& index) {
        const Value::List& prizes = turntable()["ItemList"].items();
        const auto won =
            std::ranges::find_if(prizes, [&](const Value& prize) { return prize["Index"] == index; });
        return won == prizes.end() ? 0 : static_cast<int>(won - prizes.begin());
    }

    void lock(bool locked) {
        for (const char* button : {"btnOne", "btnTen", "btnReset"}) part<Button>(button).setEnabled(!locked);
    }
};

const RegisterWnd<qyTurntableWnd> registered(showTurntableWnd, turnAgain);

}  // namespace
