/*
 * Shows one skill at its present and its next level, and asks for the rise between them. refresh
 * keeps a copy of the skill it is given, and the button's check, the costs and the request all
 * work from that copy. Event_Update_GodInfo replaces it with the entry of the same Index in
 * g_GameData, which is how a new level or blessing gets onto the screen.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/god/GodRules.h"
#include "protocol/god/Messages.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/god/qyGodSkillUpgradeTable.h"

namespace {

enum Text { GodTooLow = 10194, AtThisLevel = 10661, AtNextLevel = 10662 };

/// In per cent, as the digits write it.
std::string chanceOf(const GodInfo::Skill& skill) {
    // Full blessing makes the rise certain, whatever the handler's rate. That rate is a share of
    // one: 0.25 is written as 25.
    const bool isSure = skill.Bless >= kFullBlessing;
    return numberText(isSure ? 100 : 100 * qyGodHandler::getGodSkillUpSucRate(skill.Level)) + ";";
}

/// One skill's next level, which is a matter of chance until enough failures have gathered blessing.
class qyGodSkillUpWnd : public qyBaseWnd {
public:
    qyGodSkillUpWnd() : qyBaseWnd("god/god_skill_up") {}

    void refresh(const GodInfo::Skill& skill) {
        // Must come before the texts, since tell() takes the skill's id from this copy and not
        // from the parameter.
        skilldata_ = skill;
        const int top = qyGodHandler::getGodMaxSkillLevel();
        const bool canRise = skill.Level < top;
        // Held at the top: with a top of 10, level 9 gives 10 and level 10 stays at 10.
        nextLevel_ = std::min(skill.Level + 1, top);
        for (const char* name : {"growing", "raising", "chance", "lbNext"}) setShown(name, canRise);
        setShown("highest", !canRise);
        for (const char* name : {"dgLevel", "dgTopLevel"}) setDigits(name, skill.Level);
        setDigits("dgNextLevel", nextLevel_);

        // Without a record, the title and both descriptions keep their former text.
        if (const qyGodSkillRecord* record = g_GodSkillTable.getRecord(skill.SkillId)) {
            setText("lbTitle", record->name.text);
            tell("lbNow", AtThisLevel, skill.Level);
            tell("lbNext", AtNextLevel, nextLevel_);
        }
        setText("lbBless", outOf(skill.Bless, kFullBlessing));
        part<Progress>("barBless").setPercent(percentOf(skill.Bless, kFullBlessing));
        setDigits("dgRate", chanceOf(skill));
        showCosts(part("costs"), godSkillCosts(skill.Level));
    }

private:
    void build() override {
        onTapUnless(part<Button>("btnSkillUp"), [this] { return obstacle(); }, [this] { onSkillUp(); });
        on(qyGameEvent::Event_Update_GodInfo, [this] { onSkillUpAc(); });
    }

    void tell(std::string_view label, int caption, int level) {
        setText(label, getStringTable(caption) + qyGodHandler::getGodSkillDesc(skilldata_.SkillId, level));
    }

    // The event doesn't bring the skill with it, so it is looked up by its Index. If the list has
    // none with that Index, the window keeps what it shows.
    void onSkillUpAc() {
        const auto& skills = g_GameData.GodInfo.SkillList;
        const auto shown = std::ranges::find(skills, skilldata_.Index, &GodInfo::Skill::Index);
        if (shown != skills.end()) refresh(*shown);
    }

    // An empty text means that nothing stands in the way. The top comes first, because there
    // nextLevel_ equals the present level and would ask for what a past rise needed. If the next
    // level needs 30, a treasure of level 29 gets the text and one of level 30 doesn't.
    std::string obstacle() const {
        if (skilldata_.Level >= qyGodHandler::getGodMaxSkillLevel())
            return getStringTable(texts::HighestLevel);
        const int needed = g_GodSkillUpgradeTable.getSkillUpNeedLv(nextLevel_);
        return g_GameData.GodInfo.Level < needed ? formatText(GodTooLow, needed) : "";
    }

    void onSkillUp() {
        // When this is false, no request goes out. Nothing is counted up here either: the window
        // changes with the next Event_Update_GodInfo.
        if (!canPayOrOffer(godSkillCosts(skilldata_.Level), this)) return;
        ask::WS_God_UpgradeSkill_Req(skilldata_.Index);
    }

    GodInfo::Skill skilldata_;
    int nextLevel_ = 1;
};

const RegisterWnd<qyGodSkillUpWnd> registered(showGodSkillUpWnd);

}  // namespace
