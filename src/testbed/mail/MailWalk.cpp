/*
 * Takes, reads and deletes mails, and compares the client's gold with the sums they should bring.
 * Only mail_news has its mails written for it, by bringNews; the other walks rely on those the
 * role starts with, so their titles, counts and sums must change along with that data.
 */
#include "localserver/mail/Mailbox.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }

/// A mail of the operators: longer than the screen, and with more awards than it has room for.
void bringNews(Role& role) {
    // Seven awards of 10000 each rather than one of 70000, as it is their number that fills the
    // window.
    sendMail(role, 51, std::vector<Award>(7, {ECommonAwardType::Gold, 0, 10000}));
    std::string news;
    for (int line = 1; line <= 20; ++line)
        news += fmt::format(
            "{}. "
            "[color=0xC03020]虎牢关[/"
            "color]外集结了更多敌军，各位主公请在出征前检查阵容与装备，切勿轻敌。\r\n",
            line);
    // The text goes into the last mail of the list, which must be the one just sent, so nothing
    // may be sent in between.
    kMailbox.of(role).MailList.back().Content = news;
    sendMail(role, 51, {});
    kMailbox.of(role).MailList.back().Title = "Longinus";
    kMailbox.of(role).MailList.back().Content = "Meet us at the gate tonight.";
}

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

    // Taking leaves the mail in the list, with a button that says so. Only deleting lowers the
    // count, to count - 1 here and to count - 2 after the mail without awards.
    player.tapRow("竞技场");
    player.rest(0.5);
    CHECK_EQ(player.read("btnGet"), "已领取");
    picture("taken");
    player.tap("btnDelete");
    CHECK_EQ(player.countRows(), count - 1);

    player.tapRow("资源点");
    player.rest(0.5);
    picture("without-awards");
    player.tap("btnDelete");
    CHECK_EQ(player.countRows(), count - 2);
}

WALK(mail_news, Newcomer, bringNews) {
    player.tap("btnMail");
    player.tapRow("活动礼包");
    player.rest(0.5);
    picture("long");
    player.tap("btnGet");
    CHECK(!player.seesWindow("qyMailDetailWnd"));
    player.tapRow("Longinus");
    player.tap("btnTranslate");
    player.waitForWindow("qyCommonTransWnd");
    player.tap("btnLanguage");
    player.waitForWindow("qyTranSelWnd");
    player.pressBack();
    // These words translate the English mail from bringNews, so the two must be changed together.
    CHECK(player.seesText("今晚城门见。"));
}

WALK(mail_hero, Veteran) {
    visitBuilding(player, EBuildingType::Mail);
    player.tapRow("神将召唤", "icon");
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
    // With nothing left to take, the button for all goes, and so does the city's mail button once
    // the window is closed.
    CHECK(!player.find("btnGetAll"));
    picture("all-taken");
    player.pressBack();
    CHECK(!player.find("btnMail"));
}
