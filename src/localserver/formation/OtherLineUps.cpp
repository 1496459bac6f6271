#include "localserver/formation/OtherLineUps.h"

#include "localserver/Cast.h"
#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "localserver/rank/ListedPlayer.h"

namespace {

Reply tellLineUp(const Request& request) {
    const GameData* other = findInCast(request.body["PlayerId"].whole());
    if (!other) return EErrorCode::IllegalRequest;
    return lineUpOf(*other);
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
