#pragma once
#include <set>
#include <string>
#include <vector>

#include "testbed/Traveller.h"

class LocalGame;
class qyBaseWnd;

/// Notices the windows that come up on a walk, and makes the player stop for a look at each new one. Tests
/// stop as the tour does, so that a walk takes the same course in both.
class Sightseer {
public:
    virtual ~Sightseer() = default;
    /// From now on, for as long as the player lives.
    void follow(Traveller& player);

    /// The player is in the game, over direct lines, and the walk begins.
    virtual void onEntered(LocalGame& /*game*/) {}
    /// A window has just been shown; `seconds` is what the touch or frame that did it took the client.
    virtual void onOpened(const std::string& /*wndClass*/, double /*seconds*/) {}
    /// A touch and its frame have passed that showed no new window.
    virtual void onFrame(double /*seconds*/) {}
    /// The uppermost window has come to rest, for the first time on this walk: "qyBagWnd-tab2".
    virtual void onSight(const std::string& /*name*/) {}
    /// What the walk itself finds worth a look.
    virtual void onMoment(std::string_view /*name*/) {}

protected:
    Traveller& player() const { return *player_; }

private:
    struct Shown {
        std::weak_ptr<const Node> wnd;
        std::string wndClass;
    };
    void noticeOpenings();
    const qyBaseWnd* uppermost() const;
    /// Empty while no window is shown.
    std::string sight() const;
    void lookAtWhatIsNew(Traveller& player);

    Traveller* player_ = nullptr;
    std::vector<Shown> shown_;  ///< lowest first
    std::set<std::string> seen_;
    double lastFrame_ = 0;
    bool isLooking_ = false;
};
