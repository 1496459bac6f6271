/*
 * Sells blessings that last for a time, and adds those in force to the strength of heroes. A
 * purchase reads the present blessing, raises its level and end, and stores it together with a
 * line in the log. The client's list, the legion's details and the gains of heroes are all worked
 * out from the same stored list. An ended blessing counts as level 0 from that moment, while the
 * heartbeat removes it later and has the client fetch its heroes again. Entering a legion clears
 * the log but leaves what was bought.
 */
#include "localserver/legion/Blessings.h"

#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/HeartBeat.h"
#include "localserver/ServerLog.h"
#include "localserver/Services.h"
#include "localserver/hero/Recount.h"
#include "localserver/legion/Legion.h"
#include "protocol/hero/Messages.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionBlessTable.h"

// Blessings make the heroes of the whole legion stronger for some hours. Who has bought one keeps it until
// then, also outside of the legion.
namespace {

/// Who buys it while it lasts raises its level and adds to its time.
struct Blessing {
    EAttrType AttrType{};
    int Level = 0;
    // On the clock of serverTime. A blessing whose end is exactly now is over, both in blessingOf
    // and in endBlessings.
    std::int64_t EndTm = 0;
};
BOOST_DESCRIBE_STRUCT(Blessing, (), (AttrType, Level, EndTm))

struct Blessings {
    // At most one for each attribute, which note ensures.
    std::vector<Blessing> Bought;
    /// The latest first.
    std::vector<LegionBlessLogEntry> Log;
};
BOOST_DESCRIBE_STRUCT(Blessings, (), (Bought, Log))

const Note<Blessings> kBlessings{"LegionBlessings"};
const OnLegionEntered begun{[](Role& role) { kBlessings.of(role).Log.clear(); }};

/// Of level 0 when nobody has bought it, or its time is up.
Blessing blessingOf(const Role& role, EAttrType attribute) {
    const auto& bought = kBlessings.of(role).Bought;
    const auto found = std::ranges::find(bought, attribute, &Blessing::AttrType);
    const bool lasts = found != bought.end() && found->EndTm > serverTime();
    // What has ended is replaced whole, with an EndTm of 0 too, so buying again starts from the
    // first level.
    return lasts ? *found : Blessing{attribute};
}

// An addition is stored as a share and told in percent. Rounding removes what floating point
// leaves: 100 * 0.07 is slightly more than 7.
double percentAt(int level) { return std::round(100 * g_LegionBlessTable.getOrEmpty(level).addition); }

LegionDetail::Blessing forClient(const Blessing& blessing) {
    // Cost and VIP level are those of the next purchase, not of the level reached. At the highest
    // level there is no such record, and they come from the empty one.
    const qyLegionBlessRecord& next = g_LegionBlessTable.getOrEmpty(blessing.Level + 1);
    return {.AttrType = blessing.AttrType,
            .Level = blessing.Level,
            .EndTm = blessing.EndTm,
            .MaxLevel = static_cast<int>(g_LegionBlessTable.records().size()),
            .Addition = percentAt(blessing.Level),
            .Cost = next.cost,
            .VipLevel = next.vipLvl};
}

std::vector<LegionDetail::Blessing> allBlessings(const Role& role) {
    std::vector<LegionDetail::Blessing> blessings;
    for (const auto& offered : m_kLegionBaseCfg.bless.attrList)
        blessings.push_back(forClient(blessingOf(role, offered.attrType)));
    return blessings;
}

Reply tellBlessings(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::Bless)) return *refusal;
    return Value::record({{"LegionBless", toValue(allBlessings(request.role))}});
}

void note(Role& role, const Blessing& bought, int cost) {
    Blessings& blessings = kBlessings.of(role);
    // The old entry goes before the new one is added, so an attribute isn't listed twice. bought
    // must not refer into this list, as erasing moves its entries.
    std::erase_if(blessings.Bought, [&](const Blessing& old) { return old.AttrType == bought.AttrType; });
    blessings.Bought.push_back(bought);
    noteFirst(blessings.Log,
              {role.game.BaseInfo.RoleName, bought.AttrType, cost, percentAt(bought.Level), serverTime()});
}

Reply bless(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Bless)) return *refusal;
    const auto attribute = readAs<EAttrType>(request.body["AttrType"]);
    // Any attribute can be named in a request, but only those in the legion's settings are sold.
    if (!std::ranges::count(m_kLegionBaseCfg.bless.attrList, attribute, &LegionSettings::Blessing::attrType))
        return EErrorCode::IllegalRequest;

    // A copy, so the stored blessing is unchanged if one of the checks below refuses.
    Blessing blessing = blessingOf(role, attribute);
    const qyLegionBlessRecord* next = g_LegionBlessTable.getRecord(blessing.Level + 1);
    if (!next) return EErrorCode::HeroAtItsHeight;
    if (role.game.BaseInfo.VipLevel < next->vipLvl) return EErrorCode::LegionVipTooLow;
    // Paid after the other checks, because nothing past this point can refuse.
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, next->cost}})) return *lack;
    blessing.Level = next->level;
    // Time left is kept: with 10 hours to go, a purchase of 24 ends 34 hours from now. Without a
    // running blessing EndTm is 0, and the time counts from now.
    blessing.EndTm = std::max(blessing.EndTm, serverTime()) + next->expire * kHour;
    note(role, blessing, next->cost);
    return tellBlessings(request);
}

Reply tellLog(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::Bless)) return *refusal;
    return Value::record({{"LogList", toValue(kBlessings.of(request.role).Log)}});
}

/// Nothing that the player did tells the client that the heroes have become weaker.
void endBlessings(Role& role) {
    const auto ended = std::erase_if(kBlessings.of(role).Bought,
                                     [](const Blessing& blessing) { return blessing.EndTm <= serverTime(); });
    // Marked only when something has ended, or each heartbeat would have the whole list of heroes
    // fetched again.
    if (ended > 0) role.outdated.insert(MSG_ID::WS_SyncData_HeroList_Req);
}

const OnHeartBeat weakened{endBlessings};
// The hero isn't looked at, as a blessing gives the same to each.
const HeroStrength strength{
    [](const Role& role, const HeroEntry&, AttributeGains& gains) { gains.add(blessingGains(role)); }};
const OnLegionDetail blessings{
    [](const Role& role, LegionDetail& detail) { detail.LegionBless = allBlessings(role); }};

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionGame_GetBless_Req, tellBlessings},
                                                   {MSG_ID::WS_LegionGame_BuyBless_Req, bless},
                                                   {MSG_ID::WS_LegionGame_GetBlessLog_Req, tellLog}};

}  // namespace

std::vector<AttributeValue> blessingGains(const Role& role) {
    std::vector<AttributeValue> gains;
    for (const Blessing& bought : kBlessings.of(role).Bought) {
        // Asked through blessingOf and not read from the entry, since one that has ended may lie
        // there until the next heartbeat and must count as level 0.
        const int level = blessingOf(role, bought.AttrType).Level;
        // The addition goes in as the share it is; only the client is told a hundred times that.
        gains.push_back(
            {bought.AttrType, EAttrAdditionType::Percent, g_LegionBlessTable.getOrEmpty(level).addition});
    }
    return gains;
}
