/*
 * Answers the campaign requests that need no battle: sweeping a level, buying its fights back,
 * opening star boxes and reading the progress. The three that change something read a LevelChoice
 * from the body, check it against the role's progress, and answer with the chapter as it stands
 * afterwards. Sweeps are paid out through the same payWin as fought wins, so both count and reward
 * alike. The judging of the chapter targets is registered here too.
 */
#include "base/data/readIfTold.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/campaign/LevelGains.h"
#include "localserver/friends/FriendBosses.h"
#include "localserver/task/TargetTasks.h"
#include "protocol/OnceMore.h"
#include "protocol/campaign/Messages.h"
#include "protocol/records/LevelSweep.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/qyForceStarAwardTable.h"

// What the campaign offers beside its fights: sweeps, more fights for diamonds, star boxes.
namespace {

constexpr int kFullStars = 3;
constexpr int kMostSweeps = 10;

Value chapterAnswer(Role& role, const LevelChoice& level) {
    Value answer = toValue(level);
    // chapterDetail makes the chapter if it isn't there yet, which is why even an answer needs a
    // role it may change.
    answer.set("ForceDetail", toValue(chapterDetail(role, level.ForceId, level.LevelType)));
    answer.set("BaseInfo", toValue(role.game.BaseInfo));
    return answer;
}

bool canSweep(Role& role, const LevelChoice& level) {
    const qyForceSetRecord* record = g_ForceSetTable.getRecord(level.LevelId);
    // By its contract isLevelOpen holds only for a level that exists, so it has to stand before
    // the record is followed.
    return isLevelOpen(role, level) && record->isGeneral() && level.LevelType != ELevelType::Nightmare &&
           levelProgress(role, level).StarCount == kFullStars;
}

/// 0 when the player has none.
int sweepTicket(const Role& role) {
    // The first held item that is a sweep material decides. Entries whose id the table doesn't
    // know are passed over.
    for (const ItemEntry& held : role.game.BagItemList) {
        const qyItemRecord* item = g_ItemTable.getRecord(held.TemplateId);
        if (item && item->isMaterial(EMaterialType::Sweep)) return held.TemplateId;
    }
    return 0;
}

Reply sweep(const Request& request) {
    Role& role = request.role;
    const auto level = readAs<LevelChoice>(request.body);
    const int count = request.body["Count"].integer();
    if (count < 1 || count > kMostSweeps) return EErrorCode::IllegalRequest;
    if (!canSweep(role, level)) return EErrorCode::LevelLocked;
    // All or nothing: with 3 fights left, a request for 5 is refused and not cut down to 3.
    if (fightsLeft(role, level) < count) return EErrorCode::NoFightsLeft;
    if (const auto lack = payEntry(role, level, count)) return *lack;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Item, sweepTicket(role), count}})) return *lack;

    Dice dice = diceFor(request);
    std::vector<std::vector<Award>> sweeps;
    // Each round counts one fight and takes its own winning stamina. They share one Dice, so each
    // round goes on rolling where the last one stopped.
    for (int done = 0; done < count; ++done) sweeps.push_back(payWin(role, level, dice));
    lookForFriendBoss(request, count);
    // The experience is told as a sum: 3 sweeps at 50 each tell 150. The awards stay apart, one
    // list for each sweep.
    return chapterAnswer(role, level)
        .set(nameOf(&LevelSweep::LevelAwardList), toValue(sweeps))
        .set(nameOf(&LevelSweep::ExtraAwardList), Value::list())
        .set(nameOf(&LevelSweep::RoleExp), gainsOf(level).roleExp * count);
}

Reply reset(const Request& request) {
    Role& role = request.role;
    const auto level = readAs<LevelChoice>(request.body);
    // Only a level whose fights are used up can be reset.
    if (!isLevelOpen(role, level) || fightsLeft(role, level) > 0) return EErrorCode::IllegalRequest;
    ForceLevel& progress = levelProgress(role, level);
    const OnceMore more = moreLevelFights(progress, level.LevelType, role.game.BaseInfo.VipLevel);
    if (!more.isLeft()) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(role, more.price())) return *lack;
    // Both counts change only after the payment, so a refusal leaves the progress as it was.
    progress.FightCount = 0;
    ++progress.RefreshCount;
    return chapterAnswer(role, level);
}

Reply openStarBox(const Request& request) {
    Role& role = request.role;
    const auto level = readAs<LevelChoice>(request.body);
    const int stars = request.body["StarCount"].integer();
    const auto awards = g_ForceStarAwardTable.getRecord(level.LevelType, level.ForceId, stars);
    // The star number also names the box: no awards for it means no such box. With 12 stars the
    // box at 9 can be opened, the one at 15 can't.
    if (awards.empty() || chapterStars(role, level.ForceId, level.LevelType) < stars)
        return EErrorCode::IllegalRequest;
    auto& opened = chapterDetail(role, level.ForceId, level.LevelType).StarAwardList;
    if (std::ranges::find(opened, stars) != opened.end()) return EErrorCode::IllegalRequest;
    // `opened` refers into the role's own progress, so this marks the box, and a second request
    // for it is refused above.
    opened.push_back(stars);
    giveAwards(role, awards);
    return chapterAnswer(role, level);
}

Reply progress(const Request& request) {
    return Value::record({{"ForceSection", toValue(request.role.game.ForceSection)}});
}

Reply noBonus(const Request&) { return Value::record({{"ExpAdditionInfo", Value::record()}}); }

bool hasPassedChapter(const Role& role, const qyTargetTaskRecord& chapter) {
    // The task's param2 holds the chapter and its type the difficulty. The cast needs the task
    // table to number difficulties as ELevelType does.
    return isLevelWon(role, g_ForceSetTable.getLastLevelId(chapter.param2),
                      static_cast<ELevelType>(chapter.type));
}

const RegisterTargets normalPasses{ETargetTaskType::GameLevelNormal, hasPassedChapter};
const RegisterTargets elitePasses{ETargetTaskType::GameLevelElite, hasPassedChapter};
const RegisterTargets nightmarePasses{ETargetTaskType::GameLevelHard, hasPassedChapter};
const RegisterServices<kAlways> services{
    {MSG_ID::WS_GameLevel_SaoDang_Req, sweep},         {MSG_ID::WS_GameLevel_Reset_Req, reset},
    {MSG_ID::WS_GameLevel_StarAward_Req, openStarBox}, {MSG_ID::WS_GameLevel_GetData_Req, progress},
    {MSG_ID::WS_Common_FightExpAddition_Req, noBonus},
};

}  // namespace
