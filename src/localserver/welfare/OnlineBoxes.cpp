/*
 * Keeps a queue of timed boxes for a player. A roll puts a weighted random box into a free slot
 * and sets its end behind the waits already queued; opening one charges diamonds for the time
 * left, draws its contents and pulls the later ends forward. The handlers work on a copy of the
 * record, so a refusal leaves the stored one as it was. RandomCount sets the price of the next
 * roll, so setTerms has to follow a change to it.
 */
#include "protocol/records/OnlineBoxes.h"

#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareSettings.h"

// Boxes are rolled into slots and open one after the other: the wait of each begins when the one before is
// over. Impatient players pay for what is left of it.
namespace {

const StandingActivity<OnlineBoxes> kBoxes{"OnlineBox"};

const OnlineBoxSettings& design() { return kOnlineTable; }

// Rolls past the end of the cost list pay its last entry: with costs of 0, 10 and 20, a
// RandomCount of 1 gives 10 and one of 5 gives 20.
void setTerms(OnlineBoxes& boxes) {
    boxes.DailyCount = design().dailyNum;
    const std::vector<int>& costs = design().randCost;
    const auto rolls = static_cast<std::size_t>(boxes.RandomCount);
    boxes.RandomCost = costs.empty() ? 0 : costs[std::min(rolls, costs.size() - 1)];
}

// Starts from now, so that with no box waiting, or just finished ones, the new wait begins at once
// and not in the past.
std::int64_t endOfLastWait(const OnlineBoxes& boxes) {
    std::int64_t end = serverTime();
    for (const auto& slot : boxes.SlotList) {
        if (!slot.isEmpty()) end = std::max(end, slot.EndTm);
    }
    return end;
}

Reply roll(const Request& request) {
    Role& role = request.role;
    OnlineBoxes boxes = kBoxes.of(role);
    const auto slot = std::ranges::find_if(boxes.SlotList, [&](const OnlineBoxes::Slot& each) {
        return each.isEmpty() && each.Vip <= role.game.BaseInfo.VipLevel;
    });
    if (boxes.rollsLeft() <= 0 || slot == boxes.SlotList.end()) return EErrorCode::ExchangedOut;
    // The price was set by the last setTerms, so the player pays what the stored record says.
    // Refusals come before it, so that they cost nothing.
    if (boxes.RandomCost > 0) {
        if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, boxes.RandomCost}}))
            return *lack;
    }
    Dice dice = diceFor(request);
    const auto& box = drawByWeight(design().randBoxs, &OnlineBoxSettings::Box::weight, dice);
    slot->EndTm = endOfLastWait(boxes) + getCdByBoxid(box.boxid);
    slot->CD = box.cd;
    slot->BoxId = box.boxid;
    ++boxes.RandomCount;
    setTerms(boxes);
    return kBoxes.keep(role, boxes);
}

Reply open(const Request& request) {
    Role& role = request.role;
    OnlineBoxes boxes = kBoxes.of(role);
    const auto slot =
        std::ranges::find(boxes.SlotList, request.body["Index"].integer(), &OnlineBoxes::Slot::Index);
    if (slot == boxes.SlotList.end() || slot->isEmpty()) return EErrorCode::IllegalRequest;
    const std::int64_t left = std::max<std::int64_t>(slot->EndTm - serverTime(), 0);
    // More left than the box's own wait means that its turn hasn't begun. Two boxes of 600 seconds
    // rolled at 0 end at 600 and 1200: at 100 the second has 1100 left and is refused, the first
    // has 500 and may be bought out.
    if (left > getCdByBoxid(slot->BoxId)) return EErrorCode::CoolingDown;

    // Fractions of a diamond are dropped: 90 seconds at 2 a minute cost 3, while 20 seconds come
    // to 0.67 and are free.
    const int price = static_cast<int>(static_cast<double>(left) / 60 * design().cdMinuteCost);
    if (price > 0) {
        if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    }
    constexpr std::size_t kWeight = 3;
    Dice dice = diceFor(request);
    const std::vector<Value> contents = getOnlineRandBoxByIndex(slot->BoxId).randItems;
    giveAwards(role, {readAward(drawByWeight(contents, kWeight, dice))});
    // The time bought off goes from the boxes behind as well. Opening the first at 100 with 500
    // left moves the second from 1200 to 700, which is its full 600 from now.
    for (auto& later : boxes.SlotList) {
        if (later.EndTm > slot->EndTm) later.EndTm -= left;
    }
    *slot = {.Index = slot->Index, .Vip = slot->Vip};
    return kBoxes.keep(role, boxes);
}

/// No box waits for longer than if it had been rolled now, after those before it.
const OnSetBack waited{[](Role& role) {
    OnlineBoxes boxes = kBoxes.of(role);
    std::vector<OnlineBoxes::Slot*> queue;
    for (auto& slot : boxes.SlotList)
        if (!slot.isEmpty()) queue.push_back(&slot);
    // The ends give the order of the queue. It points into SlotList, which must not grow or shrink
    // while the queue is in use.
    std::ranges::sort(queue, {}, &OnlineBoxes::Slot::EndTm);
    std::int64_t before = serverTime();
    for (auto* slot : queue) {
        // Ends are only ever brought closer. At 1000, two boxes of 600 seconds that end at 5000
        // and 5600 get 1600 and 2200.
        slot->EndTm = std::min(slot->EndTm, before + getCdByBoxid(slot->BoxId));
        before = std::max(before, slot->EndTm);
    }
    kBoxes.keep(role, boxes);
}};

const OnNewDay offered{[](Role& role) {
    OnlineBoxes boxes = kBoxes.of(role);
    const std::vector<int>& vipLevels = design().slotVip;
    // Adds the slots that the settings have beyond those in the record. Slots already there keep
    // their boxes overnight.
    for (std::size_t place = boxes.SlotList.size(); place < vipLevels.size(); ++place)
        boxes.SlotList.push_back({.Index = static_cast<int>(place) + 1, .Vip = vipLevels[place]});
    boxes.RandomCount = 0;
    setTerms(boxes);
    kBoxes.keep(role, boxes);
}};
const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_OnlineBoxRandom_Req, roll},
    {MSG_ID::WS_ActivityAct_OnlineBoxAward_Req, open},
};

}  // namespace
