#pragma once
#include <functional>

#include "base/data/Value.h"
#include "protocol/Messages.h"

struct Rehearsed {
    MessageId id{};
    Value request;
};

/// The requests that the senders called in `send` would send. None goes out, and nothing is remembered of
/// them.
std::vector<Rehearsed> rehearse(const std::function<void()>& send);
