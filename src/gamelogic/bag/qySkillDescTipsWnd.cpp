#include "gamebase/widget/RichLabel.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/qyHeroSkillTable.h"

namespace {

/// What a skill does, for as long as a finger rests on its icon.
class qySkillDescTipsWnd : public qyBaseWnd {
public:
    qySkillDescTipsWnd() : qyBaseWnd("bag/skill_tip") {}

    void refresh(int /*heroTemplateId*/, int skillId, int level, int /*slot*/) {
        const qyHeroSkillRecord& skill = g_HeroSkillTable.getOrEmpty(skillId);
        setText("lbSkillName", skill.name.text);
        part<RichLabel>("lbSkillDesc")
            .setRichString(qyHeroSkillTable::getSkillLabel(level, skill).description);
    }
};

const RegisterWnd<qySkillDescTipsWnd> registered(showSkillDescTips);

}  // namespace
