#pragma once

/// The tavern, where heroes are recruited.
class qyPubHandler {
public:
    // Whether a draw is free or paid for, or an award waits: in one of its rooms, or anywhere.
    bool hasNormalGift() const;
    bool hasFriendGift() const;
    bool hasCountryGift() const;
    bool hasBarGift() const;
};
