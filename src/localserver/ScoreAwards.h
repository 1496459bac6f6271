#pragma once
#include "localserver/Gains.h"
#include "protocol/ErrorCode.h"
#include "tables/common/addAward.h"
#include "tables/common/qyScoreAwardTable.h"

/// Gives the award for a total score, once; `claimed` are those given before. Answers why not.
template <class Step>
std::optional<EErrorCode> claimScoreAward(Role& role, const qyScoreAwardTable& steps, int score, int total,
                                          std::vector<Step>& claimed) {
    const qyScoreAwardRecord* step = steps.getRecord(score);
    if (!step || std::ranges::count(claimed, score, &Step::Score)) return EErrorCode::IllegalRequest;
    if (score > total) return EErrorCode::LevelLocked;
    claimed.push_back({score});
    giveAwards(role, step->awardList);
    return std::nullopt;
}

/// Score that is worth nothing any more buys as many as it can of what was to be had without limit.
inline void spendLeftScore(int score, int price, const std::vector<Award>& offer, std::vector<Award>& left) {
    if (price > 0 && score >= price)
        std::ranges::copy(timesOver(offer, score / price), std::back_inserter(left));
}
