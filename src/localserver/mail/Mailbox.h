#pragma once
#include "localserver/Note.h"
#include "protocol/records/MailEntry.h"
#include "tables/common/Award.h"

struct Mailbox {
    int LastMailId = 0;
    std::vector<MailEntry> MailList;
};
BOOST_DESCRIBE_STRUCT(Mailbox, (), (LastMailId, MailList))

extern const Note<Mailbox> kMailbox;

/// The kind of mail that brings what was reached and not taken in time.
constexpr int kMailOfLeftAwards = 57;

/// Sends the player a system mail and lets their client know. Its kind names the data texts
/// "mailList.title.KIND" and "mailList.content.KIND"; `values` fill the placeholders of both. Answers the
/// mail, which bears the present time.
MailEntry& sendMail(Role& role, int kind, const std::vector<Award>& awards = {},
                    const Value::List& values = {});
