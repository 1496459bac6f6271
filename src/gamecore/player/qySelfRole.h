#pragma once
#include <memory>
#include <string>
#include <typeinfo>

class ToldId;
class Value;

/// The player, from the game login to the logout. Each feature's questions and changes are a part of it, with
/// a header of its own:
///
///     #include "gamecore/player/hero/qyHeroHandler.h"
///     g_Self->kHeroHandler->getHeroByTemplateId(2001)
///
/// What the server told is in g_GameData. Half of the client includes this header, so nothing more comes
/// here: a newer feature's handler is reached by `part`, and a new question about the player is a function in
/// the folder of its feature.
class qySelfRole {
    /// Made with the player. There is no g_Self yet at that time: a part may only look at g_GameData.
    /// (A std::unique_ptr for each part would cost every file that includes this one 0.7 s to compile.)
    template <class Handler>
    class Part {
    public:
        Part() : handler_(new Handler) {}
        ~Part() { delete handler_; }
        Part(const Part&) = delete;
        Part& operator=(const Part&) = delete;

        Handler* operator->() const { return handler_; }
        Handler& operator*() const { return *handler_; }
        Handler* get() const { return handler_; }

    private:
        Handler* const handler_;
    };

public:
    qySelfRole();
    ~qySelfRole();

    const Part<class qyDataChange> kDataChange;
    const Part<class qySetHandler> kSetHandler;
    const Part<class qyTimeHandler> kTimeHandler;
    const Part<class qyWealthHandler> kWealthHandler;
    const Part<class qyHeroHandler> kHeroHandler;
    const Part<class qyBagItemHandler> kBagItemHandler;
    const Part<class qyBagEquipHandler> kBagEquipHandler;
    const Part<class qyHeroFragHandler> kHeroFragHandler;
    const Part<class qyEquipFragHandler> kEquipFragHandler;
    const Part<class qyTaskHandler> kTaskHandler;
    const Part<class qyDailyHandler> kDailyHandler;
    const Part<class qyRedPointHandler> kRedPointHandler;
    const Part<class qyChatHandler> kChatHandler;
    const Part<class qyMailHandler> kMailHandler;
    const Part<class qyRankHandler> kRankHandler;
    const Part<class qyOsRankHandler> kOsRankHandler;
    const Part<class qyGetWayHandler> kGetWayHandler;
    const Part<class qyShopHandler> kShopHandler;
    const Part<class qyGmActivityHandler> kGmActivityHandler;
    const Part<class qySevenHandler> kSevenHandler;
    const Part<class qyGiftHandler> kGiftHandler;
    const Part<class qyActivityHandler> kActivityHandler;
    const Part<class qyActivityNewerHandler> kActivityNewerHandler;
    const Part<class qyZhanlingHandler> kZhanlingHandler;
    const Part<class qySeasonHandler> kSeasonHandler;
    const Part<class qyLegionWarHandler> kLegionWarHandler;
    const Part<class qyLegionDisputeHandler> kLegionDisputeHandler;
    const Part<class qyTechHandler> kTechHandler;
    const Part<class qyWarPathHandler> kWarPathHandler;
    const Part<class qyTreaSureHandler> kTreaSureHandler;
    const Part<class qyMineCrossHandler> kMineCrossHandler;
    const Part<class qyGodHandler> kGodHandler;
    const Part<class qyArenaHandler> kArenaHandler;
    const Part<class qyPubHandler> kPubHandler;
    const Part<class qyFriendHandler> kFriendHandler;
    const Part<class qyPataHandler> kPataHandler;
    const Part<class qyYuanzhengHandler> kYuanzhengHandler;
    const Part<class qyLegionHandler> kLegionHandler;
    const Part<class qyHeroTrialHandler> kHeroTrialHandler;
    const Part<class qyWorldHandler> kWorldHandler;
    const Part<class qyVipHandler> kVipHandler;
    const Part<class qyHeroSoulHallHandler> kHeroSoulHallHandler;
    const Part<class qyCrossServerHandler> kCrossServerHandler;
    const Part<class qyKingRoadHandler> kKingRoadHandler;
    const Part<class qyArtiFactHandler> kArtiFactHandler;
    const Part<class qyFormation> kFormation;

    /// The handler of a feature that has no member above. It is made when it is first asked for, and ends
    /// with the player:
    ///
    ///     #include "gamelogic/city/NewFunctionQueue.h"
    ///     g_Self->part<NewFunctionQueue>().pushHomeFunShow(function)
    template <class Handler>
    Handler& part() {
        std::shared_ptr<void>& handler = partOf(typeid(Handler));
        if (!handler) handler = std::make_shared<Handler>();
        return *static_cast<Handler*>(handler.get());
    }

    const std::string& getName() const;
    const ToldId& getPlayerId() const;
    int getLevel() const;
    int getVipLevel() const;
    int getAvatarId() const;
    double getFightValue() const;
    /// What the fight value was when the player came in: its window counts up from there.
    const double initFightPower;

    /// Once, when the game world is loaded.
    void onAfterEnterGame();
    /// Every frame.
    void update(double seconds);

    // Records that answers replace whole. Anything but a record changes nothing.
    void updateBaseInfo(const Value& baseInfo);
    void updateCapacityInfo(const Value& capacityInfo);
    void updateGameEnvInfo(const Value& gameEnvInfo);

    /// The player has risen, and the window that celebrates it hasn't been shown.
    bool isNeedShowLevelUp() const { return needShowLevelUp_; }
    void setNeedShowLevelUp(bool need) { needShowLevelUp_ = need; }
    /// The player has risen since entering the game, celebrated or not.
    bool isLevelUp() const { return isLevelUp_; }
    /// The campaign level won last had never been won before.
    bool isFirstPassForce() const { return firstPassForce_; }
    void setFirstPassForce(bool first) { firstPassForce_ = first; }

    /// Whether the player may use a head border; 0 is everybody's. (The name is older than its meaning.)
    bool isHeadBorderLocker(int borderId) const;
    /// What lists of players answer when the player taps the own name.
    void tipTouchSelf() const;

private:
    std::shared_ptr<void>& partOf(const std::type_info& handler);
    void updateTimeoutTime() const;

    const Part<struct FeatureParts> featureParts_;
    bool needShowLevelUp_ = false;
    bool isLevelUp_ = false;
    bool firstPassForce_ = false;
};

/// Null outside the game. Answers that arrive then have nobody to change.
inline std::unique_ptr<qySelfRole> g_Self;
