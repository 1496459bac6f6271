#include "localserver/activity/doubleDrops.h"

#include "localserver/activity/GmActivities.h"

std::vector<Award> withDoubleDrops(const Role& role, EActDoubleDropType type, std::vector<Award> awards) {
    const auto isMeant = [type](const Value& activity) { return activity["Type"] == Value(type); };
    if (!isActivityOn(role, "DoubleDrop", isMeant)) return awards;
    for (Award& award : awards) award.awardCount *= 2;
    return awards;
}
