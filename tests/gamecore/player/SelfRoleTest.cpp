/*
 * Feeds server records to the player object and checks what its handlers then answer about levels,
 * wealth, the clock, saved settings and attached parts. Records arrive through enter or an update
 * method of g_Self, and the events a test asked for with listen gather in heard. Time follows a
 * device clock that the tests push forward, so a change of day needs no waiting. g_GlobalUtil and
 * g_Login are globals, so a test that fills them empties them again at its end.
 */
#include "base/event/qyGameEvent.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/WaitingCircle.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/role/qySetHandler.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr double kHour = 3600;

class SelfRole : public PlayerTest {};

TEST_F(SelfRole, CelebratesLevelsAndVipLevels) {
    enter(R"({"BaseInfo": {"Level": 5, "VipLevel": 1, "RoleName": "刘备", "HeadBorderInfo": [7]}})");
    listen(qyGameEvent::Event_Update_BaseInfo);
    EXPECT_EQ(NET_TIMEOUT, 8);

    // The empty record is dropped without an event, so the single event heard belongs to the
    // second call. That one repeats levels 5 and 1, and equal levels are no reason to celebrate.
    g_Self->updateBaseInfo({});
    g_Self->updateBaseInfo(json(R"({"Level": 5, "VipLevel": 1})"));
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_FALSE(g_Self->isNeedShowLevelUp());
    EXPECT_FALSE(g_Self->isLevelUp());
    EXPECT_EQ(g_Self->getName(), "") << "the record is replaced whole";

    // Both levels rise by one here, and the same update brings NET_TIMEOUT from 8 down to 3. The
    // border list holds just 7, yet 0 is answered with true as well.
    g_Self->updateBaseInfo(json(R"({"Level": 6, "VipLevel": 2, "HeadBorderInfo": [7]})"));
    EXPECT_TRUE(g_Self->isNeedShowLevelUp());
    EXPECT_EQ(vipLevelsTold, 1);
    EXPECT_EQ(NET_TIMEOUT, 3);
    EXPECT_TRUE(g_Self->isHeadBorderLocker(0));
    EXPECT_TRUE(g_Self->isHeadBorderLocker(7));
    EXPECT_FALSE(g_Self->isHeadBorderLocker(8));

    // Two separate flags are at work: clearing the one that asks for the celebration leaves
    // isLevelUp set, and a further update with an unchanged level doesn't clear it either.
    g_Self->setNeedShowLevelUp(false);
    g_Self->updateBaseInfo(json(R"({"Level": 6, "VipLevel": 2})"));
    EXPECT_TRUE(g_Self->isLevelUp()) << "outlasts the celebration";
}

/// What a feature brings that has no member of its own.
struct Well {
    int wishes = 0;
};
// The default differs from that of Well, so a 7 proves that the part was built from its own
// initializer and shares no storage with the other type.
struct Pond {
    int wishes = 7;
};

// part keeps one object per type, made with its defaults when first asked for and found again by
// later calls. Entering anew drops them, so wishes falls from 3 back to 0.
TEST_F(SelfRole, HasThePartsOfFeaturesForAsLongAsThePlayerStays) {
    g_Self->part<Well>().wishes = 3;
    EXPECT_EQ(g_Self->part<Pond>().wishes, 7);
    EXPECT_EQ(g_Self->part<Well>().wishes, 3);
    enter("{}");
    EXPECT_EQ(g_Self->part<Well>().wishes, 0) << "somebody else's";
}

// Stands in for the platform channel and keeps the role strings in the order they were submitted.
struct Channel : qyGlobalUtil {
    void submitRoleData(ESubRoleInfoType, const std::string& role) override { roles.push_back(role); }
    std::vector<std::string> roles;
};

TEST_F(SelfRole, TellsTheChannelOfANewLevel) {
    // The downcast holds because the object was created as a Channel in the same expression. The
    // reference dies with the reset at the end, so the strings must be compared before it.
    auto& channel = static_cast<Channel&>(*(g_GlobalUtil = std::make_unique<Channel>()));
    // An empty name is reported as "default". The legion stored between the two updates turns the
    // tenth field from 1 into 9, and the thirteenth and fourteenth from "1;default" into the
    // player's own id and name.
    g_Self->updateBaseInfo(json(R"({"Level": 2, "PlayerId": 71, "RoleName": ""})"));
    g_GameData.store("LegionInfo", json(R"({"LegionId": 9})"));
    g_Self->updateBaseInfo(json(R"({"Level": 3, "PlayerId": 71, "RoleName": "孙权", "VipLevel": 4})"));

    EXPECT_THAT(channel.roles, ElementsAre("-1;default;default;71;0;0;2;1;1;1;1;1;1;default;1;1;default;",
                                           "-1;default;孙权;71;0;4;3;1;1;9;1;1;71;孙权;1;1;default;"));
    g_GlobalUtil.reset();
}

TEST_F(SelfRole, FollowsTheServersClock) {
    enter(R"({"GameEnvInfo": {"ServTime": 1000000, "TimeZone": 8}})");
    const qyTimeHandler& clock = *g_Self->kTimeHandler;
    device.advance(30);
    // 1000000 from the server plus 30 seconds on the device, less the 2 of the answer, makes
    // 1000028.
    EXPECT_EQ(clock.getServerTime(), 1000028) << "the answer took two seconds";
    EXPECT_EQ(clock.getTimeZoneDelt(), 8 * kHour);

    // utc counts seconds from midnight UTC, while the expected texts follow local time, eight
    // hours ahead. 21 h is therefore 05:00: 19 hours remain of the day, 16 until the arena's
    // refresh at 21:00, and the daily refresh has just begun a full 24 hours. Night runs from
    // 19:00 to 06:00 with both ends included, which is why one second before 11 h and one after 22
    // h are day.
    struct Case {
        double utc;
        const char* day;
        const char* refresh;
        const char* arenaRefresh;
        bool night;
    };
    for (const Case& each : {Case{21 * kHour - 1, "19:00:01", "00:00:01", "16:00:01", true},
                             Case{21 * kHour, "19:00:00", "24:00:00", "16:00:00", true},
                             Case{12 * kHour, "04:00:00", "09:00:00", "01:00:00", true},
                             Case{11 * kHour, "05:00:00", "10:00:00", "02:00:00", true},
                             Case{11 * kHour - 1, "05:00:01", "10:00:01", "02:00:01", false},
                             Case{22 * kHour, "18:00:00", "23:00:00", "15:00:00", true},
                             Case{22 * kHour + 1, "17:59:59", "22:59:59", "14:59:59", false}}) {
        SCOPED_TRACE(each.utc);
        // A whole number of days is added, so the time of day depends on the case alone.
        g_Self->updateGameEnvInfo(
            Value::record({{"ServTime", 20000 * 24 * kHour + each.utc}, {"TimeZone", 8}}));
        EXPECT_EQ(clock.getRefreshLeftTime(), each.refresh);
        EXPECT_EQ(clock.getArenaRefreshLeftTime(), each.arenaRefresh);
        EXPECT_EQ(clock.getDayLeftTime(), each.day);
        EXPECT_EQ(clock.isNight(), each.night);
    }
}

TEST_F(SelfRole, KnowsWhatCanBePaid) {
    enter(R"({"Wealth": {"Diamond": 100, "GoldenKey": 2},
              "BagItemList": [{"TemplateId": 7, "Count": 3}], "HeroFragList": [{"TemplateId": 2001, "Count": 5}]})");
    const qyWealthHandler& wealth = *g_Self->kWealthHandler;
    using enum ECommonAwardType;
    EXPECT_TRUE(wealth.hasEnoughMoney(Diamond, 100));
    EXPECT_FALSE(wealth.hasEnoughMoney(Diamond, 101));
    EXPECT_TRUE(wealth.hasEnoughMoney(GoldenKey, 2));
    // Asking for nothing still fails when the kind has no entry in Wealth. Items fail too, since
    // they are counted in the bag, where canPay looks for them.
    EXPECT_FALSE(wealth.hasEnoughMoney(Exploit, 0)) << "the server doesn't know it";
    EXPECT_FALSE(wealth.hasEnoughMoney(Item, 0));
    // A price is a kind, an id and a count, and every part must be covered. Below, one missing
    // item out of four spoils the whole payment although the diamond is there.
    EXPECT_TRUE(wealth.canPay({{Diamond, 0, 1}, {Item, 7, 3}, {HeroFrag, 2001, 5}}));
    EXPECT_FALSE(wealth.canPay({{Diamond, 0, 1}, {Item, 7, 4}}));
}

TEST_F(SelfRole, RemembersSwitchesAndVisits) {
    enter(R"({"GameEnvInfo": {"ServTime": 1767225600}})");
    qySetHandler& settings = *g_Self->kSetHandler;

    // Nothing has been saved yet, so these are the defaults, and they differ from switch to
    // switch.
    EXPECT_TRUE(settings.getChoukaEffectState() && settings.getDesireEffectState());
    EXPECT_FALSE(settings.getRobberEffectState() || settings.getPrivilegeEffectState());
    EXPECT_TRUE(settings.getChoukaNotifyState() && settings.getXilianNotifyState() &&
                settings.getDecomposeNotifyState());
    EXPECT_TRUE(settings.getDecomposeQuality(EItemQuality::Green));
    EXPECT_FALSE(settings.getDecomposeQuality(EItemQuality::Purple));
    EXPECT_FALSE(settings.getDecomposeQuality(EItemQuality::Pink));
    settings.setChoukaEffectState(false);
    settings.setDecomposeQuality(EItemQuality::Purple, true);
    EXPECT_FALSE(settings.getChoukaEffectState());
    EXPECT_TRUE(settings.getDecomposeQuality(EItemQuality::Purple));

    const auto melting = [](int quality, int stars) {
        return Value::record({{"quality", quality}, {"stars", stars}});
    };
    // Tells whether melting this needs no further question.
    const auto isAgreedTo = [&](const Value& taken) {
        return settings.isAgreedForGood(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, taken);
    };
    settings.setDecomposeNotifyState(false);
    EXPECT_FALSE(isAgreedTo(melting(1, 0))) << "no question has named anything";
    // Agreements aren't added together. Quality 1 with 3 stars lies within the second one (1, 5),
    // but quality 4 with 3 stars has too many stars for (4, 0) and too high a quality for (1, 5).
    settings.agreeForGood(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, melting(4, 0));
    settings.agreeForGood(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, melting(1, 5));
    EXPECT_TRUE(isAgreedTo(melting(4, 0)) && isAgreedTo(melting(1, 3)));
    EXPECT_FALSE(isAgreedTo(melting(4, 3))) << "no question has named both";
    // Switching the question on again outweighs the agreements given before.
    settings.setDecomposeNotifyState(true);
    EXPECT_FALSE(isAgreedTo(melting(1, 0)));

    // The badge is remembered per activity id: seeing 12 leaves 13 due.
    settings.setGmFirstRedType(EGmActivityType::RechargeSum, 12);
    EXPECT_FALSE(settings.getGmFirstRedType(EGmActivityType::RechargeSum, 12));
    EXPECT_TRUE(settings.getGmFirstRedType(EGmActivityType::RechargeSum, 13));
    EXPECT_FALSE(settings.getGmFirstRedType(EGmActivityType::BarDrawGift, 13)) << "has no badge";

    EXPECT_TRUE(settings.getCSFirstRedType(ECSType::Minecross));
    settings.setCSFirstRedType(ECSType::Minecross);
    EXPECT_FALSE(settings.getCSFirstRedType(ECSType::Minecross));
    // A visit counts for its day, so the badge returns after 24 hours.
    device.advance(24 * kHour);
    EXPECT_TRUE(settings.getCSFirstRedType(ECSType::Minecross));
}

TEST_F(SelfRole, KeepsWhatEachAccountHasChosenAndEachOfItsRolesHasSeen) {
    qySetHandler& settings = *g_Self->kSetHandler;
    // Logs in as the given role and asks for five marks. The follow mark is negated so that true
    // means untouched in all five places.
    const auto dueFor = [&](int account, int server) {
        g_Login->accountId = account;
        g_Login->selectServerId = server;
        return std::array{settings.getGmFirstRedType(EGmActivityType::ConsumSum, 3),
                          settings.getCSFirstRedType(ECSType::Crossserver), settings.getBarCountryFirstRed(),
                          !settings.getFacebookFirstFollow(), settings.getKingRoadNotifyState()};
    };
    g_GlobalUtil = std::make_unique<qyGlobalUtil>();
    g_Login = std::make_unique<qyLogin>();
    EXPECT_THAT(dueFor(1, 7), ElementsAre(true, true, true, true, true));
    settings.setGmFirstRedType(EGmActivityType::ConsumSum, 3);
    settings.setCSFirstRedType(ECSType::Crossserver);
    settings.setBarCountryFirstRed();
    settings.setFacebookFirstFollow(true);
    settings.setKingRoadNotifyState(false);

    EXPECT_THAT(dueFor(1, 7), ElementsAre(false, false, false, false, false));
    EXPECT_THAT(dueFor(2, 7), ElementsAre(true, true, true, true, true));
    // Same account, other server: four marks are due again because they belong to the role, while
    // the last was chosen for the account and stays off.
    EXPECT_THAT(dueFor(1, 8), ElementsAre(true, true, true, true, false));
    g_Login.reset();
    g_GlobalUtil.reset();
}

TEST_F(SelfRole, StartsDailyCountsOnANewDay) {
    auto& store = qyGameCore::Instance();
    enter(R"({"GameEnvInfo": {"ServTime": 1767225600}})");
    store.setConfigValue("DiamondTenTime", 3);
    // Still the day of the entry, so the count survives. Only the call made 86400 seconds later
    // sets it to 0. Values are stored from numbers but read back as text.
    g_Self->kSetHandler->refreshEveryDay();
    EXPECT_EQ(store.getConfigValue("DiamondTenTime"), "3");
    device.advance(24 * kHour);
    g_Self->kSetHandler->refreshEveryDay();
    EXPECT_EQ(store.getConfigValue("DiamondTenTime"), "0");
}

}  // namespace
