#pragma once
#include "base/data/writeChanges.h"
#include "localserver/Claims.h"
#include "localserver/Ending.h"
#include "localserver/Gains.h"
#include "localserver/OrderTime.h"
#include "localserver/Services.h"
#include "protocol/records/GmActivity.h"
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
// Awards may be written short: [21, 2040401, 10]; goods for money need none. What players reach begins by
// itself, whatever the file says of it.
//
// Each role has a copy in `ActivityGm` of its game, made anew from the file with each sign-in and each new
// day. Only what the player has reached is taken over: the members that Progress.cpp names for the kind. An
// activity with a new `ActId` begins anew; one that has left the file is over, which pays what was left in
// it. Should it come back, it goes on where it was. While the file is empty, or has a kind that nobody knows,
// all stays as it was.
//
// A service that changes one takes it as its record, which says what kind it is (`kToldAs`):
//
//     Reply open(const Request& request) {
//         return changeActivity(request, [&](CipherBox& box) -> std::optional<EErrorCode> {
//             ...
//             return std::nullopt;
//         });
//     }
//
//     const RegisterActivity<CipherBox> services{{MSG_ID::WS_ActivityGm_CipherBox_Req, open}};
//
// Where several kinds share a record, its name goes before the step.

/// From when on players hear of a kind.
constexpr Opening openingOf(std::string_view kind) {
    Opening opening("ActivityGm.");
    std::ranges::copy(kind, std::ranges::find(opening.offer, '\0'));
    return opening;
}
/// The services of an activity, for whom it is open.
template <class Activity>
using RegisterActivity = RegisterServices<openingOf(Activity::kToldAs)>;

/// What the function of a step takes.
template <class Function>
struct TakenActivity : TakenActivity<decltype(&Function::operator())> {};
template <class Step, class Returned, class Activity>
struct TakenActivity<Returned (Step::*)(Activity) const> {
    using Record = std::remove_cvref_t<Activity>;
};

/// Something that is done with an activity: a function that takes it as the record of its kind. What differs
/// then is written back.
template <class Answer>
class ActivityStep {
public:
    template <class Step>
    ActivityStep(Step step) {
        using Record = typename TakenActivity<Step>::Record;
        if constexpr (std::same_as<Record, Value>) {
            run_ = std::move(step);
        } else {
            run_ = [step = std::move(step)](Value& activity) -> Answer {
                auto record = readAs<Record>(activity);
                const Record before = record;
                if constexpr (std::is_void_v<Answer>) {
                    step(record);
                    writeChanges(activity, before, record);
                } else {
                    Answer answer = step(record);
                    writeChanges(activity, before, record);
                    return answer;
                }
            };
        }
    }
    Answer operator()(Value& activity) const { return run_(activity); }

private:
    std::function<Answer(Value& activity)> run_;
};

/// Answers why not, or nothing when the activity has been changed.
using ActivityChange = ActivityStep<std::optional<EErrorCode>>;

/// Hands over the activity that bears the request's `ActId`, or the only one of its kind, if it runs. Answers
/// with all activities of that kind, as the client stores them.
Reply changeActivity(const Request& request, std::string_view kind, const ActivityChange& change);
/// The same for as long as it can be seen: what was reached can still be taken after its end.
Reply changeShownActivity(const Request& request, std::string_view kind, const ActivityChange& change);

/// Hands over all of a kind, ended ones too.
void changeAll(Role& role, std::string_view kind, const ActivityStep<void>& change);
/// Hands over all that run of a kind. When `progress` answers true, the client learns of it at once.
void changeRunning(Role& role, std::string_view kind, const ActivityStep<bool>& progress);
/// For what was bought: hands over all of a kind that the order was accepted for. Those that are over by now
/// pay at once what it has opened.
void changeOrdered(Role& role, std::string_view kind, const OrderTime& orderedTm,
                   const ActivityStep<void>& change);
/// All that run, by kind, each with what an order has to keep of it.
Value activitiesOn(const Role& role);

// The same for a step whose record is of one kind only.
template <class Step>
constexpr std::string_view kKindOf = TakenActivity<Step>::Record::kToldAs;
template <class Step>
Reply changeActivity(const Request& request, const Step& change) {
    return changeActivity(request, kKindOf<Step>, change);
}
template <class Step>
Reply changeShownActivity(const Request& request, const Step& change) {
    return changeShownActivity(request, kKindOf<Step>, change);
}
template <class Step>
void changeAll(Role& role, const Step& change) {
    changeAll(role, kKindOf<Step>, change);
}
template <class Step>
void changeRunning(Role& role, const Step& progress) {
    changeRunning(role, kKindOf<Step>, progress);
}

/// Whether one of that kind runs, and of which `isMeant` holds.
bool isActivityOn(const Role& role, std::string_view kind);
bool isActivityOn(const Role& role, std::string_view kind, const ActivityStep<bool>& isMeant);

/// What the file says under "Hidden"; nothing while it can't be read.
Value hiddenPartOf(std::string_view kind, const Value& actId);

/// Gives a row's `AwardList` if its `State` says that the award waits, else answers why not.
template <class Row>
std::optional<EErrorCode> claimRow(Role& role, Row* row) {
    if (!row) return EErrorCode::IllegalRequest;
    if (const auto refusal = refusalOf(row->State)) return refusal;
    row->State = ClaimState::Taken;
    giveAwards(role, row->AwardList);
    return std::nullopt;
}

/// Takes all such awards of a list that wait, for the mail that brings what was left.
template <class Row>
void takeWaiting(std::vector<Row>& rows, std::vector<Award>& left) {
    for (Row& row : rows) {
        if (row.State != ClaimState::Waiting) continue;
        std::ranges::copy(row.AwardList, std::back_inserter(left));
        row.State = ClaimState::Taken;
    }
}

/// The role's copy of an activity has been made anew. `before` is how it was until now, nothing for a new
/// one.
using OnActivityOffered = Hook<struct ActivityOfferedMoment, const Role&, std::string_view /*kind*/,
                               Value& /*activity*/, const Value& /*before*/>;
/// Adds a step for one kind, for what follows from the file and the player's progress together.
template <class Activity>
OnActivityOffered whenOffered(std::string_view kind,
                              std::function<void(const Role&, Activity&, const Value& before)> step,
                              Turn turn = Turn::Usual) {
    return OnActivityOffered{
        [=](const Role& role, std::string_view offered, Value& activity, const Value& before) {
            if (offered != kind) return;
            const ActivityStep<void> run([&](Activity& record) { step(role, record, before); });
            run(activity);
        },
        turn};
}

template <class Activity>
OnActivityOffered whenOffered(std::function<void(const Role&, Activity&, const Value& before)> step) {
    return whenOffered<Activity>(Activity::kToldAs, std::move(step));
}

/// An activity can't be seen any more, or the operators have put another one in its place. What waits in its
/// lists of awards needs no step (LeftAwards.cpp).
using OnActivityOver = Hook<struct ActivityOverMoment, Role&, std::string_view /*kind*/, Value& /*activity*/,
                            std::vector<Award>&>;
/// Adds a step for one kind, which takes the activity as its record.
template <class Activity = Value>
OnActivityOver whenOver(std::string_view kind, void (*step)(Role&, Activity&, std::vector<Award>&)) {
    return OnActivityOver{
        [=](Role& role, std::string_view closed, Value& activity, std::vector<Award>& left) {
            if (closed != kind) return;
            const ActivityStep<void> run([&](Activity& record) { step(role, record, left); });
            run(activity);
        }};
}

template <class Activity>
OnActivityOver whenOver(void (*step)(Role&, Activity&, std::vector<Award>&)) {
    return whenOver<Activity>(Activity::kToldAs, step);
}

/// Describes an activity between two times of the server's clock.
GmBaseInfo describeActivity(ServerText title, ServerText content, std::int64_t start, std::int64_t end);
