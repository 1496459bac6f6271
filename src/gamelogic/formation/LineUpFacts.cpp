/*
 * Fills the controls that both formation screens share: fight value, shape, battle treasure,
 * banner and bonus bubbles. refresh redraws the standing facts from g_Self and g_GameData and can
 * be called at any time, while announceShape plays its effects only when the formation's techId
 * differs from the one in lastTechId_. takeShapeAsKnown writes that same field, so a screen calls
 * it before its first refresh to keep an unchanged shape quiet.
 */
#include "gamelogic/formation/LineUpFacts.h"

#include "gamebase/widget/heldTip.h"
#include "gamecore/GameData.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/formation/qyFormationBubble.h"
#include "gamelogic/formation/qyFormationSupportTip.h"
#include "gamelogic/god/Openers.h"
#include "tables/bag/qyItemTable.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/tech/qyTechTable.h"

LineUpFacts::LineUpFacts(Node& screen) : Parts(screen), bubble_(addNew<qyFormationBubble>(part("bonuses"))) {
    onTap("btnGod", [] { showGodListWnd(); });
    showWhileHeld(
        part<Control>("btnSupport"), [this] { showFormationSupportTip(part("supportTip")); },
        [this] { hideSupportTip(); });
}

// arrange comes last because the digits, the texts and the visibility of the shape part have to be
// settled before the controls are laid out around them.
void LineUpFacts::refresh() {
    setDigits("dgPower", g_Self->kFormation->getCombatPower());
    showShape();
    refreshGodEquip();
    arrange(root());
}

// Joins the bonuses with blanks, each with its sign and no decimals: 12.4 and 5 give "+12" and
// "+5" behind their attribute names. An attrType of 0 marks an unused place in the record and is
// skipped, so the result may be empty.
static std::string gainsOf(const qyTechRecord& shape, int level) {
    std::string gains;
    for (const qyTechRecord::Bonus& bonus : shape.bonuses) {
        if (bonus.attrType == 0) continue;
        gains += fmt::format("{}{}{:+.0f}", gains.empty() ? "" : " ",
                             getItemPropStr(static_cast<EAttrType>(bonus.attrType)), bonus.at(level));
    }
    return gains;
}

// A null entry means that the line-up's shape has not been studied. The whole part is then hidden,
// and its controls keep their old contents unseen until a studied shape fills them again.
void LineUpFacts::showShape() {
    const TechEntry* studied = g_Self->kTechHandler->getStudyedTech(g_Self->kFormation->techId);
    setShown("shape", studied);
    if (!studied) return;
    setPicture("spShape", smallFormationIcon(studied->TechId));
    const qyTechRecord& shape = g_TechTable.getOrEmpty(studied->TechId);
    setText("lbShape", shape.name.text);
    setText("lbShapeGain", gainsOf(shape, studied->Level));
    setDigits("dgShapeLevel", studied->Level);
}

// Without a record for the GodId the picture and level stay as they were.
void LineUpFacts::refreshGodEquip() {
    const qyGodBaseRecord* god = g_GodBaseTable.getRecord(g_GameData.GodInfo.GodId);
    if (!god) return;
    setPicture("spGod", god->iconPath);
    setDigits("dgGodLevel", g_GameData.GodInfo.Level);
}

// The new shape is stored before anything is played, so a second call without a change does
// nothing. Going from shape 3 to 0 still counts as a change: formationAnimShow then returns false,
// which hides the banner.
void LineUpFacts::announceShape() {
    const int shape = g_Self->kFormation->techId;
    if (std::exchange(lastTechId_, shape) == shape) return;
    const int level = g_Self->kTechHandler->getStudyedTechLevel(shape);
    setShown("banner", formationAnimShow(part<Sprite>("spBanner"), part<Label>("lbBanner"), shape, level));
    bubble_->showFormationType(shape, level);
}

void LineUpFacts::takeShapeAsKnown() {
    lastTechId_ = g_Self->kFormation->techId;
    setShown("banner", false);
}

std::string smallFormationIcon(int techId) {
    return fmt::format("image/icon/formation/small_formation_{}.png", techId);
}
