/*
 * Lets the player exchange the score of a limited-time hero for awards. The window remembers the
 * activity's id, looks the hero up by it at each refresh and fills the rows from there. A tap
 * sends the exchange, and the activities' event brings the new scores and counts into view.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/timesLeftText.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/activity/Messages.h"
#include "tables/common/highGrade.h"

namespace {

constexpr std::size_t kAwards = 3;

/// What the score of a limited-time hero buys.
class qyBarScoreWnd : public qyBaseWnd {
public:
    qyBarScoreWnd() : qyBaseWnd("tavern/bar_score") {}

    void refresh(Value actId) {
        // Taken by value, so that refresh(actId_) hands over a copy and can safely move it back
        // into the same field.
        actId_ = std::move(actId);
        const auto hero = g_Self->kGmActivityHandler->getTimeHeroInfoByActId(actId_);
        // The activity may end while the window is open; then there is nothing left to show.
        if (!hero) return hide();
        setDigits("lbTotalScore", hero->TotalScore);
        setDigits("lbLeftScore", hero->LeftScore);
        list().fill(hero->ScoreList,
                    [this, score = hero->LeftScore](Row& row, const ScoreExchange& exchange) {
                        showExchange(row, exchange, score);
                    });
    }

private:
    void build() override {
        onWhileShown(qyGameEvent::Event_GmActivity_Ack, [this] { refresh(actId_); });
    }

    void showExchange(Row& row, const ScoreExchange& exchange, int score) {
        row.setText("lbScore", formatText(texts::PriceInPoints, exchange.Score));
        // A limit of 0 means that there is no count to show.
        row.setShown("lbCount", exchange.LimitNum != 0);
        row.setText("lbCount", timesLeftText(exchange.ExchangeNum, exchange.LimitNum));
        showAwards(row.part("awards"), exchange.AwardList);
        // The row has three places, "award.1" to "award.3": with five awards the glow is set for
        // the first three, with two for both.
        for (std::size_t place = 0; place < std::min(exchange.AwardList.size(), kAwards); ++place)
            row.part<qyItem>(fmt::format("award.{}", place + 1))
                .setGlow(isHighGrade(exchange.AwardList[place]));
        row.root().setGrey(!exchange.isLeft());
        row.part<Control>("btnExchange").setEnabled(exchange.isLeft());
        // Missing points leave the button enabled, so that a tap can tell the reason; only a
        // used-up exchange disables it. The text is worked out when the row is filled and holds
        // until the next refresh.
        const std::string lack = tellIf(exchange.Score > score, texts::TooFewPoints);
        // The index is copied because the tap comes after the reference to the exchange may have
        // ended.
        onTapUnless(
            row.part<Button>("btnExchange"), [lack] { return lack; },
            [this, index = exchange.Index] { ask::WS_ActivityGm_LimitTimeScore_Req(actId_, index); });
    }

    Value actId_;
};

const RegisterWnd<qyBarScoreWnd> registered(showBarScoreWnd);

}  // namespace
