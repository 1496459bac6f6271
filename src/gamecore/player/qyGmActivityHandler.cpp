/*
 * Judges by the server's time whether operator activities run. The DiscountBar and DiscountShop
 * checks look at the first entry of their kind, the double drop at entries of its type until one
 * runs.
 */
#include "gamecore/player/qyGmActivityHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

bool qyGmActivityHandler::isShowTime(double start, double end) const {
    const double now = g_Self->kTimeHandler->getServerTime();
    // A 0 on one side only is a real limit: 0 to 500 runs until 500, but 100 to 0 never runs.
    return (start == 0 && end == 0) || (start <= now && now <= end);
}

bool qyGmActivityHandler::isRunning(const Value& entry) const {
    const Value& times = entry["GmBaseInfo"];
    return entry.isRecord() && isShowTime(times["ActStartTm"].number(), times["ActEndTm"].number());
}

bool qyGmActivityHandler::isFirstRunning(std::string_view kind) const {
    return isRunning(g_GameData["ActivityGm"][kind][0]);
}

bool qyGmActivityHandler::getGmActivityDoubleDrop(EActDoubleDropType type) const {
    return std::ranges::any_of(g_GameData["ActivityGm"]["DoubleDrop"].items(), [&](const Value& entry) {
        return entry["Type"].integer() == static_cast<int>(type) && isRunning(entry);
    });
}
