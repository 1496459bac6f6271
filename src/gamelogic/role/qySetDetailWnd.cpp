/*
 * Shows tick boxes for sound and reminder settings, all driven by one table. Each row ties a box's
 * name in the layout to one function that reads a setting and one that writes it. Building the
 * window wires every box to its writer, and showing it fills the boxes from the readers, so the
 * window keeps no copy of the settings.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

struct Switch {
    std::string_view box;
    bool (*isOn)();
    void (*turn)(bool on);
};

qySetHandler& settings() { return *g_Self->kSetHandler; }

// The audio system stores muting, the opposite of a tick, so its two rows negate both ways:
// ticking tkMusic calls setMusicMute(false).
const Switch kSwitches[] = {
    {"tkMusic", [] { return !g_Audio.isMusicMute(); }, [](bool on) { g_Audio.setMusicMute(!on); }},
    {"tkSound", [] { return !g_Audio.isSoundMute(); }, [](bool on) { g_Audio.setSoundMute(!on); }},
    {"tkDrawEffect", [] { return settings().getChoukaEffectState(); },
     [](bool on) { settings().setChoukaEffectState(on); }},
    {"tkDrawNotice", [] { return settings().getChoukaNotifyState(); },
     [](bool on) { settings().setChoukaNotifyState(on); }},
    {"tkRerollNotice", [] { return settings().getXilianNotifyState(); },
     [](bool on) { settings().setXilianNotifyState(on); }},
    {"tkSmeltNotice", [] { return settings().getDecomposeNotifyState(); },
     [](bool on) { settings().setDecomposeNotifyState(on); }},
    {"tkKingRoadNotice", [] { return settings().getKingRoadNotifyState(); },
     [](bool on) { settings().setKingRoadNotifyState(on); }},
};

/// Music, sound, and which reminders the player wants.
class qySetDetailWnd : public qyBaseWnd {
public:
    qySetDetailWnd() : qyBaseWnd("role/set_detail") {}

private:
    void build() override {
        for (const Switch& each : kSwitches) {
            auto& box = part<TickBox>(each.box);
            // The row can be captured by reference because the table lasts as long as the program.
            box.onChange([&box, &each] { each.turn(box.isTicked()); });
        }
    }
    void onShown() override {
        // Read again at every showing, since a setting may have changed while the window was
        // hidden.
        for (const Switch& each : kSwitches) part<TickBox>(each.box).setTicked(each.isOn());
    }
};

const RegisterWnd<qySetDetailWnd> registered(showSetDetailWnd);

}  // namespace
