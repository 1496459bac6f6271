/*
 * Reaches all stations in order, takes a picture at the five listed ones, and then asks the
 * server's role, not the client, whether the first level is won.
 */
#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Road.h"
#include "testbed/Walk.h"

WALK(road, Icon) {
    constexpr int kFirstLevel = 10001;
    const std::set<std::string_view> withoutOwnWindow = {"registration", "battle-blows", "battle-end",
                                                         "result", "city-again"};
    for (const Station& station : road()) {
        station.reach(player);
        if (withoutOwnWindow.contains(station.name)) picture(station.name);
    }
    CHECK(isLevelWon(game.role(), kFirstLevel, ELevelType::Normal));
}
