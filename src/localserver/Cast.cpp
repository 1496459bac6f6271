#include "localserver/Cast.h"

#include <cmath>

#include "base/data/Json.h"
#include "localserver/bag/Equipment.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/formation/FormationSlots.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

constexpr int kLevelsAStar = 20, kLevelsAHeroStar = 12;

void giveGod(GameData& game) {
    const auto& gods = g_GodBaseTable.records();
    game.GodInfo.Level = std::max(game.BaseInfo.Level / 2, 1);
    game.GodInfo.Star = 1 + game.BaseInfo.Level / kLevelsAStar;
    placeGod(game.GodInfo, gods[static_cast<std::size_t>(game.BaseInfo.PlayerId) % gods.size()].id);
    recountGods(game.GodInfo);
}

/// As a player of the level has raised their fighters. Who has paid is a little ahead.
HeroEntry raised(Role& role, int id) {
    const int level = role.level(), ahead = role.game.BaseInfo.VipLevel;
    HeroEntry hero =
        grownHero(id, level, (qualityAt(id, level) - 1) * (80 + ahead) / 100, level / kLevelsAHeroStar);
    for (HeroEntry::Skill& skill : hero.SkillList) {
        if (skill.Level > 0) skill.Level = std::max(level / 2, 1);
    }
    // One piece after the other comes with the levels, and better ones.
    constexpr int kLevelsAPiece = 10;
    const std::size_t pieces = std::min<std::size_t>(1 + level / kLevelsAPiece, kEquipSlots.size());
    const double choice = std::min((level + ahead) / 120.0, 1.0);
    for (const EEquipType slot : std::span(kEquipSlots).first(pieces)) dress(role, hero, slot, choice, level);
    return hero;
}

GameData otherPlayer(const Value& row) {
    Role role;
    GameData& game = role.game;
    game.BaseInfo = readAs<BaseInfo>(row);
    const auto heroes = readAs<std::vector<int>>(row["Heroes"]);
    for (const int id : heroes) game.HeroList.put(raised(role, id));
    giveGod(game);
    recountHeroes(role);
    lineUp(game, FormationSlots[static_cast<std::size_t>(game.BaseInfo.PlayerId) % FormationSlots.size()],
           heroes);
    if (!heroes.empty()) game.BaseInfo.HeadId = game.BaseInfo.AvatarId = heroes.front();
    return std::move(role.game);
}

std::vector<GameData> readCast() {
    const std::string path = "config/localserver/cast.json";
    const Value rows = readJson(platform::readFile(path).value_or("")).value_or(Value());
    if (rows.empty()) platform::logError("{} is missing or no JSON", path);
    std::vector<GameData> players;
    for (const Value& row : rows.items()) players.push_back(otherPlayer(row));
    std::ranges::stable_sort(players, std::greater(), [](const GameData& game) { return game.Formation.FV; });
    return players;
}

std::vector<const GameData*> nearest(std::size_t count, const auto& distance) {
    std::vector<const GameData*> near;
    for (const GameData& other : cast()) near.push_back(&other);
    std::ranges::stable_sort(near, {}, distance);
    near.resize(std::min(count, near.size()));
    return near;
}

}  // namespace

const std::vector<GameData>& cast() {
    static const std::vector<GameData> players = readCast();
    return players;
}

const GameData* findInCast(std::int64_t playerId) {
    for (const GameData& other : cast()) {
        if (other.BaseInfo.PlayerId == playerId) return &other;
    }
    return nullptr;
}

std::vector<const GameData*> castNear(int level, std::size_t count) {
    return nearest(count, [&](const GameData* other) { return std::abs(other->BaseInfo.Level - level); });
}

std::vector<const GameData*> castLike(const GameData& player, std::size_t count) {
    const double strength = std::max(player.Formation.FV, 1.0);
    return nearest(count, [&](const GameData* other) {
        return std::abs(std::log(std::max(other->Formation.FV, 1.0) / strength));
    });
}

BattleInfo::Player playerCard(const GameData& game) {
    auto card = readAs<BattleInfo::Player>(toValue(game.BaseInfo));
    card.FV = game.Formation.FV;
    return card;
}
