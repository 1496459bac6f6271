/*
 * Fills the ground of the war's map: tags take the places of the layout's placeholders, road marks
 * are strewn between neighbours, and one avatar is kept for the player's march. The constructor
 * works in that order, because roads are measured between tags already placed. Later refreshStages
 * hands the server's points to the tags and sets up the march, while update moves the avatar by
 * the time left and notices its arrival.
 */
#include "gamelogic/legionwar/map/qyLegionWarForceLevelPanel.h"

#include "gamelogic/legionwar/map/qylegionWarAvatar.h"
#include "gamelogic/legionwar/map/warRoad.h"
#include "gamelogic/legionwar/ownWarInfo.h"
#include "gamelogic/legionwar/warPoint.h"

namespace {

constexpr float kMapHeight = 1500;
/// Roads lie under the points, the marching player above.
constexpr int kUnderAll = -1, kOverAll = 1 << 20;

const qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

}  // namespace

qyLegionWarForceLevelPanel::qyLegionWarForceLevelPanel(Node& ground) : ground_(ground) {
    for (const qyWarNodeRecord& record : g_WarMapPointTable.records()) placePoint(record);
    layRoads();
    heroAvatar_ = addNew<qylegionWarAvatar>(ground_);
    heroAvatar_->setZOrder(kOverAll);
    heroAvatar_->setVisible(false);
}

// A record without a placeholder on the ground gets no tag, and placeOf then answers nothing for
// it, so its roads are left out too. The tag keeps a reference to the record, which must therefore
// outlive it.
void qyLegionWarForceLevelPanel::placePoint(const qyWarNodeRecord& record) {
    Node* place = ground_.child(record.pointId);
    if (!place) return;
    auto tag = std::make_unique<qyLegionWarLevelTag>(record);
    const Vec2 foot = place->position();
    // The height counts 64 times as much as x: a foot at (300, 500) gets 64300, one at (300, 499)
    // gets 64364 and covers it. Feet between heights 0 and 1500 stay above the roads at -1 and far
    // below the avatar at 1048576.
    tag->root().setPosition(foot);
    // What stands lower on the screen covers what stands behind it.
    tag->root().setZOrder(static_cast<int>(std::ceil((kMapHeight - foot.y) * 64 + foot.x)));
    place->remove();
    ground_.addChild(tag->root().shared_from_this());
    stages_[record.pointId] = std::move(tag);
}

void qyLegionWarForceLevelPanel::layRoads() {
    constexpr float kStep = 26;
    for (const qyWarNodeRecord& record : g_WarMapPointTable.records()) {
        for (const int neighbour : record.nearIdList) {
            const auto from = placeOf(record.pointId), to = placeOf(neighbour);
            // Neighbours name each other, so a road is laid from the lower id: 3 lays the one to
            // 7, and 7 skips it.
            if (neighbour < record.pointId || !from || !to) continue;
            const auto way = warRoad(record.pointId, *from, neighbour, *to);
            // A way of 260 gives 10 steps and marks at the shares 0.1 to 0.9, leaving both ends
            // bare. Below 52 there is no mark at all, and the loop doesn't divide by zero steps.
            const int stones = static_cast<int>(lengthOf(way) / kStep);
            for (int stone = 1; stone < stones; ++stone) {
                auto* mark = addNew<Sprite>(ground_, "image/legionwar/road.png");
                mark->setZOrder(kUnderAll);
                mark->setPosition(placeOn(way, static_cast<float>(stone) / static_cast<float>(stones)));
            }
        }
    }
}

std::optional<Vec2> qyLegionWarForceLevelPanel::placeOf(int pointId) const {
    const auto stage = stages_.find(pointId);
    return stage == stages_.end() ? std::nullopt : std::optional(stage->second->root().position());
}

void qyLegionWarForceLevelPanel::refreshStages(EWarVisit visit) {
    // Set before showMarch, which shows the avatar just to who takes part.
    takesPart_ = visit == EWarVisit::TakePart;
    showMarch();
    for (const WarPoint& point : war().LegionWarMapInfo.PointBaseList) {
        const auto stage = stages_.find(point.PointId);
        if (stage != stages_.end()) stage->second->refresh(point, visit);
    }
}

void qyLegionWarForceLevelPanel::showMarch() {
    const WarSelfInfo own = war().LegionWarDetail.own();
    const auto from = placeOf(own.FromPoint), to = placeOf(own.ToPoint);
    const bool isSeen = takesPart_ && isMarching() && from && to;
    heroAvatar_->setVisible(isSeen);
    if (!isSeen) return;
    // The way has to be known before update can put the avatar on it.
    heroAvatar_->refreshHeroTemplateId(own.FromPoint, *from, own.ToPoint, *to);
    heroAvatar_->update(secondsUntil(own.ArriveTm));
}

// The words are scaled against the map: at a zoom of 0.5 they get 2 and so keep their size on the
// screen. An unchanged zoom costs nothing. The zoom must be above 0; the stored one starts at 0,
// so the first real value is applied.
void qyLegionWarForceLevelPanel::keepWordsLegible(float zoom) {
    if (std::exchange(zoom_, zoom) == zoom) return;
    for (const auto& [id, stage] : stages_) stage->scaleWords(1 / zoom);
}

void qyLegionWarForceLevelPanel::update(bool isNewSecond) {
    // The avatar moves at each call, the tags just when a second has passed. On arrival
    // refreshStages hides the avatar, so this branch isn't entered again until the next march.
    if (heroAvatar_->isVisible()) {
        heroAvatar_->update(secondsUntil(war().LegionWarDetail.own().ArriveTm));
        // The player has arrived, and stands at the point from now on.
        if (!isMarching()) refreshStages(takesPart_ ? EWarVisit::TakePart : EWarVisit::LookOn);
    }
    if (!isNewSecond) return;
    for (const auto& [id, stage] : stages_) stage->update();
}
