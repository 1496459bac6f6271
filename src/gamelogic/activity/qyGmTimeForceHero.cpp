/*
 * Draws one figure on the field, either a person with a name plate or the larger boss, and moves
 * it about. Whether it fights is kept nowhere but in the visibility of its banner, which also
 * decides between running and walking in goTo.
 */
#include "gamelogic/activity/qyGmTimeForceHero.h"

#include "base/text/AmountText.h"
#include "engine/Action.h"
#include "gamebase/ui/qyColor.h"
#include "gamelogic/common/qyHeroAvatar.h"
#include "protocol/records/BattleInfo.h"

using namespace engine;

namespace {

constexpr float kPlayerScale = 0.6F, kBossScale = 1.3F;

}  // namespace

qyGmTimeForceHero::qyGmTimeForceHero()
    : Widget("activity/time_force", "figure"), avatar_(addNew<qyHeroAvatar>(part("model"))) {
    setFighting(false);
}

void qyGmTimeForceHero::showPlayer(const Value& card) {
    const auto player = readAs<BattleInfo::Player>(card);
    part("model").setScale(kPlayerScale);
    avatar_->refreshAvatar(player.HeadId);
    setText("lbName", player.RoleName);
    part<Label>("lbName").setColor(qyColor::getItemColor(player.OfficeQuality));
    setText("lbLevel", levelText(player.Level));
    stand();
}

void qyGmTimeForceHero::showBoss(int templateId) {
    part("model").setScale(kBossScale);
    // showPlayer does not bring the plate back, so a figure that has shown the boss is not meant
    // to show a person afterwards.
    setShown("plate", false);
    avatar_->refresh(templateId);
}

void qyGmTimeForceHero::goTo(Vec2 place, double seconds, std::function<void()> arrived) {
    // Dropping the earlier movement also drops its arrival callback, so only the latest goal
    // reports back.
    stopActions();
    avatar_->setMirrored(place.x > position().x);  // figures are drawn facing left
    isFighting() ? avatar_->playRunAnimation() : avatar_->playMoveAnimation();
    run(sequence(moveTo(seconds, place), call([this, arrived = std::move(arrived)] {
                     stand();
                     if (arrived) arrived();
                 })));
}

void qyGmTimeForceHero::stand() {
    stopActions();
    // Mirrored means facing right, and the boss stands to the right of all the crowd's places.
    avatar_->setMirrored(true);
    avatar_->playIdleAnimation();
}

void qyGmTimeForceHero::setFighting(bool isFighting) { setShown("banner", isFighting); }
bool qyGmTimeForceHero::isFighting() const { return root().find("banner")->isVisible(); }

void qyGmTimeForceHero::free() {
    stopActions();
    avatar_->free();
}
