/*
 * Serves the talk about heroes, mixing prepared sayings under the names of cast members with what
 * people on the server have written. Each role keeps its own comments and likes in the kTalks note
 * and shows them as a page, which talksOfPeople gathers from everybody. commentsOn merges it all
 * into one list for a hero, and the comment numbers tie likes to comments. pull sorts that list,
 * thumb looks up its target in it, and add appends to the writer's own note.
 */
#include <ranges>

#include "base/data/loadJson.h"
#include "base/text/TextCheck.h"
#include "localserver/Cast.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/ownNumber.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/HeroComment.h"
#include "tables/hero/qyHeroTable.h"

namespace {

// kMostOwn is the limit per hero and also the width of each writer's range of numbers. Changing it
// renumbers the comments, while the likes already stored keep the old numbers.
constexpr std::size_t kBest = 3, kMostOwn = 40, kMostBytes = 400;

/// What a player has added to the talk about one hero. All players of the server read it.
struct Talk {
    int HeroId = 0;
    std::vector<std::string> Said;
    /// When; what was said before the server noted it has no time.
    std::vector<std::int64_t> SaidTm;
    /// The numbers of the comments that they like.
    std::vector<int> Thumbed;
};
BOOST_DESCRIBE_STRUCT(Talk, (), (HeroId, Said, SaidTm, Thumbed))

const Note<std::vector<Talk>> kTalks{"HeroComments"};

const Value::List& sayings() {
    // Read once, at the first use. A file that can't be loaded leaves an empty Value in its place.
    static const Value all = loadJson("config/localserver/comments.json").value_or(Value());
    return all.items();
}

/// The number of a comment, `UUID`: the cast's count from 1, and each person has a range of their own.
int numberOf(const ToldId& writerId, std::size_t place) {
    // Writer 5 has the numbers 200 to 239, as places run from 0 to 39. The cast's sayings share
    // the same numbers from 1 on, so they must end before the lowest writer's range begins.
    return static_cast<int>(ownNumber(writerId) * static_cast<int>(kMostOwn) +
                            static_cast<std::int64_t>(place));
}

constexpr const char* kPage = "HeroComments";
const OnShown shown{[](const Role& role, Value& pages) {
    const auto& talks = kTalks.of(role);
    pages.set(kPage, talks.empty() ? Value() : toValue(talks));
}};

/// Of all people on the server, by player id.
std::map<ToldId, std::vector<Talk>> talksOfPeople(const Role& reader) {
    std::map<ToldId, std::vector<Talk>> all;
    for (const auto& [id, talks] : reader.server->shown(kPage)) all[id] = readAs<std::vector<Talk>>(talks);
    // Set last, so the reader's own note replaces the page shown under the same id, and a comment
    // just added is seen at once.
    all[reader.game.BaseInfo.PlayerId] = kTalks.of(reader);
    return all;
}

struct Said {
    HeroComment comment;
    std::int64_t time = 0;
};

/// What everybody has said about the hero, as the player sees it.
std::vector<Said> commentsOn(int heroId, const Role& reader) {
    std::vector<Said> comments;
    // Without a cast the loop doesn't run, which also keeps the remainder below from dividing by
    // zero.
    for (std::size_t i = 0; i < sayings().size() && !cast().empty(); ++i) {
        // Plain arithmetic, so the name and the first likes stay the same with each request. For
        // hero 10 and i = 2 it gives 10 * 5 + 14 = 64: with a cast of 50 that is member 14, and 64
        // likes.
        const std::size_t luck = static_cast<std::size_t>(heroId) * (i + 3) + i * 7;
        comments.push_back({{static_cast<int>(i) + 1, cast()[luck % cast().size()].BaseInfo.RoleName,
                             sayings()[i].text(), static_cast<int>(luck % 97)}});
    }
    // Holds a number once for each person who likes it, so counting the number counts the likes.
    std::multiset<int> thumbed;
    std::vector<int> ownThumbed;
    for (const auto& [writerId, talks] : talksOfPeople(reader)) {
        const auto talk = std::ranges::find(talks, heroId, &Talk::HeroId);
        if (talk == talks.end()) continue;
        // Who has only liked something needs no name, so the lookup is spared.
        const std::string writer =
            talk->Said.empty() ? "" : listedPlayer(reader, writerId)["RoleName"].text();
        for (std::size_t i = 0; i < talk->Said.size(); ++i)
            comments.push_back({{numberOf(writerId, i), writer, talk->Said[i]},
                                i < talk->SaidTm.size() ? talk->SaidTm[i] : 0});
        thumbed.insert(talk->Thumbed.begin(), talk->Thumbed.end());
        if (writerId == reader.game.BaseInfo.PlayerId) ownThumbed = talk->Thumbed;
    }
    // A second pass, because a person's likes can belong to a writer who is read before or after
    // them.
    for (Said& said : comments) {
        const int number = static_cast<int>(ownNumber(said.comment.UUID));
        said.comment.ThumbCnt += static_cast<int>(thumbed.count(number));
        said.comment.hasThumb = std::ranges::count(ownThumbed, number) > 0 ? 1 : 0;
    }
    return comments;
}

Talk* talkOf(const Request& request) {
    const qyHeroRecord* hero = g_HeroTable.getRecord(request.body["HeroTemplateId"].integer());
    // The hero table is asked first, so an unknown hero gives null. Otherwise the pointer leads
    // into the role's note, and changes through it last.
    return hero ? &entryOf(kTalks.of(request.role), &Talk::HeroId, hero->id) : nullptr;
}

/// The best liked, then the others from the newest.
Reply pull(const Request& request) {
    const Talk* talk = talkOf(request);
    if (!talk) return EErrorCode::IllegalRequest;
    std::vector<Said> said = commentsOn(talk->HeroId, request.role);
    std::ranges::stable_sort(said, std::greater(), [](const Said& one) { return one.comment.ThumbCnt; });
    // The first sort has put the three best liked in front. This one orders just the rest by time,
    // with the higher number first among equal times. Sayings of the cast have time 0 and so come
    // after all that was noted with a time.
    std::ranges::sort(said | std::views::drop(kBest), std::greater(),
                      [](const Said& one) { return std::pair(one.time, ownNumber(one.comment.UUID)); });
    Value comments = Value::list();
    for (const Said& one : said) comments.push(toValue(one.comment));
    return Value::record({{"CommentList", comments}});
}

Reply add(const Request& request) {
    Talk* talk = talkOf(request);
    const std::string text = request.body["Content"].text();
    // The limit is in bytes: a text of three-byte characters may have 133 of them. The null check
    // must stay first, since talk is used further on in the condition.
    if (!talk || trimmed(text).empty() || !qyUtil::isValidText(text) || text.size() > kMostBytes ||
        talk->Said.size() >= kMostOwn)
        return EErrorCode::IllegalRequest;
    const BaseInfo& writer = request.role.game.BaseInfo;
    if (writer.VipLevel < HeroComment::kWriterVipLevel) return EErrorCode::NotOffered;
    // Taken before the text is appended, while the size is still the place that the new comment
    // will get.
    const int number = numberOf(request.role.game.BaseInfo.PlayerId, talk->Said.size());
    // Fills missing times with 0, so that the new time gets the same place as its text.
    talk->SaidTm.resize(talk->Said.size());
    talk->Said.push_back(text);
    talk->SaidTm.push_back(serverTime());
    return Value::record({{"Result", 1}, {"Comment", toValue(HeroComment{number, writer.RoleName, text})}});
}

Reply thumb(const Request& request) {
    Talk* talk = talkOf(request);
    if (!talk) return EErrorCode::IllegalRequest;
    const auto said = commentsOn(talk->HeroId, request.role);
    // Searching the hero's own list means that a like can go only to a comment that exists there,
    // and its mark shows whether this player has liked it before.
    const auto liked = std::ranges::find(said, ownNumber(request.body["UUID"]),
                                         [](const Said& one) { return ownNumber(one.comment.UUID); });
    if (liked == said.end() || liked->comment.hasThumb == 1) return EErrorCode::IllegalRequest;
    talk->Thumbed.push_back(static_cast<int>(ownNumber(liked->comment.UUID)));
    return Value::record();
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_HeroComment_PullComment_Req, pull},
    {MSG_ID::WS_HeroComment_AddComment_Req, add},
    {MSG_ID::WS_HeroComment_Thumb_Req, thumb},
};

}  // namespace
