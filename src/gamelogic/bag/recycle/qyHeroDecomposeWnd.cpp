/*
 * Gives the furnace what is particular to hero fragments: the window they are chosen in, the form
 * a pick is written in and the request that sends them.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/Events.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/FurnacePage.h"
#include "gamelogic/bag/recycle/pages.h"
#include "protocol/bag/Messages.h"

namespace {

enum Text { NothingChosen = 10164 };

/// Melts the fragments of heroes to soul jade.
class qyHeroDecomposeWnd : public FurnacePage {
public:
    explicit qyHeroDecomposeWnd(qyBaseWnd& centre)
        : FurnacePage(centre,
                      {"heroes", qyGameEvent::Event_HeroDecomposeSuccess, "selection", {-14.9F, 40.7F}}) {}

private:
    // Twenty fragments of hero 105 become a heroDesc with heroTemplateId 105, and a count of 20
    // beside it.
    Value written(const Pick& pick) const override {
        const Value hero = Value::record({{"heroTemplateId", pick.award.awardId}});
        return Value::record({{"heroDesc", hero}, {"count", pick.award.awardCount}});
    }

    void openSelect(const OnPicked& onPicked) override { showHeroDecomposeHeroSelect(picks(), onPicked); }

    void onDecompose() override {
        if (picks().empty()) return g_Bubble.bubbleInfo(NothingChosen);
        // The base must be named, because the written for a single pick hides the one that takes
        // the whole lot.
        ask::WS_HeroFrag_Decompose_Req(FurnacePage::written(picks()));
    }
};

}  // namespace

std::unique_ptr<Page> createHeroDecomposeWnd(qyBaseWnd& centre) {
    return std::make_unique<qyHeroDecomposeWnd>(centre);
}
