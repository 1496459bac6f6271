#pragma once
#include "gamecore/player/waitingAwards.h"
#include "protocol/records/BgzInfo.h"
#include "protocol/records/PlayerLineUp.h"

/// The expedition: eight levels against other players' line-ups.
class qyYuanzhengHandler {
public:
    /// The line-up that the player asked about last.
    PlayerLineUp formationInfo;
    /// The level that the player has chosen to fight for; reported with the battle.
    int currBtnIndex = 0;
    /// The total score with which the last fight began.
    int scoreBefore = 0;

    BgzInfo info() const;
    // Anything but a record changes nothing.
    void updateYuanzhengInfo(const Value& info);
    void updateFormationInfo(const Value& info);

    /// Whether the city is to remind the player of the expedition.
    bool hasNews() const;
    /// Whether a new run, or the chest of the level just won, waits for the player.
    bool isWaiting() const;
    /// Whether an award for the total score waits to be taken.
    bool getJiFenNotify() const;
    /// Where the first score award stands that isn't taken yet.
    StepPlace getJiFenPageAndIndex() const;
};
