#pragma once
#include "gamebase/Ui.h"
#include "protocol/records/LegionWarRecords.h"
#include "tables/legionwar/qyWarMapPointTable.h"

// What the map, a point's window and the battlefield say alike of a point of the legions' war. `point` is as
// the server tells it.

/// The city from which a force sets out.
bool isHomePoint(int pointId);
/// The player stands there, and isn't on the way.
bool isPlayerAt(int pointId);
/// The player is on the way.
bool isMarching();
/// The player rests at home, and can't leave.
bool isResting();
/// A road leads there from where the player stands.
bool isWithinReach(const qyWarNodeRecord& record);
/// A force has the winning score.
bool isWarDecided();

/// Its picture in the colour of the force that holds it, and that force's colour for its name.
std::string warPointPicture(const qyWarNodeRecord& record, const WarPoint& point);
Color warPointColor(const WarPoint& point);
/// A sign of what can be gathered there; "" for nothing.
std::string_view warOutputPicture(const qyWarNodeRecord& record);

/// Fills the bars of the template "hold" (legionwar/point.xml), in percent.
void showHold(Node& bars, double red, double blue);
