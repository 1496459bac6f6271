#pragma once
#include "base/util/nameHash.h"

/// What the data side tells the screens. An event carries nothing: its handlers read what changed.
enum class GameEvent : std::uint64_t;

/// `EVENT(Event_Chat_Horn);` makes qyGameEvent::Event_Chat_Horn. A feature's events stand in its own
/// Events.h, as in gamecore/player/chat, so that a new one concerns nobody else.
#define EVENT(name)                                   \
    namespace qyGameEvent {                           \
    inline constexpr GameEvent name{nameHash(#name)}; \
    }

// Those of the whole game
EVENT(Event_NewDay);       ///< the server has told what the day brings
EVENT(Event_Reconnected);  ///< and has told the game anew: answers may have got lost
EVENT(Event_Update_Wealth);
EVENT(Event_Update_Diamond);
EVENT(Event_Update_BaseInfo);
EVENT(Event_Update_CapacityInfo);
