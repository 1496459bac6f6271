/*
 * Shows one unit of the battle: it reads the hero's state and never changes it. Events such as
 * lunge(), playBehit() or die() start actions, and refresh() brings pose, look, drawing order, HUD
 * and buffs in line with the hero every frame. The nodes are nested so that motions don't disturb
 * each other: the view itself travels over the field, figure_ fades in and out, body_ recoils and
 * leaps, and anim_ plays the sequences. isAway_ and hasFallen_ tell the methods what the unit is
 * in the middle of, and decide which poses may be replaced.
 */
#include "gamecore/show/qyHeroView.h"

#include "base/util/qyUtil.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/qyBaseBuff.h"
#include "battle/laojunStatue.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/awakeAura.h"
#include "gamecore/show/qyHeroGoldEmitter.h"
#include "platform/Log.h"
#include "tables/combat/qyStrikeOffsetTable.h"
#include "tables/hero/qyAvatarTable.h"

using namespace engine;

namespace {

constexpr float kScreenMiddle = 740;
constexpr int kNoShadowAvatar = 602;
/// The demon Lvbu towers over the field, as a boss or not.
constexpr int kHugeAvatar = 901;
constexpr float kHugeScale = 2;
/// Above the field's ground, and no further: a leap is a glance, not a flight.
constexpr float kLeapHeight = 26;

NodePtr makeNamePlate() {
    auto plate = make<Sprite>("image/combat/bubble/skillbg.png");
    plate->setAnchor({0.5F, 0});
    plate->setCascadesOpacity(true);
    plate->setVisible(false);
    return plate;
}

std::shared_ptr<Skeleton> loopAt(Node& parent, std::string_view path, int zOrder) {
    auto effect = createPooledAnimation(path);
    effect->play("animation", true);
    parent.addChild(effect, zOrder);
    return effect;
}

float bossScale(const qyHero& boss) {
    constexpr std::array kGrowIn{COMBAT_TYPE_LEVEL,      COMBAT_TYPE_TRIAL,     COMBAT_TYPE_LEGIONBOSS,
                                 COMBAT_TYPE_FRIENDBOSS, COMBAT_TYPE_WORLDBOSS, COMBAT_TYPE_GMTIMEFORCE};
    const ECombatType type = boss.battle.options.combatType;
    // Outside these modes a boss keeps its size. Within them it is drawn at 1.2, and the statue in
    // a trial at 2.
    if (!std::ranges::count(kGrowIn, type)) return 1;
    return type == COMBAT_TYPE_TRIAL && boss.heroRecord.id == kLaojunStatue ? 2 : 1.2F;
}

/// The rules keep some attackers further from their target than a figure's weapon reaches. Answers by how
/// much, for a place from which it strikes, and 0 for any other.
float gapBefore(const qyHero& attacker, Vec2 place, float scale) {
    constexpr float kWeaponLength = 130;
    constexpr int kSlots = 5;
    const auto& offsets = g_StrikeOffsetTable.getOrEmpty(attacker.avatarId).offset;
    // A turned unit strikes at its own side, so its targets are looked for there.
    const ForceType faced = attacker.look.turned ? attacker.forceType : getFlipForceType(attacker.forceType);
    for (const qyHero* target : attacker.battle.getHeros(faced)) {
        for (int slot = 0; slot < kSlots; ++slot) {
            // The place must be exactly one that the rules gave out. With an offset of 180 and a
            // scale of 1.2 the answer is 180 - 130 * 0.2 = 154, since a larger figure reaches
            // further by itself; it never falls below 0.
            if (pointOf(target->getBeattackPosition(attacker, slot)) == place)
                return std::max(static_cast<float>(offsets.number(slot + 1)) - kWeaponLength * (scale - 1),
                                0.0F);
        }
    }
    return 0;
}

}  // namespace

const int qyHeroView::kCasterZOrder = ZORDER_FIELD_TOP;

// The order matters: the HUD's height is multiplied by the scale of anim_, which therefore has to
// exist and be scaled first. skillName_ is put on namePlate_ in the initializers, so namePlate_
// must be declared before it.
qyHeroView::qyHeroView(const qyHero& unit, Node& bubbleLayer, int zOrder)
    : hero(unit),
      avatar(*g_AvatarTable.getRecord(unit.avatarId)),
      initZOrder_(zOrder),
      home_(pointOf(unit.getFixPosition())),
      namePlate_(makeNamePlate()),
      skillName_(*addNew<Label>(*namePlate_, "", TextStyle{.size = 24, .outline = 1.2F})) {
    setPosition(home_);
    setZOrder(zOrder);
    figure_ = addNew<Node>(*this);
    figure_->setCascadesOpacity(true);
    shadow_ = addNew<Sprite>(*figure_, "image/combat/yingzi.png");
    shadow_->setScale(0.75F);
    shadow_->run(forever(sequence(scaleTo(1, 0.675F), scaleTo(1, 0.75F))));

    body_ = addNew<Node>(*figure_);
    body_->setCascadesOpacity(true);
    anim_ = make<qyHeroAnimation>(avatar, facesRight());
    body_->addChild(anim_);
    // The huge avatar takes its own scale even as a boss; the two aren't multiplied. refreshLook()
    // later multiplies ownScale_ by the scale of the hero's look.
    ownScale_ = avatar.templateId == kHugeAvatar ? kHugeScale : hero.hasBossHalo() ? bossScale(hero) : 1;
    anim_->setScale(ownScale_);
    if (hero.hasBossHalo() && hero.heroRecord.id != kLaojunStatue)
        bossHalo_ = loopAt(*this, "animation/effect/bosscycle/bosscycle", ZORDER_BOTTOM).get();
    if (hero.isAwake()) loopAt(*body_, getAwakeJsonAtlasPath(hero.heroRecord.id), 1);
    focus_ = loopAt(*this, "animation/effect/ui_jihuoguangquan/ui_jihuoguangquan", ZORDER_FIELD_TOP).get();
    focus_->setPosition(0, static_cast<float>(avatar.focusOffsetY()));
    focus_->setVisible(false);

    hud_ = addNew<qyHeroHud>(*this, hero);
    hud_->setZOrder(ZORDER_FIELD_TOP);
    hud_->setPosition(0, getHudHpHeight());
    if (hero.heroRecord.id == kLaojunStatue) {
        gold_ = addNew<qyHeroGoldEmitter>(*this, static_cast<float>(avatar.focusOffsetY()));
        gold_->setZOrder(ZORDER_FIELD_TOP);
    }
    const Size plate = namePlate_->contentSize();
    skillName_.setPosition(plate.width / 2, plate.height / 2);
    bubbleLayer.addChild(namePlate_, 1);
    rest();
}

// The name plate hangs on the bubble layer and not on this node, so it wouldn't go with the unit
// by itself.
qyHeroView::~qyHeroView() { namePlate_->remove(); }

// ------------------------------------------------------------------------------------------- what it does

void qyHeroView::enter(double seconds) {
    if (hero.heroRecord.id == kLaojunStatue) return rest();
    // Between 394.2 and 481.8, so that units don't run in as one rigid row. They start behind
    // their home, on the side away from the enemy.
    const float way = 438 * static_cast<float>(qyUtil::random(9, 11)) / 10;
    setPosition(home_ + Vec2{facesRight() ? -way : way, 0});
    anim_->play("run", true);
    anim_->skeleton()->setBlend("run", "show", 0.2);
    stopActions();
    run(moveTo(seconds, home_));
}

void qyHeroView::lunge(Vec2 place, double seconds) {
    stopActions();
    // Compared before the gap is added, as the shifted place is no longer one the rules know. The
    // gap goes in the direction in which the figure looks now, which for a turned unit is the
    // opposite of its usual one.
    isAway_ = place != home_;
    if (isAway_)
        place.x +=
            gapBefore(hero, place, anim_->scaleY()) * (facesRight() != hero.look.turned ? 1.0F : -1.0F);
    if (seconds <= 0) return setPosition(place);
    run(easeOut(moveTo(seconds, place), 1.6));
}

void qyHeroView::move(Vec2 place, double seconds) {
    // A move without duration is a jump, and a fallen unit slides without running or leaping, so
    // that its lying pose stays.
    if (seconds <= 0 || hasFallen_) return lunge(place, seconds);
    if (place != home_) {
        anim_->play("run", true);
        return lunge(place, seconds);
    }
    stopActions();
    isAway_ = false;
    anim_->playOnce("dodge", getIdleWeakSequence());
    run(moveTo(seconds, home_));
    // The leap is played on body_ while the view itself travels home: half the time up, half down.
    // Both end at the same moment.
    body_->run(
        sequence(easeOut(moveTo(seconds / 2, {0, kLeapHeight}), 2), easeIn(moveTo(seconds / 2, {}), 2)));
}

/// The rules stop everybody whom an ultimate doesn't strike.
void qyHeroView::freeze(bool still) {
    body_->setFrozen(still);
    still ? pause() : resume();
}

bool qyHeroView::isUnshaken() const {
    return (hero.bigSkill && hero.bigSkill->isActioning()) || hero.is(EStatus::Dark) ||
           hero.is(EStatus::Yikong) || hero.is(EStatus::Liufang) || hero.is(EStatus::Linghun) ||
           hero.is(EStatus::Daocaoren);
}

bool qyHeroView::playBehit(bool hard) {
    // The caller learns from false that nothing was shown: no recoil, no flash and no coins.
    if (isUnshaken()) return false;
    // A hit may fall on a unit that was stopped. It has to move again before its recoil starts on
    // body_.
    freeze(false);
    if (gold_) gold_->emitGold();
    anim_->flash();
    // Whoever is in the middle of a blow of its own takes the hit without losing it.
    if (!isAway_ && !hasFallen_) anim_->playOnce(hero.behitSequence, getIdleWeakSequence());
    const Vec2 back{(facesRight() ? -1.0F : 1.0F) * (hard ? 26.0F : 12.0F), 0};
    // Drops an earlier recoil or the leap of move() in mid-air. That leaves no lasting offset,
    // because the new recoil ends at the origin wherever it begins.
    body_->stopActions();
    body_->run(sequence(easeOut(moveTo(0.07, back), 2), easeOut(moveTo(0.22, {}), 1.5)));
    return true;
}

void qyHeroView::playDodge() {
    if (hero.isDie() || (hero.bigSkill && hero.bigSkill->isActioning())) return;
    anim_->playOnce("dodge", getIdleWeakSequence());
}

void qyHeroView::die(double fallSeconds) {
    hasFallen_ = true;
    if (hero.look.playsDeath) anim_->play("die", false);
    figure_->stopActions();
    // The fade begins 3 seconds after death, or 0.1 after the fall if that takes longer: a fall of
    // 1 second gives 2 + 1 = 3, a fall of 4 gives 0.1 + 4 = 4.1.
    if (!hero.look.leavesBody)
        figure_->run(sequence(wait(std::max(3 - fallSeconds, 0.1) + fallSeconds), fadeOut(1), hideNode()));
    if (bossHalo_) bossHalo_->setVisible(false);
}

void qyHeroView::revive() {
    hasFallen_ = false;
    // The fade of die() may still be waiting and would hide the unit after its return. If it has
    // already run, figure_ is hidden and transparent, hence the next two steps.
    figure_->stopActions();
    figure_->setVisible(true);
    figure_->run(fadeIn(0.25));
    if (bossHalo_) bossHalo_->setVisible(true);
    if (!hero.reviveSequence.empty() && hero.reviveSequence != hero.idleSequence) {
        anim_->playOnce(hero.reviveSequence, hero.idleSequence);
    } else if (hero.look.playsDeath) {
        anim_->play(hero.idleSequence, true);
    }
}

/// Its wounds, a stun or a change of stance show at once, not only after its next blow.
void qyHeroView::refreshPose() {
    // A unit on its way or at its target keeps what it plays. At home only a looping pose gives
    // way, so a hit or a dodge that is played once comes to its end.
    const bool rests = hero.state == HeroState::Fight && !isAway_ && !hero.is(EStatus::Yikong);
    const Track* pose = anim_->skeleton()->current();
    if (rests && pose && pose->loop && pose->animation != getIdleWeakSequence()) rest();
}

bool qyHeroView::takesMp(bool gains) const {
    if (hero.is(EStatus::Yikong) || hero.is(EStatus::Liufang)) return false;
    // Losses are refused by the two states above alone; these two stop gains as well.
    return !gains || !(hero.is(EStatus::Canfei) || hero.is(EStatus::GathersWounds));
}

void qyHeroView::rest() { anim_->play(getIdleWeakSequence(), true); }

void qyHeroView::showSkillName(const std::string& name) {
    skillName_.setText(name);
    // A second skill soon after the first drops the pending fade, which would hide the new name
    // too early. While the plate is visible, the bubble heights below are larger, so numbers and
    // words keep clear of it.
    namePlate_->stopActions();
    namePlate_->setOpacity(0);
    namePlate_->setVisible(true);
    namePlate_->run(sequence(fadeTo(0.125, 255), wait(0.85), fadeOut(0.125), hideNode()));
}

std::string_view qyHeroView::showBuff(const qyBaseBuff& buff) {
    int attacker = buff.attacker ? g_AvatarTable.getRecord(buff.attacker->avatarId)->templateId : 0;
    // While a treasure acts, it decides the look, whoever is named as the attacker. Without an
    // attacker the look is searched with 0.
    if (hero.battle.isLegendActing()) attacker = qyBuffLookRecord::kTreasure;
    const auto* look = g_BuffLookTable.getLook(buff.buffRecord->buffType, attacker, buff.param1);
    if (!look) return "";
    if (look->slot != EBuffSlot::None) {
        std::string effect = look->effect;
        // An effect with a star comes in two pictures. The star becomes "left" for a unit that
        // faces right, which is the one standing on the left.
        if (const auto star = effect.find('*'); star != effect.npos)
            effect.replace(star, 1, facesRight() ? "left" : "right");
        placeOfBuff(look->slot, buff.buffId()).showBuffEffect(buff.buffId(), effect);
    }
    // Words that go by the sign have nothing to say of 0.
    if (buff.param1 == 0 && look->bubble != look->bubbleDown) return "";
    return buff.param1 < 0 ? look->bubbleDown : look->bubble;
}

qyHeroBuff& qyHeroView::placeOfBuff(EBuffSlot slot, int buffId) {
    // Effects on the body get a place for each buff and show side by side. For the other slots the
    // buff counts as 0, so they share one place and take turns there.
    qyHeroBuff*& place = buffs_[{slot, slot == EBuffSlot::Body ? buffId : 0}];
    if (!place) place = addNew<qyHeroBuff>(*this, *this, slot);
    return *place;
}

void qyHeroView::flareBuff(const qyBaseBuff& buff, std::string_view sequence) {
    // Places that don't wear the buff ignore this, so there is no need to know its slot.
    for (const auto& [slot, place] : buffs_) place->flare(buff.buffId(), sequence);
}

std::string_view qyHeroView::getIdleWeakSequence() const {
    // A pose demanded by the look goes before weakness, and weakness before the usual idle
    // sequence. At exactly 30 percent a unit isn't weak yet.
    if (!hero.look.pose.empty()) return hero.look.pose;
    const bool isWeak = hero.is(EStatus::Hunmi) || hero.is(EStatus::Bingdong) || hero.is(EStatus::Chuisi) ||
                        hero.getHpPercent() < 30;
    return isWeak ? "weak" : hero.idleSequence;
}

// --------------------------------------------------------------------------------------- where things are

float qyHeroView::getHudHpHeight() const { return static_cast<float>(avatar.hudOffsetY()) * anim_->scaleY(); }
float qyHeroView::getCombatBubbleNumHeight() const {
    return getHudHpHeight() + (namePlate_->isVisible() ? 20.0F : 0.0F);
}
float qyHeroView::getCombatBubbleTextHeight() const {
    return getHudHpHeight() + (namePlate_->isVisible() ? 60.0F : 20.0F);
}

Vec2 qyHeroView::findBonePosition(const std::string& bone) const {
    const auto found = anim_->skeleton()->bone(bone);
    if (!found) platform::logWarning("can not find hero bone: {}, {}", hero.describe(), bone);
    Vec2 place = found ? found->world : Vec2{0, 60};
    // The figure is mirrored when it faces right, but the bone's position is not, so x is turned
    // here. A bone at x = 40 on a figure of scale 2 ends up at -80. A missing bone is logged and
    // replaced by a point 60 above the feet.
    if (found && facesRight()) place.x = -place.x;
    if (bone == "fxdummy_behit") place.y += 5;
    return place * anim_->scaleY();
}

// ------------------------------------------------------------------------------------------- frames

void qyHeroView::standLit() {
    lit_ = true;
    setZOrder(initZOrder_ + ZORDER_DARK);
}

void qyHeroView::standBack() {
    lit_ = false;
    // Also releases a unit from kCasterZOrder, at which refreshZOrder() leaves it alone.
    setZOrder(initZOrder_);
}

void qyHeroView::refreshZOrder() {
    if (zOrder() == kCasterZOrder) return;
    const bool isActing = hero.curSkill && hero.curSkill->isActioning();
    const auto& offsets = g_StrikeOffsetTable.getOrEmpty(avatar.templateId).offset;
    // The table counts skills from 1, skillSeqIndex from 0.
    const auto reach = static_cast<float>(isActing ? offsets.number(hero.curSkill->skillSeqIndex + 1) : 0);
    const float x = position().x;
    const auto front = static_cast<float>(getCombatHeroPos(hero.forceType, 2).x);
    const int line = getLineZOrder(position().y);
    int order = initZOrder_;
    if (facesRight()) {
        // A unit near the middle and well before its front line is sorted by the height at which
        // it stands. With its front at 400, x = 500 and a reach of 150, both 650 >= 640 and 450 <
        // 500 hold, so it gets its line plus 100.
        if ((x + reach >= kScreenMiddle - 100 && front + 50 < x) || isAway_) order = line + 100;
    } else if (x - reach <= kScreenMiddle + 100 && x < front - 50) {
        order = line;
    } else if (isAway_) {
        order = initZOrder_ + 100;
    }
    setZOrder(order + (lit_ ? ZORDER_DARK : 0));
}

void qyHeroView::refreshLook() {
    const HeroLook& look = hero.look;
    anim_->setOpacity(look.opacity);
    anim_->setScale(ownScale_ * static_cast<float>(look.scale));
    anim_->setMirrored(facesRight() != look.turned);
    anim_->setVisible(!look.hidden);
    // Comes after setScale(), because the height depends on the scale: a unit that grows takes its
    // HUD up with it.
    hud_->setPosition(0, getHudHpHeight());
    // The loop is built anew only when its path changes; otherwise it would start from its first
    // frame every time.
    if (std::exchange(loopPath_, look.loop) == look.loop) return;
    if (loop_) loop_->remove();
    loop_ = look.loop.empty() ? nullptr : loopAt(*body_, look.loop, ZORDER_BOTTOM);
    if (loop_) loop_->setMirrored(facesRight());
}

void qyHeroView::refresh(double seconds) {
    refreshPose();
    refreshLook();
    refreshZOrder();
    hud_->refresh();
    hud_->setVisible(figure_->isVisible());
    // Buffs that outlast their unit fade with its body, but for the sign that it will return.
    const bool willReturn = hero.isDie() && hero.has(BUFF_TYPE_MISC_XIAHOUDUNSP);
    for (const auto& [slot, place] : buffs_) {
        place->refresh(seconds);
        // figure_ carries the fade of die() and revive(), and the buffs, being children of the
        // view, have to copy it.
        place->setOpacity(willReturn ? 255 : figure_->opacity());
    }
    // An effect on the ground takes the place of the shadow. The question creates that place if
    // there is none yet, which is why it is asked after the loop over buffs_.
    shadow_->setVisible(avatar.templateId != kNoShadowAvatar && !placeOfBuff(EBuffSlot::Ground).isVisible());
    focus_->setVisible(hero.battle.focus.getTarget() == &hero);
    // The plate isn't a child of the view, so it is moved along every frame. It stays below
    // kCeiling even when the unit stands high or is very tall.
    namePlate_->setPosition(position().x, std::min(position().y + getHudHpHeight() + 22,
                                                   kCeiling - namePlate_->contentSize().height));
}
