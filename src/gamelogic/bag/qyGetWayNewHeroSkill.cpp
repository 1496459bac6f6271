/*
 * Fills five skill icons of a view from a hero's template and binds a description tip to pressing
 * and releasing each.
 */
#include "gamelogic/bag/qyGetWayNewHeroSkill.h"

#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"

void showHeroSkills(Parts& view, int heroTemplateId) {
    constexpr int kPlaces = 5;
    for (int place = 1; place <= kPlaces; ++place) {
        const int skillId = g_HeroTable.getHeroSkillId(heroTemplateId, place);
        auto& cell = view.part<qyItem>(fmt::format("skill.{}", place));
        // Set both ways, as the same view may show another hero next, with more or fewer skills.
        cell.setVisible(skillId != 0);
        if (skillId == 0) continue;
        cell.refreshSkill({place, skillId, 1});
        cell.setText("lbSkillLv", "");
        // The handlers below show the tip instead.
        cell.setNeedTip(false);
        auto& frame = cell.part<Button>("btnFrame");
        frame.on(ControlEvent::Down, [skillId, place] {
            if (g_HeroSkillTable.getRecord(skillId)) showSkillDescTips(0, skillId, 0, place);
        });
        frame.on(ControlEvent::End, [] { showSkillDescTips.hide(); });
    }
}
