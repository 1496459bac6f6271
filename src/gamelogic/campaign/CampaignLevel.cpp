/*
 * Tells what the player may do with one campaign level, and makes the requests for it. Nothing is
 * cached: each question reads the tables and the player's handlers anew. The checks run before a
 * request is sent and speak to the player themselves, so a caller only has to stop on false. A
 * reset goes another way: its request is handed back unsent, and the terms registered for that
 * message supply the question and the price.
 */
#include "gamelogic/campaign/CampaignLevel.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/campaign/Messages.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/vip/qyVipTable.h"

namespace {

// Each sweep takes a ticket, so a batch of ten needs ten in the bag. When there are too few, the
// exchange for them opens and the sweep isn't sent.
bool checkTickets(int sweeps) {
    if (g_Self->kBagItemHandler->getItemCount(EMaterialType::Sweep) >= sweeps) return true;
    showGoldenTouch(EExchangeType::Sweep);
    return false;
}

}  // namespace

const qyForceSetRecord& CampaignLevel::record() const { return g_ForceSetTable.getOrEmpty(levelId); }

// A level that the handler has no entry for gives a default one, so callers needn't test for null.
ForceLevel CampaignLevel::progress() const {
    const ForceLevel* entry = g_Self->kWarPathHandler->getLevelInfo(levelType, forceId, levelId);
    return entry ? *entry : ForceLevel{};
}

int CampaignLevel::stars() const { return progress().StarCount; }

int CampaignLevel::leader() const {
    // The highest boss value wins, and among equals the first enemy does. The empty list must be
    // caught beforehand, as max has no result for it.
    const auto enemies = g_ForceSetTable.getLevelHeroList(levelId, levelType);
    return enemies.empty() ? 0 : std::ranges::max(enemies, {}, &qyForceEnemy::boss).templateId;
}

// The cost is split between entering and winning, and both parts must be at hand: 1 to enter and 5
// for the win make 6.
int CampaignLevel::getNeedTili() const {
    const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(levelId, levelType);
    return entry + win;
}

// Whatever isn't Elite gets the nightmare limit, Normal levels too, so ask isLimited before
// relying on it, as isUsedUp does.
int CampaignLevel::mostFights() const {
    const qyForceRecord& chapter = g_ForceTable.getOrEmpty(forceId);
    return levelType == ELevelType::Elite ? chapter.eliteMaxFight : chapter.nightmareMaxFight;
}

std::optional<int> CampaignLevel::resetsLeft() const {
    if (!g_VipTable.getRecord(g_Self->getVipLevel())) return {};
    const OnceMore more = moreLevelFights(progress(), levelType, g_Self->getVipLevel());
    // With 3 resets allowed and 1 bought, 2 are left; more bought than allowed still gives 0.
    return std::max(more.most - more.bought, 0);
}

bool CampaignLevel::checkTili(int fights) const {
    return canPayOrOffer({{ECommonAwardType::Tili, 0, getNeedTili() * fights}});
}

bool CampaignLevel::checkFightsLeft() const {
    if (isUsedUp()) g_Bubble.bubbleInfo(texts::NoFightsLeftToday);
    return !isUsedUp();
}

bool CampaignLevel::checkFight() const { return checkTili(1) && checkFightsLeft(); }

bool CampaignLevel::sweep(int count, const Value& target) const {
    // The first check that fails ends the row, so the player gets one message or offer at a time.
    // Stamina and tickets must cover the whole count. True means only that the request went out.
    if (!checkTili(count) || !checkTickets(count) || !checkFightsLeft()) return false;
    ask::WS_GameLevel_SaoDang_Req(forceId, levelId, levelType, count, target);
    return true;
}

UnsentRequest CampaignLevel::reset() const {
    return request::WS_GameLevel_Reset(forceId, levelId, levelType);
}

namespace {

// Finds the level through the request's own fields, because the terms are given the request and
// not the CampaignLevel that made it.
OnceMore moreFights(const Value& request) {
    const auto difficulty = readAs<ELevelType>(request["LevelType"]);
    const ForceLevel* progress = g_Self->kWarPathHandler->getLevelInfo(
        difficulty, request["ForceId"].integer(), request["LevelId"].integer());
    return moreLevelFights(progress ? *progress : ForceLevel{}, difficulty, g_Self->getVipLevel());
}
Terms termsOfReset() {
    constexpr int kAskToReset = 10869;
    Terms terms = onceMore(moreFights, kAskToReset, texts::NoResetsLeft);
    // Worked out when the player is asked, so the numbers are current. The text takes the price
    // first, then how many resets were already bought.
    terms.offer = [](const Value& request) {
        const OnceMore more = moreFights(request);
        return formatText(kAskToReset, more.diamonds, more.bought);
    };
    return terms;
}
const AskFirst terms = {{MSG_ID::WS_GameLevel_Reset_Req, termsOfReset()}};

}  // namespace
