/*
 * Posts account requests to a local server and checks the status, data or message that come back,
 * where a status of 0 means success. A typical path runs from registering or entering as a visitor
 * to a user id and token, which later requests must present, and from there to a ticket for the
 * game. Requests within a test build on each other: binding, password changes and logins alter the
 * stored account, so their order matters. The tests share the server and folder of the fixture,
 * and one test replaces the server to see what survives in that folder.
 */
#include "base/util/ClientSettings.h"
#include "platform/Files.h"
#include "protocol/SignedForm.h"
#include "tests/localserver/ServerFixture.h"

namespace {

// JSON carries a refusal as a plain integer, so the enum must be cast before the two can be
// compared.
int code(EErrorCode reason) { return static_cast<int>(reason); }

using AccountsTest = LocalServerTest;

TEST_F(AccountsTest, SignsInWhoeverKnowsThePassword) {
    EXPECT_EQ(registerAs("liubei")["status"].integer(), 0);
    EXPECT_EQ(registerAs("liubei")["status"].integer(), code(EErrorCode::SDKAccountExists));
    // An empty name gets the same answer as a taken one, so it never becomes an account.
    EXPECT_EQ(registerAs("")["status"].integer(), code(EErrorCode::SDKAccountExists));

    // The trailing space is the whole difference from the right password, so this fails if the
    // server trims what was typed.
    const Value wrong = post("/user/login", {{"account", "liubei"}, {"password", "taoyuan "}});
    EXPECT_EQ(wrong["status"].integer(), code(EErrorCode::WrongPassword));
    EXPECT_NE(wrong["message"].text(), "");
    const Value right = post("/user/login", {{"account", "liubei"}, {"password", "taoyuan"}});
    EXPECT_EQ(right["status"].integer(), 0);
    EXPECT_EQ(right["data"]["bind_name"].text(), "liubei");
}

TEST_F(AccountsTest, LetsVisitorsInQuickly) {
    const Value visitor = post("/user/fast_reg1", {})["data"];
    // The same form serves three times: it names the visitor, repeats that request, and finally
    // signs in with the name and password it set.
    const platform::Form named = {{"userid", visitor["userid"].text()},
                                  {"account", visitor["fast_name"].text()},
                                  {"token", visitor["token"].text()},
                                  {"password", "quick"}};
    // Knows the user id but sends no token, which must not be enough to set a name and password,
    // whatever state the account is in.
    const auto steals = [&](const Value& userId) {
        return post("/user/fast_reg2",
                    {{"userid", userId.text()}, {"account", "thief"}, {"password", "another"}})["status"]
            .integer();
    };
    EXPECT_EQ(steals(visitor["userid"]), code(EErrorCode::SDKTokenError))
        << "before the guest has a password";
    EXPECT_NE(post("/user/fast_reg2", named)["data"]["token"].text(), "");
    EXPECT_EQ(post("/user/fast_reg2", named)["status"].integer(), 0) << "the first answer may have been lost";
    EXPECT_EQ(steals(visitor["userid"]), code(EErrorCode::SDKTokenError))
        << "nobody may take over an account by naming it again";
    // This guest comes from another entrance, which delivers the id as AccountId, and has never
    // been given a password. The missing token must count here too.
    const Value guest = (*readJson(server->http("/api_lite/visitor_init", {{"Device", "1"}}, "")))["Msg"];
    EXPECT_EQ(steals(guest["AccountId"]), code(EErrorCode::SDKTokenError)) << "who plays without a password";
    EXPECT_EQ(post("/user/login", named)["status"].integer(), 0);
}

TEST_F(AccountsTest, RemembersAccountsAndKeepsNoSecretInTheClear) {
    const Value first = registerAs("liubei")["data"];
    const std::string ticket = ticketFor(registerAs("guanyu"))["Msg"]["Ticket"].text();
    // The new server gets the same folder, so whatever it still knows about the accounts was
    // stored there by the first one.
    server = std::make_unique<LocalServer>(folder);

    // The token was issued before the restart and must still be accepted, although the search
    // below shows that the file does not contain it as text.
    const platform::Form again = {{"userid", first["userid"].text()}, {"token", first["token"].text()}};
    EXPECT_EQ(post("/auth1/refresh_token", again)["status"].integer(), 0);
    EXPECT_EQ(
        post("/auth1/refresh_token", {{"userid", first["userid"].text()}, {"token", "guessed"}})["status"]
            .integer(),
        code(EErrorCode::SDKTokenError));

    // The server has to be gone before the file is read, so that its shutdown is finished and the
    // file no longer changes.
    server.reset();
    const std::string file = *platform::readFile(folder + "/saves.sqlite");
    // Finding the account name proves that the search can see stored text. Without it, an empty or
    // unreadable file would let the checks for secrets pass.
    ASSERT_NE(file.find("liubei"), std::string::npos);
    for (const std::string& secret : {std::string("taoyuan"), first["token"].text(), ticket}) {
        EXPECT_EQ(file.find(secret), std::string::npos) << secret;
    }
}

TEST_F(AccountsTest, ChangesAnAccountForNobodyButItsOwner) {
    const Value owner = registerAs("liubei")["data"];
    // Hides the function of the same name inside this test, which is why the checks below compare
    // enum values instead of integers.
    const std::string code = clientSetting("localSmsCode");
    const auto tries = [&](const char* path, platform::Form form) {
        // merge adds just the keys that the form lacks, so a field given by the caller wins over
        // these defaults. With {"token", "guessed"} everything but the token is right, and the
        // refusal can be traced to that one field.
        form.merge(platform::Form{{"userid", owner["userid"].text()},
                                  {"token", owner["token"].text()},
                                  {"account", "138"},
                                  {"account_type", "2"},
                                  {"check_code", code},
                                  {"password", "stolen"},
                                  {"old_pass", "taoyuan"},
                                  {"new_pass", "stolen"}});
        return static_cast<EErrorCode>(post(path, form)["status"].integer());
    };
    using enum EErrorCode;
    for (const char* path : {"/user/account_bind", "/user/visitor_bind", "/user/edit_pass"})
        EXPECT_EQ(tries(path, {{"token", "guessed"}}), SDKTokenError) << path;
    for (const char* path : {"/user/account_bind", "/user/register", "/user/reset_pass"})
        EXPECT_EQ(tries(path, {{"check_code", "0"}}), WrongSmsCode) << path;
    EXPECT_EQ(tries("/user/visitor_bind", {}), IllegalRequest) << "no visitor";
    // Must run before the successful binding below, while no phone belongs to the account yet.
    EXPECT_EQ(tries("/user/reset_pass", {{"account", "liubei"}}), PhoneNotBound);
    // Binding from an unfamiliar device works with the right token and code, but it does not make
    // that device known: the reset on the next line is refused for the same device.
    EXPECT_EQ(tries("/user/account_bind", {{"device_uuid", "a stranger's"}}), EErrorCode{});
    EXPECT_EQ(tries("/user/reset_pass", {{"device_uuid", "a stranger's"}}), UnknownDevice)
        << "everybody knows the code";
    // The owner's user id and token travel along as defaults, yet they do not make up for an empty
    // account name.
    EXPECT_EQ(tries("/user/login", {{"account", ""}, {"password", "taoyuan"}}), WrongPassword);
    // Signing in with the password is what makes the device "own" known. The reset after it
    // depends on this login.
    const platform::Form atHome = {{"account", "liubei"}, {"password", "taoyuan"}, {"device_uuid", "own"}};
    EXPECT_EQ(tries("/user/login", atHome), EErrorCode{});
    EXPECT_EQ(tries("/user/reset_pass", {{"device_uuid", "own"}, {"password", "new"}}), EErrorCode{});
    // The account defaults to "138" here, so this also shows that the bound phone works as a login
    // name.
    EXPECT_EQ(tries("/user/login", {{"password", "new"}}), EErrorCode{});
}

TEST_F(AccountsTest, AgreesToWhoAsksForTheSameAgainSinceTheFirstAnswerMayBeLost) {
    const Value visitor = post("/user/fast_reg1", {})["data"];
    const platform::Form own = {{"userid", visitor["userid"].text()}, {"token", visitor["token"].text()}};
    const auto ask = [&](const char* path, platform::Form form) {
        // insert leaves existing keys alone, so a caller could still replace the visitor's id or
        // token.
        form.insert(own.begin(), own.end());
        return static_cast<EErrorCode>(post(path, form)["status"].integer());
    };
    // Sends one form twice and expects success both times, then changes a single field and expects
    // the refusal. The third request shows that a repeat is recognised by its content and not
    // waved through because the step was done before.
    const auto asksTwice = [&](const char* path, const platform::Form& form, const char* field,
                               EErrorCode refusal) {
        EXPECT_EQ(ask(path, form), EErrorCode{}) << path;
        EXPECT_EQ(ask(path, form), EErrorCode{}) << path << " again";
        platform::Form other = form;
        other[field] = "guessed";
        EXPECT_EQ(ask(path, other), refusal) << path << " with another " << field;
    };
    using enum EErrorCode;
    // Takes the name "guessed", so that binding the account to it below collides with an existing
    // one. For the password fields the same word is merely a different value.
    registerAs("guessed");
    // The three steps build on each other: this one sets the password that edit_pass later names
    // as the old one.
    asksTwice("/user/visitor_bind", {{"account", "liubei"}, {"password", "taoyuan"}}, "password",
              IllegalRequest);
    asksTwice("/user/account_bind", {{"account", "138"}, {"check_code", clientSetting("localSmsCode")}},
              "account", SDKAccountExists);
    // On the repeat the old password is already out of date, but the new one matches what is
    // stored, so the server agrees. With another new password, nothing excuses the outdated one.
    asksTwice("/user/edit_pass", {{"old_pass", "taoyuan"}, {"new_pass", "jingzhou"}}, "new_pass",
              WrongPassword);
    EXPECT_EQ(ask("/user/login", {{"account", "liubei"}, {"password", "taoyuan"}}), WrongPassword);
    EXPECT_EQ(ask("/user/login", {{"account", "liubei"}, {"password", "jingzhou"}}), EErrorCode{});
}

TEST_F(AccountsTest, RefusesUnsignedFormsAndUnknownOperations) {
    EXPECT_EQ(
        (*readJson(server->http("/user/login", {}, "account=liubei&password=taoyuan")))["status"].integer(),
        code(EErrorCode::IllegalRequest));
    EXPECT_EQ(post("/user/delete", {})["status"].integer(), code(EErrorCode::NotOffered));

    // Reports are signed with a salt of their own and with plain values. The space in "a b" makes
    // the value one that would change if it were encoded before signing.
    const std::string report =
        signForm({{"device", "a b"}}, clientSetting("reportSalt"), SignedValues::Plain);
    EXPECT_EQ((*readJson(server->http("/report_lite/client_report", {}, report)))["status"].integer(), 0);
}

TEST_F(AccountsTest, TellsWhereTheGameServerIs) {
    server->setGamePort(4711);
    const auto area = [&](const char* request) {
        return *readJson(server->http("/api_lite/", {{"data", request}}, ""));
    };
    const Value chosen = area(R"({"Header": {"MsgID": "AS_ServerSelect_Req"}, "Msg": {"ServerId": -1}})");
    EXPECT_EQ(chosen["Header"]["MsgID"].text(), "AS_ServerSelect_Ack");
    EXPECT_EQ(chosen["Msg"]["ServerData"]["WSPort"].integer(), 4711);
    EXPECT_EQ(area("nonsense")["Header"]["MsgID"].text(), "AS_ErrorCode_Ack");
}

TEST_F(AccountsTest, GivesTicketsForTokensOnly) {
    Value signedIn = registerAs("liubei");
    EXPECT_EQ(ticketFor(signedIn)["Header"]["MsgID"].text(), "LS_Login_Ack");
    // Everything else in the answer stays as the server gave it, so the refusal can come from
    // nothing but the emptied token.
    signedIn.member("data").set("token", "");
    EXPECT_EQ(ticketFor(signedIn)["Header"]["MsgID"].text(), "LS_ErrorCode_Ack");
    EXPECT_EQ((*readJson(server->http("/api_lite/login", {}, "")))["Header"]["MsgID"].text(),
              "LS_ErrorCode_Ack");
}

}  // namespace
