#pragma once
#include <optional>

#include "base/data/Value.h"
#include "protocol/ErrorCode.h"

/// What a server makes of a request: an answer's data, or the reason why not.
struct Reply {
    Reply(Value answer) : data(std::move(answer)) {}
    Reply(EErrorCode reason) : refusal(reason) {}

    Value data;
    std::optional<EErrorCode> refusal;
};
