#include "localserver/formation/OtherLineUps.h"

#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/common/Messages.h"
#include "protocol/mine/Messages.h"

namespace {

Reply tellLineUp(const Request& request) {
    const Resident player = findResident(request.players, request.body["PlayerId"]);
    return player.game ? Reply(toValue(lineUpOf(player))) : Reply(EErrorCode::IllegalRequest);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Player_Formation_Req, tellLineUp},
    {MSG_ID::WS_Player_BaseFormation_Req, tellLineUp},
    {MSG_ID::WS_CrossServer_GetPlayerFormation_Req, tellLineUp},
};

}  // namespace

PlayerLineUp lineUpOf(const Resident& player) {
    PlayerLineUp lineUp{.PlayerTipsInfo = readAs<PlayerInfo>(listedPlayer(player))};
    for (const auto& [slot, hero] : fighters(*player.game))
        lineUp.HeroList.push_back({hero->HeroBaseInfo, slot});
    return lineUp;
}
