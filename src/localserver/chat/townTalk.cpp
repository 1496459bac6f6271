/*
 * Makes up the cast's talk and news after the fact. No timer runs here: a heartbeat or an arriving
 * player calls catchUpWithTalk, which works out what was said since the last call. momentsOf gives
 * the times and luckOf picks the words for each. How far this has come is kept once for the whole
 * server, so a stretch of time is told once, whoever sets it off.
 */
#include "localserver/chat/townTalk.h"

#include "base/data/loadJson.h"
#include "base/util/Durations.h"
#include "localserver/Cast.h"
#include "localserver/HeartBeat.h"
#include "localserver/ServerTime.h"
#include "localserver/chat/Channels.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/WarCalendar.h"
#include "localserver/ownNumber.h"
#include "localserver/rank/Offices.h"
#include "protocol/chat/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/tavern/qyBarPoolTable.h"

// The cast talks in the channels, and now and then one of them has a stroke of luck of which all hear.
namespace {

/// How often each of them does so. Few may speak without a horn.
constexpr double kWorldLinesADay = 5, kHornsADay = 1, kLegionLinesADay = 8, kStoriesADay = 0.3;
/// Clients forget what is older.
constexpr std::int64_t kRemembered = 8 * kHour;

// Up to when the talk has been worked out. It starts at 0, so at first kRemembered alone decides
// how far back to go.
struct Talk {
    std::int64_t HeardTm = 0;
};
BOOST_DESCRIBE_STRUCT(Talk, (), (HeardTm))

/// Always the same for the same moment of the same player.
std::size_t luckOf(const GameData& other, std::int64_t time) {
    // The product spreads neighbouring times apart, and the division drops its lowest ten bits,
    // because callers take remainders, which would otherwise lean on them. Unsigned, so an
    // overflow just wraps around.
    constexpr std::size_t kStride = 2654435761U, kRough = 1 << 10;
    return (static_cast<std::size_t>(time) + static_cast<std::size_t>(ownNumber(other.BaseInfo.PlayerId))) *
           kStride / kRough;
}

// --- what they say ----------------------------------------------------------------------------------------

const Value& sayings() {
    // Loaded once. If that fails the value is empty, and lineOf then leaves its lines without
    // text.
    static const Value all = loadJson("config/localserver/sayings.json").value_or(Value());
    return all;
}

bool needsHorn(const GameData& speaker) { return speaker.BaseInfo.VipLevel < kChatVipLevel; }

double worldLinesADay(const GameData& speaker) {
    if (!needsHorn(speaker)) return kWorldLinesADay;
    // From kHornVipLevel up to kChatVipLevel they speak by horn, once a day; below both not at
    // all.
    return speaker.BaseInfo.VipLevel < kHornVipLevel ? 0 : kHornsADay;
}

ChatMessage lineOf(const GameData& speaker, EChatType channel, std::int64_t time) {
    const Value& known = sayings()[channel == EChatType::EWorld ? "World" : "Legion"];
    const int office = officeOf(speaker);
    ChatMessage line = signedBy(speaker.BaseInfo, {office, g_OfficeTable.getQuality(office)},
                                {.ChatType = channel, .IsHorn = needsHorn(speaker) ? 1 : 0});
    if (known.size() > 0) line.ChatMsg = known[luckOf(speaker, time) % known.size()].text();
    // signedBy has put in the present time, but the line belongs to its own moment.
    line.ChatTm = static_cast<double>(time);
    return line;
}

void hear(Players& players, const ChatMessage& line, int legion) {
    // Legion 0 stands for the world channel.
    keepLine(legion == 0 ? worldLines(players) : legionLines(players, legion), line);
    // Older lines are kept but not sent as notices, so catching up on hours doesn't flood those
    // online.
    if (line.ChatTm + kNewsSeconds < static_cast<double>(serverTime())) return;
    for (Role* listener : players.online()) {
        if (legion == 0 || kLegion.of(*listener).LegionId == legion)
            listener->notices.emplace_back(MSG_ID::WS_Chat_Ntf, toValue(line));
    }
}

void talk(Players& players, std::int64_t from) {
    // Sorted by time across all speakers, because the channels keep lines in the order they come
    // and drop the front one as the oldest. Two lines may share a second.
    std::multimap<std::int64_t, std::pair<ChatMessage, int>> lines;
    for (const GameData& speaker : cast()) {
        const double linesADay = worldLinesADay(speaker);
        if (linesADay == 0) continue;
        for (const std::int64_t time : momentsOf(speaker, linesADay, from, serverTime()))
            lines.emplace(time, std::pair(lineOf(speaker, EChatType::EWorld, time), 0));
        // Whoever would need a horn in the world channel stays silent in the legion too.
        const CastLegion* legion = needsHorn(speaker) ? nullptr : legionOf(speaker);
        if (!legion) continue;
        for (const std::int64_t time : momentsOf(speaker, kLegionLinesADay, from, serverTime()))
            lines.emplace(time, std::pair(lineOf(speaker, EChatType::ELegion, time), legion->id));
    }
    for (const auto& [time, line] : lines) hear(players, line.first, line.second);
}

// --- what is told of them ---------------------------------------------------------------------------------

Story storyOf(const GameData& other, std::int64_t time) {
    const std::string& name = other.BaseInfo.RoleName;
    const std::size_t luck = luckOf(other, time);
    constexpr int kGemLevel = 6, kDiamonds = 888;
    // Remainders 3 and 4 both tell of a recruit, so that is two in five. Dividing by 5 first
    // leaves a part the switch hasn't used: luck 36 is case 1, then 7 % 4 is 3, which makes 4
    // times 888, or 3552 diamonds.
    switch (luck % 5) {
        case 0:
            return {
                time, News::ComposedGem, {name, kColorOfNews, kGemLevel + static_cast<int>(luck / 5 % 3)}};
        case 1:
            return {time, News::WonDiamonds, {name, kDiamonds * (1 + static_cast<int>(luck / 5 % 4))}};
        case 2:
            return {time, News::FiveSockets, {name}};
        default: {
            const std::vector<int> heroes = barPool(EBarType::Normal).getIdListByRarity(ERarityType::S);
            // An empty pool would mean a remainder by zero, so the id is 0 then.
            const int hero = heroes.empty() ? 0 : heroes[luck / 5 % heroes.size()];
            return {time, News::Recruited, {name, kColorOfNews, g_HeroTable.getOrEmpty(hero).name.text}};
        }
    }
}

std::vector<Story> storiesSince(std::int64_t from) {
    std::vector<Story> stories;
    for (const GameData& other : cast()) {
        for (const std::int64_t time : momentsOf(other, kStoriesADay, from, serverTime()))
            stories.push_back(storyOf(other, time));
    }
    if (const std::int64_t war = warCalendar().ApplyStartTm; war > from)
        stories.push_back({war, News::WarApplication, {}});
    // Gathered speaker by speaker, they must be put in order of time before the system channel
    // keeps them.
    std::ranges::stable_sort(stories, {}, &Story::time);
    return stories;
}

const OnHeartBeat heard{[](Role& role) {
    if (role.server) catchUpWithTalk(*role.server);
}};

}  // namespace

void catchUpWithTalk(Players& players) {
    std::int64_t& heardUntil = players.common.open<Talk>("Talk").HeardTm;
    // The mark moves on before anything is told, so the next call begins where this one ends.
    // After two quiet days only the last eight hours are made up.
    const std::int64_t from = std::max(std::exchange(heardUntil, serverTime()), serverTime() - kRemembered);
    talk(players, from);
    for (const Story& story : storiesSince(from)) tellServer(players, story);
}
