/*
 * Builds a role from the JSON template, then puts the account's own data over it and adds the
 * heroes.
 */
#include "localserver/NewRole.h"

#include "gamebase/data/Json.h"
#include "localserver/Heroes.h"
#include "localserver/ServerTime.h"
#include "platform/Files.h"
#include "platform/Log.h"

Role newRole(const Account& account) {
    Role role;
    const std::string path = "config/localServer/newRole.json";
    const auto start = readJson(platform::readFile(path).value_or(""));
    if (!start) platform::logError("{} is missing or no JSON", path);
    if (start) role.game.storeAll((*start)["Game"]);

    // Set after the template is stored, so that its values can't replace the player's id, name or
    // creation time.
    role.game.BaseInfo.PlayerId = static_cast<std::int64_t>(toNumber(account.UserId));
    role.game.BaseInfo.RoleName = "主公" + account.UserId;
    role.game.store("CreateTime", serverTime());
    if (!start) return role;
    for (const Value& hero : (*start)["Heroes"].items()) {
        role.game.HeroList.put(newHero(hero["TemplateId"].integer(), hero["Level"].integer()));
    }
    // Needs all heroes in place, so it comes after the loop.
    recountLineUp(role.game);
    return role;
}
