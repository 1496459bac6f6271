#include "gamecore/player/activity/qyGmActivityHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/waitingAwards.h"
#include "platform/Log.h"
#include "protocol/records/InfiniteGift.h"

namespace {

const Value& first(std::string_view kind) { return g_GameData["ActivityGm"][kind][0]; }

std::int64_t moment() { return static_cast<std::int64_t>(serverNow()); }

}  // namespace

bool qyGmActivityHandler::isShown(const Value& activity) { return gmBaseInfo(activity).isShownAt(moment()); }
bool qyGmActivityHandler::isRunning(const Value& activity) {
    return activity.isTable() && gmBaseInfo(activity).isRunningAt(moment());
}
bool qyGmActivityHandler::isOver(const Value& activity) { return gmBaseInfo(activity).isOverAt(moment()); }

const Value& qyGmActivityHandler::getInfoByActId(std::string_view kind, const Value& actId) const {
    static const Value nothing;
    const Value::List& all = g_GameData["ActivityGm"][kind].items();
    const auto found = std::ranges::find(all, actId, [](const Value& entry) { return entry["ActId"]; });
    return actId.isNothing() || found == all.end() ? nothing : *found;
}

const Value& qyGmActivityHandler::getRunning(std::string_view kind) const {
    static const Value nothing;
    return isRunning(first(kind)) ? first(kind) : nothing;
}

void qyGmActivityHandler::updateDirectGiftInfo(const Value& changed) {
    Value gifts = g_GameData["ActivityGm"]["DirectGift"];
    if (!gifts.isList()) return;
    for (const Value& gift : changed.items()) {
        const auto isSame = [&](const Value& known) { return known["ActId"] == gift["ActId"]; };
        Value::List& known = gifts.changeItems();
        const auto place = std::ranges::find_if(known, isSame);
        if (place == known.end()) {
            platform::logWarning("can not find valid DirectGift: {}", gift["ActId"].text());
            continue;
        }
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
    if (gift) gift->numberGoods();
    return gift;
}

bool qyGmActivityHandler::getGmActivityDoubleDrop(EActDoubleDropType type) const {
    return anyRow(g_GameData["ActivityGm"]["DoubleDrop"], [&](const Value& entry) {
        return equals(entry["Type"], static_cast<int>(type)) && isRunning(entry);
    });
}

std::vector<TimeHero> qyGmActivityHandler::getTimeHeroes() const {
    std::vector<TimeHero> running;
    for (const Value& entry : g_GameData["ActivityGm"]["LimitTimeHero"].items()) {
        if (isRunning(entry)) running.push_back(readAs<TimeHero>(entry));
    }
    return running;
}

std::optional<TimeHero> qyGmActivityHandler::getTimeHeroInfoByActId(const Value& actId) const {
    const Value& hero = getInfoByActId("LimitTimeHero", actId);
    return hero.isTable() ? std::optional(readAs<TimeHero>(hero)) : std::nullopt;
}

bool qyGmActivityHandler::hasTimeHeroGift() const {
    return std::ranges::any_of(getTimeHeroes(),
                               [](const TimeHero& hero) { return hero.hasGift(serverNow()); });
}

bool qyGmActivityHandler::hasInfiniteGift() const {
    const Value& gift = getRunning("InfiniteGift");
    return hasWaitingAward(gift["TargetList"]) || anyRow(gift["GoodsList"], [](const Value& goods) {
               return isWaiting(goods["State"]) && equals(goods["GoodsId"], 0);
           });
}

bool qyGmActivityHandler::hasTurntableGift() const {
    const Value& turntable = first("LocalTurntable");
    return hasWaitingAward(turntable["BoxsState"]) ||
           (isRunning(turntable) && g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::GoldenKey, 1));
}

bool qyGmActivityHandler::isTurntableRankTime() const { return isOver(first("LocalTurntable")); }

bool qyGmActivityHandler::hasWawajiRedPoint() const {
    const Value& machine = first("LimitTimeCatcher");
    return anyRowWith(machine["TargetList"], "Count", 1) ||
           (isRunning(machine) && machine["CoinCount"].number() > 0);
}

bool qyGmActivityHandler::hasPrivilegeDrawGift() const {
    return hasWaitingAward(getRunning("PrivilegeDraw")["BoxsState"]);
}
