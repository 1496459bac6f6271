/*
 * Keeps the legion that the player belongs to and the rules that the other legion services share.
 * Joining and founding both build a Legion and hand it to enter, which stores it, logs the arrival
 * and then runs the OnLegionEntered hooks. Leaving goes the other way: the OnLegionLeft hooks run
 * first, then the legion is emptied and what matters for a return goes into kLegionLeave. Answers
 * are put together by legionInfo and legionDetail, to which other services add their share through
 * hooks.
 */
#include "localserver/legion/Legion.h"

#include "base/text/TextCheck.h"
#include "localserver/Cast.h"
#include "localserver/ServerLog.h"
#include "localserver/SetBack.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/ownNumber.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

const Note<Legion> kLegion{"Legion"};

namespace {

/// Of the legions that players found.
constexpr int kFirstOwnId = 1000;
constexpr std::size_t kAdvisers = 2;
/// In bytes, of which a Chinese character has three.
constexpr std::size_t kLongestText = 200;
constexpr std::string_view kFirstSignature = "新军初立，广纳贤才！";

/// When a player who has left a legion may join one again, and what waits there for who comes back.
struct LegionLeave {
    // A moment on the server's clock, not a length of time; 0 lets the player join at once.
    std::int64_t FreeTm = 0;
    // 0 when there is nothing to come back to, as after foundLegion.
    int LegionId = 0;
    std::vector<LegionTech> Techs;
};
BOOST_DESCRIBE_STRUCT(LegionLeave, (), (FreeTm, LegionId, Techs))

std::vector<LegionTech> techsAt(int level) {
    std::vector<LegionTech> techs;
    for (const qyLegionTechRecord& building : g_LegionTechTable.records()) {
        // Buildings without an upgradeId get no entry; levelOf then counts them as level 1.
        if (building.upgradeId != 0) techs.push_back({building.id, level});
    }
    return techs;
}

ToldId idOf(const Role& role) { return role.game.BaseInfo.PlayerId; }

// The order matters: noteInLegion writes into the stored legion, so the move has to come before
// it, and the hooks come last because they read the new legion and its members.
void enter(Role& role, Legion legion) {
    legion.Members.push_back({.PlayerId = idOf(role), .JoinTm = serverTime()});
    kLegion.of(role) = std::move(legion);
    noteInLegion(role, ELegionLogType::Join, role.game.BaseInfo.RoleName);
    OnLegionEntered::run(role);
}

double fightValue(const Role& role) {
    double sum = role.game.Formation.FV;
    for (const LegionMember& member : kLegion.of(role).Members) {
        if (const GameData* other = findInCast(member.PlayerId)) sum += other->Formation.FV;
    }
    return sum;
}

LegionDetail::Base baseInfo(const Role& role) {
    const Legion& legion = kLegion.of(role);
    return {.LegionId = legion.LegionId,
            .LegionName = legion.LegionName,
            .IconId = legion.IconId,
            .Level = legion.level(),
            .FV = fightValue(role),
            .Signature = legion.Signature,
            .Confirm = legion.Confirm,
            .LimitLvl = legion.LimitLvl,
            .MemberCount = static_cast<int>(legion.Members.size()),
            .MaxMemberCount = legion.limitOf(ELegionTechType::Member),
            .ChangeName = {legion.RenamedTm}};
}

const Note<LegionLeave> kLegionLeave{"LegionLeave"};
// The second argument is how far ahead of the clock a time can have been set: leaveLegion puts
// FreeTm quitCDHour hours ahead, while JoinTm is written as the present moment.
const OnSetBack free{[](Role& role) {
    endPause(kLegionLeave.of(role).FreeTm, m_kLegionBaseCfg.quitCDHour * kHour);
    endPause(kLegion.of(role).RenamedTm, 0);
    for (LegionMember& member : kLegion.of(role).Members) endPause(member.JoinTm, 0);
}};
const OnLoginAnswer told{
    [](const Role& role, Value& answer) { answer.set("LegionInfo", toValue(legionInfo(role))); }};

}  // namespace

// A building without an entry counts as level 1, and so does that of an empty Legion. That is why
// refusalAt looks at LegionId first and doesn't rely on the level.
int Legion::levelOf(ELegionTechType tech) const {
    const auto found = std::ranges::find(Techs, tech, &LegionTech::LegionTechId);
    return found == Techs.end() ? 1 : found->Level;
}

int Legion::limitOf(ELegionTechType tech) const { return LegionTech{tech, levelOf(tech)}.limit(); }

std::optional<EErrorCode> refusalAt(const Role& role, ELegionTechType building) {
    const Legion& legion = kLegion.of(role);
    if (legion.LegionId == 0) return EErrorCode::NoLegion;
    if (legion.level() < g_LegionTechTable.getUnlocak(building)) return EErrorCode::LegionTooYoung;
    return {};
}

// Compares offices by their order in ELegionOffice, so a higher office also passes where a lower
// one is asked for.
std::optional<EErrorCode> refusalBelow(const Role& role, ELegionOffice office) {
    const Legion& legion = kLegion.of(role);
    if (legion.LegionId == 0) return EErrorCode::NoLegion;
    if (legion.officeOf(idOf(role)) < office) return EErrorCode::LegionOfficeTooLow;
    return {};
}

// Just the legion left last is remembered; leaving another one overwrites it. The rest start with
// every building at the level of the cast's legion.
std::vector<LegionTech> techsOf(const Role& role, const CastLegion& legion) {
    const LegionLeave& left = kLegionLeave.of(role);
    return left.LegionId == legion.id ? left.Techs : techsAt(levelOf(legion));
}

// Meant for the OnLegionEntered hooks, when the new LegionId is already stored. Without a legion,
// and with none left before, both numbers are 0 and it says yes.
bool hasComeBack(const Role& role) { return kLegion.of(role).LegionId == kLegionLeave.of(role).LegionId; }

void joinLegion(Role& role, const CastLegion& joined) {
    Legion legion{.LegionId = joined.id,
                  .LegionName = std::string(joined.name),
                  .IconId = joined.iconId,
                  .Signature = std::string(joined.signature),
                  .Confirm = joined.asksFirst,
                  .LimitLvl = joined.lowestLevel,
                  .Techs = techsOf(role, joined)};
    // Relies on membersOf giving the strongest first: the first becomes the leader, the next two
    // advisers, the others plain members. Since each is added at the end of its round, Members is
    // empty for the first one only.
    for (const GameData* member : membersOf(joined)) {
        const ToldId id = member->BaseInfo.PlayerId;
        if (legion.Members.empty()) {
            legion.LeaderId = id;
        } else if (legion.Adviser.size() < kAdvisers) {
            legion.Adviser.push_back(id);
        }
        // A starting figure from the level, so that nobody begins at nothing: level 30 makes 300.
        legion.Members.push_back({.PlayerId = id, .Donate = 10 * member->BaseInfo.Level});
    }
    enter(role, std::move(legion));
}

void foundLegion(Role& role, std::string name, int iconId) {
    // It bears the number of the one that the player has founded before.
    kLegionLeave.of(role).LegionId = 0;
    // The number depends on the player alone: an own number of 7 gives 1007 each time. Confirm and
    // LimitLvl keep their defaults, so anybody from level 1 may join without being asked.
    enter(role, {.LegionId = kFirstOwnId + static_cast<int>(ownNumber(idOf(role))),
                 .LegionName = std::move(name),
                 .IconId = iconId,
                 .Signature = std::string(kFirstSignature),
                 .LeaderId = idOf(role),
                 .Techs = techsAt(1)});
}

// Call it for a member only: without a legion it would still start the wait and forget the one
// left before. The hooks have to run before the exchange, because they still need the legion and
// its members.
void leaveLegion(Role& role) {
    OnLegionLeft::run(role);
    const Legion left = std::exchange(kLegion.of(role), {});
    kLegionLeave.of(role) = {serverTime() + m_kLegionBaseCfg.quitCDHour * kHour, left.LegionId, left.Techs};
}

// Leaves LegionId and Techs alone, so a return still finds the buildings as they were.
void endJoinCooling(Role& role) { kLegionLeave.of(role).FreeTm = 0; }

void noteInLegion(Role& role, ELegionLogType type, std::string name, int value, ECommonAwardType currency) {
    noteFirst(kLegion.of(role).Log, {type, std::move(name), value, currency, serverTime()});
}

// Carries surplus experience on through several levels. If level 1 needs 100 and level 2 needs
// 150, a building at level 1 with 80 that gets 200 has 280, rises to level 2 with 180 left and to
// level 3 with 30. A building without an entry is passed over.
void growLegion(Legion& legion, ELegionTechType id, int exp) {
    const auto tech = std::ranges::find(legion.Techs, id, &LegionTech::LegionTechId);
    if (tech == legion.Techs.end()) return;
    tech->Exp += exp;
    while (tech->Exp >= tech->expNeeded()) {
        if (tech->isHighest()) {
            // At the highest level the bar stays full and the surplus is dropped; returning here
            // also keeps Level from going further.
            tech->Exp = tech->expNeeded();
            return;
        }
        // Before the level rises, since expNeeded depends on the level.
        tech->Exp -= tech->expNeeded();
        ++tech->Level;
    }
}

bool isLegionName(const std::string& name) { return qyUtil::isName(name); }
// The length counts bytes, so 66 Chinese characters fit with 198 and a 67th doesn't.
bool isLegionSignature(const std::string& words) {
    return !words.empty() && words.size() <= kLongestText && qyUtil::isValidText(words);
}
bool isLegionIcon(int icon) { return std::ranges::count(m_kLegionBaseCfg.legionhead, icon) > 0; }

LegionInfo legionInfo(const Role& role) {
    const Legion& legion = kLegion.of(role);
    const auto own = std::ranges::find(legion.Members, idOf(role), &LegionMember::PlayerId);
    // LeftTm tells how long the wait still is, not when it ends: with FreeTm at 5000 and the clock
    // at 4400 it is 600. Once the moment has passed, or if there was none, it is 0.
    const std::int64_t wait = kLegionLeave.of(role).FreeTm - serverTime();
    LegionInfo info{.LegionId = legion.LegionId,
                    .JoinTm = own == legion.Members.end() ? 0 : own->JoinTm,
                    .LeftTm = static_cast<double>(std::max<std::int64_t>(wait, 0))};
    OnLegionInfo::run(role, info);
    return info;
}

// Whoever dereferences the result must have made sure of a legion first, for instance through
// refusalAt or refusalBelow.
Maybe<LegionDetail> legionDetail(const Role& role) {
    const Legion& legion = kLegion.of(role);
    if (legion.LegionId == 0) return {};
    LegionDetail detail{.LegionBaseInfo = baseInfo(role),
                        .ManagerInfo = legion.managers(),
                        .LegionTechInfo = {legion.Techs, legion.RecommendTech}};
    OnLegionDetail::run(role, detail);
    return detail;
}
