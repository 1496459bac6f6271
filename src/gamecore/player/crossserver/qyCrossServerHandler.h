#pragma once
#include "base/data/Value.h"

/// The war between the players of several servers.
class qyCrossServerHandler {
public:
    /// Nothing until the server has been asked.
    Value crossServerSelfDetail;
};
