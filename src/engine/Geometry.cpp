/*
 * Undoes a transform through its determinant: a scale of 2 with a tx of 10 turns into 0.5 and -5.
 */
#include "engine/Geometry.h"

namespace engine {

Transform Transform::inverse() const {
    const float determinant = a * d - b * c;
    if (determinant == 0) return {};
    const float factor = 1 / determinant;
    return {d * factor,
            -b * factor,
            -c * factor,
            a * factor,
            (c * ty - d * tx) * factor,
            (b * tx - a * ty) * factor};
}

}  // namespace engine
