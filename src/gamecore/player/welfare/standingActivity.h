#pragma once
#include "base/data/readIfTold.h"
#include "gamecore/GameData.h"

/// What the server tells of an activity that never ends, a member of `ActivityAct`:
/// `standing<SignIn>("DailySign")`. Nothing while it told nothing.
template <class Record>
std::optional<Record> standing(std::string_view activity) {
    return readIfTold<Record>(g_GameData["ActivityAct"][activity]);
}
