/*
 * Runs the screen between choosing a battle and fighting it. Each opener packs its arguments into
 * a Challenge and hands it to prepare, which stores it and redraws both grids, the scene and the
 * helpers from it. Whatever differs between kinds of battle, such as the enemies, the scene, the
 * request and the way back, is looked up through mode(), which depends on the stored challenge.
 * The player's own side comes from g_Self->kFormation and is redrawn on its update event. Windows
 * beneath are made invisible by prepare and visible again by gotoPrevWnd.
 */
#include "gamelogic/formation/qyEmbattleWnd.h"

#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "gamelogic/world/Openers.h"
#include "platform/Clock.h"
#include "protocol/records/Friendship.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/common/qyIconHelper.h"
#include "tables/role/qyHeadBorderTable.h"

namespace {

/// What each opener tells of the battle to come.
struct OpenedEmbattleWnd : qyEmbattleWnd {
    // Each of these methods builds a fresh Challenge, so fields that it does not name fall back to
    // their defaults and nothing of the previous battle remains. Outside campaign levels, for
    // example, forceId is -1. Designated initialisers must keep the order in which Challenge
    // declares its fields.
    void refreshLevel(ELevelType levelType, int forceId, int levelId) {
        prepare({.battleMode = EMBATTLE_TYPE_LEVEL,
                 .levelType = levelType,
                 .forceId = forceId,
                 .levelId = levelId});
    }
    void refreshArena(const PlayerLineUp& opponent) {
        prepare({.battleMode = EMBATTLE_TYPE_ARENA, .opponent = opponent});
    }
    void refreshFriend(const PlayerLineUp& opponent, std::function<void()> wayBack) {
        prepare({.battleMode = EMBATTLE_TYPE_FRIEND, .opponent = opponent, .wayBack = std::move(wayBack)});
    }
    void refreshFriendBoss(const FriendBoss& boss) {
        prepare({.battleMode = EMBATTLE_TYPE_FRIENDBOSS, .friendBoss = boss});
    }
    void refreshLegionBoss(int bossId) {
        prepare({.battleMode = EMBATTLE_TYPE_LEGIONBOSS, .legionBossId = bossId});
    }
    void refreshLegionMem(const PlayerLineUp& opponent) {
        prepare({.battleMode = EMBATTLE_TYPE_LEGIONMEM, .opponent = opponent});
    }
    void refreshChat(const PlayerLineUp& opponent, std::function<void()> wayBack) {
        prepare({.battleMode = EMBATTLE_TYPE_CHAT, .opponent = opponent, .wayBack = std::move(wayBack)});
    }
    void refreshPata(const PlayerLineUp& opponent, int layer) {
        prepare({.battleMode = EMBATTLE_TYPE_PATA, .opponent = opponent, .layerIndex = layer});
    }
    void refreshYuanzheng(const PlayerLineUp& opponent, int buttonIndex) {
        prepare({.battleMode = EMBATTLE_TYPE_YUANZHENG, .opponent = opponent, .currBtnIndex = buttonIndex});
    }
    void refreshTrial(ETrialType trialType, int level) {
        prepare({.battleMode = EMBATTLE_TYPE_TRIAL, .trialType = trialType, .trialLevel = level});
    }
    void refreshWorldRes(int nodeId) { prepare({.battleMode = EMBATTLE_TYPE_WORLDRES, .nodeId = nodeId}); }
    void refreshWorldHorse(int nodeId, const PlayerLineUp& opponent) {
        prepare({.battleMode = EMBATTLE_TYPE_WORLDHORSE, .opponent = opponent, .nodeId = nodeId});
    }
    void refreshWorldBoss(int bossId, bool hasHint) {
        prepare({.battleMode = EMBATTLE_TYPE_WORLDBOSS, .worldBossId = bossId, .hasBossHint = hasHint});
    }
};

// The derived class is registered because the methods named by the openers, such as refreshLevel,
// exist only there. It adds no data to qyEmbattleWnd.
const RegisterWnd<OpenedEmbattleWnd> registered(
    createEmbattleWnd, showEmbattleAndRefreshItems, showEmbattle, showEmbattleLevel, showEmbattleArena,
    showEmbattleChat, showEmbattleFriend, showEmbattleFriendBoss, showEmbattleLegionBoss,
    showEmbattleLegionMem, showEmbattlePata, showEmbattleYuanzheng, showEmbattleTrial, showEmbattleWorldRes,
    showEmbattleWorldHorse, showEmbattleWorldBoss, leaveEmbattle, setEmbattleTeam, getEmbattleTeam);

enum Text { NobodyFights = 10170, NeedsPlayerLevel = 10171 };

constexpr double kSecondsBetweenRequests = 3;

using namespace qyGameEvent;

/// These stay open beneath the screen and its battle. Unseen, they take no touches and cost no drawing.
void setWindowsBeneathVisible(bool visible) {
    // A window that is not open gives null here and is skipped.
    for (qyBaseWnd* wnd : {showWorld.wnd(), showMineCrossScene.wnd(), showPataWnd.wnd(),
                           showYuanZhengWnd.wnd(), showHeroTrialWnd.wnd()})
        if (wnd) wnd->setVisible(visible);
}

}  // namespace

qyEmbattleWnd::qyEmbattleWnd()
    : qyBaseWnd("formation/embattle"),
      left_(part("left"), ForceType::Left),
      right_(part("right"), ForceType::Right),
      field_(addNew<qyCombatScene>(part("field"))),
      facts_(root()) {}

void qyEmbattleWnd::build() {
    // Only the left grid accepts moves; the enemy's side is for looking at.
    left_.allowMoves(part("layerAnimation"), {[this](int from, int to) { moveHero(from, to); }});
    bindButtons();
    listen();
}

void qyEmbattleWnd::bindButtons() {
    onTap("btnStart", [this] { onFight(); });
    onTap("btnFormation", [this] { onFormation(); });
    onTap("btnBless", [] { showHeroTagTipWnd(); });
    // The listener sits on the whole head, not on the face inside it, so an empty place can still
    // be tapped to choose a helper.
    for (const auto helper : {"head.2", "head.3"}) onTap(helper, [] { showTeamForce(); });
}

void qyEmbattleWnd::listen() {
    on(Event_Update_GodInfo, [this] { facts_.refreshGodEquip(); });
    // In an ImageFight trial the other side is drawn anew along with the own line-up; in other
    // battles it stays. refreshLeft checks for itself whether the screen is shown, but
    // refreshRight does not, so the check stands here. Without it a change made while hidden would
    // refill the grid that onHidden has emptied.
    on(Event_Update_Formation, [this] {
        refreshLeft();
        if (isShow() && challenge_.trialType == ETrialType::ImageFight) refreshRight();
    });
}

// Empties both grids while the screen is out of sight. enemies_ is left alone, because enemies()
// has to answer during the battle as well.
void qyEmbattleWnd::onHidden() {
    facts_.hideSupportTip();
    left_.show({});
    right_.show({});
}

// --- opening -----------------------------------------------------------------------------------------------

void qyEmbattleWnd::prepare(Challenge next) {
    // Must come first: mode() reads battleMode from challenge_, and every step below draws from
    // it.
    challenge_ = std::move(next);
    refreshItems();
    refreshScene();
    // Drops the helpers of the previous battle and draws the player's own head. It has to follow
    // the new challenge, whose teamList it writes.
    setTeam({});
    setShown("team", challenge_.levelType == ELevelType::Nightmare);
    setShown("lbBossHint", challenge_.hasBossHint);
    // Whoever has stopped a horse caravan can't just walk away.
    setShown("btnClose", challenge_.battleMode != EMBATTLE_TYPE_WORLDHORSE);
    setWindowsBeneathVisible(false);
    // The exchange stands before the mode check so that the flag is used up by whichever battle
    // opens next, and can't start a later level by surprise. onFight comes last, when challenge
    // and scene are ready, and its own checks still apply.
    if (std::exchange(g_Self->kHeroHandler->bAutoNext, false) && challenge_.battleMode == EMBATTLE_TYPE_LEVEL)
        onFight();
}

void qyEmbattleWnd::refreshItems() {
    // Has to precede refreshLeft, which ends in announceShape. The other way round, opening the
    // screen could play the banner for a shape that the player had not just changed.
    facts_.takeShapeAsKnown();
    refreshLeft();
    refreshRight();
}

void qyEmbattleWnd::refreshScene() {
    // The ids are left in g_CombatSystem for the battle, and the field behind the grids loads the
    // same scene. Only campaign levels have a talk id; elsewhere 0 replaces the one from an
    // earlier level.
    g_CombatSystem->combatSceneId = mode().scene(challenge_);
    g_CombatSystem->combatTalkId = challenge_.battleMode == EMBATTLE_TYPE_LEVEL ? challenge_.levelId : 0;
    field_->load(g_CombatSystem->combatSceneId);
}

void qyEmbattleWnd::refreshRight() {
    right_.show(mode().enemies(challenge_));
    // Taken from the grid after it was filled, so that enemies() matches what the player saw.
    enemies_ = right_.shown();
}

void qyEmbattleWnd::refreshLeft() {
    // The formation's event also arrives while the screen is hidden, when the grids are to stay
    // empty. The next opening draws the left side anyway.
    if (!isShow()) return;
    left_.show(ownLineUp());
    RedDot::on(part("btnFormation"))
        .setWanted(g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Formation));
    facts_.refresh();
    facts_.announceShape();
}

// Head 1 is the player, heads 2 and 3 are the helpers. With one record in the list, head 2 shows
// it, head 3 loses its face and teamList holds one id. Records past kMostHelpers are ignored,
// though selectList_ keeps the list as given for team().
void qyEmbattleWnd::setTeam(Value selectList) {
    selectList_ = selectList;
    challenge_.teamList = Value::list();
    const auto own = readAs<PlayerIdentity>(toValue(g_GameData.BaseInfo));
    showHead(1, &own);
    const auto helpers = readAs<std::vector<FriendEntry>>(selectList);
    for (std::size_t helper = 0; helper < kMostHelpers; ++helper) {
        const PlayerInfo* player = helper < helpers.size() ? &helpers[helper].PlayerBaseInfo : nullptr;
        showHead(static_cast<int>(helper) + 2, player);
        if (player) challenge_.teamList.push(player->PlayerId);
    }
}

void qyEmbattleWnd::showHead(int place, const PlayerIdentity* player) {
    Parts head(part(fmt::format("head.{}", place)));
    head.setShown("face", player != nullptr);
    if (!player) return;
    head.setPicture("spHead", qyIconHelper::getPlayerHeadIconPath(player->HeadId));
    head.setPicture("spBorder", g_HeadBorderTable.getHeadBorderPath(player->HeadBorderId).path);
}

// --- what the player does ----------------------------------------------------------------------------------

void qyEmbattleWnd::moveHero(int from, int to) {
    // The move shows at once, before the server has answered. If saving fails, takeBackChange in
    // FormationAnswers.cpp restores the saved line-up.
    qyFormation& formation = *g_Self->kFormation;
    formation.exchange(from, to, formation.at(from));
    formation.save();
    refreshLeft();
}

void qyEmbattleWnd::onFormation() {
    // Hides without gotoPrevWnd, so the windows beneath remain invisible while the editor is open.
    hide();
    showFormationWnd();
    // The editor opens this screen again when it closes.
    setFormEmbattleWnd(true);
}

// The order matters, since isSafeCombatReqTime starts the waiting time when it agrees. A tap with
// an empty line-up therefore costs no wait, while one refused for the player's level does. Modes
// without a forceId look up -1 and get the table's empty record.
void qyEmbattleWnd::onFight() {
    if (g_Self->kFormation->isEmpty()) return g_Bubble.bubbleInfo(NobodyFights);
    if (!isSafeCombatReqTime()) return;
    const int neededLevel = g_ForceTable.getOrEmpty(challenge_.forceId).loginLevel;
    if (g_Self->getLevel() < neededLevel) return g_Bubble.bubbleInfo(NeedsPlayerLevel, neededLevel);
    mode().requestFight(challenge_);
}

// Keeps quick taps from sending a second request. After one at second 10, a tap at 12.5 is refused
// without moving the stamp, and one at 13 passes. The empty optional lets the first request
// through whatever the clock says.
bool qyEmbattleWnd::isSafeCombatReqTime() {
    if (lastCombatReqTime_ && os_timenow() - *lastCombatReqTime_ < kSecondsBetweenRequests) return false;
    lastCombatReqTime_ = os_timenow();
    return true;
}

void qyEmbattleWnd::requestClose(CloseReason) {
    hide();
    gotoPrevWnd();
}

void qyEmbattleWnd::gotoPrevWnd() {
    // Comes before goBack because some modes have nowhere to go: their window has stayed open
    // beneath and only needs to be seen again.
    setWindowsBeneathVisible(true);
    mode().goBack(challenge_);
}
