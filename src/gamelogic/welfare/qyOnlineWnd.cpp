/*
 * Draws the places for boxes from a copy of the standing state. refresh takes a new copy into
 * boxes_ and rebuilds each place, while onSecond redraws only the waiting time from the same copy,
 * without asking the server. The listed events lead back to refresh, so an answer reaches the
 * screen by way of the standing state and not through the event itself. Taps give way to the
 * preview or the box window, or offer VIP levels.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/onlineBoxes.h"
#include "tables/welfare/WelfareSettings.h"

namespace {

enum Text { Hours = 10920, OpensWithVip = 11733, VipTooLow = 11734 };

/// Tells that a VIP level is missing, and leads to where they are sold.
void offerVip() {
    const std::function<void()> buy = [] { showVipBuyWnd(); };
    showMessageNewBoxWnd(getStringTable(VipTooLow), std::string(), buy);
}

/// Four places for boxes that open by themselves after some hours, or at once for diamonds.
class qyOnlineWnd : public qyBaseWnd {
public:
    qyOnlineWnd() : qyBaseWnd("welfare/online") {}

    void refresh() {
        const auto told = standing<OnlineBoxes>("OnlineBox");
        // While nothing has been told, the last copy stays; before the first one boxes_ is
        // default-made.
        if (!told) return;
        boxes_ = *told;
        for (const OnlineBoxes::Slot& slot : boxes_.SlotList) showSlot(slot);
        part<Button>("btnGetBox").setGrey(!g_Self->kActivityHandler->hasBoxSlot());
    }

private:
    void build() override {
        onTap("btnGetBox", [this] { getBox(); });
        redDot("btnGetBox", [] { return g_Self->kActivityHandler->hasOnlineFreeRand(); });
        // The third brings VIP levels, which open places; the last tells of a box whose answer got lost.
        on({qyGameEvent::Event_OnlineRand_Ack, qyGameEvent::Event_OnlineAward_Ack,
            qyGameEvent::Event_Update_Diamond, qyGameEvent::Event_Activity_Ack},
           [this] { refresh(); });
    }

    void onSecond() override {
        for (const OnlineBoxes::Slot& slot : boxes_.SlotList) showWait(slot);
    }

    // Finds the part by the slot's Index. An Index that the layout has no part for gives nullopt,
    // and both callers then skip the slot.
    std::optional<Parts> placeOf(const OnlineBoxes::Slot& slot) {
        const std::string name = fmt::format("slot.{}", slot.Index);
        if (!hasPart(name)) return std::nullopt;
        return Parts(part(name));
    }

    void showSlot(const OnlineBoxes::Slot& slot) {
        auto place = placeOf(slot);
        if (!place) return;
        // Locked is asked first, so a place that is both locked and empty shows its lock.
        showAlone(place->part(isLocked(slot) ? "locked" : slot.isEmpty() ? "empty" : "box"));
        place->setText("lbLock", formatText(OpensWithVip, slot.Vip));
        place->setText("lbQueue", formatText(Hours, getCdByBoxid(slot.BoxId) / kHour));
        if (const auto box = getOnlineRandBoxByIndex(slot.BoxId); !box.icon.empty())
            place->part<Button>("btnBox").setPicture(box.icon);
        // The slot is captured by value, because refresh replaces boxes_ and a reference into its
        // list would not last until the tap.
        place->onTap("btnBox", [this, slot] { giveWayTo(showOnlinePreviewWnd(toValue(slot))); });
        place->onTap("btnLock", offerVip);
        place->onTap("btnEmpty", [this] { giveWayTo(showOnlineBoxWnd()); });
        showWait(slot);
    }

    // Runs at the end of showSlot and again each second, so it sets only what changes with time.
    // An empty slot has nothing to wait for and is left as showSlot drew it.
    void showWait(const OnlineBoxes::Slot& slot) {
        auto place = placeOf(slot);
        if (!place || slot.isEmpty()) return;
        const double left = secondsLeft(slot);
        place->setShown("ready", left <= 0);
        place->setShown("queue", isQueueing(slot));
        // A queueing box shows its queue mark in place of the wait, even though time is left.
        place->setShown("wait", left > 0 && !isQueueing(slot));
        place->setText("lbWait", qyUtil::timeLeftText(left));
        // CD counts minutes and left counts seconds: with a CD of 120 and 1800 seconds left, 100 *
        // 1800 / 7200 fills 25 percent, and the bar shrinks as time runs. The lower bound of 1
        // keeps a CD of 0 from dividing by zero.
        place->part<Progress>("barWait").setPercent(100 * left / std::max(slot.CD * 60, 1));
        place->setNumber("lbPrice", priceToOpen(slot));
    }

    void getBox() {
        // VIP is offered only when there is no room and a locked place could still give some. With
        // all places open but taken, the box window comes up all the same.
        if (!hasRoom(boxes_) && std::ranges::any_of(boxes_.SlotList, isLocked)) return offerVip();
        giveWayTo(showOnlineBoxWnd());
    }

    OnlineBoxes boxes_;
};

const RegisterWnd<qyOnlineWnd> registered(showOnlineWnd);

}  // namespace
