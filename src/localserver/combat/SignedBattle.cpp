/*
 * Builds the battles that clients fight out and checks what they report. A line-up becomes a wave
 * with its bonuses, battleAgainst joins two sides, and startBattle adds seed and sign and notes in
 * the role what the report has to match. endBattle holds the report against that note and hands
 * the fight out once. There is room for one fight, so starting another replaces an unfinished one.
 */
#include "localserver/combat/SignedBattle.h"

#include "base/util/BattleSign.h"
#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/artifact/ArtifactPower.h"
#include "localserver/combat/BattleBonus.h"
#include "localserver/formation/LineUp.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Temple.h"
#include "localserver/legion/Blessings.h"
#include "protocol/campaign/Messages.h"
#include "protocol/expedition/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/tower/Messages.h"
#include "protocol/trial/Messages.h"

namespace {

constexpr int kMostStars = 3;
constexpr double kFullEnergy = 100;

// A report fits if it is the message named at the start, repeats the seed and the terms as far as
// it has fields for them, and tells 0 to 3 stars. Values are compared as text. A message without a
// Result counts as 0 stars.
bool reports(const Request& request, const Fight& fight) {
    const RequestInfo& message = requestInfo(request.id);
    Value agreed = fight.Terms;
    agreed.set("RandomSeed", fight.RandomSeed);
    const auto isKept = [&](const auto& term) {
        return !message.sends(term.first) || request.body[term.first].text() == term.second.text();
    };
    const int stars = message.sends("Result") ? request.body["Result"].integer(-1) : 0;
    return fight.ReportedBy == messageName(request.id) && std::ranges::all_of(agreed.members(), isKept) &&
           stars >= 0 && stars <= kMostStars;
}

/// Between players treasures begin with the same energy, whatever was gathered: what the player has saved for
/// the campaign and for bosses stays. So it does where a report doesn't tell of it, as those of most bosses.
bool treasureGathersIn(MessageId report) {
    using namespace MSG_ID;
    static const std::set<MessageId> againstTheServer = {
        WS_GameLevel_FightResult_Req, WS_Trial_FightResult_Req,      WS_Pata_FightResult_Req,
        WS_Bgz_FightResult_Req,       WS_LegionBoss_FightResult_Req, WS_LegionWar_BossFightResult_Req,
    };
    return againstTheServer.contains(report);
}

}  // namespace

BattleInfo::Hero fighter(const HeroEntry& hero, int slot, bool isBoss) {
    return {{hero.HeroBaseInfo, slot, isBoss}, hero.HeroAttr, hero.SkillList};
}

// Serves both sides of a battle, so it takes in only what GameData holds. What comes from the
// role's notes is added in battleAgainst.
BattleInfo::Wave waveOf(const GameData& game) {
    BattleInfo::Wave wave;
    for (const auto& [slot, hero] : fighters(game)) wave.HeroList.push_back(fighter(*hero, slot));
    wave.BattleGod = readAs<BattleInfo::God>(toValue(game.GodInfo));
    addLineUpBonuses(wave, game);
    addTempleBuffs(wave, game);
    addArtifactBuffs(wave, game);
    return wave;
}

std::vector<BattleInfo::HeroBase> shownLineUp(const GameData& game) {
    std::vector<BattleInfo::HeroBase> heroes;
    for (const auto& [slot, hero] : fighters(game)) heroes.push_back(fighter(*hero, slot).HeroBaseInfo);
    return heroes;
}

BattleInfo battleAgainst(const Role& role, BattleInfo::Wave enemies) {
    BattleInfo battle;
    battle.SelfBaseInfo = {playerCard(role.game)};
    battle.SelfFormation = {waveOf(role.game)};
    // Replaces the energy that waveOf took from GodInfo by what the player has gathered, which
    // endBattle keeps up to date.
    battle.SelfFormation[0].BattleGod.Energy = role.notes.GodEnergy;
    listBonus(battle.SelfFormation[0], BattleBonus::Blessings, blessingGains(role));
    battle.EnemyFormation = {std::move(enemies)};
    return battle;
}

BattleInfo battleAgainst(const Role& role, const Rival& rival) {
    BattleInfo battle = battleAgainst(role, rival.wave());
    // startBattle takes the opponent's fight value from this card. Battles without one note 0.
    battle.EnemyBaseInfo = {rival.card()};
    return battle;
}

Reply startBattle(const Request& request, BattleInfo battle, MessageId reportedBy, Value terms) {
    // Refused before anything is noted, so an earlier fight stays open.
    if (battle.SelfFormation.empty() || battle.SelfFormation[0].HeroList.empty()) return EErrorCode::NotOwned;
    battle.RandomSeed = request.test.newSeed();
    // The seed has to be set by now, as the sign is made from the battle as it stands.
    battle.Sign = qyUtil::fightReqAckSign(toValue(battle));
    request.role.notes.LastResult = {};
    const double opponentFV = battle.EnemyBaseInfo.empty() ? 0 : battle.EnemyBaseInfo.front().FV;
    // Noted before BattleInfo joins the terms below: otherwise the whole battle would be one more
    // term to hold reports against.
    request.role.notes.Fight = {std::string(messageName(reportedBy)), terms, battle.RandomSeed, serverDay(),
                                opponentFV};
    terms.set("BattleInfo", toValue(battle));
    return terms;
}

// A refused report changes nothing, and the fight can still be ended by one that fits. An accepted
// one empties the note, so the same report doesn't count twice.
std::optional<Fight> endBattle(const Request& request) {
    RoleNotes& notes = request.role.notes;
    if (!reports(request, notes.Fight)) return std::nullopt;
    if (treasureGathersIn(request.id))
        notes.GodEnergy = std::clamp(request.body["Energy"].number(), 0.0, kFullEnergy);
    return std::exchange(notes.Fight, {});
}

// Gives up an open fight, but only if it was to be reported by this message; one begun elsewhere
// stays.
void forgetBattle(Role& role, MessageId reportedBy) {
    if (role.notes.Fight.ReportedBy == messageName(reportedBy)) role.notes.Fight = {};
}

// Takes the fight value noted at the start, so the rival is as strong as shown then even if the
// player has changed since. With 0 noted, the player's present value is used.
Rival rivalIn(const Fight& fight, const GameData& other) {
    return fight.OpponentFV > 0 ? Rival(other, fight.OpponentFV) : Rival(other);
}

// Goes by the day of the start: a fight begun on day 7 and reported on day 8 gives 0.
int countsToday(const Fight& fight) { return fight.Day == serverDay() ? 1 : 0; }
