#pragma once
#include "base/data/Value.h"

/// The player's mailbox as the server last sent it.
class qyMailHandler {
public:
    Value MailList = Value::list();

    /// Whether a mail is unread or still holds its awards.
    bool hasAward() const;
};
