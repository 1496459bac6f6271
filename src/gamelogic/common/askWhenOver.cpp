#include "gamelogic/common/askWhenOver.h"

#include "base/util/Durations.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"

namespace {

/// From when on a question about a moment may be asked again.
struct AskedMoments {
    std::map<std::pair<MessageId, std::int64_t>, double> again;
};

}  // namespace

void askWhenOver(std::int64_t moment, MessageId question) {
    double& again = g_Self->part<AskedMoments>().again[{question, moment}];
    if (secondsUntil(std::max(static_cast<double>(moment), again)) > 0) return;
    again = serverNow() + kMinute;
    g_WsMsgHandler->ask({question});
}
