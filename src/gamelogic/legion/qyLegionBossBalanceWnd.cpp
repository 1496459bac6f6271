/*
 * Shows the outcome of a legion boss battle and offers another fight. The damage was kept when the
 * result request was sent, the awards come from the combat data, and the boss and the remaining
 * fights are read from the legion handler at each use. They can therefore differ between drawing
 * the window and tapping its button.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

LegionInfo::BossFights fights() { return g_Self->kLegionHandler->bossFights(); }

/// After a battle against the legion's boss: the damage, and what it brought.
class qyLegionBossBalanceWnd : public ResultWnd {
public:
    qyLegionBossBalanceWnd() : ResultWnd("legion/boss_result") {}

    void refreshResultData() {
        setDigits("dgHurt", g_Self->kLegionHandler->legionbossHit);
        setText("lbFights", isBeaten() ? beatenBoss()
                                       : formatText(texts::FightsLeftOf, fights().left(), fights().FightMax));
        // Grey under the same three conditions that make onAgain refuse.
        part("btnAgain").setGrey(!boss() || isBeaten() || fights().left() == 0);
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        layout()->play("appear", root());
    }

private:
    void build() override {
        ResultWnd::build();
        onTap("btnAgain", [this] { onAgain(); });
    }

    /// Null when the legion's bosses aren't known any more.
    static const LegionDetail::Boss* boss() { return g_Self->kLegionHandler->fightBossInfo(); }
    // An unknown boss counts as not beaten, so beatenBoss is only reached with a boss at hand.
    static bool isBeaten() { return boss() && boss()->isBeaten(); }

    /// By its number: the next one comes into sight while the words still stand.
    static std::string beatenBoss() {
        // The number is the boss's position in BossInfoList plus one: the third entry lies 2
        // behind the start and gives 3. boss() must not be null here and must point into that
        // list.
        constexpr int kTextBeaten = 26364;
        const auto& all = g_Self->kLegionHandler->detail().BossInfoList;
        return formatText(kTextBeaten, boss() - all.data() + 1);
    }

    void onAgain() {
        // Checked anew, since the boss may have been beaten by others after the window was drawn.
        if (!boss()) return;
        if (isBeaten()) return g_Bubble.bubbleInfo(beatenBoss());
        if (fights().left() == 0) return g_Bubble.bubbleInfo(texts::NoFightsLeft);
        onReturn();
        showLegionBossHalo();
    }
};

const RegisterWnd<qyLegionBossBalanceWnd> registered(showLegionBossBalance);

}  // namespace
