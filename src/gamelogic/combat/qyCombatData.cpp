/*
 * Keeps a snapshot of the player from before the battle beside the server's answers, so that
 * result windows can compare the two. The constructor takes the snapshot at once, since the
 * player's data may change later; setBalanceAwards adds the result when it comes.
 */
#include "gamelogic/combat/qyCombatData.h"

#include "battle/ECombatType.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/CombatKind.h"

qyCombatData::qyCombatData(const CombatKind& ofKind, Value readyAnswer)
    : kind(ofKind),
      readyAckData(std::move(readyAnswer)),
      startCall(g_WsMsgHandler->lastCall(kind.startRequest)),
      backupRoleLevel(g_GameData.BaseInfo.Level) {
    if (isLevelType())
        lastLevelStar_ = g_Self->kWarPathHandler->getLevelStar(getLevelType(), getForceId(), getLevelId());
    backupHeros();
}

bool qyCombatData::isLevelType() const { return kind.type == COMBAT_TYPE_LEVEL; }

// Other battles may lack these fields or use them otherwise, so they get 0 without a look at the
// answer.
int qyCombatData::levelNumber(std::string_view field) const {
    return isLevelType() ? readyAckData[field].integer() : 0;
}

ETrialType qyCombatData::getTrialType() const {
    return static_cast<ETrialType>(kind.type == COMBAT_TYPE_TRIAL ? readyAckData["TrialType"].integer() : 0);
}

void qyCombatData::backupHeros() {
    for (const Value& wave : readyAckData["BattleInfo"]["SelfFormation"].items()) {
        for (const Value& fighter : wave["HeroList"].items()) {
            const int templateId = fighter["HeroBaseInfo"]["TemplateId"].integer();
            // The entry is copied, so later gains don't reach it. Fighters that the player doesn't
            // own are left out, and getBackupHero gives null for them.
            if (const HeroEntry* own = g_GameData.HeroList.find(templateId)) backupHeros_[templateId] = *own;
        }
    }
}

const HeroEntry* qyCombatData::getBackupHero(int templateId) const {
    const auto found = backupHeros_.find(templateId);
    // Points into the map, so it holds only as long as this object lives.
    return found == backupHeros_.end() ? nullptr : &found->second;
}

void qyCombatData::setBalanceAwards(const Value& answer, EBattleResult grade, const Value& awards,
                                    double rank) {
    balanceAckData = answer;
    result = grade;
    awardList = awards;
    awardRank = rank;
}
