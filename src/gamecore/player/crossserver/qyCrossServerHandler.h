#pragma once
#include "protocol/records/CrossServerDetail.h"

/// The contest between the players of several servers, as the server last told of it.
class qyCrossServerHandler {
public:
    /// Until the contest began for the first time, on 17 July 2020 at 10:00 by the server's clock.
    static double secondsUntilOpening();

    /// Nothing until the server has been asked.
    std::optional<CrossServerDetail> crossServerSelfDetail;
    CrossServerDetail detail() const { return crossServerSelfDetail.value_or(CrossServerDetail()); }
    static CrossServerBaseInfo base();
    /// Nothing while the server has told of none.
    static std::optional<CrossServerBaseInfo::Season> season() { return base().BaseStateInfo; }
    static bool isSeasonOpen() { return season() && season()->isOpen(); }

    /// An entry for each place.
    ContestLadder crossServerLadderList;
    ContestBest crossServerRankInfo;
    /// The best of one season before.
    ContestHistory historyRankInfo;
    /// The opponents on offer.
    std::vector<Contestant> playerList;
    /// The whole answer of the last search for an opponent: the fight waits in it.
    Value matchFightData;

    /// What the hall or the ladder tells when it is next shown.
    ECSResult showResult = ECSResult::None;
    // How the player stood before that.
    int oldOfficeId = 0;
    int oldLadderRank = 0;
    void rememberStanding();
    /// The end of a race is being confirmed: once is enough.
    bool isConfirming = false;

    // What answers bring. What isn't there changes nothing; anything but a record is logged too.
    void updateCrossServer(const Value& data);
    void updateSelfDetail(const Value& detail);
    /// The fights at hand alone, which the player has bought.
    void updateSelfBaseInfo(const Value& info);
    void updateCrossServerLadderList(const Value& list);
    void updateCrossServerRankInfo(const Value& info);
    void updateCrossServerCombatStart(const Value& answer);
    void updateCrossServerHistoryRankInfo(const Value& info);

    /// The entry of a place among the best, or nothing.
    const Value& getPlayerInfoByRank(int rank) const;
    /// The best one of the player's own server, or nothing.
    const Value& getSelfPlayerInfoByRank() const;
    /// How often the player has worshipped today.
    int getWorshipCount() const { return crossServerRankInfo.WorshipCount; }
};
