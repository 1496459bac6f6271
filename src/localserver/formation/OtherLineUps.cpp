#include "localserver/Cast.h"
#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"

namespace {

/// Who another player is, and whom they field.
Reply tellLineUp(const Request& request) {
    const GameData* other = findInCast(request.body["PlayerId"].whole());
    if (!other) return EErrorCode::IllegalRequest;
    Value heroes = Value::list();
    for (const auto& [slot, hero] : fighters(*other)) {
        Value fielded = toValue(hero->HeroBaseInfo);
        heroes.push(fielded.set("Index", slot));
    }
    return Value::record({{"PlayerTipsInfo", toValue(playerCard(*other))}, {"HeroList", heroes}});
}

const RegisterServices services{{MSG_ID::WS_Player_Formation_Req, tellLineUp}};

}  // namespace
