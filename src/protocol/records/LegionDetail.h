#pragma once
#include "base/data/Maybe.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/common/ClaimState.h"
#include "tables/hero/HeroEnums.h"
#include "tables/legion/LegionEnums.h"

/// A legion as its members are told of it: itself, and what stands in its town.
struct LegionDetail {
    struct Renaming {
        std::int64_t LastTm = 0;
    };
    struct Base {
        ToldId LegionId;
        std::string LegionName;
        int IconId = 0;
        int Level = 0;
        double FV = 0;
        std::string Signature;
        /// 1 when the leaders want to approve of who joins.
        int Confirm = 0;
        /// The lowest level of a player who may join.
        int LimitLvl = 0;
        int MemberCount = 0;
        int MaxMemberCount = 0;
        Renaming ChangeName;
    };

    struct Managers {
        ToldId LeaderId;
        std::vector<ToldId> Adviser;
        /// When the legion may have another leader.
        std::int64_t LeaderChangeCD = 0;

        ELegionOffice officeOf(const ToldId& playerId) const {
            if (playerId == 0) return ELegionOffice::Member;
            if (playerId == LeaderId) return ELegionOffice::Leader;
            return std::ranges::count(Adviser, playerId) ? ELegionOffice::Adviser : ELegionOffice::Member;
        }
    };

    /// What donations have made of a building; a new one has level 1.
    struct Tech {
        ELegionTechType LegionTechId{};
        int Level = 1;
        int Exp = 0;

        /// What the level allows: members, games, places. 0 for a building without levels.
        int limit() const;
        /// What leads to the next one.
        int expNeeded() const;
        bool isHighest() const;
    };
    struct Techs {
        std::vector<Tech> LegionTech;
        ELegionTechType RecommendTech = ELegionTechType::Legion;

        /// Of a building that the legion doesn't list, a new one.
        Tech of(ELegionTechType id) const {
            const auto found = std::ranges::find(LegionTech, id, &Tech::LegionTechId);
            return found == LegionTech.end() ? Tech{id} : *found;
        }
    };
    /// What all members have donated today, and how much of it makes buildings grow.
    struct Donations {
        int DailyDonate = 0;
        int MaxDonate = 0;

        bool areEnough() const { return DailyDonate >= MaxDonate; }
    };

    /// A place of the training ground.
    struct Training {
        /// From 1.
        int Index = 0;
        int TemplateId = 0;
        std::int64_t EndTm = 0;
        int TrainMode = 0;
        ELegionTrainState State{};
    };

    /// Five reels, and the more of them show the hero's head, the better the award.
    struct LuckyCat {
        static constexpr int kReels = 5, kHead = 7;

        /// 1 while a game waits to go on or to be collected.
        int State = 0;
        /// Games begun today.
        int OpenCount = 0;
        int ContinueCount = 0;
        /// What each reel shows.
        std::vector<int> LevelState{2, 5, 1, 6, 3};

        bool isRunning() const { return State != 0; }
        int heads() const { return static_cast<int>(std::ranges::count(LevelState, kHead)); }
    };

    /// A day's party, at which every member has one share.
    struct Party {
        enum class State { Coming, Open, Over };

        State OpenState{};
        /// 0 until the player has had a share.
        int SelfState = 0;
        int LeftTili = 0;
        /// Of a luxury share.
        int DiamondCost = 0;

        bool isTaken() const { return SelfState != 0; }
        // Of the stamina that a share brings.
        static int luxuryShare(int share) { return 2 * share; }
        static int leftoverShare(int share) { return share * 4 / 5; }
    };

    /// Makes one attribute of all heroes stronger for a while.
    struct Blessing {
        EAttrType AttrType{};
        int Level = 0;
        std::int64_t EndTm = 0;
        int MaxLevel = 0;
        /// In percent.
        double Addition = 0;
        /// What the next level costs, in diamonds, and who may buy it.
        int Cost = 0;
        int VipLevel = 0;

        bool isActive(double now) const { return Level > 0 && static_cast<double>(EndTm) > now; }
    };

    /// Money that a member has left for the others.
    struct RedPacket {
        /// Orders them by age.
        ToldId UUID;
        int Type = 0;
        std::string RoleName;
        std::string Desc;
        /// 1 when the player has had a share.
        int State = 0;
        int SendCount = 0;
        int LeftCount = 0;

        bool isOffered() const { return State == 0 && LeftCount > 0; }
    };

    /// A member who has hurt a boss.
    struct Hunter {
        ::PlayerInfo PlayerInfo;
        double HurtHp = 0;
    };
    struct Boss {
        int BossId = 0;
        ELegionBossState State{};
        /// In percent.
        double LeftHp = 100;
        /// 0 until the legion beats it for the first time.
        std::int64_t FirstKillTm = 0;
        ClaimState AwardState{};
        /// Who has hurt it most.
        Maybe<Hunter> BestHurtInfo;

        bool isBeaten() const { return State == ELegionBossState::Pass; }
    };

    Base LegionBaseInfo;
    Managers ManagerInfo;
    Techs LegionTechInfo;
    Donations DonateBaseInfo;
    std::vector<Training> Train;
    Maybe<LuckyCat> Rolling;
    Maybe<Party> LegionDinner;
    Maybe<std::vector<Blessing>> LegionBless;
    std::vector<RedPacket> LegionHongbao;
    std::vector<Boss> BossInfoList;
};
BOOST_DESCRIBE_STRUCT(LegionDetail::Renaming, (), (LastTm))
BOOST_DESCRIBE_STRUCT(LegionDetail::Base, (),
                      (LegionId, LegionName, IconId, Level, FV, Signature, Confirm, LimitLvl, MemberCount,
                       MaxMemberCount, ChangeName))
BOOST_DESCRIBE_STRUCT(LegionDetail::Managers, (), (LeaderId, Adviser, LeaderChangeCD))
BOOST_DESCRIBE_STRUCT(LegionDetail::Tech, (), (LegionTechId, Level, Exp))
BOOST_DESCRIBE_STRUCT(LegionDetail::Techs, (), (LegionTech, RecommendTech))
BOOST_DESCRIBE_STRUCT(LegionDetail::Donations, (), (DailyDonate, MaxDonate))
BOOST_DESCRIBE_STRUCT(LegionDetail::Training, (), (Index, TemplateId, EndTm, TrainMode, State))
BOOST_DESCRIBE_STRUCT(LegionDetail::LuckyCat, (), (State, OpenCount, ContinueCount, LevelState))
BOOST_DESCRIBE_STRUCT(LegionDetail::Party, (), (OpenState, SelfState, LeftTili, DiamondCost))
BOOST_DESCRIBE_STRUCT(LegionDetail::Blessing, (),
                      (AttrType, Level, EndTm, MaxLevel, Addition, Cost, VipLevel))
BOOST_DESCRIBE_STRUCT(LegionDetail::RedPacket, (), (UUID, Type, RoleName, Desc, State, SendCount, LeftCount))
BOOST_DESCRIBE_STRUCT(LegionDetail::Hunter, (), (PlayerInfo, HurtHp))
BOOST_DESCRIBE_STRUCT(LegionDetail::Boss, (), (BossId, State, LeftHp, FirstKillTm, AwardState, BestHurtInfo))
BOOST_DESCRIBE_STRUCT(LegionDetail, (),
                      (LegionBaseInfo, ManagerInfo, LegionTechInfo, DonateBaseInfo, Train, Rolling,
                       LegionDinner, LegionBless, LegionHongbao, BossInfoList))
