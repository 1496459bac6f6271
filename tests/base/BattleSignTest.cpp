#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/util/BattleSign.h"

namespace {

// The expected digests come from md5sum over the text that each comment shows, the salt of config/client.json
// in place of "salt".

/// Attributes 1 to 14 with the values from `first` up, and one entry more than a hero has.
Value hero(int first) {
    Value attributes = Value::list();
    for (int i = 0; i < 15; ++i) attributes.push(Value::list({14 - i, 1, first + i}));
    return Value::record({{"HeroAttr", attributes}, {"Level", 5}});
}

TEST(BattleSign, SignsEveryValueOfTheRecord) {
    Value weaker = hero(101);
    weaker.member("HeroAttr").changeItems()[13] = Value();
    const Value treasure = Value::record({{"Level", 3}, {"Energy", 100}, {"Power", 0.5}, {"Id", 9}});
    const Value record = Value::record(
        {{"RandomSeed", 5},
         {"SelfFormation",
          Value::list({Value::record({{"BattleGod", treasure}, {"HeroList", Value::list({hero(1)})}})})},
         {"EnemyFormation", Value::list({Value::record({{"HeroList", Value::list({weaker})}})})}});

    // 3:100:0.5:1:2:[...]:14:101:102:[...]:113:salt
    EXPECT_EQ(qyUtil::fightReqAckSign(record), "039e59d40f87ce26c486c13a8d6c43f0");
    // :salt
    EXPECT_EQ(qyUtil::fightReqAckSign(Value::record()), "c229b2fa78e46e322e6d6011d31df762");
    EXPECT_EQ(qyUtil::fightReqAckSign({}), "");
}

TEST(BattleSign, SignsEveryFieldOfTheResultAndWhoSendsIt) {
    const Value tower = *readJson(R"({"RandomSeed": 12345, "Result": 2, "Energy": 40, "Layer": 7})");
    // Energy:40;Layer:7;RandomSeed:12345;Result:2;SignLoginTicket:TICKET;SignPlayerId:1001;salt
    EXPECT_EQ(qyUtil::fightResultReqSign(tower, 1001, "TICKET"), "7b23e4067a8036970f17614350223333");
    EXPECT_EQ(tower.size(), 4);

    const Value lists = *readJson(R"({"TeamList": [], "ResultInfo": [[[3106, 1200, 0], [1001, "500"]], []],
                                      "Result": 1, "HurtHp": 1e14, "Energy": 0.5})");
    // Energy:0.5;HurtHp:1e+14;Result:1;ResultInfo:3106,1200,0,1001,500,;SignPlayerId:1001;TeamList:;salt
    EXPECT_EQ(qyUtil::fightResultReqSign(lists, 1001, {}), "d8f9a0664754bfb3a4a31ce6a14a5748");
    EXPECT_EQ(qyUtil::fightResultReqSign(5, 1001, "TICKET"), "");
}

}  // namespace
