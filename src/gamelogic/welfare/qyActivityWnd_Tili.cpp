#include "base/text/qyLanguage.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/welfare/WelfarePage.h"

namespace {

enum Text { Title = 10009, Eaten = 10089, ToCome = 27316 };

/// Three meals a day, each at its hours. One that was missed can be had for diamonds.
class qyActivityWnd_Tili : public WelfarePage {
public:
    explicit qyActivityWnd_Tili(qyBaseWnd& window) : WelfarePage(window, "meals") {}

    void refresh() override {
        const Value& meals = told("Tili");
        for (int place = 1; place <= kMeals; ++place) showMeal(place, meals[place - 1]);
    }
    /// Hours begin and end while the player looks on.
    void onSecond() override { refresh(); }

private:
    static constexpr int kMeals = 3;

    void showMeal(int place, const Value& meal) {
        Parts card(part(fmt::format("meal.{}", place)));
        card.root().setVisible(meal.isTable());
        if (!meal.isTable()) return;
        card.setPicture("spDish", fmt::format("image/welfare/dish{}.png", place));
        card.setText("lbHours", fmt::format("{:02}:00 - {:02}:00", meal["StartHour"].integer(),
                                            meal["EndHour"].integer()));
        showAwards(card.part("awards"), readAwards(meal["AwardList"]));

        using Meal = qyGiftHandler::Meal;
        const Meal state = qyGiftHandler::getMealState(meal);
        card.setShown("btnEat", state == Meal::Served);
        card.setShown("btnLate", state == Meal::Missed);
        card.setShown("price", state == Meal::Missed && meal.has("Cost"));
        card.setShown("lbState", state == Meal::Eaten || state == Meal::ToCome);
        card.setText("lbState", getStringTable(state == Meal::Eaten ? Eaten : ToCome));

        const Award price{ECommonAwardType::Diamond, 0, meal["Cost"].integer()};
        card.part<CostSlot>("price").show(price);
        card.onTap("btnEat", [] { g_WsMsgHandler->WS_ActivityAct_Tili_Req(); });
        card.onTap("btnLate", [price, place] {
            if (canPayOrOffer({price})) g_WsMsgHandler->WS_ActivityAct_TiliAdded_Req(place);
        });
    }
};

const WelfareTabs registered = {
    {EActivityType::Tili, Title, &qyGiftHandler::hasTiliGift, welfarePage<qyActivityWnd_Tili>}};

}  // namespace
