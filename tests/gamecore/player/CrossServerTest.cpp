/*
 * Checks how the cross-server handler merges partial answers and finds players in the rank list.
 * Each answer may hold just some of the parts; a part that came is stored and raises its own
 * event, and the others keep their values. The last test also needs the configuration, because the
 * own server is known from there and not from the rank list.
 */
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using namespace qyGameEvent;
using testing::ElementsAre;

class CrossServer : public PlayerTest {
protected:
    // The handler is looked up at each call and no reference is kept, so the tests follow whatever
    // g_Self holds.
    static qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }
};

TEST_F(CrossServer, TakesTheGivenPartsAndKeepsTheOthers) {
    for (const GameEvent event :
         {Event_Update_CrossServerDetail, Event_CrossServerRankInfo, Event_CrossServerLadderList})
        listen(event);
    contest().updateCrossServer(json(R"({"CrossServerRankInfo": {"WorshipCount": 2}})"));
    contest().updateCrossServer(json(R"({"CrossServerSelfDetail": {"SelfAchieveInfo": {"Score": 9}},
                                         "CrossServerLadderList": {"LadderList": []}})"));
    // The rank info came first, alone. The second answer raises the detail's event before the
    // ladder's.
    EXPECT_THAT(heard, ElementsAre(Event_CrossServerRankInfo, Event_Update_CrossServerDetail,
                                   Event_CrossServerLadderList));
    EXPECT_EQ(contest().getWorshipCount(), 2);

    expectWarning("invalid crossServerSelfDetail");
    // A number is no detail record, so it must warn and leave the Score of 9 in place. The base
    // info that follows replaces its own part only.
    contest().updateSelfDetail(7);
    contest().updateSelfBaseInfo(json(R"({"MatchNum": 3})"));
    EXPECT_EQ(contest().detail().SelfBaseInfo.MatchNum, 3);
    EXPECT_EQ(contest().detail().SelfAchieveInfo.Score, 9);
}

TEST_F(CrossServer, KnowsTheBestOfTheOwnServer) {
    EXPECT_TRUE(contest().getSelfPlayerInfoByRank().isNothing());
    EXPECT_TRUE(contest().getPlayerInfoByRank(1).isNothing());
    contest().updateCrossServerRankInfo(json(R"({"RankList": [
        {"Rank": 1, "PlayerBaseInfo": {"ServerId": 8}}, {"Rank": 7, "PlayerBaseInfo": {"ServerId": 5}},
        {"Rank": 3, "PlayerBaseInfo": {"ServerId": 5}}]})"));
    EXPECT_EQ(contest().getPlayerInfoByRank(7)["PlayerBaseInfo"]["ServerId"].integer(), 5);
    qyGameCore::Instance().setConfigValue(ofAccount(CONFIG_KEY_LAST_SERVERID), 5);
    // Ranks 7 and 3 are both of server 5. The better one wins although it comes later in the list,
    // and rank 1 is passed over because it belongs to server 8.
    EXPECT_EQ(contest().getSelfPlayerInfoByRank()["Rank"].integer(), 3);
    qyGameCore::Instance().setConfigValue(ofAccount(CONFIG_KEY_LAST_SERVERID), "");
    EXPECT_TRUE(contest().getSelfPlayerInfoByRank().isNothing());
}

}  // namespace
