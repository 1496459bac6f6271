/*
 * Serves the day's meals, whose states are kept in one stored list and cleared on each new day.
 * `eatNow` gives the meal being served at this hour for free, `eatLate` sells one whose hours are
 * over. Both finish in `eat`, so a meal is had once a day, whichever way it was got.
 */
#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

// Meals that give stamina at their hours. One that was missed can be had for diamonds until midnight.
namespace {

const StandingActivity<std::vector<Meal>> kMeals{"Tili"};

const OnNewDay cooked{[](Role& role) {
    std::vector<Meal> meals = kMeals.offered(role);
    for (Meal& meal : meals) meal.State = 0;
    kMeals.keep(role, meals);
}};

double secondOfDay() { return static_cast<double>(kCalendar.timeOfDay(serverTime())); }

// `meal` must be an element of `meals`: the mark is set through it, and `meals` is what gets
// stored.
Value eat(Role& role, std::vector<Meal>& meals, Meal& meal) {
    meal.State = 1;
    giveAwards(role, meal.AwardList);
    return kMeals.keep(role, meals);
}

Reply eatNow(const Request& request) {
    std::vector<Meal> meals = kMeals.of(request.role);
    const auto meal =
        std::ranges::find_if(meals, [](const Meal& meal) { return meal.isServedAt(secondOfDay()); });
    if (meal == meals.end()) return EErrorCode::OfferEnded;
    // Only the first meal served at this hour is looked at; if it was eaten, the request ends
    // here.
    if (meal->State != 0) return EErrorCode::AwardTaken;
    return eat(request.role, meals, *meal);
}

Reply eatLate(const Request& request) {
    std::vector<Meal> meals = kMeals.of(request.role);
    const int index = request.body["Index"].integer();
    // The client counts from 1, so index 1 is `meals[0]`. The range has to be checked before the
    // subscript.
    if (index < 1 || index > std::ssize(meals)) return EErrorCode::NotOffered;
    Meal& meal = meals[static_cast<std::size_t>(index - 1)];
    if (meal.State != 0) return EErrorCode::AwardTaken;
    // A meal that is still to come or is being served now can't be bought.
    if (!meal.isOverAt(secondOfDay())) return EErrorCode::IllegalRequest;
    // Paying is the last step that can refuse, so no diamonds go for a meal that isn't given.
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, meal.Cost}})) return *lack;
    return eat(request.role, meals, meal);
}

const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_Tili_Req, eatNow},
    {MSG_ID::WS_ActivityAct_TiliAdded_Req, eatLate},
};

}  // namespace
