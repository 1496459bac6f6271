#include "gamelogic/home/Reminder.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "platform/Clock.h"

void Reminder::update(bool isOutOfDate) {
    if (!isOutOfDate) {
        pause_ = kFirstPause;
        return;
    }
    if (os_timenow() < due_) return;
    due_ = os_timenow() + pause_;
    pause_ = std::min(pause_ * 2, kLongestPause);

    const bool needsCircle = std::exchange(g_WsMsgHandler->sendMsgNeedCircle, false);
    request_();
    g_WsMsgHandler->sendMsgNeedCircle = needsCircle;
}
