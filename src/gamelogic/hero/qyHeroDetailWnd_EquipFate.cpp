/*
 * Lists the fates that one kind of equipment can have for a hero and lets the player pay gold to
 * switch. refresh remembers hero and kind, so that a hero event can fill the list again after a
 * change. A tap on a row first checks the gold, then asks, and the request is tied to the answer.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/hero/Events.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/FateCell.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Fates.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyFateTable.h"

namespace {

constexpr int kOpensAtLevel = 10663, kChangeFor = 10664;

Award priceOf(const qyFateRecord& fate) { return {ECommonAwardType::Gold, 0, fate.changeGold}; }

void onChange(const qyFateRecord& fate, int chosen) {
    // Checked before the question, so that a player without the gold is not asked to confirm a
    // change that cannot be paid.
    if (!canPayOrOffer({{ECommonAwardType::Gold, 0, fate.changeGold}})) return;
    g_MessageBox.showYesNo(formatText(kChangeFor, fate.changeGold),
                           onTheseTerms(request::WS_Hero_ExchangeFate(fate.templateId, chosen, fate.id)));
}

void showChoice(Row& cell, const qyFateRecord& fate, int heroLevel, int chosen) {
    // The first condition stands for the whole fate in the icon and the name; a fate without
    // conditions gets item id 0.
    const Award piece{ECommonAwardType::Item, fate.fateCondition.empty() ? 0 : fate.fateCondition.front(), 1};
    // The level itself is enough: a fate with unlockLvl 30 is open at hero level 30.
    const bool isLocked = heroLevel < fate.unlockLvl;
    cell.part<qyItem>("icon").refreshAward(piece, {.name = false, .count = false});
    cell.setText("lbName", piece.name());
    cell.part("lbName").setColor(qyColor::getItemColor(piece.colour()));
    cell.setText("lbBonus", fateBonusText(fate));
    cell.setText("lbLimit", formatText(kOpensAtLevel, fate.unlockLvl));
    cell.part<CostSlot>("price").show(priceOf(fate));
    cell.part("spriteBg").setGrey(isLocked);
    // Locked is tested first, so a fate below its level shows the limit even if it is the chosen
    // one.
    showAlone(cell.part(isLocked ? "lbLimit" : fate.id == chosen ? "lbInUse" : "nodeChange"));
    // The record is captured by reference and has to outlive the row, while chosen is copied and
    // stays right until the next fill.
    cell.onTap("btnChange", [&fate, chosen] { onChange(fate, chosen); });
}

/// The fates that a hero may choose from for one kind of equipment.
class qyHeroDetailWnd_EquipFate : public qyBaseWnd {
public:
    qyHeroDetailWnd_EquipFate() : qyBaseWnd("hero/hero_equip_fates") {}

    void refresh(int templateId, EFateType kind) {
        templateId_ = templateId;
        kind_ = kind;
        const auto hero = findOwnedHero(templateId);
        // There is nothing to choose for a hero that is no longer owned.
        if (!hero) return hide();
        list().fill(g_FateTable.getHeroFateRecord(templateId, kind),
                    [level = hero->base.Level, chosen = chosenFate(hero->entry, kind)](
                        Row& cell, const qyFateRecord* fate) { showChoice(cell, *fate, level, chosen); });
    }

private:
    void build() override {
        onWhileShown(qyGameEvent::Event_Update_Hero, [this] { refresh(templateId_, kind_); });
    }

    int templateId_ = 0;
    EFateType kind_{};
};

const RegisterWnd<qyHeroDetailWnd_EquipFate> registered(showEquipFateListWnd);

}  // namespace
