#include "gamecore/player/mail/qyMailHandler.h"

bool qyMailHandler::hasAward() const {
    return std::ranges::any_of(MailList.items(), [](const Value& mail) {
        return !mail["ReadState"].truth() || (!mail["AwardState"].truth() && !mail["AwardList"].empty());
    });
}
