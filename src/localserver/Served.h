#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"

/// After every request that changed the role: the role as it was and as it is, and the answer. Whoever works out
/// from the role what the client is told marks here what it must ask for again.
using OnServed = Hook<struct ServedMoment, const Role& /*before*/, Role&, const Value& /*answer*/>;
