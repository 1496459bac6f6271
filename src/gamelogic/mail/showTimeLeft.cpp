/*
 * Sets up the countdown to a mail's expiry, and hides the label of a mail that has no expiry.
 */
#include "gamelogic/mail/showTimeLeft.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/serverNow.h"
#include "protocol/records/MailEntry.h"

void showTimeLeft(engine::Node& label, const MailEntry& mail) {
    label.setVisible(mail.ExpireTm != 0);  // on some servers mails are kept for ever
    qyTimeLabel& time = qyTimeLabel::create(label, getStringTable(texts::TimeLeft));
    time.setFormat(qyUtil::timeLeftText);
    // An expiry that has already passed starts at 0 instead of a negative time.
    time.start(std::max(secondsUntil(mail.ExpireTm), 0.0));
}
