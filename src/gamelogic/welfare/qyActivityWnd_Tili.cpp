/*
 * Shows up to three meals, each as a card whose buttons depend on the server's time of day. Every
 * second the cards are set anew from the standing record, so a meal moves from one stage to the
 * next with no message needed. Eating and catching up on a missed meal are separate requests.
 */
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { Title = 10009 };

/// Three meals a day, each at its hours. One that was missed can be had for diamonds.
class qyActivityWnd_Tili : public WelfarePage {
public:
    explicit qyActivityWnd_Tili(qyBaseWnd& window) : WelfarePage(window, "meals") {}

    void refresh() override {
        const auto meals = standing<std::vector<Meal>>("Tili").value_or(std::vector<Meal>());
        for (int place = 1; place <= kMeals; ++place) {
            // Places count from 1 and the list from 0. A shorter list hides the cards left over,
            // and meals after the third aren't shown.
            const bool isThere = place <= std::ssize(meals);
            setShown(nameOf(place), isThere);
            if (isThere) showMeal(place, meals[static_cast<std::size_t>(place - 1)]);
        }
    }
    /// Hours begin and end while the player looks on.
    void onSecond() override { refresh(); }

private:
    static constexpr int kMeals = 3;

    static std::string nameOf(int place) { return fmt::format("meal.{}", place); }

    void showMeal(int place, const Meal& meal) {
        Parts card(part(nameOf(place)));
        card.setPicture("spDish", fmt::format("image/welfare/dish{}.png", place));
        // Hours are padded to two digits: 9 and 11 give 09:00 - 11:00.
        card.setText("lbHours", fmt::format("{:02}:00 - {:02}:00", meal.StartHour, meal.EndHour));
        showAwards(card.part("awards"), meal.AwardList);

        using enum Meal::Stage;
        const Meal::Stage stage = meal.stageAt(serverTimeOfDay());
        // Each stage has its own control: btnEat for a meal served or eaten, btnLate for one
        // missed, and lbState for one to come.
        card.setShown("btnEat", stage == Served || stage == Eaten);
        card.setClaim("btnEat", claimState(true, stage == Eaten));
        card.setShown("btnLate", stage == Missed);
        card.setShown("price", stage == Missed && meal.Cost >= 0);
        card.setShown("lbState", stage == ToCome);

        // A negative cost hides the price above; the slot is still filled, so it gets 0 instead.
        const Award price{ECommonAwardType::Diamond, 0, std::max(meal.Cost, 0)};
        card.part<CostSlot>("price").show(price);
        card.onTap("btnEat", [] { ask::WS_ActivityAct_Tili_Req(); });
        // The late request has to name its meal by place, counted from 1, while the one for eating
        // names none.
        card.onTap("btnLate", [place] { ask::WS_ActivityAct_TiliAdded_Req(place); });
    }
};

const WelfareTabs registered = {
    {EActivityType::Tili, Title, &qyGiftHandler::hasTiliGift, welfarePage<qyActivityWnd_Tili>}};

}  // namespace
