/*
 * Turns the awards of a sweep into titled entries and hands them to the base window to reveal. The
 * flag given to refresh decides how the data is read, which titles are used and what the continue
 * button does. That button stays hidden until the reveal has ended; then it closes the window for
 * the arena, or asks for the next step of the tower's sweep.
 */
#include "base/text/formatText.h"
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/common/SweepAwardWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/tower/Messages.h"

namespace {

enum Text { FightNumber = 10827, SweepsUpTo = 10829 };

/// What a sweep brought, one layer of the tower after another, or one fight of the arena.
class qyPataSaoDangAwardWnd : public SweepAwardWnd {
public:
    qyPataSaoDangAwardWnd() : SweepAwardWnd("tower/tower_sweep_award", kManySweeps) {}

    void refresh(Value levelAwardList, bool isArenaSweep) {
        isArenaSweep_ = isArenaSweep;
        const int last = g_Self->kPataHandler->info().BaseInfo.TodaySaoDangLayer;
        setShown("lbSweep", !isArenaSweep);
        setText("lbSweep", formatText(SweepsUpTo, last));
        part<Button>("btnContinue").setTitle(getStringTable(isArenaSweep ? texts::Ok : texts::NextStep));
        // This has to come before reveal, whose end brings the button back through afterReveal.
        setShown("btnContinue", false);
        reveal(isArenaSweep ? fights(levelAwardList) : layers(levelAwardList));
    }

private:
    void build() override {
        onTap("btnContinue", [this] { onContinueSweep(); });
    }

    static std::vector<Sweep> fights(const Value& awardLists) {
        std::vector<Sweep> fights;
        for (const Value& awards : awardLists.items()) {
            // The arena's lists carry no number, so it comes from the position: with two fights
            // already stored, the next is number 3.
            const int number = static_cast<int>(fights.size()) + 1;
            fights.push_back({formatText(FightNumber, number), readAwards(awards)});
        }
        return fights;
    }

    // Here each entry names its own layer, so a sweep that begins at layer 12 has 12 in its first
    // title.
    static std::vector<Sweep> layers(const Value& entries) {
        std::vector<Sweep> layers;
        for (const Value& entry : entries.items())
            layers.push_back(
                {formatText(texts::LayerNumber, entry["Layer"]), readAwards(entry["AwardList"])});
        return layers;
    }

    void afterReveal() override { setShown("btnContinue", true); }

    void onContinueSweep() {
        if (isArenaSweep_) return hide();
        // The window stays open until the answer comes, and the answer's steps hide it. If the
        // request is refused, both sweep windows are hidden and the tower is asked for anew.
        ask::WS_Pata_SaoDangNext_Req();
    }

    bool isArenaSweep_ = false;
};

const RegisterWnd<qyPataSaoDangAwardWnd> registered(showPataSaoDangAwardWnd);

}  // namespace
