/*
 * Checks that the lists of windows and openers agree with the registered classes. The catalogue
 * supplies class names to build, the entries supply method names to look up, and compile-time
 * checks pin down which arguments an opener takes.
 */
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "tests/gamelogic/InGame.h"

namespace {

template <class... Args>
constexpr bool opensLevel = std::is_invocable_v<decltype(showLevelDialog), Args...>;
// The fourth argument may be left out, but a missing third, a fifth or a wrong type must not
// compile.
static_assert(opensLevel<ELevelType, int, int> && opensLevel<ELevelType, int, int, Value>);
static_assert(!opensLevel<ELevelType, int> && !opensLevel<ELevelType, int, int, Value, int>);
static_assert(!opensLevel<int, int, int> && !opensLevel<ELevelType, Value, int> &&
              !opensLevel<const char*, int, int, Value>);

using WndCatalogue = InGame;

TEST_F(WndCatalogue, EveryWindowIsRegisteredAndCanBeBuilt) {
    for (const std::string_view wndClass : wndCatalogue()) {
        SCOPED_TRACE(wndClass);
        std::shared_ptr<qyBaseWnd> wnd;
        ASSERT_NO_THROW(wnd = wndClassOf(wndClass).create()) << "no RegisterWnd";
        EXPECT_FALSE(wnd->children().empty());
        wnd->freeDestroy();
    }
}

TEST(WndEntries, AllFindTheirMethod) {
    ASSERT_TRUE(findOpener("showZhanlingBuyWnd")) << "also those that nobody calls are listed";
    for (const auto& [name, entry] : wndEntries()) {
        // Entries that call nothing have no method to find.
        if (entry->callsNothing()) continue;
        EXPECT_TRUE(wndClassOf(entry->wndClass).methods.contains(name))
            << "RegisterWnd<" << entry->wndClass << "> lacks " << name;
    }
}

}  // namespace
