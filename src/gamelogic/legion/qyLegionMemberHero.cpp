/*
 * Puts a legion member on the scene as an animated figure with a name plate. `refresh` dresses the
 * figure and starts the first walk; from then on each walk is a chain of actions that clears
 * `domove_` at its end, and `onFrame` answers by starting the next. Figures built with `bAction`
 * false stand still and skip all of this.
 */
#include "gamelogic/legion/qyLegionMemberHero.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/common/freestPlace.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "tables/hero/qyAvatarTable.h"

using namespace engine;

namespace {

constexpr double kPointsPerSecond = 100, kShortestWalk = 3;

Vec2 getRandPos() {
    return {static_cast<float>(qyUtil::random(600, 1900)), static_cast<float>(qyUtil::random(40, 190))};
}

}  // namespace

// `domove_` starts out true, so `onFrame` sets nobody walking before `refresh` has given the
// figure its hero.
qyLegionMemberHero::qyLegionMemberHero(bool bAction)
    : Widget("legion/scene", "member"), bAction_(bAction), figure_(addNew<qyUIAnimation>(part("model"))) {
    onTap("btnTouch", [this] { onTouch(); });
}

void qyLegionMemberHero::refresh(const PlayerInfo& member, ELegionOffice office) {
    playerId_ = member.PlayerId;
    figure_->refreshHeroTemplateId(member.HeadId);
    figure_->setAnimation("idle", true);
    figure_->setMirrored(!bAction_);
    // The offset belongs to the unscaled model, hence the factor: 200 at a scale of 0.5 puts the
    // plate at 100. Without a record the plate stays where it is.
    if (const qyAvatarRecord* look = g_AvatarTable.getRecord(figure_->getAvatarId()))
        part("plate").setPosition(0, static_cast<float>(look->hudOffsetY()) * part("model").scaleY());

    setText("lbName", member.RoleName);
    setShown("lbOffice", office > ELegionOffice::Member);
    setText("lbOffice", getStringTable(office == ELegionOffice::Leader ? texts::Leader : texts::Deputy));
    randMove();
}

void qyLegionMemberHero::randMove() {
    if (!bAction_) return;
    domove_ = true;
    const Vec2 target = freestPlace(*this, kRoom, getRandPos), way = target - position();
    figure_->setMirrored(way.x >= 0);
    figure_->setAnimation("move", true);
    // `refresh` can call this in mid-walk. The old chain would otherwise go on moving the figure
    // and clear `domove_` too early.
    stopActions();
    // Only the sideways distance sets the time: 600 across takes 6 seconds, while 200 would take 2
    // and is stretched to 3, so short or steep walks aren't hurried. A rest of random length
    // follows.
    run(sequence(moveTo(std::max(kShortestWalk, std::abs(way.x) / kPointsPerSecond), target),
                 call([this] { figure_->setAnimation("idle", true); }), wait(qyUtil::random(3, 10)),
                 call([this] { domove_ = false; })));
}

void qyLegionMemberHero::onFrame() {
    if (!domove_) randMove();
    // A smaller y means further in front: a figure at 40 gets -40 and is drawn over one at 190
    // with -190.
    setZOrder(static_cast<int>(-position().y));
}

void qyLegionMemberHero::doDestroy() {
    // First, because the waiting steps still use the figure that is given back next.
    stopActions();
    figure_->free();
}

void qyLegionMemberHero::onTouch() const {
    if (playerId_ != 0) lookAtPlayer(playerId_);
}
