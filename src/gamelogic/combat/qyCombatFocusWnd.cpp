/*
 * Lets the player choose which enemy is struck first, by a tap on a ring around it. refresh sets
 * the rings on the living enemies, the window pauses the battle while it is shown, and onTouch
 * sends the Focus order and closes. The battle goes on from onHidden, so it resumes however the
 * window is hidden.
 */
#include "battle/Battle.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr std::size_t kRings = 5;

/// The battle stands still, and every living enemy shows what life it has left and bears a ring: the one
/// that is tapped is struck first.
class qyCombatFocusWnd : public qyBaseWnd {
public:
    qyCombatFocusWnd() : qyBaseWnd("combat/combat_focus") {}

    void refresh() {
        const HeroList& enemies = g_CombatSystem->getHeros(ForceType::Right);
        for (std::size_t place = 0; place < kRings; ++place) {
            const bool lives = place < enemies.size() && !enemies[place]->isDie();
            // An enemy may be missing, dead or without a view on the field; in all three cases
            // unit is null and its ring is hidden.
            const qyHeroView* unit = lives ? g_CombatSystem->show()->viewOf(*enemies[place]) : nullptr;
            ring(place).setVisible(unit != nullptr);
            if (!unit) continue;
            ring(place).setPosition(unit->getFocusPos());
            unit->hud().triggerVisible();
        }
    }

private:
    void build() override {
        for (std::size_t place = 0; place < kRings; ++place)
            ring(place).onTap([this, place] { onTouch(place); });
    }
    void onShown() override { g_CombatSystem->pause(); }
    void onHidden() override {
        if (g_CombatSystem) g_CombatSystem->resume();
    }

    // Places count from 0, the layout's buttons from 1: place 0 is "btnTouch.1".
    Button& ring(std::size_t place) { return part<Button>(fmt::format("btnTouch.{}", place + 1)); }

    void onTouch(std::size_t place) {
        if (const HeroList& enemies = g_CombatSystem->getHeros(ForceType::Right); place < enemies.size())
            g_CombatSystem->battle()->order(BattleOrder::Kind::Focus, enemies[place]->getFormationIndex());
        hide();
    }
};

const RegisterWnd<qyCombatFocusWnd> registered(showCombatFocus, showCombatQte);

}  // namespace
