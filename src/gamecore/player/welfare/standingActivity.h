#pragma once
#include "base/data/Described.h"
#include "gamecore/GameData.h"

/// What the server tells of an activity that never ends, a member of `ActivityAct`: `standing<SignIn>("DailySign")`.
/// Nothing while it told nothing.
template <class Record>
std::optional<Record> standing(std::string_view activity) {
    const Value& told = g_GameData["ActivityAct"][activity];
    return told.isTable() ? std::optional(readAs<Record>(told)) : std::nullopt;
}
