#include "protocol/Frame.h"

#include <algorithm>

#include "base/data/Json.h"
#include "platform/Log.h"
#include "protocol/Messages.h"

namespace {

bool isListOfRecords(const Value& list) {
    return list.isList() && std::ranges::all_of(list.items(), &Value::isRecord);
}

/// {BagItem: {New: [...], Update: [...], Del: [...]}, Hero: {...}}
bool isDataChange(const Value& change) {
    if (!change.isRecord()) return false;
    for (const auto& [group, lists] : change.members()) {
        if (!lists.isRecord()) return false;
        for (const auto& [kind, list] : lists.members()) {
            if (kind == "Del" ? !list.isList() : !isListOfRecords(list)) return false;
        }
    }
    return true;
}

bool isRecord(const Value& value) { return value.isRecord(); }
bool isList(const Value& value) { return value.isList(); }

struct SharedMember {
    std::string_view name;
    bool (*hasShape)(const Value&);
};

constexpr SharedMember sharedMembers[] = {
    {"Wealth", isRecord},       {"DataChange", isDataChange}, {"BaseInfo", isRecord},
    {"CapacityInfo", isRecord}, {"GameEnvInfo", isRecord},    {"Formation", isRecord},
    {"BattleInfo", isRecord},   {"ForceDetail", isRecord},    {"AwardList", isList},
};

}  // namespace

std::string writeFrame(MSG_ID id, const Value& body) {
    return writeJson(Value::record({{"Name", messageName(id)}, {"Body", body}}));
}

std::optional<Frame> readFrame(std::string_view text) {
    const auto frame = readJson(text);
    if (!frame || !(*frame)["Body"].isRecord()) {
        platform::logWarning("A text of {} bytes is no message", text.size());
        return std::nullopt;
    }
    const std::string name = (*frame)["Name"].text();
    const MSG_ID id = messageId(name);
    if (id == MSG_ID::None) {
        platform::logWarning("No message is called '{}'", name.substr(0, 80));
        return std::nullopt;
    }
    return Frame{id, (*frame)["Body"]};
}

bool isWellFormed(const Frame& answer) {
    const Value& body = answer.body;
    if (body.has("RetCode")) return body["RetCode"].isNumber();
    const Value& data = body["RetData"];
    const SharedMember* broken = std::ranges::find_if(sharedMembers, [&](const SharedMember& member) {
        return data.has(member.name) && !member.hasShape(data[member.name]);
    });
    if (broken != std::end(sharedMembers)) {
        platform::logWarning("{} has a malformed {}", messageName(answer.id), broken->name);
        return false;
    }
    if (data.isNothing() && !body["SyncId"].isText()) {
        platform::logWarning("{} holds nothing", messageName(answer.id));
        return false;
    }
    return true;
}
