#pragma once
#include "localserver/Ending.h"
#include "localserver/Services.h"
#include "protocol/records/GmBaseInfo.h"
#include "tables/common/Award.h"

// The operators' activities. config/localserver/activities.json lists them by kind, as the client gets them,
// but for these members of each:
//
//     "Title", "Content"     its texts
//     "Days": [0, 7]         from which midnight to which it runs: 0 is the one before the role was made, so
//                            this is on its first seven days; without it, always
//     "ShownDays": [0, 8]    when it can be seen, if that isn't the same
//     "Hidden"               what the client must not know
//
// config/localserver/openings.json has the levels from which players hear of them.
//
// Awards may be written short: [21, 2040401, 10]; goods for money need none. Each role has a copy in
// `ActivityGm` of its game, where the player's progress is kept. An activity with a new `ActId` begins anew;
// one that has left the file is over, which pays what was left in it.
//
// A service that changes one:
//
//     Reply open(const Request& request) {
//         return changeActivity(request, "CipherBox", [&](Value& box) -> std::optional<EErrorCode> {
//             ...
//             return std::nullopt;
//         });
//     }

/// From when on players hear of a kind.
inline Opening openingOf(std::string_view kind) { return Opening(fmt::format("ActivityGm.{}", kind)); }

/// Answers why not, or nothing when the activity has been changed.
using ActivityChange = std::function<std::optional<EErrorCode>(Value& activity)>;

/// Hands over the activity that bears the request's `ActId`, or the only one of its kind, if it runs. Answers
/// with all activities of that kind, as the client stores them.
Reply changeActivity(const Request& request, std::string_view kind, const ActivityChange& change);
/// The same for as long as it can be seen: what was won can still be taken after its end.
Reply changeShownActivity(const Request& request, std::string_view kind, const ActivityChange& change);

bool isRunning(const Value& activity);
/// Also for a while after its end, where what was won can still be taken.
bool isShown(const Value& activity);
/// Hands over all of a kind, ended ones too.
void changeAll(Role& role, std::string_view kind, const std::function<void(Value& activity)>& change);
/// Hands over all that run of a kind. When `progress` answers true, the client learns of it at once.
void changeRunning(Role& role, std::string_view kind, const std::function<bool(Value& activity)>& progress);
/// For what was bought: hands over all of a kind that ran as the order was accepted. Those that are over by
/// now pay at once what it has opened.
void changeOrdered(Role& role, std::string_view kind, std::int64_t orderedTm,
                   const std::function<void(Value& activity)>& change);

/// Whether one of that kind runs of which `isMeant` holds.
bool isActivityOn(const Role& role, std::string_view kind,
                  const std::function<bool(const Value& activity)>& isMeant = {});

/// What the file says under "Hidden".
const Value& hiddenPartOf(std::string_view kind, const Value& activity);

/// The first entry of a list whose member is that number; null when there is none.
Value* rowWith(Value& list, std::string_view member, const Value& number);

/// Gives a row's `AwardList` if its `State` says that the award waits, else answers why not.
std::optional<EErrorCode> claimRow(Role& role, Value* row);

/// Takes all such awards of a list that wait, for the mail that brings what was left.
void takeWaiting(Value& rows, std::vector<Award>& left);

/// An activity can't be seen any more, or the operators have put another one in its place. What waits in its
/// lists of awards needs no step (LeftAwards.cpp).
using OnActivityOver = Ending<struct ActivityOverMoment, std::string_view /*kind*/, Value& /*activity*/>;
/// Adds a step for one kind.
OnActivityOver whenOver(std::string_view kind, void (*step)(Role&, Value& activity, std::vector<Award>&));

/// Describes an activity between two times of the server's clock.
GmBaseInfo describeActivity(std::string title, std::string content, std::int64_t start, std::int64_t end);
