#pragma once
#include "gamebase/window/Parts.h"

class qyBaseWnd;
struct qyTechRecord;

/// The chosen tech: its level, what the next one brings and the food that it costs.
class qyTechItemDetail : public Parts {
public:
    qyTechItemDetail(qyBaseWnd& window, Node& panel);
    void refresh(const qyTechRecord& tech);
    void onLevelUp();

private:
    void showCosts(int level);
    bool canStudy();
    void onFastLevelUp();

    qyBaseWnd& window_;
    const qyTechRecord* tech_ = nullptr;
};
