/*
 * Looks for windows, event registrations, textures and pooled figures that outlive their use. The
 * first test shows, hides and destroys a hundred windows in random order while events and frames
 * go on, and remembers the nodes it meets through weak pointers. Once the caches are emptied, no
 * remembered node may be alive and the counts must equal those taken before. The second test
 * follows one pooled figure through repeated rounds of freeing memory.
 */
#include <random>

#include "base/event/qyGameEvent.h"
#include "engine/draw/Canvas.h"
#include "gamecore/qyMemoryManager.h"
#include "gamecore/show/SkeletonPool.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"
#include "tables/common/Award.h"
#include "tables/common/EChengGongFX.h"
#include "tests/gamelogic/common/CommonFixture.h"

namespace {

using enum ECommonAwardType;
using engine::TextureCache;

struct Opening {
    const WndEntry& opener;
    WndArgs args;
};

/// Small frames, which are drawn in no time.
struct WindowLeakTest : CommonTest {
    static constexpr Size kFrame{296, 144};
    WindowLeakTest() { stage.setFrameSize(kFrame); }
    ~WindowLeakTest() override { stage.setFrameSize(engine::kDesignSize); }

    void draw() {
        canvas.draw([this](engine::Renderer& renderer) { stage.draw(renderer); });
    }
    // Called again after each deed, since a window may have gained children. The weak pointers
    // keep nothing alive, and ordering by owner leaves expired entries in their place in the set.
    void remember(const NodePtr& node) {
        everSeen.insert(node);
        for (const NodePtr& child : node->children()) remember(child);
    }
    std::size_t stillAlive() const {
        return std::ranges::count_if(everSeen, [](const auto& node) { return !node.expired(); });
    }

    engine::Canvas canvas{kFrame};
    std::set<std::weak_ptr<Node>, std::owner_less<>> everSeen;
};

TEST_F(WindowLeakTest, AHundredWindowsLeaveNothingBehind) {
    const std::vector<Award> awards(23, {Gold, 0, 5});
    const Opening openings[] = {
        {showHintWnd, WndArgs("a", "b")},    {showAwardWnd, WndArgs(awards)},
        {showAwardMuchWnd, WndArgs(awards)}, {showCountSelcetWnd, WndArgs(3)},
        {showCSRuleWnd, WndArgs(2)},         {showPataFirstAwardWnd, WndArgs()},
        {showAwardTip, WndArgs(Hero, 2002)}, {showEffectUIPlayWnd, WndArgs(EChengGongFX::Tupo)}};
    // Drawn before counting, so that pictures the empty stage needs are part of the baseline.
    draw();
    const std::size_t events = g_GameEventMgr->registrationCount();
    const std::size_t pictures = TextureCache::instance().loadedCount();

    std::vector<std::pair<std::shared_ptr<qyBaseWnd>, const Opening*>> windows;
    for (std::size_t i = 0; i < 100; ++i) {
        // With eight openings, a hundred windows make twelve full rounds and four more, so the
        // first four occur thirteen times.
        const Opening& opening = openings[i % std::size(openings)];
        windows.emplace_back(wndClassOf(opening.opener.wndClass).create(), &opening);
        if (i % 3 == 0) windows.back().first->setMoney({"Gold", "Tili"});
    }
    // The fixed seed repeats the same sequence in each run, so a failure can be reproduced.
    std::mt19937 dice(3);
    for (int step = 0; !windows.empty(); ++step) {
        const auto chosen = windows.begin() + static_cast<int>(dice() % windows.size());
        // Copies the pair instead of referring to it: after the erase below, remember() still
        // needs the window.
        const auto [wnd, opening] = *chosen;
        // Of six results, 0 to 2 show the window, 3 and 4 hide it, and 5 destroys it. The loop
        // ends when the last window has drawn a 5.
        if (const auto deed = dice() % 6; deed < 3) {
            wnd->show(scene.get(), deed == 0);
            callWnd(*wnd, opening->opener, opening->args);
        } else if (deed < 5) {
            wnd->hide(deed == 3);
        } else {
            wnd->freeDestroy();
            windows.erase(chosen);
        }
        remember(wnd);
        g_GameData.Wealth.set(Gold, step * 100);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Wealth);
        runSeconds(1.0 / 30);
        if (step % 100 == 50) draw();
    }
    // Without this, the comparison of pictures at the end would also hold if none had been loaded.
    ASSERT_GT(TextureCache::instance().loadedCount(), pictures);
    runSeconds(0.1);
    g_MemMgr.freeUnusedMem();
    g_MemMgr.update();
    draw();
    draw();
    TextureCache::instance().dropUnused();

    EXPECT_EQ(stillAlive(), 0u) << "of " << everSeen.size() << " nodes";
    EXPECT_EQ(g_GameEventMgr->registrationCount(), events);
    EXPECT_EQ(TextureCache::instance().loadedCount(), pictures);
    EXPECT_TRUE(visibleWindows().empty());
    EXPECT_FALSE(stage.touchesLocked());
}

TEST_F(WindowLeakTest, EveryFifthBattleGivesItsFiguresBack) {
    // Just a weak pointer is kept, so the figure lives on only if something else, such as the
    // pool, holds it.
    const std::weak_ptr<Node> figure = createPooledAnimation("animation/hero/zhaoyun/zhaoyun");
    qyMemoryManager memory;
    for (int battle = 1; battle <= 5; ++battle) {
        // Checked before each round, so the figure must survive four of them and be gone after the
        // fifth.
        EXPECT_FALSE(figure.expired());
        memory.testFreeUnusedMem();
        memory.update();
    }
    EXPECT_TRUE(figure.expired());
}

}  // namespace
