/*
 * Sets two owned heroes side by side, slot by slot, and sends requests to exchange one piece of
 * equipment or all of it. refresh draws both sides and wires the button of each slot with records
 * of what is worn at that moment. Nothing is moved locally: when a hero update arrives while the
 * window is shown, refresh runs again with the same two ids, which renews both the pictures and
 * those records. The heroes are looked up by id each time, and if either is missing nothing is
 * drawn or exchanged.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/hero/Events.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/qyHeroEquipSlot.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/EquipSlot.h"

namespace {

constexpr int kNothingToExchange = 23002, kNothingAtAll = 23003;

// The dot at the end lets callers append a part's name: a slot with the value 3 gives
// row3.btnSwap.
std::string rowOf(EEquipType slot) { return fmt::format("row{}.", static_cast<int>(slot)); }

Value slotRecord(const OwnedHero& hero, EEquipType slot) {
    // An empty slot still gets a record, with the hero and slot but a default equipment id, so
    // that a piece can move to a hero who wears nothing there.
    const HeroEntry::Worn* worn = hero.entry.wornAt(slot);
    return toValue(EquipSlot{EEquipSlotType::Hero, hero.id(), worn ? worn->Equip.EquipId : ToldId()});
}

/// Two heroes side by side, who exchange one piece of equipment or all.
class qyHeroSwapWnd : public qyBaseWnd {
public:
    qyHeroSwapWnd() : qyBaseWnd("hero/hero_swap") {}

    // The chosen hero comes first and the current one second; exchanging them would flip the two
    // sides and the direction of the request.
    void refresh(int chosenId, int currentId) {
        heroSwap_ = chosenId;
        heroDefault_ = currentId;
        const auto current = findOwnedHero(currentId);
        const auto chosen = findOwnedHero(chosenId);
        if (!current || !chosen) return;
        showSide(*current, "Default");
        showSide(*chosen, "Swap");
        for (const EEquipType slot : kEquipSlots) {
            auto& button = part<Button>(rowOf(slot) + "btnSwap");
            // Worked out once per refresh and captured by value, like the two slot records, so the
            // check and the request describe the same state as the picture.
            const bool canExchangeIt = canExchange(current->entry, chosen->entry, slot);
            onTapUnless(
                button, [canExchangeIt] { return tellIf(!canExchangeIt, kNothingToExchange); },
                [source = slotRecord(*current, slot), target = slotRecord(*chosen, slot)] {
                    ask::WS_Hero_WearEquip_Req(source, target);
                });
        }
    }

private:
    void build() override {
        // This button is wired only once, so unlike those of the slots it looks both heroes up
        // when tapped.
        onTapUnless(
            part<Button>("btnSwapAll"), [this] { return tellIf(!canExchangeAny(), kNothingAtAll); },
            [this] { ask::WS_Hero_SwapEquip_Req(heroDefault_, heroSwap_); });
        onWhileShown(qyGameEvent::Event_Update_Hero, [this] { refresh(heroSwap_, heroDefault_); });
    }

    // The close button also hides the hero selection this window was opened from. Any other reason
    // closes this window alone, which leaves the selection there to pick another hero.
    void requestClose(CloseReason reason) override {
        hide();
        if (reason == CloseReason::Button) showHeroSelectWnd.hide();
    }

    bool canExchangeAny() const {
        const auto current = findOwnedHero(heroDefault_);
        const auto chosen = findOwnedHero(heroSwap_);
        // One slot that can be exchanged is enough. A missing hero gives false, so the player is
        // told there is nothing to exchange and no request is sent.
        return current && chosen && std::ranges::any_of(kEquipSlots, [&](EEquipType slot) {
                   return canExchange(current->entry, chosen->entry, slot);
               });
    }

    // The side is the ending of the part names: Swap gives heroItemSwap and, for a slot with the
    // value 3, row3.itemSwap.
    void showSide(const OwnedHero& hero, const std::string& side) {
        part<qyItem>("heroItem" + side).refreshHero(hero.base);
        setHeroName(hero.base, part<Label>("lbName" + side));
        for (const EEquipType slot : kEquipSlots) {
            auto& icon = part<qyItem>(rowOf(slot) + "item" + side);
            auto& name = part<Label>(rowOf(slot) + "lbEquip" + side);
            if (const HeroEntry::Worn* worn = hero.entry.wornAt(slot)) {
                icon.refreshEquip(worn->Equip, hero.id(), slot);
                setEquipName(worn->Equip, name);
            } else {
                icon.refreshOther("", "", emptySlotPicture(slot));
                name.setText(getStringTable(texts::None));
                // The label is used again on every refresh, so the colour is reset here; otherwise
                // that of a piece just taken off could stay on the word for nothing.
                name.setColor(FONT_COLOR_WHITE);
            }
        }
    }

    int heroDefault_ = 0;
    int heroSwap_ = 0;
};

const RegisterWnd<qyHeroSwapWnd> registered(showHeroSwapWnd);

}  // namespace
