/*
 * Shows one letter with its awards, and lets the player take them, delete the letter or have it
 * translated. Opening copies the mail out of the mail handler and draws it whole; later changes of
 * the mail list arrive as an event and redraw only awards and buttons. Taking and deleting just
 * send requests, so the window changes once the handler has been updated, not at the tap.
 */
#include <boost/algorithm/string/replace.hpp>

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/serverWords.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/mail/Events.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/mail/showTimeLeft.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/mail/Messages.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { TakeFirst = 10268, TakenAlready = 10269 };

/// Stands for a line's end while a mail is being translated.
constexpr std::string_view kLineEnd = "[88]";

void translate(const ServerText& content) {
    std::string words = wordsOf(content);
    // The longer line end has to go first: "a\r\nb" becomes "a[88]b", while the other order would
    // leave a stray "\r" before the mark.
    boost::replace_all(words, "\r\n", kLineEnd);
    boost::replace_all(words, "\n", kLineEnd);
    AS_CommonTranslate_Req(words, g_Self->kChatHandler->defaultTransLan, E_TRAN_TYPE::MAIL, content.marked());
}

/// One letter, with what is attached to it.
class qyMailDetailWnd : public qyBaseWnd {
public:
    qyMailDetailWnd() : qyBaseWnd("mail/mail") {}

    void refresh(const ToldId& mailId) {
        const MailEntry* mail = g_Self->kMailHandler->findMail(mailId);
        if (!mail) return hide();
        mail_ = *mail;
        setText("lbTitle", headingOf(mail_.Title));
        showTimeLeft(part("lbDateLimit"), mail_);
        setShown("btnTranslate", isForeign(mail_.Content.marked()));
        showContent();
        showAwardsToTake();
    }

private:
    void build() override {
        onTap("btnGet", [this] { take(); });
        onTap("btnDelete", [this] { remove(); });
        onTap("btnTranslate", [this] { translate(mail_.Content); });
        on(qyGameEvent::Event_Update_MailList, [this] { follow(); });
    }

    void showContent() {
        const std::string page = mail_.hasAwards() ? "besideAwards" : "alone";
        showAlone(part(page));
        part<RichLabel>(page + ".txtContent").setRichString(mail_.Content.marked());
        arrange(part(page));
        part<ScrollView>(page + ".scroll").scrollToTop();
    }

    void showAwardsToTake() {
        const auto show = [](Row& cell, const Award& award) {
            cell.part<qyItem>("icon").refreshAward(award, {.name = false});
        };
        list("awards").fill(readAwards(mail_.AwardList), show);
        setShown("btnGet", mail_.hasAwards());
        // The calls below come after setClaim to have the last word: once the awards are gone the
        // button is grey but can still be tapped, and take() then answers with a bubble.
        setClaim("btnGet", claimState(true, !mail_.holdsAwards()));
        part<Button>("btnGet").setEnabled(true);  // to say that they were taken
        part("btnGet").setGrey(!mail_.holdsAwards());
        part("btnDelete").setGrey(mail_.holdsAwards());
    }

    /// The awards may have been taken by a request whose answer got lost.
    void follow() {
        const MailEntry* mail = g_Self->kMailHandler->findMail(mail_.MailId);
        if (!mail) return hide();
        // Text and title are not drawn again, so a reader who has scrolled down is not thrown back
        // to the top by showContent().
        mail_ = *mail;
        showAwardsToTake();
    }

    void take() {
        if (!mail_.holdsAwards()) return g_Bubble.bubbleInfo(TakenAlready);
        ask::WS_Mail_GetAward_Req(mail_.MailId);
    }

    void remove() {
        // Awards that were not taken block the deletion here, before a request is sent.
        if (mail_.holdsAwards()) return g_Bubble.bubbleInfo(TakeFirst);
        ask::WS_Mail_Delete_Req(Value::list({mail_.MailId}));
    }

    // A copy, so the id is still there to search with after the handler's list has changed.
    MailEntry mail_;
};

const RegisterWnd<qyMailDetailWnd> registered(showMailContentWnd);

}  // namespace
