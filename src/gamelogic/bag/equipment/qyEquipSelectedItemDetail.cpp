/*
 * Fills the detail panel in one of two ways: for an owned piece, with its effect on the hero, or
 * for a template, with the fragments it takes. Both ways set their own texts first and end in
 * showCommon(), which switches the parts that differ, makes the panel visible and lays it out. A
 * template that the item table lacks leaves the panel as it was.
 */
#include "gamelogic/bag/equipment/qyEquipSelectedItemDetail.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/qyEquipSubDetail.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/common/qyItem.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text { Effect = 23131, Inherited = 23132, StaysWeaker = 23134, BreaksSuit = 23135 };

/// Null while they are too few to make the piece.
const FragEntry* enoughFragments(int templateId) {
    // Holding none and holding too few give the same answer, so callers need only one check.
    const FragEntry* held = g_Self->kEquipFragHandler->getEquipFragData(templateId);
    return held && qyEquipFragHandler::isEnough(*held) ? held : nullptr;
}

bool isPartOfWornSuit(int heroId, EEquipType slot) {
    const HeroEntry::Worn* worn = g_Self->kHeroHandler->getHeroEquipByPos(heroId, slot);
    const int suit = worn ? g_ItemTable.getOrEmpty(worn->Equip.TemplateId).emboitementId : 0;
    // The worn piece counts itself, so more than one means that the hero wears at least one other
    // piece of the suit, and that a swap can cost a bonus.
    return suit != 0 && g_Self->kHeroHandler->getEmboitement(heroId, g_ItemTable.getSuitList(suit)) > 1;
}

}  // namespace

qyEquipSelectedItemDetail::qyEquipSelectedItemDetail(Node& layer) : Parts(layer) {
    part<ScrollView>("scroll").setBounces(false);
}

void qyEquipSelectedItemDetail::refreshByEquip(const EquipEntry& equip, int heroTemplateId, EEquipType slot) {
    if (!findEquipRecord(equip.TemplateId)) return;
    showEquipHead(*this, equip);
    part<qyEquipSubDetail>("detail").refreshDetail(equip);
    showEffect(equip, heroTemplateId, slot);
    showCommon(equip.FV, true);
}

/// A better piece that hasn't grown yet weakens the hero, unless it inherits from the worn one. Where that
/// doesn't help either, it is mostly for the worn one's suit.
void qyEquipSelectedItemDetail::showEffect(const EquipEntry& equip, int heroTemplateId, EEquipType slot) {
    // With a gain of -50, an inherited +30 is told as Inherited. An inherited -10 becomes
    // BreaksSuit if a suit is worn, else StaysWeaker. With a gain of 20 and an inherited 10 there
    // is nothing to add, and the text stays empty.
    const double gain = gainOfWearing(heroTemplateId, slot, equip);
    showGain(part<Label>("lbEffect"), Effect, gain);
    const auto inherited = gainOfInheriting(heroTemplateId, slot, equip);
    const bool isBetter = inherited && *inherited > gain;
    // Testing isBetter first also keeps an empty optional from being read. The words chosen in
    // that case go unused.
    const Text words = !isBetter || *inherited >= 0             ? Inherited
                       : isPartOfWornSuit(heroTemplateId, slot) ? BreaksSuit
                                                                : StaysWeaker;
    setText("lbInherited", isBetter ? formatText(words, gainText(*inherited)) : "");
}

void qyEquipSelectedItemDetail::refreshByEquipId(int templateId) {
    const qyItemRecord* item = findEquipRecord(templateId);
    if (!item) return;
    part<qyItem>("icon").refreshAward({ECommonAwardType::Item, templateId, 1},
                                      {.name = false, .count = false, .tip = false});
    setText("lbName", item->name.text);
    part("lbName").setColor(qyColor::getItemColor(static_cast<int>(item->quality)));
    part<qyEquipSubDetail>("detail").refreshFragDetail(templateId);
    offerFragments(templateId);
    showCommon(qyBagEquipHandler::getFvBagEquip(templateId), false);
}

void qyEquipSelectedItemDetail::showCommon(double fightValue, bool isOwned) {
    root().setVisible(true);
    setDigits("bmFightValue", std::round(fightValue));
    setShown("btnWear", isOwned);
    setShown("btnGetWay", !isOwned);
    setShown("lbFragNeed", !isOwned);
    setShown("lbEffect", isOwned);
    // The empty text from showEffect() is the sign to hide the line, so showEffect() must run
    // before this.
    setShown("lbInherited", isOwned && !part<Label>("lbInherited").text().empty());
    auto& scroll = part<ScrollView>("scroll");
    // Laid out only after the texts and the visibility are settled, as both decide the height.
    // Then the scroll starts at the top for the new piece.
    arrange(*scroll.container());
    scroll.scrollToTop();
}

void qyEquipSelectedItemDetail::offerFragments(int templateId) {
    const int needed = qyEquipFragHandler::getEquipComposeNeeds(templateId).frags;
    setText("lbFragNeed", getStringTable(texts::FragmentsNeeded) + std::to_string(needed));
    part<Button>("btnGetWay")
        .setTitle(getStringTable(enoughFragments(templateId) ? texts::Compose : texts::WhereToGet));
    // The fragments are looked up again at the tap, so the action follows what the player holds by
    // then, even if the title was set before that changed.
    onTap("btnGetWay", [=] {
        if (const FragEntry* held = enoughFragments(templateId))
            showFragComposeWnd(*held, ELinkType::Equip);
        else
            openGetWay(templateId, nullptr, {ECommonAwardType::Item, templateId, 1});
    });
}
