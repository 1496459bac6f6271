/*
 * Places the people of a war point on the battlefield and moves them. show() resets everybody,
 * then fills the slots in turn with duels, the boss's attackers and those who stand idle; each
 * stage hands on the number of the next free slot, and placed_ keeps later stages from showing
 * someone again. A loop on the ground node then lets idle people wander, and charge() sends the
 * player and an opponent to the middle.
 */
#include "gamelogic/legionwar/field/WarField.h"

#include <ranges>

#include "base/util/qyUtil.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"

namespace {

using Side = qyLegionWarBattleHero::Side;
using qyUtil::random;

constexpr std::string_view kIdle = "idle", kWalk = "move", kRun = "run", kAttack = "phyattack";

/// A force looks to the other half.
Side ahead(bool red) { return red ? Side::Right : Side::Left; }
/// A distance from the middle, on a force's half.
float on(bool red, int distance) { return static_cast<float>(red ? -distance : distance); }

/// Where a force's people stand, so far apart that every name can be read: lines of four, one behind the
/// other.
constexpr int kPlaces = 20;
Vec2 placeOn(bool red, int number) {
    constexpr int kInLine = 4, kAcross = 140, kFromMiddle = 190;  // duels need the middle
    constexpr float kLines[] = {220, 130, 310, 400, 40};          // the lowest lies behind buttons
    const int line = number / kInLine;
    return {on(red, kFromMiddle + kAcross * (number % kInLine) + line % 2 * kAcross / 2), kLines[line]};
}

}  // namespace

WarField::WarField(Node& ground) : ground_(ground), boss_(ground) {
    heroes_.reserve(2 * kSlots);
    for (const bool red : {true, false}) {
        for (int number = 1; number <= kSlots; ++number) {
            // All reds come before all blues; slot() and find() count on this order.
            Hero& hero = heroes_.emplace_back(ground);
            hero.root().setName(fmt::format("{}.{}", red ? "red" : "blue", number));
            hero.root().setPosition(placeOn(red, number - 1));
        }
    }
}

WarField::Hero& WarField::slot(bool red, int number) {
    return heroes_[static_cast<std::size_t>(number - 1 + (red ? 0 : kSlots))];
}

WarField::Hero* WarField::find(const ToldId& playerId, bool red) {
    const auto half = std::views::counted(heroes_.begin() + (red ? 0 : kSlots), kSlots);
    const auto found = std::ranges::find(half, playerId, &Hero::playerId);
    // Id 0 marks an empty slot, so looking for it would find a vacant hero.
    return playerId == 0 || found == half.end() ? nullptr : &*found;
}

const WarField::Player* WarField::playerOf(const ToldId& id) const {
    const auto found = std::ranges::find(players_, id, &Player::PlayerId);
    return found == players_.end() ? nullptr : &*found;
}

// --- who stands where ------------------------------------------------------------------------------------

void WarField::show(const LegionWarPointDetail& point) {
    for (Hero& hero : heroes_) hero.refreshReset();
    boss_.refreshReset();
    placed_.clear();
    players_ = point.PointPlayerList;
    const int afterDuels = showDuels(point.FightingList);
    showIdle(point.BossInfo && point.BossInfo->isHere()
                 ? showBoss(*point.BossInfo, point.BossFightingList, afterDuels)
                 : afterDuels);

    constexpr double kRest = 3;
    // Ends the former loop, which would otherwise run beside the new one, and with it a clash
    // still waited for.
    ground_.stopActions();
    ground_.run(engine::forever(engine::sequence(engine::call([this] { wander(); }), engine::wait(kRest))));
}

int WarField::showDuels(const std::vector<LegionWarPointDetail::Duel>& duels) {
    constexpr int kRows = 5, kRowHeight = 80, kFromMiddle = 60;
    int row = 1;
    for (const auto& [attacker, defender] : duels | std::views::take(kRows)) {
        for (const ToldId& id : {attacker, defender}) {
            const Player* player = playerOf(id);
            // An unknown fighter leaves a gap, but the row stays reserved: two duels return 3
            // whoever was found.
            if (!player) continue;
            const bool red = player->ForceId == kRedForce;
            Hero& hero = slot(red, row);
            hero.refresh(*player, kAttack, ahead(red));
            hero.root().setPosition(on(red, kFromMiddle), static_cast<float>(row * kRowHeight));
            hero.setFighting(true);
            placed_.insert(hero.playerId());
        }
        ++row;
    }
    return row;
}

int WarField::showBoss(const WarBossInfo& boss, const std::vector<ToldId>& fighters, int next) {
    constexpr int kFromMiddle = 450, kHeight = 200, kReach = 120;
    // The boss stands opposite the player's own force: for a red player on the right, at x 450,
    // with the attackers 120 nearer the middle at 330, facing it.
    const bool isOnLeft = g_Self->kLegionWarHandler->base().ApplyForceId != kRedForce;
    boss_.refreshBoss(boss, ahead(isOnLeft));
    boss_.root().setPosition(on(isOnLeft, kFromMiddle), kHeight);

    for (const ToldId& id : fighters) {
        if (next >= kSlots) break;  // the last one is the player's
        const Player* player = playerOf(id);
        if (player && id != g_Self->getPlayerId() && placed_.insert(id).second) {
            // Attackers take red slots whatever their force; showIdle() starts both halves at the
            // number after them, so it does not overwrite them.
            Hero& hero = slot(true, next);
            hero.refresh(*player, kAttack, ahead(!isOnLeft));
            hero.root().setPosition(on(isOnLeft, kFromMiddle - kReach),
                                    static_cast<float>(random(kHeight - 60, kHeight + 60)));
            hero.setFighting(true);
        }
        ++next;
    }
    return next;
}

void WarField::showIdle(int next) {
    int nextRed = next, nextBlue = next;
    const auto add = [&](const Player& player) {
        const bool red = player.ForceId == kRedForce;
        int& free = red ? nextRed : nextBlue;
        if (free <= kSlots && placed_.insert(player.PlayerId).second)
            slot(red, free++).refresh(player, kIdle, ahead(red));
    };
    // First, so that a crowd cannot use up the slots before the player; the loop then skips this
    // id, as placed_ already has it.
    if (const Player* self = playerOf(g_Self->getPlayerId())) add(*self);
    for (const Player& player : players_) add(player);
}

// --- how they move ---------------------------------------------------------------------------------------

void WarField::wander() {
    for (const bool red : {true, false}) wander(slot(red, random(1, kSlots)), red);
}

void WarField::wander(Hero& hero, bool red) {
    constexpr double kWay = 2;
    if (hero.isFighting()) return;
    const Vec2 goal = placeOn(red, random(0, kPlaces - 1));
    // Equal numbers give equal floats, so == is enough. A walk lasts 2 seconds and the next choice
    // comes after 3, so nobody is still on the way to the goal.
    const bool isTaken = std::ranges::any_of(heroes_, [goal](const Hero& other) {
        return other.playerId() != 0 && other.root().position() == goal;
    });
    if (!isTaken) hero.goTo(goal, kWay, kWalk, kIdle, ahead(red));
}

/// Where the names beside those who run lie furthest from all others, which stand over their heads.
float WarField::freeHeight(std::initializer_list<const Hero*> running) const {
    constexpr int kLowest = 100, kHighest = 400, kStep = 20;
    constexpr float kBeside = 50, kOverhead = 140, kNoneNear = 200;
    float best = kHighest, furthest = 0;
    // Takes for each height the distance to the nearest name, capped at 200, and keeps the
    // greatest; on a tie the higher one stays. With one other hero at y 220 the name lies at 360:
    // height 400 is 90 away, height 100 is capped at 200 and wins. With nobody near it stays 400.
    for (int height = kHighest; height >= kLowest; height -= kStep) {
        float distance = kNoneNear;
        for (const Hero& hero : heroes_) {
            if (hero.playerId() == 0 || std::ranges::count(running, &hero)) continue;
            const float name = hero.root().position().y + kOverhead;
            distance = std::min(distance, std::abs(name - kBeside - static_cast<float>(height)));
        }
        if (distance > furthest) furthest = distance, best = static_cast<float>(height);
    }
    return best;
}

bool WarField::charge(const ToldId& opponentId, std::function<void()> clash) {
    constexpr double kWay = 4;
    constexpr int kFromMiddle = 30;
    const ToldId self = g_Self->getPlayerId();
    Hero *left = find(self, true), *right = find(opponentId, false);
    // The sides are swapped only when neither is found; if one fighter is missing, the result is
    // false and clash is not called.
    if (!left && !right) left = find(opponentId, true), right = find(self, false);
    if (!left || !right) return false;
    const float height = freeHeight({left, right});
    for (const bool red : {true, false}) {
        Hero& hero = red ? *left : *right;
        hero.setFighting(true);
        hero.goTo({on(red, kFromMiddle), height}, kWay, kRun, kAttack, ahead(red));
    }
    ground_.run(engine::sequence(engine::wait(kWay), engine::call(std::move(clash))));
    return true;
}

void WarField::onFrame() {
    constexpr float kTop = 720, kRowWeight = 72;
    for (Hero& hero : heroes_) {
        const Vec2 place = hero.root().position();
        // Lower heroes come in front and x decides within a line: at x -190, y 220 gives 35810 and
        // y 130 gives 42290. A step of 2 in y outweighs 140 in x.
        hero.root().setZOrder(static_cast<int>(std::ceil((kTop - place.y) * kRowWeight + place.x)));
    }
}

void WarField::onSecond() {
    for (Hero& hero : heroes_) hero.onSecond();
}
