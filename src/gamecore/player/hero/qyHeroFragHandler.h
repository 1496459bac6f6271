#pragma once
#include "protocol/records/ItemEntry.h"
#include "tables/hero/HeroEnums.h"

/// The fragments from which heroes are composed and raised in stars.
class qyHeroFragHandler {
public:
    int getHeroFragCount(int templateId) const;
    const FragEntry* getHeroFragData(int templateId) const;

    struct Needs {
        double needFrag = 0;
        /// Soul jade, whatever the name says.
        int needGold = 0;
    };
    /// What a hero's next star takes, or getting the hero at all.
    Needs getHeroComposeNeeds(int templateId) const;
    bool isEnough(const FragEntry& frag) const;

    /// Whether a hero can rise a star. One that can't any more, or isn't owned, asks whether the temple has
    /// use for it.
    bool getHeroCanStarUp(int templateId) const;
    /// Whether a room of the temple, or any, can take fragments now.
    bool getHeroCanTemple(std::optional<ETempleRoomType> room = {}) const;

    /// Heroes that the player doesn't own: those whose fragments are in the bag and those that are shown
    /// before, the nearest to being composed first.
    std::vector<FragEntry> getSortedHeroFragsByType() const;
};
