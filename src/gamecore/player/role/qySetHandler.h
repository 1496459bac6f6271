#pragma once
#include <set>

#include "base/util/ConfigKey.h"
#include "tables/activity/ActivityEnums.h"
#include "tables/crossserver/CrossServerEnums.h"
#include "tables/hero/HeroEnums.h"

/// What the player has chosen on this device, and what was seen already. Choices are the account's, on all
/// servers; sights are the role's.
class qySetHandler {
public:
    // Whether the tavern, the wish turntable, the robber and the privilege draw play their animations.
    bool getChoukaEffectState() const { return isOn(CONFIG_KEY_SETTING_CHOUKA_EFFECT); }
    void setChoukaEffectState(bool on) { turn(CONFIG_KEY_SETTING_CHOUKA_EFFECT, on); }
    bool getDesireEffectState() const { return isOn(CONFIG_KEY_DESIRE_EFFECT_STATE); }
    void setDesireEffectState(bool on) { turn(CONFIG_KEY_DESIRE_EFFECT_STATE, on); }
    bool getRobberEffectState() const { return isOn(CONFIG_KEY_SETTING_ROBBER_EFFECT); }
    void setRobberEffectState(bool on) { turn(CONFIG_KEY_SETTING_ROBBER_EFFECT, on); }
    bool getPrivilegeEffectState() const { return isOn(CONFIG_KEY_SETTING_PRIVILEGE_EFFECT); }
    void setPrivilegeEffectState(bool on) { turn(CONFIG_KEY_SETTING_PRIVILEGE_EFFECT, on); }

    // Whether the player is always asked first: before ten draws, a new roll of gem holes, decomposing, and
    // buying levels of the king road.
    bool getChoukaNotifyState() const { return reminds(CONFIG_KEY_SETTING_CHOUKA_NOTIFY); }
    void setChoukaNotifyState(bool on) { remind(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, on); }
    bool getXilianNotifyState() const { return reminds(CONFIG_KEY_SETTING_XILIAN_NOTIFY); }
    void setXilianNotifyState(bool on) { remind(CONFIG_KEY_SETTING_XILIAN_NOTIFY, on); }
    bool getDecomposeNotifyState() const { return reminds(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY); }
    void setDecomposeNotifyState(bool on) { remind(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, on); }
    bool getKingRoadNotifyState() const { return reminds(CONFIG_KEY_KINGROAD_UNASKED); }
    void setKingRoadNotifyState(bool on) { remind(CONFIG_KEY_KINGROAD_UNASKED, on); }

    /// "不再提示", said with a yes. It covers what that question named, each thing with its amount: at most
    /// as much, and nothing else.
    void agreeForGood(std::string_view reminder, const Value& named);
    bool isAgreedForGood(std::string_view reminder, const Value& taken) const;
    /// Turned off in the settings, which name no price: the next question comes with its tick set, and its
    /// yes says to what.
    bool isTickedAhead(std::string_view reminder) const;

    /// Whether equipment of that quality joins the automatic selection for decomposing.
    void setDecomposeQuality(EItemQuality quality, bool selected);
    bool getDecomposeQuality(EItemQuality quality) const;
    /// The level up to which the fast decomposing takes gems, 0 for none chosen.
    void setGemLevel(int level);
    int getGemLevel() const;

    // First visits: each `get` answers whether the badge is still due. An operator activity is new once for
    // each id, the others are once a day.
    void setGmFirstRedType(EGmActivityType kind, const Value& actId);
    bool getGmFirstRedType(EGmActivityType kind, const Value& actId) const;
    void setCSFirstRedType(ECSType kind);
    bool getCSFirstRedType(ECSType kind) const;
    void setBarCountryFirstRed();
    bool getBarCountryFirstRed() const;

    /// Whether the player has followed the game's page.
    void setFacebookFirstFollow(bool followed);
    bool getFacebookFirstFollow() const;

    /// Starts the device's daily counts anew when the day has changed.
    void refreshEveryDay();

    // The labels by which the hero list is filtered, until the player leaves the game.
    void setHeroTagSelect(int tag, bool selected);
    bool getHeroTagSelect(int tag) const { return heroTags_.contains(tag); }
    void clearHeroTagSelect() { heroTags_.clear(); }
    const std::set<int>& heroTags() const { return heroTags_; }

private:
    /// A switch that was never turned has its default.
    bool isOn(std::string_view key) const;
    void turn(std::string_view key, bool on);
    bool reminds(std::string_view reminder) const;
    /// Who wants to be reminded again takes back what was agreed to for good.
    void remind(std::string_view reminder, bool on);

    std::set<int> heroTags_;
};
