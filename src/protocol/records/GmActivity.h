#pragma once
#include "protocol/records/GmBaseInfo.h"

/// What all of the operators' activities have. The record of a kind derives from it.
struct GmActivity {
    Value ActId;
    ::GmBaseInfo GmBaseInfo;
};
BOOST_DESCRIBE_STRUCT(GmActivity, (), (ActId, GmBaseInfo))

inline const Value& gmActId(const Value& activity) { return activity["ActId"]; }

/// A notice is such a record itself.
inline GmBaseInfo gmBaseInfo(const Value& activity) {
    return readAs<GmBaseInfo>(activity.has("GmBaseInfo") ? activity["GmBaseInfo"] : activity);
}
