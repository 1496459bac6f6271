#pragma once
#include "localserver/Gains.h"
#include "protocol/ErrorCode.h"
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
    const int times = price > 0 ? score / price : 0;
    for (Award award : offer) {
        award.awardCount *= times;
        if (award.awardCount > 0) left.push_back(award);
    }
}
