#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"
#include "tables/common/Award.h"

/// Something ends for a player: a day, an activity, their time in a legion, a friendship. The steps run
/// before anything is cleared, with all as it was, and add to the list what comes by mail:
///
///     const OnLegionLeft paidBack{[](Role& role, std::vector<Award>& left) { … }};
///
/// One rule for everything that ends: what the player has paid for or earned by deeds is kept or comes by
/// mail; what is given for being there on that day ends with the day.
template <class Moment, class... Which>
using Ending = Hook<Moment, Role&, Which..., std::vector<Award>&>;

void mailWhatIsLeft(Role& role, const std::vector<Award>& left);

/// For whoever ends it, before clearing it: `payWhatEnds<OnLegionLeft>(role)`.
template <class End, class... Which>
void payWhatEnds(Role& role, Which&&... which) {
    std::vector<Award> left;
    End::run(role, which..., left);
    mailWhatIsLeft(role, left);
}
