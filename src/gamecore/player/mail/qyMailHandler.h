#pragma once
#include "protocol/records/MailEntry.h"

/// The player's mailbox as the server last sent it.
class qyMailHandler {
public:
    std::vector<MailEntry> MailList;
    /// Those of them that haven't run out since.
    std::vector<MailEntry> kept() const;

    void updateMailList(const Value& list);
    /// Replaces a mail, which thereby becomes the last.
    void updateMailDetail(const Value& mail);
    void updateMailRead(const ToldId& mailId);
    void deleteMailList(const Value& ids);

    /// Null when it isn't there any more.
    const MailEntry* findMail(const ToldId& mailId) const;
    int getUnReadCount() const;
    /// Whether a mail is unread or still holds its awards.
    bool hasAward() const;
};
