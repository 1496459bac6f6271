/*
 * Draws one equipment slot of a hero and answers touches on its frame. refresh looks up the worn
 * piece, keeps the hero's id and whether anything is worn, and draws either the piece or an empty
 * frame; both ways end in showMarks. The touch handlers are set once in the constructor and read
 * those kept values, so refresh has to come before the first touch. The tips belong to the caller
 * and must outlive the slot.
 */
#include "gamelogic/hero/qyHeroEquipSlot.h"

#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyEffectSystem.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/qyIconHelper.h"

namespace {

/// A piece of a suit glows together with another one, any other when a fate of the hero names it.
bool glows(int heroId, int equipTemplateId) {
    const int suit = g_ItemTable.getOrEmpty(equipTemplateId).emboitementId;
    // The count must exceed 1, so a lone piece of a suit stays dark. A piece with a suit record is
    // judged by the suit alone, even if a fate names it.
    if (g_EquipSuitTable.getRecord(suit))
        return g_Self->kHeroHandler->getEmboitement(heroId, g_ItemTable.getSuitList(suit)) > 1;
    return isFateOf(heroId, equipTemplateId);
}

}  // namespace

std::string emptySlotPicture(EEquipType slot) {
    return fmt::format("image/hero/slot_{}.png", static_cast<int>(slot));
}

qyHeroEquipSlot::qyHeroEquipSlot(Node& node, EEquipType slot, qyHeroEquipSlotTips& tips)
    : Parts(node), slot_(slot) {
    // Press and tap share one control, and isWorn_ lets just one of them act. The tips are filled
    // before they are placed, because placing measures their content.
    part<Control>("btnFrame").on(ControlEvent::Down, [this, &tips] {
        if (!isWorn_) return;
        tips.refreshEquip(templateId_, slot_);
        tips.resetPosition();
    });
    onTap("btnFrame", [this] {
        if (!isWorn_) showEquipSelectWnd(templateId_, slot_);
    });
}

void qyHeroEquipSlot::refresh(const OwnedHero& hero) {
    const HeroEntry::Worn* worn = hero.entry.wornAt(slot_);
    templateId_ = hero.id();
    isWorn_ = worn != nullptr;
    setShown("worn", isWorn_);
    worn ? showWorn(hero, *worn) : showEmpty(hero);
}

void qyHeroEquipSlot::showWorn(const OwnedHero& hero, const HeroEntry::Worn& worn) {
    const EquipEntry& equip = worn.Equip;
    setPicture("spriteIcon", qyIconHelper::getItemIconPath(equip.TemplateId));
    setPicture("spriteFrame", qyColor::getEquipFrameTex(static_cast<int>(equip.Quality)));
    setNumber("lbLevel", equip.Level);
    // The same node may have shown an empty slot before, so its plus has to be put out here.
    setShown("spritePlus", false);
    const qyHeroHandler& heroes = *g_Self->kHeroHandler;
    showMarks(
        heroes.hasBestEquipCanChange(hero.entry, slot_) || canWorkOn(equip) || heroes.equipCanUpgrade(worn),
        glows(hero.id(), equip.TemplateId));
}

void qyHeroEquipSlot::showEmpty(const OwnedHero& hero) {
    const bool hasFitting = g_Self->kBagEquipHandler->getBestQuality(slot_, hero.record.heroType).has_value();
    setPicture("spriteFrame", emptySlotPicture(slot_));
    setShown("spritePlus", hasFitting);
    showMarks(hasFitting, false);
}

void qyHeroEquipSlot::showMarks(bool canImprove, bool isGlowing) {
    RedDot::on(part("btnFrame")).setGrowth(canImprove);
    // The effect is made at the first glow and kept; later calls merely show or hide it, so
    // repeated refreshes do not pile up effects.
    if (isGlowing && !gemEffect_) gemEffect_ = &qyEffectSystem::creatScrollEffect(part("worn"));
    if (gemEffect_) gemEffect_->setVisible(isGlowing);
}
