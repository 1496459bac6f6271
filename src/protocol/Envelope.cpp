/*
 * Wraps outgoing messages in the JSON envelope and gives the short keys of answers their long
 * names back.
 */
#include "protocol/Envelope.h"

#include "base/data/Json.h"
#include "base/util/ClientSettings.h"
#include "protocol/WireIds.h"

namespace {

// Goes through lists and records to any depth and builds a new value; a key without a text in the
// table stays as it is.
Value longNames(const Value& value) {
    if (value.isList()) {
        Value::List items;
        for (const Value& item : value.items()) items.push_back(longNames(item));
        return items;
    }
    if (!value.isRecord()) return value;
    Value record = Value::record();
    for (const auto& [wire, member] : value.members()) {
        const Value& name = clientTable("shortKeys")[wire];
        record.set(name.isText() ? name.text() : wire, longNames(member));
    }
    return record;
}

}  // namespace

std::string writeEnvelope(MessageId id, const Value& msg) {
    return writeJson(Value::record({{"Header", Value::record({{"MsgID", wireId(id)}})}, {"Msg", msg}}));
}

Value mapMsg(const Value& answer) { return answer.has("Header") ? answer : longNames(answer); }
