/*
 * Describes the awards for inviting others and for binding codes, the latter in steps by the
 * number bound.
 */
#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// What it brings to invite others into the game, and to bind their codes.
struct InviteSettings {
    struct Inviter {
        std::vector<Award> awardList;
    };
    struct Step {
        int bindCount = 0;
        std::vector<Award> awardList;
    };
    struct Invitee {
        std::vector<Step> condition;

        // The count must match a step exactly: with steps at 1, 3 and 5, a count of 4 gives an
        // empty list rather than the awards of step 3.
        std::vector<Award> awardsFor(int count) const {
            const auto step = std::ranges::find(condition, count, &Step::bindCount);
            return step == condition.end() ? std::vector<Award>() : step->awardList;
        }
    };
};
BOOST_DESCRIBE_STRUCT(InviteSettings::Inviter, (), (awardList))
BOOST_DESCRIBE_STRUCT(InviteSettings::Step, (), (bindCount, awardList))
BOOST_DESCRIBE_STRUCT(InviteSettings::Invitee, (), (condition))
