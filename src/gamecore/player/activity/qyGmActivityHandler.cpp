/*
 * Answers what the operators' timed activities offer the player right now. Nearly every query
 * fetches the kind's entries afresh, checks their times against the server clock, and reads the
 * entry as a typed record only after that, so no result is kept between calls. A static empty
 * Value stands for "no such activity", which lets lookups return references. updateDirectGiftInfo
 * is the one method here that writes: it changes the list of direct gifts and stores it back into
 * the shared game data.
 */
#include "gamecore/player/activity/qyGmActivityHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/waitingAwards.h"
#include "platform/Log.h"
#include "protocol/records/DoubleDrop.h"
#include "protocol/records/GmDraw.h"
#include "protocol/records/InfiniteGift.h"
#include "protocol/records/TimeCatcher.h"

namespace {

std::int64_t moment() { return static_cast<std::int64_t>(serverNow()); }

}  // namespace

bool qyGmActivityHandler::isShowTime(std::int64_t start, std::int64_t end) {
    return GmBaseInfo::isBetween(start, moment(), end);
}
// Goes by the show times, which are separate from the action times, so an activity may be shown
// without running.
bool qyGmActivityHandler::isShown(const Value& activity) {
    const GmBaseInfo times = gmBaseInfo(activity);
    return isShowTime(times.ShowStartTm, times.ShowEndTm);
}
// The table test comes first, so the empty Value that getRunning and getInfoByActId return for
// nothing counts as not running.
bool qyGmActivityHandler::isRunning(const Value& activity) {
    return activity.isTable() && runs(gmStageOf(activity));
}
bool qyGmActivityHandler::isRunning(const GmActivity& activity) {
    return runs(gmStageOf(activity.GmBaseInfo));
}
bool qyGmActivityHandler::isOver(const Value& activity) { return gmBaseInfo(activity).isOverAt(moment()); }

// A hit is a reference into the kind's list, so don't hold it across a store that changes that
// list.
const Value& qyGmActivityHandler::getInfoByActId(std::string_view kind, const ToldId& actId) const {
    static const Value nothing;
    const Value::List& all = gmActivities(kind).items();
    // An entry without an ActId is passed over before its id is read.
    const auto found = std::ranges::find_if(
        all, [&](const Value& entry) { return entry.has("ActId") && gmActId(entry) == actId; });
    return found == all.end() ? nothing : *found;
}

// Tests just the entry that currentGmActivity picks; if that one doesn't run, no other entry of
// the kind is tried here.
const Value& qyGmActivityHandler::getRunning(std::string_view kind) const {
    static const Value nothing;
    const Value& current = currentGmActivity(kind);
    return isRunning(current) ? current : nothing;
}

// With gifts 1, 2, 3 known and 2 changed, the list becomes 1, 3, 2. If the same id comes twice in
// one answer, the later entry replaces the earlier. An unknown id is logged and not added.
void qyGmActivityHandler::updateDirectGiftInfo(const Value& changed) {
    Value gifts = gmActivities("DirectGift");
    if (!gifts.isList()) return;
    for (const Value& gift : changed.items()) {
        Value::List& known = gifts.changeItems();
        const auto place = std::ranges::find(known, gmActId(gift), gmActId);
        if (place == known.end()) {
            platform::logWarning("can not find valid DirectGift: {}", gmActId(gift));
            continue;
        }
        // The erase has to come before the push_back, which may make the iterator invalid.
        known.erase(place);
        known.push_back(gift);
    }
    g_GameData.store("ActivityGm.DirectGift", gifts);
}

double qyGmActivityHandler::getDirectGiftLeftTime() const {
    const auto gift = getDirectGiftInfo();
    return gift ? secondsUntil(gift->GmBaseInfo.ActEndTm) : -1;
}

std::optional<InfiniteGift> qyGmActivityHandler::getInfiniteGiftInfo() const {
    auto gift = getRunningAs<InfiniteGift>("InfiniteGift");
    // The record is read anew on each call, so its goods must be numbered each time.
    if (gift) gift->numberGoods();
    return gift;
}

bool qyGmActivityHandler::getGmActivityDoubleDrop(EActDoubleDropType type) const {
    // Looks through all entries instead of the current one, so drops of different types can run
    // side by side.
    return anyRow(gmActivities("DoubleDrop"), [&](const Value& entry) {
        return readAs<DoubleDrop>(entry).Type == type && isRunning(entry);
    });
}

std::vector<TimeHero> qyGmActivityHandler::getTimeHeroes() const {
    std::vector<TimeHero> running;
    for (const Value& entry : gmActivities("LimitTimeHero").items()) {
        if (isRunning(entry)) running.push_back(readAs<TimeHero>(entry));
    }
    return running;
}

std::optional<TimeHero> qyGmActivityHandler::getTimeHeroInfoByActId(const ToldId& actId) const {
    const Value& hero = getInfoByActId("LimitTimeHero", actId);
    // The table test tells a real entry from the empty Value of a failed lookup.
    return hero.isTable() ? std::optional(readAs<TimeHero>(hero)) : std::nullopt;
}

bool qyGmActivityHandler::hasTimeHeroGift() const {
    return std::ranges::any_of(getTimeHeroes(),
                               [](const TimeHero& hero) { return hero.hasGift(serverNow()); });
}

// Goods count only when they are both Ready and free; one that is ready but costs something lights
// nothing. Once the activity stops running there is no record, and waiting target awards no longer
// count either.
bool qyGmActivityHandler::hasInfiniteGift() const {
    const auto gift = getInfiniteGiftInfo();
    return gift && (hasWaitingAward(gift->TargetList) ||
                    std::ranges::any_of(gift->GoodsList, [](const InfiniteGift::Goods& goods) {
                        return goods.State == InfiniteGift::GoodsState::Ready && goods.isFree();
                    }));
}

// Reads the current turntable whether it runs or not, so boxes still waiting count after its end.
// A golden key counts only while it runs.
bool qyGmActivityHandler::hasTurntableGift() const {
    const Value& turntable = currentGmActivity("LocalTurntable");
    return hasWaitingAward(readAs<GmDraw>(turntable).BoxsState) ||
           (isRunning(turntable) && g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::GoldenKey, 1));
}

bool qyGmActivityHandler::isTurntableRankTime() const {
    const std::int64_t end = gmBaseInfo(currentGmActivity("LocalTurntable")).ActEndTm;
    // An end of 0 means no end time; without the first test it would pass as long over. The second
    // of the end itself already counts as ranking time.
    return end > 0 && end <= moment();
}

bool qyGmActivityHandler::hasWawajiRedPoint() const {
    const Value& machine = currentGmActivity("LimitTimeCatcher");
    const auto catcher = readAs<TimeCatcher>(machine);
    // Only tokens with a count of exactly 1 light the point, running or not; coins need a running
    // machine.
    return std::ranges::count(catcher.TargetList, 1, &TimeCatcher::Token::Count) > 0 ||
           (isRunning(machine) && catcher.CoinCount > 0);
}

bool qyGmActivityHandler::hasPrivilegeDrawGift() const {
    // Unlike the turntable's, these boxes count only while the activity runs.
    const auto draw = getRunningAs<GmDraw>("PrivilegeDraw");
    return draw && hasWaitingAward(draw->BoxsState);
}
