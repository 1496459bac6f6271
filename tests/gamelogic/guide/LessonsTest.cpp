/*
 * Plays the first lessons to their end under trouble and checks that nobody is left behind.
 * Progress is measured by the kinds of changing requests sent, by victories on the server's role,
 * or by how long the player is held without anything to tap. The tests let a simulated pupil
 * follow the guide and meanwhile restart the client, lose answers or weaken the heroes. Hooks run
 * after each frame do the watching.
 */
#include "engine/Stage.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "localserver/hero/Heroes.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/campaign/Messages.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/Messages.h"
#include "testbed/DirectLines.h"
#include "tests/gamelogic/guide/Beginner.h"
#include "tests/gamelogic/inACopy.h"

// What the first lessons bring, they bring to everybody: whoever leaves, loses or is refused.
namespace {

using testing::IsEmpty;

/// The lesson on the battle treasure is the last one.
constexpr double kLongestWay = 3600;

class Lessons : public Beginner {
protected:
    /// The requests so far by which the player has changed something.
    std::set<std::string> deeds() {
        // Decodes only what has been sent since the last call and adds it to the names known so
        // far. The list of sent requests must only grow: if it were cleared, read_ would point
        // past its end and new deeds would be missed.
        const std::vector<std::string>& sent = game.lines().sent;
        for (; read_ < sent.size(); ++read_) {
            const auto frame = readFrame(sent[read_]);
            if (frame && !onlyReads(frame->id)) deeds_.emplace(messageName(frame->id));
        }
        return deeds_;
    }
    bool isThrough() { return deeds().contains(std::string(messageName(MSG_ID::WS_God_Upgrade_Req))); }

private:
    std::set<std::string> deeds_;
    std::size_t read_ = 0;
};

/// The tutorial holds all touches and shows nothing to tap.
bool isHeldWithoutAFinger() {
    // These are good reasons to show no finger: a request under way, locked touches, a battle or
    // the fairy speaking. Only the time outside them counts as being held.
    const bool hasToWait = g_WsMsgHandler->circle.isShown() || engine::Stage::instance().touchesLocked() ||
                           showCombat.isShown() || showGuideTalkWnd.isShown();
    return showGuideWnd.isShown() && !hasToWait && !Traveller::find("btnFunc") &&
           !Traveller::find("effectLayer");
}

}  // namespace

TEST_F(Lessons, GoOnForWhoLeavesAfterEachNewDeed) {
    // An undisturbed run in a copy tells which deeds there are, while this game still stands at
    // the beginning. They come back as one text with blanks between, which is taken apart again
    // below.
    const std::string all = inACopy([this] {
        pupil.playUntil("the last lesson", [this] { return isThrough(); }, kLongestWay);
        std::string names;
        for (const std::string& name : deeds()) names += name + " ";
        return names;
    });
    ASSERT_THAT(all, testing::HasSubstr("God_Upgrade"));

    std::size_t known = deeds().size();
    try {
        while (!isThrough()) {
            pupil.playUntil("a new deed", [&] { return deeds().size() > known; }, kLongestWay);
            player.rest(0.5);
            startAgain();
            // Counted anew after the restart, since more deeds may have been sent while resting or
            // entering. An older count would end the next round at once.
            known = deeds().size();
        }
    } catch (const Lost&) {
        // What lacks is told below.
    }
    std::string missed;
    std::istringstream names(all);
    for (std::string name; names >> name;)
        if (!deeds().contains(name)) missed += name + " ";
    EXPECT_THAT(missed, IsEmpty());
}

TEST_F(Lessons, DontWaitForMessagesToPass) {
    constexpr double kLongest = 1.5;
    double held = 0;
    player.afterEachFrame = [&] {
        // Adds up the frames in a row without a finger and falls back to 0 with the first good
        // one. The check fails only on the frame that crosses 1.5 seconds, so a long wait is
        // reported once.
        const double before = std::exchange(held, isHeldWithoutAFinger() ? held + Traveller::kFrame : 0);
        EXPECT_FALSE(before <= kLongest && held > kLongest)
            << "after " << game.lines().sent.back() << (player.toast().empty() ? "" : " with a toast");
    };
    pupil.playUntil(
        "a raised quality", [&] { return !game.sent(MSG_ID::WS_Hero_UpgradeQuality_Req).empty(); }, 900);
    player.rest(3);
}

TEST_F(Lessons, GoOnWhereEveryBattlesFirstAnswerGetsLost) {
    // The counter lives in the lambda: the first, third and fifth request to start a battle lose
    // their answer, and the repeats in between get through.
    game.lines().setQuality({.delay = 0.3, .losesAnswerTo = [times = 0](MessageId request) mutable {
                                 return request == MSG_ID::WS_GameLevel_FightStart_Req && times++ % 2 == 0;
                             }});
    pupil.playUntil("the first lesson", [] { return g_Guide.isGuiding(); }, 60);
    // Also stops when the guide has given up, so that the check below reports it without waiting
    // for the limit.
    pupil.playUntil("the fifth victory", [&] { return hasWon(10005) || !g_Guide.isGuiding(); }, 900);
    EXPECT_TRUE(hasWon(10005));
}

TEST_F(Lessons, LetGoAfterTwoDefeats) {
    pupil.playUntil("a second hero", [&] { return game.role().game.Formation.FV > 0 && hasWon(10001); }, 300);
    int defeats = 0;
    // Keeps all heroes at 1 in every attribute on the server, frame by frame, because the lessons
    // would raise them again.
    player.afterEachFrame = [&, wasLost = false]() mutable {
        // Whatever they learn.
        for (const HeroEntry& hero : game.role().game.HeroList)
            for (AttributeValue& attribute : ownedHero(game.role(), hero.id())->HeroAttr) attribute.value = 1;
        // Counts only the change from not shown to shown. Frames of no, yes, yes, no, yes make two
        // defeats, not three.
        const bool isLost = showBalanceLose.isShown();
        defeats += isLost && !std::exchange(wasLost, isLost);
        wasLost = isLost;
    };
    pupil.playUntil("the end of the tutorial", [] { return isInGameScene() && !g_Guide.isGuiding(); }, 600);
    EXPECT_EQ(defeats, 2);
}
