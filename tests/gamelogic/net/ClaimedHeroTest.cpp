/*
 * Claims an award whose gold must wait until its hero has been revealed. A made-up answer replaces
 * the server's next one, and the handler's lastTemplateId says which hero the window saw. The gold
 * is then read before, during and after the reveal.
 */
#include "base/data/Json.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/qySevenHandler.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/Frame.h"
#include "tests/gamelogic/InGame.h"

namespace {

constexpr int kZhaoYun = 2005;
double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }

/// Claims an award of gold in which the window saw a hero.
struct ClaimedHero : InGame {
    // Zero stands for an award without a hero. The answer names the new total and not the gain, so
    // 700 is added to what the client holds at that moment.
    void claim(int heroId) {
        g_Self->kSevenHandler->lastTemplateId = heroId;
        Value wealth = toValue(g_GameData.Wealth);
        wealth.set("Gold", gold() + 700);
        game.switches().replaceNext = writeFrame(
            MSG_ID::WS_ActivityOs_LevelAward_Ack,
            Value::record({{"RetData", Value::record({{"Wealth", wealth},
                                                      {"LevelAward", *readJson(R"([{"State": 1}])")}})}}));
        g_WsMsgHandler->WS_ActivityOs_LevelAward_Req(10);
        player.rest(0.5);
    }
};

TEST_F(ClaimedHero, IsRevealedBeforeThePlayerGetsTheAward) {
    const double before = gold();
    claim(kZhaoYun);
    EXPECT_TRUE(g_Self->kSevenHandler->hasSevenGift());
    EXPECT_EQ(g_Self->kSevenHandler->lastTemplateId, 0);
    // The answer is here but held back; closing both reveal windows lets it through.
    EXPECT_EQ(gold(), before);
    player.pressBack();
    player.waitForWindow("qyPubGetNewHeroWnd");
    player.pressBack();
    EXPECT_EQ(gold(), before + 700);
}

TEST_F(ClaimedHero, MakesWayForNewerPossessions) {
    const double before = gold();
    claim(kZhaoYun);
    // The first 700 is still held back, so this answer names the same total: from 1000, both say
    // 1700.
    claim(0);
    EXPECT_EQ(gold(), before + 700) << "the second answer knows of no more";
    // Closing the reveals afterwards must not add anything.
    showPubGetHeroWnd.hide();
    showPubGetNewHeroWnd.hide();
    EXPECT_EQ(gold(), before + 700);
}

}  // namespace
