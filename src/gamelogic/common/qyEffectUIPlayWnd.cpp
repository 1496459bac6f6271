#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/text/qyLanguage.h"
#include "gamelogic/common/EChengGongFX.h"
#include "gamelogic/scene/RegisterWnd.h"

using engine::fadeIn;
using engine::fadeOut;
using engine::scaleTo;
using engine::wait;

namespace {

/// Celebrates a success for a moment.
class qyEffectUIPlayWnd : public qyBaseWnd {
public:
    qyEffectUIPlayWnd() : qyBaseWnd("effect_play") { setZOrder(ZORDER_TOP); }

    void playEffect(EChengGongFX kind) {
        g_Audio.playSound(AudioDefine::UI_EQUIP_UPGRADE);
        for (const char* layer : {"lbTransBottom", "lbWhiteBottom", "lbYellowTop"})
            setText(layer, getStringTable(static_cast<int>(kind)));
        part<Skeleton>("effect").play("animation", false);

        Node& size = part("nodeText1");
        size.stopActions();
        size.setScale(0);
        size.run(sequence(scaleTo(1.0 / 3, 1.62F), scaleTo(1.0 / 6, 1.215F), scaleTo(1.0 / 6, 1.485F),
                          scaleTo(1.0 / 6, 1.35F), wait(5.0 / 6), scaleTo(1.0 / 6, 1.62F),
                          scaleTo(0.1, 1.35F)));
        Node& light = part("nodeText2");
        light.stopActions();
        light.setOpacity(0);
        light.run(sequence(fadeIn(1.0 / 3), wait(7.0 / 6), fadeOut(1.0 / 6)));

        stopActions();
        run(sequence(wait(2.5), engine::call([this] { hide(); })));
    }
};

const auto registered =
    RegisterWnd<qyEffectUIPlayWnd>("qyEffectUIPlayWnd").call("playEffect", &qyEffectUIPlayWnd::playEffect);

}  // namespace
