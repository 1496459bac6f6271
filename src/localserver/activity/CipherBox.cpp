#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"

// Boxes behind a lock, whose code the operators have hidden in a riddle. Each time that the player finds it
// opens one.
namespace {

constexpr std::string_view kKind = "CipherBox";
constexpr int kShut = 0, kOpened = 1;

/// None are left when all boxes are open.
void grantTries(Value& activity) {
    const bool isAnyShut = rowWith(activity.member("BoxList"), "State", kShut) != nullptr;
    activity.set("DayCount", isAnyShut ? Value(0) : activity["Count"]);
}

bool open(Role& role, Value& activity) {
    Value* box = rowWith(activity.member("BoxList"), "State", kShut);
    if (!box) return false;
    box->set("State", kOpened);
    giveAwards(role, readAwards((*box)["AwardList"]));
    if (!rowWith(activity.member("BoxList"), "State", kShut)) grantTries(activity);
    return true;
}

Reply tryCode(const Request& request) {
    bool isRight = false;
    Reply reply = changeActivity(request, kKind, [&](Value& activity) -> std::optional<EErrorCode> {
        const int tries = activity["DayCount"].integer();
        if (tries >= activity["Count"].integer()) return EErrorCode::ExchangedOut;
        activity.set("DayCount", tries + 1);
        isRight =
            request.body["Cipher"] == hiddenPartOf(kKind, activity)["Cipher"] && open(request.role, activity);
        return std::nullopt;
    });
    if (!reply.refusal) reply.data.set("Result", int{isRight});
    return reply;
}

const OnNewDay freshTries{[](Role& role) {
    changeRunning(role, kKind, [](Value& activity) { return grantTries(activity), false; });
}};

const RegisterServices<"ActivityGm.CipherBox"> services{{MSG_ID::WS_ActivityGm_CipherBox_Req, tryCode}};

}  // namespace
