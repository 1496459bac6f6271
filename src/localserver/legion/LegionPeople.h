#pragma once
#include "localserver/Services.h"

/// The legion's people as answers list them, `MemberList` and `ManagerInfo`: the highest offices first, then
/// who has donated most.
Value memberDetail(const Request& request);
