/*
 * Plays a short celebration: a sound, a skeleton animation and a caption that is picked by the
 * kind of success. Two timed sequences run on the text nodes, and a third on the window itself
 * hides it after 2.5 seconds. Each play stops these sequences before it starts them anew, so a
 * second success may interrupt the first.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/window/messagePlace.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/EChengGongFX.h"

using engine::fadeIn;
using engine::fadeOut;
using engine::scaleTo;
using engine::wait;

namespace {

std::string getTypeText(EChengGongFX kind) {
    using enum EChengGongFX;
    constexpr int kFirstText = 11900;
    constexpr EChengGongFX kByText[] = {Cuilian,  Fuling,  JieYin,    Jihuo,  Jinjie, Qianghua,
                                        Ronglian, Shengji, Shengxing, Tupo,   Zhuzao, Chuangong,
                                        Wukong,   Hecheng, Xiulian,   Xunlian};
    // The position in the list is the offset of the text, so the order must match the string
    // table: JieYin is at 2 and gets 11902. A kind that isn't listed has no caption.
    const auto* found = std::ranges::find(kByText, kind);
    return found == std::end(kByText) ? "" : getStringTable(kFirstText + static_cast<int>(found - kByText));
}

/// Celebrates a success for a moment.
class qyEffectUIPlayWnd : public qyBaseWnd {
public:
    qyEffectUIPlayWnd() : qyBaseWnd("common/effect_play") { setZOrder(ZORDER_TOP); }

    void playEffect(EChengGongFX kind) {
        if (kind == EChengGongFX{}) return hide();
        g_Audio.playSound(AudioDefine::UI_EQUIP_UPGRADE);
        for (const char* layer : {"lbTransBottom", "lbWhiteBottom", "lbYellowTop"})
            setText(layer, getTypeText(kind));
        part<Skeleton>("effect").play("animation", false);

        constexpr float kLargest = 1.62F;
        Node& size = part("nodeText1");
        size.stopActions();
        // Placed at its largest scale and only then shrunk to 0 for the start of the growth.
        size.setScale(kLargest);  // so much room it needs
        putInPlace(part("effectRoot"));
        size.setScale(0);
        size.run(sequence(scaleTo(1.0 / 3, kLargest), scaleTo(1.0 / 6, 1.215F), scaleTo(1.0 / 6, 1.485F),
                          scaleTo(1.0 / 6, 1.35F), wait(5.0 / 6), scaleTo(1.0 / 6, kLargest),
                          scaleTo(0.1, 1.35F)));
        Node& light = part("nodeText2");
        light.stopActions();
        light.setOpacity(0);
        light.run(sequence(fadeIn(1.0 / 3), wait(4.0 / 3), fadeOut(0)));

        // Ends the countdown of an earlier play, which would otherwise hide this one too soon.
        stopActions();
        run(sequence(wait(2.5), engine::call([this] { hide(); })));
    }

private:
    /// Toasts stand in the same place, and tell more.
    void onFrame(double) override { part("effectRoot").setVisible(!isToastShown()); }
};

const RegisterWnd<qyEffectUIPlayWnd> registered(showEffectUIPlayWnd);

}  // namespace
