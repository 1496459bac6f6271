#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

/// The levels of an event, each with an award for everybody and others for who has bought them.
struct AwardTrack {
    struct Level {
        int number = 0;
        std::vector<Award> forAll, forBuyers;
    };
    std::vector<Level> levels;
    /// The player's own, and up to which the awards have been taken.
    int reached = 0, takenByAll = 0, takenByBuyers = 0;
    bool isBought = false;
};

/// A strip with all levels of an event; the next milestone beyond those in sight stands beside it. A tap on
/// an award claims it. Its template "levels" has a list with rows like common/award_track's "rung", one such
/// rung called "milestone", and the button "btnActive" to where the other awards are sold.
class AwardTrackPage : public Page {
public:
    explicit AwardTrackPage(qyBaseWnd& wnd) : Page(wnd, "levels") {}
    void build() override;
    void refresh() override;
    void onFrame(double seconds) override;

protected:
    /// Nothing while the server hasn't told of the event.
    virtual std::optional<AwardTrack> read() const = 0;
    /// Of a level that the player has reached.
    virtual void claim(int level) const = 0;
    virtual void sell() const = 0;
    /// Every so many levels comes one worth looking forward to.
    virtual int milestones() const = 0;
    /// The interface text for levels that are still to be reached.
    virtual int tooLow() const = 0;

private:
    ClaimState stateForAll(int level) const;
    ClaimState stateForBuyers(int level) const;
    void showRung(Parts& rung, const AwardTrack::Level& level);
    void showMilestone(const AwardTrack::Level& level);
    void claimIfReached(int level) const;
    int nextMilestone();

    AwardTrack track_;
    int shownMilestone_ = 0;
};
