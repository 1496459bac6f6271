#include <ranges>

#include "base/data/Json.h"
#include "localserver/Cast.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "platform/Files.h"
#include "protocol/records/HeroComment.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr std::size_t kBest = 3, kMostOwn = 40, kMostBytes = 400;

/// What the player has added to the talk about one hero.
struct Talk {
    int HeroId = 0;
    std::vector<std::string> Said;
    std::vector<int> Thumbed;
};
BOOST_DESCRIBE_STRUCT(Talk, (), (HeroId, Said, Thumbed))

const Note<std::vector<Talk>> kTalks{"HeroComments"};

const Value::List& sayings() {
    static const Value all =
        readJson(platform::readFile("config/localserver/comments.json").value_or("")).value_or(Value());
    return all.items();
}

/// By UUID, which counts from 1: what the cast says, then what the player did.
std::vector<HeroComment> commentsOf(const Role& role, const Talk& talk) {
    std::vector<HeroComment> comments;
    const auto add = [&](const GameData& writer, const std::string& text, int thumbs) {
        const int uuid = static_cast<int>(comments.size()) + 1;
        const int given = static_cast<int>(std::ranges::count(talk.Thumbed, uuid));
        comments.push_back({uuid, writer.BaseInfo.RoleName, text, thumbs + given, given});
    };
    for (std::size_t i = 0; i < sayings().size() && !cast().empty(); ++i) {
        const std::size_t luck = static_cast<std::size_t>(talk.HeroId) * (i + 3) + i * 7;
        add(cast()[luck % cast().size()], sayings()[i].text(), static_cast<int>(luck % 97));
    }
    for (const std::string& text : talk.Said) add(role.game, text, 0);
    return comments;
}

Talk* talkOf(const Request& request) {
    const qyHeroRecord* hero = g_HeroTable.getRecord(request.body["HeroTemplateId"].integer());
    return hero ? &entryOf(kTalks.of(request.role), &Talk::HeroId, hero->id) : nullptr;
}

/// The best liked, then the others from the newest.
Reply pull(const Request& request) {
    const Talk* talk = talkOf(request);
    if (!talk) return EErrorCode::IllegalRequest;
    std::vector<HeroComment> comments = commentsOf(request.role, *talk);
    std::ranges::stable_sort(comments, std::greater(), &HeroComment::ThumbCnt);
    std::ranges::sort(comments | std::views::drop(kBest), std::greater(),
                      [](const HeroComment& comment) { return comment.UUID.integer(); });
    return Value::record({{"CommentList", toValue(comments)}});
}

Reply add(const Request& request) {
    Talk* talk = talkOf(request);
    const std::string text = request.body["Content"].text();
    if (!talk || text.empty() || text.size() > kMostBytes || talk->Said.size() >= kMostOwn)
        return EErrorCode::IllegalRequest;
    if (request.role.game.BaseInfo.VipLevel < HeroComment::kWriterVipLevel) return EErrorCode::NotOffered;
    talk->Said.push_back(text);
    return Value::record({{"Result", 1}, {"Comment", toValue(commentsOf(request.role, *talk).back())}});
}

Reply thumb(const Request& request) {
    Talk* talk = talkOf(request);
    const int uuid = request.body["UUID"].integer();
    if (!talk || uuid < 1 || uuid > std::ssize(commentsOf(request.role, *talk)) ||
        std::ranges::count(talk->Thumbed, uuid))
        return EErrorCode::IllegalRequest;
    talk->Thumbed.push_back(uuid);
    return Value::record();
}

const RegisterServices services{
    {MSG_ID::WS_HeroComment_PullComment_Req, pull},
    {MSG_ID::WS_HeroComment_AddComment_Req, add},
    {MSG_ID::WS_HeroComment_Thumb_Req, thumb},
};

}  // namespace
