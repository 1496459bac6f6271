#include "gamecore/player/qySelfRole.h"

#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/event/qyGameEventMgr.h"
#include "gamebase/window/WindowHost.h"
#include "gamecore/GameData.h"
#include "gamecore/net/WaitingCircle.h"
#include "gamecore/player/RoleReport.h"
#include "gamecore/player/qyArtiFactHandler.h"
#include "gamecore/player/qyBagEquipHandler.h"
#include "gamecore/player/qyBagItemHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qyEquipFragHandler.h"
#include "gamecore/player/qyFormation.h"
#include "gamecore/player/qyFriendHandler.h"
#include "gamecore/player/qyGetWayHandler.h"
#include "gamecore/player/qyGmActivityHandler.h"
#include "gamecore/player/qyGodHandler.h"
#include "gamecore/player/qyHeroFragHandler.h"
#include "gamecore/player/qyHeroHandler.h"
#include "gamecore/player/qyHeroSoulHallHandler.h"
#include "gamecore/player/qyHeroTrialHandler.h"
#include "gamecore/player/qyRankHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySetHandler.h"
#include "gamecore/player/qyTechHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/qyWarPathHandler.h"
#include "gamecore/player/qyWealthHandler.h"

// While these are made there is no g_Self yet: they may only look at g_GameData.
qySelfRole::qySelfRole()
    : kDataChange(std::make_unique<qyDataChange>()),
      kSetHandler(std::make_unique<qySetHandler>()),
      kTimeHandler(std::make_unique<qyTimeHandler>()),
      kWealthHandler(std::make_unique<qyWealthHandler>()),
      kHeroHandler(std::make_unique<qyHeroHandler>()),
      kBagItemHandler(std::make_unique<qyBagItemHandler>()),
      kBagEquipHandler(std::make_unique<qyBagEquipHandler>()),
      kHeroFragHandler(std::make_unique<qyHeroFragHandler>()),
      kEquipFragHandler(std::make_unique<qyEquipFragHandler>()),
      kRedPointHandler(std::make_unique<qyRedPointHandler>()),
      kGetWayHandler(std::make_unique<qyGetWayHandler>()),
      kTechHandler(std::make_unique<qyTechHandler>()),
      kWarPathHandler(std::make_unique<qyWarPathHandler>()),
      kGodHandler(std::make_unique<qyGodHandler>()),
      kHeroSoulHallHandler(std::make_unique<qyHeroSoulHallHandler>()),
      kArtiFactHandler(std::make_unique<qyArtiFactHandler>()),
      kFriendHandler(std::make_unique<qyFriendHandler>()),
      kGmActivityHandler(std::make_unique<qyGmActivityHandler>()),
      kHeroTrialHandler(std::make_unique<qyHeroTrialHandler>()),
      kRankHandler(std::make_unique<qyRankHandler>()),
      kFormation(std::make_unique<qyFormation>()),
      initFightPower(getFightValue()) {}

qySelfRole::~qySelfRole() = default;

const std::string& qySelfRole::getName() const { return g_GameData.BaseInfo.RoleName; }
std::int64_t qySelfRole::getPlayerId() const { return g_GameData.BaseInfo.PlayerId; }
int qySelfRole::getLevel() const { return g_GameData.BaseInfo.Level; }
int qySelfRole::getVipLevel() const { return g_GameData.BaseInfo.VipLevel; }
int qySelfRole::getAvatarId() const { return g_GameData.BaseInfo.AvatarId; }
double qySelfRole::getFightValue() const { return g_GameData.Formation.FV; }

void qySelfRole::onAfterEnterGame() {
    kFormation->updateServerFormation(toValue(g_GameData.Formation), toValue(g_GameData.GodInfo));
    kSetHandler->refreshEveryDay();
    updateTimeoutTime();
}

void qySelfRole::updateBaseInfo(const Value& baseInfo) {
    if (!baseInfo.isTable()) return;
    const int oldLevel = getLevel();
    const int oldVipLevel = getVipLevel();
    g_GameData.store("BaseInfo", baseInfo);
    const bool hasRisen = getLevel() > oldLevel;
    needShowLevelUp_ |= hasRisen;
    updateTimeoutTime();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_BaseInfo);

    if (hasRisen) submitRoleInfoByChannel(ESubRoleInfoType::E_LEVEL_UP);
    if (getVipLevel() > oldVipLevel) WindowHost::current().open("showVipLevelUpWnd", WndArgs());
}

void qySelfRole::updateCapacityInfo(const Value& capacityInfo) {
    if (!capacityInfo.isTable()) return;
    g_GameData.store("CapacityInfo", capacityInfo);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_CapacityInfo);
}

void qySelfRole::updateGameEnvInfo(const Value& gameEnvInfo) {
    if (!gameEnvInfo.isTable()) return;
    g_GameData.store("GameEnvInfo", gameEnvInfo);
    kTimeHandler->setServerTime(g_GameData.GameEnvInfo.ServTime);
}

bool qySelfRole::isHeadBorderLocker(int borderId) const {
    return borderId == 0 || std::ranges::count(g_GameData.BaseInfo.HeadBorderInfo, borderId);
}

void qySelfRole::updateTimeoutTime() const {
    // New players get more patience: they might take a slow answer for a broken game.
    constexpr int kNewUntil = 6;
    NET_TIMEOUT = getLevel() < kNewUntil ? 8 : 3;
}
