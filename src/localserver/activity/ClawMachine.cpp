/*
 * Runs a machine that takes coins and lets the player grab at a numbered prize. Coins and
 * remaining prizes are kept in one note on the role, which all three requests answer with. Coins
 * are paid in first, each grab uses one up whether it succeeds or not, and a new day restores the
 * prizes but leaves the coins.
 */
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/DollsInfo.h"

namespace {

const Note<DollsInfo> kMachine{"ClawMachine"};

// kMostCoins limits a single request, not what the machine holds.
constexpr int kHitRate = 60, kMostCoins = 10000;

/// The machine is filled with them every day, and again when it is empty.
const std::vector<Award> kPrizes = {
    {ECommonAwardType::Diamond, 0, 50},   {ECommonAwardType::Item, 2041601, 3},
    {ECommonAwardType::Gold, 0, 50000},   {ECommonAwardType::Item, 2040501, 1},
    {ECommonAwardType::Item, 2042201, 2}, {ECommonAwardType::Item, 2020301, 5},
    {ECommonAwardType::Item, 2041501, 3}, {ECommonAwardType::Item, 2040401, 5},
};

Value state(const Role& role) { return Value::record({{"DollsInfo", toValue(kMachine.of(role))}}); }

Reply tell(const Request& request) { return state(request.role); }

Reply insertCoins(const Request& request) {
    const int coins = request.body["Count"].integer();
    if (coins < 1 || coins > kMostCoins) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::DollsMoney, 0, coins}})) return *lack;
    kMachine.of(request.role).DollsCount += coins;
    return state(request.role);
}

Reply grab(const Request& request) {
    DollsInfo& machine = kMachine.of(request.role);
    const int index = request.body["Index"].integer();
    // Clients count prizes from 1. An index past the end is refused before a coin is spent.
    if (index < 1 || index > std::ssize(machine.ItemList)) return EErrorCode::IllegalRequest;
    if (machine.DollsCount < 1) return EErrorCode::NotEnoughItems;
    --machine.DollsCount;
    Dice dice = diceFor(request);
    // The remainder is 0 to 99, and 0 to 59 are hits: 60 grabs in 100.
    const bool isCaught = static_cast<int>(dice() % 100) < kHitRate;
    if (isCaught) {
        const auto prize = machine.ItemList.begin() + index - 1;
        giveAwards(request.role, {*prize});
        // Later prizes move up: once the third is caught, the former fourth answers to index 3.
        machine.ItemList.erase(prize);
        if (machine.ItemList.empty()) machine.ItemList = kPrizes;
    }
    Value answer = state(request.role);
    answer.set("Result", int{isCaught});
    return answer;
}

const OnNewDay refilled{[](Role& role) { kMachine.of(role).ItemList = kPrizes; }};
const RegisterServices<kAlways> services{
    {MSG_ID::WS_Dolls_GetInfo_Req, tell},
    {MSG_ID::WS_Dolls_PutCoin_Req, insertCoins},
    {MSG_ID::WS_Dolls_Grab_Req, grab},
};

}  // namespace
