/*
 * Starts both arrows fading and hands them to the list as its edge markers.
 */
#include "gamebase/widget/edgeArrows.h"

#include "gamebase/widget/qyUIEffect.h"

void showEdgeArrows(ScrollView& list, Node& before, Node& behind) {
    for (Node* arrow : {&before, &behind}) qyUIEffect::runFadeToAction(*arrow);
    list.setEdgeMarkers(before.shared_from_this(), behind.shared_from_this());
}
