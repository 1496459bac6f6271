/*
 * Joins server, role and legion data into one text and hands it to g_GlobalUtil; without that
 * object nothing is reported. The values carry no names, so their order alone tells them apart.
 */
#include "gamecore/player/role/RoleReport.h"

#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/told.h"
#include "protocol/records/LegionInfo.h"

namespace {

// These two fill places for which there is no value, so that a field is not simply left out.
constexpr const char* kNoText = "default";
constexpr int kNoNumber = 1;

Value orElse(const Value& value, const Value& otherwise) { return value.truth() ? value : otherwise; }

}  // namespace

void submitRoleInfoByChannel(ESubRoleInfoType moment) {
    if (!g_GlobalUtil) return;
    const BaseInfo& role = g_GameData.BaseInfo;
    const auto server = g_Login ? g_Login->getCurServer() : std::nullopt;
    const Value name = orElse(role.RoleName, kNoText);
    const ToldId legion = told(&LegionInfo::LegionId);
    // An id of 0 or less means no legion, and all the legion's fields then fall back together.
    const bool inLegion = legion > 0;

    // Adding, removing or moving an entry shifts the meaning of those behind it.
    const Value fields[] = {
        server ? server->ServerId : -1,
        orElse(server ? server->ServerName : "", kNoText),
        name,
        role.PlayerId,
        0,
        role.VipLevel,
        std::max(role.Level, 1),
        kNoNumber,
        orElse(g_GameData["CreateTime"], kNoNumber),
        inLegion ? Value(legion) : kNoNumber,
        kNoNumber,
        orElse(g_GameData.Formation.FV, kNoNumber),
        inLegion ? Value(role.PlayerId) : kNoNumber,
        inLegion ? name : kNoText,
        kNoNumber,
        kNoNumber,
        kNoText,
    };
    std::string text;
    // The last field gets its semicolon too. Without a server the text begins with "-1;".
    for (const Value& field : fields) text += field.text() + ';';
    g_GlobalUtil->submitRoleData(moment, text);
}
