/*
 * The higher of the opening's own level and the one of its offer counts, and the feature must be
 * open too.
 */
#include "localserver/Opening.h"

#include "localserver/login/Openings.h"
#include "protocol/city/isOpen.h"

bool Opening::isReached(const Role& role) const {
    return role.level() >= std::max(level, levelOfOffer(offer)) && isOpen(role.game, feature);
}
