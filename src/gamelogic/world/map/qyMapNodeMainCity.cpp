/*
 * The player's own city on the map, which answers a tap with a fixed text.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/world/map/qyMapNodeBase.h"

namespace {

class qyMapNodeMainCity : public qyMapNodeBase {
public:
    // The false keeps the city in sight when initNodes hides the other places.
    explicit qyMapNodeMainCity(const qyWorldNodeRecord& place)
        : qyMapNodeBase(place, {"place", {100, 150}, false}) {}

    void onClick() override {
        constexpr int kYourCity = 11518;
        g_Bubble.bubbleInfo(kYourCity);
    }
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeMainCity(const qyWorldNodeRecord& record) {
    return make<qyMapNodeMainCity>(record);
}
