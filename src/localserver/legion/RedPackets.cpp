#include <random>

#include "base/text/TextCheck.h"
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionHongbaoTable.h"

// Money that members leave for each other. A packet lasts until the day ends.
namespace {

/// A character takes four bytes at most, and a masked one becomes five stars.
constexpr std::size_t kMostBytes = 5 * MAX_CHAT_LEN;

struct RedPacket {
    int Id = 0;
    int Type = 0;
    std::string RoleName;
    std::string Desc;
    std::int64_t SentTm = 0;
    /// 1 when the player has had a share.
    int State = 0;
    std::vector<int> Shares;
    /// The largest first.
    std::vector<LegionPacketShare> TakenShares;

    int takeShare(const std::string& name) {
        const int gain = Shares.back();
        Shares.pop_back();
        TakenShares.push_back({name, gain});
        std::ranges::stable_sort(TakenShares, std::greater(), &LegionPacketShare::Gain);
        return gain;
    }
    /// Orders by age as a text too.
    std::string uuid() const { return fmt::format("{:010}", Id); }
};
BOOST_DESCRIBE_STRUCT(RedPacket, (), (Id, Type, RoleName, Desc, SentTm, State, Shares, TakenShares))

struct RedPackets {
    int LastId = 0;
    int SentToday = 0;
    int GainedToday = 0;
    std::vector<RedPacket> Packets;
};
BOOST_DESCRIBE_STRUCT(RedPackets, (), (LastId, SentToday, GainedToday, Packets))

const Note<RedPackets> kRedPackets{"LegionRedPackets"};

Award contentOf(const qyLegionHongbaoRecord& kind) {
    return kind.hongbao.empty() ? Award{} : kind.hongbao.front();
}

std::vector<int> split(const qyLegionHongbaoRecord& kind) {
    static std::mt19937 dice{static_cast<unsigned>(serverTime())};
    std::vector<int> shares(static_cast<std::size_t>(std::max(kind.num, 1)), kind.min);
    int left = std::max(contentOf(kind).awardCount - kind.num * kind.min, 0);
    for (int open = kind.num; open > 1; --open) {
        const int more = std::uniform_int_distribution(0, 2 * left / open)(dice);
        shares[static_cast<std::size_t>(open - 1)] += more;
        left -= more;
    }
    shares.front() += left;
    return shares;
}

LegionInfo::RedPackets today(const Role& role) {
    const RedPackets& all = kRedPackets.of(role);
    const LegionSettings::RedPackets& most = m_kLegionBaseCfg.hongbao;
    return {all.SentToday, most.sendNum, all.GainedToday, most.gainNum};
}

RedPacket& addPacket(Role& role, const qyLegionHongbaoRecord& kind, std::string sender, std::string wishes) {
    RedPackets& all = kRedPackets.of(role);
    all.Packets.push_back({.Id = ++all.LastId,
                           .Type = kind.type,
                           .RoleName = std::move(sender),
                           .Desc = std::move(wishes),
                           .SentTm = serverTime(),
                           .Shares = split(kind)});
    return all.Packets.back();
}

std::vector<std::string> otherMembers(const Role& role) {
    std::vector<std::string> names;
    for (const LegionMember& member : kLegion.of(role).Members) {
        if (const GameData* other = findInCast(member.PlayerId)) names.push_back(other->BaseInfo.RoleName);
    }
    return names;
}

/// Each of the others looks for packets every hour. Of theirs they leave something for the player.
void letOthersTake(Role& role) {
    constexpr double kLooksADay = 24;
    constexpr std::size_t kLeftForThePlayer = 3;
    const std::string& own = role.game.BaseInfo.RoleName;
    for (RedPacket& packet : kRedPackets.of(role).Packets) {
        const std::size_t left = packet.RoleName == own || packet.State == 1 ? 0 : kLeftForThePlayer;
        for (const LegionMember& member : kLegion.of(role).Members) {
            if (packet.Shares.size() <= left) break;
            const GameData* other = findInCast(member.PlayerId);
            if (!other || timesDone(*other, kLooksADay, packet.SentTm, serverTime()) == 0) continue;
            const std::string& name = other->BaseInfo.RoleName;
            if (name != packet.RoleName &&
                !std::ranges::count(packet.TakenShares, name, &LegionPacketShare::RoleName))
                packet.takeShare(name);
        }
    }
}

/// Some of the cast leave packets as the day begins.
void letOthersSend(Role& role) {
    constexpr std::pair<int, std::string_view> kSent[] = {{1, "大家辛苦了！"}, {3, ""}, {2, "军团昌盛！"}};
    const std::vector<std::string> members = otherMembers(role);
    std::size_t sender = 0;
    for (const auto& [type, wishes] : kSent) {
        const qyLegionHongbaoRecord* kind = g_LegionHongbaoTable.getRecord(type);
        if (!kind || sender >= members.size()) return;
        addPacket(role, *kind, members[sender++], std::string(wishes)).SentTm = startOfToday();
    }
    letOthersTake(role);
}

void beginDay(Role& role) {
    RedPackets& all = kRedPackets.of(role);
    all = {.LastId = all.LastId};
    letOthersSend(role);
}

/// Changing the legion gives no second helping.
void beginInLegion(Role& role) {
    kRedPackets.of(role).Packets.clear();
    letOthersSend(role);
}

const OnNewDay newPackets{beginDay};
const OnLegionEntered begun{beginInLegion};

LegionDetail::RedPacket forClient(const RedPacket& packet) {
    return {.UUID = ToldId(packet.uuid()),
            .Type = packet.Type,
            .RoleName = packet.RoleName,
            .Desc = packet.Desc,
            .State = packet.State,
            .SendCount = static_cast<int>(packet.Shares.size() + packet.TakenShares.size()),
            .LeftCount = static_cast<int>(packet.Shares.size())};
}

std::vector<LegionDetail::RedPacket> allPackets(const Role& role) {
    std::vector<LegionDetail::RedPacket> packets;
    for (const RedPacket& packet : kRedPackets.of(role).Packets) packets.push_back(forClient(packet));
    return packets;
}

Reply tellPackets(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::Hongbao)) return *refusal;
    letOthersTake(request.role);
    return Value::record({{"LegionHongbao", toValue(allPackets(request.role))}});
}

Reply send(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Hongbao)) return *refusal;
    const qyLegionHongbaoRecord* kind = g_LegionHongbaoTable.getRecord(request.body["Type"].integer());
    const std::string wishes = qyUtil::repValidText(request.body["Desc"].text());
    if (!kind || wishes.size() > kMostBytes) return EErrorCode::IllegalRequest;
    if (role.game.BaseInfo.VipLevel < kind->needVip) return EErrorCode::LegionVipTooLow;
    if (today(role).leftToSend() == 0) return EErrorCode::NoRedPacketsLeft;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, kind->diamond}})) return *lack;
    ++kRedPackets.of(role).SentToday;
    giveAwards(role, kind->awardList);
    addPacket(role, *kind, role.game.BaseInfo.RoleName, wishes);
    return Value::record(
        {{"LegionInfo", toValue(legionInfo(role))}, {"LegionHongbao", toValue(allPackets(role))}});
}

bool mayTake(const Role& role, const RedPacket& packet) {
    return packet.State == 0 && !packet.Shares.empty() && today(role).leftToGain() > 0;
}

/// Where there is nothing to take, the answer only tells who has taken what.
Reply takeOrLook(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Hongbao)) return *refusal;
    letOthersTake(role);
    auto& packets = kRedPackets.of(role).Packets;
    const auto packet = std::ranges::find(packets, request.body["UUID"].text(), &RedPacket::uuid);
    if (packet == packets.end()) return EErrorCode::RedPacketGone;
    if (mayTake(role, *packet)) {
        Award share = contentOf(g_LegionHongbaoTable.getOrEmpty(packet->Type));
        share.awardCount = packet->takeShare(role.game.BaseInfo.RoleName);
        giveAwards(role, {share});
        packet->State = 1;
        ++kRedPackets.of(role).GainedToday;
    }
    return Value::record({{"LegionInfo", toValue(legionInfo(role))},
                          {"HongbaoDetail", toValue(forClient(*packet))},
                          {"LogList", toValue(packet->TakenShares)}});
}

const OnLegionInfo limits{[](const Role& role, LegionInfo& info) { info.Hongbao = today(role); }};
const OnLegionDetail packets{
    [](const Role& role, LegionDetail& detail) { detail.LegionHongbao = allPackets(role); }};

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionGame_SendHongbao_Req, send},
                                                   {MSG_ID::WS_LegionGame_GainHongbao_Req, takeOrLook},
                                                   {MSG_ID::WS_LegionGame_GetHongbao_Req, tellPackets}};

}  // namespace
