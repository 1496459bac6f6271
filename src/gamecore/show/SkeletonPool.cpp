/*
 * Keeps skeletons by path and hands out again those without a parent. Nothing else marks one as
 * taken: add it to a parent before asking for the same path again, or the same skeleton comes
 * back.
 */
#include "gamecore/show/SkeletonPool.h"

namespace {

std::unordered_map<std::string, std::vector<SkeletonPtr>> g_FightAnimTable;

// Whatever users of a skeleton change must be reset here, or it shows up in its next use. Tracks
// stay, so the taker starts its own animation.
void renew(engine::Skeleton& skeleton) {
    skeleton.stopActions();
    skeleton.resume();
    skeleton.setFrozen(false);
    skeleton.setSpeed(1);
    skeleton.setGlow(0);
    skeleton.setPosition(0, 0);
    skeleton.setScale(1);
    skeleton.setRotation(0);
    skeleton.setMirrored(false);
    skeleton.setZOrder(0);
    skeleton.setVisible(true);
    skeleton.setOpacity(255);
    skeleton.setColor(engine::kWhite);
    skeleton.setGrey(false);
}

}  // namespace

SkeletonPtr createPooledAnimation(std::string_view path) {
    auto& alike = g_FightAnimTable[std::string(path)];
    const auto idle = std::ranges::find_if(alike, [](const SkeletonPtr& each) { return !each->parent(); });
    if (idle == alike.end()) return alike.emplace_back(engine::make<engine::Skeleton>(path));
    renew(**idle);
    return *idle;
}

// Skeletons still on the screen don't return to the pool afterwards, nor does countPooledInUse
// count them.
void clearSkeletonPoolAnimation() { g_FightAnimTable.clear(); }

int countPooledInUse() {
    std::ptrdiff_t count = 0;
    for (const auto& [path, alike] : g_FightAnimTable)
        count += std::ranges::count_if(alike, [](const SkeletonPtr& each) { return each->parent(); });
    return static_cast<int>(count);
}
