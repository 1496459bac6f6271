#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Up to five awards that rise, fade and close by themselves.
class qyAwardWnd : public qyBaseWnd {
public:
    qyAwardWnd() : qyBaseWnd("common/award"), place_(part("layerBg").position()) {}

    void refresh(std::vector<Award> awards) {
        Node& band = part("layerBg");
        showAwards(part("awards"), {});  // unseen icons would take touches during the delay
        band.stopActions();
        band.setPosition(place_);
        band.setOpacity(0);
        band.run(sequence(engine::wait(g_AwardShowDelayTime),
                          engine::call([this, awards] { appear(awards); }), engine::wait(0.9),
                          together(engine::fadeTo(1.5, 0), engine::moveBy(1.5, {0, 60})),
                          engine::call([this] { hide(); })));
    }

private:
    void build() override { part("layerBg").setCascadesOpacity(true); }

    void appear(const std::vector<Award>& awards) {
        showAwards(part("awards"), awards, {.tip = false});
        part("layerBg").setOpacity(255);
        g_Audio.playSound(AudioDefine::UI_AWARD);
    }

    Vec2 place_;
};

const RegisterWnd<qyAwardWnd> registered(showAwardWnd);

}  // namespace
