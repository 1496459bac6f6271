#pragma once
#include "gamelogic/world/map/qyMapNodeBase.h"

/// The places on the map, by their ids.
using MapNodes = std::map<int, std::shared_ptr<qyMapNodeBase>>;

namespace qyWordHelp {

/// The place of that id, made and put on the layer when the list has none yet. Null where there is no such
/// place.
qyMapNodeBase* createMapNode(int nodeId, Node& layer, MapNodes& list);
/// The picture of what was found on a blank place.
void setRandNodeTexture(Sprite& image, std::optional<EWorldSpecialNode> found);
/// The icon of what a resource point yields.
void setResIconByResType(Sprite& image, const qyWorldNodeRecord& node);

}  // namespace qyWordHelp
