/*
 * Changes a role's name, sex, sign and head, redeems a gift code and switches the music, doing it
 * all through taps as a player would. Results are read back from the client's game data or from
 * the screen. Within role_profile the steps build on one another, since later taps need the window
 * that earlier ones left open.
 */
#include "tables/role/RoleEnums.h"
#include "testbed/Walk.h"

namespace {

const BaseInfo& self() { return g_GameData.BaseInfo; }

}  // namespace

WALK(role_profile, Veteran) {
    player.tap("btnHead");
    player.tap("btnName");
    player.type("edName", "二世");
    player.tap("nameLayer/btnSure");
    CHECK(game.role().game.BaseInfo.RoleName.ends_with("二世"));

    player.tap("btnSex");
    player.tap("btnGirl");
    player.tap("sexLayer/btnSure");
    CHECK_EQ(self().Sex, 0);

    player.tap("btnSign");
    player.type("edSign", "匡扶汉室");
    player.tap("signLayer/btnSure");
    CHECK_EQ(player.read("lbSign"), "匡扶汉室");

    player.tap("btnCode");
    player.type("edCode", "TAOYUAN!");
    const double before = g_GameData.Wealth[ECommonAwardType::Diamond];
    player.tap("codeLayer/btnSure");
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], before + 188);
    player.rest(3);

    player.tapRow(1);
    CHECK_EQ(self().HeadId, MALE_LORD);
    player.tap("tab2");
    player.tapRow(11);
    CHECK_EQ(player.toast(), "激活成功");
    player.rest(3);
    player.tapRow(11);
    // The first tap on this row is checked by its toast alone; the border id is looked at after
    // the second.
    CHECK(self().HeadBorderId > 0);
    picture("border");
}

WALK(role_settings, Newcomer) {
    player.tapEach({"btnHead", "btnDetail", "tkMusic"});
    picture("music-off");
    // Taps the same switch again, so the music doesn't stay off.
    player.tap("tkMusic");
}
