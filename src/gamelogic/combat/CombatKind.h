#pragma once
#include "battle/qyCombatDefine.h"
#include "gamelogic/combat/CombatScenes.h"

enum class MSG_ID : std::uint16_t;
enum class qyGameEvent;

/// What sets one kind of battle apart for the client: a row of combatKinds.def, which explains it.
struct CombatKind {
    enum Ultimates { ByHand, Auto };

    ECombatType type;
    ECombatScene scene;
    Ultimates ultimates;
    MSG_ID startRequest;
    MSG_ID resultRequest;
    qyGameEvent resultEvent;
    std::string_view wonOpener;
    std::string_view lostOpener;
    std::vector<std::string_view> resultFields;
};

/// Whether it is the start request of one of them.
bool startsFight(MSG_ID request);
