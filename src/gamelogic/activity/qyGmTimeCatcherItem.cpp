/*
 * Draws one doll and decides whether the claw touches it. refresh() sets hero, texts and grip
 * height, while the animated figure is loaded and freed separately by setInSight(), which the
 * owner calls as the doll moves. isCaughtAt() relies on the grip that refresh() worked out.
 */
#include "gamelogic/activity/qyGmTimeCatcherItem.h"

#include "battle/qyCombatDefine.h"
#include "engine/Action.h"
#include "gamecore/show/qyUIAnimation.h"
#include "platform/Log.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr float kScale = 0.7F, kGripOfNobody = 70, kBelowHead = 30, kReach = 30, kLower = 40;

}  // namespace

qyGmTimeCatcherItem::qyGmTimeCatcherItem()
    : Widget("activity/time_catcher", "doll"),
      figure_(addNew<qyUIAnimation>(part("model"))),
      grip_(kGripOfNobody) {
    figure_->setScale(kScale);
}

void qyGmTimeCatcherItem::refresh(int heroTemplateId, int fragments) {
    setFragments(fragments);
    // A figure of the former hero must go; the next setInSight(true) then loads the new one
    // instead of returning early.
    if (std::exchange(heroTemplateId_, heroTemplateId) != heroTemplateId) setInSight(false);
    // Set before the lookups, so a hero without a record keeps this default.
    grip_ = kGripOfNobody;
    const qyHeroRecord* hero = g_HeroTable.getRecord(heroTemplateId);
    const qyAvatarRecord* look = hero ? g_AvatarTable.getRecord(hero->avatarId) : nullptr;
    if (!look) return platform::logWarning("There is no hero {} for a doll", heroTemplateId);
    // An offset of 200 gives (200 - 30) * 0.7 = 119.
    grip_ = (static_cast<float>(look->hudOffsetY()) - kBelowHead) * kScale;
    setText("lbName", hero->name.text);
    setPicture("spRarity",
               fmt::format("image/herodetail/herodetail_rarity{}.png", static_cast<int>(hero->rarity)));
}

void qyGmTimeCatcherItem::setFragments(int fragments) {
    setShown("fragments", fragments > 0);  // a coin decides how many
    setText("lbCount", fmt::format("x{}", fragments));
}

void qyGmTimeCatcherItem::shineWithCoin() {
    Node& coin = part("spCoin");
    // A second coin may come during the animation, so it starts over from the grip at full
    // opacity.
    coin.stopActions();
    coin.setPosition(0, grip_);
    coin.setOpacity(255);
    coin.run(together(engine::moveBy(0.7, {0, 60}), engine::fadeOut(0.7)));
}

void qyGmTimeCatcherItem::setInSight(bool inSight) {
    if (std::exchange(isInSight_, inSight) == inSight) return;
    if (!inSight) return figure_->free();
    if (g_HeroTable.getRecord(heroTemplateId_) && figure_->refreshHeroTemplateId(heroTemplateId_))
        figure_->setAnimation(ANIMATION_SEQUENCE_RUN, true);
}

bool qyGmTimeCatcherItem::isCaughtAt(Vec2 claw) const {
    const Vec2 foot = position();
    // With a grip of 119 the claw must be within 30 points to either side of the foot and between
    // 79 and 198 in height.
    return Rect{{foot.x - kReach, grip_ - kLower}, {2 * kReach, grip_}}.contains(claw);
}
