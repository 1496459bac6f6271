/*
 * Collects the names of the standing activities and lets the operators' welfare file use just
 * those.
 */
#include "localserver/welfare/StandingActivity.h"

std::set<std::string, std::less<>>& standingActivities() {
    // Made on the first call, so activities constructed as statics in other files can register in
    // any order.
    static std::set<std::string, std::less<>> names;
    return names;
}

const OperatorsFile kWelfareFile{"welfare",
                                 [](std::string_view name) { return standingActivities().contains(name); }};
