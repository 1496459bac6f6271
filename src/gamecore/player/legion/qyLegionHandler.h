#pragma once
#include "protocol/records/LegionInfo.h"
#include "tables/legion/LegionEnums.h"

/// The player's legion, as the server last told it.
class qyLegionHandler {
public:
    // --- all legions ---------------------------------------------------------------------------------------
    int curPage = 1;
    int PageCountMax = 1;
    /// A page of them, and what a search found.
    Value legionListData, LegionSearchAckData;

    const Value& getLegionList() const { return legionListData["LegionList"]; }
    void updateLegionListInfo(const Value& page);

    // --- the own one ---------------------------------------------------------------------------------------
    /// Nothing outside a legion, and until the server has been asked.
    Value legionDetail;
    /// `MemberList`: each with PlayerBaseInfo and MemberBaseInfo.
    Value legionMemberDetail;
    Value LegionGetLogAckData, LegionGetApplyAckData;

    /// The player's own standing there, also of who has no legion.
    LegionInfo info() const;
    bool isInLegion() const { return info().LegionId > 0; }
    int getLegionLevel() const { return legionDetail["LegionBaseInfo"]["Level"].integer(); }
    /// Of a player without a legion: that there is none.
    std::string getLegionName() const;
    /// The legion is old enough for the building. False until its detail is there.
    bool isUnlocked(ELegionTechType building) const;
    int getTechExp(ELegionTechType tech) const;
    int getTechLevel(ELegionTechType tech) const;
    /// What the building's level allows: members, games, places.
    int getTechLimit(ELegionTechType tech) const;
    ELegionTechType getRecommendTech() const;
    ELegionOffice getOfficeById(std::int64_t playerId) const;
    const Value& getMemberData(std::int64_t playerId) const;
    int getDonateValue(std::int64_t playerId) const;

    /// Nothing ends the player's membership here.
    void updateLegionDetail(const Value& detail) { legionDetail = detail; }
    // Each replaces its part of the detail, if there is one. What is nothing changes nothing.
    void updateLegionBaseInfo(const Value& info) { replacePart("LegionBaseInfo", info); }
    void updateLegionTechInfo(const Value& info) { replacePart("LegionTechInfo", info); }
    void updateLegionManagerInfo(const Value& info) { replacePart("ManagerInfo", info); }
    void updateLegionRolling(const Value& info) { replacePart("Rolling", info); }
    void updateLegionTrain(const Value& list) { replacePart("Train", list); }
    void updateLegionDinner(const Value& info) { replacePart("LegionDinner", info); }
    void updateLegionBless(const Value& info) { replacePart("LegionBless", info); }
    void updateLegionHongbao(const Value& list) { replacePart("LegionHongbao", list); }
    void updateLegionBossInfo(const Value& answer) { replacePart("BossInfoList", answer["BossInfoList"]); }

    void updateLegionMemberDetail(const Value& detail) { legionMemberDetail = detail; }
    /// Has been refused. 0 stands for all applicants.
    void updateLegionApplyData(std::int64_t playerId);
    /// Moves the packet to the end of the list; one that isn't there changes nothing.
    void updateLegionHongbaoDetail(const Value& packet);
    void updateLegionHongbaoLogList(const Value& list);
    /// The packet opened last, and who took how much of it.
    std::string openedHongbao;
    Value legionHongbaoLogList;

    // --- its bosses ----------------------------------------------------------------------------------------
    /// The boss that the player is about to fight.
    Value fightBossInfo;
    /// The damage of the last fight.
    double legionbossHit = 0;
    Value legionBossDamageRank;

    /// None left where the server hasn't told of them.
    LegionInfo::BossFights bossFights() const;
    const Value& getLegionBossInfoById(int bossId) const;
    const Value& getFightingLegionBoss() const;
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
    void replacePart(std::string_view name, const Value& told);
    /// The entry of `LegionTech`, or nothing.
    const Value& tech(ELegionTechType tech) const;
};
