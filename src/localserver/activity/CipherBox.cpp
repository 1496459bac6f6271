#include "protocol/records/CipherBox.h"

#include "base/data/entryWith.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"

// Boxes behind a lock, whose code the operators have hidden in a riddle. Each time that the player finds it
// opens one.
namespace {

constexpr int kShut = 0, kOpened = 1;

CipherBox::Box* firstShut(CipherBox& cipher) {
    return entryWith(cipher.BoxList, &CipherBox::Box::State, kShut);
}

/// None are left when all boxes are open.
void grantTries(CipherBox& cipher) { cipher.DayCount = firstShut(cipher) ? 0 : cipher.Count; }

bool open(Role& role, CipherBox& cipher) {
    CipherBox::Box* box = firstShut(cipher);
    if (!box) return false;
    box->State = kOpened;
    giveAwards(role, box->AwardList);
    if (!firstShut(cipher)) grantTries(cipher);
    return true;
}

Reply tryCode(const Request& request) {
    const Value code = hiddenPartOf(CipherBox::kToldAs, request.body["ActId"])["Cipher"];
    if (!code.isList()) return EErrorCode::NotOffered;  // no try is lost on a box that can't be opened
    bool isRight = false;
    Reply reply = changeActivity(request, [&](CipherBox& cipher) -> std::optional<EErrorCode> {
        if (cipher.triesLeft() <= 0) return EErrorCode::ExchangedOut;
        ++cipher.DayCount;
        isRight = request.body["Cipher"] == code && open(request.role, cipher);
        return std::nullopt;
    });
    if (!reply.refusal) reply.data.set("Result", int{isRight});
    return reply;
}

const OnNewDay freshTries{
    [](Role& role) { changeRunning(role, [](CipherBox& cipher) { return grantTries(cipher), false; }); }};

const RegisterActivity<CipherBox> services{{MSG_ID::WS_ActivityGm_CipherBox_Req, tryCode}};

}  // namespace
