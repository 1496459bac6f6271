#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"

// Meals that give stamina at their hours. One that was missed can be had for diamonds until midnight.
namespace {

struct Meal {
    int StartHour = 0;
    int EndHour = 0;
    int State = 0;
    int Cost = 0;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(Meal, (), (StartHour, EndHour, State, Cost, AwardList))

const StandingActivity<std::vector<Meal>> kMeals{"Tili"};

const OnNewDay cooked{[](Role& role) { kMeals.keep(role, readAs<std::vector<Meal>>(welfareOffer("Tili"))); }};

std::int64_t secondOfDay() { return kCalendar.timeOfDay(serverTime()); }
bool hasBegun(const Meal& meal) { return secondOfDay() > meal.StartHour * kHour; }
bool isOver(const Meal& meal) { return secondOfDay() >= meal.EndHour * kHour; }
bool isServed(const Meal& meal) { return hasBegun(meal) && !isOver(meal); }

Value eat(Role& role, std::vector<Meal>& meals, Meal& meal) {
    meal.State = 1;
    giveAwards(role, meal.AwardList);
    return kMeals.keep(role, meals);
}

Reply eatNow(const Request& request) {
    std::vector<Meal> meals = kMeals.of(request.role);
    const auto meal = std::ranges::find_if(meals, isServed);
    if (meal == meals.end()) return EErrorCode::OfferEnded;
    if (meal->State != 0) return EErrorCode::AwardTaken;
    return eat(request.role, meals, *meal);
}

Reply eatLate(const Request& request) {
    std::vector<Meal> meals = kMeals.of(request.role);
    const int index = request.body["Index"].integer();
    if (index < 1 || index > std::ssize(meals)) return EErrorCode::NotOffered;
    Meal& meal = meals[static_cast<std::size_t>(index - 1)];
    if (meal.State != 0) return EErrorCode::AwardTaken;
    if (!isOver(meal)) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, meal.Cost}})) return *lack;
    return eat(request.role, meals, meal);
}

const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_Tili_Req, eatNow},
    {MSG_ID::WS_ActivityAct_TiliAdded_Req, eatLate},
};

}  // namespace
