#include "protocol/Messages.h"

#include <algorithm>
#include <unordered_map>

namespace {

constexpr std::string_view names[] = {
    "",
#define MESSAGE(name, ...) #name "_Req", #name "_Ack",
#define ANSWER(name) #name "_Ack",
#define NOTICE(name) #name "_Ntf",
#define HTTP_REQUEST(name) #name "_Req",
#define HTTP_ANSWER(name) #name "_Ack",
#include "protocol/Messages.def"
};

struct RequestRow {
    MSG_ID id;
    std::string_view arguments;
    std::string_view added = "()";
    bool isSigned = false;
    bool isQuiet = false;
};

constexpr RequestRow requestRows[] = {
#define MESSAGE(name, ...) {MSG_ID::name##_Req, "(" #__VA_ARGS__ ")"},
#define QUIET(name, ...) {MSG_ID::name##_Req, "(" #__VA_ARGS__ ")", "()", false, true},
#define COMPLETED(name, arguments, added) {MSG_ID::name##_Req, #arguments, #added},
#define SIGNED(name, arguments, added) {MSG_ID::name##_Req, #arguments, #added, true},
#include "protocol/Messages.def"
};

/// "(HeroTid, ItemTid)" taken apart.
std::vector<std::string_view> namesIn(std::string_view list) {
    std::vector<std::string_view> found;
    for (std::size_t at = 1; at + 1 < list.size();) {
        const std::size_t end = std::min(list.find(',', at), list.size() - 1);
        found.push_back(list.substr(at, end - at));
        at = end + 2;
    }
    return found;
}

std::vector<RequestInfo> readRequestRows() {
    std::vector<RequestInfo> infos(static_cast<std::size_t>(MSG_ID::Count));
    for (const RequestRow& row : requestRows) {
        infos[static_cast<std::size_t>(row.id)] = {namesIn(row.arguments), namesIn(row.added), row.isSigned,
                                                   row.isQuiet};
    }
    return infos;
}

}  // namespace

bool staysHere(std::string_view argument) { return argument.front() >= 'a' && argument.front() <= 'z'; }

bool RequestInfo::sends(std::string_view field) const {
    const auto holds = [&](const auto& fields) { return std::ranges::find(fields, field) != fields.end(); };
    return (holds(arguments) && !staysHere(field)) || holds(added) || (isSigned && field == "Sign");
}

std::string_view messageName(MSG_ID id) {
    const auto place = static_cast<std::size_t>(id);
    return place < std::size(names) ? names[place] : "";
}

MSG_ID messageId(std::string_view name) {
    static const auto ids = [] {
        std::unordered_map<std::string_view, MSG_ID> found;
        for (std::size_t id = 1; id < std::size(names); ++id)
            found.emplace(names[id], static_cast<MSG_ID>(id));
        return found;
    }();
    const auto found = ids.find(name);
    return found == ids.end() ? MSG_ID::None : found->second;
}

MSG_ID answerOf(MSG_ID request) {
    constexpr std::string_view kRequest = "_Req", kAnswer = "_Ack";
    const std::string_view name = messageName(request);
    if (!name.ends_with(kRequest)) return MSG_ID::None;
    return messageId(std::string(name.substr(0, name.size() - kRequest.size())).append(kAnswer));
}

const RequestInfo& requestInfo(MSG_ID request) {
    static const std::vector<RequestInfo> infos = readRequestRows();
    static const RequestInfo none;
    const auto place = static_cast<std::size_t>(request);
    return place < infos.size() ? infos[place] : none;
}
