/*
 * Registers the small tip window behind showFormationTip, which the formation list and the line-up
 * screen open on a press and hide on release. It reads the level from the tech handler at each
 * refresh, so the caller passes just the table record. Two bonus lines are filled from that record
 * for the level reached.
 */
#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/formation/LineUpFacts.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr int kBonus = 11133;

/// A studied formation's level and bonuses, for as long as the finger is on it.
class qyFormationTipWnd : public qyBaseWnd {
public:
    qyFormationTipWnd() : qyBaseWnd("formation/formation_tip") {}

    void refresh(const qyTechRecord* formation) {
        // A table lookup may find no record, so null is accepted and closes the tip instead of
        // leaving the last formation on it.
        if (!formation) return hide();
        const int level = g_Self->kTechHandler->getStudyedTechLevel(formation->id);
        setPicture("spIcon", smallFormationIcon(formation->id));
        setText("lbName", formation->name.text);
        setText("lbLevel", levelText(level));
        showBonus("lbBonus.1", formation->bonuses[0], level);
        showBonus("lbBonus.2", formation->bonuses[1], level);
        arrange(root());
    }

private:
    void showBonus(std::string_view line, const qyTechRecord::Bonus& bonus, int level) {
        // An attrType of 0 marks an unused bonus. Its line is hidden and left unfilled, and
        // arrange() runs after both lines are settled.
        setShown(line, bonus.attrType != 0);
        if (bonus.attrType == 0) return;
        setText(line,
                formatText(kBonus, getItemPropStr(static_cast<EAttrType>(bonus.attrType)), bonus.at(level)));
    }
};

const RegisterWnd<qyFormationTipWnd> registered(showFormationTip);

}  // namespace
