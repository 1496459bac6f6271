/*
 * Shows the recipe of the last item in chain_ and asks the server to make it. follow is the one
 * way in, whether from outside, from an ingredient or from the chain: it sets the chain, then
 * redraws both the chain and the recipe. An item without a recipe leads to the window of places to
 * get it instead. Changes in the bag redraw the recipe only, as the chain does not depend on what
 * is held.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr std::size_t kSlots = 4;

Award itemAward(int templateId, int count = 0) { return {ECommonAwardType::Item, templateId, count}; }

/// An item's recipe. Ingredients lead down to their own recipes, and the chain on the left back up.
class qyComposeWnd : public qyBaseWnd {
public:
    qyComposeWnd() : qyBaseWnd("bag/compose") {}

    void refresh(int templateId, qyBaseWnd* /*from*/, int neededCount) {
        // Without a recipe there is nothing to show, so this window closes; follow has by then
        // opened the one that tells where to get the item.
        if (!follow(templateId, neededCount)) hide();
    }

private:
    void build() override {
        onTap("btnCompose", [this] { onCompose(); });
        on(qyGameEvent::Event_Update_BagItem, [this] { refreshDetail(); });
    }

    // The next opening must start its own chain rather than add to the old one.
    void onHidden() override { chain_.clear(); }

    /// Shows an item's recipe; for one without, where to get it, and answers false.
    bool follow(int templateId, int neededCount = 0) {
        const qyItemRecord* item = g_ItemTable.getRecord(templateId);
        if (!item) return false;
        // Checked before the chain is touched, so tapping an ingredient that cannot be made leaves
        // the current recipe in place.
        if (item->itemCompose.empty()) {
            showGetWayWnd(templateId, this, itemAward(templateId, neededCount));
            return false;
        }
        // Cuts the chain at the item if it is already there, then adds it again. From A, B, C a
        // tap on B leaves A, B, while a new D gives A, B, C, D. No item thus appears twice, even
        // if recipes lead in a circle. The id is passed by value, since a reference into the chain
        // would not survive the cut.
        chain_.erase(std::ranges::find(chain_, templateId), chain_.end());
        chain_.push_back(templateId);
        showChain();
        refreshDetail();
        return true;
    }

    void showChain() {
        list("chain").fill(chain_, [this](Row& cell, int templateId) {
            auto& icon = cell.part<qyItem>("icon");
            icon.refreshAward(itemAward(templateId), {.name = false, .count = false});
            icon.onTap([this, templateId] { follow(templateId); });
            // The arrow points to the next item, so the last has none; comparing ids is enough
            // because the chain holds no duplicates.
            cell.setShown("arrow", templateId != chain_.back());
        });
        list("chain").scrollTo(static_cast<int>(chain_.size()) - 1);
    }

    void refreshDetail() {
        // A bag event can arrive while the chain is empty, and back() must not be called then.
        if (chain_.empty()) return;
        const auto& recipe = g_ItemTable.getOrEmpty(chain_.back()).itemCompose;
        for (std::size_t place = 0; place < kSlots; ++place) {
            Parts slot(part(fmt::format("slot{}", place + 1)));
            // Slots past the end of a shorter recipe are hidden, and the test below keeps the
            // recipe from being read there.
            slot.root().setVisible(place < recipe.size());
            if (place < recipe.size()) showIngredient(slot, recipe[place]);
        }
        part<qyItem>("made").refreshAward(itemAward(chain_.back()), {.count = false});
        setShown("lit", canCompose());
    }

    void showIngredient(Parts& slot, const qyItemContent& ingredient) {
        const int held = g_Self->kBagItemHandler->getItemCountByTemplateId(ingredient.itemId);
        auto& icon = slot.part<qyItem>("icon");
        icon.refreshAward(itemAward(ingredient.itemId), {.count = false});
        // The needed count goes along, so that the window of places to get it can show it if the
        // ingredient has no recipe.
        icon.onTap([this, ingredient] { follow(ingredient.itemId, ingredient.roundNum); });
        slot.setText("lbHeld", fmt::format("{}/{}", held, ingredient.roundNum));
        // Holding 3 of 5 is red; 5 of 5 is already green.
        slot.part<Label>("lbHeld").setColor(held < ingredient.roundNum ? FONT_COLOR_RED : FONT_COLOR_GREEN);
    }

    bool canCompose() const {
        return !chain_.empty() && g_Self->kBagItemHandler->getItemCanCompose(chain_.back());
    }

    std::vector<Award> ingredients() const {
        std::vector<Award> all;
        if (chain_.empty()) return all;
        for (const qyItemContent& ingredient : g_ItemTable.getOrEmpty(chain_.back()).itemCompose)
            all.push_back({ECommonAwardType::Item, ingredient.itemId, ingredient.roundNum});
        return all;
    }

    void onCompose() {
        // The whole recipe is passed with its needed amounts, not just the items that are short.
        if (!canCompose()) return g_Bubble.bubbleInfo(lackOf(ingredients()));
        // Makes one piece and leaves the window open; the held counts change once the bag's update
        // event arrives.
        ask::WS_Bag_ItemCompose_Req(chain_.back(), 1);
    }

    /// The items walked through; the last one is shown.
    std::vector<int> chain_;
};

const RegisterWnd<qyComposeWnd> registered(showComposeWnd);

}  // namespace
