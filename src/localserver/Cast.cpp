#include "localserver/Cast.h"

#include "base/data/Json.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "tables/formation/FormationSlots.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

constexpr int kLevelsAQuality = 8;
constexpr int kLevelsAStar = 20;

void giveGod(GameData& game) {
    const auto& gods = g_GodBaseTable.records();
    game.GodInfo.Level = std::max(game.BaseInfo.Level / 2, 1);
    game.GodInfo.Star = 1 + game.BaseInfo.Level / kLevelsAStar;
    placeGod(game.GodInfo, gods[static_cast<std::size_t>(game.BaseInfo.PlayerId) % gods.size()].id);
    recountGods(game.GodInfo);
}

GameData otherPlayer(const Value& row) {
    GameData game;
    game.BaseInfo = readAs<BaseInfo>(row);
    const auto heroes = readAs<std::vector<int>>(row["Heroes"]);
    const int level = game.BaseInfo.Level;
    for (const int id : heroes)
        game.HeroList.put(grownHero(id, level, level / kLevelsAQuality, level / kLevelsAStar));
    lineUp(game, FormationSlots[static_cast<std::size_t>(game.BaseInfo.PlayerId) % FormationSlots.size()],
           heroes);
    giveGod(game);
    if (!heroes.empty()) game.BaseInfo.HeadId = game.BaseInfo.AvatarId = heroes.front();
    return game;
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
    std::vector<const GameData*> near;
    for (const GameData& other : cast()) near.push_back(&other);
    std::ranges::stable_sort(near, {},
                             [&](const GameData* other) { return std::abs(other->BaseInfo.Level - level); });
    near.resize(std::min(count, near.size()));
    return near;
}

BattleInfo::Player playerCard(const GameData& game) {
    auto card = readAs<BattleInfo::Player>(toValue(game.BaseInfo));
    card.FV = game.Formation.FV;
    return card;
}
