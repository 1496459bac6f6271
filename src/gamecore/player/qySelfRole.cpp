#include "gamecore/player/qySelfRole.h"

#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/event/qyGameEventMgr.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/WindowHost.h"
#include "gamecore/GameData.h"
#include "gamecore/net/WaitingCircle.h"
#include "gamecore/player/RoleReport.h"
#include "gamecore/player/qyActivityHandler.h"
#include "gamecore/player/qyActivityNewerHandler.h"
#include "gamecore/player/qyArenaHandler.h"
#include "gamecore/player/qyArtiFactHandler.h"
#include "gamecore/player/qyBagEquipHandler.h"
#include "gamecore/player/qyBagItemHandler.h"
#include "gamecore/player/qyChatHandler.h"
#include "gamecore/player/qyCrossServerHandler.h"
#include "gamecore/player/qyDailyHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qyEquipFragHandler.h"
#include "gamecore/player/qyFormation.h"
#include "gamecore/player/qyFriendHandler.h"
#include "gamecore/player/qyGetWayHandler.h"
#include "gamecore/player/qyGiftHandler.h"
#include "gamecore/player/qyGmActivityHandler.h"
#include "gamecore/player/qyGodHandler.h"
#include "gamecore/player/qyHeroFragHandler.h"
#include "gamecore/player/qyHeroHandler.h"
#include "gamecore/player/qyHeroSoulHallHandler.h"
#include "gamecore/player/qyHeroTrialHandler.h"
#include "gamecore/player/qyKingRoadHandler.h"
#include "gamecore/player/qyLegionHandler.h"
#include "gamecore/player/qyLegionWarHandler.h"
#include "gamecore/player/qyMailHandler.h"
#include "gamecore/player/qyMineCrossHandler.h"
#include "gamecore/player/qyPataHandler.h"
#include "gamecore/player/qyPubHandler.h"
#include "gamecore/player/qyRankHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySeasonHandler.h"
#include "gamecore/player/qySetHandler.h"
#include "gamecore/player/qyTaskHandler.h"
#include "gamecore/player/qyTechHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/qyTreaSureHandler.h"
#include "gamecore/player/qyWarPathHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/qyWorldHandler.h"
#include "gamecore/player/qyYuanzhengHandler.h"
#include "gamecore/player/qyZhanlingHandler.h"

qySelfRole::qySelfRole() : initFightPower(getFightValue()) {}

qySelfRole::~qySelfRole() = default;

const std::string& qySelfRole::getName() const { return g_GameData.BaseInfo.RoleName; }
std::int64_t qySelfRole::getPlayerId() const { return g_GameData.BaseInfo.PlayerId; }
int qySelfRole::getLevel() const { return g_GameData.BaseInfo.Level; }
int qySelfRole::getVipLevel() const { return g_GameData.BaseInfo.VipLevel; }
int qySelfRole::getAvatarId() const { return g_GameData.BaseInfo.AvatarId; }
double qySelfRole::getFightValue() const { return g_GameData.Formation.FV; }

void qySelfRole::onAfterEnterGame() {
    kFormation->updateServerFormation(toValue(g_GameData.Formation), toValue(g_GameData.GodInfo));
    kRedPointHandler->refreshAll();
    kSetHandler->refreshEveryDay();
    updateTimeoutTime();
}

void qySelfRole::catchUp(const Value& game) {
    if (!game.isRecord()) return;
    updateBaseInfo(game["BaseInfo"]);
    g_GameData.storeAll(game);
    updateGameEnvInfo(game["GameEnvInfo"]);
    kFormation->updateServerFormation(toValue(g_GameData.Formation), toValue(g_GameData.GodInfo));
    kWarPathHandler->refresh();
    using enum qyGameEvent;
    for (const qyGameEvent changed : {Event_Update_Wealth, Event_Update_BagItem, Event_Update_BagEquip,
                                      Event_Update_Hero, Event_Update_ForceDetail})
        g_GameEventMgr->sendEvent(changed);
}

void qySelfRole::update(double) {
    if (!g_FrameClock.isOneSecondPassed) return;
    kRedPointHandler->onSecond();
}

void qySelfRole::updateBaseInfo(const Value& baseInfo) {
    if (!baseInfo.isRecord()) return;
    const int oldLevel = getLevel();
    const int oldVipLevel = getVipLevel();
    g_GameData.store("BaseInfo", baseInfo);
    const bool hasRisen = getLevel() > oldLevel;
    needShowLevelUp_ |= hasRisen;
    isLevelUp_ |= hasRisen;
    updateTimeoutTime();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_BaseInfo);

    if (hasRisen) submitRoleInfoByChannel(ESubRoleInfoType::E_LEVEL_UP);
    if (getVipLevel() > oldVipLevel) WindowHost::current().open("showVipLevelUpWnd", WndArgs());
}

void qySelfRole::updateCapacityInfo(const Value& capacityInfo) {
    if (!capacityInfo.isRecord()) return;
    g_GameData.store("CapacityInfo", capacityInfo);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_CapacityInfo);
}

void qySelfRole::updateGameEnvInfo(const Value& gameEnvInfo) {
    if (!gameEnvInfo.isRecord()) return;
    g_GameData.store("GameEnvInfo", gameEnvInfo);
    kTimeHandler->setServerTime(g_GameData.GameEnvInfo.ServTime);
}

bool qySelfRole::isHeadBorderLocker(int borderId) const {
    return borderId == 0 || std::ranges::count(g_GameData.BaseInfo.HeadBorderInfo, borderId);
}

void qySelfRole::tipTouchSelf() const {
    constexpr int kNotYourself = 11722;
    g_Bubble.bubbleInfo(kNotYourself);
}

void qySelfRole::updateTimeoutTime() const {
    // New players get more patience: they might take a slow answer for a broken game.
    constexpr int kNewUntil = 6;
    NET_TIMEOUT = getLevel() < kNewUntil ? 8 : 3;
}
