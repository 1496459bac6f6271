#pragma once
#include "base/data/Value.h"

// config/localserver/activities.json: what the operators have set today.

/// The activities by kind, with whole awards. Null while the file can't be read.
const Value* listedActivities();
/// The funds are one activity each, all other kinds lists.
std::span<const Value> activitiesIn(const Value& kind);
std::span<Value> activitiesIn(Value& kind);

/// Stands in for the file while it lives. Tests set what operators might, or nothing for a file that can't be
/// read.
class OtherActivities {
public:
    explicit OtherActivities(std::optional<Value> written);
    ~OtherActivities();
    OtherActivities(const OtherActivities&) = delete;

private:
    std::optional<Value> replaced_;
};
