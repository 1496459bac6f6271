#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/god/qyGodSkillTable.h"

namespace {

/// With the levels that it has for the player; the skills of a treasure that isn't in the line-up have none.
void showSkill(Row& row, int skillId) {
    const int level = g_Self->kGodHandler->getSkillLevel(skillId);
    row.setText("lbName", g_GodSkillTable.getOrEmpty(skillId).name.text);
    row.setPicture("spIcon", qyIconHelper::getGodSkillIconPath(skillId));
    row.setShown("badge", level != 0);
    row.setDigits("dgLevel", level);
    row.setText("lbDesc", qyGodHandler::getGodSkillDesc(skillId, level));
    row.root().setGrey(level == 0);
}

/// Any battle treasure, owned or not, with its nine skills.
class qyGodDetailWnd : public qyBaseWnd {
public:
    qyGodDetailWnd() : qyBaseWnd("god/god_detail") {}

    void refresh(const qyGodBaseRecord* god) {
        if (!god) return;
        setText("lbName", god->name.text);
        qyGodHandler::setGodTypeTexture(part<Label>("lbType"), god->type);
        setText("lbDesc", god->desc.text);
        setPicture("spGod", god->iconPath);
        list().fill(god->skills, showSkill);
    }
};

const RegisterWnd<qyGodDetailWnd> registered(showGodDetailWnd);

}  // namespace
