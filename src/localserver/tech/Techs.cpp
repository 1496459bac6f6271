/*
 * Tells a player which techs they have or could begin, and raises them for food. Both upgrade
 * requests run through the same template, study, whose parameter decides how far a run goes and
 * what it costs. A successful upgrade answers with the whole list again. The list is filled up on
 * a copy, so merely looking at it leaves the role's own techs as they are.
 */
#include "localserver/Costs.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/world/WorldMap.h"
#include "protocol/tech/Messages.h"
#include "protocol/tech/TechRules.h"
#include "tables/tech/qyTechTable.h"

namespace {

/// With those that the player could begin to study: the academy's mark looks at what is listed alone. Of
/// formations it counts the studied ones.
std::vector<TechEntry> listed(const Role& role) {
    std::vector<TechEntry> techs = role.game.TechList;
    for (const qyTechRecord& tech : g_TechTable.records()) {
        if (!tech.isFormation() && tech.unlockLvl <= role.level())
            entryOf(techs, &TechEntry::TechId, tech.id);
    }
    return techs;
}

Value tellTechs(const Role& role) { return Value::record({{"TechList", toValue(listed(role))}}); }
Reply allTechs(const Request& request) { return tellTechs(request.role); }

TechRun oneLevel(const Role&, const qyTechRecord& tech, int level) {
    // The price goes by the level the tech has now: the step from 3 to 4 costs techCost at 3.
    return {techCost(tech.id, level), level + 1};
}

TechRun allInReach(const Role& role, const qyTechRecord& tech, int level) {
    return techRun(tech, level, role.level(), role.game.Wealth[ECommonAwardType::Food]);
}

template <TechRun (*wanted)(const Role&, const qyTechRecord&, int level)>
Reply study(const Request& request) {
    Role& role = request.role;
    const qyTechRecord* tech = g_TechTable.getRecord(request.body["TechId"].integer());
    if (!tech) return EErrorCode::IllegalRequest;
    TechEntry& studied = entryOf(role.game.TechList, &TechEntry::TechId, tech->id);
    if (studied.Level > lastTechStep(*tech, studied.Level, role.level())) return EErrorCode::HeroAtItsHeight;
    const TechRun run = wanted(role, *tech, studied.Level);
    // A run that ends at 0 has bought nothing. oneLevel ends at 1 at least, and leaves a shortage
    // to payCosts.
    if (run.level == 0) return EErrorCode::NotEnoughFood;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Food, 0, run.price}})) return *lack;
    // Raised only once the food is paid, so a lack leaves the level as it was.
    studied.Level = run.level;
    recountYields(role);
    return allTechs(request);
}

const OnLoginAnswer toldAtLogin{
    [](const Role& role, Value& answer) { answer.set("TechList", toValue(listed(role))); }};
const RegisterServices<EFuncType::Tech> services{
    {MSG_ID::WS_Tech_Upgrade_Req, study<oneLevel>},
    {MSG_ID::WS_Tech_FastUpgrade_Req, study<allInReach>},
    {MSG_ID::WS_Tech_GetData_Req, allTechs},
};

}  // namespace
