#include "localserver/Served.h"
#include "localserver/mail/Mailbox.h"
#include "tables/city/qyFunctionUnlockTable.h"

// Clients announce only some of the features that a new level opens. A mail tells of the others.
namespace {

const OnServed told{[](const Role& before, Role& role, const Value&) {
    constexpr int kMail = 59;
    for (const auto& feature : g_FunctionUnlockTable.records()) {
        const bool isNew = before.level() < feature.requireLevel && role.level() >= feature.requireLevel;
        // Without a link there is no door to it.
        if (isNew && !feature.isAnnounced() && !feature.linkUrl.empty())
            sendMail(role, kMail, {}, {feature.name.text, feature.functionDesc.text});
    }
}};

}  // namespace
