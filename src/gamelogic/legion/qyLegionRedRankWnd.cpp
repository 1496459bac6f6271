/*
 * Lists who has taken a share of a red packet, and how much. The rows come from the log in the
 * legion handler, in the order they have there; the packet's type only decides which money icon
 * they carry. The list is drawn at once and again when the answer comes.
 */
#include "base/text/AmountText.h"
#include "gamebase/widget/RankMark.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/qyLegionHongbaoTable.h"

namespace {

constexpr int kMedals = 3;

/// Who has taken how much of a red packet.
class qyLegionRedRankWnd : public qyBaseWnd {
public:
    qyLegionRedRankWnd() : qyBaseWnd("legion/red_rank") {}

    void refresh(int redType) {
        // Kept for the event, which draws the list again without naming a type.
        type_ = redType;
        showTakers();
    }

private:
    void build() override {
        on(qyGameEvent::Event_LegionHongbao_Ack, [this] { showTakers(); });
    }

    void showTakers() {
        const auto& content = g_LegionHongbaoTable.getOrEmpty(type_).hongbao;
        // A type with no content in the table falls back to the icon for gold.
        const std::string money = qyIconHelper::getMoneyPanelIconPath(
                                      content.empty() ? ECommonAwardType::Gold : content.front().awardType)
                                      .icon;
        list().fill(g_Self->kLegionHandler->legionHongbaoLogList,
                    [money](Row& row, const LegionPacketShare& taken) {
                        // Places count from 1, the rows' index from 0. Indexes 0 to 2 become
                        // places 1 to 3 and get a medal; index 3 is place 4 and gets its number as
                        // text.
                        const int place = row.index() + 1;
                        row.setShown("rank", place <= kMedals);
                        row.part<RankMark>("rank").show(place);
                        row.setShown("lbRank", place > kMedals);
                        row.setText("lbRank", rankText(place));
                        row.setText("lbName", taken.RoleName);
                        row.setPicture("spMoney", money);
                        row.setDigits("dgGain", taken.Gain);
                    });
    }

    int type_ = 1;
};

const RegisterWnd<qyLegionRedRankWnd> registered(showLegionRedRank);

}  // namespace
