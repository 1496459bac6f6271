#pragma once
#include "localserver/Note.h"

/// The player's share in the dispute between legions.
struct Dispute {
    /// Today's, and when the next is allowed.
    int AttackNum = 5;
    std::int64_t AttackNextTm = 0;
    /// Won for the present legion.
    int Prestige = 0;
};
BOOST_DESCRIBE_STRUCT(Dispute, (), (AttackNum, AttackNextTm, Prestige))

extern const Note<Dispute> kDispute;
