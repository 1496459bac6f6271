#include "gamecore/player/battlepass/qyZhanlingHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "tables/battlepass/qyZhanlingTable.h"

void qyZhanlingHandler::updateZhanLingData(const Value& record) {
    g_GameData.store("ActivityZhanLing", record);
}

bool qyZhanlingHandler::hasTrackNotify(std::string_view name) const {
    const Value& track = g_GameData["ActivityZhanLing"][name];
    return hasStepBetween(battlePassSteps(name), &qyZhanlingRecord::score, track["LowAward"].number(),
                          track["Reach"].number());
}

bool qyZhanlingHandler::hasNotify() const {
    return hasTrackNotify("BarMoney") || hasTrackNotify("Gold") || hasTrackNotify("HeroUpgrade") ||
           hasTrackNotify("HeroXilian");
}
