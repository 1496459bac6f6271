#pragma once
#include "gamebase/data/Value.h"
#include "gamecore/table/GameEnums.h"

/// Everything that is given, paid or shown as a reward.
struct AwardTriple {
    ECommonAwardType awardType{};
    /// A template id where the type needs one, else 0 or -1.
    int awardId = 0;
    int awardCount = 0;

    bool operator==(const AwardTriple&) const = default;
};

/// Reads a triple in any of its forms: [type, id, count] of tables and settings, the server's {Type, Id,
/// Count}, or a record with the names above.
AwardTriple readAward(const Value& written);
/// Anything but a list of triples is an empty list.
std::vector<AwardTriple> readAwards(const Value& written);

bool readCell(std::string_view cell, std::vector<AwardTriple>& into);
