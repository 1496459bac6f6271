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

void hearOut(Traveller& player, std::string_view wndClass) {
    constexpr double kLongestStory = 180;
    const auto listensAndSees = [&] {
        if (player.seesWindow(wndClass)) return true;
        const auto* told =
            std::ranges::find_if(kTold, [&](const Told& each) { return player.seesWindow(each.wndClass); });
        if (told != std::end(kTold) && player.find(told->goesOn)) player.tap(told->goesOn);
        return player.seesWindow(wndClass);
    };
    player.waitFor(wndClass, listensAndSees, kLongestStory);
}
