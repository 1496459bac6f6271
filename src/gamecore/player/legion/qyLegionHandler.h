#pragma once
#include "protocol/records/LegionInfo.h"
#include "protocol/records/LegionPeople.h"

/// The player's legion, as the server last told it.
class qyLegionHandler {
public:
    // --- all legions ---------------------------------------------------------------------------------------
    int curPage = 1;
    int PageCountMax = 1;
    /// A page of them, and what a search found.
    LegionPage legionListData, LegionSearchAckData;

    const std::vector<ListedLegion>& getLegionList() const { return legionListData.LegionList; }
    void updateLegionListInfo(const Value& page);

    // --- the own one ---------------------------------------------------------------------------------------
    /// Nothing outside a legion, and until the server has been asked.
    Maybe<LegionDetail> legionDetail;
    Maybe<LegionPeople> legionMemberDetail;
    std::vector<LegionLogEntry> LegionGetLogAckData;
    std::vector<PlayerInfo> LegionGetApplyAckData;

    /// The player's own standing there, also of who has no legion.
    LegionInfo info() const;
    bool isInLegion() const { return info().LegionId > 0; }
    /// The legion's detail, an empty one where there is none.
    const LegionDetail& detail() const;
    const std::vector<LegionPeople::Member>& members() const;
    int getLegionLevel() const { return detail().LegionBaseInfo.Level; }
    /// Of a player without a legion: that there is none.
    std::string getLegionName() const;
    /// The legion is old enough for the building. False until its detail is there.
    bool isUnlocked(ELegionTechType building) const;
    int getTechExp(ELegionTechType tech) const { return detail().LegionTechInfo.of(tech).Exp; }
    int getTechLevel(ELegionTechType tech) const { return detail().LegionTechInfo.of(tech).Level; }
    bool isTechHighest(ELegionTechType tech) const { return detail().LegionTechInfo.of(tech).isHighest(); }
    /// What the building's level allows: members, games, places.
    int getTechLimit(ELegionTechType tech) const { return detail().LegionTechInfo.of(tech).limit(); }
    ELegionTechType getRecommendTech() const { return detail().LegionTechInfo.RecommendTech; }
    ELegionOffice getOfficeById(const ToldId& playerId) const {
        return detail().ManagerInfo.officeOf(playerId);
    }
    /// Null for who is no member.
    const LegionPeople::Member* getMemberData(const ToldId& playerId) const;
    int getDonateValue(const ToldId& playerId) const;

    /// Nothing ends the player's membership here.
    void updateLegionDetail(const Value& detail) { legionDetail.readFrom(detail); }
    // Each replaces its part of the detail, if there is one. What is nothing changes nothing.
    void updateLegionBaseInfo(const Value& info) { replace(&LegionDetail::LegionBaseInfo, info); }
    void updateLegionTechInfo(const Value& info) { replace(&LegionDetail::LegionTechInfo, info); }
    void updateLegionManagerInfo(const Value& info) { replace(&LegionDetail::ManagerInfo, info); }
    void updateLegionRolling(const Value& info) { replace(&LegionDetail::Rolling, info); }
    void updateLegionTrain(const Value& list) { replace(&LegionDetail::Train, list); }
    void updateLegionDinner(const Value& info) { replace(&LegionDetail::LegionDinner, info); }
    void updateLegionBless(const Value& info) { replace(&LegionDetail::LegionBless, info); }
    void updateLegionHongbao(const Value& list) { replace(&LegionDetail::LegionHongbao, list); }
    void updateLegionBossInfo(const Value& answer) {
        replace(&LegionDetail::BossInfoList, answer["BossInfoList"]);
    }

    void updateLegionMemberDetail(const Value& detail) { legionMemberDetail.readFrom(detail); }
    /// Has been refused. 0 stands for all applicants.
    void updateLegionApplyData(const ToldId& playerId);
    /// Moves the packet to the end of the list; one that isn't there changes nothing.
    void updateLegionHongbaoDetail(const Value& packet);
    void updateLegionHongbaoLogList(const Value& list);
    /// The packet opened last, and who took how much of it.
    ToldId openedHongbao;
    std::vector<LegionPacketShare> legionHongbaoLogList;

    // --- its bosses ----------------------------------------------------------------------------------------
    /// The boss that the player is about to fight or has fought last. Others strike it meanwhile.
    int fightBossId = 0;
    const LegionDetail::Boss* fightBossInfo() const { return getLegionBossInfoById(fightBossId); }
    /// The damage of the last fight.
    double legionbossHit = 0;
    std::vector<LegionDetail::Hunter> legionBossDamageRank;

    /// None left where the server hasn't told of them.
    LegionInfo::BossFights bossFights() const;
    // Null where there is none.
    const LegionDetail::Boss* getLegionBossInfoById(int bossId) const;
    const LegionDetail::Boss* getFightingLegionBoss() const;
    void updateLegionBossInfoById(const Value& boss);
    /// The bosses and the player's fights against them, as far as the answer tells of them.
    void updateLegionBossInfoAndBase(const Value& answer);

    // --- what waits for the player -------------------------------------------------------------------------
    /// A training is over.
    bool hasNotifyTrain() const;
    /// A place is free, and the player can pay for a training.
    bool canTrain() const;
    bool hasNotifyRolling() const;
    bool hasNotifyWelfare() const;
    bool hasNotifyHongbao() const;
    bool hasBossFight() const;
    bool hasBossAwardGet() const;
    bool hasNotifyDispute() const;
    bool hasNotifyDinner() const;
    bool hasNotifyLegionWar() const;
    /// Any of them but the war. Worked out once a second.
    bool hasNotify = false;
    void onSecond(double passed);

    // --- what windows leave for each other -----------------------------------------------------------------
    /// Chosen for a new legion or the own one; -1 for none.
    int selIconId = 1011;
    /// The signature was shown when the player first came into the legion.
    bool firstOpenLegion = false;

private:
    template <class Part>
    void replace(Part LegionDetail::* part, const Value& told) {
        if (legionDetail && !told.isNothing()) *legionDetail.*part = readAs<Part>(told);
    }
};
