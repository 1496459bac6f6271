/*
 * Sorts requests by whether they may be repeated or replaced. Two fixed lists name the questions:
 * the first is also what syncedRequests() hands out, the second holds the rest. onlyReads()
 * searches both, apart from one synced request that has an effect, and isReplacedByNext() builds
 * on its result. A request on neither list counts as one that changes something, so a new question
 * isn't sent again after a lost answer until it is entered here.
 */
#include "protocol/Questions.h"

#include <algorithm>

#include "protocol/activity/Messages.h"
#include "protocol/arena/Messages.h"
#include "protocol/artifact/Messages.h"
#include "protocol/bag/Messages.h"
#include "protocol/battlepass/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "protocol/expedition/Messages.h"
#include "protocol/formation/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/kingroad/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/mail/Messages.h"
#include "protocol/mine/Messages.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/season/Messages.h"
#include "protocol/shop/Messages.h"
#include "protocol/task/Messages.h"
#include "protocol/tech/Messages.h"
#include "protocol/tower/Messages.h"
#include "protocol/trial/Messages.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "protocol/world/Messages.h"

namespace {

using namespace MSG_ID;

// An entry here has two consequences: syncedRequests() hands it out, and onlyReads() says yes to
// it unless it is excepted there. So a request that changes something needs its own exception in
// onlyReads() when it joins this list. A SyncId carries just a name or number and no arguments, so
// an entry has to make sense when sent without any. The entries are constants declared by the
// message lines, so a misspelt or removed message stops the build.
constexpr MessageId kSyncedRequests[] = {
    WS_SyncData_GameInfo_Req,     WS_SyncData_UpgradeInfo_Req,
    WS_Arena_GetData_Req,         WS_Arena_RecordList_Req,
    WS_SyncData_Formation_Req,    WS_SyncData_HeroList_Req,
    WS_MainTask_GetData_Req,      WS_DailyTask_GetData_Req,
    WS_Mail_GetList_Req,          WS_Friends_GetData_Req,
    WS_Legion_GetSelfInfo_Req,    WS_Legion_GetApply_Req,
    WS_Legion_GetData_Req,        WS_LegionGame_GetDinner_Req,
    WS_WorldRes_GetInfo_Req,      WS_ActivityGm_GetData_Req,
    WS_Vip_SuccessOrder_Req,      WS_LegionGame_GetBless_Req,
    WS_LegionBoss_GetInfo_Req,    WS_WorldBoss_GetInfo_Req,
    WS_Treasure_GetInfo_Req,      WS_World_GetInfo_Req,
    WS_World_GetLog_Req,          WS_LegionGame_GetHongbao_Req,
    WS_GameLevel_GetData_Req,     WS_Shop_GetShopItems_Req,
    WS_Tech_GetData_Req,          WS_Pata_GetInfo_Req,
    WS_CrossServer_GetData_Req,   WS_MineWar_GetData_Req,
    WS_ActivityAct_GetData_Req,   WS_KingRoad_GetBaseInfo_Req,
    WS_ActivityNewer_GetData_Req, WS_ActivityNewerNext_GetData_Req,
    WS_LegionWar_GetDetail_Req,   WS_LegionWar_GetPointDetail_Req,
    WS_LegionWar_GetBaseInfo_Req, WS_LegionWar_ResultInfo_Req,
    WS_LegionWar_MapInfo_Req,     WS_LegionWar_ApplyList_Req,
    WS_MonthTask_GetData_Req,
};

// Questions that onlyReads() accepts but syncedRequests() leaves out. Whatever is entered must
// leave the server unchanged even when it arrives twice: a lost answer doesn't tell whether the
// request was carried out. A question that the server should be able to ask for belongs in the
// list above instead; it needn't stand in both.
constexpr MessageId kOtherQuestions[] = {WS_Friends_Search_Req,
                                         WS_Rank_GetData_Req,
                                         WS_WorldSpe_GetInfo_Req,
                                         WS_ActivityOs_GetData_Req,
                                         WS_Friends_Recommend_Req,
                                         WS_FriendsBoss_GetInfo_Req,
                                         WS_Common_GetGameEnv_Req,
                                         WS_Player_BaseFormation_Req,
                                         WS_Player_Formation_Req,
                                         WS_Common_RecordList_Req,
                                         WS_Common_RecordInfo_Req,
                                         WS_Vip_SubscribeData_Req,
                                         WS_ActivityAct_LuckyDiamondLog_Req,
                                         WS_ActivityAct_ArtifactWheelRank_Req,
                                         WS_ActivityZhanLing_GetData_Req,
                                         WS_ActivityGm_SevenDaysGetData_Req,
                                         WS_ActivityGm_LocalTurntableRank_Req,
                                         WS_Legion_PageList_Req,
                                         WS_Legion_Search_Req,
                                         WS_Legion_GetMembers_Req,
                                         WS_Legion_GetLog_Req,
                                         WS_LegionGame_GetDinnerLog_Req,
                                         WS_LegionGame_GetBlessLog_Req,
                                         WS_LegionBoss_GetHurtRank_Req,
                                         WS_LegionDispute_GetDetail_Req,
                                         WS_LegionDispute_RankList_Req,
                                         WS_LegionWar_LegionRank_Req,
                                         WS_LegionWar_SelfRank_Req,
                                         WS_LegionWar_LogData_Req,
                                         WS_LegionWar_PointTipsInfo_Req,
                                         WS_WorldBoss_DamageRank_Req,
                                         WS_Rank_Arena_Req,
                                         WS_Rank_Comm_Req,
                                         WS_Rank_Legion_Req,
                                         WS_Rank_Hero_Req,
                                         WS_ActivityOpenSer_GetData_Req,
                                         WS_ActivityOpenSer_GetRank_Req,
                                         WS_CrossServer_GetSelfDetail_Req,
                                         WS_CrossServer_GetLadderList_Req,
                                         WS_CrossServer_GetRankInfo_Req,
                                         WS_CrossServer_HistoryRankInfo_Req,
                                         WS_CrossServer_GetLogData_Req,
                                         WS_MineWar_ServerList_Req,
                                         WS_MineWar_GetPointData_Req,
                                         WS_MineWar_CrossServerPointData_Req,
                                         WS_CrossServer_GetPlayerFormation_Req,
                                         WS_MineWar_CrossServerData_Req,
                                         WS_MineWar_GetLogData_Req,
                                         WS_Pata_RankData_Req,
                                         WS_Bgz_GetInfo_Req,
                                         WS_Bgz_GetBossInfo_Req,
                                         WS_Trial_GetInfo_Req,
                                         WS_Dolls_GetInfo_Req,
                                         WS_KingRoad_GetRankList_Req,
                                         WS_HeroComment_PullComment_Req,
                                         WS_HeroSoul_GetInfo_Req,
                                         WS_Bag_SelectableBoxPreView_Req,
                                         WS_Hero_CalcReset_Req};

}  // namespace

// Goes by the lists alone. WS_Mail_GetList_Req is found in the first and WS_Rank_Hero_Req in the
// second, so both give true; WS_Hero_Upgrade_Req is in neither and gives false, as does None.
bool onlyReads(MessageId request) {
    // Has to come before the search, which would find this request among the synced ones and say
    // yes. It stays in that list because the server can ask for it.
    if (request == WS_Vip_SuccessOrder_Req) return false;  // hands over what was paid for
    return std::ranges::count(kSyncedRequests, request) + std::ranges::count(kOtherQuestions, request) > 0;
}

// Saving a formation changes something, so onlyReads() refuses it, yet of three saves in a row the
// last alone decides. Being replaceable is therefore a wider notion than being repeatable: whoever
// sends lost requests again has to ask onlyReads(), not this. WS_Vip_SuccessOrder_Req is neither,
// so a newer one doesn't stand in for an older.
bool isReplacedByNext(MessageId request) { return onlyReads(request) || request == WS_Formation_Save_Req; }

// The view is of a constant array and stays valid throughout. It includes WS_Vip_SuccessOrder_Req,
// so its ids can't all be taken for mere questions.
std::span<const MessageId> syncedRequests() { return kSyncedRequests; }
