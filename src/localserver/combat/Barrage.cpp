/*
 * Keeps the comments that players send on a topic and tells them to whoever asks for that topic.
 * Topic and comment are both read from the same request body, and the pair is appended to one list
 * for the whole server. Reading goes through the player's own notes first and then the shared
 * ones; writing touches the shared ones alone.
 */
#include "protocol/records/Barrage.h"

#include "base/text/TextCheck.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/combat/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tables/vip/qyVipTable.h"

namespace {

/// Older ones are forgotten.
constexpr std::size_t kMostKept = 500;
/// A character takes four bytes at most, and a banned one becomes five stars.
constexpr std::size_t kMostBytes = 5 * MAX_CHAT_LEN;

struct Written {
    BarrageTopic Topic;
    Barrage Comment;
};
BOOST_DESCRIBE_STRUCT(Written, (), (Topic, Comment))

/// All players of the server share them. Those of a player's own are from earlier versions.
const Note<std::vector<Written>> kWritten{"Barrages"};

Reply tellComments(const Request& request) {
    const auto topic = readAs<BarrageTopic>(request.body);
    Value comments = Value::list();
    for (const Role& by : {std::cref(request.role), std::cref(request.players.shared())}) {
        for (const Written& each : kWritten.of(by))
            if (each.Topic == topic) comments.push(toValue(each.Comment));
    }
    return Value::record({{"BarrageList", comments}});
}

Reply keepComment(const Request& request) {
    auto comment = readAs<Barrage>(request.body);
    // Banned words are replaced before the checks below, so blankness and length are judged on the
    // text that is kept, stars included.
    comment.SMsg = qyUtil::repValidText(comment.SMsg);
    const int vip = request.role.game.BaseInfo.VipLevel;
    const bool isColoured = comment.FontColor != EBarrageFontColorType::White;
    if (vip < kBarrageVipLevel || (isColoured && g_VipTable.getOrEmpty(vip).barrageColor != 1))
        return EErrorCode::NotOffered;
    if (trimmed(comment.SMsg).empty() || comment.SMsg.size() > kMostBytes) return EErrorCode::IllegalRequest;

    std::vector<Written>& written = kWritten.of(request.players.shared());
    written.push_back({readAs<BarrageTopic>(request.body), comment});
    // The limit counts the comments on all topics together. One is added at a time, so dropping
    // the first, which is the oldest, is enough: the 501st pushes out one.
    if (written.size() > kMostKept) written.erase(written.begin());
    return acknowledge(request);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Barrage_Pull_Req, tellComments},
    {MSG_ID::WS_Barrage_Send_Req, keepComment},
};

}  // namespace
