/*
 * Taps through the story's windows until the goal appears, which may be a window or a control. A
 * table tells which button goes on from which window.
 */
#include "testbed/guide/hearOut.h"

#include "testbed/Traveller.h"

namespace {

struct Told {
    std::string_view wndClass;
    std::string_view goesOn;
};
constexpr Told kTold[] = {
    {"qyGuideFirstWnd", "btnTouch"},    {"qyCombatTalkWnd", "btnTalk"}, {"qyGuideLabelWnd", "btnTouch"},
    {"qyShowNewRoleWnd", "btnGoOn"},    {"qyShowNewGodWnd", "btnGoOn"}, {"qyPubGetHeroWnd", "btnTouch"},
    {"qyPubGetNewHeroWnd", "btnTouch"}, {"qyGuideTalkWnd", "btnTalk"},
};

}  // namespace

void hearOut(Traveller& player, std::string_view goal) {
    constexpr double kLongestStory = 180;
    const auto sees = [&] { return player.seesWindow(goal) || player.find(goal); };
    const auto listensAndSees = [&] {
        // The goal is looked for before anything is tapped. `qyGuideLabelWnd`, for example, is in
        // the table too and would be dismissed just when a walk wants to stop there.
        if (sees()) return true;
        const auto* told =
            std::ranges::find_if(kTold, [&](const Told& each) { return player.seesWindow(each.wndClass); });
        if (told != std::end(kTold) && player.find(told->goesOn)) player.tap(told->goesOn);
        return sees();
    };
    player.waitFor(goal, listensAndSees, kLongestStory);
}
