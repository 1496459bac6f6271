#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/player/waitingAwards.h"
#include "tables/common/qyScoreAwardTable.h"

/// The awards for a total score, and all that was taken of them so far. Who derives from it says
/// which steps there are, how far the player has come, and how they claim one.
class ScoreAwardWnd : public qyBaseWnd {
public:
    explicit ScoreAwardWnd(const qyScoreAwardTable& steps);
    void refresh();

protected:
    struct Progress {
        int totalScore = 0;
        std::vector<ScoreStep> taken;
        /// Where the first step stands that isn't among them.
        StepPlace next;
    };
    virtual Progress progress() const = 0;
    virtual void claim(int score) = 0;
    void build() override;

private:
    std::vector<Award> totalAward() const;
    void showStep(Row& row, const qyScoreAwardRecord& step);

    const qyScoreAwardTable& steps_;
    Progress progress_;
};
