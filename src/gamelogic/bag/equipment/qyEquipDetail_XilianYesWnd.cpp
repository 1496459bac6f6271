/*
 * Puts the question for a hole operation and carries it out on yes. Each refresh() binds btnYes
 * anew with copies of its arguments, so the answer concerns the piece as it was when the question
 * was put.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/gemHoles.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyEquipHoleTable.h"

namespace {

constexpr int kRerollTitle = 10634, kRerollQuestion = 10635, kOpenTitle = 10636, kOpenQuestion = 10637;

/// Asks before a hole is opened, or all get new shapes. The second question can be turned off.
class qyEquipDetail_XilianYesWnd : public qyBaseWnd {
public:
    qyEquipDetail_XilianYesWnd() : qyBaseWnd("bag/equipment/hole_confirm") {}

    void refresh(EHoleOperation operation, const EquipEntry& equip, int heroTemplateId, int index) {
        const bool rerolls = operation == EHoleOperation::Reroll;
        // Only the opening question and openHole() use the cost. A reroll ignores it.
        const int cost = g_EquipHoleTable.getOrEmpty(index).cost;
        setText("lbTitle", getStringTable(rerolls ? kRerollTitle : kOpenTitle));
        setText("lbDesc", rerolls ? getStringTable(kRerollQuestion) : formatText(kOpenQuestion, cost));
        setShown("tkNotice", rerolls);
        // Set even while the box is hidden, which does no harm because the handler asks for
        // rerolls before it looks at the tick.
        part<TickBox>("tkNotice")
            .setTicked(g_Self->kSetHandler->isTickedAhead(CONFIG_KEY_SETTING_XILIAN_NOTIFY));
        onTap("btnYes", [=, this] {
            if (rerolls && part<TickBox>("tkNotice").isTicked())
                g_Self->kSetHandler->agreeForGood(CONFIG_KEY_SETTING_XILIAN_NOTIFY, lostByReroll(equip));
            // The window stays open when the operation answers false.
            if (rerolls ? rerollHoles(equip, heroTemplateId) : openHole(equip, heroTemplateId, cost)) hide();
        });
    }
};

const RegisterWnd<qyEquipDetail_XilianYesWnd> registered(showXilianYesWnd);

}  // namespace
