/*
 * Tells who another player is and whom they field. Three messages share one handler, which takes
 * the heroes from the wave that onLadder gives for the asking player; lineUpOf reads the player's
 * own fighters instead and keeps their slots.
 */
#include "localserver/formation/OtherLineUps.h"

#include "localserver/Services.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/hero/Heroes.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/common/Messages.h"
#include "protocol/mine/Messages.h"

namespace {

Reply tellLineUp(const Request& request) {
    const ToldId playerId = request.body["PlayerId"];
    const Resident player = findResident(request.players, playerId);
    // The lookup can come back without a game, which must be ruled out before the pointer is used
    // below.
    if (!player.game) return EErrorCode::IllegalRequest;
    PlayerLineUp lineUp{.PlayerTipsInfo = readAs<PlayerInfo>(listedPlayer(request.role, playerId))};
    for (const BattleInfo::Hero& hero : onLadder(request.role, *player.game).wave().HeroList)
        lineUp.HeroList.push_back(hero.HeroBaseInfo);
    return toValue(lineUp);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Player_Formation_Req, tellLineUp},
    {MSG_ID::WS_Player_BaseFormation_Req, tellLineUp},
    {MSG_ID::WS_CrossServer_GetPlayerFormation_Req, tellLineUp},
};

}  // namespace

// The caller must make sure that player.game isn't null, as it is used here unchecked.
PlayerLineUp lineUpOf(const Resident& player) {
    PlayerLineUp lineUp{.PlayerTipsInfo = readAs<PlayerInfo>(listedPlayer(player))};
    for (const auto& [slot, hero] : fighters(*player.game))
        lineUp.HeroList.push_back({hero->HeroBaseInfo, slot});
    return lineUp;
}
