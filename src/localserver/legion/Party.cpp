#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/ServerLog.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// A day's party begins by itself in the morning and ends at night; who missed it finds something left until
// the next one.
namespace {

constexpr int kLuxury = 2;

using Told = LegionDetail::Party;
using PartyState = Told::State;

struct Party {
    std::int64_t Day = 0;
    /// Of the last party of which the player had a share, in whichever legion.
    std::int64_t TakenDay = 0;
    int LeftTili = 0;
    /// Of earlier parties too, the latest first.
    std::vector<LegionLogEntry> Log;

    bool isTaken() const { return TakenDay == Day; }
    void note(ELegionLogType type, const std::string& name, std::int64_t time, int value = 0) {
        noteFirst(Log, {.Type = type, .RoleName = name, .Value = value, .Tm = time});
    }
};
BOOST_DESCRIBE_STRUCT(Party, (), (Day, TakenDay, LeftTili, Log))

const Note<Party> kParty{"LegionParty"};
const OnLegionEntered begun{[](Role& role) { kParty.of(role) = {.TakenDay = kParty.of(role).TakenDay}; }};

/// One of a day that hasn't come yet.
const OnSetBack openAgain{[](Role& role) {
    if (Party& party = kParty.of(role); party.TakenDay > role.notes.Day) party.TakenDay = 0;
}};

const LegionSettings::Dinner& design() { return m_kLegionBaseCfg.dinner; }

/// Its days begin at the hour of the party.
std::int64_t partyTime() { return serverTime() - design().startHour * kHour; }
std::int64_t partyDay() { return kCalendar.dayOf(partyTime()); }
std::int64_t sinceParty() { return kCalendar.timeOfDay(partyTime()); }
bool isPartyHour() { return sinceParty() < (design().endHour - design().startHour) * kHour; }

/// An officer; the player where there is no other.
const GameData& hostOf(const Role& role) {
    const Legion& legion = kLegion.of(role);
    for (const LegionMember& member : legion.Members) {
        const GameData* other = findInCast(member.PlayerId);
        if (other && legion.officeOf(member.PlayerId) > ELegionOffice::Member) return *other;
    }
    return role.game;
}

Party partyOf(const Role& role) {
    const Party& last = kParty.of(role);
    if (last.Day == partyDay()) return last;
    Party today{.Day = partyDay(),
                .TakenDay = last.TakenDay,
                .LeftTili = kLegion.of(role).limitOf(ELegionTechType::DinnerOpen),
                .Log = last.Log};
    today.note(ELegionLogType::Dinner, hostOf(role).BaseInfo.RoleName, serverTime() - sinceParty());
    return today;
}

PartyState partyState() { return isPartyHour() ? PartyState::Open : PartyState::Over; }

Told forClient(const Role& role) {
    const Party party = partyOf(role);
    return {partyState(), party.isTaken(), party.LeftTili, design().diamondGainCost};
}

Reply tellParty(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::DinnerOpen)) return *refusal;
    return Value::record({{"LegionDinner", toValue(forClient(request.role))}});
}

/// It has begun already.
Reply open(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::DinnerOpen)) return *refusal;
    return EErrorCode::IllegalRequest;
}

int shareOf(const Role& role, PartyState state, bool isLuxury) {
    const int normal = kLegion.of(role).limitOf(ELegionTechType::DinnerGain);
    if (state == PartyState::Over) return Told::leftoverShare(normal);
    return isLuxury ? Told::luxuryShare(normal) : normal;
}

Reply takeShare(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::DinnerGain)) return *refusal;
    Party party = partyOf(role);
    const PartyState state = partyState();
    const int kind = request.body["Type"].integer();
    if (kind != 0 && kind != kLuxury) return EErrorCode::IllegalRequest;
    if (state == PartyState::Over && kind == kLuxury) return EErrorCode::NoLegionParty;
    if (party.isTaken()) return EErrorCode::LegionPartyTaken;
    const int price = kind == kLuxury ? design().diamondGainCost : 0;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;

    const int stamina = shareOf(role, state, kind == kLuxury);
    giveAwards(role, {{ECommonAwardType::Tili, 0, stamina}});
    party.TakenDay = party.Day;
    party.LeftTili = std::max(party.LeftTili - stamina, 0);
    party.note(ELegionLogType::JoinDinner, role.game.BaseInfo.RoleName, serverTime(), kind);
    kParty.of(role) = party;
    reportDeed(role, Deed::JoinLegionParty);
    return tellParty(request);
}

Reply tellLog(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::DinnerOpen)) return *refusal;
    return Value::record({{"LogList", toValue(partyOf(request.role).Log)}});
}

const OnLegionDetail party{
    [](const Role& role, LegionDetail& detail) { detail.LegionDinner = forClient(role); }};

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionGame_GetDinner_Req, tellParty},
                                                   {MSG_ID::WS_LegionGame_DinnerOpen_Req, open},
                                                   {MSG_ID::WS_LegionGame_DinnerGain_Req, takeShare},
                                                   {MSG_ID::WS_LegionGame_GetDinnerLog_Req, tellLog}};

}  // namespace
