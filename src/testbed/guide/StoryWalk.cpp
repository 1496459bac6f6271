/*
 * Follows a new player through the opening story, creates a character and arrives in the city.
 * `hearOut` leads from scene to scene, and the goals have to be named in the order in which the
 * story shows them.
 */
#include "tables/role/RoleEnums.h"
#include "testbed/Walk.h"
#include "testbed/guide/hearOut.h"

WALK(guide_story, Beginner) {
    hearOut(player, "qyGuideVideoWnd");
    player.rest(1);
    picture("demon");
    hearOut(player, "eye");
    player.rest(0.7);
    picture("closing-eyes");
    hearOut(player, "qyGuideLabelWnd");
    player.rest(13);
    picture("captions");
    hearOut(player, "qyRoleCreateWnd");
    player.waitFor("open eyes", [&] { return !player.find("btnTransparent"); });
    picture("open-eyes");
    player.tapEach({"btnFemale", "btnAvator", "btnRandom"});
    player.rest(0.5);
    // The name is random, so it is read before it is confirmed and compared with the saved role at
    // the end.
    const std::string name = player.read("inputName");
    player.tapEach({"btnCreate", "btnYes"});

    hearOut(player, "qyMainWnd");
    CHECK_EQ(game.role().game.BaseInfo.RoleName, name);
    CHECK_EQ(g_GameData.BaseInfo.AvatarId, FEMALE_LORD);
}
