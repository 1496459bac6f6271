#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "tables/campaign/CampaignEnums.h"

struct CampaignLevel;

/// The chapter map: the levels of one chapter in one difficulty, its star boxes and its treasure.
class qyWarForceWnd : public qyBaseWnd {
public:
    qyWarForceWnd() : qyBaseWnd("campaign/warforce") {}

    void gotoForce(ELevelType levelType, int forceId, EForceEnterWay way);
    int forceId() const { return forceId_; }
    EForceEnterWay enterWay = EForceEnterWay::Normal;

    void requestClose(CloseReason reason) override;

private:
    void build() override;
    void turnTo(int forceId);
    void showMap();
    bool hasAwardsBetween(int first, int last) const;
    void showChapter();
    void showLevels();
    void addLevel(const CampaignLevel& level, Vec2 foot, bool isOpen);
    void showStarBoxes();
    void openStarBox(int box);

    ELevelType levelType_ = ELevelType::Normal;
    int forceId_ = 1;
};
