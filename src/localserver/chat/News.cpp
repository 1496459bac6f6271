/*
 * Tells stories to the whole server: each is kept in the system channel, and a fresh one also goes
 * out as a scrolling notice to the players online. announce makes a story of the present moment;
 * tellServer also takes those from the past.
 */
#include "localserver/chat/News.h"

#include "base/text/qyLanguage.h"
#include "localserver/ServerLog.h"
#include "localserver/chat/Channels.h"
#include "localserver/chat/townTalk.h"
#include "protocol/chat/Messages.h"
#include "protocol/records/ScrollNotice.h"

void announce(const Role& player, News news, const Value::List& values, Hears who) {
    if (!player.server) return;
    // The one left out is known by address, so it has to be the same Role object that the online
    // list holds.
    tellServer(*player.server, {serverTime(), news, values}, who == Hears::Others ? &player : nullptr);
}

void tellServer(Players& players, const Story& story, const Role* silent) {
    const Value text =
        serverText(fmt::format("scrollNotify.temp.{}", static_cast<int>(story.news)), story.values);
    keepLine(systemLines(players), {.ChatType = EChatType::ESystem,
                                    .ChatMsg = getLanguageServer(text),
                                    .ChatTm = static_cast<double>(story.time)});
    // Too old to scroll, but by now it stands in the channel.
    if (story.time + kNewsSeconds < serverTime()) return;
    const ScrollNotice notice{.SysChat = ScrollNotice::Chat::System, .Tm = static_cast<double>(story.time)};
    for (Role* listener : players.online()) {
        if (listener != silent)
            listener->notices.emplace_back(MSG_ID::WS_Scroll_Ntf, toValue(notice).set("Content", text));
    }
}
