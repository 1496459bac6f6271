/*
 * Shows an exchange in which collected characters are paid for awards. The base page runs the
 * exchange over ExchangeList; this class fills the row of characters above it and draws each
 * offer. A tick box on each offer stores a reminder for that activity and row.
 */
#include "engine/TickBox.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/common/qyItem.h"

namespace {

// Text ids for the page's title and its explanation, handed over at registration.
enum Text { Title = 14032, Words = 14061 };

/// Awards for written characters that the activity brings, one of each.
class GmCharactersPage : public GmExchangePage {
public:
    // The batch type tells the shared exchange page which exchange this is, and the member pointer
    // tells it where the offers are.
    GmCharactersPage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, EBatchType::E_JIZI, "characters", &GmExchange::ExchangeList) {}

private:
    // For icons whose number is shown elsewhere or goes without saying.
    static constexpr ItemShows kBare{.name = false, .count = false};

    // Each place shows one character from TemplateList. The award's count of 1 is there just to
    // draw the icon and stays hidden by kBare; the number shown is what the bag holds.
    void showAbove() override {
        fillPlaces("character", activity().TemplateList, [](Parts& place, int id) {
            place.part<qyItem>("icon").refreshAward({ECommonAwardType::Item, id, 1}, kBare);
            place.setDigits("dgCount", g_Self->kBagItemHandler->getItemCountByTemplateId(id));
        });
    }

    // The price is worked out once and used twice: first to fill the icons, then to grey those the
    // player is short of. Greying comes second because it works on icons already filled.
    void showOffer(Row& row, const Offer& offer) override {
        const auto price = activity().priceOf(offer);
        showAwards(row.part("price"), price, kBare);
        greyWhatLacks(row.part("price"), price);
        showAwards(row.part("awards"), offer.AwardList);
        // Reminders count rows from 1, so the row at index 0 is stored as 1.
        showReminder(row.part<engine::TickBox>("tkRemind"), row.index() + 1);
    }

    /// The device keeps which rows the player wants to be reminded of.
    void showReminder(engine::TickBox& tick, int row) {
        // The stored choice is shown first; the handler then writes later changes back under the
        // same activity and row. It copies both numbers but refers to the tick box, which it
        // belongs to.
        tick.setTicked(qyGmActivityHandler::isRowReminded(actId(), row));
        tick.onChange(
            [&tick, id = actId(), row] { qyGmActivityHandler::setRowReminded(id, row, tick.isTicked()); });
    }
};

// The kind must match the name under which the answers store this activity, "JiZiYouLi".
const GmPages registered = {gmPage<GmCharactersPage>("JiZiYouLi", Title, Words)};

}  // namespace
