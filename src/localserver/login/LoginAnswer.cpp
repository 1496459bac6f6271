/*
 * Builds the login answer in layers: the written game, the clock, what the hooks add, and last the
 * removal of what opens later.
 */
#include "localserver/login/LoginAnswer.h"

#include "localserver/ServerTime.h"
#include "localserver/login/Openings.h"

Value loginAnswer(const Role& role) {
    Value answer = role.game.written();
    answer.set("GameEnvInfo", gameEnvironment());
    OnLoginAnswer::run(role, answer);
    // Must come after the hooks, or what they add would escape the level check.
    leaveOutWhatIsToCome(role, answer);
    return answer;
}

Value gameEnvironment() { return toValue(GameEnvInfo{static_cast<double>(serverTime()), kServerTimeZone}); }
