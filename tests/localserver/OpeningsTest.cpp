/*
 * Checks what a player is offered and told as the level rises or deeds are done. Some tests send
 * requests, others call OnServed::run directly with the role as it was and as it is, and then look
 * at the outdated requests or the notices it leaves in the role. One test holds the table of
 * unlocked features against the requests that are served.
 */
#include "localserver/Deeds.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "protocol/battlepass/Messages.h"
#include "protocol/common/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

/// What a player is told of, level by level.
class OpeningsTest : public LocalServerTest {
protected:
    /// Answers whether the client is to ask for the game anew.
    bool rise(int level) {
        // Built from the document, so it keeps the old level when the role is changed below.
        const Role before(role().document());
        role().game.BaseInfo.Level = level;
        // Emptied so that an earlier rise can't answer for this one.
        role().outdated.clear();
        OnServed::run(before, role(), Value());
        return role().outdated.contains(MSG_ID::WS_SyncData_GameInfo_Req);
    }
};

TEST_F(OpeningsTest, OffersAndEventsBeginWithThePlayersLevel) {
    server->game().start = Start::Beginner;
    const Value login = enter();
    const Value activities = ask("WS_Login_GameComplete_Req")["RetData"];
    EXPECT_FALSE(login["VipInfo"].has("NovicePack"));
    EXPECT_FALSE(login.has("SeasonInfo"));
    EXPECT_FALSE(activities.has("ActivityOp"));
    EXPECT_TRUE(activities["ActivityGm"].has("LoginDailySum"));
    EXPECT_FALSE(activities["ActivityGm"].has("SevenDays"));
    EXPECT_FALSE(ask("WS_ActivityGm_GetData_Req")["RetData"].has("SevenDays"));

    EXPECT_FALSE(rise(4));
    EXPECT_TRUE(rise(8));
    EXPECT_TRUE(ask("WS_ActivityGm_GetData_Req")["RetData"].has("SevenDays"));
    EXPECT_FALSE(ask("WS_ActivityGm_GetData_Req")["RetData"].has("RobTreasure"));
    EXPECT_TRUE(rise(90));
    const Value all = ask("WS_Login_GameComplete_Req")["RetData"];
    EXPECT_TRUE(all["ActivityGm"].has("RobTreasure") && all.has("ActivityOp"));
}

TEST_F(OpeningsTest, WhatClientsKeepClosedIsServedOnceItOpens) {
    std::set<EFuncType> opened = {// Levels have rules of their own.
                                  EFuncType::EliteLevel, EFuncType::NightmareLevel,
                                  // Nobody asks for these.
                                  EFuncType{29}, EFuncType{32}, EFuncType{33}, EFuncType{51}};
    // Checked in one direction only: each feature of the table must be in the set, but a request
    // may name a feature that the table lacks.
    for (const auto& [request, service] : servedRequests()) opened.insert(service.opening->feature);
    for (const qyFunctionUnlockRecord& feature : g_FunctionUnlockTable.records())
        EXPECT_TRUE(opened.contains(feature.id)) << static_cast<int>(feature.id);
}

TEST_F(OpeningsTest, ANewStepOfTheBattlePassIsToldAtOnce) {
    enter();
    const auto tells = [this](int draws) {
        const Role before(role().document());
        reportDeed(role(), Deed::DrawInTavern, draws);
        // Drops what the deed itself may have told, so that only notices from OnServed::run count.
        role().notices.clear();
        OnServed::run(before, role(), Value());
        return std::ranges::any_of(role().notices, [](const auto& notice) {
            return notice.first == MSG_ID::WS_ActivityZhanLing_GetData_Ack;
        });
    };
    // Twenty draws reach a new step; one more doesn't, so nothing is told.
    EXPECT_TRUE(tells(20));
    EXPECT_FALSE(tells(1));
}

}  // namespace
