#pragma once
#include "protocol/records/LegionDetail.h"
#include "tables/common/AwardEnums.h"

/// The members of the player's legion, the highest offices first.
struct LegionPeople {
    struct Merits {
        int Donate = 0;
    };
    struct Member {
        PlayerInfo PlayerBaseInfo;
        Merits MemberBaseInfo;

        ToldId id() const { return PlayerBaseInfo.PlayerId; }
    };
    std::vector<Member> MemberList;
};
BOOST_DESCRIBE_STRUCT(LegionPeople::Merits, (), (Donate))
BOOST_DESCRIBE_STRUCT(LegionPeople::Member, (), (PlayerBaseInfo, MemberBaseInfo))
BOOST_DESCRIBE_STRUCT(LegionPeople, (), (MemberList))

/// Something that a member did.
struct LegionLogEntry {
    ELegionLogType Type{};
    std::string RoleName;
    int Value = 0;
    /// The currency of a donation.
    ECommonAwardType VType{};
    std::int64_t Tm = 0;
};
BOOST_DESCRIBE_STRUCT(LegionLogEntry, (), (Type, RoleName, Value, VType, Tm))

/// Who has bought a blessing.
struct LegionBlessLogEntry {
    std::string RoleName;
    EAttrType AttrType{};
    int Cost = 0;
    /// In percent.
    double Addition = 0;
    std::int64_t Tm = 0;
};
BOOST_DESCRIBE_STRUCT(LegionBlessLogEntry, (), (RoleName, AttrType, Cost, Addition, Tm))

/// What a member has had of a red packet.
struct LegionPacketShare {
    std::string RoleName;
    int Gain = 0;
};
BOOST_DESCRIBE_STRUCT(LegionPacketShare, (), (RoleName, Gain))

/// A legion as everybody sees it.
struct ListedLegion : LegionDetail::Base {
    int Rank = 0;
    PlayerInfo LeaderInfo;
};
BOOST_DESCRIBE_STRUCT(ListedLegion, (LegionDetail::Base), (Rank, LeaderInfo))

/// Some of the server's legions.
struct LegionPage {
    /// From 1.
    int Page = 1;
    int PageSize = 0;
    /// Of all.
    int LegionCount = 0;
    std::vector<ListedLegion> LegionList;
};
BOOST_DESCRIBE_STRUCT(LegionPage, (), (Page, PageSize, LegionCount, LegionList))
