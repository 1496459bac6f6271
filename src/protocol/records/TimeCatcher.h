#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"

/// The claw machine with the heroes: the more coins lie in it, the more fragments a catch brings, and each
/// coin may bring a token. One token of each kind buys the machine's award.
struct TimeCatcher : GmActivity {
    static constexpr const char* kToldAs = "LimitTimeCatcher";

    static constexpr int kMostCoins = 8;

    struct Token {
        int Id = 0;
        int Count = 0;
    };
    std::vector<int> HeroList;
    int CoinCount = 0;
    int FragPerCoin = 0;
    std::vector<Token> TargetList;
    std::vector<Award> AwardList;

    int fragments() const { return CoinCount * FragPerCoin; }
    /// How many awards the tokens buy.
    int sets() const {
        return TargetList.empty() ? 0 : std::ranges::min_element(TargetList, {}, &Token::Count)->Count;
    }
    void takeSets(int sets) {
        for (Token& token : TargetList) token.Count -= sets;
    }
};
BOOST_DESCRIBE_STRUCT(TimeCatcher::Token, (), (Id, Count))
BOOST_DESCRIBE_STRUCT(TimeCatcher, (GmActivity), (HeroList, CoinCount, FragPerCoin, TargetList, AwardList))
