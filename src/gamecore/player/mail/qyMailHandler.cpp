/*
 * Keeps the player's mailbox in step with the server and announces changes by events. A list
 * replaces the whole mailbox, while a single changed mail goes through updateMailDetail(), which
 * marking as read uses too. Counts and hints look at kept(), so mails that have run out don't
 * matter there although they stay in MailList.
 */
#include "gamecore/player/mail/qyMailHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/mail/Events.h"
#include "gamecore/player/serverNow.h"
#include "platform/Log.h"

using namespace qyGameEvent;

void qyMailHandler::updateMailList(const Value& list) {
    if (!list.isTable()) return platform::logWarning("invalid mailList");
    MailList = readAs<std::vector<MailEntry>>(list);
    g_GameEventMgr->sendEvent(Event_Update_MailList);
}

void qyMailHandler::updateMailDetail(const Value& mail) {
    if (!mail.isTable()) return platform::logWarning("invalid mailDetail");
    MailEntry changed = readAs<MailEntry>(mail);
    const auto old = std::ranges::find(MailList, changed.MailId, &MailEntry::MailId);
    // A mail that isn't in the list is dropped, not added.
    if (old == MailList.end()) return platform::logWarning("no match exist mailDetail");
    // Changing B in A, B, C leaves A, C, B. Pointers from findMail() don't survive this.
    MailList.erase(old);
    MailList.push_back(std::move(changed));
    g_GameEventMgr->sendEvent(Event_Update_MailList);
    g_GameEventMgr->sendEvent(Event_Update_MailDetail);
}

void qyMailHandler::updateMailRead(const ToldId& mailId) {
    const MailEntry* mail = findMail(mailId);
    if (!mail || mail->isRead()) return;
    // The changed record is complete before updateMailDetail() erases the entry that `mail` points
    // to.
    updateMailDetail(toValue(*mail).set("ReadState", 1));
}

void qyMailHandler::deleteMailList(const Value& ids) {
    const auto deleted =
        std::erase_if(MailList, [&](const MailEntry& mail) { return ids.contains(mail.MailId); });
    if (deleted > 0) g_GameEventMgr->sendEvent(Event_Update_MailList);
}

const MailEntry* qyMailHandler::findMail(const ToldId& mailId) const {
    const auto found = std::ranges::find(MailList, mailId, &MailEntry::MailId);
    return found == MailList.end() ? nullptr : &*found;
}

std::vector<MailEntry> qyMailHandler::kept() const {
    std::vector<MailEntry> mails = MailList;
    std::erase_if(
        mails, [](const MailEntry& mail) { return mail.ExpireTm != 0 && secondsUntil(mail.ExpireTm) <= 0; });
    return mails;
}

int qyMailHandler::getUnReadCount() const {
    return static_cast<int>(std::ranges::count(kept(), false, &MailEntry::isRead));
}

bool qyMailHandler::hasAward() const {
    return std::ranges::any_of(kept(),
                               [](const MailEntry& mail) { return !mail.isRead() || mail.holdsAwards(); });
}
