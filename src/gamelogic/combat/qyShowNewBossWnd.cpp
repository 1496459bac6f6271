/*
 * Shows a boss's figure, name and one of its skills, then hands over to roundCombatTalk, which
 * either opens the dialogue or lets the battle go on. The section and round given to refresh are
 * kept just for that call, so closing has to go through requestClose: hiding alone would leave the
 * battle paused.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/combatTalk.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// Introduces a level's boss while the battle stands still. The dialogue goes on from here, and with it the
/// battle.
class qyShowNewBossWnd : public qyBaseWnd {
public:
    qyShowNewBossWnd() : qyBaseWnd("combat/new_boss") {}

    void refresh(int bossTemplateId, int section, int round) {
        section_ = section;
        round_ = round;
        part<Pedestal>("figure").show(bossTemplateId);
        setText("lbBossName", g_HeroTable.getOrEmpty(bossTemplateId).name.text);
        const auto& ultimate =
            g_HeroSkillTable.getOrEmpty(g_HeroTable.getOrEmpty(bossTemplateId).skills[1].skillId);
        setText("lbSkillName", ultimate.name.text);
        setText("lbSkillDesc", ultimate.descBase.text);
        readFor_ = kReadSeconds;
        layout()->play("appear", root());
        g_Audio.playSound("audio/sound/effect_boss.mp3");
    }

    void requestClose(CloseReason) override {
        hide();
        // The battle may have ended while this was open, and the dialogue code needs its screen.
        if (g_CombatSystem->isFighting()) roundCombatTalk(section_, round_);
    }

private:
    void build() override {
        onTap("btnGoOn", [this] { requestClose(CloseReason::Button); });
    }

    /// Who lets the battle run by itself needn't tap here either.
    void onSecond() override {
        // Counts only while automatic fighting is on: 4 becomes 3, 2, 1, and 0 closes. When it is
        // switched off, the count stays where it is.
        if (g_CombatSystem->isAutoCombat() && --readFor_ <= 0) requestClose(CloseReason::Button);
    }

    static constexpr int kReadSeconds = 4;
    int readFor_ = kReadSeconds;
    int section_ = 0;
    int round_ = 0;
};

const RegisterWnd<qyShowNewBossWnd> registered(showShowNewBossWnd);

}  // namespace
