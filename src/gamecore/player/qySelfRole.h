#pragma once
#include <memory>
#include <string>

class Value;
class qyArtiFactHandler;
class qyBagEquipHandler;
class qyBagItemHandler;
class qyDataChange;
class qyEquipFragHandler;
class qyFormation;
class qyFriendHandler;
class qyGetWayHandler;
class qyGmActivityHandler;
class qyGodHandler;
class qyHeroFragHandler;
class qyHeroHandler;
class qyHeroSoulHallHandler;
class qyHeroTrialHandler;
class qyRankHandler;
class qyRedPointHandler;
class qySetHandler;
class qyTechHandler;
class qyTimeHandler;
class qyWarPathHandler;
class qyWealthHandler;

/// The player, from the game login to the logout. Each feature's questions and changes are a part of it, with
/// a header of its own:
///
///     #include "gamecore/player/qyHeroHandler.h"
///     g_Self->kHeroHandler->getHeroByTemplateId(2001)
///
/// What the server told is in g_GameData. A new feature needs a member here and its making in qySelfRole.cpp.
class qySelfRole {
public:
    qySelfRole();
    ~qySelfRole();

    const std::unique_ptr<qyDataChange> kDataChange;
    const std::unique_ptr<qySetHandler> kSetHandler;
    const std::unique_ptr<qyTimeHandler> kTimeHandler;
    const std::unique_ptr<qyWealthHandler> kWealthHandler;
    const std::unique_ptr<qyHeroHandler> kHeroHandler;
    const std::unique_ptr<qyBagItemHandler> kBagItemHandler;
    const std::unique_ptr<qyBagEquipHandler> kBagEquipHandler;
    const std::unique_ptr<qyHeroFragHandler> kHeroFragHandler;
    const std::unique_ptr<qyEquipFragHandler> kEquipFragHandler;
    const std::unique_ptr<qyRedPointHandler> kRedPointHandler;
    const std::unique_ptr<qyGetWayHandler> kGetWayHandler;
    const std::unique_ptr<qyTechHandler> kTechHandler;
    const std::unique_ptr<qyWarPathHandler> kWarPathHandler;
    const std::unique_ptr<qyGodHandler> kGodHandler;
    const std::unique_ptr<qyHeroSoulHallHandler> kHeroSoulHallHandler;
    const std::unique_ptr<qyArtiFactHandler> kArtiFactHandler;
    const std::unique_ptr<qyFriendHandler> kFriendHandler;
    const std::unique_ptr<qyGmActivityHandler> kGmActivityHandler;
    const std::unique_ptr<qyHeroTrialHandler> kHeroTrialHandler;
    const std::unique_ptr<qyRankHandler> kRankHandler;
    const std::unique_ptr<qyFormation> kFormation;

    const std::string& getName() const;
    std::int64_t getPlayerId() const;
    int getLevel() const;
    int getVipLevel() const;
    int getAvatarId() const;
    double getFightValue() const;
    /// What the fight value was when the player came in: its window counts up from there.
    const double initFightPower;

    /// Once, when the game world is loaded.
    void onAfterEnterGame();

    // Records that answers replace whole. Anything but a record changes nothing.
    void updateBaseInfo(const Value& baseInfo);
    void updateCapacityInfo(const Value& capacityInfo);
    void updateGameEnvInfo(const Value& gameEnvInfo);

    /// The player has risen, and the window that celebrates it hasn't been shown.
    bool isNeedShowLevelUp() const { return needShowLevelUp_; }
    void setNeedShowLevelUp(bool need) { needShowLevelUp_ = need; }
    /// The campaign level won last had never been won before.
    bool isFirstPassForce() const { return firstPassForce_; }
    void setFirstPassForce(bool first) { firstPassForce_ = first; }

    /// Whether the player may use a head border; 0 is everybody's. (The name is older than its meaning.)
    bool isHeadBorderLocker(int borderId) const;

private:
    void updateTimeoutTime() const;

    bool needShowLevelUp_ = false;
    bool firstPassForce_ = false;
};

/// Null outside the game. Answers that arrive then have nobody to change.
inline std::unique_ptr<qySelfRole> g_Self;
