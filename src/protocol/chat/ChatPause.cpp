/*
 * Ties each channel that has a pause to the CDInfo field with the time of the last message there.
 * findChatPause picks the entry, and its seconds() reads the length from the settings.
 */
#include "protocol/chat/ChatPause.h"

#include "base/data/entryWith.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

static constexpr ChatPause kPauses[] = {{EChatType::EWorld, &CDInfo::ChatWorldCD},
                                        {EChatType::ELegion, &CDInfo::ChatLegionCD},
                                        {EChatType::EPrivate, &CDInfo::ChatPrivateCD}};

std::int64_t ChatPause::seconds() const {
    const CommonSettings::ChatPauses& pauses = qyDataConfig::m_kCommonCfg.chat;
    // Whatever is neither world nor legion gets the private pause, so another row in kPauses needs
    // a case here.
    return channel == EChatType::EWorld    ? pauses.worldCD
           : channel == EChatType::ELegion ? pauses.legionCD
                                           : pauses.privateCD;
}

const ChatPause* findChatPause(EChatType channel) { return entryWith(kPauses, &ChatPause::channel, channel); }
