#pragma once
#include "base/data/Value.h"

/// The battle pass with its four tracks.
class qyZhanlingHandler {
public:
    /// The whole record; nothing empties it.
    void updateZhanLingData(const Value& record);
    /// Whether a free award waits on a track, or on any of them.
    bool hasTrackNotify(std::string_view track) const;
    bool hasNotify() const;
};
