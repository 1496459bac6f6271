/*
 * Moves the player's figure along a road of the war's map, its place following from the time left
 * rather than from steps added up, so skipped frames don't matter.
 */
#include "gamelogic/legionwar/map/qylegionWarAvatar.h"

#include "gamecore/GameData.h"
#include "gamelogic/common/qyHeroAvatar.h"
#include "gamelogic/legionwar/map/warRoad.h"
#include "tables/legionwar/LegionWarSettings.h"

qylegionWarAvatar::qylegionWarAvatar() : figure_(addNew<qyHeroAvatar>(*this)) { figure_->setScale(0.6F); }

void qylegionWarAvatar::refreshHeroTemplateId(int fromPointId, Vec2 from, int toPointId, Vec2 to) {
    way_ = warRoad(fromPointId, from, toPointId, to);
    figure_->refreshAvatar(g_GameData.BaseInfo.HeadId);
    figure_->playMoveAnimation();
}

void qylegionWarAvatar::update(double secondsLeft) {
    // With a march of 60 seconds and 15 left, the figure stands at 0.75 of the way. At least 1 is
    // taken, so the division is never by zero.
    const int whole = std::max(m_kLegionWarBasetable.moveCD, 1);
    const Vec2 before = position();
    setPosition(placeOn(way_, static_cast<float>(1 - secondsLeft / whole)));
    // Without a change in x the figure keeps the side it faces.
    if (position().x != before.x) figure_->setMirrored(position().x > before.x);
}
