/*
 * Picks the tip shown to an idle player. The table lists tips by urgency, each with a text, a link
 * and a test of whether it is due; findMainTip runs the tests from the top and stops at the first
 * that holds. The tests keep no state and ask the player's handlers at each call.
 */
#include "gamelogic/home/MainTips.h"

#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/home/WorldBossHours.h"

namespace {

using enum ERedPointType;

// Lit when one or more of the kinds has a red point; the fold stops at the first. As a template it
// yields a plain function without arguments, which the table needs.
template <ERedPointType... kinds>
bool isLit() {
    return (g_Self->kRedPointHandler->hasRedPoint(kinds) || ...);
}

bool isOpen(EFuncType function) { return !qyFunHelper::isLockNoTip(function); }

template <EFuncType function, ECSType place>
bool isUnvisited() {
    return isOpen(function) && g_Self->kSetHandler->getCSFirstRedType(place);
}

bool isExpeditionWaiting() {
    const qyYuanzhengHandler& expedition = *g_Self->kYuanzhengHandler;
    return isOpen(EFuncType::Bgz) && (expedition.isWaiting() || expedition.getJiFenNotify());
}

// The order is the priority: a shop tip hides a due arena tip. The last row is due whenever its
// feature is open, so it must stay last or it would cover the rows below it.
constexpr MainTip kTips[] = {
    {10807, "shop", isLit<Shop>},
    {10808, "magic", isLit<GodLevelUp, GodStarUp, GodSkillUp>},
    {10809, "tech", isLit<Tech>},
    {10810, "hero", isLit<Hero>},
    {10811, "world_boss", [] { return WorldBossHours::today().isFightOn(); }},
    {10812, "trial", isLit<HeroTrial>},
    {10813, "bgz", isExpeditionWaiting},
    {10814, "legion", isLit<Legion>},
    {10815, "minecross", isUnvisited<EFuncType::MineWar, ECSType::Minecross>},
    {10816, "kuafuzhan", isUnvisited<EFuncType::CrossServer, ECSType::Crossserver>},
    {10817, "arena", isLit<Arena>},
    {10818, "normalLevel", isLit<GameLevel>},
    {10819, "world", isLit<World>},
    {10820, "pata", [] { return isOpen(EFuncType::Pata); }},
};

}  // namespace

// The result points into the static table, so callers may keep it and must not free it.
const MainTip* findMainTip() {
    const auto* found = std::ranges::find_if(kTips, [](const MainTip& tip) { return tip.isDue(); });
    return found == std::end(kTips) ? nullptr : found;
}
