/*
 * Checks what qyLogin makes of the phone's package, the stored settings and the server lists, and
 * what it remembers from one run to the next. Each test begins with an emptied folder and a new
 * login. restart() stands for closing and opening the game: it replaces the login and g_GlobalUtil
 * but keeps the folder, so what is found afterwards can't come from either of those objects. The
 * saved accounts are a list of their own in a file, which some tests read and write directly.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/login/qyLogin.h"
#include "platform/Files.h"

namespace {

using testing::ElementsAre;

struct Phone : qyGlobalUtil {
    explicit Phone(std::string package) : channel(std::move(package)) {}
    std::string getTargetPlatform() const override { return "android"; }
    std::string getChannelType() const override { return channel; }
    // Three parts divided by bars, the second with blanks around it. The login is expected to take
    // "Pixel" from it as the device, without the blanks, and "13" as the system's version.
    std::string getPhoneIMEI() const override { return "8642| Pixel |13"; }
    std::string channel;
};

class LoginTest : public testing::Test {
protected:
    LoginTest() {
        // Cleared before the test and not after it, so that files left by a run that broke off do
        // no harm.
        std::filesystem::remove_all(folder);
        restart();
    }
    // The game core and g_GlobalUtil are global, so both are taken off this test's folder and
    // phone before the next test.
    ~LoginTest() override {
        qyGameCore::Instance().setWritableFolder("");
        g_GlobalUtil = std::make_unique<qyGlobalUtil>();
    }
    void restart(const std::string& package = "") {
        qyGameCore::Instance().setWritableFolder(folder);
        g_GlobalUtil = std::make_unique<Phone>(package);
        // Made last, because the login has its channel and its stored values as soon as it is
        // constructed; folder and phone must be in place by then.
        login = std::make_unique<qyLogin>();
    }
    static std::vector<std::string> savedNames() {
        std::vector<std::string> names;
        for (const SavedAccount& entry : getLocalAccount()) names.push_back(entry.account);
        return names;
    }

    const std::string folder = testing::TempDir() + "login_test";
    std::unique_ptr<qyLogin> login;
};

TEST_F(LoginTest, ThePackageDecidesHowPlayersSignInAndPay) {
    // A package that isn't known, or an empty one, falls back to qy and Lite_Z1. The three answers
    // are independent: partner_ios signs in and pays by its own name but keeps the type Lite_Z1,
    // while morva_lite_z3 has its own channel and type but pays through morva_lite_z1.
    struct Case {
        std::string package;
        EChannelType channel;
        EPayChannelType pays;
        EPlatformType type;
    };
    for (const Case& c : std::vector<Case>{
             {"", EChannelType::qy, EPayChannelType::morva_lite_z1, EPlatformType::Lite_Z1},
             {"google_play", EChannelType::qy, EPayChannelType::morva_lite_z1, EPlatformType::Lite_Z1},
             {"unheard of", EChannelType::qy, EPayChannelType::morva_lite_z1, EPlatformType::Lite_Z1},
             {"partner_ios", EChannelType::partner_ios, EPayChannelType::partner_ios, EPlatformType::Lite_Z1},
             {"morva_lite_z3", EChannelType::morva_lite_z3, EPayChannelType::morva_lite_z1,
              EPlatformType::Lite_Z3}}) {
        restart(c.package);
        EXPECT_EQ(login->channel, c.channel) << c.package;
        EXPECT_EQ(login->pay_channel, c.pays) << c.package;
        EXPECT_EQ(login->platformType, c.type) << c.package;
    }
}

TEST_F(LoginTest, TheDeviceKeepsItsIdAndTheSignInAcrossRuns) {
    const std::string id = login->device_uuid;
    // The usual written form of a UUID: 32 hexadecimal digits and four hyphens.
    EXPECT_EQ(id.size(), 36U);
    EXPECT_EQ(login->device, "Pixel");
    EXPECT_EQ(login->os_vers, "13");
    EXPECT_FALSE(login->resumeStoredSignIn());

    g_GlobalUtil->setLoginUserData("token-1", "100001", "qy");
    // Differs on purpose from the "qy" given a line earlier, to tell below which of the two is
    // stored.
    login->channel = EChannelType::visitor_android;
    login->saveSdkLocalAccountInfo();
    login->setAgreeLoginRule(true);
    restart();
    EXPECT_EQ(login->device_uuid, id);
    EXPECT_TRUE(login->bAgreeLoginRule);
    EXPECT_TRUE(login->resumeStoredSignIn());
    EXPECT_TRUE(g_GlobalUtil->getLoginState());
    EXPECT_EQ(g_GlobalUtil->getUserToken(), "token-1");
    // After resuming, the name of the login's channel stands here, and not the "qy" that
    // setLoginUserData() was given.
    EXPECT_EQ(g_GlobalUtil->getUserIdEx(), "visitor_android");
    // Without a stored channel there is no resuming, even though the token isn't touched.
    qyGameCore::Instance().setConfigValue(CONFIG_KEY_CHANNEL, "");
    EXPECT_FALSE(login->resumeStoredSignIn());
}

TEST_F(LoginTest, ShowsTheBestNameThatThePlatformKnows) {
    g_GlobalUtil->setLoginUserData("", "100001", "qy");
    // The first of name, phone and mail that isn't empty becomes the username; when all three are
    // empty, it is the user id from the sign-in, here 100001.
    const auto shown = [&](const char* name, const char* phone, const char* mail) {
        login->setBindInfo(Value::record({{"bind_name", name}, {"bind_phone", phone}, {"bind_email", mail}}));
        return login->username;
    };
    EXPECT_EQ(shown("liubei", "138", "a@b"), "liubei");
    EXPECT_EQ(shown("", "138", "a@b"), "138");
    EXPECT_EQ(shown("", "", "a@b"), "a@b");
    EXPECT_EQ(shown("", "", ""), "100001");
    // An empty value must still leave bindInfo set.
    login->setBindInfo(Value());
    EXPECT_TRUE(login->bindInfo);
}

TEST_F(LoginTest, EntersTheChosenServerOrTheNextBest) {
    const auto server = [](int id) {
        return Value::record({{"ServerId", id}, {"WSIP", "10.0.0." + std::to_string(id)}, {"WSPort", 80}});
    };
    // Nothing is known of the area yet, so there is no server to enter and the call has to say so.
    EXPECT_FALSE(login->enterSelectedArea());
    login->selAreaInfo = Value::record({{"DefaultServer", server(3)}});
    EXPECT_TRUE(login->enterSelectedArea());
    EXPECT_EQ(login->curServerInfo->WSIP, "10.0.0.3");
    EXPECT_EQ(login->selectServerId, 3);
    // ServerData goes before DefaultServer: both are there now, and 4 is entered instead of 3.
    login->selAreaInfo.set("ServerData", server(4));
    EXPECT_TRUE(login->enterSelectedArea());
    EXPECT_EQ(login->lastServerId, 4);

    login->areaInfo = Value::record({{"ServerList", Value::list({server(1), server(2)})}, {"DefaultSid", 2}});
    // The server picked by hand comes first, then the last one, then DefaultSid, and an id counts
    // only if it is in the list. With servers 1 and 2, {9, 1} enters 1 because 9 is unknown, and
    // {9, 9} enters the default 2.
    for (const auto& [picked, last, entered] : {std::array{1, 2, 1}, {9, 1, 1}, {9, 9, 2}}) {
        login->selectServerId = picked;
        login->lastServerId = last;
        login->enterPickedServer();
        EXPECT_EQ(login->curServerInfo->ServerId, entered);
        // Entering also overwrites the last server, so 9 doesn't stay behind as an id that leads
        // nowhere.
        EXPECT_EQ(login->lastServerId, entered);
    }
    // With no list left, the server entered before must not remain as the current one.
    login->areaInfo = {};
    login->enterPickedServer();
    EXPECT_FALSE(login->getCurServer());
}

TEST_F(LoginTest, EachAccountComesBackToItsOwnLastServer) {
    // The account has to be set before the server, because setAccountId() replaces the selection
    // with the account's own last server.
    const auto play = [&](int account, int server) {
        login->setAccountId(account);
        login->selectServerId = server;
        login->saveLastServer();
        login->saveLoginAckInfo();
    };
    play(1, 3);
    play(2, 4);
    restart();
    // Account 2 was the last to play, so a restart comes up with its server.
    EXPECT_EQ(login->selectServerId, 4);
    login->setAccountId(1);
    EXPECT_EQ(login->selectServerId, 3);
    login->setAccountId(5);
    EXPECT_EQ(login->selectServerId, 0) << "a newcomer's is the area server's choice";

    login->areaInfo = Value::record({{"ServerList", Value::list({Value::record({{"ServerId", 7}})})}});
    login->selectServerId = 7;
    // Server 3 is still stored for account 1, but a choice entered before the sign-in outweighs
    // it, and setAccountId() leaves it alone.
    login->enterPickedServer();
    login->setAccountId(1);
    EXPECT_EQ(login->selectServerId, 7) << "picked before signing in";
}

/// It knew no name to sign in with, and kept what players had chosen for the whole device.
TEST_F(LoginTest, AnUpdateKeepsWhatTheLastPlayerHadChosen) {
    qyGameCore& device = qyGameCore::Instance();
    // Settings stored under their bare keys, for the whole device. The next start has to carry
    // them over to the keys of account 7, which CONFIG_KEY_ACCOUNTID names.
    for (const auto& [key, value] : {std::pair(CONFIG_KEY_ACCOUNTID, "7"),
                                     {CONFIG_KEY_ACCOUNT, "visitor100001"},
                                     {CONFIG_KEY_USERNAME, "100001"},
                                     {CONFIG_KEY_USERID, "100001"},
                                     {CONFIG_KEY_DECOMPOSE_SET_BLUE, "0"},
                                     {CONFIG_KEY_DECOMPOSE_GEM_NOTIFY, "3"}})
        device.setConfigValue(key, value);
    restart();
    EXPECT_EQ(login->shownName(), "visitor100001") << "by which they come back";
    const auto keptBlue = [&](int account) {
        return device.getConfigValue(keyOf(account, CONFIG_KEY_DECOMPOSE_SET_BLUE));
    };
    EXPECT_EQ(keptBlue(7), "0");
    EXPECT_EQ(device.getConfigValue(keyOf(7, CONFIG_KEY_DECOMPOSE_GEM_NOTIFY)), "3");

    // The second start must not copy the device's "0" over what the account has chosen in the
    // meantime.
    device.setConfigValue(keyOf(7, CONFIG_KEY_DECOMPOSE_SET_BLUE), "1");
    restart();
    EXPECT_EQ(keptBlue(7), "1") << "chosen since";
    // Account 8 is now the one a start finds, so this would show if the old settings were handed
    // to whoever played last.
    login->setAccountId(8);
    login->saveLoginAckInfo();
    restart();
    EXPECT_EQ(keptBlue(8), "") << "who plays next has chosen nothing";
}

TEST_F(LoginTest, OffersTheFiveLatestAccountsWithoutTheirPasswordsInTheClear) {
    // Six names for five places: player1, the oldest, falls out. Saving player3 again adds no
    // second entry but moves it to the front with its new password, which gives 3, 6, 5, 4, 2.
    for (int i = 1; i <= 6; ++i) saveLocalAccount({"player" + std::to_string(i), "secret word", "token"});
    saveLocalAccount({"player3", "new secret", "token"});
    EXPECT_THAT(savedNames(), ElementsAre("player3", "player6", "player5", "player4", "player2"));
    EXPECT_EQ(getLocalAccount()[0].pwd, "new secret");
    const std::string file = qyGameCore::Instance().writablePath("xxxac.txt");
    // Both passwords contain "secret", so one search covers the replaced one as well as the new
    // one.
    EXPECT_EQ(platform::readFile(file)->find("secret"), std::string::npos);
    delLocalAccount("player5");
    // A name that isn't in the list changes nothing.
    delLocalAccount("nobody");
    EXPECT_THAT(savedNames(), ElementsAre("player3", "player6", "player4", "player2"));

    // An entry as it may already lie on a device: the password is read back from its stored form,
    // while a token stored as plain text comes back just as it is.
    platform::writeFile(file, R"([{"account": "veteran", "pwd": "b2xk", "token": "plain"}])");
    EXPECT_EQ(getLocalAccount()[0].pwd, "old");
    EXPECT_EQ(getLocalAccount()[0].token, "plain");
    // A file that can't be read as a list counts as an empty one and isn't an error.
    platform::writeFile(file, "garbage");
    EXPECT_THAT(savedNames(), ElementsAre());
}

TEST_F(LoginTest, RemembersOnlyAccountsWithANameOfTheirOwn) {
    g_GlobalUtil->setLoginUserData("token-1", "100001", "qy");
    // The platform knows neither name, phone nor mail, so only the bare user id is left to show.
    // Such a player is a visitor and isn't added to the saved accounts.
    login->setBindInfo(Value::record());
    login->asked = {"visitor100001", "secret word"};
    login->takeAsked();
    EXPECT_TRUE(login->isVisitor());
    EXPECT_THAT(savedNames(), ElementsAre());
    // With a phone number there is a name to come back by. The account is saved under 138,
    // although visitor100001 was typed in.
    login->setBindInfo(Value::record({{"bind_phone", "138"}}));
    login->saveAccountInfo();
    EXPECT_THAT(savedNames(), ElementsAre("138")) << "the account platform knows no other name";
    EXPECT_FALSE(login->isVisitor());
    restart();
    // The password from the sign-in was kept until the account had a name, and was then saved with
    // it.
    EXPECT_EQ(login->pwd, "secret word");
}

}  // namespace
