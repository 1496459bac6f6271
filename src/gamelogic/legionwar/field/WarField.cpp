#include "gamelogic/legionwar/field/WarField.h"

#include <ranges>

#include "base/util/qyUtil.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/legionwar/LegionWarEnums.h"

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
    constexpr int kInLine = 4, kAcross = 150, kFromMiddle = 110;
    constexpr float kLines[] = {220, 130, 310, 400, 40};  // the lowest lies behind buttons
    const int line = number / kInLine;
    return {on(red, kFromMiddle + kAcross * (number % kInLine) + line % 2 * kAcross / 2), kLines[line]};
}

}  // namespace

WarField::WarField(Node& ground) : ground_(ground), boss_(ground) {
    heroes_.reserve(2 * kSlots);
    for (const bool red : {true, false}) {
        for (int number = 1; number <= kSlots; ++number) {
            Hero& hero = heroes_.emplace_back(ground);
            hero.root().setName(fmt::format("{}.{}", red ? "red" : "blue", number));
            hero.root().setPosition(placeOn(red, number - 1));
        }
    }
}

WarField::Hero& WarField::slot(bool red, int number) {
    return heroes_[static_cast<std::size_t>(number - 1 + (red ? 0 : kSlots))];
}

WarField::Hero* WarField::find(std::int64_t playerId, bool red) {
    const auto half = std::views::counted(heroes_.begin() + (red ? 0 : kSlots), kSlots);
    const auto found = std::ranges::find(half, playerId, &Hero::playerId);
    return playerId == 0 || found == half.end() ? nullptr : &*found;
}

const Value* WarField::playerOf(const Value& id) const {
    for (const Value& player : players_.items())
        if (player["PlayerId"] == id) return &player;
    return nullptr;
}

bool WarField::isRed(const Value& player) {
    return player["ForceId"].integer() == qyLegionWarHandler::redForceId;
}

// --- who stands where ------------------------------------------------------------------------------------

void WarField::show(const Value& pointDetail) {
    for (Hero& hero : heroes_) hero.refreshReset();
    boss_.refreshReset();
    placed_.clear();
    players_ = pointDetail["PointPlayerList"];
    const int afterDuels = showDuels(pointDetail["FightingList"]);
    showIdle(showBoss(pointDetail["BossInfo"], pointDetail["BossFightingList"], afterDuels));

    constexpr double kRest = 3;
    ground_.stopActions();
    ground_.run(engine::forever(engine::sequence(engine::call([this] { wander(); }), engine::wait(kRest))));
}

int WarField::showDuels(const Value& duels) {
    constexpr int kRows = 5, kRowHeight = 80, kFromMiddle = 60;
    int row = 1;
    for (const Value& duel : duels.items() | std::views::take(kRows)) {
        for (const char* role : {"AttackId", "DefendId"}) {
            const Value* player = playerOf(duel[role]);
            if (!player) continue;
            const bool red = isRed(*player);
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

int WarField::showBoss(const Value& boss, const Value& fighters, int next) {
    constexpr int kFromMiddle = 450, kHeight = 200, kReach = 120;
    if (readAs<ELegionWarBossState>(boss["BossState"]) != ELegionWarBossState::Coming) return next;
    const int ownForce = g_GameData["LegionWarBaseInfo"]["ApplyForceId"].integer();
    const bool isOnLeft = ownForce != qyLegionWarHandler::redForceId;
    boss_.refreshBoss(boss, ahead(isOnLeft));
    boss_.root().setPosition(on(isOnLeft, kFromMiddle), kHeight);

    for (const Value& id : fighters.items()) {
        if (next >= kSlots) break;  // the last one is the player's
        const Value* player = playerOf(id);
        if (player && id.whole() != g_Self->getPlayerId() && placed_.insert(id.whole()).second) {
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
    const auto add = [&](const Value& player) {
        const bool red = isRed(player);
        int& free = red ? nextRed : nextBlue;
        if (free <= kSlots && placed_.insert(player["PlayerId"].whole()).second)
            slot(red, free++).refresh(player, kIdle, ahead(red));
    };
    if (const Value* self = playerOf(Value(g_Self->getPlayerId()))) add(*self);
    for (const Value& player : players_.items()) add(player);
}

// --- how they move ---------------------------------------------------------------------------------------

void WarField::wander() {
    for (const bool red : {true, false}) wander(slot(red, random(1, kSlots)), red);
}

void WarField::wander(Hero& hero, bool red) {
    constexpr double kWay = 2;
    if (hero.isFighting()) return;
    const Vec2 goal = placeOn(red, random(0, kPlaces - 1));
    const bool isTaken = std::ranges::any_of(heroes_, [goal](const Hero& other) {
        return other.playerId() != 0 && other.root().position() == goal;
    });
    if (!isTaken) hero.goTo(goal, kWay, kWalk, kIdle, ahead(red));
}

bool WarField::charge(std::int64_t opponentId, std::function<void()> clash) {
    constexpr double kWay = 4;
    constexpr int kFromMiddle = 30;
    const std::int64_t self = g_Self->getPlayerId();
    Hero *left = find(self, true), *right = find(opponentId, false);
    if (!left && !right) left = find(opponentId, true), right = find(self, false);
    if (!left || !right) return false;
    const auto height = static_cast<float>(random(250, 400));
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
        hero.root().setZOrder(static_cast<int>(std::ceil((kTop - place.y) * kRowWeight + place.x)));
    }
}

void WarField::onSecond() {
    for (Hero& hero : heroes_) hero.onSecond();
}
