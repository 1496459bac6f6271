#include "gamecore/player/activity/qySevenHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"

namespace {

const Value& event() { return g_GameData["ActivityOs"]; }

}  // namespace

void qySevenHandler::update(double seconds) {
    if (event()["OsBaseInfo"].isRecord())
        g_GameData.store("ActivityOs.OsBaseInfo.LeftTm", std::max(getSevenLessTime() - seconds, 0.0));
}

bool qySevenHandler::getSevenVisible() const { return event().isRecord(); }

double qySevenHandler::getSevenLessTime() const { return event()["OsBaseInfo"]["LeftTm"].number(); }

bool qySevenHandler::hasSevenGift() const {
    constexpr std::string_view kSections[] = {"StarAward",  "LevelAward", "PataAward",
                                              "ArenaAward", "FVAward",    "RechargeAward"};
    return hasWaitingAward(event()["LoginAward"]["LoginAwardList"]) ||
           std::ranges::any_of(kSections, [](auto section) { return hasWaitingAward(event()[section]); });
}
