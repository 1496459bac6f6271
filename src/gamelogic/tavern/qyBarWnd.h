#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "tables/tavern/TavernEnums.h"

class BarPage;

/// The tavern: three pools of heroes and the limited-time hero, a tab each. It shows what a draw from a pool
/// brings.
class qyBarWnd : public qyTabWnd {
public:
    qyBarWnd();
    void refresh(EBarTab tab);

    /// While off, nothing in the window can be touched, nor can the player close it: from a draw's answer
    /// until its result is closed.
    void setButtonEnabled(bool enabled);
    /// Money, tabs and buttons make way for an animation of the page.
    void setDrawNodeVisible(bool visible);
    /// From the pool of the last draw. False where that pool refuses, which then has told why.
    bool drawAgain(int count);

    /// Whether draws are shown with their animation.
    bool effect_state = false;
    /// Seconds in which the pools take no further press.
    int pubTmCool = 0;

private:
    void build() override;
    void onShown() override;
    void onHidden() override;
    void onSecond() override;
    void requestClose(CloseReason reason) override;
    bool bopen(int tab) override;
    void doSelectTab() override;

    BarPage* barPage(EBarTab tab) const;
    BarPage* currPage() const;
    void onUpdateAck();
    void refreshBarTime(void (BarPage::*refresh)());
    void refreshNotify();
    void refreshSet();
    void onSet();

    void onBarDrawAck();
    void playDraw();
    void finishDraw();

    /// The operators' activities are asked for once an opening.
    bool needReq_ = true;
    bool isLocked_ = false;
    bool isDrawing_ = false;
};
