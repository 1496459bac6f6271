#pragma once
#include "localserver/mail/Mailbox.h"

/// A player gets mails for many reasons: those of the kind that a test is about.
inline std::vector<MailEntry> mailsOfKind(const Role& role, int kind) {
    std::vector<MailEntry> mails;
    std::ranges::copy_if(
        kMailbox.of(role).MailList, std::back_inserter(mails), [kind](const MailEntry& mail) {
            return mail.Title.written()["Data"].text() == fmt::format("mailList.title.{}", kind);
        });
    return mails;
}
