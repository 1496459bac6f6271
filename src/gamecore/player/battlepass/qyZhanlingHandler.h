#pragma once
#include "protocol/records/BattlePass.h"

/// The battle pass with its four tracks.
class qyZhanlingHandler {
public:
    /// The whole record; nothing empties it.
    void updateZhanLingData(const Value& record);
    /// Tracks go by their keys in the settings.
    BattlePassTrack stateOf(std::string_view track) const;
    /// Whether a free award waits on a track, or on any of them.
    bool hasTrackNotify(std::string_view track) const;
    bool hasNotify() const;
};
