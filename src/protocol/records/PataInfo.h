/*
 * Holds one player's tower climb as plain nested records, with no logic beyond a comparison. The
 * top record gathers the present state, the opponent, the buffs on sale, the award cards, the
 * claimed scores and the sweep. Offers and cards serve both the normal climb and the sweep, so a
 * change to either type reaches both. The descriptions at the end list the members by name for
 * generic code, and must be kept in step with the fields.
 */
#pragma once
#include "base/data/Changes.h"
#include "base/data/Maybe.h"
#include "protocol/records/BattleInfo.h"
#include "protocol/records/ScoreStep.h"
#include "tables/common/Award.h"
#include "tables/tower/TowerEnums.h"

/// A player's climb up the tower.
struct PataInfo {
    static constexpr const char* kToldAs = "PataInfo";

    struct Buff {
        int BuffId = 0;
        /// For how many more battles.
        int Count = 0;
    };
    struct Base {
        int Layer = 1;
        /// The highest layer ever reached.
        int BestLayer = 1;
        int TotalScore = 0;
        int DayScore = 0;
        std::vector<Buff> BuffList;
        EPataStateType Mode = EPataStateType::Normal;
        /// Up to this layer today's sweep reaches.
        int TodaySaoDangLayer = 0;
    };

    struct Opponent {
        BattleInfo::Player PlayerBaseInfo;
        std::vector<BattleInfo::HeroBase> HeroList;
    };
    struct FightLayer {
        /// 1 once the opponent is beaten.
        int FightResultState = 0;
        // Empty is not the same as an opponent with default values, and the comparison below keeps
        // the two apart.
        Maybe<Opponent> PlayerInfo;
    };

    struct Offer {
        /// Its place, 1 to 3.
        int SkillIndex = 0;
        int BuffId = 0;
        /// 1 once bought.
        int State = 0;
        int Count = 0;
        Award CostItem;
    };
    struct BuffLayer {
        std::vector<Offer> BuffBuyList;
    };

    // Look a card up by Index, not by its position: if only the third is turned, it is
    // BrandList[0] with Index 3.
    struct Card {
        /// Its place, 1 to 3.
        int Index = 0;
        std::vector<Award> AwardList;
    };
    struct Cards {
        int Layer = 0;
        /// Those that are turned.
        std::vector<Card> BrandList;
        /// What they may hide.
        std::vector<Award> AwardList;
    };
    struct AwardLayer {
        Cards AwardLayerInfo;
    };

    struct ScoreAwards {
        /// Those that are claimed.
        std::vector<ScoreStep> IndexList;
    };

    struct Offers {
        int Layer = 0;
        std::vector<Offer> BuyList;
    };
    struct LayerAwards {
        int Layer = 0;
        std::vector<Award> AwardList;
    };
    struct Sweep {
        EPataSaoDangStateType Index{};
        std::vector<LayerAwards> AwardList;
        Cards TurnBrandInfo;
        // Unlike the top record's member of the same name, this one carries its layer, and its
        // list is called BuyList.
        Offers BuffLayerInfo;
    };
    // A wrapper that adds a level: from the top record, the sweep's stage is
    // SaoDangInfo.SaoDangInfo.Index.
    struct Sweeping {
        Sweep SaoDangInfo;
    };

    Base BaseInfo;
    FightLayer FightLayerInfo;
    BuffLayer BuffLayerInfo;
    AwardLayer AwardLayerInfo;
    ScoreAwards ScoreAwardInfo;
    Sweeping SaoDangInfo;
};

BOOST_DESCRIBE_STRUCT(PataInfo::Buff, (), (BuffId, Count))
BOOST_DESCRIBE_STRUCT(PataInfo::Base, (),
                      (Layer, BestLayer, TotalScore, DayScore, BuffList, Mode, TodaySaoDangLayer))
BOOST_DESCRIBE_STRUCT(PataInfo::Opponent, (), (PlayerBaseInfo, HeroList))
inline bool operator==(const Maybe<PataInfo::Opponent>& one, const Maybe<PataInfo::Opponent>& other) {
    // Contents are compared only when both sides have them. Otherwise two empty sides are equal
    // (false == false), and an empty one differs from a filled one.
    return one && other ? isSame(*one, *other) : one.has_value() == other.has_value();
}
BOOST_DESCRIBE_STRUCT(PataInfo::FightLayer, (), (FightResultState, PlayerInfo))
BOOST_DESCRIBE_STRUCT(PataInfo::Offer, (), (SkillIndex, BuffId, State, Count, CostItem))
BOOST_DESCRIBE_STRUCT(PataInfo::BuffLayer, (), (BuffBuyList))
BOOST_DESCRIBE_STRUCT(PataInfo::Card, (), (Index, AwardList))
BOOST_DESCRIBE_STRUCT(PataInfo::Cards, (), (Layer, BrandList, AwardList))
BOOST_DESCRIBE_STRUCT(PataInfo::AwardLayer, (), (AwardLayerInfo))
BOOST_DESCRIBE_STRUCT(PataInfo::ScoreAwards, (), (IndexList))
BOOST_DESCRIBE_STRUCT(PataInfo::Offers, (), (Layer, BuyList))
BOOST_DESCRIBE_STRUCT(PataInfo::LayerAwards, (), (Layer, AwardList))
BOOST_DESCRIBE_STRUCT(PataInfo::Sweep, (), (Index, AwardList, TurnBrandInfo, BuffLayerInfo))
BOOST_DESCRIBE_STRUCT(PataInfo::Sweeping, (), (SaoDangInfo))
BOOST_DESCRIBE_STRUCT(PataInfo, (),
                      (BaseInfo, FightLayerInfo, BuffLayerInfo, AwardLayerInfo, ScoreAwardInfo, SaoDangInfo))
