#include "localserver/NewDay.h"

#include "localserver/ServerTime.h"

bool startDay(Role& role) {
    if (role.notes.Day >= serverDay()) return false;
    role.notes.Day = serverDay();
    OnNewDay::run(role);
    return true;
}
