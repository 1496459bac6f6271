#include "gamelogic/campaign/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "tests/gamelogic/InGame.h"

namespace {

template <class... Args>
constexpr bool opensLevel = std::is_invocable_v<decltype(showLevelDialog), Args...>;
static_assert(opensLevel<ELevelType, int, int> && opensLevel<ELevelType, int, int, Value>);
static_assert(!opensLevel<ELevelType, int> && !opensLevel<ELevelType, int, int, Value, int>);
static_assert(!opensLevel<int, int, int> && !opensLevel<ELevelType, Value, int> &&
              !opensLevel<const char*, int, int, Value>);

using WndCatalogue = InGame;

TEST_F(WndCatalogue, EveryRegisteredWindowCanBeBuilt) {
    int built = 0;
    for (const auto& [wndClass, isBuilt] : wndCatalogue()) {
        if (!isBuilt) continue;
        SCOPED_TRACE(wndClass);
        const auto wnd = findWndClass(wndClass)->create();
        EXPECT_FALSE(wnd->children().empty());
        wnd->freeDestroy();
        ++built;
    }
    EXPECT_GT(built, 30);
}

TEST(WndEntries, OfBuiltWindowsAllFindTheirMethod) {
    ASSERT_TRUE(findOpener("showZhanlingBuyWnd")) << "also those that nobody calls are listed";
    for (const auto& [name, entry] : wndEntries()) {
        const WndClass* known = findWndClass(entry->wndClass);
        if (!known || entry->callsNothing()) continue;
        EXPECT_TRUE(known->methods.contains(name)) << "RegisterWnd<" << entry->wndClass << "> lacks " << name;
    }
}

}  // namespace
