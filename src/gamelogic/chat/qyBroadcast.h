#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/ScrollNotice.h"

/// The marquee: announcements, horns and luck in the tavern run over the top of whatever is on the screen,
/// one at a time.
class qyBroadcast {
public:
    qyBroadcast();
    ~qyBroadcast();

    /// Without a player who bears a name nobody is there to read it.
    void refresh(const ScrollNotice& notice);
    /// Every frame: shows what is due.
    void update();
    /// Forgets what waits. What is on the screen runs on.
    void clear() { scrollDataList_.clear(); }
    const std::vector<ScrollNotice>& scrollDataList() const { return scrollDataList_; }
    bool isScrolling() const;

private:
    void playBroadcast(const ScrollNotice& notice);
    void callOut();
    void giveWay();
    std::vector<ScrollNotice>::iterator leastMissed();

    std::vector<ScrollNotice> scrollDataList_;
    ScrollNotice running_;
    Parts banner_;
    float wordsWidth_ = 0;
};

/// Lives as long as the application.
extern std::unique_ptr<qyBroadcast> g_Broadcast;
