#pragma once
#include <string>

#include "battle/ECombatBubble.h"
#include "engine/Text.h"

enum class EBubbleArrowType { None, Up, Down };

/// How words or numbers over a unit look.
struct BubbleWords {
    ECombatBubble kind{};
    /// Under which the words stand in config/language: "combatbubble.MpUp". "" for plain numbers.
    std::string_view key;
    EBubbleArrowType arrow{};
    engine::Gradient shade;
    /// For how many seconds words stay in full.
    double hold = 1;

    std::string text() const;
};

const BubbleWords& getBubbleText(ECombatBubble kind);
/// Null for an unknown key.
const BubbleWords* findBubbleText(std::string_view key);
