/*
 * Runs a scripted scene as a chain of small steps, each of which starts the next. Waits, talks and
 * the hero window go on through callbacks made by then, while the treasure window is watched from
 * onFrame. The steps run from greet down to leadHome, which closes the scene, ends the current
 * guide step and starts the one for the main screen. The figures are made once in build, and the
 * hero stays hidden until its turn.
 */
#include "base/util/qyUtil.h"
#include "battle/qyCombatGrid.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamecore/show/qyHeroAnimation.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/guide/GuideRows.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/common/Messages.h"
#include "tables/common/Award.h"
#include "tables/guide/GuideEnums.h"
#include "tables/hero/qyAvatarTable.h"

namespace {

constexpr int kFairy = 10003;
constexpr int kFirstGod = 5;

/// The player meets the fairy who will guide them. She brings a first hero and a treasure, and leads them
/// home.
class qyGuideXianziWnd : public qyBaseWnd {
public:
    qyGuideXianziWnd() : qyBaseWnd("guide/story_fairy") {}

private:
    void build() override {
        constexpr int kShore = 8;
        field_ = addNew<qyCombatScene>(part("field"));
        field_->load(kShore);
        createAnim(g_Self->getAvatarId(), ForceType::Left);
        createAnim(kFairy, ForceType::Right);
        huaxiong_ = createAnim(kFirstHero, ForceType::Left);
        // It stands on the same slot as the player's figure until heroRunsIn moves it.
        huaxiong_->setVisible(false);
    }

    void onShown() override { inTime(0.25, &qyGuideXianziWnd::greet); }

    // --- the scene, step by step ------------------------------------------------------------------------

    void greet() { showGuideTalkWnd(501, then(&qyGuideXianziWnd::heroRunsIn)); }
    void heroRunsIn() {
        const Vec2 place = placeOf(ForceType::Left, 4);
        // The run starts to the left of the slot by a distance that varies: a draw of 10 gives 438
        // units. The time varies on its own, 1.4 s for a draw of 3, so the speed differs from one
        // showing to the next.
        const auto way = static_cast<float>(43.8 * qyUtil::random(9, 11));
        huaxiong_->setPosition(place.x - way, place.y);
        huaxiong_->setVisible(true);
        huaxiong_->play("run", true);
        huaxiong_->run(sequence(engine::moveTo(1.1 + 0.1 * qyUtil::random(0, 6), place), engine::call([this] {
                                    huaxiong_->play("idle", true);
                                    inTime(0.5, &qyGuideXianziWnd::heroShowsOff);
                                })));
    }
    void heroShowsOff() {
        huaxiong_->playOnce("show", "idle");
        inTime(1, &qyGuideXianziWnd::introduceHero);
    }
    void introduceHero() { showGuideTalkWnd(502, then(&qyGuideXianziWnd::bringHero)); }
    void bringHero() {
        showPubGetHeroWnd(Award{ECommonAwardType::Hero, kFirstHero, 1},
                          then(&qyGuideXianziWnd::offerTreasure));
    }
    void offerTreasure() { showGuideTalkWnd(503, then(&qyGuideXianziWnd::bringTreasure)); }
    // No callback is handed over here, so the flag tells onFrame to wait for the window to close.
    // It is set only if a window did open.
    void bringTreasure() { isLookingAtTreasure_ = showNewGodWnd(kFirstGod) != nullptr; }
    void onFrame(double) override {
        if (isLookingAtTreasure_ && !showNewGodWnd.isShown()) leadHome();
    }
    void leadHome() {
        // Cleared first, so that a further frame can't lead home a second time.
        isLookingAtTreasure_ = false;
        hide();
        // The step in progress has to end before execGuide starts the next, and the main screen is
        // opened in between so that it is there for that step to use.
        g_Guide.stopCurGuideStep();
        ask::WS_Common_ProcessTracking_Req(EProcessTracking::FirstMainCityIn);
        showMain();
        g_Guide.execGuide(GUIDE_STEP_FRISTIN);
    }

    using Step = void (qyGuideXianziWnd::*)();
    /// Other windows may answer when this one is gone.
    std::function<void()> then(Step step) {
        // The weak pointer is tested before `this` is touched; a late answer to a closed scene
        // does nothing.
        return [this, step, alive = weak()] {
            if (!alive.expired()) (this->*step)();
        };
    }
    // The wait goes through then as well, so timed steps have the same guard as answers from
    // windows.
    void inTime(double seconds, Step step) { run(sequence(engine::wait(seconds), engine::call(then(step)))); }

    // --- the figures ------------------------------------------------------------------------------------

    static Vec2 placeOf(ForceType side, int slot) {
        const CombatPos place = getCombatHeroPos(side, slot);
        return {static_cast<float>(place.x), static_cast<float>(place.y)};
    }

    // The avatar must have a row in the table, as the record is used unchecked. Each figure starts
    // idle on slot 2 of its side, and only figures on the left get true for the last argument.
    qyHeroAnimation* createAnim(int avatarId, ForceType side) {
        auto* figure =
            addNew<qyHeroAnimation>(*field_, *g_AvatarTable.getRecord(avatarId), side == ForceType::Left);
        figure->setPosition(placeOf(side, 2));
        figure->play("idle", true);
        // Running and idling blend into each other over 0.25 s, and the show pose falls back to
        // idle in 0.125 s. Nothing is set for idle to show.
        for (const auto& [from, to, seconds] :
             {std::tuple("run", "idle", 0.25), {"idle", "run", 0.25}, {"show", "idle", 0.125}})
            figure->skeleton()->setBlend(from, to, seconds);
        auto* shadow = addNew<Sprite>(*figure, "image/combat/yingzi.png");
        shadow->setZOrder(-1);
        shadow->setScale(0.7F);
        // The second factor is the exact inverse of the first, so the shadow breathes between 0.7
        // and 0.63 without shrinking over time.
        shadow->run(
            forever(sequence(engine::scaleBy(1, 0.9F, 0.9F), engine::scaleBy(1, 1 / 0.9F, 1 / 0.9F))));
        return figure;
    }

    qyCombatScene* field_ = nullptr;
    qyHeroAnimation* huaxiong_ = nullptr;
    bool isLookingAtTreasure_ = false;
};

const RegisterWnd<qyGuideXianziWnd> registered(showGuideXianziWnd);

}  // namespace
