/*
 * Shows the stacks that the bag handler reports as expired together with their worth in gold, and
 * asks the server to sell them when the player confirms. It borrows the layout of the batch sale
 * but has no choice to make.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/Messages.h"

namespace {

/// What has expired in the bag, and is turned into gold.
class qyBagTimeLimitWnd : public qyBaseWnd {
public:
    qyBagTimeLimitWnd() : qyBaseWnd("bag/sale_list") {}

    void refresh() {
        const std::vector<ItemEntry> expired = g_Self->kBagItemHandler->getExpiredItems();
        list().fill(expired, showStack);
        setNumber("lbMoney", sellValueOf(expired));
    }

private:
    void build() override {
        constexpr int kTitle = 23101;
        setText("lbTitle", getStringTable(kTitle));
        // The shared layout's close button and tabs have no use here, which leaves btnSure as the
        // way on.
        setShown("btnClose", false);
        setShown("tabs", false);
        onTap("btnSure", [this] {
            // The request names no stacks, so the list above only informs the player and does not
            // decide what is sold.
            ask::WS_Bag_SaleLimit_Req();
            hide();
        });
    }

    static void showStack(Row& card, const ItemEntry& stack) {
        card.part<qyItem>("icon").refreshAward({ECommonAwardType::Item, stack.TemplateId, stack.Count});
    }
};

const RegisterWnd<qyBagTimeLimitWnd> registered(showBagTimeLimitWnd);

}  // namespace
