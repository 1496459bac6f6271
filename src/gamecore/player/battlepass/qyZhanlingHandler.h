#pragma once

/// The battle pass with its four tracks.
class qyZhanlingHandler {
public:
    /// Whether a free award waits on one of them.
    bool hasNotify() const;
};
