/*
 * Builds the row from its layout and ties both ends of a touch on a star to one handler, which
 * gets the star's number.
 */
#include "gamelogic/common/qyCount_Item.h"

qyCount_Item::qyCount_Item() : Widget("common/count_item", "countItem") {}

void qyCount_Item::onStar(const std::function<void(int star, bool held)>& handler) {
    constexpr int kStars = 5;
    for (int star = 1; star <= kStars; ++star) {
        auto& button = part<Control>(fmt::format("star.{}", star));
        button.on(ControlEvent::Down, [handler, star] { handler(star, true); });
        button.on(ControlEvent::End, [handler, star] { handler(star, false); });
    }
}
