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
