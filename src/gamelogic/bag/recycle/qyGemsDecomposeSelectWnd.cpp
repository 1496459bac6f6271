/*
 * Offers the gems that are not yet chosen and adds the tapped one to the caller's picks.
 * setSelectdList must store the picks before it redraws, since the offers, the greying and the tap
 * all depend on chosen_.
 */
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/PickCardsWnd.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/recycle/RecycleRules.h"

namespace {

/// Adds one gem to those that are chosen, of their level.
class qyGemsDecomposeSelectWnd : public PickCardsWnd {
public:
    qyGemsDecomposeSelectWnd() : PickCardsWnd("bag/recycle/select_gem") {}

    void setSelectdList(Picks selected, OnPicked onPicked) {
        chosen_ = std::move(selected);
        onPicked_ = std::move(onPicked);
        doSelectTab();
    }

private:
    Picks offers() const override {
        Picks found;
        for (const ItemEntry* stack : g_Self->kBagItemHandler->getComposeGems()) {
            // Gems already chosen are taken off their stack: of five with two chosen, three are
            // offered, and a stack that is used up gets no card.
            if (const int left = gemsLeft(stack->TemplateId, chosen_); left > 0)
                found.push_back({{ECommonAwardType::Item, stack->TemplateId, left}});
        }
        return found;
    }

    // The first pick sets the level for those that follow; before it, any gem fits.
    bool fits(const Pick& offer) const {
        return chosen_.empty() ||
               gemLevelOf(offer.award.awardId) == gemLevelOf(chosen_.front().award.awardId);
    }

    void decorate(Row& card, const Pick& offer) override {
        auto& icon = card.part<qyItem>("icon");
        icon.setItemNumber(std::to_string(offer.award.awardCount));
        icon.part<Sprite>("spriteIcon").setGrey(!fits(offer));
        icon.setOpacity(fits(offer) ? 255 : 130);
    }

    void onTouch(const Pick& offer) override {
        // Greying a card does not stop its tap, so the level is tested again here, together with
        // the limit on picks.
        if (!fits(offer) || chosen_.size() >= Pick::kMost) return;
        chosen_.push_back({{ECommonAwardType::Item, offer.award.awardId, 1}});
        // Hiding comes before the callback, so a callback that opens this window again is not
        // undone.
        hide();
        if (onPicked_) onPicked_(chosen_);
    }

    Picks chosen_;
    OnPicked onPicked_;
};

const RegisterWnd<qyGemsDecomposeSelectWnd> registered(showGemsDecomposeSelect);

}  // namespace
