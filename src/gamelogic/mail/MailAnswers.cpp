/*
 * Ties the answers about mail to steps that bring the player's mail handler up to date, show what
 * was gained and close the open letter.
 */
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/net/gainedExperience.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/mail/Messages.h"

namespace {

using namespace MSG_ID;

qyMailHandler& mails() { return *g_Self->kMailHandler; }
/// The mail that the request was about.
ToldId askedFor(const Answer& answer) { return answer.asked["MailId"]; }

void keepMails(const Answer& answer) { mails().updateMailList(answer.data["MailList"]); }
void keepMail(const Answer& answer) { mails().updateMailDetail(answer.data["MailDetail"]); }
void dropMails(const Answer& answer) { mails().deleteMailList(answer.data); }

void noteRead(const Answer& answer) {
    if (answer.msg["Ret"].integer() == 0) mails().updateMailRead(askedFor(answer));
}

// Reads the awards from the mail as the handler still holds it, which is why the table puts this
// step before keepMail. A mail that is no longer found gives an empty Value, so no null pointer is
// followed.
void takeAwards(const Answer& answer) {
    const MailEntry* mail = mails().findMail(askedFor(answer));
    changeAndReveal(answer, heroAmong(readAwards(mail ? mail->AwardList : Value())));
}

const Acks registered = {
    {WS_Mail_GetList_Ack, {keepMails}},
    {WS_Mail_Read_Ack, {noteRead}},
    {WS_Mail_GetAward_Ack,
     {showExperience, takeBaseInfo, takeAwards, keepMail, hide(showMailContentWnd), celebrateLevel}},
    {WS_Mail_GetAllAward_Ack, {showExperience, takeBaseInfo, change, keepMails, celebrateLevel}},
    {WS_Mail_Delete_Ack, {dropMails, hide(showMailContentWnd)}},
};

}  // namespace
