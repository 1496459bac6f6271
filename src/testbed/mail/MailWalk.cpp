#include "localserver/mail/Mailbox.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }

}  // namespace

WALK(mail_take, Veteran) {
    player.tap("btnMail");
    player.rest(0.5);
    const int count = player.countRows();
    player.tapRow("竞技场");
    player.rest(0.5);
    const double before = gold();
    player.tap("btnGet");
    CHECK_EQ(gold(), before + 80000);
    player.waitForWindow("qyAwardWnd");
    player.pressBack();

    player.tapRow("竞技场");
    player.rest(0.5);
    picture("taken");
    player.tap("btnDelete");
    CHECK_EQ(player.countRows(), count - 1);

    player.tapRow("据点");
    player.rest(0.5);
    picture("without-awards");
    player.tap("btnDelete");
    CHECK_EQ(player.countRows(), count - 2);
}

WALK(mail_hero, Veteran) {
    visitBuilding(player, EBuildingType::Mail);
    player.tapRow("神将召唤");
    player.tap("btnGet");
    player.waitForWindow("qyPubGetHeroWnd");
    player.rest(3);
    picture("hero");
}

WALK(mail_take_all, Newcomer) {
    const double before = gold();
    player.tap("btnMail");
    player.tap("btnGetAll");
    CHECK_EQ(gold(), before + 50000);
    player.waitForWindow("qyAwardWnd");
    player.pressBack();
    CHECK(!player.find("btnGetAll"));
    picture("all-taken");
    player.pressBack();
    CHECK(!player.find("btnMail"));
}
