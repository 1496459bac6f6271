/*
 * Lets the player pick one piece of equipment for an inheritance, whoever wears it. refresh stores
 * the pieces already placed and the callback before it selects a tab, because the gate and the
 * offers read placed_. A tap hands the piece to the callback and hides the window.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/PickCardsWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"

namespace {

enum Text { FateOnlyToFate = 11579, PlainOnlyToPlain = 11580 };
enum EEquipChuanTab { Other = 1, Suit, Fate };

// Other takes what neither Suit nor Fate claims. The recursion ends after one step, as both of
// those return directly.
bool isOnTab(int templateId, int tab) {
    if (tab == Suit) return g_ItemTable.isSuitEquip(templateId);
    if (tab == Fate) return g_FateTable.isFateEquip(templateId);
    return !isOnTab(templateId, Suit) && !isOnTab(templateId, Fate);
}

/// A piece to give or take growth. Those of a fate keep to themselves.
class qyEquipChuangongSelectWnd : public PickCardsWnd {
public:
    qyEquipChuangongSelectWnd() : PickCardsWnd("bag/recycle/select_heir") {}

    void refresh(std::vector<EquipEntry::Id> cannotSelList, std::function<void(const EquipEntry&)> callback) {
        placed_ = std::move(cannotSelList);
        callback_ = std::move(callback);
        selectTab(isFatePlaced() ? Fate : Other);
    }

private:
    // Fate is the last tab, so its value 3 doubles as the number of tabs.
    void build() override { initTab(Fate); }

    bool isFatePlaced() const {
        return std::ranges::any_of(placed_, [](const EquipEntry::Id& id) {
            return g_Self->kBagEquipHandler->isFateEquipByEquipId(id);
        });
    }

    bool bopen(int tab) override {
        // With nothing placed each tab opens. With a plain piece placed, Other and Suit compare
        // false with false and open, while Fate compares true with false and is refused.
        if (placed_.empty() || (tab == Fate) == isFatePlaced()) return true;
        g_Bubble.bubbleInfo(tab == Fate ? PlainOnlyToPlain : FateOnlyToFate);
        return false;
    }

    Picks offers() const override {
        Picks found;
        for (const auto& [wearer, piece] : g_Self->kBagEquipHandler->getAllEquip()) {
            if (!std::ranges::count(placed_, piece->id()) && isOnTab(piece->TemplateId, currTab()))
                found.push_back(Pick::of(*piece));
        }
        // The best come first by quality and then by template id, so (5, 100) stands before (4,
        // 900). Equal pieces keep the order of the bag.
        std::ranges::stable_sort(found, std::greater(), [](const Pick& pick) {
            return std::pair(pick.piece->Quality, pick.piece->TemplateId);
        });
        return found;
    }

    void onTouch(const Pick& offer) override {
        if (callback_) callback_(*offer.piece);
        hide();
    }

    std::vector<EquipEntry::Id> placed_;
    std::function<void(const EquipEntry&)> callback_;
};

const RegisterWnd<qyEquipChuangongSelectWnd> registered(showEquipChuangonSelect);

}  // namespace
