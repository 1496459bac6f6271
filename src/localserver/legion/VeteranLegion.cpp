#include "localserver/ServerTime.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/role/NewRole.h"

namespace {

/// Every building is open, and has room to grow.
constexpr int kLevel = 8;
/// New members may not do everything yet.
constexpr std::int64_t kMemberFor = 30 * kSecondsADay;

void leadLegion(Role& role) {
    joinLegion(role, castLegions().front());
    Legion& legion = kLegion.of(role);
    legion.Adviser.insert(legion.Adviser.begin(), legion.LeaderId);
    legion.LeaderId = role.game.BaseInfo.PlayerId;
    legion.Members.back().JoinTm = serverTime() - kMemberFor;
    for (LegionLogEntry& entry : legion.Log) entry.Tm -= kMemberFor;
    for (LegionTech& tech : legion.Techs) tech.Level = kLevel;
}

const VeteranShare share{leadLegion};

}  // namespace
