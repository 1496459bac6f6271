/*
 * Returns a victory's awards twice over while a DoubleDrop activity of the asked type is on,
 * otherwise unchanged; giving them is left to the caller.
 */
#include "localserver/activity/doubleDrops.h"

#include "localserver/activity/GmActivities.h"
#include "protocol/records/DoubleDrop.h"
#include "tables/common/addAward.h"

std::vector<Award> withDoubleDrops(const Role& role, EActDoubleDropType type, std::vector<Award> awards) {
    const auto isMeant = [type](const DoubleDrop& activity) { return activity.Type == type; };
    return isActivityOn(role, "DoubleDrop", isMeant) ? timesOver(std::move(awards), 2) : awards;
}
