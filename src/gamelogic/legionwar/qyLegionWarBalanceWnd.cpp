/*
 * Presents the result of a duel from what the combat system has kept: the player's head and level,
 * victory or defeat, the heroes and the awards. The hero slots are made once in build() and filled
 * again for each result. Their reveal comes last, after everything it uncovers has been filled in.
 */
#include "gamecore/GameData.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/result/qyBalanceHero.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum Text { Won = 11705, Lost = 11706 };

constexpr int kHeroes = 5;

/// After a duel in the legions' war: who has fought for the player.
class qyLegionWarBalanceWnd : public ResultWnd {
public:
    qyLegionWarBalanceWnd() : ResultWnd("legionwar/duel_result") {}

    void refreshResultData() {
        const BaseInfo& role = g_GameData.BaseInfo;
        part<PlayerHead>("head").show(role.HeadId, role.HeadBorderId);
        setDigits("dgLevel", role.Level);
        // Relies on the order of EBattleResult: Win1 and all values above it count as a victory.
        const bool hasWon = g_CombatSystem->combatData->result >= EBattleResult::Win1;
        setText("lbResult", getStringTable(hasWon ? Won : Lost));
        part("title").setGrey(!hasWon);
        showHeros();
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        animEffect();
    }

private:
    void build() override {
        ResultWnd::build();
        for (int slot = 1; slot <= kHeroes; ++slot) heros_.emplace_back(part(fmt::format("slot.{}", slot)));
    }

    /// The hindmost first, as they stood on the field. The fallen aren't marked.
    void showHeros() {
        // Takes the first group of fighters, so resultInfo must not be empty here.
        const auto& fighters = g_CombatSystem->combatResult.resultInfo.front();
        // Fighters A, B and C fill the slots as C, B, A, and slots 4 and 5 are hidden. If there
        // were more than five, those at the front would get no slot.
        auto next = fighters.rbegin();
        for (qyBalanceHero& hero : heros_) {
            if (next == fighters.rend()) {
                hero.hide();
                continue;
            }
            // A copy, so that clearing dead changes only what is drawn and not the stored combat
            // result.
            qyCombatResult::HeroRow fighter = *next++;
            fighter.dead = false;
            hero.refresh(fighter);
        }
    }

    void animEffect() {
        layout()->play("appear", root());
        ResultReveal reveal(part("buttons"));
        // The callbacks keep references into heros_. They stay valid because the vector doesn't
        // grow after build().
        for (qyBalanceHero& hero : heros_)
            reveal.add(hero.panel(), ResultReveal::kStep, [&hero] {
                hero.animHeroExpUp();
                hero.animSkillExpUp();
            });
        setShown("btnStat", true);
        reveal.add(part("btnStat"));
    }

    std::vector<qyBalanceHero> heros_;
};

const RegisterWnd<qyLegionWarBalanceWnd> registered(showLegionWarBalance);

}  // namespace
