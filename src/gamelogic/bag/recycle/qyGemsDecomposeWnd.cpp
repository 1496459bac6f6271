/*
 * Gathers enough gems of one level and asks the server to compose them, or asks for a fast
 * composing up to the level in the settings. Auto-add completes the gems already chosen or, with
 * an empty furnace, starts from the lowest level that has enough. Picks are single gems, and
 * gemsLeft sets them against the bag so that none is used twice.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/FurnacePage.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/RecycleRules.h"

namespace {

enum Text {
    NoGems = 10160,
    TooFewOfALevel = 10161,
    FiveNeeded = 10162,
    ChooseLevelFirst = 10163,
    ComposeUpToLevel = 11141,
    ComposeFirstLevel = 11142,
    FullAlready = 23139,
    TakeOutFirst = 23140,
    FastNeedsVip = 23141,
};

bool isEnough(const Picks& gems) { return std::ssize(gems) >= kGemsToCompose; }

// Each gem is a pick of its own, so what is left is counted again after each one. With two gems in
// place and an untouched stack of four, three are added and one stays in the bag.
void takeFromStack(int templateId, Picks& gems) {
    while (!isEnough(gems) && gemsLeft(templateId, gems) > 0)
        gems.push_back({{ECommonAwardType::Item, templateId, 1}});
}

// May come back with too few when the level runs out, so the callers test the result with
// isEnough. Gems already passed in are kept.
Picks filledFromLevel(int level, Picks gems) {
    for (const ItemEntry* stack : g_Self->kBagItemHandler->getComposeGems()) {
        if (gemLevelOf(stack->TemplateId) == level) takeFromStack(stack->TemplateId, gems);
    }
    return gems;
}

/// With the first gem's own kind where its stack holds enough, else with any of its level.
Picks completed(Picks gems) {
    // front needs at least one gem, which filledUp makes sure of. The id is copied, so it outlives
    // the move of gems below.
    const int first = gems.front().award.awardId;
    // The stack is counted as if nothing were chosen. With five of the first kind it alone fills
    // the free places; with three this step is skipped and the level's gems follow in the bag's
    // order.
    if (gemsLeft(first, {}) >= kGemsToCompose) takeFromStack(first, gems);
    return filledFromLevel(gemLevelOf(first), std::move(gems));
}

/// The lowest level up to the given one of which the bag holds enough; 0 for none.
int lowestLevelToCompose(int highest) {
    for (int level = 1; level <= highest; ++level) {
        if (g_Self->kBagItemHandler->getGemsCountByLevel(level) >= kGemsToCompose) return level;
    }
    return 0;
}

void onFast() {
    // Capped at the same bound that filledUp uses when it looks for a level.
    const int level = std::min(g_Self->kSetHandler->getGemLevel(), static_cast<int>(EGemType::MaxNum) - 1);
    // Without a level in the settings there is nothing to ask the server for, so the player is
    // told and the settings open.
    if (level <= 0) {
        g_Bubble.bubbleInfo(ChooseLevelFirst);
        showGemsDecomposeSet();
        return;
    }
    // One level with enough gems will do; the server is asked for the range up to the chosen
    // level, and not for the level found here.
    if (lowestLevelToCompose(level) == 0) return g_Bubble.bubbleInfo(FiveNeeded);
    g_MessageBox.showYesNo(
        level == 1 ? getStringTable(ComposeFirstLevel) : formatText(ComposeUpToLevel, level),
        [level] { ask::WS_Bag_FastGemCompose_Req(level); });
}

/// Composes five gems of a level to one of the next.
class qyGemsDecomposeWnd : public FurnacePage {
public:
    explicit qyGemsDecomposeWnd(qyBaseWnd& centre)
        : FurnacePage(centre, {"gems", qyGameEvent::Event_GemsDecomposeSuccess, "ItemList", {0, 50}}) {}

    void build() override {
        FurnacePage::build();
        onTapUnless(
            part<Button>("btnAutoAdd"), [this] { return whyNothingToAdd(); }, [this] { fill(filledUp()); });
        onTapUnless(part<Button>("btnFast"), [this] { return whyNotFast(); }, onFast);
    }

private:
    Value written(const Pick& gem) const override { return gem.award.awardId; }

    void openSelect(const OnPicked& onPicked) override { showGemsDecomposeSelect(picks(), onPicked); }

    // Repeated gems stay repeated: three of kind 7 and two of kind 8 give 7, 7, 7, 8, 8.
    std::vector<int> gemIds() const {
        std::vector<int> ids;
        for (const Pick& gem : picks()) ids.push_back(gem.award.awardId);
        return ids;
    }

    // Works the filling out without changing the page, so whyNothingToAdd can try it before the
    // tap puts the same result in.
    Picks filledUp() const {
        return picks().empty()
                   ? filledFromLevel(lowestLevelToCompose(static_cast<int>(EGemType::MaxNum) - 1), {})
                   : completed(picks());
    }
    // A full furnace is reported before an empty bag, and the trial filling comes last, when
    // neither applies.
    std::string whyNothingToAdd() const {
        if (isEnough(picks())) return getStringTable(FullAlready);
        if (g_Self->kBagItemHandler->getComposeGems().empty()) return getStringTable(NoGems);
        return tellIf(!isEnough(filledUp()), TooFewOfALevel);
    }
    std::string whyNotFast() const {
        if (g_Self->getVipLevel() < kFastComposeVip) return formatText(FastNeedsVip, kFastComposeVip);
        return tellIf(!picks().empty(), TakeOutFirst);
    }

    // Any change of the picks hides the last result, which no longer belongs to them. The button
    // is only greyed, and onDecompose tests the number again.
    void onPicksChanged() override {
        part("btnDecompose").setGrey(!isEnough(picks()));
        setShown("lbFast", g_Self->getVipLevel() < kFastComposeVip);
        setShown("result", false);
    }

    // The ids are looked up only once there are enough gems, so a half-filled furnace promises
    // nothing.
    std::vector<Award> outcomes() const override {
        std::vector<Award> gems;
        if (!isEnough(picks())) return gems;
        for (const xkGemsComposeRecord* row : gemsComposedOf(gemIds()))
            gems.push_back({ECommonAwardType::Item, row->templateId, 1});
        return gems;
    }

    void onDecompose() override {
        if (!isEnough(picks())) return g_Bubble.bubbleInfo(FiveNeeded);
        ask::WS_Bag_GemCompose_Req(FurnacePage::written(picks()));
    }

    void showResult() override {
        // The list is shared with other gains through kDataChange. Only its first entry is shown,
        // and an empty one leaves the result as it is.
        const std::vector<Award>& gained = g_Self->kDataChange->awardList;
        if (gained.empty()) return;
        part<qyItem>("result").refreshAward(gained.front());
        setShown("result", true);
    }
};

}  // namespace

std::unique_ptr<Page> createGemsDecomposeWnd(qyBaseWnd& centre) {
    return std::make_unique<qyGemsDecomposeWnd>(centre);
}
