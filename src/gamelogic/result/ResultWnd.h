#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// What the windows that close a battle share. The battle stays under them until the player leaves, so that
/// its statistics can be read. Their layouts have a `btnReturn` and, where they can be read, a `btnStat`.
class ResultWnd : public qyBaseWnd {
public:
    using qyBaseWnd::qyBaseWnd;
    /// Back to where the battle came from.
    virtual void onReturn();
    virtual void onDamageStat();
    void requestClose(CloseReason) override { onReturn(); }

protected:
    void build() override;
    void onShown() override;

    /// Shows the button that leads to another battle, or lets the statistics button take its place.
    void offer(std::string_view button, bool isOffered);
    /// Those of a campaign level without a general count for nothing.
    static bool earnsStars();
    /// Ends the battle and closes the window.
    void leave();
    /// To where the player chose the battle.
    static void returnThroughFormation();

private:
    Vec2 statPlace_;
};
