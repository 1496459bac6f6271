/*
 * Shows the treasure in use with its level, star, experience and skills, and opens the windows
 * that change them. refresh draws all of this from g_GameData.GodInfo and runs again at each
 * Event_Update_GodInfo. The handler's flag bgodChange decides there whether the panel bounces and
 * the skills appear one after another.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/GameData.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/god/qyGodSkillTable.h"

namespace {

// Places run from 1 to 9 and serve both as a skill's Index and as the number in the layout's
// "skill.1" to "skill.9".
constexpr int kSkills = 9;
constexpr int kSkillLocked = 10659, kHighest = 10671;
constexpr double kRevealStep = 0.1;

/// The battle treasure in the line-up, what its nine skills have reached, and the ways to raise them all.
class qyGodWnd : public qyBaseWnd {
public:
    qyGodWnd() : qyBaseWnd("god/god") {}

    void refresh() {
        const GodInfo& gods = g_GameData.GodInfo;
        // Leaving here also keeps bgodChange as it is, so a change is still celebrated by a later
        // refresh.
        if (gods.Level == 0) return;
        if (const qyGodBaseRecord* god = g_GodBaseTable.getRecord(gods.GodId)) showGod(*god);
        const double need = qyGodHandler::getCurLevelMaxExp(gods.Level);
        setDigits("dgPower", gods.Power);
        setDigits("growth.dgLevel", gods.Level);
        // Two limits are asked for: the default one greys the button, the one with false fills the
        // bar and replaces its numbers by words. Where the default is the lower, the button can be
        // grey while the bar still counts experience.
        const bool canRise = gods.Level < g_Self->kGodHandler->getGodMaxLevel();
        const bool isAtTop = gods.Level >= g_Self->kGodHandler->getGodMaxLevel(false);
        setText("lbExp", isAtTop ? getStringTable(kHighest) : outOf(gods.Exp, need));
        part<Progress>("barExp").setPercent(isAtTop ? 100 : percentOf(gods.Exp, need));
        part("btnLvUp").setGrey(!canRise);
        part("btnStarUp").setGrey(gods.Star >= qyGodHandler::getGodMaxStar());
        qyGodHandler::setGodStarTexture(part<Label>("lbStar"), gods.Star);

        // Reads the flag and clears it in one step, so that one change is celebrated once and the
        // refreshes after it show the skills immediately.
        const bool isNewGod = std::exchange(g_Self->kGodHandler->bgodChange, false);
        if (isNewGod) bounce(part("godPanel"));
        refreshSkill(isNewGod);
    }

private:
    void build() override {
        qyUIEffect::runScaleToAction(part("spGod"));
        onTap("btnGod", [] { showGodListWnd(); });
        onTap("btnLvUp", [] { showGodLevelUpWnd(); });
        onTap("btnStarUp", [] { showGodStarUpWnd(); });
        const auto& redPoints = *g_Self->kRedPointHandler;
        const auto markGrowth = [&](const char* button, ERedPointType kind) {
            // The check holds a reference to the red point handler, which must therefore outlive
            // the dot. The kind is copied, as it is gone when markGrowth returns.
            RedDot::on(part(button)).setGrowth([&redPoints, kind] { return redPoints.hasRedPoint(kind); });
        };
        markGrowth("btnLvUp", ERedPointType::GodLevelUp);
        markGrowth("btnStarUp", ERedPointType::GodStarUp);
        on(qyGameEvent::Event_Update_GodInfo, [this] { refresh(); });
    }

    void onShown() override { g_Audio.playSound("audio/sound/god_show.mp3"); }

    void showGod(const qyGodBaseRecord& god) {
        for (const char* name : {"lbName", "lbGodName"}) setText(name, god.name.text);
        setPicture("spGod", god.iconPath);
        setText("lbDesc", god.desc.text);
    }

    // A bounce still under way is stopped first, or two would pull at the same scale. The last
    // step goes to 1 itself and not back by a factor, so the panel ends at its normal size even if
    // it was caught halfway.
    static void bounce(Node& panel) {
        panel.stopActions();
        panel.run(sequence(engine::scaleTo(0.2, 1.5F), engine::scaleTo(0.08, 1)));
    }

    void refreshSkill(bool oneByOne) {
        for (int place = 1; place <= kSkills; ++place) {
            Node& slot = part(fmt::format("skill.{}", place));
            const auto& skills = g_GameData.GodInfo.SkillList;
            const auto skill = std::ranges::find(skills, place, &GodInfo::Skill::Index);
            // A reveal still waiting from an earlier refresh would otherwise show the slot later,
            // even if its skill is gone by then.
            slot.stopActions();
            slot.setVisible(skill != skills.end() && !oneByOne);
            if (skill == skills.end()) continue;
            showSkill(slot, *skill);
            // The wait grows with the place: 0.1 for the first, 0.9 for the ninth. Places without
            // a skill stay hidden but keep their share of the time.
            if (oneByOne) slot.run(sequence(engine::wait(kRevealStep * place), engine::showNode()));
        }
    }

    // Level 0 stands for a skill that isn't open yet. The handlers below copy the skill, because
    // the reference needn't outlive this call. They know only the level of this refresh, so
    // showSkill must run again whenever it changes.
    static void showSkill(Node& slot, const GodInfo::Skill& skill) {
        const bool isOpen = skill.Level > 0;
        Parts parts(slot);
        parts.setPicture("spIcon", qyIconHelper::getGodSkillIconPath(skill.SkillId));
        parts.setShown("badge", isOpen);
        parts.setDigits("dgLevel", skill.Level);
        parts.setText("lbWords", isOpen ? g_GodSkillTable.getOrEmpty(skill.SkillId).name.text
                                        : formatText(kSkillLocked, skill.Index));
        parts.part("face").setGrey(!isOpen);
        RedDot::on(parts.part("face")).setGrowth([skill] {
            return g_Self->kGodHandler->isGodSkillCanUp(skill);
        });

        auto& button = parts.part<Control>("btnSkill");
        // A closed skill shows its tips while it is held down, and an open one leads on with a
        // full tap. Each handler checks isOpen, so one touch doesn't do both.
        button.on(ControlEvent::Down, [skill, isOpen] {
            if (!isOpen) showGodEquipSkillTips(skill);
        });
        button.on(ControlEvent::End, [] { showGodEquipSkillTips.hide(); });
        button.onTap([skill, isOpen] {
            if (isOpen) showGodSkillUpWnd(skill);
        });
    }
};

const RegisterWnd<qyGodWnd> registered(showGodWnd);

}  // namespace
