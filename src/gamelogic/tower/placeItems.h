#pragma once
#include "gamebase/Ui.h"

/// Three things side by side, of which the first stands next to the player: on even layers that is the right.
inline void placeItems(const std::vector<Node*>& items, int layer) {
    std::vector<float> places;
    for (const Node* item : items) places.push_back(item->position().x);
    std::ranges::sort(places);
    if (layer % 2 == 0) std::ranges::reverse(places);
    for (std::size_t index = 0; index < items.size(); ++index)
        items[index]->setPosition(places[index], items[index]->position().y);
}
