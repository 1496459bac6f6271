#pragma once
#include "localserver/Ending.h"
#include "localserver/Note.h"
#include "protocol/ErrorCode.h"
#include "protocol/records/LegionInfo.h"
#include "protocol/records/LegionPeople.h"

struct CastLegion;

struct LegionMember {
    ToldId PlayerId;
    int Donate = 0;
    std::int64_t JoinTm = 0;
};
BOOST_DESCRIBE_STRUCT(LegionMember, (), (PlayerId, Donate, JoinTm))

using LegionTech = LegionDetail::Tech;

/// The legion that a player belongs to. The other members are of the cast, and each player's server keeps a
/// legion of their own, even when two people have joined the same one.
struct Legion {
    /// 0 for a player without a legion.
    int LegionId = 0;
    std::string LegionName;
    int IconId = 0;
    std::string Signature;
    /// 1 when the leaders want to approve of who joins.
    int Confirm = 0;
    int LimitLvl = 1;
    ToldId LeaderId;
    std::vector<ToldId> Adviser;
    /// The player is among them.
    std::vector<LegionMember> Members;
    std::vector<LegionTech> Techs;
    ELegionTechType RecommendTech = ELegionTechType::Legion;
    /// The latest first.
    std::vector<LegionLogEntry> Log;
    /// Players of the cast who would like to join.
    std::vector<ToldId> Applicants;
    std::int64_t RenamedTm = 0;

    int levelOf(ELegionTechType tech) const;
    /// What that level allows.
    int limitOf(ELegionTechType tech) const;
    int level() const { return levelOf(ELegionTechType::Legion); }
    LegionDetail::Managers managers() const { return {LeaderId, Adviser}; }
    ELegionOffice officeOf(const ToldId& playerId) const { return managers().officeOf(playerId); }
};
BOOST_DESCRIBE_STRUCT(Legion, (),
                      (LegionId, LegionName, IconId, Signature, Confirm, LimitLvl, LeaderId, Adviser, Members,
                       Techs, RecommendTech, Log, Applicants, RenamedTm))

extern const Note<Legion> kLegion;

/// Why the player can't use a building: there is no legion, or it is too young. Nothing when they can.
std::optional<EErrorCode> refusalAt(const Role& role, ELegionTechType building);
/// The same for what only the leader and the advisers may do, or the leader alone.
std::optional<EErrorCode> refusalBelow(const Role& role, ELegionOffice office);

/// A legion's buildings as the player would find them: those of the one left last are as they were.
std::vector<LegionTech> techsOf(const Role& role, const CastLegion& legion);
/// The player's legion is the one that they left last.
bool hasComeBack(const Role& role);
/// The player comes into a legion of the cast, as a plain member.
void joinLegion(Role& role, const CastLegion& legion);
/// The player founds one, without any other member.
void foundLegion(Role& role, std::string name, int iconId);
/// Pays what the player has earned there. They may join another one only after a while.
void leaveLegion(Role& role);
void endJoinCooling(Role& role);
void noteInLegion(Role& role, ELegionLogType type, std::string name, int value = 0,
                  ECommonAwardType currency = {});
/// Experience for one of its buildings, which may raise its level.
void growLegion(Legion& legion, ELegionTechType tech, int exp);

// What a legion may be called, say of itself and bear on its flag.
bool isLegionName(const std::string& name);
bool isLegionSignature(const std::string& words);
bool isLegionIcon(int icon);

// How answers tell of it. A building adds its share in its own file:
//
//     const OnLegionDetail places{[](const Role& role, LegionDetail& detail) { detail.Train = …; }};

/// The player's membership, `LegionInfo`: also for who has no legion.
LegionInfo legionInfo(const Role& role);
using OnLegionInfo = Hook<struct LegionInfoMoment, const Role&, LegionInfo&>;
/// The legion itself; nothing for who has none.
Maybe<LegionDetail> legionDetail(const Role& role);
using OnLegionDetail = Hook<struct LegionDetailMoment, const Role&, LegionDetail&>;
/// The player has come into a legion: its buildings begin anew, but for what `hasComeBack` keeps.
using OnLegionEntered = Hook<struct LegionEnteredMoment, Role&>;
/// The player leaves it, and is still a member.
using OnLegionLeft = Ending<struct LegionLeftMoment>;
