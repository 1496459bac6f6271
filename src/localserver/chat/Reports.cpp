/*
 * Takes reports of other players and answers 1 for the first against a player that day and 0 for a
 * repeat. The list is a note on the reporting role, and a new day empties it.
 */
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/chat/Messages.h"

namespace {

/// The players whom this one has reported today.
const Note<std::vector<ToldId>> kReported{"ReportedPlayers"};

Reply report(const Request& request) {
    const ToldId playerId = request.body["LRoleId"];
    if (!findGame(request.players, playerId)) return EErrorCode::IllegalRequest;
    auto& reported = kReported.of(request.role);
    const bool isNew = !std::ranges::count(reported, playerId);
    if (isNew) reported.push_back(playerId);
    return Value::record({{"Result", isNew ? 1 : 0}});
}

const RegisterServices<EFuncType::Chat> services{{MSG_ID::WS_Chat_TipOff_Req, report}};
const OnNewDay forgotten{[](Role& role) { kReported.of(role).clear(); }};

}  // namespace
