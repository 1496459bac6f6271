/*
 * Lets players search for treasure in chapters they have won on normal, paying with magnifiers.
 * Each hunt raises a count for the chapter, kept in the role's TreasureInfo note, and that count
 * turns the chapter's boxes from Locked to Ready; openBox then turns them to Taken. The three
 * search requests all run through search and differ only in the hunts paid for, the award sets
 * drawn from and the number of draws.
 */
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "localserver/bag/BoxSets.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/entryOf.h"
#include "protocol/campaign/Messages.h"
#include "protocol/records/TreasureInfo.h"
#include "tables/campaign/qyTreaSureTable.h"

namespace {

constexpr int kBoxes = 3, kMostHunts = 1000;

const Note<TreasureInfo> kTreasure{"TreasureInfo", Told::AtLogin};

const qyTreaSureRecord* openHunt(const Request& request) {
    // Null stands both for a chapter the table doesn't know and for one not yet won, so callers
    // need only one check.
    const auto* hunt = g_TreaSureTable.getRecord(request.body["ForceId"].integer());
    return hunt && isLevelWon(request.role, hunt->levelId, ELevelType::Normal) ? hunt : nullptr;
}

void countHunts(TreasureInfo::Chapter& chapter, const qyTreaSureRecord& hunt, int hunts) {
    chapter.Count += hunts;
    for (int number = 1; number <= kBoxes; ++number) {
        int& box = chapter.box(number);
        // Only locked boxes change, so a taken one stays taken while the count goes on rising. One
        // call may ready several: with marks at 10, 20 and 30, going from 5 to 25 readies the
        // first two.
        if (box == TreasureInfo::Locked && chapter.Count >= hunt.boxTimes.number(number))
            box = TreasureInfo::Ready;
    }
}

Value answerWith(Role& role, const std::vector<Award>& awards) {
    giveAwards(role, awards);
    // The note is read here, so callers must have changed it before.
    return Value::record({{"TreasureInfo", toValue(kTreasure.of(role))}, {"AwardList", awardList(awards)}});
}

/// Draws so often from the sets of `finds`.
Reply search(const Request& request, int hunts, std::vector<qyItemContent> qyTreaSureRecord::* finds,
             int draws) {
    Role& role = request.role;
    const qyTreaSureRecord* hunt = openHunt(request);
    if (!hunt) return EErrorCode::LevelLocked;
    // This also bounds the draws below, since searchOften asks for as many draws as hunts.
    if (hunts < 1 || hunts > kMostHunts) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Item, kMagnifier, hunts}})) return *lack;
    // Counted only once paid for, so a refused payment brings no box nearer.
    countHunts(entryOf(kTreasure.of(role).RecordList, &TreasureInfo::Chapter::ForceId, hunt->chapterId),
               *hunt, hunts);
    Dice dice = diceFor(request);
    std::vector<Award> awards;
    // A set with a roundNum of 2 is drawn 20 times for 10 draws.
    for (const qyItemContent& set : hunt->*finds) drawFromSet(awards, set.itemId, set.roundNum * draws, dice);
    return answerWith(role, awards);
}

Reply searchOnce(const Request& request) { return search(request, 1, &qyTreaSureRecord::randAward, 1); }
Reply searchOften(const Request& request) {
    const int hunts = request.body["Count"].integer();
    return search(request, hunts, &qyTreaSureRecord::randAward, hunts);
}
Reply searchAtOneTap(const Request& request) {
    // Costs and counts kHuntsAtOneTap hunts, yet goes through the sets of randAward2 just once.
    return search(request, kHuntsAtOneTap, &qyTreaSureRecord::randAward2, 1);
}

Reply openBox(const Request& request) {
    Role& role = request.role;
    const qyTreaSureRecord* hunt = openHunt(request);
    const int number = request.body["BoxIndex"].integer();
    if (!hunt || number < 1 || number > kBoxes) return EErrorCode::IllegalRequest;
    int& box =
        entryOf(kTreasure.of(role).RecordList, &TreasureInfo::Chapter::ForceId, hunt->chapterId).box(number);
    // `box` refers into the note, so setting it to Taken below is what refuses a second request. A
    // locked box is refused here too.
    if (box != TreasureInfo::Ready) return EErrorCode::IllegalRequest;
    box = TreasureInfo::Taken;
    return answerWith(role, hunt->boxAward.number(number));
}

Reply tell(const Request& request) {
    return Value::record({{"TreasureInfo", toValue(kTreasure.of(request.role))}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Treasure_Start_Req, searchOnce},
    {MSG_ID::WS_Treasure_TenStart_Req, searchOften},
    {MSG_ID::WS_Treasure_FastStart_Req, searchAtOneTap},
    {MSG_ID::WS_Treasure_GetBoxAward_Req, openBox},
    {MSG_ID::WS_Treasure_GetInfo_Req, tell},
};

}  // namespace
