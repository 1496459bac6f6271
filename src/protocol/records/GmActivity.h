#pragma once
#include "base/data/ToldId.h"
#include "protocol/records/GmBaseInfo.h"

/// What all of the operators' activities have. The record of a kind derives from it.
struct GmActivity {
    ToldId ActId;
    ::GmBaseInfo GmBaseInfo;
};
BOOST_DESCRIBE_STRUCT(GmActivity, (), (ActId, GmBaseInfo))

inline ToldId gmActId(const Value& activity) { return activity["ActId"]; }

/// A notice is such a record itself.
inline GmBaseInfo gmBaseInfo(const Value& activity) {
    return readAs<GmBaseInfo>(activity.has("GmBaseInfo") ? activity["GmBaseInfo"] : activity);
}
