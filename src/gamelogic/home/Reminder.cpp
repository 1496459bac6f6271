/*
 * Spaces out repeated requests for a stale record: at once, then after 3, 6, 12 seconds and so on,
 * up to 300. A fresh record sets the pause back to 3.
 */
#include "gamelogic/home/Reminder.h"

#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "platform/Clock.h"

void Reminder::update(bool isOutOfDate) {
    if (!isOutOfDate) {
        pause_ = kFirstPause;
        return;
    }
    if (os_timenow() < due_) return;
    due_ = os_timenow() + pause_;
    pause_ = std::min(pause_ * 2, kLongestPause);

    askUnnoticed(request_, arguments_);
}
