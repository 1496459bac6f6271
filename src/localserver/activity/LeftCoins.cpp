#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/mail/Mailbox.h"
#include "tables/common/addAward.h"

// Coins and tokens that only one of the operators' activities takes: once it is over, their worth comes back.
namespace {

using enum ECommonAwardType;

struct Token {
    /// One of them, and what comes back for it.
    Award token;
    std::string_view activity;
    Award worth;
};
const Token kTokens[] = {
    {{TreasureCoin, 0, 1}, "RobTreasure", {Diamond, 0, 30}},
    {{PrivilegeCoin, 0, 1}, "PrivilegeDraw", {Diamond, 0, 30}},
    {{GoldenKey, 0, 1}, "LocalTurntable", {Diamond, 0, 50}},
    {{CatcherCoin, 0, 1}, "LimitTimeCatcher", {Diamond, 0, 25}},
    {{Item, 2042001, 1}, "ScratchCard", {Diamond, 0, 50}},
    {{Item, 2043001, 1}, "JiZiYouLi", {Gold, 0, 500}},
    {{Item, 2043002, 1}, "JiZiYouLi", {Gold, 0, 500}},
    {{Item, 2043003, 1}, "JiZiYouLi", {Gold, 0, 500}},
    {{Item, 2043004, 1}, "JiZiYouLi", {Gold, 0, 500}},
    {{Item, 2043005, 1}, "JiZiYouLi", {Gold, 0, 500}},
};

bool isOver(const Value& activity) { return gmBaseInfo(activity).isOverAt(serverTime()); }

/// Answers how many there were.
int takeAll(Role& role, const Award& token) {
    if (token.awardType != Item) {
        const double held = role.game.Wealth[token.awardType];
        role.game.Wealth.set(token.awardType, 0);
        return static_cast<int>(held);
    }
    const ItemEntry* held = role.game.BagItemList.find(token.awardId);
    const int count = held ? held->Count : 0;
    Role::take(role.game.BagItemList, token.awardId, count);
    return count;
}

void giveBack(Role& role) {
    constexpr int kMail = 58;
    // After days without the player the clock may be wrong: nothing is sold before the next one.
    if (role.notes.Day < serverDay() - 1) return;
    std::vector<Award> worth;
    for (const Token& kind : kTokens) {
        if (!std::ranges::all_of(role.game["ActivityGm"][kind.activity].items(), isOver)) continue;
        if (const int count = takeAll(role, kind.token))
            addAward(worth, timesOver({kind.worth}, count).front());
    }
    if (!worth.empty()) sendMail(role, kMail, worth);
}

const OnDayOver givenBack{giveBack, Turn::Last};

}  // namespace
