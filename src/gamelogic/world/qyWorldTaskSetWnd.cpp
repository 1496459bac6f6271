/*
 * Puts together the team for a task, shows its strength against what the node needs, and sends it
 * off. The team itself lives in the world handler's wndTaskHeroSelList, which the hero selection
 * window also writes; only the node id belongs to this window. The counter of raises changes the
 * chance of a double award and the price. Apart from the window, the file sets the terms for the
 * start request: when it is refused, what it costs and what the payment brings.
 */
#include "base/text/AmountText.h"
#include "gamebase/widget/Counter.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/TeamStrength.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/world/qyWorldTaskTable.h"

namespace {

enum Text {
    NoTeamsLeft = 24406,
    NotOpen = 24407,
    Strength = 24408,
    ChanceOfDouble = 24409,
    ChooseHeroes = 24410,
    TooWeak = 24411,
    RaiseChance = 24439
};

// Both lookups fall back on an empty record, so callers get a usable reference even for an unknown
// node.
const qyWorldTaskRecord& taskAt(int nodeId) {
    return g_WorldTaskTable.getOrEmpty(g_WorldNodeTable.getOrEmpty(nodeId).taskId);
}

/// The team that is to go on a task.
class qyWorldTaskSetWnd : public qyBaseWnd {
public:
    qyWorldTaskSetWnd() : qyBaseWnd("world/task_set") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        // The list outlives the window, so the team of the task looked at before has to be emptied
        // out.
        team().clear();
        part<Counter>("raises").setRange(0, mostTaskRaises());
        part<Counter>("raises").setValue(0);
        showTeam();
    }

    // Unlike refresh, this leaves the team and the raises as they are, so it can repaint after
    // heroes were chosen.
    void showTeam() {
        // Places count from 0 in the team but from 1 in the layout: team()[0] appears in
        // slot.1.hero. Places beyond the team's size, and heroes that can't be found, hide their
        // icon.
        for (std::size_t place = 0; place < kMostTaskHeroes; ++place) {
            auto& icon = part<qyItem>(fmt::format("slot.{}.hero", place + 1));
            const HeroEntry* hero =
                place < team().size() ? g_Self->kHeroHandler->getHeroByTemplateId(team()[place]) : nullptr;
            icon.setVisible(hero);
            // The icon lies in the slot and must let touches through, or the tap that opens the
            // hero selection would end there.
            icon.setTouchable(false);
            if (hero) icon.refreshHero(hero->HeroBaseInfo);
        }
        setText("lbStrength",
                formatText(Strength, amountText(strengthOf(team())), amountText(strengthNeeded())));
        part("lbStrength").setColor(isTooWeak() ? styleColor("red") : styleColor("green"));
        showPrice();
    }

private:
    void build() override {
        for (std::size_t place = 1; place <= kMostTaskHeroes; ++place)
            onTap(fmt::format("slot.{}", place), [] { showWorldHeroSelectWnd(); });
        part<Counter>("raises").onChange([this] { showPrice(); });
        onTapUnless(part<Button>("btnSend"), [this] { return obstacle(); }, [this] { send(); });
    }

    // A reference to the shared list, not a copy: clearing it here clears it for the hero
    // selection too.
    static std::vector<int>& team() { return g_Self->kWorldHandler->wndTaskHeroSelList; }
    const qyWorldTaskRecord& task() const { return taskAt(nodeId_); }
    double strengthNeeded() const {
        return strengthNeededAt(g_WorldNodeTable.getOrEmpty(nodeId_), g_Self->kWorldHandler->openPlaces());
    }
    // Just reaching the needed strength is enough: 500 against 500 may go.
    bool isTooWeak() const { return strengthOf(team()) < strengthNeeded(); }
    int raises() { return part<Counter>("raises").value(); }

    void showPrice() {
        setText("lbChance", formatText(ChanceOfDouble, chanceOfDoubleAward(raises())));
        // The order is fixed: food comes first, diamonds second. Both entries are read even
        // without raises, when the diamonds are merely hidden.
        const std::vector<Award> price = priceOfTaskTeam(task(), raises());
        part<CostSlot>("food").show(price[0]);
        part<CostSlot>("diamonds").show(price[1]);
        setShown("diamonds", raises() > 0);
    }

    // An empty team is tested first, so that the player is told to choose heroes and not that the
    // team is too weak. An empty text means that nothing stands in the way.
    std::string obstacle() const {
        return team().empty() ? getStringTable(ChooseHeroes) : tellIf(isTooWeak(), TooWeak);
    }

    void send() { ask::WS_WorldTask_Start_Req(nodeId_, raises(), toValue(team())); }

    int nodeId_ = 0;
};

const RegisterWnd<qyWorldTaskSetWnd> registered(showWorldTaskSetWnd, showChosenTaskTeam);

// Reads no more than the node id, so it can also judge a request that names no heroes yet. With
// maxTeamCnt at 3, a DailyCount of 2 passes and 3 is refused.
std::string whyNoTeam(const Value& request) {
    const int nodeId = request["NodeId"].integer();
    const auto* state = g_Self->kWorldHandler->getWorldTaskInfoById(nodeId);
    if (!state) return getStringTable(NotOpen);
    return tellIf(state->DailyCount >= taskAt(nodeId).maxTeamCnt, NoTeamsLeft);
}
// The price is worked out from the request's own node and count, not from the window, so it fits
// what is really sent.
const AskFirst terms = {{MSG_ID::WS_WorldTask_Start_Req,
                         {.obstacle = whyNoTeam,
                          .price =
                              [](const Value& request) {
                                  return priceOfTaskTeam(taskAt(request["NodeId"].integer()),
                                                         request["Count"].integer());
                              },
                          .gain = [](const Value&) { return getStringTable(RaiseChance); }}}};

}  // namespace
