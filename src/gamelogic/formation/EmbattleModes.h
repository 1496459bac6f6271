#pragma once
#include "base/data/Value.h"
#include "battle/qyCombatDefine.h"
#include "gamelogic/combat/CombatScenes.h"
#include "platform/Registered.h"
#include "protocol/records/FriendBoss.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/campaign/CampaignEnums.h"

/// The kinds of battle that the formation screen stands before.
enum EEmbattleType {
    EMBATTLE_TYPE_LEVEL,
    EMBATTLE_TYPE_ARENA,
    EMBATTLE_TYPE_CHAT,
    EMBATTLE_TYPE_FRIEND,
    EMBATTLE_TYPE_FRIENDBOSS,
    EMBATTLE_TYPE_LEGIONBOSS,
    EMBATTLE_TYPE_LEGIONMEM,
    EMBATTLE_TYPE_PATA,
    EMBATTLE_TYPE_YUANZHENG,
    EMBATTLE_TYPE_TRIAL,
    EMBATTLE_TYPE_WORLDRES,
    EMBATTLE_TYPE_WORLDHORSE,
    EMBATTLE_TYPE_WORLDBOSS,
};

/// The battle that the player is about to start, or is fighting. Each mode fills what it needs.
struct Challenge {
    EEmbattleType battleMode = EMBATTLE_TYPE_LEVEL;
    PlayerLineUp opponent{};
    FriendBoss friendBoss{};
    int legionBossId = 0;

    ELevelType levelType{};
    int forceId = -1;
    int levelId = -1;
    /// The player ids of those who help on a nightmare level.
    Value teamList = Value::list();

    /// Where the player was challenged, if not in the city.
    std::function<void()> wayBack{};
    int layerIndex = 0;
    int currBtnIndex = 0;
    ETrialType trialType{};
    int trialLevel = 0;
    int nodeId = 0;
    int worldBossId = 0;
    /// The world boss has a word for the player.
    bool hasBossHint = false;

    const ToldId& opponentId() const { return opponent.PlayerTipsInfo.PlayerId; }
};

/// Who stands on a slot of a grid.
struct Standing {
    int slot = 0;
    int templateId = 0;
    bool awaked = false;
};
using LineUp = std::vector<Standing>;

/// The player's own grid.
LineUp ownLineUp(int slots = 9);

/// What sets a mode apart, beside its kind of battle (CombatKind.h).
struct EmbattleMode {
    EEmbattleType type;
    LineUp (*enemies)(const Challenge&);
    int (*scene)(const Challenge&);
    void (*requestFight)(const Challenge&);
    /// Opens the window that the player came from.
    void (*goBack)(const Challenge&);
};
using EmbattleModes = platform::Registered<EmbattleMode>;

const EmbattleMode& embattleMode(EEmbattleType type);

// What modes have in common.

LineUp lineUpOf(const auto& enemies) {
    LineUp lineUp;
    for (const auto& enemy : enemies) lineUp.push_back({enemy.formationIndex, enemy.templateId});
    return lineUp;
}
/// A boss, in the middle.
LineUp alone(int boss);
/// That of the challenge's opponent.
LineUp otherPlayer(const Challenge& challenge);

constexpr int kPlainScene = 1;
template <int scene>
int on(const Challenge&) {
    return scene;
}
/// The window has stayed open beneath.
void nowhere(const Challenge& challenge);
