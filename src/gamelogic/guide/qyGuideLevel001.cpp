/*
 * Leads through the first visit to the city by three lessons, chosen by how many heroes the player
 * owns and has placed. Opening the tavern, placing a hero and the first battle report milestones
 * or follow from the player's state. Placing a hero needs a drag instead of a tap, so while the
 * line-up is open `update` takes over from GuidePath: it shows a talk, then lets the finger
 * demonstrate the drag again and again until enough heroes are placed.
 */
#include "engine/Stage.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/guide/GuideRows.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuideWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/common/Messages.h"
#include "tables/city/Buildings.h"
#include "tables/guide/GuideEnums.h"

namespace {

constexpr int kDragHero = 603;
constexpr double kShownAgainAfter = 10;
constexpr std::size_t kFewestFighters = 2;
constexpr int kMiddle = 5;

bool hasOneHero() { return g_Self->kHeroHandler->getHeroCount() == 1; }
bool hasTooFewFighters() {
    // The two conditions exclude each other: with exactly one hero the tavern comes first, and the
    // line-up is taught only afterwards, while fewer than two heroes are placed.
    return !hasOneHero() && g_Self->kHeroHandler->getWorkHeros().size() < kFewestFighters;
}

std::vector<GuideLesson> lessons() {
    GuideRow tavern = enterBuilding(EBuildingType::Pub, 601);
    tavern.milestone = EProcessTracking::FirstBarIn;
    GuideLesson battle = winLevel(10001, 604);
    // The first row of the way to the level marks the end of the line-up lesson, the last one the
    // start of the battle.
    battle.rows.front().milestone = EProcessTracking::FirstFormationEnd;
    battle.rows.back().milestone = EProcessTracking::FirstForceLevelStart;
    return {
        {hasOneHero,
         {tavern, {.wnd = &showBarWnd, .control = "btnOne", .milestone = EProcessTracking::FirstBarEnd}}},
        {hasTooFewFighters,
         {{.wnd = &showMain, .control = "menuFormation", .talk = 602},
          {.wnd = &showFormationWnd, .control = "heroList"}},
         true},
        battle,
    };
}

/// The first visit to the city: a hero from the tavern, a place for it in the line-up, and the first battle.
class qyGuideLevel001 : public GuidePath {
public:
    qyGuideLevel001() : GuidePath(lessons(), GUIDE_STEP_LEVEL002) {}

    void start() override {
        GuidePath::start();
        // An empty time means that the talk hasn't been shown yet, so a step that is started anew
        // begins with it again.
        formationStepTime_.reset();
    }

    void update(double seconds) override {
        const bool isPlacing = hasTooFewFighters() && isThere(showFormationWnd.wnd());
        // Everything but the placing is left to GuidePath, which in turn isn't updated while the
        // drag is being taught.
        if (!isPlacing) return GuidePath::update(seconds);
        if (showGuideTalkWnd.isShown()) return;
        if (!formationStepTime_) {
            // Starting at the full 10 seconds makes the first demonstration follow as soon as the
            // talk is closed: the next free frame of 0.02 s gives 10.02, which is above 10. From
            // then on the time starts at 0, so the finger returns after a further 10 seconds.
            // Frames with a touch or a covering window add nothing.
            formationStepTime_ = kShownAgainAfter;
            showGuideTalkWnd(kDragHero);
        } else if (engine::Stage::instance().isTouched() || isCovered()) {
            showGuideWnd.hide();  // the player's own hero is in hand, or looked at
        } else if ((*formationStepTime_ += seconds) > kShownAgainAfter) {
            formationStepTime_ = 0;
            demonstrateDrag();
        }
    }

    void checkEvent(GameEvent event) override {
        if (event == qyGameEvent::Event_LevelBattleResultSyn_Ack)
            ask::WS_Common_ProcessTracking_Req(EProcessTracking::FirstForceLevelEnd);
    }

private:
    /// By another window than the finger's.
    static bool isCovered() {
        const auto isAbove = [](const qyBaseWnd* wnd) { return wnd != showGuideWnd.wnd(); };
        // Searched from the end of the list, leaving out the finger's own window, which would
        // otherwise hide the line-up from this test.
        auto above = visibleWindows() | std::views::reverse | std::views::filter(isAbove);
        return !above.empty() && above.front() != showFormationWnd.wnd();
    }

    /// The player's own drag follows when the finger has gone.
    static void demonstrateDrag() {
        showGuideWnd.hide();  // it comes to lie above the line-up
        // Some servers leave it to the player to place the first hero, too.
        const qyFormation& lineUp = *g_Self->kFormation;
        const auto heroes = g_Self->kHeroHandler->getSortedHeros();
        const auto hero = std::ranges::find_if(
            heroes, [&](const HeroEntry* each) { return !lineUp.isInFormation(each->id()); });
        // Position 5 is preferred; once it is taken, any empty position that the line-up names
        // will do.
        const int place = lineUp.at(kMiddle) == 0 ? kMiddle : lineUp.getEmptyPosIndex();
        auto* list = showFormationWnd.wnd()->root().find<RowList>("heroList");
        const Node* slot = showFormationWnd.wnd()->root().find(fmt::format("slot.{}", place));
        // The hero's index among the sorted heroes serves as the row number, so the list must show
        // them in the order of `getSortedHeros`. The index is meaningless if no hero was found,
        // which the next line catches.
        const Row* card = list ? list->rowOf(static_cast<int>(hero - heroes.begin())) : nullptr;
        if (hero == heroes.end() || !card || !slot) return;
        // Shown only after hero, card and slot are all found, so the finger never appears without
        // a drag to perform.
        showGuideWnd();
        g_MainScene->wnd<qyGuideWnd>()->setHeroMove((*hero)->id(), card->root(), *slot);
    }

    std::optional<double> formationStepTime_;
};

const RegisterGuide registered{{GUIDE_STEP_FRISTIN, std::make_shared<qyGuideLevel001>}};

}  // namespace
