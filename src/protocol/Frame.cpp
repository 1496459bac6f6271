/*
 * Turns messages into JSON text and back, and puts an answer's shared parts in order before
 * handlers use them. readFrame() turns away what is no JSON or names no known message; tidy() then
 * works in place on RetData, dropping shared members of a wrong shape, filtering DataChange and
 * lowering levels beyond their tables. Reading doesn't tidy, so a frame has to pass through both.
 */
#include "protocol/Frame.h"

#include <algorithm>

#include "base/data/Json.h"
#include "platform/Log.h"
#include "protocol/Messages.h"
#include "protocol/WireIds.h"
#include "tables/bag/qyEquipCuilianUpgradeTable.h"
#include "tables/bag/qyEquipUpgradeTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tables/vip/qyVipTable.h"

namespace {

bool isRecord(const Value& value) { return value.isRecord(); }
bool isList(const Value& value) { return value.isList(); }

struct SharedMember {
    std::string_view name;
    bool (*hasShape)(const Value&);
};

constexpr SharedMember sharedMembers[] = {
    {"Wealth", isRecord},       {"DataChange", isRecord},  {"BaseInfo", isRecord},
    {"CapacityInfo", isRecord}, {"GameEnvInfo", isRecord}, {"Formation", isRecord},
    {"BattleInfo", isRecord},   {"ForceDetail", isRecord}, {"AwardList", isList},
};

/// {BagItem: {New: [...], Update: [...], Del: [...]}, Hero: {...}}; what isn't of that shape goes.
Value tidyChange(const Value& change) {
    Value tidied = Value::record();
    for (const auto& [group, lists] : change.members()) {
        for (const auto& [kind, list] : lists.members()) {
            Value::List entries = list.items();
            // Entries of Del stay whatever their shape; in the other lists an entry that is no
            // record is dropped.
            if (kind != "Del") std::erase_if(entries, [](const Value& entry) { return !entry.isRecord(); });
            // A group appears only once it has a list, so one without any is missing from the
            // result, while an empty list is kept.
            if (list.isList()) tidied.member(group).set(kind, std::move(entries));
        }
    }
    return tidied;
}

/// What is counted up to, level by level, ends where its table does.
struct LevelRange {
    std::string_view level;
    /// What its record is called, or has in it.
    std::string_view of;
    // A function, since the table's contents are known only at run time.
    int (*highest)();
};

constexpr LevelRange levelRanges[] = {
    {"VipLevel", "BaseInfo", [] { return g_VipTable.highest(&qyVipRecord::vipLevel); }},
    {"Level", "BaseInfo", [] { return g_PlayerUpgradeTable.highest(&qyPlayerUpgradeRecord::lvl); }},
    {"Level", "HeroBaseInfo", [] { return g_HeroUpgradeTable.maxLevel(); }},
    // The rows of equipment tell what leads from a level to the next.
    {"Level", "EquipId", [] { return g_EquipUpgradeTable.highest(&qyEquipUpgradeRecord::lvl) + 1; }},
    {"CLevel", "EquipId",
     [] { return g_EquipCuilianUpgradeTable.highest(&qyEquipCuilianUpgradeRecord::lvl) + 1; }},
};

// Goes down the whole tree. `name` is the member under which `told` stands, and the items of a
// list inherit the list's name. If the VIP table ended at 15, {"BaseInfo": {"VipLevel": 99}} would
// come out with 15.
void holdLevels(std::string_view name, Value& told) {
    for (const LevelRange& range : levelRanges) {
        const double level = told[range.level].number();
        // A record is recognised by the name it stands under or by a member it has, as equipment
        // by its EquipId.
        if (level <= 1 || (name != range.of && !told.has(range.of))) continue;
        const int highest = range.highest();
        // A highest level of 1 or less sets no limit, so a table with next to nothing in it can't
        // pull levels down.
        if (highest > 1 && level > highest) told.set(range.level, highest);
    }
    if (told.isRecord())
        for (auto& [member, value] : told.changeMembers())
            if (value.isTable()) holdLevels(member, value);
    if (told.isList())
        for (Value& item : told.changeItems())
            if (item.isTable()) holdLevels(name, item);
}

}  // namespace

std::string writeFrame(MessageId id, const Value& body) {
    return writeJson(Value::record({{"Name", wireId(id)}, {"Body", body}}));
}

std::optional<Frame> readFrame(std::string_view text) {
    const auto frame = readJson(text);
    if (!frame || !frame->has("Name")) {
        platform::logWarning("A text of {} bytes is no message", text.size());
        return std::nullopt;
    }
    const MessageId id = readMessageId((*frame)["Name"]);
    if (id == MessageId::None) {
        // Cut short, as a name from outside may have any length.
        platform::logWarning("No message is called '{}'", (*frame)["Name"].text().substr(0, 80));
        return std::nullopt;
    }
    const Value& body = (*frame)["Body"];
    return Frame{id, body.isRecord() ? body : Value::record()};
}

void tidy(Frame& answer) {
    Value& data = answer.body.member("RetData");
    if (data.isNothing()) data = Value::record();
    // RetData of another shape, such as a list, stays as it came, its levels included.
    if (!data.isRecord()) return;
    for (const SharedMember& member : sharedMembers) {
        if (!data.has(member.name) || member.hasShape(data[member.name])) continue;
        platform::logInfo("The {} of {} is left out: it has another shape", member.name,
                          messageName(answer.id));
        data.remove(member.name);
    }
    // Comes after the loop, which has removed a DataChange that is no record.
    if (data.has("DataChange")) data.set("DataChange", tidyChange(data["DataChange"]));
    holdLevels("", data);
}
