/*
 * Runs a local server in a temporary folder of its own and lets a test speak to it without a
 * client. `FreshServer` owns the clock, the folder and the server, and wraps the account requests;
 * `LocalServerTest` adds one session on top. A test calls `enter` first, which registers, fetches
 * a ticket and logs in; only then does the session have the account that `role`, `wealth` and
 * `sign` read. What the server sends unasked gathers in `heard`.
 */
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "base/data/Json.h"
#include "base/util/BattleSign.h"
#include "localserver/LocalServer.h"
#include "localserver/ServerTime.h"
#include "localserver/login/SignIn.h"
#include "platform/Uuid.h"
#include "protocol/Frame.h"
#include "protocol/records/BattleInfo.h"
#include "tables/common/qyDataConfig.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/localserver/openTo.h"

/// A fresh local server, and what it takes to sign in to it.
struct FreshServer {
    // The config is global and nothing here resets it, so one made by the first test serves the
    // later ones.
    FreshServer() {
        if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
    }
    ~FreshServer() {
        // The server works in the folder, so it has to go before its files do; left to the
        // member's own destruction, it would go after them.
        server.reset();
        std::filesystem::remove_all(folder);
    }

    Value post(const std::string& path, const platform::Form& form) {
        return askPlatform(*server, path, form);
    }
    Value registerAs(const std::string& name) { return registerAccount(*server, name); }
    // The `::` is needed: without it the name would find this member instead of the free function.
    Value ticketFor(const Value& account) { return ::ticketFor(*server, account); }

    static constexpr EErrorCode kServed{};
    /// Why an answer refuses, or `kServed`.
    static EErrorCode refusal(const Value& answer) { return readAs<EErrorCode>(answer["RetCode"]); }

    // Members are built in this order: the clock is set before the server starts, and the folder's
    // name exists before the server receives it. The uuid keeps tests that run side by side apart.
    ManualServerClock serverClock{kOrdinaryNoon};
    std::string folder = testing::TempDir() + "localserver-" + platform::makeUuid();
    std::unique_ptr<LocalServer> server = std::make_unique<LocalServer>(folder);
};

/// Talks to the game server without a client.
class LocalServerTest : public testing::Test, public FreshServer {
protected:
    Value ask(std::string_view name, const Value& body = Value::record()) {
        // The login itself is asked before the session has an account, when `role()` would
        // dereference null.
        if (session->account) openTo(role(), messageId(name));
        Value answer = server->game().handle(session, name, body);
        if (answer["RetData"].has("BattleInfo")) expectWholeKits(answer["RetData"]["BattleInfo"]);
        return answer;
    }
    /// Signs in all the way into the game and answers the game data record.
    Value enter(const std::string& name = "liubei") {
        const Value ticket = ticketFor(registerAs(name))["Msg"];
        return ask("WS_Login_Game_Req", Value::record({{"AccountId", ticket["AccountId"]},
                                                       {"Ticket", ticket["Ticket"]}}))["RetData"];
    }
    // A reference to the server's own role, so what a test changes here counts in its next
    // request.
    Role& role() { return *server->game().findRole(session->account->UserId); }
    double wealth(ECommonAwardType currency) { return role().game.Wealth[currency]; }
    /// As the client signs the result of a battle.
    void sign(Value& result) {
        result.set("Sign",
                   qyUtil::fightResultReqSign(result, role().game.BaseInfo.PlayerId, session->ticket));
    }
    std::shared_ptr<GameSession> connect() {
        const auto line = std::make_shared<GameSession>();
        line->send = [this](const std::string& text) { heard.push_back(*readFrame(text)); };
        line->close = [this] { ++closed; };
        return line;
    }

    /// Of every battle that a test starts: enemies have learnt whatever their quality opens.
    static void expectWholeKits(const Value& battle) {
        // A level above 0 and an open slot must go together. If a slot opens at quality 5, a hero
        // of quality 4 must have level 0 there and one of quality 5 a level above 0, unless the
        // slot's skill is 0.
        for (const BattleInfo::Wave& wave : readAs<BattleInfo>(battle).EnemyFormation) {
            for (const auto& [base, attributes, skills] : wave.HeroList) {
                for (const auto& [slot, skill, level] : skills) {
                    const int quality = g_HeroTable.getHeroSkillLockLevel(base.TemplateId, slot);
                    EXPECT_EQ(level > 0, skill > 0 && base.Quality >= quality)
                        << base.TemplateId << ", slot " << slot;
                }
            }
        }
    }

    std::vector<Frame> heard;
    int closed = 0;
    std::shared_ptr<GameSession> session = connect();
};
