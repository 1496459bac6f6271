#include "engine/TickBox.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"

namespace {

constexpr int kWords = 14061;

std::vector<Award> oneOfEach(const Value& characters) {
    std::vector<Award> all;
    for (const Value& id : characters.items()) all.push_back({ECommonAwardType::Item, id.integer(), 1});
    return all;
}

/// Awards for written characters that the activity brings, one of each.
class GmCharactersPage : public GmExchangePage {
public:
    GmCharactersPage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, "characters", "ExchangeList", kWords) {}

private:
    static constexpr ItemShows kBare{.name = false, .count = false};

    void showAbove() override {
        const Value& characters = activity()["TemplateList"];
        fillPlaces("character", characters.items(), [](Parts& place, const Value& character) {
            const int id = character.integer();
            place.part<qyItem>("icon").refreshAward({ECommonAwardType::Item, id, 1}, kBare);
            place.setDigits("dgCount", g_Self->kBagItemHandler->getItemCountByTemplateId(id));
        });
    }

    std::vector<Award> priceOf(const Value& offer) const override { return oneOfEach(offer["TemplateList"]); }

    void showOffer(Row& row, const Value& offer) override {
        showAwards(row.part("price"), priceOf(offer), kBare);
        greyWhatLacks(row.part("price"), priceOf(offer));
        auto awards = readAwards(offer["AwardList"]);
        if (awards.size() > 1) awards.resize(1);
        showAwards(row.part("awards"), awards);
        showReminder(row.part<engine::TickBox>("tkRemind"), row.index() + 1);
    }

    /// The device keeps which rows the player wants to be reminded of.
    void showReminder(engine::TickBox& tick, int row) {
        tick.setTicked(qyGmActivityHandler::isRowReminded(actId(), row));
        tick.onChange(
            [&tick, id = actId(), row] { qyGmActivityHandler::setRowReminded(id, row, tick.isTicked()); });
    }

    void choose(const Value& offer, int times) const override {
        showItemBatchWnd(EBatchType::E_JIZI, offer, times, actId().integer());
    }
};

const GmPages registered = {{"JiZiYouLi", gmPage<GmCharactersPage>}};

}  // namespace
