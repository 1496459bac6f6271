#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/TeamStrength.h"
#include "protocol/world/WorldRules.h"
#include "tables/world/qyWorldTaskTable.h"

namespace {

enum Text { Strength = 24408, ChanceOfDouble = 24409, ChooseHeroes = 24410, TooWeak = 24411 };

/// The team that is to go on a task.
class qyWorldTaskSetWnd : public qyBaseWnd {
public:
    qyWorldTaskSetWnd() : qyBaseWnd("world/task_set") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        team().clear();
        part<Counter>("raises").setRange(0, mostTaskRaises());
        part<Counter>("raises").setValue(0);
        showTeam();
    }

    void showTeam() {
        for (std::size_t place = 0; place < kMostTaskHeroes; ++place) {
            auto& icon = part<qyItem>(fmt::format("slot.{}.hero", place + 1));
            const HeroEntry* hero =
                place < team().size() ? g_Self->kHeroHandler->getHeroByTemplateId(team()[place]) : nullptr;
            icon.setVisible(hero);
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

    static std::vector<int>& team() { return g_Self->kWorldHandler->wndTaskHeroSelList; }
    const qyWorldTaskRecord& task() const {
        return g_WorldTaskTable.getOrEmpty(g_WorldNodeTable.getOrEmpty(nodeId_).taskId);
    }
    double strengthNeeded() const {
        return strengthNeededAt(g_WorldNodeTable.getOrEmpty(nodeId_), g_Self->kWorldHandler->openPlaces());
    }
    bool isTooWeak() const { return strengthOf(team()) < strengthNeeded(); }
    int raises() { return part<Counter>("raises").value(); }
    Award food() const { return {ECommonAwardType::Food, 0, task().needFood}; }
    Award diamonds() { return {ECommonAwardType::Diamond, 0, priceOfTaskRaises(raises())}; }

    void showPrice() {
        setText("lbChance", formatText(ChanceOfDouble, chanceOfDoubleAward(raises())));
        part<CostSlot>("food").show(food());
        part<CostSlot>("diamonds").show(diamonds());
        setShown("diamonds", raises() > 0);
    }

    std::string obstacle() const {
        return team().empty() ? getStringTable(ChooseHeroes) : tellIf(isTooWeak(), TooWeak);
    }

    void send() {
        if (canPayOrOffer({food(), diamonds()}))
            g_WsMsgHandler->WS_WorldTask_Start_Req(nodeId_, raises(), toValue(team()));
    }

    int nodeId_ = 0;
};

const RegisterWnd<qyWorldTaskSetWnd> registered(showWorldTaskSetWnd, showChosenTaskTeam);

}  // namespace
