/*
 * Plays the line-up screen by dragging and tapping, and compares what the window shows, what
 * g_Self->kFormation holds and what was sent to or kept by the server's role. A shared fixture
 * opens the screen and turns the numbers of slots and cards into points to touch. Its drag()
 * answers whether a save went out, so a refused move reads as false even though the finger did
 * move. Slot numbers start at 1 while card indexes start at 0, and the order of moves inside a
 * test matters, as each builds on the line-up that the one before left behind.
 */
#include "engine/Stage.h"
#include "gamebase/window/RowList.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/GameData.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/formation/Openers.h"
#include "protocol/formation/Messages.h"
#include "protocol/tech/Messages.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/guide/Guiding.h"

namespace {

using namespace MSG_ID;
using engine::TouchPhase;
using testing::ElementsAre;

/// Newcomer and veteran have their five strongest heroes on the slots 2, 4, 5, 6 and 8.
template <class Player>
struct OnLineUpScreen : Player {
    void SetUp() override {
        Player::SetUp();
        showFormationWnd();
        // The base class is a template parameter, so player and game are only found through this->
        // inside this template. The tests below derive from a finished type and can name them
        // directly.
        this->player.rest(0.2);
    }
    static int at(int number) { return g_Self->kFormation->at(number); }
    static Vec2 place(std::string_view control) { return Traveller::middleOf(*Traveller::find(control)); }
    static Vec2 slot(int number) { return place(fmt::format("slot.{}", number)); }
    static bool isTaken(int number) { return Traveller::find(fmt::format("slot.{}/spStand", number)); }
    // Counts from 0 in the handler's sorted order. For a veteran 0 to 4 are the fighters, so 5 is
    // the first hero who is still free.
    static int listed(int index) { return g_Self->kHeroHandler->getSortedHeros().at(index)->id(); }
    // Looks the row up anew at each call, so it must not be used while the list is closed: the
    // result of find() is dereferenced unchecked.
    static Row& card(int index) { return *static_cast<RowList*>(Traveller::find("heroList"))->rowOf(index); }
    static Vec2 onCard(int index) { return Traveller::middleOf(card(index).root()); }
    static void touch(TouchPhase phase, Vec2 where) {
        // These touches go straight to the stage and not through player, so this has to be called
        // here before each of them.
        letNextTapCount();
        engine::Stage::instance().touch(phase, where);
    }

    /// Whether the drag was saved.
    bool drag(Vec2 from, Vec2 to) {
        // Counts the saves before and after instead of looking at the last one, since earlier
        // drags of the same test have left theirs in the record. The rest comes before the second
        // count to give the save time to go out.
        const std::size_t before = this->game.sent(WS_Formation_Save_Req).size();
        this->player.drag(from, to);
        this->player.rest(0.2);
        return this->game.sent(WS_Formation_Save_Req).size() > before;
    }
    // Dropping a hero on the band takes them out of the line-up. False means that the removal was
    // refused.
    bool takeOff(int number) { return drag(slot(number), place("heroBand")); }
};
using NewcomersLineUp = OnLineUpScreen<InGame>;
using VeteransLineUp = OnLineUpScreen<AsVeteran>;

// Follows two spare heroes through a full line-up. What decides is whether a move would make a
// sixth fighter: replacing or swapping keeps five, an empty cell would not.
TEST_F(VeteransLineUp, TakesHeroesFromTheListUpToFive) {
    const int spare = listed(5), other = listed(6);
    EXPECT_FALSE(drag(onCard(0), slot(10))) << "a fighter's card stays";
    // Slot 1 is empty and five already fight, so this is refused. The same card may go to slot 2
    // just after, because it replaces the hero there.
    EXPECT_FALSE(drag(onCard(5), slot(1)));
    EXPECT_EQ(player.toast(), "出战武将已满5名");
    EXPECT_TRUE(drag(onCard(5), slot(2)));
    EXPECT_TRUE(drag(onCard(6), slot(10)));
    EXPECT_TRUE(card(5).part("markWorking").isVisible() && card(6).part("markPartner").isVisible());

    // A partner who steps onto an empty cell would be the sixth fighter too. Onto the taken slot 2
    // it becomes a swap: the hero of card 6 goes there and the hero of card 5 goes to slot 10.
    EXPECT_FALSE(drag(slot(10), slot(1)));
    EXPECT_TRUE(drag(slot(10), slot(2)));
    EXPECT_THAT((std::array{at(2), at(10)}), ElementsAre(other, spare));
    // Leaves four fighters, so slot 1 can now be filled. The hero of card 5 is still the partner
    // on slot 10 and moves from there instead of standing twice.
    EXPECT_TRUE(takeOff(8));
    EXPECT_TRUE(drag(onCard(5), slot(1)));
    const std::vector<int>& saved = game.role().game.Formation.Layout;
    // Layout counts from 0, so slots 1, 8 and 10 are at 0, 7 and 9. Slot 8 was cleared by hand and
    // slot 10 by the move.
    EXPECT_THAT((std::array{saved[0], saved[7], saved[9]}), ElementsAre(spare, 0, 0));
}

// Fills the places of the partners from the lowest number up and expects the arrow on the next one
// each time, then nowhere.
TEST_F(VeteransLineUp, TheArrowOfTheHomeScreenGoesOnToTheNextEmptyPlaceOfAPartner) {
    const auto arrowAt = [&](int number) {
        return Traveller::find(fmt::format("sign.{}/place/redDot", number)) != nullptr;
    };
    for (int partner = qyFormation::kCells + 1; partner <= qyFormation::kSlots; ++partner) {
        player.rest(1.1);
        EXPECT_TRUE(arrowAt(partner)) << partner;
        // Slot 10 gets card 5, slot 11 card 6 and slot 12 card 7, the first heroes behind the five
        // fighters.
        EXPECT_TRUE(drag(onCard(partner - 5), slot(partner)));
    }
    player.rest(1.1);
    EXPECT_FALSE(Traveller::find("redDot"));
}

// Two conditions lock the place, and the sign names the level first. Once level 40 is reached it
// names the research instead.
TEST_F(NewcomersLineUp, ALockedPlaceOfAPartnerTellsWhatOpensIt) {
    EXPECT_EQ(player.read("sign.11/lbLock"), "40级开启");
    // The window is closed and opened again around the change, since the level is written straight
    // into the data and no event tells the window of it.
    showFormationWnd.hide();
    g_GameData.BaseInfo.Level = 40;
    showFormationWnd();
    player.rest(0.2);
    EXPECT_EQ(player.read("sign.11/lbLock"), "学府研究后开启");
    player.tap("sign.11");
    EXPECT_EQ(player.toast(), "在学府研究“守援”后开启");
}

// One touch does two things in turn: it scrolls while it stays on the list and carries the hero of
// the touched card once it reaches the slots.
TEST_F(VeteransLineUp, ScrollsTheListUntilTheFingerLeavesIt) {
    const auto& list = static_cast<RowList&>(*player.find("heroList"));
    const int spare = listed(8);
    const Vec2 start = onCard(8);
    touch(TouchPhase::Began, start);
    // Both ways are measured from the start, so the finger ends 900 to the left and not 930. The
    // check below allows for up to 100 that the list doesn't follow.
    for (const float way : {30.0F, 900.0F}) touch(TouchPhase::Moved, start - Vec2{way, 0});
    const Vec2 scrolled = list.contentOffset();
    EXPECT_LT(scrolled.x, -800);
    touch(TouchPhase::Moved, slot(11));
    EXPECT_TRUE(player.find("slot.11/spriteFormatinTip"));
    // The finger has gone on to slot 11, but the list must stay where it was when the finger left
    // it.
    EXPECT_EQ(list.contentOffset(), scrolled);
    touch(TouchPhase::Ended, slot(11));
    // It is the hero of the card where the touch began, not of the card that scrolled under the
    // finger later.
    EXPECT_EQ(at(11), spare);
    EXPECT_TRUE(list.isScrollable());
}

TEST_F(VeteransLineUp, KeepsTheLastFighter) {
    // Slots 5 and 8 are left. Moving 8 to the partner slot 12 then makes 5 the last fighter, who
    // can neither be taken off nor become a partner.
    for (const int number : {2, 4, 6}) EXPECT_TRUE(takeOff(number));
    EXPECT_TRUE(drag(slot(8), slot(12)));
    EXPECT_FALSE(takeOff(5));
    EXPECT_FALSE(drag(slot(5), slot(12)));
    EXPECT_EQ(player.toast(), "至少需要1名武将出战");
    EXPECT_TRUE(isTaken(5));
    // A partner may leave even now. That leaves a single hero in the line-up, which the guide
    // below doesn't accept.
    EXPECT_TRUE(takeOff(12));

    // Needs a name so that it lives until the end of the test; a temporary would be gone before
    // the tap.
    const Guiding guiding;
    player.tap("btnClose");
    EXPECT_TRUE(showFormationWnd.isShown());
    EXPECT_EQ(player.toast(), "请至少上阵2名武将");
}

TEST_F(NewcomersLineUp, PutsAHeroBackWhereNothingTakesIt) {
    // A drop close to where the hero stood, one on a partner slot that is still locked for a
    // newcomer, and one well to the right of slot 3. After each the hero has to be seen on slot 5
    // again, which the next round needs as its start.
    for (const Vec2 to : {slot(5) + Vec2{25, 0}, slot(10), slot(3) + Vec2{150, 0}}) {
        EXPECT_FALSE(drag(slot(5), to));
        EXPECT_TRUE(isTaken(5));
    }
    player.tapAt(slot(11));
    EXPECT_EQ(player.toast(), "防御援助位40级开启");
    EXPECT_FALSE(player.find("btnShapes"));
}

// Goes around the window, which would refuse the drag, and saves a hero on a locked slot directly.
// After the server's answer the client must be back at the old line-up.
TEST_F(NewcomersLineUp, TheServerKeepsLockedSlotsShut) {
    const int hero = at(2);
    g_Self->kFormation->replace(10, hero);
    g_Self->kFormation->save();
    player.rest(0.5);
    EXPECT_EQ(at(2), hero);
    EXPECT_FALSE(isTaken(10));
}

TEST_F(NewcomersLineUp, WhatIsTheStrongestAlreadyIsntLinedUpAgain) {
    const auto& button = static_cast<const Button&>(player.waitForControl("btnAutoFormation"));
    // The line-up may or may not be the strongest at the start, so the tap depends on the button.
    // The wait brings both cases to the same state.
    if (!button.isGrey()) player.tap("btnAutoFormation");
    player.waitFor("the strongest", [&] { return button.isGrey(); });
    // Saves that are still on their way have to be counted before the number is noted, or they
    // would look like the result of the next tap.
    player.rest(1);
    const auto saved = game.sent(WS_Formation_Save_Req).size();
    player.tap("btnAutoFormation");
    EXPECT_EQ(player.toast(), "阵容已是战力最高");
    EXPECT_THAT(game.sent(WS_Formation_Save_Req), testing::SizeIs(saved));
    // Changes the formation without touching the screen, so the button has to follow the data by
    // itself.
    g_Self->kFormation->removeHero(g_Self->kFormation->getFirstHeroId());
    player.rest(0.1);
    EXPECT_FALSE(button.isGrey());
}

// Each tap takes the next studied formation, fills the slots with the strongest heroes and must
// leave the chosen god alone in both the message and the role.
TEST_F(VeteransLineUp, LinesUpByItselfInEachFormationInTurnAndKeepsTheGod) {
    const int god = game.role().game.GodInfo.GodId;
    const auto studied = g_Self->kTechHandler->sortFormationList();
    // Runs once more than there are formations to see the turn start over: with three studied,
    // turn 3 expects the first again.
    for (std::size_t turn = 0; turn <= studied.size(); ++turn) {
        player.tap("btnAutoFormation");
        player.rest(0.2);
        // Holds in later turns too, where slot 12 was taken a moment ago: the figures leave the
        // field and step up anew. After 1.5 seconds in all the last one stands there.
        EXPECT_FALSE(isTaken(12)) << "they step up one by one";
        player.rest(1.3);
        EXPECT_TRUE(isTaken(12));
        ASSERT_EQ(game.role().game.Formation.TechId, studied[turn % studied.size()]->TechId);
    }
    std::vector<int> depths;
    for (const int id : g_Self->kFormation->getWorkingHeroIds())
        depths.push_back(static_cast<int>(g_HeroTable.getRecord(id)->heroType) % 3);
    // Equal neighbours are fine: 0, 0, 1, 2, 2 passes, while 0, 2, 1 fails.
    EXPECT_TRUE(std::ranges::is_sorted(depths)) << "stamina, force, intelligence";
    EXPECT_THAT((std::array{at(10), at(11), at(12)}), ElementsAre(listed(5), listed(6), listed(7)));
    EXPECT_EQ(game.sent(WS_Formation_Save_Req).back()["GodId"].integer(), god);
    EXPECT_EQ(game.role().game.GodInfo.GodId, god);
}

// A shape that already stands when the screen opens isn't announced, and neither is breaking it.
// Only the move back to slot 2 forms one.
TEST_F(VeteransLineUp, AnnouncesAShapeASecondAfterItIsFormed) {
    player.rest(1.1);
    EXPECT_FALSE(player.find("spBanner"));
    drag(slot(2), slot(1));
    player.rest(1.1);
    EXPECT_FALSE(player.find("spBanner"));
    drag(slot(1), slot(2));
    // drag() itself rests for 0.2 seconds, so the banner is still due here and has come 1 second
    // later, at 1.2.
    EXPECT_FALSE(player.find("spBanner"));
    player.rest(1);
    EXPECT_TRUE(player.find("spBanner"));
}

/// Their heroes stand in a shape that they study only now.
struct LateStudent : InGame {
    // Doesn't call the SetUp of InGame: prepareRole has to be in place before enterGame(), or the
    // role would enter unchanged.
    void SetUp() override {
        game.switches().prepareRole = [](Role& role) {
            role.game.BaseInfo.Level = 20;
            role.game.Wealth.set(ECommonAwardType::Food, 1e6);
            role.game.Formation.TechId = 0;
        };
        game.enterGame();
    }
};

TEST_F(LateStudent, SeeWhatTheirFormationGivesAtOnce) {
    showFormationWnd();
    player.rest(0.2);
    EXPECT_FALSE(player.find("lbShapeGain"));
    ask::WS_Tech_Upgrade_Req(FormationSlots.front().techId);
    player.rest(0.2);
    // Shown again without a hide() in between, so the gain must also reach a window that was
    // already open.
    showFormationWnd();
    player.rest(0.2);
    EXPECT_THAT(player.read("lbShapeGain"), testing::StartsWith("暴击+"));
}

// Holding an entry previews its shape and bonus and changes nothing, while a short tap chooses it.
// The parts in between check how the list opens and closes.
TEST_F(VeteransLineUp, ShowsAFormationWhileItsEntryIsHeld) {
    const TechEntry& second = *g_Self->kTechHandler->sortFormationList().at(1);
    player.tap("btnShapes");
    touch(TouchPhase::Began, place("entry.2"));
    for (int cell = 1; cell <= qyFormation::kCells; ++cell) {
        // Cells outside the shape must stay unmarked as well. For a shape of 2, 4, 5, 6 and 8 that
        // would be 1, 3, 7 and 9.
        EXPECT_EQ(player.find(fmt::format("slot.{}/spriteFormatinTip", cell)) != nullptr,
                  std::ranges::count(findFormationShape(second.TechId)->slots, cell) == 1);
    }
    EXPECT_EQ(player.read("lbLevel"), fmt::format("{}级", second.Level));
    // At level 3 this is 20 + 2 * 3, so the text has to end in +26.
    EXPECT_THAT(player.read("lbBonus.1"), testing::EndsWith(fmt::format("+{}", 20 + 2 * second.Level)));
    EXPECT_FALSE(player.find("lbBonus.2"));
    const int before = g_Self->kFormation->techId;
    // The touch has to last long enough to count as holding, or its end would choose the
    // formation.
    player.rest(0.5);
    touch(TouchPhase::Ended, place("entry.2"));
    EXPECT_FALSE(showFormationTip.isShown() || player.find("spriteFormatinTip"));
    EXPECT_EQ(g_Self->kFormation->techId, before) << "who holds it only looks";

    player.tapAt(slot(1));
    EXPECT_FALSE(player.find("shapeList"));
    for (const bool opens : {true, false}) {
        player.tap("btnShapes");
        EXPECT_EQ(player.find("shapeList") != nullptr, opens);
    }

    player.tap("btnShapes");
    const auto fighters = g_Self->kFormation->getWorkingHeroIds();
    player.tap("entry.2");
    EXPECT_EQ(g_Self->kFormation->techId, second.TechId);
    // Compared without order, because the same heroes may stand on other slots in the new shape.
    EXPECT_THAT(g_Self->kFormation->getWorkingHeroIds(), testing::UnorderedElementsAreArray(fighters));
}

// The number counts from the old fighting strength to the new one, and a loss shows no window but
// still sets where the next rise begins.
TEST_F(NewcomersLineUp, CountsUpARiseFromWhatWasLastShown) {
    const auto rising = [] {
        return std::stod(static_cast<DigitLabel*>(Traveller::find("dgNumber"))->text());
    };
    const int hero = at(2);
    takeOff(2);
    EXPECT_FALSE(showFightPowerUpWnd.isShown());
    const double low = g_Self->getFightValue();
    // Looks for the hero among the first five cards by id, since the place in the list isn't
    // assumed.
    for (int index = 0; index < 5; ++index)
        if (listed(index) == hero) drag(onCard(index), slot(2));
    ASSERT_TRUE(showFightPowerUpWnd.isShown());
    EXPECT_EQ(rising(), low);
    player.rest(1.2);
    // Caught on the way, strictly between both values. A second later it has arrived, and 1.2
    // seconds after that the window is gone.
    EXPECT_THAT(rising(), testing::AllOf(testing::Gt(low), testing::Lt(g_Self->getFightValue())));
    player.rest(1);
    EXPECT_EQ(rising(), g_Self->getFightValue());
    player.rest(1.2);
    EXPECT_FALSE(showFightPowerUpWnd.isShown());

    player.rest(35);
    takeOff(2);
    EXPECT_FALSE(showFightPowerUpWnd.isShown()) << "a loss is no rise, however long ago the last one was";
    player.rest(35);
    for (int index = 0; index < 5; ++index)
        if (listed(index) == hero) drag(onCard(index), slot(2));
    // Starts at the lower value again, although the window itself last showed the higher one.
    EXPECT_EQ(rising(), low);
}

}  // namespace
