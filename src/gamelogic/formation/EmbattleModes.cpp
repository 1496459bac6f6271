#include "gamelogic/formation/EmbattleModes.h"

#include "battle/qyCombatGrid.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/qyWarForceWnd.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/combat/CombatScenes.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/world/Openers.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/legion/qyLegionBossTable.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"
#include "tables/world/qyWorldNodeTable.h"

namespace {

using This = const Challenge&;

constexpr int kMiddleSlot = 5;
constexpr int kPlainScene = 1;

// --- who stands on the right -------------------------------------------------------------------------------

LineUp lineUpOf(const auto& enemies) {
    LineUp lineUp;
    for (const auto& enemy : enemies) lineUp.push_back({enemy.formationIndex, enemy.templateId});
    return lineUp;
}

LineUp alone(int boss) { return {{kMiddleSlot, boss}}; }

/// Their records also list supporters and heroes that this client doesn't know.
LineUp otherPlayer(This c) {
    LineUp lineUp;
    for (const Value& hero : c.opponent["HeroList"].items()) {
        const Standing standing{hero["Index"].integer(), hero["TemplateId"].integer(),
                                hero["AwakeLevel"].integer() > 0};
        if (isFormationSlot(standing.slot) && g_HeroTable.getRecord(standing.templateId))
            lineUp.push_back(standing);
        if (lineUp.size() == qyFormation::kFighters) break;
    }
    return lineUp;
}

LineUp trialMonsters(This c) {
    if (c.trialType == ETrialType::ImageFight) return ownLineUp();
    const int formatId =
        g_HeroTrialDegreeTable.getOrEmpty(static_cast<int>(c.trialType), c.trialLevel).lastFormatId();
    LineUp lineUp;
    for (const auto& monster : g_HeroTrialBossTable.getOrEmpty(formatId).monsterList) {
        if (monster.monsterId > 0) lineUp.push_back({monster.position, monster.monsterId});
    }
    return lineUp;
}

// --- where it is fought ------------------------------------------------------------------------------------

template <int scene>
int on(This) {
    return scene;
}

int trialScene(This c) {
    constexpr std::array kScenes = {COMBAT_SCENE_TRAIL_BIDIU, COMBAT_SCENE_TRAIL_MIANMO,
                                    COMBAT_SCENE_TRAIL_MIRROR, COMBAT_SCENE_TRAIL_BRIDGE,
                                    COMBAT_SCENE_TRAIL_LAOJUN};
    const auto kind = static_cast<std::size_t>(c.trialType) - 1;
    return kind < kScenes.size() ? static_cast<int>(kScenes[kind]) : kPlainScene;
}

// --- what the server is asked ------------------------------------------------------------------------------

const Value& playerId(This c) { return c.opponent["PlayerTipsInfo"]["PlayerId"]; }

void fightFriend(This c) { g_WsMsgHandler->WS_Friends_FightStart_Req(playerId(c)); }

void fightFriendBoss(This c) {
    g_Self->kFriendHandler->curBossInfo = c.opponent;
    g_WsMsgHandler->WS_FriendsBoss_FightStart_Req(c.opponent["BossRoleId"], c.opponent["BossDegree"]);
}

// --- where the player came from ----------------------------------------------------------------------------

void toChapter(This c) {
    const auto* chapter = g_MainScene->wnd<qyWarForceWnd>();
    showWarForce(c.levelType, c.forceId, chapter ? chapter->enterWay : EForceEnterWay::Normal);
}

void toMeeting(This c) {
    if (c.wayBack) c.wayBack();
}

void toWorld(This) { qyWorldHandler::openWorld(); }
/// That window has stayed open beneath.
void nowhere(This) {}

// clang-format off
constexpr EmbattleMode kModes[] = {
    {EMBATTLE_TYPE_LEVEL,
     [](This c) { return lineUpOf(g_ForceSetTable.getLevelHeroList(c.levelId, c.levelType)); },
     [](This c) { return g_ForceSetTable.getSceneId(c.levelId); },
     [](This c) { g_WsMsgHandler->WS_GameLevel_FightStart_Req(c.forceId, c.levelId, c.levelType, c.teamList); },
     toChapter},

    {EMBATTLE_TYPE_ARENA, otherPlayer, on<COMBAT_SCENE_ARENA>,
     [](This c) { g_WsMsgHandler->WS_Arena_FightStart_Req(playerId(c)); },
     [](This) { showArenaWnd(); }},

    {EMBATTLE_TYPE_CHAT,
     otherPlayer, on<kPlainScene>,
     [](This c) { g_WsMsgHandler->WS_Common_FightStart_Req(playerId(c)); },
     toMeeting},

    {EMBATTLE_TYPE_FRIEND, otherPlayer, on<kPlainScene>, fightFriend,
     [](This c) { c.wayBack ? c.wayBack() : g_Self->kFriendHandler->openFriend(); }},

    {EMBATTLE_TYPE_FRIENDBOSS,
     [](This c) { return alone(c.opponent["BossTid"].integer()); },
     on<COMBAT_SCENE_FRIENDBOSS>, fightFriendBoss, nowhere},

    {EMBATTLE_TYPE_LEGIONBOSS,
     [](This c) { return alone(g_LegionBossTable.getOrEmpty(c.opponent["BossId"].integer()).teampId); },
     on<COMBAT_SCENE_LEGIONBOSS>,
     [](This c) { g_WsMsgHandler->WS_LegionBoss_StartFight_Req(c.opponent["BossId"]); },
     [](This) { showLegionBoss(); }},

    {EMBATTLE_TYPE_LEGIONMEM, otherPlayer, on<COMBAT_SCENE_PK_LEGIONMEM>, fightFriend,
     [](This) { showLegionSceneWnd(); }},

    {EMBATTLE_TYPE_PATA,
     otherPlayer, on<COMBAT_SCENE_PATA>,
     [](This c) { g_WsMsgHandler->WS_Pata_FightStart_Req(c.layerIndex); },
     [](This) { showPataWnd(); }},

    {EMBATTLE_TYPE_YUANZHENG,
     otherPlayer, on<COMBAT_SCENE_YUANZHENG>,
     [](This c) { g_WsMsgHandler->WS_Bgz_FightStart_Req(c.currBtnIndex); },
     [](This) { showYuanZhengWnd(); }},

    {EMBATTLE_TYPE_TRIAL,
     trialMonsters, trialScene,
     [](This c) { g_WsMsgHandler->WS_Trial_FightStart_Req(c.trialType, c.trialLevel); },
     nowhere},

    {EMBATTLE_TYPE_WORLDRES,
     [](This c) { return lineUpOf(g_WorldNodeTable.getWorldNpcList(c.nodeId)); },
     on<COMBAT_SCENE_WORLD_RES>,
     [](This c) { g_WsMsgHandler->WS_WorldRes_FightStart_Req(c.nodeId); },
     toWorld},

    {EMBATTLE_TYPE_WORLDHORSE,
     otherPlayer, on<COMBAT_SCENE_WORLD_HORSE>,
     [](This c) { g_WsMsgHandler->WS_WorldSpe_HCFightStart_Req(c.nodeId); },
     toWorld},

    {EMBATTLE_TYPE_WORLDBOSS,
     [](This c) { return alone(c.worldBossId); },
     on<COMBAT_SCENE_WORLDBOSS>,
     [](This) { g_WsMsgHandler->WS_WorldBoss_StartFight_Req(); },
     [](This) { showWorldBoss(); }},
};
// clang-format on

}  // namespace

LineUp ownLineUp(int slots) {
    LineUp lineUp;
    for (int slot = 1; slot <= slots; ++slot) {
        const int templateId = g_Self->kFormation->at(slot);
        const HeroEntry* owned = g_Self->kHeroHandler->getHeroByTemplateId(templateId);
        if (templateId > 0) lineUp.push_back({slot, templateId, owned && owned->HeroBaseInfo.isAwake()});
    }
    return lineUp;
}

const EmbattleMode& embattleMode(EEmbattleType type) {
    return *std::ranges::find(kModes, type, &EmbattleMode::type);
}
