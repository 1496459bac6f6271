#pragma once
#include "base/data/loadJson.h"
#include "localserver/activity/ActivitiesFile.h"

/// The operators' file as it is shipped, for a test to change and to put in force by `OtherContent`.
inline Value writtenActivities() { return loadJson("config/localserver/activities.json").value(); }
