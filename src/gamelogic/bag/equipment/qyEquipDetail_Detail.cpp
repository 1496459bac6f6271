/*
 * Draws the fixed half of the equipment window: stars, heading, wearer, fighting value and the
 * scrolling details. Each refresh overwrites what the piece before has left, so it can be called
 * for any piece in turn.
 */
#include "gamelogic/bag/equipment/qyEquipDetail_Detail.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/qyEquipSubDetail.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "tables/hero/qyHeroTable.h"

qyEquipDetail_Detail::qyEquipDetail_Detail(Node& layer) : Parts(layer) {
    part<ScrollView>("scroll").setBounces(false);
}

void qyEquipDetail_Detail::refresh(const EquipEntry& equip, int heroTemplateId) {
    part<StarRow>("nodeEquipStar").show(equip.Star);
    setShown("nodeEquipStar", equip.Star > 0);
    // For a template without a record only the stars change; the rest stays as last drawn.
    if (!findEquipRecord(equip.TemplateId)) return;

    showEquipHead(*this, equip);
    showWearer(heroTemplateId);
    setDigits("bmFightValue", equip.FV);
    part<qyEquipSubDetail>("detail").refreshDetail(equip);
    auto& scroll = part<ScrollView>("scroll");
    // After refreshDetail, because the layout depends on what was filled in, and before the scroll
    // to the top, which needs the final layout.
    arrange(*scroll.container());
    scroll.scrollToTop();
    // Keeps the id by value, as the reference to the piece may be gone by the time of the tap.
    onTap("btnDetail", [id = equip.TemplateId] { openGetWay(id); });
}

void qyEquipDetail_Detail::showWearer(int heroTemplateId) {
    const qyHeroRecord* record = g_HeroTable.getRecord(heroTemplateId);
    // Needs both a table record and a hero the player owns; otherwise the label says none, in
    // white.
    const HeroEntry* hero = record ? g_Self->kHeroHandler->getHeroByTemplateId(heroTemplateId) : nullptr;
    setText("lbWearer", hero ? record->name.text : getStringTable(texts::None));
    part("lbWearer")
        .setColor(hero ? qyColor::getHeroNameColor(hero->HeroBaseInfo.Quality) : FONT_COLOR_WHITE);
}
