/*
 * Sets the present star beside the next one and asks for the rise. The window keeps no state of
 * its own: refresh, the button's check and the costs read g_GameData.GodInfo each time, so an
 * update only has to call refresh again.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/GameData.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/god/GodRules.h"
#include "protocol/god/Messages.h"
#include "tables/god/qyGodSkillTable.h"

namespace {

/// The battle treasures' next star: what it costs, the power that it brings and the skill that it opens.
class qyGodStarUpWnd : public qyBaseWnd {
public:
    qyGodStarUpWnd() : qyBaseWnd("god/god_star_up") {}

    void refresh() {
        const GodInfo& gods = g_GameData.GodInfo;
        // At level 0 nothing is filled in, and the controls keep what they had.
        if (gods.Level == 0) return;
        const int top = qyGodHandler::getGodMaxStar();
        // Held at the top: with a top of 5, star 4 gives 5 and star 5 stays at 5, so the power and
        // the skill below are asked for no star beyond it.
        const int next = std::min(gods.Star + 1, top);
        const bool canRise = gods.Star < top;
        for (const char* name : {"growing", "raising"}) setShown(name, canRise);
        setShown("highest", !canRise);

        for (const char* name : {"lbStar", "lbTopStar"})
            qyGodHandler::setGodStarTexture(part<Label>(name), gods.Star);
        qyGodHandler::setGodStarTexture(part<Label>("lbNextStar"), next);
        setDigits("dgPower", gods.Power);
        setDigits("dgTopPower", std::ceil(gods.Power));
        // Takes the present level with the next star, so the gain shown is the star's alone.
        // Rounding goes up: 120.2 becomes 121.
        setDigits("dgNextPower", std::ceil(qyGodHandler::getGodPower(gods.Level, next)));
        showCosts(part("costs"), godStarCosts(gods.Star));
        showOpenedSkill(next);
    }

private:
    void build() override {
        onTapUnless(
            part<Button>("btnStarUp"),
            [] {
                return tellIf(g_GameData.GodInfo.Star >= qyGodHandler::getGodMaxStar(), texts::HighestStar);
            },
            [this] { onStarUp(); });
        on(qyGameEvent::Event_Update_GodInfo, [this] { refresh(); });
    }

    // A skill's Index is the star it is matched with: star 3 looks for Index 3. If no skill has
    // it, id 0 goes to the table and the handler. The description is that of level 1, whatever
    // level the skill has reached.
    void showOpenedSkill(int star) {
        const auto& skills = g_GameData.GodInfo.SkillList;
        const auto opened = std::ranges::find(skills, star, &GodInfo::Skill::Index);
        const int skillId = opened == skills.end() ? 0 : opened->SkillId;
        setText("lbSkill", g_GodSkillTable.getOrEmpty(skillId).name.text);
        setText("lbSkillDesc", qyGodHandler::getGodSkillDesc(skillId, 1));
    }

    void onStarUp() {
        if (canPayOrOffer(godStarCosts(g_GameData.GodInfo.Star), this)) ask::WS_God_UpgradeStar_Req();
    }
};

const RegisterWnd<qyGodStarUpWnd> registered(showGodStarUpWnd);

}  // namespace
