/*
 * Draws a unit's bars and lets them run to the hero's current values. refresh() hands over the
 * values, and runTo() starts a run when one differs from the last target, kept in `shown`. Shield
 * and accumulator are visible while above 0, whereas the hit points are kept up to date unseen
 * until triggerVisible() brings them up for a while.
 */
#include "gamecore/show/qyHeroHud.h"

#include "battle/Battle.h"
#include "engine/Action.h"
#include "engine/Sprite.h"

using namespace engine;

namespace {

const std::string kFolder = "image/combat/battleui/progress/";
constexpr double kRunSeconds = 0.2;
constexpr double kShownSeconds = 2;

}  // namespace

qyHeroHud::qyHeroHud(const qyHero& hero)
    : hero_(hero),
      grow_(hero.forceType == ForceType::Left ? Progress::Grow::FromLeft : Progress::Grow::FromRight) {
    const bool isFriend = hero.forceType == ForceType::Left;
    hp_ = addBar("hp", 0, isFriend ? "hud_hp_friend.png" : "hud_hp_enemy.png");
    lowerHp_ = addNew<Progress>(*hp_.back,
                                kFolder + (isFriend ? "hud_hp_friend_2.png" : "hud_hp_enemy_2.png"), grow_);
    lowerHp_->setAnchor({0, 0});
    // Both halves lie on the same back. This puts the upper one in front of lowerHp_, although
    // that was added later.
    hp_.fill->setZOrder(1);
    shield_ = addBar("shield", -12, "hud_monkeyshield.png");
    accumulator_ = addBar("accumulator", 12, "hud_zuoci.png");
}

qyHeroHud::Bar qyHeroHud::addBar(const char* name, float y, const char* picture) {
    auto* back = addNew<Sprite>(*this, kFolder + "hud_bg.png");
    back->setName(name);
    back->setAnchor({0.5F, 0});
    back->setPosition(0, y);
    back->setVisible(false);
    auto* fill = addNew<Progress>(*back, kFolder + picture, grow_);
    fill->setAnchor({0, 0});
    fill->setPercent(100);
    return {back, fill, 0};
}

void qyHeroHud::runTo(Progress& fill, double& shown, double percent) {
    // With refresh() once a frame, a run to the same target would otherwise be stopped and begun
    // again each time.
    if (shown == percent) return;
    fill.stopActions();
    fill.run(fill.change(kRunSeconds, shown, percent));
    shown = percent;
}

void qyHeroHud::jumpTo(Progress& fill, double& shown, double percent) {
    fill.stopActions();
    fill.setPercent(percent);
    shown = percent;
}

void qyHeroHud::showWhileFilled(Bar& bar, double percent) {
    runTo(*bar.fill, bar.shown, percent);
    bar.back->setVisible(percent > 0);
}

void qyHeroHud::refresh() {
    refreshHp();
    showWhileFilled(shield_, hero_.shields.getMsPercent());
    showWhileFilled(accumulator_, hero_.accumulator.percent());
}

void qyHeroHud::refreshHp() {
    const double percent = hero_.getHpPercent();
    if (!hero_.battle.options.isPvP()) {
        jumpTo(*lowerHp_, shownLowerHp_, 0);
        runTo(*hp_.fill, hp_.shown, percent);
    } else if (percent > 50) {
        // Between players the upper half has a bar of its own: 75 percent shows on it as 2 * 75 -
        // 100 = 50, with the lower bar standing behind it.
        jumpTo(*lowerHp_, shownLowerHp_, 99);
        runTo(*hp_.fill, hp_.shown, 2 * percent - 100);
    } else {
        jumpTo(*hp_.fill, hp_.shown, 0);
        runTo(*lowerHp_, shownLowerHp_, percent / (100 - percent) * 100);
    }
}

void qyHeroHud::triggerVisible() {
    refresh();
    hp_.back->setVisible(true);
    // Another change within the two seconds drops the pending hideNode(), so the time counts from
    // the latest one. The fill's run belongs to the fill and goes on.
    hp_.back->stopActions();
    hp_.back->run(sequence(wait(kShownSeconds), hideNode()));
}
