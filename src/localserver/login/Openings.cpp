/*
 * Hides offers from players whose level is too low for them. One tree of levels, read once from a
 * file, is walked alongside an answer, and what isn't reached yet is taken out. After a request
 * that raised the level past such a threshold, the whole game is marked as outdated, since the
 * client was never told of the newly opened parts.
 */
#include "localserver/login/Openings.h"

#include "base/data/loadJson.h"
#include "localserver/Served.h"
#include "protocol/common/Messages.h"

namespace {

const Value& levels() {
    static const Value read = loadJson("config/localserver/openings.json").value_or(Value());
    return read;
}

void leaveOut(const Value& levels, int reached, Value& told) {
    // Walks the levels and not the answer, so removing from `told` doesn't disturb the loop. A
    // record leads one step deeper; a number is the level needed. With 10 on file, a player at 9
    // loses the member and one at 10 keeps it.
    for (const auto& [name, level] : levels.members()) {
        if (!told.has(name)) continue;
        if (level.isRecord())
            leaveOut(level, reached, told.member(name));
        else if (reached < level.integer())
            told.remove(name);
    }
}

// The old level is excluded and the new one included: going from 9 to 11 opens what needs 10 or
// 11, but not what needs 9, which was open already.
bool opensBetween(const Value& levels, int before, int now) {
    return std::ranges::any_of(levels.members(), [&](const auto& member) {
        const Value& level = member.second;
        return level.isRecord() ? opensBetween(level, before, now)
                                : before < level.integer() && level.integer() <= now;
    });
}

const OnServed risen{[](const Role& before, Role& role, const Value&) {
    if (opensBetween(levels(), before.level(), role.level()))
        role.outdated.insert(MSG_ID::WS_SyncData_GameInfo_Req);
}};

}  // namespace

void leaveOutWhatIsToCome(const Role& role, Value& answer) { leaveOut(levels(), role.level(), answer); }

int levelOfOffer(std::string_view path) {
    const std::size_t dot = path.find('.');
    // Without a dot, `substr` takes the whole path, and the entry itself is the level. Otherwise
    // the path splits at the first dot only.
    const Value& level = levels()[path.substr(0, dot)];
    return dot == path.npos ? level.integer() : level[path.substr(dot + 1)].integer();
}

Value openPartOf(const Role& role, std::string_view member) {
    // Wrapped in a record under its own name, because the levels are matched from the top of an
    // answer downwards.
    Value answer = Value::record({{std::string(member), role.game[member]}});
    leaveOutWhatIsToCome(role, answer);
    return answer[member];
}
