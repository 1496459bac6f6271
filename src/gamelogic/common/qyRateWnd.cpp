#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// What a draw may bring, each with its rate in percent: rows of type, id, count and rate.
class qyRateWnd : public qyBaseWnd {
public:
    qyRateWnd() : qyBaseWnd("common/rate") {}

    void refresh(Value rates, Value vipHeroNote) {
        setShown("lbNote", !vipHeroNote.isNothing());
        list().fill(rates.items(), showRate);
    }

private:
    static void showRate(Row& cell, const Value& rate) {
        const Award award = readAward(rate);
        auto& icon = cell.part<qyItem>("icon");
        icon.refreshAward(award);
        icon.setItemNumber(std::to_string(award.awardCount));
        cell.setText("lbRate", rate[3].text() + "%");
    }
};

const RegisterWnd<qyRateWnd> registered(showRateWnd);

}  // namespace
