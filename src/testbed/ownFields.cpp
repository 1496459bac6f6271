/*
 * Parses an answer, takes the listed fields out of its RetData and writes it anew. The rules for
 * the answer's name come first, then those for members' names at every depth. A frame that can't
 * be parsed or has no RetData is returned as it came.
 */
#include "testbed/ownFields.h"

#include "base/data/Json.h"
#include "base/data/loadJson.h"

namespace {

const Value& ownFields() {
    // Read at the first use and kept. If loading fails, an empty Value stands in for the whole
    // run.
    static const Value read = loadJson("config/localserver/ownFields.json").value_or(Value());
    return read;
}

bool holds(const Value& names, std::string_view name) {
    return std::ranges::any_of(names.items(), [=](const Value& each) { return each.text() == name; });
}

/// "SelfInfo.FightTm" is the field FightTm of the record SelfInfo.
void leaveOut(Value& record, const std::string& path) {
    if (!record.isRecord()) return;
    const std::size_t dot = path.find('.');
    if (dot == path.npos) return record.remove(path);
    // For "SelfInfo.FightTm" the dot is at 8: the call goes into SelfInfo with "FightTm", which
    // has no dot and is removed there. A record that is missing is passed over.
    if (record.has(path.substr(0, dot))) leaveOut(record.member(path.substr(0, dot)), path.substr(dot + 1));
}
void leaveOut(Value& record, const Value& paths) {
    for (const Value& path : paths.items()) leaveOut(record, path.text());
}

/// Within records, and lists of them, at every depth.
void leaveOutMembers(Value& value) {
    if (value.isList())
        for (Value& item : value.changeItems()) leaveOutMembers(item);
    if (!value.isRecord()) return;
    for (auto& [name, member] : value.changeMembers()) {
        leaveOut(member, ownFields()["members"][name]);
        // A rule under the plain name is for the record itself, one under the name with "[]" for
        // each item of a list.
        if (const Value& own = ownFields()["members"][name + "[]"]; member.isList() && own.isList())
            for (Value& item : member.changeItems()) leaveOut(item, own);
        leaveOutMembers(member);
    }
}

}  // namespace

std::string withoutOwnFields(const std::string& frame) {
    auto answer = readJson(frame);
    if (!answer || !(*answer)["Body"].has("RetData")) return frame;
    const std::string name = (*answer)["Name"].text();
    Value& body = answer->member("Body");
    if (holds(ownFields()["withoutData"], name)) {
        body.remove("RetData");
        return writeJson(*answer);
    }
    Value& data = body.member("RetData");
    leaveOut(data, ownFields()["fields"][name]);
    // The opposite of the rule above: if only A and B are named, C goes. Without such a list
    // everything stays.
    if (const Value& only = ownFields()["only"][name]; only.isList() && data.isRecord())
        std::erase_if(data.changeMembers(), [&](const auto& member) { return !holds(only, member.first); });
    leaveOutMembers(data);
    return writeJson(*answer);
}
