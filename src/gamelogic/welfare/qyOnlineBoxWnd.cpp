/*
 * Lets the player roll for a box and plays the result as a light running over four boxes. The
 * window keeps a copy of the slots from its last refresh; when the answer arrives, rolledBox
 * compares that copy with the present record to find the new box, showRoll plays it, and the
 * window then hides itself. A visible cover marks a roll in progress and holds off refreshes,
 * which would end it. The conditions for the request stand apart from the window, in terms, and
 * read the record themselves.
 */
#include "base/util/qyUtil.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/onlineBoxes.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareSettings.h"

namespace {

enum Text { RollsLeft = 11735, Free = 11736, SlotsFull = 11737, NoRollsLeft = 11738, AskToPay = 11739 };

constexpr int kBoxes = 4;
constexpr std::string_view kRollSound = "audio/sound/ui_laohuji.mp3";
constexpr std::string_view kStopSound = "audio/sound/ui_wawajikaishi.mp3";

std::string boxName(int box) { return fmt::format("box.{}", box); }

OnlineBoxes boxesNow() { return standing<OnlineBoxes>("OnlineBox").value_or(OnlineBoxes()); }

/// Rolls one of four boxes into a free place.
class qyOnlineBoxWnd : public qyBaseWnd {
public:
    qyOnlineBoxWnd() : qyBaseWnd("welfare/online_roll") {}

    void refresh() {
        // Comes before the check for a record, so that the window never opens on the remains of a
        // roll.
        endRoll();
        const auto told = standing<OnlineBoxes>("OnlineBox");
        if (!told) return;
        boxes_ = *told;
        setText("lbRolls",
                fmt::format("{}{}/{}", getStringTable(RollsLeft), boxes_.rollsLeft(), boxes_.DailyCount));
        // A cost of 0 or less reads as free, and the diamond is hidden with it.
        setText("lbPrice", boxes_.RandomCost > 0 ? std::to_string(boxes_.RandomCost) : getStringTable(Free));
        setShown("spDiamond", boxes_.RandomCost > 0);
    }

private:
    void build() override {
        for (int box = 1; box <= kBoxes; ++box) {
            auto& button = part<Button>(boxName(box) + ".btnBox");
            button.setPicture(getOnlineRandBoxByIndex(box).icon);
            button.onTap([this, box] { giveWayTo(showOnlinePreviewWnd(box, true)); });
        }
        onTapSend(part<Button>("btnRoll"), [] { return request::WS_ActivityAct_OnlineBoxRandom(); });
        redDot("btnRoll", [] { return g_Self->kActivityHandler->hasOnlineFreeRand(); });
        onWhileShown(qyGameEvent::Event_OnlineRand_Ack, [this] { showRoll(rolledBox()); });
        onWhileShown(qyGameEvent::Event_Activity_Ack, [this] {
            // A refresh now would stop the light and put the new slots in boxes_.
            const bool isRolling = part("cover").isVisible();
            if (!isRolling) refresh();
        });
    }

    /// The one that wasn't there before.
    int rolledBox() const {
        // Slots are matched by Index, not by position. One that was missing before counts as
        // empty, like one without a box. This works only while boxes_ is older than the answer; if
        // nothing differs, box 1 is given. A BoxId above 4 is shown as 4.
        for (const OnlineBoxes::Slot& slot : boxesNow().SlotList) {
            const auto before = std::ranges::find(boxes_.SlotList, slot.Index, &OnlineBoxes::Slot::Index);
            const bool wasEmpty = before == boxes_.SlotList.end() || before->isEmpty();
            if (!slot.isEmpty() && wasEmpty) return std::min(slot.BoxId, kBoxes);
        }
        return 1;
    }

    /// A light runs to and fro over the boxes until it stops at the one that came.
    void showRoll(int result) {
        // Each stretch begins next to where the last one ended, so the light never jumps. With two
        // passes and result 3 it takes 4 + 12 + 2 + 3 = 21 steps of 0.06 seconds, about 1.3 in
        // all.
        std::vector<int> way{1, 2, 3, 4};
        for (int pass = qyUtil::random(2, 4); pass > 0; --pass) way.insert(way.end(), {3, 2, 1, 2, 3, 4});
        way.insert(way.end(), {3, 2});
        for (int box = 1; box <= result; ++box) way.push_back(box);

        engine::Steps steps;
        for (const int box : way) {
            steps.push_back(engine::call([this, box] { light(box); }));
            steps.push_back(engine::wait(0.06));
        }
        steps.push_back(engine::call([this] {
            g_Audio.stopSound(std::exchange(sound_, -1));
            g_Audio.playSound(kStopSound);
        }));
        steps.push_back(engine::wait(1));
        steps.push_back(engine::call([this] {
            g_Audio.stopAllSound();
            hide();
        }));
        // Has to come before the lines below: it hides the cover and clears sound_, and it would
        // stop the new roll if called after them.
        endRoll();
        setShown("cover", true);
        sound_ = g_Audio.playSound(kRollSound, true);
        part("boxes").run(sequence(std::move(steps)));
    }

    /// 0 for none.
    void light(int lit) {
        for (int box = 1; box <= kBoxes; ++box) setShown(boxName(box) + ".light", box == lit);
    }

    // Can be called at any time, with or without a roll, and leaves no light, cover or pending
    // step behind.
    void endRoll() {
        part("boxes").stopActions();
        g_Audio.stopSound(std::exchange(sound_, -1));
        setShown("cover", false);
        light(0);
    }
    void onHidden() override { endRoll(); }

    /// As they were when the window opened.
    OnlineBoxes boxes_;
    // The roll sound that is playing, or -1. It is reset whenever the sound is stopped, so the
    // same one isn't stopped twice.
    int sound_ = -1;
};

const RegisterWnd<qyOnlineBoxWnd> registered(showOnlineBoxWnd);

// Full slots are named first, even when no rolls are left either.
std::string whyNoRoll(const Value&) {
    const OnlineBoxes boxes = boxesNow();
    return hasRoom(boxes) ? tellIf(boxes.rollsLeft() <= 0, NoRollsLeft) : getStringTable(SlotsFull);
}
// Empty for a free roll, as there is nothing to agree to.
std::string askToPay(const Value&) {
    const int price = boxesNow().RandomCost;
    return price > 0 ? formatText(AskToPay, price) : "";
}
const AskFirst terms = {{MSG_ID::WS_ActivityAct_OnlineBoxRandom_Req,
                         {.obstacle = whyNoRoll,
                          .price = [](const Value&) { return inDiamonds(boxesNow().RandomCost); },
                          .offer = askToPay}}};

}  // namespace
