#pragma once
#include "gamebase/Ui.h"
#include "tables/legionwar/qyWarMapPointTable.h"

// What the map, a point's window and the battlefield say alike of a point of the legions' war. `point` is its
// `PointBaseInfo`, as the server tells it.

/// The city from which a force sets out.
bool isHomePoint(int pointId);
/// The player stands there, and isn't on the way.
bool isPlayerAt(int pointId);
/// The player is on the way.
bool isMarching();
/// A road leads there from where the player stands.
bool isWithinReach(const qyWarNodeRecord& record);
/// A force has the winning score.
bool isWarDecided();

/// Its picture in the colour of the force that holds it, and that force's colour for its name.
std::string warPointPicture(const qyWarNodeRecord& record, const Value& point);
Color warPointColor(const Value& point);
/// A sign of what can be gathered there; "" for nothing.
std::string_view warOutputPicture(const qyWarNodeRecord& record);

// Of the red and the blue force.
/// How far they have taken it, as a share of 1.
std::pair<double, double> occupationOf(const Value& point);
/// How many of them are there.
std::pair<int, int> playersAt(const Value& point);
/// Fills the bars of the template "hold" (legionwar/point.xml), in percent.
void showHold(Node& bars, double red, double blue);
