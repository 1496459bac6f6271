/*
 * Tells whether a chapter's treasure hunt is open and whether its boxes deserve a red point. It
 * joins the hunt's table row, the player's campaign progress, the server's record of the boxes and
 * the magnifiers in the bag.
 */
#include "gamecore/player/campaign/qyTreaSureHandler.h"

#include "base/data/entryWith.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "tables/campaign/qyTreaSureTable.h"

// Returns a copy, so the result does not depend on the local list it was found in.
std::optional<TreasureInfo::Chapter> qyTreaSureHandler::getTreaSureInfoById(int forceId) const {
    const auto chapters = told(&TreasureInfo::RecordList);
    const auto* chapter = entryWith(chapters, &TreasureInfo::Chapter::ForceId, forceId);
    return chapter ? std::optional(*chapter) : std::nullopt;
}

// A chapter without a row has no hunt and is never open; otherwise its levelId must have been
// passed.
bool qyTreaSureHandler::isOpen(int forceId) const {
    const qyTreaSureRecord* hunt = g_TreaSureTable.getRecord(forceId);
    return hunt && g_Self->kWarPathHandler->blevelPassed(forceId, hunt->levelId);
}

bool qyTreaSureHandler::hasRedPoint(int forceId) const {
    const auto chapter = getTreaSureInfoById(forceId);
    if (!isOpen(forceId) || !chapter) return false;
    const bool canHunt = g_Self->kBagItemHandler->getMagnifierInfo();
    // With a magnifier any box not yet taken counts, without one only a box that is Ready. If two
    // are taken and the third is neither taken nor ready, the point shows only while the bag holds
    // a magnifier.
    return std::ranges::any_of(
        std::array{chapter->Box1State, chapter->Box2State, chapter->Box3State},
        [canHunt](int box) { return canHunt ? box != TreasureInfo::Taken : box == TreasureInfo::Ready; });
}
