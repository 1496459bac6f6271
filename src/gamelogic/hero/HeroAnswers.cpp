/*
 * Hands the hero list from the server to the player's handler, and drops it while no player is
 * loaded.
 */
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "protocol/hero/Messages.h"

namespace {

void takeHeroes(const Answer& answer) {
    if (g_Self) g_Self->kHeroHandler->updateHeroList(answer.data["HeroList"]);
}

const Acks registered = {
    {MSG_ID::WS_SyncData_HeroList_Ack, {takeHeroes}},
};

}  // namespace
