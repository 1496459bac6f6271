/*
 * Builds the player with its feature handlers and passes the time and the server's records on to
 * them. The record updates store in g_GameData first and act afterwards, since the getters read
 * from there and keep no copy. Once a second, update tells the handlers that count time, and
 * onAfterEnterGame settles what depends on the loaded data. Handlers without a member of their own
 * are kept by type in FeatureParts and made on first use.
 */
#include "gamecore/player/qySelfRole.h"

#include <typeindex>

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/GameData.h"
#include "gamecore/net/WaitingCircle.h"
#include "gamecore/player/Announcer.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/activity/qySevenHandler.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamecore/player/battlepass/qyZhanlingHandler.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/newcomer/qyActivityNewerHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/rank/qyOsRankHandler.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/role/LevelRise.h"
#include "gamecore/player/role/RoleReport.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"

/// Up to when countdowns have gone.
struct CountedSeconds {
    // Server time in whole seconds; 0 means that no second has been counted yet.
    double until = 0;
};

// A shared_ptr<void> remembers how to destroy what make_shared built, so each handler ends
// properly although its type is forgotten here.
struct FeatureParts {
    std::unordered_map<std::type_index, std::shared_ptr<void>> handlers;
};

// Takes the fight value that g_GameData holds at this moment and keeps it, so the formation must
// be stored before the player is made.
qySelfRole::qySelfRole() : initFightPower(getFightValue()) {}

// Defined here, where the handler types are complete: each Part deletes its handler, which an
// incomplete type wouldn't allow properly.
qySelfRole::~qySelfRole() = default;

std::shared_ptr<void>& qySelfRole::partOf(const std::type_info& handler) {
    // An unknown type gets an empty pointer, which part() fills through the returned reference.
    // The map keeps references to its elements valid as it grows, so a handler's constructor may
    // itself ask for another part.
    return featureParts_->handlers[handler];
}

const std::string& qySelfRole::getName() const { return g_GameData.BaseInfo.RoleName; }
const ToldId& qySelfRole::getPlayerId() const { return g_GameData.BaseInfo.PlayerId; }
int qySelfRole::getLevel() const { return g_GameData.BaseInfo.Level; }
int qySelfRole::getVipLevel() const { return g_GameData.BaseInfo.VipLevel; }
int qySelfRole::getAvatarId() const { return g_GameData.BaseInfo.AvatarId; }
double qySelfRole::getFightValue() const { return g_GameData.Formation.FV; }

void qySelfRole::onAfterEnterGame() {
    kFormation->updateServerFormation(toValue(g_GameData.Formation), toValue(g_GameData.GodInfo));
    // Marks asked for earlier may rest on the old formation, so they are forgotten once the new
    // one is set.
    kRedPointHandler->refreshAll();
    kSetHandler->refreshEveryDay();
    updateTimeoutTime();
}

void qySelfRole::update(double) {
    if (!g_FrameClock.isOneSecondPassed) return;
    // No second has come while the game was in the background.
    double& counted = part<CountedSeconds>().until;
    const double now = std::round(serverNow()), before = std::exchange(counted, now);
    // The first time counts as 1 second. Later, going from 100 to 130 passes on 30, which catches
    // up after a pause, and a clock set back from 130 to 125 passes on 0 instead of a negative
    // time.
    const double passed = before == 0 ? 1 : std::max(now - before, 0.0);
    kWorldHandler->onSecond(passed);
    kChatHandler->onSecond();
    kLegionHandler->onSecond(passed);
    kRedPointHandler->onSecond();
    kVipHandler->onSecond();
    kSevenHandler->update(passed);
}

void qySelfRole::updateBaseInfo(const Value& baseInfo) {
    if (!baseInfo.isRecord()) return;
    // Both levels have to be read before the store, which overwrites what the getters return.
    const int oldLevel = getLevel();
    const int oldVipLevel = getVipLevel();
    g_GameData.store("BaseInfo", baseInfo);
    const bool hasRisen = getLevel() > oldLevel;
    // Keeps the level from before the first rise that hasn't been celebrated: going from 10 to 11
    // and then to 13 leaves 10 here. The flag must therefore be set after this line.
    if (hasRisen && !needShowLevelUp_) part<LevelRise>().from = oldLevel;
    needShowLevelUp_ |= hasRisen;
    isLevelUp_ |= hasRisen;
    updateTimeoutTime();
    // Sent after the store and the flags, so that listeners see the new level and whether a
    // celebration is due.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_BaseInfo);

    if (hasRisen) submitRoleInfoByChannel(ESubRoleInfoType::E_LEVEL_UP);
    // A VIP rise is announced at once, while a level rise only leaves a flag for a window to pick
    // up.
    if (getVipLevel() > oldVipLevel)
        for (const Announcer* windows : Announcers::all()) windows->celebrateVipLevel();
}

void qySelfRole::updateCapacityInfo(const Value& capacityInfo) {
    if (!capacityInfo.isRecord()) return;
    g_GameData.store("CapacityInfo", capacityInfo);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_CapacityInfo);
}

void qySelfRole::updateGameEnvInfo(const Value& gameEnvInfo) {
    if (!gameEnvInfo.isRecord()) return;
    g_GameData.store("GameEnvInfo", gameEnvInfo);
    // Reads the time back from the stored record, so the store has to come first.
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
    // Level 5 still gets 8, level 6 gets 3. The limit is global, so it is set again whenever the
    // base info changes.
    NET_TIMEOUT = getLevel() < kNewUntil ? 8 : 3;
}
