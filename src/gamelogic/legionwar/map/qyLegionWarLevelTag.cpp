/*
 * Shows one point of the war's map and keeps it up to date. The constructor sets what the table
 * fixes, such as name, yield and heights; refresh stores the point's state and the kind of visit,
 * and the show methods draw from these. Figure, ring and mark are made when first needed and
 * afterwards just shown or hidden. The countdown to the player's return is renewed by update, both
 * within refresh and once a second. A tap opens the point's window for who takes part.
 */
#include "gamelogic/legionwar/map/qyLegionWarLevelTag.h"

#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/qyHeroAvatar.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warPoint.h"
#include "protocol/legionwar/Messages.h"

namespace {

constexpr int kBackIn = 11685;
constexpr float kAboveFoot = 70;

NodePtr buildTag() {
    static const auto looks = engine::Layout::load("legionwar/point");
    return looks->buildTemplate("tag");
}

/// Small, middle and large points, by their icon: where the bars and the text over them stand.
struct Heights {
    float bars, text;
};
// The bars stand below the text: icon 1 has them at 120 and 140, icons 2 and 5 at 130 and 150, and
// any other icon at 190 and 200.
Heights heightsOf(int icon) {
    if (icon == 1) return {120, 140};
    if (icon == 2 || icon == 5) return {130, 150};
    return {190, 200};
}

void raise(Node& node, float height) { node.setPosition(node.position().x, height); }

qyUIAnimation* makeEffect(Node& place, std::string_view path, float height) {
    auto* effect = addNew<qyUIAnimation>(place);
    effect->refresh(path);
    effect->setAnimation("animation", true);
    effect->setPosition(0, height);
    return effect;
}

}  // namespace

// The anchor at the lower middle makes the root's position the point's foot, on which the map's
// drawing order and roads rely. The tap handler keeps `this`, so the tag must stay at its address.
qyLegionWarLevelTag::qyLegionWarLevelTag(const qyWarNodeRecord& record)
    : Parts(buildTag(), "war point"), pointRecord_(record) {
    root().setName(fmt::format("point.{}", record.pointId));
    root().setAnchor({0.5F, 0});
    setText("lbName", record.pointName.text);
    setShown("spOutput", !warOutputPicture(record).empty());
    setPicture("spOutput", warOutputPicture(record));
    const Heights heights = heightsOf(record.icon);
    raise(part("hold"), heights.bars);
    raise(part("lbBack"), heights.text);
    whole<Button>().onTap([this] { onTouch(); });
}

void qyLegionWarLevelTag::refresh(const WarPoint& pointInfo, EWarVisit visit) {
    // Point and visit are stored before anything is drawn, since the methods below read them from
    // the members.
    pointInfo_ = pointInfo;
    takesPart_ = visit == EWarVisit::TakePart;
    showHolder();
    showPlayer();
    showMark();
    // The hint for the way appears just for a point the player could set out to now: within reach,
    // not on a march already, and not standing there.
    setShown("lbWay",
             takesPart_ && isWithinReach(pointRecord_) && !isMarching() && !isPlayerAt(pointRecord_.pointId));
    update();
}

void qyLegionWarLevelTag::showHolder() {
    setPicture("spPoint", warPointPicture(pointRecord_, pointInfo_));
    part("lbName").setColor(warPointColor(pointInfo_));
    // Shares from 0 to 1. Red at 0.4 and blue at 0 show the bars with 40 and 0; once a side
    // reaches 1, or while both are at 0, there is no contest and the bars are hidden.
    const double red = pointInfo_.of(kRedForce).OccupyPercent, blue = pointInfo_.of(kBlueForce).OccupyPercent;
    const bool isTaken = red >= 1 || blue >= 1, isUntouched = red <= 0 && blue <= 0;
    setShown("hold", !isTaken && !isUntouched);
    showHold(part("hold"), red * 100, blue * 100);
}

void qyLegionWarLevelTag::showPlayer() {
    const bool isHere = takesPart_ && isPlayerAt(pointRecord_.pointId);
    // Ring and figure are made together, so a check of the figure alone tells whether both exist.
    if (isHere && !avatar_) {
        constexpr float kSmall = 0.6F;
        ring_ = makeEffect(part("effects"), "animation/effect/bosscycle/bosscycle", kAboveFoot);
        ring_->setScale(kSmall);
        avatar_ = addNew<qyHeroAvatar>(part("effects"));
        avatar_->setPosition(0, kAboveFoot);
        avatar_->setScale(kSmall);
    }
    if (!avatar_) return;
    avatar_->setVisible(isHere);
    ring_->setVisible(isHere);
    if (isHere) avatar_->refreshAvatar(g_GameData.BaseInfo.HeadId);
}

void qyLegionWarLevelTag::showMark() {
    const bool isMarked =
        takesPart_ && g_Self->kLegionWarHandler->LegionWarDetail.MarkPoint == pointRecord_.pointId;
    // The height is measured when the mark is made: a picture 160 high puts it at 90. Hence
    // showHolder, which sets the picture, has to run earlier in refresh.
    if (isMarked && !focus_)
        focus_ = makeEffect(part("effects"), "animation/effect/ui_jihuoguangquan/ui_jihuoguangquan",
                            part("spPoint").contentSize().height / 2 + 10);
    if (focus_) focus_->setVisible(isMarked);
}

void qyLegionWarLevelTag::scaleWords(float scale) {
    for (const char* words : {"words", "lbBack"}) part(words).setScale(scale);
}

// A home point bears the id of its force, so the countdown appears at the home of the force the
// player applied for, and at no other point. It vanishes once no time is left.
void qyLegionWarLevelTag::update() {
    const int ownForce = g_Self->kLegionWarHandler->base().ApplyForceId;
    const bool isOwnHome = isHomePoint(pointRecord_.pointId) && pointRecord_.pointId == ownForce;
    const double left = secondsUntil(g_Self->kLegionWarHandler->LegionWarDetail.own().BackCityTm);
    const bool isReturning = takesPart_ && isOwnHome && left > 0;
    setShown("lbBack", isReturning);
    if (isReturning) setText("lbBack", getStringTable(kBackIn) + qyUtil::timeLeftText(left));
}

void qyLegionWarLevelTag::onTouch() {
    if (!takesPart_) return;
    // The window opens at once with the state already known, centred over the foot. The server is
    // then asked for more, except about a home point.
    showLegionWarStageWnd(root().toWorld({root().contentSize().width / 2, kAboveFoot}), pointInfo_);
    if (!isHomePoint(pointRecord_.pointId)) ask::WS_LegionWar_PointTipsInfo_Req(pointRecord_.pointId);
}
