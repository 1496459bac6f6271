#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/mail/Mailbox.h"

// Coins that only one of the operators' activities takes: once it is over, they come back as diamonds.
namespace {

struct Coin {
    ECommonAwardType coin;
    std::string_view activity;
    int diamonds;
};
constexpr Coin kCoins[] = {
    {ECommonAwardType::TreasureCoin, "RobTreasure", 30},
    {ECommonAwardType::PrivilegeCoin, "PrivilegeDraw", 30},
    {ECommonAwardType::GoldenKey, "LocalTurntable", 50},
    {ECommonAwardType::CatcherCoin, "LimitTimeCatcher", 25},
};

bool isOver(const Value& activity) {
    const auto end = readAs<GmBaseInfo>(activity["GmBaseInfo"]).ActEndTm;
    return end > 0 && end < serverTime();
}

void giveBack(Role& role) {
    constexpr int kMail = 58;
    int diamonds = 0;
    for (const Coin& kind : kCoins) {
        const double left = role.game.Wealth[kind.coin];
        if (left <= 0 || !std::ranges::all_of(role.game["ActivityGm"][kind.activity].items(), isOver))
            continue;
        role.game.Wealth.set(kind.coin, 0);
        diamonds += static_cast<int>(left) * kind.diamonds;
    }
    if (diamonds > 0) sendMail(role, kMail, {{ECommonAwardType::Diamond, 0, diamonds}});
}

const OnNewDay givenBack{giveBack};

}  // namespace
