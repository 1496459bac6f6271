/*
 * Runs the bar of everyday features and the way to the campaign. The table in features() gives
 * each button its tap, its count for a red dot, its arrow for something that can be raised and the
 * feature that locks it; EntryBar takes these rows and is refreshed once a second. The campaign
 * button stands outside the table and keeps its own HomeCall, so its dot, the hint and the sign-in
 * button are updated in onSecond.
 */
#include "gamelogic/home/qyMainMenu.h"

#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/task/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/task/TaskEnums.h"
#include "tables/welfare/WelfareEnums.h"

namespace {

// Both levels belong to the range: the hint shows at 5 and at 20, and is gone at 21.
constexpr int kHintFromLevel = 5, kHintToLevel = 20;
/// The artifacts show this many levels before they open.
constexpr int kArtifactPreviewLevels = 5;

// Makes a test for one kind of red point. The kind is copied into the function, which outlives
// this call inside the table.
std::function<bool()> redPoint(ERedPointType kind) {
    return [kind] { return g_Self->kRedPointHandler->hasRedPoint(kind); };
}

// With artifacts unlocked at level 30 the button appears at 25 and stays locked until then by the
// row's feature.
bool areArtifactsInSight() {
    return g_Self->getLevel() + kArtifactPreviewLevels >=
           g_FunctionUnlockTable.getOrEmpty(EFuncType::Artifact).requireLevel;
}

// While daily tasks are locked the window opens on the other tab, so the player doesn't land on a
// page that can't be used yet.
void onTask() {
    showTaskWnd(qyFunHelper::isLockNoTip(EFuncType::DailyTask) ? ETaskType::Success : ETaskType::Daily);
}

void onLegion() {
    if (g_Self->kLegionHandler->isInLegion())
        showLegionSceneWnd();
    else
        showLegionNoWnd();
}

/// They or their pages can be claimed.
int heroesWait() {
    // The two answers are added rather than joined by "or", because HomeCall shows a new dot only
    // when the number grows. This holds for the other sums below too.
    return g_Self->kHeroHandler->getUnObtainHeroNotify() + g_Self->kHeroSoulHallHandler->hasHeroAtlasRed();
}

/// Friends to be, and what friends give each other every day.
int friendsWait() {
    // A locked feature calls for nothing, whatever its handler reports.
    if (qyFunHelper::isLockNoTip(EFuncType::Friends)) return 0;
    const qyFriendHandler& friends = *g_Self->kFriendHandler;
    return friends.hasFriendsApply() + friends.hasFriendPointNotify();
}

int tasksWait() { return g_Self->kDailyHandler->hasFinishDaily() + g_Self->kTaskHandler->hasFinishTask(); }

// Always shown, and with an urgency of its own: finished tasks are ready to be claimed and have no
// time running out.
EntryLook callForAwards() {
    EntryLook look;
    look.urgency = {Urgency::Ready};
    return look;
}

/// All that costs no fight.
int legionGivesAway() {
    // Training, rolling, welfare, red packets, boss awards and the dinner each add to the sum, so
    // a further one lights the dot again after the player has looked at the others.
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    return legion.hasNotifyTrain() + legion.hasNotifyRolling() + legion.hasNotifyWelfare() +
           legion.hasNotifyHongbao() + legion.hasBossAwardGet() + legion.hasNotifyDinner();
}

/// Places for those who idle wait as patiently as what can be paid for.
bool canHeroesGrow() {
    // This feeds canGrow and not countCalls: an empty partner place brings the arrow, never a dot.
    return g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Hero) ||
           g_Self->kHeroHandler->hasEmptyPartnerPlace();
}

std::vector<HomeEntry> features() {
    // Rows with named fields can leave out those in between, which keep their empty defaults; the
    // order must still be that of HomeEntry. A red point given as canGrow makes an arrow, while
    // the bag's, given in the place of countCalls, makes a dot.
    return {
        {.name = "menuFormation",
         .picture = "formation",
         .caption = 13101,
         .open = [] { showFormationWnd(); },
         .canGrow = redPoint(ERedPointType::Formation)},
        {.name = "menuHero",
         .picture = "hero",
         .caption = 13102,
         .open = [] { showHeroListWnd(); },
         .countCalls = heroesWait,
         .canGrow = canHeroesGrow},
        {"menuBag", "bag", 13103, [] { showBagWnd(); }, redPoint(ERedPointType::Bag)},
        {.name = "menuArtiFact",
         .picture = "artifact",
         .caption = 13104,
         .open = [] { showArtifactWnd(); },
         .look = areArtifactsInSight,
         .canGrow = redPoint(ERedPointType::ArtiFact),
         .feature = EFuncType::Artifact},
        {.name = "menuFriend",
         .picture = "friend",
         .caption = 13105,
         .open = openFriend,
         .countCalls = friendsWait,
         .feature = EFuncType::Friends},
        {.name = "menuTask",
         .picture = "task",
         .caption = 13106,
         .open = onTask,
         .countCalls = tasksWait,
         .look = callForAwards,
         .feature = EFuncType::MainTask},
        {.name = "menuLegion",
         .picture = "legion",
         .caption = 10440,
         .open = onLegion,
         .countCalls = legionGivesAway,
         .canGrow = [] { return g_Self->kLegionHandler->canTrain(); },
         .feature = EFuncType::Legion},
    };
}

}  // namespace

// The panel is built before features_, so part() and layout() can already be used for the bar.
qyMainMenu::qyMainMenu() : HomePanel("home/home_menu"), features_(part("features"), layout(), features()) {
    onTap("btnFight", [this] {
        // Looking comes before the campaign opens, so that the calls seen until now are marked as
        // known and the dot goes with the next refresh.
        fight_.look();
        showWarPath();
    });
    onTap("btnSign", [] { showActivityWnd(EActivityType::Sign); });
    qyUIEffect::createArrowMoveAction(part("hint"), {0, 6});
    // Sets dots and visibility at once rather than a second later. The class is named because a
    // virtual call in a constructor wouldn't reach a derived class anyway.
    qyMainMenu::onSecond();
}

void qyMainMenu::onSecond() {
    features_.refresh();
    // The red point is a mere truth, so it counts as 0 or 1: once looked at, the dot returns only
    // after the point has gone out and come back, or on a new day.
    RedDot::on(part("btnFight.face")).setWanted(fight_.isNew(redPoint(ERedPointType::GameLevel)()));
    const int level = g_Self->getLevel();
    setShown("hint", level >= kHintFromLevel && level <= kHintToLevel);
    setShown("btnSign", g_Self->kGiftHandler->hasSignGift());
}
