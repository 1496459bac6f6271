#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "tables/welfare/WelfareSettings.h"

namespace {

/// What a stage of the lucky diamond may bring, and how likely.
class qyRateLuckyDiamondWnd : public qyBaseWnd {
public:
    qyRateLuckyDiamondWnd() : qyBaseWnd("welfare/lucky_diamond_rates") {}

    void refresh(int vipLevel) {
        const Value& stage = kLuckyDiamondTable["awardList"].entryWith("needVip", vipLevel);
        double total = 0;
        for (const Value& win : stage["awardRand"].items()) total += win["weight"].number();

        std::vector<Line> lines;
        std::string above = stage["diamondCost"].text();
        for (const Value& win : stage["awardRand"].items()) {
            lines.push_back({above, win["diamond"].text(), win["weight"].number() / total * 100});
            above = win["diamond"].text();
        }
        list().fill(lines, [](Row& row, const Line& line) {
            row.setText("lbAbove", line.above + "<");
            row.setText("lbUpTo", "<=" + line.upTo);
            row.setText("lbRate", fmt::format("{:.2f}%", line.percent));
        });
    }

private:
    struct Line {
        std::string above, upTo;
        double percent;
    };
};

const RegisterWnd<qyRateLuckyDiamondWnd> registered(showRateLuckyDiamondWnd);

}  // namespace
