/*
 * Counts down the event's remaining time and tells whether awards wait in its sections. The
 * countdown is written back to the same shared field that getSevenLessTime reads, so update needs
 * the seconds passed since its last call. The award checks read the shared record afresh each
 * time.
 */
#include "gamecore/player/activity/qySevenHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "protocol/records/ActivityOs.h"

static ActivityOs event() { return told<ActivityOs>(); }

void qySevenHandler::update(double seconds) {
    // Nothing is stored until the server has told of the event. With 0.5 seconds left and 1
    // passed, the result is 0, not -0.5.
    if (ifTold(&ActivityOs::OsBaseInfo))
        g_GameData.store("ActivityOs.OsBaseInfo.LeftTm", std::max(getSevenLessTime() - seconds, 0.0));
}

bool qySevenHandler::getSevenVisible() const { return isTold<ActivityOs>(); }

double qySevenHandler::getSevenLessTime() const { return event().OsBaseInfo.LeftTm; }

bool qySevenHandler::hasSignGift() const { return hasWaitingAward(event().LoginAward.LoginAwardList); }
bool qySevenHandler::hasStarGift() const { return hasWaitingAward(event().StarAward); }
bool qySevenHandler::hasLevelGift() const { return hasWaitingAward(event().LevelAward); }
bool qySevenHandler::hasPataGift() const { return hasWaitingAward(event().PataAward); }
bool qySevenHandler::hasArenaGift() const { return hasWaitingAward(event().ArenaAward); }
bool qySevenHandler::hasPowerGift() const { return hasWaitingAward(event().FVAward); }
bool qySevenHandler::hasChargeGift() const { return hasWaitingAward(event().RechargeAward); }

bool qySevenHandler::hasSevenGift() const {
    return hasSignGift() || hasStarGift() || hasLevelGift() || hasPataGift() || hasArenaGift() ||
           hasPowerGift() || hasChargeGift();
}
