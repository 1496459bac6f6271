#include "base/text/formatText.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"

namespace {

enum Text { Close = 10563, FightNumber = 10827, LayerNumber = 10828, SweepsUpTo = 10829, GoOn = 10830 };

constexpr double kStep = 0.05;
constexpr double kPopSeconds = 0.025;
constexpr float kRestingScale = 0.9F;
constexpr int kIcons = 4;

/// Shows a thing after a while, a little too large at first.
void pop(Node& thing, double after, float scale) {
    thing.setVisible(false);
    thing.run(sequence(engine::wait(after), engine::showNode(), engine::scaleTo(kPopSeconds, scale),
                       engine::scaleTo(kPopSeconds, kRestingScale)));
}

/// What a sweep brought, one layer of the tower after another, or one fight of the arena.
class qyPataSaoDangAwardWnd : public qyBaseWnd {
public:
    qyPataSaoDangAwardWnd() : qyBaseWnd("tower/tower_sweep_award") {}

    void refresh(Value levelAwardList, bool isArenaSweep) {
        levelAwardList_ = std::move(levelAwardList);
        isArenaSweep_ = isArenaSweep;
        const int last = g_Self->kPataHandler->info().BaseInfo.TodaySaoDangLayer;
        setShown("lbSweep", !isArenaSweep);
        setText("lbSweep", formatText(getStringTable(SweepsUpTo), last));
        part<Button>("btnContinue").setTitle(getStringTable(isArenaSweep ? Close : GoOn));
        setShown("btnContinue", false);
        list().stopActions();
        list().setScrollable(false);
        list().set(0, {}, false);
        reveal(1);
    }

private:
    void build() override {
        onTap("btnContinue", [this] { onContinueSweep(); });
    }

    int sweepCount() const { return static_cast<int>(levelAwardList_.size()); }

    /// The list grows row by row and follows its end.
    void reveal(int rows) {
        if (rows > sweepCount()) {
            list().setScrollable(true);
            return setShown("btnContinue", true);
        }
        list().set(rows, [this](Row& row, int index) { fillRow(row, index); });
        list().scrollTo(rows - 1, true);
        int icons = 0;
        if (Row* latest = list().rowOf(rows - 1)) icons = popUp(*latest);
        const double rowTime = kStep * (1 + icons), scrollTime = kStep, pause = kStep;
        list().run(sequence(engine::wait(rowTime + scrollTime + pause),
                            engine::call([this, rows] { reveal(rows + 1); })));
    }

    static Node& icon(Row& row, int number) { return row.part(fmt::format("award.{}", number)); }

    void fillRow(Row& row, int index) {
        const Value& entry = levelAwardList_[index];
        row.setText("lbTitle", isArenaSweep_ ? formatText(getStringTable(FightNumber), index + 1)
                                             : formatText(getStringTable(LayerNumber), entry["Layer"]));
        row.part("lbTitle").stopActions();
        row.part("lbTitle").setVisible(true);
        row.part("lbTitle").setScale(kRestingScale);
        for (int number = 1; number <= kIcons; ++number) {
            icon(row, number).stopActions();
            icon(row, number).setScale(kRestingScale);
        }
        showAwards(row.part("awards"), readAwards(isArenaSweep_ ? entry : entry["AwardList"]));
    }

    /// Answers how many icons there are.
    static int popUp(Row& row) {
        pop(row.part("lbTitle"), 0, 1.2F);
        int icons = 0;
        for (int number = 1; number <= kIcons; ++number) {
            if (icon(row, number).isVisible()) pop(icon(row, number), kStep * ++icons, 1.1F);
        }
        return icons;
    }

    void onContinueSweep() {
        if (isArenaSweep_) return hide();
        g_WsMsgHandler->WS_Pata_SaoDangNext_Req();
    }

    Value levelAwardList_;
    bool isArenaSweep_ = false;
};

const RegisterWnd<qyPataSaoDangAwardWnd> registered(showPataSaoDangAwardWnd);

}  // namespace
