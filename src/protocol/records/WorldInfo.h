#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"
#include "tables/world/WorldEnums.h"

/// A player's part of the world map.
struct WorldInfo {
    /// A resource point that was seen, but is held by others.
    struct ViewNode {
        int NodeId = 0;
        /// The level of its defenders.
        int NpcLevel = 0;
        /// When others may be looked for, by the server's clock.
        std::int64_t RefreshTm = 0;
    };
    struct HoldNode {
        int NodeId = 0;
        /// When its store is full.
        std::int64_t FullTm = 0;
        /// What it yields in an hour.
        double Output = 0;
    };
    struct Team {
        std::int64_t EndTm = 0;
        std::vector<int> HeroList;
        /// How often the chance of a double award was raised for it.
        int Count = 0;
    };
    struct TaskNode {
        int NodeId = 0;
        /// The teams that were sent today.
        int DailyCount = 0;
        std::vector<Team> TeamList;
    };
    struct GodDomain {
        int NodeId = 0;
    };
    /// A caravan, which belongs to another player.
    struct HorseCar {
        int NodeId = 0;
        ToldId PlayerId;
        /// Of its guards. Servers that tell none send the owner as they are.
        double FV = 0;
    };
    /// A game of rock, paper and scissors.
    struct FaceGame {
        int NodeId = 0;
        /// The two hands of the last round; none before the first.
        EWorldFace Face{};
        EWorldFace OtherFace{};

        bool isDecided() const { return Face != OtherFace; }
        bool isWon() const {
            using enum EWorldFace;
            return (Face == Rock && OtherFace == Scissors) || (Face == Scissors && OtherFace == Paper) ||
                   (Face == Paper && OtherFace == Rock);
        }
    };
    /// Servers write it as a bare number or as a record.
    struct AwardBox {
        int NodeId = 0;

        void readFrom(const Value& from) { NodeId = (from.isRecord() ? from["NodeId"] : from).integer(); }
        Value written() const { return NodeId; }
        bool operator==(const AwardBox&) const = default;
    };
    /// A trail to the tombs. 0 for the place where there is none.
    struct BgzClue {
        int NodeId = 0;
        /// How often somebody was bribed, and whether one of them talked.
        int BribeCount = 0;
        bool IsFound = false;
    };
    /// The travelling merchant, who stands at place 0 when he is nowhere.
    struct Shop {
        int NodeId = 0;
        std::int64_t EndTm = 0;
    };

    /// The places that are open.
    std::vector<int> NodeList;
    std::vector<ViewNode> ViewNodeList;
    std::vector<HoldNode> HoldNodeList;
    std::vector<TaskNode> TaskList;
    std::vector<GodDomain> GodDomainList;
    /// Blank places on which something waits that nobody has looked at yet.
    std::vector<int> SpecialList;
    std::vector<HorseCar> HorseCarList;
    std::vector<FaceGame> FaceList;
    std::vector<AwardBox> AwardBoxList;
    BgzClue BgzInfo;
    Shop ShopInfo;
    Value SettleList;

    /// What was found on a blank place.
    std::optional<EWorldSpecialNode> specialAt(int nodeId) const;
};
BOOST_DESCRIBE_STRUCT(WorldInfo::ViewNode, (), (NodeId, NpcLevel, RefreshTm))
BOOST_DESCRIBE_STRUCT(WorldInfo::HoldNode, (), (NodeId, FullTm, Output))
BOOST_DESCRIBE_STRUCT(WorldInfo::Team, (), (EndTm, HeroList, Count))
BOOST_DESCRIBE_STRUCT(WorldInfo::TaskNode, (), (NodeId, DailyCount, TeamList))
BOOST_DESCRIBE_STRUCT(WorldInfo::GodDomain, (), (NodeId))
BOOST_DESCRIBE_STRUCT(WorldInfo::HorseCar, (), (NodeId, PlayerId, FV))
BOOST_DESCRIBE_STRUCT(WorldInfo::FaceGame, (), (NodeId, Face, OtherFace))
BOOST_DESCRIBE_STRUCT(WorldInfo::BgzClue, (), (NodeId, BribeCount, IsFound))
BOOST_DESCRIBE_STRUCT(WorldInfo::Shop, (), (NodeId, EndTm))
BOOST_DESCRIBE_STRUCT(WorldInfo, (),
                      (NodeList, ViewNodeList, HoldNodeList, TaskList, GodDomainList, SpecialList,
                       HorseCarList, FaceList, AwardBoxList, BgzInfo, ShopInfo, SettleList))

/// The entry of a list that stands at a place, or null.
template <class Entries>
auto* entryAt(Entries& entries, int nodeId) {
    const auto found =
        std::ranges::find_if(entries, [nodeId](const auto& entry) { return entry.NodeId == nodeId; });
    return found == entries.end() ? nullptr : &*found;
}

inline std::optional<EWorldSpecialNode> WorldInfo::specialAt(int nodeId) const {
    using enum EWorldSpecialNode;
    if (ShopInfo.NodeId == nodeId) return Shop;
    if (BgzInfo.NodeId == nodeId) return BgzClue;
    if (entryAt(AwardBoxList, nodeId)) return AwardBox;
    if (entryAt(FaceList, nodeId)) return Face;
    if (entryAt(HorseCarList, nodeId)) return HorseCar;
    return std::nullopt;
}
