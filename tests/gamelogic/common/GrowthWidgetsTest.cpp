/*
 * Checks the widgets around growing a hero: costs against what is owned, the pedestal, the pager,
 * and answers held back while an animation plays. Widgets are built from a line of layout by
 * put(), and the player's wealth changes through kDataChange->update with a made-up server answer.
 * The tests of held answers draw such an answer, let the page start a wait of five seconds and
 * then end it in different ways. The gain must arrive once, however that wait ends.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Pager.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/net/Acks.h"
#include "tables/hero/qyAvatarTable.h"
#include "tests/gamelogic/common/CommonFixture.h"

namespace {

using enum ECommonAwardType;
using testing::ElementsAre;
using testing::StartsWith;

constexpr int kGuanyu = 2002;

struct GrowthWidgetsTest : CommonTest {
    // The markup must name its control "it", because the result of find is used unchecked. The
    // scene owns the node.
    template <class T>
    T& put(std::string_view control) {
        scene->addChild(engine::Layout::parse(fmt::format("<layout>{}</layout>", control), "test")->build());
        return *scene->find<T>("it");
    }
    // Doubled braces are fmt's escape for single ones: 50 gives {"RetData": {"Index": 3, "Wealth":
    // {"Gold": 50}}}. The amount is the new total, not a gain.
    static Value goldAnswer(int gold) {
        return json(fmt::format(R"({{"RetData": {{"Index": 3, "Wealth": {{"Gold": {}}}}}}})", gold));
    }
    static double gold() { return g_GameData.Wealth[Gold]; }
};

TEST_F(GrowthWidgetsTest, ACostFollowsWhatThePlayerOwns) {
    Node& row = put<Node>(R"(<costs name="it" max="3"/>)");
    showCosts(row, {{Gold, 0, 500}, {HeroFrag, kGuanyu, 20}});
    // What is owned and what is needed stand in two labels. Joined, gold shows only the need,
    // fragments show both.
    EXPECT_EQ(textOf("cost.1.lbHave") + textOf("cost.1.lbNeed"), "500");
    EXPECT_EQ(textOf("cost.2.lbHave") + textOf("cost.2.lbNeed"), "0/20");
    EXPECT_FALSE(isSeen("cost.3"));
    // The row recolours itself on a data change, without another showCosts. Owning exactly 500 is
    // enough.
    for (const auto& [owned, colour] : {std::pair(499, FONT_COLOR_RED), {500, FONT_COLOR_GREEN}}) {
        g_Self->kDataChange->update(goldAnswer(owned), GainsShown::None);
        EXPECT_EQ(scene->find<Label>("cost.1.lbHave")->style().color, colour) << owned;
    }
}

TEST_F(GrowthWidgetsTest, ACostLeadsToMoreOfWhatItShowsNow) {
    auto& slot = put<CostSlot>(R"(<cost name="it"/>)");
    slot.show({HeroFrag, kGuanyu, 20});
    tapOn("btnFrame");
    // The window that the tap opened must go, or it would lie over the slot at the next tap.
    showHeroGetWay.hide();
    slot.show({Gold, 0, 500});
    tapOn("btnFrame");
    slot.showEmpty();
    tapOn("btnFrame");
    // Three taps but two notes: the emptied slot leads nowhere.
    EXPECT_THAT(opened(), ElementsAre("showHeroGetWay 2002", StartsWith("showGoldenTouch")));

    g_Self->kDataChange->update(goldAnswer(500), GainsShown::None);
    EXPECT_TRUE(canPayOrOffer({{Gold, 0, 500}}));
    // Gold suffices, while fragments and diamonds are both missing. Only the first missing one is
    // offered, so a single window opens.
    EXPECT_FALSE(canPayOrOffer({{Gold, 0, 500}, {HeroFrag, kGuanyu, 1}, {Diamond, 0, 1}}));
    // Nothing is offered for this one; the answer is just no.
    EXPECT_FALSE(canPayOrOffer({{Soul, 0, 1}}));
    EXPECT_THAT(opened(), ElementsAre("showHeroGetWay 2002"));
}

TEST_F(GrowthWidgetsTest, AHeroOnAPedestalActsOnceForQuickTaps) {
    auto& pedestal = put<Pedestal>(R"(<pedestal name="it"/>)");
    pedestal.show(kGuanyu, true);
    const qyUIAnimation& body = pedestal.avatar().body();
    EXPECT_TRUE(pedestal.avatar().hasAura());
    // The body is scaled so that it stands no higher than 210; the 0.01 allows for rounding.
    EXPECT_LE(body.scaleY() * g_AvatarTable.getRecord(body.getAvatarId())->hudOffsetY(), 210.01);
    tapOn("it");
    EXPECT_NE(body.getCurSequenceName(), "idle");
    pedestal.show(kGuanyu);
    EXPECT_FALSE(pedestal.avatar().hasAura());
    // Too soon after the first tap, so it does nothing and the body stays idle, as show() left it.
    // After 1.6 s a tap works again.
    tapOn("it");
    EXPECT_EQ(body.getCurSequenceName(), "idle");
    runSeconds(1.6);
    tapOn("it");
    EXPECT_NE(body.getCurSequenceName(), "idle");
}

TEST_F(GrowthWidgetsTest, APagerWrapsAroundOrStops) {
    auto& pager = put<Pager>(R"(<pager name="it"><label name="lbPage"/></pager>)");
    std::string shown;
    const auto show = [&](char letter) { shown += letter; };
    pager.page(std::string("abc"), 0, show);
    // Starting on a, left wraps to c, right wraps back to a, and right again gives b: "acab", page
    // 2 of 3.
    for (const auto* arrow : {"btnLeft", "btnRight", "btnRight"}) tapOn(arrow);
    EXPECT_EQ(shown, "acab");
    EXPECT_EQ(textOf("lbPage"), "2/3");
    // A start beyond the end is brought back to the last entry, and one page needs no arrows. The
    // empty list after it shows nothing at all.
    pager.page(std::string("x"), 7, show);
    EXPECT_FALSE(isSeen("btnLeft") || isSeen("btnRight"));
    pager.page(std::string(), 0, show);
    EXPECT_EQ(shown, "acabx");

    // Without wrapping, the arrow that would leave the list disappears at either end.
    pager.bindParts(false);
    pager.set(2, 0, {});
    EXPECT_FALSE(isSeen("btnLeft"));
    tapOn("btnRight");
    EXPECT_TRUE(isSeen("btnLeft") && !isSeen("btnRight"));
}

struct HeldAnswerTest : GrowthWidgetsTest {
    static constexpr auto kDrawn = qyGameEvent::Event_WishTurntable_Ack;
    // Starts with 100 gold. Each draw event makes the page wait five seconds before the answer is
    // applied, and ends counts how often its callback ran. The listener is tied to the page's life
    // by weak().
    HeldAnswerTest() {
        g_Self->kDataChange->update(goldAnswer(100), GainsShown::None);
        scene->addChild(page);
        g_GameEventMgr->registerEvent(
            page->weak(), [this] { applyHeldAnswerAfter(5, *page, [this] { ++ends; }); }, kDrawn);
    }
    // Plays the server's answer: holdBack makes a handler that keeps it and sends the event
    // instead of applying it.
    static void draw(int gold) {
        const Value answer = goldAnswer(gold);
        holdBack(kDrawn)({answer, answer["RetData"], Value()});
    }
    NodePtr page = make<Node>();
    int ends = 0;
};

TEST_F(HeldAnswerTest, IsAppliedOnceHoweverTheWaitEnds) {
    const std::function<void()> endings[] = {[&] { runSeconds(1.1); }, [&] { applyHeldAnswer(*page); },
                                             [&] { page->setVisible(false); }, [&] { page->detach(); },
                                             [&] { page->remove(); }};
    for (const auto& ending : endings) {
        // Earlier endings hid the page or took it out of the scene, so each round puts it back.
        scene->addChild(page);
        page->setVisible(true);
        const double before = gold();
        draw(static_cast<int>(before) + 50);
        // Four of the five seconds: the gold is still the old one, though the held answer can
        // already be read. The first ending adds 1.1 s and so lets the wait run out; the others
        // cut it short.
        runSeconds(4);
        EXPECT_EQ(gold(), before);
        EXPECT_EQ(heldAnswer()["Index"].integer(), 3);
        ending();
        runSeconds(0.1);
        EXPECT_EQ(gold(), before + 50);
        EXPECT_FALSE(isHoldingAnswer(*page));
        // Long enough for the original wait to run out as well, which must not apply the answer or
        // call back again.
        runSeconds(6);
        EXPECT_EQ(std::exchange(ends, 0), 1);
        EXPECT_THAT(opened(), ElementsAre("showAwardWnd"));
    }
}

TEST_F(HeldAnswerTest, IsAppliedWithoutAWindow) {
    draw(150);
    // Drops both owners, so the page dies during the wait. The gold still arrives, but the page's
    // callback doesn't run.
    page.reset(), scene->removeAllChildren();
    runSeconds(0.1);
    EXPECT_EQ(gold(), 150);
    // Nobody listens for the event any more, so the answer is applied at once.
    draw(200);
    EXPECT_EQ(gold(), 200);
    EXPECT_EQ(ends, 0);
}

TEST_F(HeldAnswerTest, NeverUndoesALaterAnswer) {
    draw(150);
    // The later answer says 20. The held 150 must not be written over it, neither now nor when the
    // wait ends; only the award window still waits for that moment.
    g_Self->kDataChange->update(goldAnswer(20));
    EXPECT_THAT(opened(), ElementsAre());
    runSeconds(6);
    EXPECT_EQ(gold(), 20);
    EXPECT_THAT(opened(), ElementsAre("showAwardWnd"));
}

}  // namespace
