#include "localserver/formation/OtherLineUps.h"

#include "localserver/Cast.h"
#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "localserver/rank/ListedPlayer.h"

namespace {

Reply tellLineUp(const Request& request) {
    const std::int64_t playerId = request.body["PlayerId"].whole();
    if (const GameData* other = findInCast(playerId)) return lineUpOf(*other);
    const Role* person = request.players.find(playerId);
    if (!person) return EErrorCode::IllegalRequest;
    return lineUpOf(person->game).set("PlayerTipsInfo", listedPlayer(*person));
}

const RegisterServices services{
    {MSG_ID::WS_Player_Formation_Req, tellLineUp},
    {MSG_ID::WS_Player_BaseFormation_Req, tellLineUp},
    {MSG_ID::WS_CrossServer_GetPlayerFormation_Req, tellLineUp},
};

}  // namespace

Value lineUpOf(const GameData& other) {
    Value heroes = Value::list();
    for (const auto& [slot, hero] : fighters(other)) {
        Value fielded = toValue(hero->HeroBaseInfo);
        heroes.push(fielded.set("Index", slot));
    }
    return Value::record({{"PlayerTipsInfo", listedPlayer(other)}, {"HeroList", heroes}});
}
