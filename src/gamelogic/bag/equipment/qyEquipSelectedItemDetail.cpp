#include "gamelogic/bag/equipment/qyEquipSelectedItemDetail.h"

#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/qyEquipSubDetail.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/common/qyItem.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kGetWay = 10476, kFragmentsNeeded = 10477, kCompose = 10480;

/// Null while they are too few to make the piece.
const FragEntry* enoughFragments(int templateId) {
    const FragEntry* held = g_Self->kEquipFragHandler->getEquipFragData(templateId);
    return held && qyEquipFragHandler::isEnough(*held) ? held : nullptr;
}

}  // namespace

qyEquipSelectedItemDetail::qyEquipSelectedItemDetail(Node& layer) : Parts(layer) {
    part<ScrollView>("scroll").setBounces(false);
}

void qyEquipSelectedItemDetail::refreshByEquip(const EquipEntry& equip) {
    if (!findEquipRecord(equip.TemplateId)) return;
    showEquipHead(*this, equip);
    part<qyEquipSubDetail>("detail").refreshDetail(equip);
    showCommon(equip.FV, true);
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
    setDigits("bmFightValue", fightValue);
    setShown("btnWear", isOwned);
    setShown("btnGetWay", !isOwned);
    setShown("lbFragNeed", !isOwned);
    auto& scroll = part<ScrollView>("scroll");
    arrange(*scroll.container());
    scroll.scrollToTop();
}

void qyEquipSelectedItemDetail::offerFragments(int templateId) {
    const int needed = qyEquipFragHandler::getEquipComposeNeeds(templateId).frags;
    setText("lbFragNeed", getStringTable(kFragmentsNeeded) + std::to_string(needed));
    part<Button>("btnGetWay").setTitle(getStringTable(enoughFragments(templateId) ? kCompose : kGetWay));
    onTap("btnGetWay", [=] {
        if (const FragEntry* held = enoughFragments(templateId))
            showFragComposeWnd(*held, ELinkType::Equip);
        else
            openGetWay(templateId, nullptr, {ECommonAwardType::Item, templateId, 1});
    });
}
