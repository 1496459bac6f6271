#pragma once
#include "protocol/records/LuckyDiamond.h"
#include "protocol/records/OnlineBoxes.h"

/// The standing activities that have no tab in the welfare window.
class qyActivityHandler {
public:
    // An award for each chapter cleared.
    bool isBar50Getted(int chapter) const;
    bool isBar50Over() const;
    bool hasBar50Gift() const;

    // Boxes that come with time online and open some hours later.
    /// Nothing for a slot that isn't there.
    std::optional<OnlineBoxes::Slot> getOnlineSlotInfo(int index) const;
    /// Whether a slot that the player's VIP level opens is free.
    bool hasBoxSlot() const;
    /// Whether a box can be drawn for nothing, and has a place.
    bool hasOnlineFreeRand() const;
    bool hasOnlineBoxCanGet() const;
    bool hasOnlineNotify() const { return hasOnlineFreeRand() || hasOnlineBoxCanGet(); }

    bool hasCreateRoleAwardNotify() const;

    /// Who has won diamonds lately.
    std::vector<LuckyWinner> RecordList;
};
