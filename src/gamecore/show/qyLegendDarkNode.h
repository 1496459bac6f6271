#pragma once
#include "engine/ColorLayer.h"

/// Dims the scenery behind the units while a treasure strikes.
class qyLegendDarkNode final : public engine::ColorLayer {
public:
    qyLegendDarkNode() : ColorLayer(engine::kBlack, 0, {10'000, 10'000}) {
        setPosition(-5000, -5000);
        setVisible(false);
    }

    void showDarkNode() {
        stopActions();
        setVisible(true);
        run(engine::fadeTo(0.08, 180));
    }
    /// It stays as dim as it was, so only the first treasure of a battle fades it in.
    void hideDarkNode() { setVisible(false); }
};
