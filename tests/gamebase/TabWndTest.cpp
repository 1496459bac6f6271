/*
 * Checks how a tab window builds, refreshes and replaces its pages. Pages write to a log owned by
 * the window, so the tests can compare which page was built or refreshed and in what order.
 */
#include "gamebase/window/qyTabWnd.h"
#include "tests/gamebase/GameFixture.h"

namespace {

using testing::ElementsAre;
using Log = std::vector<std::string>;

struct NamedPage : Page {
    NamedPage(qyBaseWnd& window, std::string called, Log* into)
        : Page(window, "rule"), name(std::move(called)), log(*into) {}
    void build() override { log.push_back("build " + name); }
    void refresh() override { log.push_back("refresh " + name); }

    std::string name;
    Log& log;
};

struct TwoTabs : qyTabWnd {
    TwoTabs() : qyTabWnd("crossserver/cross_server_rule") {}
    void setTabs(const std::vector<std::string>& names) {
        // Tabs count from 1, so locked = 0 refuses none; initTab() gets the last number, which for
        // {a, b} is 2.
        int tab = 0;
        for (const std::string& name : names) addPage<NamedPage>(++tab, name, &log);
        initTab(tab);
    }
    bool bopen(int tab) override { return tab != locked; }

    int locked = 0;
    Log log;
};

struct TabWndTest : GameTest {
    TabWndTest() { wnd->show(); }
    std::shared_ptr<TwoTabs> wnd = createWnd<TwoTabs>();
};

TEST_F(TabWndTest, BuildsAPageOnceAndLeavesEverythingWhenATabIsRefused) {
    wnd->locked = 1;
    wnd->setTabs({"a", "b"});
    // The refused tap leaves no entry in the log, and tapping the open tab 2 refreshes its page
    // without building it again.
    tapOn("tab1");
    EXPECT_EQ(wnd->currTab(), 2);
    EXPECT_TRUE(wnd->part<Button>("tab2").isSelected());
    tapOn("tab2");
    EXPECT_THAT(wnd->log, ElementsAre("build b", "refresh b", "refresh b"));
}

TEST_F(TabWndTest, NewTabsTakeThePlaceOfTheOldOnes) {
    wnd->setTabs({"a", "b"});
    wnd->log.clear();
    wnd->setTabs({"c"});
    EXPECT_THAT(wnd->log, ElementsAre("build c", "refresh c"));
    EXPECT_EQ(wnd->part("page").children().size(), 1u);
    EXPECT_FALSE(wnd->part("tab2").isVisible());
}

}  // namespace
