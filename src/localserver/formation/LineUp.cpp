#include <set>

#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"

namespace {

constexpr int kMostFighters = 5;

/// Every hero stands there once and belongs to the player.
bool isLineUp(const GameData& game, const std::vector<int>& layout) {
    std::set<int> placed;
    return layout.size() == kLineUpSlots && std::ranges::all_of(layout, [&](int hero) {
               return hero == 0 || (game.HeroList.find(hero) && placed.insert(hero).second);
           });
}

Reply current(const Request& request) {
    return Value::record({{"Formation", toValue(request.role.game.Formation)},
                          {"GodInfo", toValue(request.role.game.GodInfo)}});
}

Reply save(const Request& request) {
    GameData& game = request.role.game;
    const auto saved = readAs<FormationInfo>(request.body);
    const int god = request.body["GodId"].integer();
    if (!isLineUp(game, saved.Layout)) return EErrorCode::NotOwned;
    if (god != 0 && std::ranges::find(game.GodInfo.GodList, god) == game.GodInfo.GodList.end())
        return EErrorCode::NotOwned;
    game.Formation.TechId = saved.TechId;
    game.Formation.Layout = saved.Layout;
    game.GodInfo.GodId = god;
    if (fighters(game).size() > kMostFighters) return EErrorCode::IllegalRequest;
    recountLineUp(game);
    return current(request);
}

const RegisterServices services{
    {MSG_ID::WS_Formation_Save_Req, save},
    {MSG_ID::WS_SyncData_Formation_Req, current},
};

}  // namespace
