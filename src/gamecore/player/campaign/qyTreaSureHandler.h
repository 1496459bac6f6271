#pragma once
#include "protocol/records/TreasureInfo.h"

/// The treasure hunts of the campaign's chapters.
class qyTreaSureHandler {
public:
    /// What the latest hunt or box gave.
    Value treaSurewardList;

    /// Nothing for a chapter in which the player hasn't hunted.
    std::optional<TreasureInfo::Chapter> getTreaSureInfoById(int forceId) const;
    /// Whether the level that opens the chapter's hunt is won.
    bool isOpen(int forceId) const;
    /// A box waits, or can be hunted for with the magnifiers at hand.
    bool hasRedPoint(int forceId) const;
};
