#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"
#include "base/text/ServerText.h"

/// A letter in the player's mailbox.
struct MailEntry {
    ToldId MailId;
    ServerText Title;
    ServerText SenderName;
    ServerText Content;
    /// When it was sent and when it expires, by the server's clock.
    std::int64_t SenderTm = 0;
    std::int64_t ExpireTm = 0;
    int ReadState = 0;
    /// 0 while the awards are unclaimed.
    int AwardState = 0;
    /// For `readAwards`.
    Value AwardList;

    bool isRead() const { return ReadState == 1; }
    bool hasAwards() const { return !AwardList.empty(); }
    bool holdsAwards() const { return hasAwards() && AwardState == 0; }
    /// Still to be read or, with awards, to be emptied.
    bool isPending() const { return hasAwards() ? holdsAwards() : !isRead(); }
};
BOOST_DESCRIBE_STRUCT(MailEntry, (),
                      (MailId, Title, SenderName, Content, SenderTm, ExpireTm, ReadState, AwardState,
                       AwardList))
