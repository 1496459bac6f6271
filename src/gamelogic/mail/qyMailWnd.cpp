/*
 * Lists the player's mails, with what is pending on top, and opens the one that is tapped. The
 * mail handler owns the mails; the window works with their ids and looks each one up when it needs
 * it. An update of the mail list redraws everything, and taking all awards is a single request
 * whose result comes back by way of the handler.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/serverWords.h"
#include "gamecore/player/mail/Events.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/mail/showTimeLeft.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/mail/Messages.h"

namespace {

enum Text { NothingToTake = 10270, Sender = 11520 };

qyMailHandler& mails() { return *g_Self->kMailHandler; }

/// What waits for the player first, and the latest first.
std::vector<ToldId> sortedMails() {
    std::vector<std::pair<bool, ToldId>> order;
    for (const MailEntry& mail : mails().kept()) order.emplace_back(mail.isPending(), mail.MailId);
    // Pairs compare by the flag first and then by id, both falling: pending 5 and 7 with settled 9
    // give 7, 5, 9. The latest comes first as far as later mails have greater ids.
    std::ranges::sort(order, std::greater());
    std::vector<ToldId> ids;
    std::ranges::copy(order | std::views::values, std::back_inserter(ids));
    return ids;
}

void takeAll() {
    if (!mails().hasAward()) return g_Bubble.bubbleInfo(NothingToTake);
    ask::WS_Mail_GetAllAward_Req();
}

/// All letters in the player's mailbox.
class qyMailWnd : public qyBaseWnd {
public:
    qyMailWnd() : qyBaseWnd("mail/mails") {}

    void refresh() {
        const std::vector<ToldId> sorted = sortedMails();
        setDigits("lbMailCount", fmt::format("{}/{}", mails().getUnReadCount(), sorted.size()));
        setShown("btnGetAll", mails().hasAward());
        list().fill(sorted, [this](Row& row, const ToldId& id) {
            // An id that the handler no longer knows leaves its row unfilled.
            if (const MailEntry* mail = mails().findMail(id)) showMail(row, *mail);
        });
    }

private:
    void build() override {
        onTap("btnGetAll", takeAll);
        on(qyGameEvent::Event_Update_MailList, [this] { refresh(); });
    }

    void showMail(Row& row, const MailEntry& mail) {
        row.setText("lbTitle", headingOf(mail.Title));
        row.setText("lbSender", getStringTable(Sender) + headingOf(mail.SenderName));
        row.setText("lbSendTime", qyUtil::SprintfYYYYMMDD(static_cast<double>(mail.SenderTm)));
        showTimeLeft(row.part("lbLeftTime"), mail);
        const std::vector<Award> awards = readAwards(mail.AwardList);
        row.setShown("letter", awards.empty());
        row.setShown("icon", !awards.empty());
        row.part("icon").setTouchable(false);
        // front() needs at least one award; a mail without any shows the letter picture instead.
        if (!awards.empty())
            row.part<qyItem>("icon").refreshAward(awards.front(),
                                                  {.name = false, .count = false, .tip = false});
        row.root().setGrey(!mail.isPending());
        // Keeps the id by value, since the mail behind the reference may be replaced before the
        // tap comes.
        row.onTap([this, id = mail.MailId] { open(id); });
    }

    // Marks the mail as read at once, without waiting for the server, and then reports it. A mail
    // that was read before, or is gone by now, sends nothing, so opening it again costs no
    // request.
    void open(const ToldId& id) {
        giveWayTo(showMailContentWnd(id));
        const MailEntry* mail = mails().findMail(id);
        if (!mail || mail->isRead()) return;
        mails().updateMailRead(id);
        ask::WS_Mail_Read_Req(id);
    }
};

const RegisterWnd<qyMailWnd> registered(showMailWnd);

}  // namespace
