/*
 * Reads named curves from a JSON file at the first question, keeps them until the program ends,
 * and finds the value at a place between their points. An unknown name is logged and gives 1,
 * which changes nothing.
 */
#include "localserver/combat/Opponents.h"

#include <cmath>

#include "base/data/loadJson.h"
#include "platform/Log.h"

namespace {

struct Point {
    double place = 0, strength = 1;
};
using Curve = std::vector<Point>;

std::map<std::string, Curve, std::less<>> readCurves() {
    const auto read = loadJson("config/localserver/opponents.json");
    std::map<std::string, Curve, std::less<>> curves;
    for (const auto& [name, points] : read.value_or(Value()).members())
        for (const Value& point : points.items())
            curves[name].push_back({point[0].number(), point[1].number()});
    return curves;
}

}  // namespace

double opponentsOf(std::string_view wayToPlay, double place) {
    static const auto curves = readCurves();
    const auto found = curves.find(wayToPlay);
    if (found == curves.end()) {
        platform::logError("Nothing tells how strong the opponents of {} are", wayToPlay);
        return 1;
    }
    const Curve& curve = found->second;
    // The first point beyond the place, which needs points in rising order. Before the first and
    // after the last point the curve stays flat.
    const auto above = std::ranges::upper_bound(curve, place, {}, &Point::place);
    if (above == curve.begin()) return above->strength;
    if (above == curve.end()) return std::prev(above)->strength;
    const auto& [from, low] = *std::prev(above);
    // Rises by equal factors, not equal amounts: between strength 1 at 10 and 4 at 20, place 15
    // gives 1 * 4^0.5 = 2. The divisor is above 0, as one point lies beyond the place and the
    // other doesn't.
    return low * std::pow(above->strength / low, (place - from) / (above->place - from));
}
