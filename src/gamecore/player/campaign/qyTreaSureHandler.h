#pragma once
#include "base/data/Value.h"

/// The treasure hunts of the campaign's chapters: g_GameData["TreasureInfo"].
class qyTreaSureHandler {
public:
    /// What the latest hunt or box gave.
    Value treaSurewardList;

    /// Nothing for a chapter in which the player hasn't hunted.
    const Value& getTreaSureInfoById(int forceId) const;
    /// Whether the level that opens the chapter's hunt is won.
    bool isOpen(int forceId) const;
    /// A box waits, or can be hunted for with the magnifiers at hand.
    bool hasRedPoint(int forceId) const;
};
