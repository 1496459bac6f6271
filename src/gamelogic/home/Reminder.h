#pragma once
#include "base/data/Value.h"
#include "protocol/Messages.h"

/// Asks the server again for a record whose time has run out: unseen by the player, and ever more seldom for
/// as long as the record stays as it is.
class Reminder {
public:
    explicit Reminder(MessageId request, Value arguments = {})
        : request_(request), arguments_(std::move(arguments)) {}
    /// Once a second.
    void update(bool isOutOfDate);

private:
    static constexpr double kFirstPause = 3, kLongestPause = 300;

    MessageId request_;
    Value arguments_;
    double pause_ = kFirstPause;
    double due_ = 0;
};
