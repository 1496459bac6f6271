/*
 * Turns a contestant into what cards can show: player data for showPlayer, and the office as a
 * badge with its grade and a coloured name. Player data and achievements are each optional, so the
 * functions check for them one by one. The own player is put together here from the game data, the
 * login and the contest's state, and can then be shown like anybody else.
 */
#include "gamelogic/crossserver/contestant.h"

#include "gamebase/ui/qyColor.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

/// Its grade stands on the shield: there are ten of each colour.
void writeGrade(Node& shield, int office) {
    constexpr float kFullWidth = 64;
    auto* grade = shield.find<Label>("lbGrade");
    // Made on the first visit and found by its name later, so that a repeated refresh changes the
    // text instead of stacking labels.
    if (!grade) {
        TextStyle style = textStyle("heading");
        style.color = FONT_COLOR_WHITE;
        grade = addNew<Label>(shield, "", style);
        grade->setName("lbGrade");
        grade->setOutline(2, {32, 20, 12});
        // The lettering follows the shield's size: on a shield 32 wide it is drawn at half scale.
        grade->setScale(shield.contentSize().width / kFullWidth);
        grade->setPosition(shield.contentSize().width / 2, shield.contentSize().height / 2);
    }
    grade->setText(g_OfficeTable.getDisplayNumber(office));
}

}  // namespace

Contestant ownContestant() {
    // Takes the way through a Value so that ServerId can be added before PlayerInfo is read from
    // it. Without a login or a current server it is 0.
    Value base = toValue(g_GameData.BaseInfo);
    const auto server = g_Login ? g_Login->getCurServer() : std::nullopt;
    base.set("ServerId", server ? server->ServerId : 0);
    Contestant own;
    own.PlayerBaseInfo = readAs<PlayerInfo>(base);
    const auto& detail = g_Self->kCrossServerHandler->crossServerSelfDetail;
    // Until the own detail has arrived, the achievements stay empty rather than zero.
    if (detail) own.PlayerAchieveInfo = detail->SelfAchieveInfo;
    return own;
}

bool mayWorshipContest() { return qyCrossServerHandler::base().Worship == 0; }

void showContestant(Node& card, const Contestant& contestant) {
    if (contestant.PlayerBaseInfo) showPlayer(card, contestant.PlayerBaseInfo->told);
    if (contestant.PlayerAchieveInfo) showContestOffice(card, *contestant.PlayerAchieveInfo);
}

// A card may have the badge, the name, both or neither; what it lacks is passed over.
void showContestOffice(Node& card, const ContestAchievements& achieved) {
    if (auto* badge = card.find<Sprite>("spOffice")) {
        badge->setPicture(fmt::format("image/crossserver/crossserver_{}.png", achieved.OfficeQuality));
        writeGrade(*badge, achieved.OfficeId);
    }
    if (auto* name = card.find<Label>("lbOffice")) {
        name->setText(g_OfficeTable.getOfficeName(achieved.OfficeId));
        name->setColor(qyColor::getItemColor(achieved.OfficeQuality));
    }
}

Value baseInfoWithOffice(const Contestant& contestant) {
    if (!contestant.PlayerBaseInfo) return {};
    Value base = contestant.PlayerBaseInfo->told;
    const ContestAchievements achieved = contestant.PlayerAchieveInfo.value_or(ContestAchievements());
    // Zero counts as untold here and must not replace what the base data itself says.
    if (achieved.OfficeId != 0) base.set("OfficeId", achieved.OfficeId);
    if (achieved.OfficeQuality != 0) base.set("OfficeQuality", achieved.OfficeQuality);
    return base;
}

std::string winRate(const ContestAchievements& achieved, double (*round)(double percent)) {
    // Without a fight there is no rate to work out. The caller picks the rounding: 2 fights won of
    // 3 give 66 when rounded down and 67 when rounded up.
    return achieved.FightCount > 0 ? numberText(round(achieved.percentWon())) + "%" : "-";
}
