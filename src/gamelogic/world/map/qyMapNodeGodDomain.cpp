#include "gamebase/widget/qyBubble.h"
#include "gamelogic/world/map/qyMapNodeBase.h"

namespace {

class qyMapNodeGodDomain : public qyMapNodeBase {
public:
    explicit qyMapNodeGodDomain(const qyWorldNodeRecord& place)
        : qyMapNodeBase(place, {"place", {110, 150}}) {}

    void onClick() override {
        constexpr int kAsleep = 10203;
        g_Bubble.bubbleInfo(kAsleep);
    }
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeGodDomain(const qyWorldNodeRecord& record) {
    return make<qyMapNodeGodDomain>(record);
}
