/*
 * Turns the weights in one VIP level's stage into a list of diamond ranges with their chances in
 * percent.
 */
#include "base/data/entryWith.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "tables/welfare/WelfareSettings.h"

namespace {

/// What a stage of the lucky diamond may bring, and how likely.
class qyRateLuckyDiamondWnd : public qyBaseWnd {
public:
    qyRateLuckyDiamondWnd() : qyBaseWnd("welfare/lucky_diamond_rates") {}

    void refresh(int vipLevel) {
        using Stage = LuckyDiamondSettings::Stage;
        const auto* found = entryWith(kLuckyDiamondTable.awardList, &Stage::needVip, vipLevel);
        // A level without an entry falls back to a default Stage, so nothing below has to deal
        // with a null pointer.
        const Stage stage = found ? *found : Stage();
        double total = 0;
        for (const auto& win : stage.awardRand) total += win.weight;

        std::vector<Line> lines;
        for (const auto& win : stage.awardRand)
            lines.push_back({stage.above(lines.size()), win.diamond, win.weight / total * 100});
        list().fill(lines, [](Row& row, const Line& line) {
            // The lower bound is exclusive: above 100 and up to 200 reads 101~200.
            row.setText("lbGain", fmt::format("{}~{}", line.above + 1, line.upTo));
            row.setText("lbRate", fmt::format("{:.2f}%", line.percent));
        });
    }

private:
    struct Line {
        int above, upTo;
        double percent;
    };
};

const RegisterWnd<qyRateLuckyDiamondWnd> registered(showRateLuckyDiamondWnd);

}  // namespace
