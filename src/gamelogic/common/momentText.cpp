#include "gamelogic/common/momentText.h"

#include "base/text/TimeText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

std::string momentText(double stamp) {
    const double server = stamp + g_Self->kTimeHandler->getTimeZoneDelt();
    return qyUtil::SprintfYYYYMMDD(stamp) + ' ' + qyUtil::SprintfHHMM(server);
}
