/*
 * Keeps a player's mails, serves the requests about them and sends new ones. Mails live in a note
 * of the role, and handlers reach them through `mailsOf`, which first drops those that are over
 * and hold nothing. Awards leave a mail through `emptyOut` and reach the player through
 * `giveAwards`. As a day ends, `handOver` extends the mails of absent players and pays out what
 * has expired.
 */
#include "localserver/mail/Mailbox.h"

#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerLog.h"
#include "localserver/Services.h"
#include "protocol/common/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/mail/Messages.h"
#include "tables/common/addAward.h"

const Note<Mailbox> kMailbox{"Mailbox"};

namespace {

constexpr std::int64_t kKept = 30 * kSecondsADay;

bool isOver(const MailEntry& mail) { return mail.ExpireTm <= serverTime(); }

/// What is over and still holds something is handed over as the day ends.
std::vector<MailEntry>& mailsOf(Role& role) {
    // The reference, and pointers into the list such as `findMail` gives, hold only until a mail
    // is added or removed.
    std::vector<MailEntry>& mails = kMailbox.of(role).MailList;
    std::erase_if(mails, [](const MailEntry& mail) { return isOver(mail) && !mail.holdsAwards(); });
    return mails;
}

/// The mail that the request is about; null when it is gone.
MailEntry* findMail(const Request& request) {
    std::vector<MailEntry>& mails = mailsOf(request.role);
    const auto found = std::ranges::find(mails, ToldId(request.body["MailId"]), &MailEntry::MailId);
    return found == mails.end() ? nullptr : &*found;
}

/// What a mail holds, as nobody will find it there again.
std::vector<Award> emptyOut(MailEntry& mail) {
    // Read before the mail is marked as taken, since the awards are handed out only while it still
    // holds them. A mail that was emptied before yields nothing, so no award is paid twice.
    const std::vector<Award> awards = mail.holdsAwards() ? readAwards(mail.AwardList) : std::vector<Award>();
    mail.ReadState = 1;
    if (mail.hasAwards()) mail.AwardState = 1;
    return awards;
}

Reply list(const Request& request) { return Value::record({{"MailList", toValue(mailsOf(request.role))}}); }

Reply read(const Request& request) {
    MailEntry* mail = findMail(request);
    if (!mail) return EErrorCode::MailGone;
    mail->ReadState = 1;
    return Value::record();
}

Reply takeAwards(const Request& request) {
    MailEntry* mail = findMail(request);
    if (!mail) return EErrorCode::MailGone;
    if (!mail->holdsAwards()) return EErrorCode::AwardTaken;
    const std::vector<Award> awards = emptyOut(*mail);
    // Written down before `giveAwards`: if giving sends a mail, the list may move in memory and
    // `mail` would point nowhere.
    const Value emptied = toValue(*mail);
    giveAwards(request.role, awards);
    return Value::record({{"MailDetail", emptied}, {"BaseInfo", toValue(request.role.game.BaseInfo)}});
}

Reply takeAllAwards(const Request& request) {
    // Gathered first and given after the loop, because a mail sent in between would break the
    // iteration.
    std::vector<Award> awards;
    for (MailEntry& mail : mailsOf(request.role))
        std::ranges::copy(emptyOut(mail), std::back_inserter(awards));
    giveAwards(request.role, awards);
    // Asks for the list again, so it shows the mails as emptied, without those that are over and
    // have nothing left.
    return list(request).data.set("BaseInfo", toValue(request.role.game.BaseInfo));
}

Reply remove(const Request& request) {
    const Value& ids = request.body["DelList"];
    const auto isMeant = [&](const MailEntry& mail) { return ids.contains(mail.MailId); };
    std::vector<MailEntry>& mails = mailsOf(request.role);
    // All or nothing: a single mail that still holds awards refuses the whole deletion, and none
    // is removed. Ids that match no mail do no harm and are echoed with the rest.
    if (std::ranges::any_of(mails,
                            [&](const MailEntry& mail) { return isMeant(mail) && mail.holdsAwards(); }))
        return EErrorCode::MailHoldsAwards;
    std::erase_if(mails, isMeant);
    return ids;
}

/// Awards don't run out while their owner is away, and nobody loses what a mail still holds at its end.
void handOver(Role& role) {
    // Counts only the whole days missed: last seen on day 10 and back on day 13 gives two. From
    // one day to the next it is 0, and nothing is extended. `notes.Day` must still be the old day
    // here.
    const std::int64_t away = (serverDay() - role.notes.Day - 1) * kSecondsADay;
    std::vector<Award> left;
    for (MailEntry& mail : kMailbox.of(role).MailList) {
        if (!mail.holdsAwards()) continue;
        // The cap keeps an extended mail from outlasting one sent right now.
        mail.ExpireTm = std::min(mail.ExpireTm + away, serverTime() + kKept);
        // Checked after the extension, so only time in which the player could have taken the
        // awards counts. The emptied mail itself goes at the next `mailsOf`.
        if (isOver(mail)) std::ranges::copy(emptyOut(mail), std::back_inserter(left));
    }
    giveAwards(role, left);
    // Of what a new day's answer tells, clients take the bag and the money alone.
    if (!left.empty())
        role.outdated.insert({MSG_ID::WS_SyncData_HeroList_Req, MSG_ID::WS_SyncData_UpgradeInfo_Req});
}

const OnDayOver handedOver{handOver};
const RegisterServices<kAlways> services{
    {MSG_ID::WS_Mail_GetList_Req, list},        {MSG_ID::WS_Mail_Read_Req, read},
    {MSG_ID::WS_Mail_GetAward_Req, takeAwards}, {MSG_ID::WS_Mail_GetAllAward_Req, takeAllAwards},
    {MSG_ID::WS_Mail_Delete_Req, remove},
};

}  // namespace

Value leftFrom(std::string_view name) { return serverText(fmt::format("mailList.left.{}", name)); }

void mailWhatIsLeft(Role& role, const Value& source, const std::vector<Award>& left) {
    // Awards are added up first, so the mail needn't list the same thing repeatedly. When nothing
    // is left over, no mail is sent.
    std::vector<Award> sums;
    for (const Award& award : left) addAward(sums, award);
    if (!sums.empty()) sendMail(role, kMailOfLeftAwards, sums, {source});
}

MailEntry& sendMail(Role& role, int kind, const std::vector<Award>& awards, const Value::List& values) {
    Mailbox& box = kMailbox.of(role);
    // The counter is raised before use and kept with the mailbox, so the id of a deleted mail
    // isn't given out again. `values` fill in both the title and the content. The returned
    // reference holds only until the list changes.
    return box.MailList.emplace_back(
        MailEntry{.MailId = ++box.LastMailId,
                  .Title = serverText(fmt::format("mailList.title.{}", kind), values),
                  .SenderName = "系统#System",
                  .Content = serverText(fmt::format("mailList.content.{}", kind), values),
                  .SenderTm = serverTime(),
                  .ExpireTm = serverTime() + kKept,
                  .AwardList = awardList(awards)});
}
