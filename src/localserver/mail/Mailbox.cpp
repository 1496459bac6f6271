#include "localserver/mail/Mailbox.h"

#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"

namespace {

constexpr int kDaysKept = 30;

Value dataText(std::string_view part, int kind, const Value::List& values = {}) {
    Value text = Value::record({{"Type", "lang"}, {"Data", fmt::format("mailList.{}.{}", part, kind)}});
    if (!values.empty()) text.set("Params", values);
    return text;
}

Reply list(const Request& request) {
    return Value::record({{"MailList", toValue(kMailbox.of(request.role).MailList)}});
}

const RegisterServices services{
    {MSG_ID::WS_Mail_GetList_Req, list},
};

}  // namespace

void sendMail(Role& role, int kind, const std::vector<Award>& awards, const Value::List& values) {
    Mailbox& box = kMailbox.of(role);
    box.MailList.push_back({.MailId = ++box.LastMailId,
                            .Title = dataText("title", kind),
                            .SenderName = "系统#System",
                            .Content = dataText("content", kind, values),
                            .SenderTm = serverTime(),
                            .ExpireTm = serverTime() + kDaysKept * kSecondsADay,
                            .AwardList = awardList(awards)});
    role.outdated.insert(MSG_ID::WS_Mail_GetList_Req);
}
