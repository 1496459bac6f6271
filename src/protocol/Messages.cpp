/*
 * Builds the catalogue of messages on first use, by including all message lines with macros that
 * add rows where they otherwise declare things. Rows are found by id, which is the hash of the
 * name. An unknown id leads to an empty row, so lookups give an empty name, empty info or None.
 */
#include "protocol/Messages.h"

#include <algorithm>
#include <unordered_map>

namespace {

struct Row {
    std::string_view name;
    RequestInfo info{};
};

/// "(HeroTid, ItemTid)" taken apart.
std::vector<std::string_view> namesIn(std::string_view list) {
    std::vector<std::string_view> found;
    // Starts behind the bracket and steps over a comma and one space: in "(HeroTid, ItemTid)" the
    // names start at 1 and 10. The lists therefore need a space after each comma. "()" gives no
    // names.
    for (std::size_t at = 1; at + 1 < list.size();) {
        const std::size_t end = std::min(list.find(',', at), list.size() - 1);
        found.push_back(list.substr(at, end - at));
        at = end + 2;
    }
    return found;
}

std::vector<Row> readAll() {
    std::vector<Row> rows;
#undef REQUEST
#define REQUEST(name, taken, filledIn, ...)                                                        \
    rows.push_back(                                                                                \
        {#name "_Req", {.arguments = namesIn(#taken), .added = namesIn(#filledIn), __VA_ARGS__}}); \
    SINGLE(name##_Ack)
#undef SINGLE
#define SINGLE(name) rows.push_back({#name})
#include "protocol/AllMessages.h"
    return rows;
}

struct Catalogue {
    Catalogue() {
        for (const Row& row : rows) {
            ids.push_back(idOf(row.name));
            // Should two rows share an id, the first one keeps it here, though `ids` lists both.
            byId.emplace(ids.back(), &row);
        }
    }

    // Declared first and const, because byId holds the addresses of its elements.
    const std::vector<Row> rows = readAll();
    std::vector<MessageId> ids;
    std::unordered_map<MessageId, const Row*> byId;
};

const Catalogue& catalogue() {
    static const Catalogue known;
    return known;
}

const Row& rowOf(MessageId id) {
    static const Row none;
    const auto found = catalogue().byId.find(id);
    return found == catalogue().byId.end() ? none : *found->second;
}

}  // namespace

// The name must not be empty, as front() needs a character.
bool staysHere(std::string_view argument) { return argument.front() >= 'a' && argument.front() <= 'z'; }

Value UnsentRequest::fields() const {
    Value fields = arguments.has("record") ? arguments["record"] : Value::record();
    // Laid over `record`, so a named argument replaces a member of the same name.
    for (const auto& [name, argument] : arguments.members())
        if (!staysHere(name)) fields.set(name, argument);
    return fields;
}

bool RequestInfo::sends(std::string_view field) const {
    const auto holds = [&](const auto& fields) { return std::ranges::find(fields, field) != fields.end(); };
    return (holds(arguments) && !staysHere(field)) || holds(added) || (isSigned && field == "Sign");
}

std::span<const MessageId> allMessages() { return catalogue().ids; }

std::string_view messageName(MessageId id) { return rowOf(id).name; }

MessageId messageId(std::string_view name) {
    const MessageId id = idOf(name);
    // Comparing names rules out a text that merely shares a known hash. The empty text would match
    // the empty name of an unknown id, hence the second test.
    return messageName(id) == name && !name.empty() ? id : MessageId::None;
}

MessageId answerOf(MessageId request) {
    constexpr std::string_view kRequest = "_Req", kAnswer = "_Ack";
    const std::string_view name = messageName(request);
    if (!name.ends_with(kRequest)) return MessageId::None;
    return messageId(std::string(name.substr(0, name.size() - kRequest.size())).append(kAnswer));
}

const RequestInfo& requestInfo(MessageId request) { return rowOf(request).info; }
