#pragma once
#include "gamebase/Ui.h"
#include "gamecore/show/qyUIAnimation.h"

/// What the screens of the mine war have in common.
namespace qyMineCrossDefine {

inline constexpr Size MINE_SCENE{1893, 1200};

/// Where a point of the map's rows and columns stands on it.
Vec2 getNodePosByPixel(int row, int column);

/// The folder of the pictures, which look different in times of feasts.
std::string getMineCrossResPath();
/// Of the picture that tables name, only the file name counts.
std::string getMineCrossNodeIconPath(std::string_view path);

/// What plays at a point or at who holds it.
enum class EFFECT_TYPE { E_FIGHT = 1, E_PRETECT, E_BUFF, E_NOTFIGHT };
std::shared_ptr<qyUIAnimation> createMindeNodeEffect(EFFECT_TYPE type);

}  // namespace qyMineCrossDefine
