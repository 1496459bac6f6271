#pragma once
#include "base/data/readIfTold.h"
#include "gamecore/GameData.h"

inline const Value& standingTold(std::string_view activity) { return g_GameData["ActivityAct"][activity]; }
inline bool isStandingTold(std::string_view activity) { return standingTold(activity).isTable(); }

/// What the server tells of an activity that never ends, a member of `ActivityAct`:
/// `standing<SignIn>("DailySign")`. Nothing while it told nothing.
template <class Record>
std::optional<Record> standing(std::string_view activity) {
    return readIfTold<Record>(standingTold(activity));
}
