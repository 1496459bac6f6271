/*
 * A place that on a tap only tells its name and its two effects in a bubble.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/world/map/qyMapNodeBase.h"

namespace {

class qyMapNodeGodDomain : public qyMapNodeBase {
public:
    explicit qyMapNodeGodDomain(const qyWorldNodeRecord& place)
        : qyMapNodeBase(place, {"place", {110, 150}}) {}

    void onClick() override {
        constexpr int kBlessing = 10203;
        // The table holds the ratios as fractions, so 0.15 is handed over as 15.
        g_Bubble.bubbleInfo(kBlessing, record.name.text, 100 * record.addRatio, 100 * record.decreaseFight);
    }
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeGodDomain(const qyWorldNodeRecord& record) {
    return make<qyMapNodeGodDomain>(record);
}
