/*
 * Draws one fighter of the battlefield from a shared layout: an animated figure with a plate of
 * words beside or above it. The nodes are built once and then reused, since refreshReset empties
 * and hides the place and a later refresh fills and shows it again. Both kinds of refresh end in
 * show, which sets the figure, its size, its sequence and its side; turning to a side also moves
 * the plate. The stored player and the fighting flag steer size and plate, so they have to be
 * right before those steps run.
 */
#include "gamelogic/legionwar/field/qyLegionWarBattleHero.h"

#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/barPercent.h"
#include "platform/Log.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { Protected = 11670, NoLegion = 11671 };

constexpr std::string_view kIdle = "idle";
/// Heads from here on are pictures whose figures only stand.
constexpr int kFirstIdleHead = 10000;
constexpr float kPlayerScale = 0.55F, kBossScale = 1.2F;

// The layout is loaded at the first call and kept; later figures are built from the same one.
NodePtr buildFigure() {
    static const auto looks = engine::Layout::load("legionwar/battlefield");
    return looks->buildTemplate("fighter");
}

}  // namespace

// The figure has to exist before refreshReset runs, because that places the plate, and the plate's
// place depends on whether the figure is mirrored. A new fighter stays hidden until its first
// refresh.
qyLegionWarBattleHero::qyLegionWarBattleHero(Node& field)
    : Parts(buildFigure(), "battlefield"), figure_(addNew<qyUIAnimation>(part("figure"))) {
    field.addChild(root().shared_from_this());
    refreshReset();
}

void qyLegionWarBattleHero::refresh(const LegionWarPointDetail::Player& player, std::string_view sequence,
                                    Side looks) {
    // Stored first, because show takes the scale from the player's id: with the id still 0 the
    // player would be drawn at the boss's 1.2 instead of 0.55.
    player_ = player;
    // A head of 10000 or more gets the idle sequence whatever the caller asked for; 9999 still
    // plays the one given.
    show(player.HeadId, player.HeadId < kFirstIdleHead ? sequence : kIdle, looks);
    const bool isRed = player.ForceId == kRedForce;
    setText("lbName", player.RoleName);
    setText("lbLevel", levelText(player.Level));
    setText("lbLegion", player.LegionName.empty() ? getStringTable(NoLegion) : player.LegionName);
    setPicture("spForce", isRed ? "image/legionwar/war_forceRed.png" : "image/legionwar/war_forceBlue.png");
    onSecond();
}

// Counts on the stored player being empty, as it is after construction or refreshReset, since that
// is what gives the boss's scale. An id without a record is logged, and the boss then goes without
// name and bar.
void qyLegionWarBattleHero::refreshBoss(const WarBossInfo& bossInfo, Side looks) {
    constexpr float kAboveBoss = 215;
    const int id = bossInfo.BossId;
    const auto* boss = g_HeroTable.getRecord(id);
    if (!boss) platform::logInfo("The battlefield's boss {} is no hero", id);
    show(id, kIdle, looks);
    for (const char* ofPlayers : {"rank", "lbLegion", "lbProtect"}) setShown(ofPlayers, false);
    setText("lbName", boss ? boss->name.text : "");
    // Has to follow show, which turns the figure and thereby puts the plate back at a player's
    // height.
    part("plate").setPosition(0, kAboveBoss);
    setShown("barHp", boss != nullptr);
    part<Progress>("barHp").setPercent(std::min(bossInfo.HpPercent, kNeverQuiteFull));
    setText("lbHp", percentLeftText(bossInfo.HpPercent));
}

void qyLegionWarBattleHero::refreshReset() {
    player_ = {};
    setFighting(false);
    // Ends a walk still under way, whose last step would otherwise turn and animate a place that
    // is already empty.
    root().stopActions();
    root().setVisible(false);
}

void qyLegionWarBattleHero::show(int templateId, std::string_view sequence, Side looks) {
    figure_->refreshHeroTemplateId(templateId);
    figure_->setScale(playerId() != 0 ? kPlayerScale : kBossScale);
    setAnimation(sequence);
    setRotationY(looks);
    root().setVisible(true);
}

void qyLegionWarBattleHero::setAnimation(std::string_view sequence) {
    // A sequence that is already playing isn't set anew, so repeated refreshes don't disturb it.
    if (figure_->getCurSequenceName() != sequence) figure_->setAnimation(sequence, true);
}

// The plate is placed after the mirroring, because it reads the side from the figure.
void qyLegionWarBattleHero::setRotationY(Side looks) {
    figure_->setMirrored(looks == Side::Right);
    placePlate();
}

/// Over the head, but behind the back of who fights: duels stand close to each other.
void qyLegionWarBattleHero::placePlate() {
    constexpr float kOverHead = 114, kBack = 55, kMiddle = 45;
    const bool looksRight = figure_->isMirrored();
    Node& plate = part("plate");
    // Who fights looking right gets the plate's right edge at x = -55, so the words run away to
    // the left, behind the back; looking left, the left edge is at 55. Otherwise the plate's lower
    // middle stands at height 114.
    plate.setAnchor(isFight_ ? Vec2{looksRight ? 1.0F : 0.0F, 0.5F} : Vec2{0.5F, 0});
    plate.setPosition(isFight_ ? Vec2{looksRight ? -kBack : kBack, kMiddle} : Vec2{0, kOverHead});
}

void qyLegionWarBattleHero::onSecond() {
    const double left = secondsUntil(player_.ProtectTm);
    setShown("lbProtect", left > 0);
    if (left > 0) setText("lbProtect", getStringTable(Protected) + qyUtil::timeLeftText(left));
}

void qyLegionWarBattleHero::setFighting(bool fights) {
    isFight_ = fights;
    placePlate();
    // The effect is made at the first fight and from then on merely shown or hidden.
    if (fights && !fightEffect_) {
        constexpr float kAboveFoot = 70;
        fightEffect_ = addNew<qyUIAnimation>(root());
        fightEffect_->refresh("animation/effect/shouji_zhongji/shouji_zhongji");
        fightEffect_->setAnimation("animation", true);
        fightEffect_->setPosition(0, kAboveFoot);
    }
    if (fightEffect_) fightEffect_->setVisible(fights);
}

// A new walk replaces the one under way, whose closing step then never runs. The figure faces the
// way it goes, left if x doesn't change, and turns to the final side on arrival. The closing step
// keeps `this` and a view of the sequence's name, so the fighter must stay at its address and the
// text must live until the walk is over.
void qyLegionWarBattleHero::goTo(Vec2 place, double seconds, std::string_view gait, std::string_view then,
                                 Side looksThen) {
    root().stopActions();
    setRotationY(root().position().x < place.x ? Side::Right : Side::Left);
    setAnimation(gait);
    root().run(engine::sequence(engine::moveTo(seconds, place), engine::call([this, then, looksThen] {
                                    setRotationY(looksThen);
                                    setAnimation(then);
                                })));
}
