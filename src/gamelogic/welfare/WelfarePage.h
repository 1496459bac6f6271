#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "platform/Registered.h"
#include "tables/welfare/WelfareEnums.h"

/// What the welfare window shows of one activity. Each page has a file of its own, in which it makes its tab
/// known. While the server tells nothing of its activity, a page stays as it is.
///
///     class qyActivityWnd_Tili : public WelfarePage {
///         explicit qyActivityWnd_Tili(qyBaseWnd& window) : WelfarePage(window, "meals") {}
///         void refresh() override { ... standing<std::vector<Meal>>("Tili") ... }
///     };
///     const WelfareTabs registered = {
///         {EActivityType::Tili, 10009, &qyGiftHandler::hasTiliGift, welfarePage<qyActivityWnd_Tili>}};
class WelfarePage : public Page {
public:
    explicit WelfarePage(qyBaseWnd& window, std::string_view layoutTemplate,
                         const std::string& layout = "welfare/pages")
        : Page(window, *engine::Layout::load(layout), layoutTemplate) {}

    /// Whenever the player chooses the tab, after the first refresh.
    virtual void onChosen() {}
    /// While something turns, no other tab can be chosen, and only the back key closes the window.
    virtual bool isTurning() const { return false; }

protected:
};

struct WelfareTab {
    EActivityType activity{};
    int title = 0;
    bool (qyGiftHandler::*hasGift)() const = nullptr;
    std::unique_ptr<WelfarePage> (*makePage)(qyBaseWnd& window) = nullptr;
    /// Null for an activity that never ends.
    bool (qyGiftHandler::*isOpen)() const = nullptr;
};
using WelfareTabs = platform::Registered<WelfareTab>;

template <class P>
std::unique_ptr<WelfarePage> welfarePage(qyBaseWnd& window) {
    return std::make_unique<P>(window);
}
