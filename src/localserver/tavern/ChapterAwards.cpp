/*
 * Hands out one award per chapter and keeps the ids of those taken in the role's
 * ActivityAct.ForceAward record, which is also what it answers.
 */
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/campaign/CampaignProgress.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActForceAwardTable.h"

namespace {

/// What a chapter gives once its normal difficulty is passed.
Reply takeChapterAward(const Request& request) {
    Role& role = request.role;
    const auto* award = g_ActForceAwardTable.getRecord(request.body["ForceId"].integer());
    Value taken = role.game["ActivityAct"]["ForceAward"]["RecordList"];
    if (!award || taken.contains(award->fid)) return EErrorCode::IllegalRequest;
    if (!chapterDetail(role, award->fid, ELevelType::Normal).Passed) return EErrorCode::LevelLocked;

    // The refusals stand before this, so a refused request changes nothing.
    giveAwards(role, award->awardList);
    // Before the first award there may be no list yet, so one is started for push to add to.
    if (!taken.isList()) taken = Value::list();
    taken.push(award->fid);
    const Value record = Value::record({{"RecordList", taken}});
    role.game.store("ActivityAct.ForceAward", record);
    return Value::record({{"ForceAward", record}});
}

const RegisterServices<"ActivityAct.ForceAward"> services{
    {MSG_ID::WS_ActivityAct_ForceAward_Req, takeChapterAward}};

}  // namespace
