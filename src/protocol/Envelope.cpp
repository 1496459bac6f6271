#include "protocol/Envelope.h"

#include <algorithm>

#include "base/data/Json.h"
#include "protocol/Messages.h"

namespace {

struct ShortKey {
    std::string_view wire;
    std::string_view name;
};

constexpr ShortKey TypeNameMap[] = {
    {"h", "Header"},      {"i", "MsgID"},       {"v", "ProtoVersion"},  {"m", "Msg"},
    {"rc", "RetCode"},    {"r", "Ret"},         {"tk", "Token"},        {"a", "Account"},
    {"ai", "AccountId"},  {"t", "Ticket"},      {"g", "Guid"},          {"c", "ChannelId"},
    {"sl", "ServerList"}, {"ds", "DefaultSid"}, {"sd", "ServerData"},   {"df", "DefaultServer"},
    {"s", "ServerId"},    {"sn", "ServerName"}, {"st", "ServerStatus"}, {"ip", "WSIP"},
    {"p", "WSPort"},      {"rl", "RoleList"},   {"nl", "NoticeList"},   {"ti", "Title"},
    {"ct", "Content"},    {"rn", "RoleName"},   {"lv", "Level"},
};

Value longNames(const Value& value) {
    if (value.isList()) {
        Value::List items;
        for (const Value& item : value.items()) items.push_back(longNames(item));
        return items;
    }
    if (!value.isRecord()) return value;
    Value record = Value::record();
    for (const auto& [wire, member] : value.members()) {
        const auto* known = std::ranges::find(TypeNameMap, wire, &ShortKey::wire);
        record.set(known == std::end(TypeNameMap) ? std::string_view(wire) : known->name, longNames(member));
    }
    return record;
}

}  // namespace

std::string writeEnvelope(MSG_ID id, const Value& msg) {
    return writeJson(Value::record({{"Header", Value::record({{"MsgID", messageName(id)}})}, {"Msg", msg}}));
}

Value mapMsg(const Value& answer) { return answer.has("Header") ? answer : longNames(answer); }
