/*
 * Lets the player and the cast members of a legion give to its buildings. The player's gifts come
 * in through donate, which takes the price, raises the chosen building and logs the gift. Those of
 * the cast are worked out from the clock by letOthersDonate, on heart beats and as a day begins,
 * and go to the building that recommend has set. Both ways write into the shared kLegion note,
 * while kDonations keeps the player's count and the moment up to which the cast is settled.
 */
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/HeartBeat.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

// What the members give for their legion's buildings.
namespace {

struct Donations {
    // The player's own gifts since beginDay last put this to 0; those of the cast are not in it.
    int Today = 0;
    /// Up to here the others have given.
    std::int64_t OthersTm = 0;
};
BOOST_DESCRIBE_STRUCT(Donations, (), (Today, OthersTm))

const Note<Donations> kDonations{"LegionDonations"};

/// The legion takes so many a day for each of its members.
constexpr int kTakenAMember = 2;

const LegionSettings::Donations& settings() { return m_kLegionBaseCfg.donate; }

/// Each of the others gives once a day.
constexpr double kOfOthersADay = 1;

// Adds the player's count to what the cast has given since the day began, which is worked out anew
// from the clock and not stored. The limit follows the number of members, the player included: 5
// of them make it 10.
LegionDetail::Donations donationsOfAll(const Role& role) {
    int donated = kDonations.of(role).Today;
    for (const LegionMember& member : kLegion.of(role).Members) {
        if (const GameData* other = findInCast(member.PlayerId))
            donated += timesDone(*other, kOfOthersADay, startOfToday(), serverTime());
    }
    return {donated, kTakenAMember * static_cast<int>(kLegion.of(role).Members.size())};
}

const OnLegionInfo ownDonations{[](const Role& role, LegionInfo& info) {
    info.DailyDonate = kDonations.of(role).Today;
    info.MaxDonate = settings().dailyCount;
}};
const OnLegionDetail allDonations{
    [](const Role& role, LegionDetail& detail) { detail.DonateBaseInfo = donationsOfAll(role); }};

/// What they have given since the player last heard of it, at the hours when they did.
void letOthersDonate(Role& role) {
    Legion& legion = kLegion.of(role);
    std::int64_t& heard = kDonations.of(role).OthersTm;
    // With 0 nothing has been settled yet, so the start of the day serves. Taking the smaller time
    // keeps the mark from lying ahead of the clock.
    heard = heard == 0 ? startOfToday() : std::min(heard, serverTime());
    // Sorted by time across the members, because each log entry goes to the front and the latest
    // has to end up there. The pointers hold as long as nothing below adds to Members or removes
    // from it.
    std::multimap<std::int64_t, LegionMember*> given;
    for (LegionMember& member : legion.Members) {
        const GameData* other = findInCast(member.PlayerId);
        if (!other) continue;
        for (const std::int64_t time : momentsOf(*other, kOfOthersADay, heard, serverTime()))
            given.emplace(time, &member);
    }
    if (given.empty()) return;
    heard = serverTime();
    const LegionSettings::Donation& gold = settings().gold;
    for (const auto& [time, member] : given) {
        growLegion(legion, legion.RecommendTech, gold.exp);
        member->Donate += gold.legionMoney;
        noteInLegion(role, ELegionLogType::Donate, findInCast(member->PlayerId)->BaseInfo.RoleName, gold.cost,
                     ECommonAwardType::Gold);
        // noteInLegion has just put this entry in front with the present time; the hour of the
        // gift replaces it.
        legion.Log.front().Tm = time;
    }
}

void beginDay(Role& role) {
    kDonations.of(role).Today = 0;
    if (kLegion.of(role).LegionId != 0) letOthersDonate(role);
}

/// Why nobody can donate for the building.
std::optional<EErrorCode> refusalFor(const Role& role, ELegionTechType tech) {
    if (const auto refusal = refusalAt(role, tech)) return refusal;
    // techsAt leaves out a building without an upgradeId, so growLegion would find nothing to
    // raise.
    if (g_LegionTechTable.getOrEmpty(tech).upgradeId == 0) return EErrorCode::IllegalRequest;
    return {};
}

Reply donate(const Request& request) {
    Role& role = request.role;
    const auto tech = readAs<ELegionTechType>(request.body["LegionTechId"]);
    const auto currency = readAs<ECommonAwardType>(request.body["Type"]);
    if (const auto refusal = refusalFor(role, tech)) return *refusal;
    if (currency != ECommonAwardType::Gold && currency != ECommonAwardType::Diamond)
        return EErrorCode::IllegalRequest;
    if (kDonations.of(role).Today >= settings().dailyCount) return EErrorCode::NoDonationsLeft;
    const LegionSettings::Donation& terms = settings().in(currency);
    // The last check that can refuse, so that nothing is paid for a gift that is then turned down.
    if (const auto lack = payCosts(role, {{currency, 0, terms.cost}})) return *lack;

    Legion& legion = kLegion.of(role);
    const ToldId ownId = role.game.BaseInfo.PlayerId;
    // Asked before this gift is counted. Once the legion has enough, the building gains nothing
    // more, but the giver is still logged and rewarded.
    if (!donationsOfAll(role).areEnough()) {
        growLegion(legion, tech, terms.exp);
        reportDeed(role, Deed::GrowLegion, terms.exp);
    }
    ++kDonations.of(role).Today;
    // No check for a missing member: refusalFor has made sure of a legion, and enter puts the
    // player among its Members.
    std::ranges::find(legion.Members, ownId, &LegionMember::PlayerId)->Donate += terms.legionMoney;
    noteInLegion(role, ELegionLogType::Donate, role.game.BaseInfo.RoleName, terms.cost, currency);
    giveAwards(role, {{ECommonAwardType::Legion, 0, terms.legionMoney}});
    reportDeed(role, Deed::DonateToLegion);
    return Value::record(
        {{"LegionInfo", toValue(legionInfo(role))}, {"LegionDetail", toValue(legionDetail(role))}});
}

Reply recommend(const Request& request) {
    Role& role = request.role;
    const auto tech = readAs<ELegionTechType>(request.body["LegionTechId"]);
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (const auto refusal = refusalFor(role, tech)) return *refusal;
    kLegion.of(role).RecommendTech = tech;
    return Value::record({{"LegionTechInfo", toValue(legionDetail(role)->LegionTechInfo)}});
}

const OnNewDay freshDonations{beginDay};
const OnHeartBeat given{letOthersDonate};
// What the cast gave before the player came in is not told as news.
const OnLegionEntered firstSeen{[](Role& role) { kDonations.of(role).OthersTm = serverTime(); }};
const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_Legion_Donate_Req, donate},
                                                   {MSG_ID::WS_Legion_RecommendTech_Req, recommend}};

}  // namespace
