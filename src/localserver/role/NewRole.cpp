#include "localserver/role/NewRole.h"

#include "base/data/loadJson.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "localserver/login/Accounts.h"
#include "localserver/ownNumber.h"

namespace {

/// In the file "+300" is a time: so many seconds after the role was made.
Value withTimesFrom(double made, Value written) {
    if (written.isText() && written.text().starts_with('+')) return made + toNumber(written.text().substr(1));
    if (written.isList()) {
        for (Value& item : written.changeItems()) item = withTimesFrom(made, item);
    } else if (written.isRecord()) {
        for (auto& [name, member] : written.changeMembers()) member = withTimesFrom(made, member);
    }
    return written;
}

/// Takes over what the file has. Answers its heroes.
Value store(GameData& game, std::string_view file) {
    const auto start = loadJson(fmt::format("config/localserver/{}.json", file));
    if (!start) return {};
    game.storeAll(withTimesFrom(static_cast<double>(serverTime()), (*start)["Game"]));
    return (*start)["Heroes"];
}

Role firstRole(const Account& account, Start start) {
    Role role;
    Value heroes = store(role.game, "newRole");
    if (start == Start::Beginner) heroes = store(role.game, "beginner");
    for (const Value& hero : heroes.items())
        role.game.HeroList.put(newHero(hero["TemplateId"].integer(), hero["Level"].integer()));

    role.game.BaseInfo.PlayerId = ownNumber(account.UserId);
    if (start != Start::Beginner) role.game.BaseInfo.RoleName = "主公" + account.UserId;
    role.game.store("CreateTime", serverTime());
    return role;
}

/// While the clock was ahead. The first weeks, the activities and the seasons count from then on.
const OnSetBack begun{[](Role& role) {
    if (role.game["CreateTime"].whole() > serverTime()) role.game.store("CreateTime", serverTime());
}};

}  // namespace

Role newRole(const Account& account, Start start, Players* server) {
    Role role = firstRole(account, start);
    role.server = server;
    OnNewRole::run(role);
    if (start == Start::Veteran) VeteranShare::run(role);
    recountHeroes(role);
    return role;
}
