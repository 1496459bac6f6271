/*
 * Asks each cache in turn to let go of what it can; only the pictures go by the idle time.
 */
#include "engine/dropUnused.h"

#include "engine/Texture.h"
#include "engine/draw/Font.h"
#include "engine/draw/SkeletonData.h"
#include "engine/layout/dropUnusedLayouts.h"

namespace engine {

void dropUnused(double idleSeconds) {
    TextureCache::instance().dropUnused(idleSeconds);
    layout::dropUnusedLayouts();
    dropUnusedSkeletons();
    forgetFontFiles();
}

}  // namespace engine
