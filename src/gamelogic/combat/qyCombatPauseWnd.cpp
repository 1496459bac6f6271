/*
 * Runs the pause window with its switches for music, sound and camera shaking. refresh shows the
 * switches and pauses the battle. From there the player either goes on through requestClose, which
 * resumes, or leaves through quit, which ends the battle. The switches stand in one table, so
 * build and showSwitch treat them alike, and each state is read from its owner and not kept here.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

qyCameraShake& cameraShake() { return g_CombatSystem->show()->cameraShake; }

// Binds a button and its label to a setting. The two functions are plain pointers, so the lambdas
// in the table can't capture anything and must reach the setting through globals.
struct Switch {
    struct Look {
        std::string_view picture;
        int text;
    };
    std::string_view button;
    std::string_view label;
    Look on;
    Look off;
    bool (*isOn)();
    void (*turn)(bool on);
};

std::string pictureOf(const Switch::Look& look) {
    return fmt::format("image/combat/battleui/pausewnd/{}.png", look.picture);
}

constexpr Switch kSwitches[] = {
    {"btnMusic",
     "lbMusic",
     {"music_on", 10585},
     {"music_off", 10584},
     [] { return !g_Audio.isMusicMute(); },
     [](bool on) { g_Audio.setMusicMute(!on); }},
    {"btnSound",
     "lbSound",
     {"sound_on", 10587},
     {"sound_off", 10586},
     [] { return !g_Audio.isSoundMute(); },
     [](bool on) { g_Audio.setSoundMute(!on); }},
    {"btnShake",
     "lbShake",
     {"shake_off", 10588},
     {"shake_on", 10589},
     [] { return cameraShake().isEnable(); },
     [](bool on) { cameraShake().setEnable(on); }},
};

/// The battle stands still while the player changes music, sound and shaking, goes on, or gives up.
class qyCombatPauseWnd : public qyBaseWnd {
public:
    qyCombatPauseWnd() : qyBaseWnd("combat/combat_pause") {}

    void refresh() {
        // The battle may have ended before the window opens; then there is nothing to pause, and
        // the combat system's show must not be asked for the shake setting.
        if (!g_CombatSystem->isFighting()) return hide();
        for (const Switch& each : kSwitches) showSwitch(each);
        g_CombatSystem->pause();
        layout()->play("appear", root());
    }

    void requestClose(CloseReason) override {
        // The resume belongs here and not to hiding, so code that hides the window directly must
        // settle the pause itself.
        g_CombatSystem->resume();
        hide();
    }

private:
    void build() override {
        onTap("btnResume", [this] { requestClose(CloseReason::Button); });
        onTap("btnExit", [] { g_CombatSystem->quit(); });
        for (const Switch& each : kSwitches) {
            // Holding the entry by reference is enough, since the table lives as long as the
            // program.
            onTap(each.button, [this, &each] {
                each.turn(!each.isOn());
                // Reads the setting again after the turn, so the button shows what really holds.
                showSwitch(each);
            });
        }
    }

    void showSwitch(const Switch& which) {
        const auto [look, afterTap] =
            which.isOn() ? std::pair(which.on, which.off) : std::pair(which.off, which.on);
        auto& button = part<Button>(which.button);
        button.setPicture(pictureOf(look));
        // While it is held down, the button already shows the state that the tap will bring.
        button.setPicture(pictureOf(afterTap), ButtonState::Highlighted);
        setText(which.label, getStringTable(look.text));
    }
};

const RegisterWnd<qyCombatPauseWnd> registered(showCombatPause);

}  // namespace
