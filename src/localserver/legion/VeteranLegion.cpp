#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/role/NewRole.h"

namespace {

/// Every building is open, and has room to grow.
constexpr int kLevel = 8;

void leadLegion(Role& role) {
    joinLegion(role, castLegions().front());
    Legion& legion = kLegion.of(role);
    legion.Adviser.insert(legion.Adviser.begin(), legion.LeaderId);
    legion.LeaderId = role.game.BaseInfo.PlayerId;
    for (LegionTech& tech : legion.Techs) tech.Level = kLevel;
}

const VeteranShare share{leadLegion};

}  // namespace
