#pragma once
#include "base/data/Described.h"
#include "base/text/ServerText.h"

/// Something of the past that a server tells players who ask for it.
struct ServerLogEntry {
    std::int64_t LogTm = 0;
    ServerText Log;
};
BOOST_DESCRIBE_STRUCT(ServerLogEntry, (), (LogTm, Log))
