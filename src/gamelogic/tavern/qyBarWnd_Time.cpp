#include "gamelogic/tavern/BarPage.h"

namespace {

/// The limited-time hero.
class qyBarWnd_Time : public BarPage {
public:
    explicit qyBarWnd_Time(qyBarWnd& window) : BarPage(window, "tavern/bar_time") {}
    void onRate() override {}
};

}  // namespace

std::unique_ptr<Page> createBarTime(qyBarWnd& window) { return std::make_unique<qyBarWnd_Time>(window); }
