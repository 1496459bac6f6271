#pragma once
#include "engine/Node.h"

class qyHeroView;

/// An ultimate announces itself across the field, with its name and its caster's portrait, and is gone.
class UltimateSplash final : public engine::Node {
public:
    static constexpr const char* kBand = "animation/effect/ui_jusedazhao2/ui_jusedazhao2";
    static constexpr const char* kPortraitMask = "image/combat/portrait_mask.png";
    static constexpr const char* kPortraitFrame = "image/combat/portrait_frame.png";
    static constexpr float kPortraitScale = 0.546875F;

    UltimateSplash(const qyHeroView& caster, double seconds);

private:
    void addName(const qyHeroView& caster, double seconds);
};
