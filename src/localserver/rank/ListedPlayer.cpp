/*
 * Puts together the entry that lists show for a player: the card, with office and legion added.
 * For a role both come from its notes, while for the cast they are worked out from the game data.
 * Each role also shows its own entry as a page, which is how others can be looked up by id.
 */
#include "localserver/rank/ListedPlayer.h"

#include "localserver/Cast.h"
#include "localserver/Servers.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/rank/Offices.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

Value withOffice(const GameData& player, int officeId, EItemQuality quality) {
    return toValue(playerCard(player)).set("OfficeId", officeId).set("OfficeQuality", quality);
}

const OnShown shown{[](const Role& role, Value& pages) { pages.set(kListedPlayer, listedPlayer(role)); }};

}  // namespace

Value listedPlayer(const Role& role) {
    const OfficeInfo& office = kOffice.of(role);
    return withOffice(role.game, office.OfficeId, office.OfficeQuality)
        .set("LegionName", kLegion.of(role).LegionName);
}

Value listedPlayer(const GameData& other) {
    const int office = officeOf(other);
    const CastLegion* legion = legionOf(other);
    return withOffice(other, office, g_OfficeTable.getQuality(office))
        .set("LegionName", legion ? legion->name : "");
}

Value listedPlayer(const Resident& player) {
    // Without a role the game data must be set, since it is used unchecked.
    return player.role ? listedPlayer(*player.role) : listedPlayer(*player.game);
}

Value listedPlayer(const Role& role, const ToldId& playerId) {
    const GameData* other = findInCast(playerId);
    // Cast of another server are shown as the ladder has them, so this has to come before the
    // plain cast case.
    if (other && serverOf(playerId) != kOwnServer)
        return contestant(onLadder(role, *other), ladderRankOf(role, playerId)).PlayerBaseInfo->told;
    if (other) return listedPlayer(*other);
    if (playerId == role.game.BaseInfo.PlayerId) return listedPlayer(role);
    // Other people are known only by the page they showed; without a server there is nothing to
    // ask.
    return role.server ? role.server->shownBy(playerId, kListedPlayer) : Value();
}
