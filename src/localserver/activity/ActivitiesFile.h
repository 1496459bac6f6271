#pragma once
#include "localserver/OperatorsFile.h"

/// The operators' activities by kind, with whole awards.
extern const OperatorsFile kActivitiesFile;

/// The funds are one activity each, all other kinds lists.
std::span<const Value> activitiesIn(const Value& kind);
std::span<Value> activitiesIn(Value& kind);
