#include "gamelogic/crossserver/contestant.h"

#include "gamebase/ui/qyColor.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "tables/rank/qyOfficeTable.h"

Value ownContestant() {
    Value base = toValue(g_GameData.BaseInfo);
    const auto server = g_Login ? g_Login->getCurServer() : std::nullopt;
    base.set("ServerId", server ? server->ServerId : 0);
    return Value::record(
        {{"PlayerBaseInfo", base},
         {"PlayerAchieveInfo", g_Self->kCrossServerHandler->crossServerSelfDetail["SelfAchieveInfo"]}});
}

bool mayWorshipContest() { return g_GameData["CrossServerBaseInfo"]["Worship"].integer() == 0; }

void showContestant(Node& card, const Value& contestant) {
    showPlayer(card, contestant["PlayerBaseInfo"]);
    showContestOffice(card, contestant["PlayerAchieveInfo"]);
}

void showContestOffice(Node& card, const Value& achieved) {
    if (!achieved.isRecord()) return;
    const int quality = achieved["OfficeQuality"].integer();
    if (auto* badge = card.find<Sprite>("spOffice"))
        badge->setPicture(fmt::format("image/crossserver/crossserver_{}.png", quality));
    if (auto* name = card.find<Label>("lbOffice")) {
        name->setText(g_OfficeTable.getOfficeName(achieved["OfficeId"].integer()));
        name->setColor(qyColor::getItemColor(quality));
    }
}

Value baseInfoWithOffice(const Value& contestant) {
    Value base = contestant["PlayerBaseInfo"];
    const Value& achieved = contestant["PlayerAchieveInfo"];
    for (const char* field : {"OfficeId", "OfficeQuality"}) {
        if (base.isRecord() && achieved.has(field)) base.set(field, achieved[field]);
    }
    return base;
}

std::string winRate(const Value& achieved, double (*round)(double percent)) {
    const double fights = achieved["FightCount"].number(), won = achieved["FightWinCount"].number();
    return fights > 0 ? numberText(round(won / fights * 100)) + "%" : "-";
}
