/*
 * Lets a player bind the invite codes of others, and pays awards for binding and for being bound.
 * A new role gets a code made from its id and a list of steps from the settings. Binding moves the
 * owner's award and the reached steps from NotReached to Waiting, and a claim moves one of them to
 * Taken. The state lives in the role's game data, where invitationsOf reads a copy and keep writes
 * it back.
 */
#include "localserver/friends/Invitations.h"

#include "localserver/Cast.h"
#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "localserver/ownNumber.h"
#include "localserver/role/NewRole.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

namespace {

constexpr std::string_view kCodeBegins = "TY";

/// Whose codes the player has bound.
const Note<std::vector<ToldId>> kBound{"BoundInviteCodes"};

Invitations invitationsOf(const Role& role) {
    return readAs<Invitations>(role.game["ActivityAct"]["NewInvite"]);
}
void keep(Role& role, const Invitations& changed) {
    role.game.store("ActivityAct.NewInvite", toValue(changed));
}

void handOutCode(Role& role) {
    Invitations fresh{.InviteCode = inviteCodeOf(role.game.BaseInfo.PlayerId)};
    for (const auto& step : qyDataConfig::m_kCommonCfg.invitee.condition)
        fresh.BindInfo.push_back({step.bindCount, {}});
    keep(role, fresh);
}

void noteOwnCodeBound(Role& owner) {
    Invitations known = invitationsOf(owner);
    // Only the first binding counts: an award that waits or was taken isn't opened again.
    if (known.InviteInfo.AwardState != ClaimState::NotReached) return;
    known.InviteInfo.AwardState = ClaimState::Waiting;
    keep(owner, known);
}

/// Who of the cast is invited returns the favour at once.
void tellOwner(const Request& request, const ToldId& ownerId) {
    Role* person = request.players.find(ownerId);
    noteOwnCodeBound(person ? *person : request.role);
}

Reply bindCode(const Request& request) {
    Role& role = request.role;
    if (role.level() < kInviteLevel) return EErrorCode::LevelLocked;
    const std::string code = request.body["Code"].text();
    const ToldId ownerId = code.starts_with(kCodeBegins) ? ownNumber(code.substr(kCodeBegins.size())) : 0;
    // Building the code anew from the number admits one spelling only: should TY007 be read as 7,
    // the code of that player is TY7 and the input is refused. Without the prefix the id is 0, and
    // the comparison fails too.
    if (code != inviteCodeOf(ownerId) || ownerId == role.game.BaseInfo.PlayerId ||
        !findGame(request.players, ownerId))
        return EErrorCode::UnknownInviteCode;
    std::vector<ToldId>& bound = kBound.of(role);
    // A code serves once.
    const Role* owner = request.players.find(ownerId);
    // For a person, the owner's own state tells whether somebody has bound the code. For the cast
    // owner is null, so just the player's list keeps a code from serving twice.
    const bool isBound = owner && invitationsOf(*owner).InviteInfo.AwardState != ClaimState::NotReached;
    if (isBound || std::ranges::count(bound, ownerId)) return EErrorCode::InviteCodeUsed;
    bound.push_back(ownerId);
    tellOwner(request, ownerId);

    // Read only after tellOwner: with a code of the cast it may have just stored a change in this
    // same role, which an older copy would overwrite.
    Invitations known = invitationsOf(role);
    known.BindCount = static_cast<int>(bound.size());
    for (Invitations::Step& step : known.BindInfo) {
        // With targets of 1, 3 and 5, the third code turns the step of 3 to Waiting; the step of 1
        // keeps its state, and 5 isn't reached.
        if (step.AwardState == ClaimState::NotReached && step.TargetCount <= known.BindCount)
            step.AwardState = ClaimState::Waiting;
    }
    keep(role, known);
    return toValue(known);
}

/// Gives what waits, and marks it as taken.
Reply claim(Role& role, const Invitations& known, ClaimState& state, const std::vector<Award>& awards) {
    // The state must refer into known, so that marking it also changes what is stored. The mark is
    // kept before the awards are given, and a refusal stores nothing.
    if (const auto refusal = refusalOf(state)) return *refusal;
    state = ClaimState::Taken;
    keep(role, known);
    giveAwards(role, awards);
    return Value::record({{"NewInvite", toValue(known)}});
}

Reply claimOwn(const Request& request) {
    Invitations known = invitationsOf(request.role);
    return claim(request.role, known, known.InviteInfo.AwardState,
                 qyDataConfig::m_kCommonCfg.inviter.awardList);
}

Reply claimStep(const Request& request) {
    const int count = request.body["BindCount"].integer();
    Invitations known = invitationsOf(request.role);
    // Steps are found by their exact target, so a count between two targets is refused.
    const auto step = std::ranges::find(known.BindInfo, count, &Invitations::Step::TargetCount);
    if (step == known.BindInfo.end()) return EErrorCode::IllegalRequest;
    return claim(request.role, known, step->AwardState, qyDataConfig::m_kCommonCfg.invitee.awardsFor(count));
}

const OnNewRole withCode{handOutCode};

const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_NewInviteBindCode_Req, bindCode},
    {MSG_ID::WS_ActivityAct_NewInviteInviteAward_Req, claimOwn},
    {MSG_ID::WS_ActivityAct_NewInviteBindAward_Req, claimStep},
};

}  // namespace

// Player 1234 gets TY1234. bindCode builds the code again to compare, so the same id must give the
// same text each time.
std::string inviteCodeOf(const ToldId& playerId) { return fmt::format("{}{}", kCodeBegins, playerId); }
