/*
 * Lets the player pick heroes for the legion's free training places and sends them off together in
 * one training mode. The list holds the heroes of the open tab that no place names yet. Taps on
 * cards change `chosen_`, taps on modes change `mode_`, and both paths end in `chooseMode`, which
 * redraws the marks and the total. Sending leaves the choice as it is; the acknowledgement then
 * takes out whoever has got a place. What a start costs and brings is registered apart from the
 * window and read from the request alone.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/training.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { NoPlaceFree = 10235, ModeHint = 10731, TrainHeroes = 26360 };

constexpr int kBackdrop = 17;

// Counted anew on each call, so the limit on the choice follows the places as they are filled or
// freed.
int freePlaces() {
    return static_cast<int>(
        std::ranges::count(trainingPlaces(), ELegionTrainState::Free, &LegionDetail::Training::State));
}

// A place that names the hero counts whatever its `State`, so nobody can be offered for a second
// place.
bool isTraining(int hero) {
    return std::ranges::count(trainingPlaces(), hero, &LegionDetail::Training::TemplateId) > 0;
}

std::vector<int> heroesToTrain(EHeroTabType tab) {
    std::vector<int> heroes = heroesOf(tab);
    std::erase_if(heroes, isTraining);
    return heroes;
}

/// Lets the player choose who trains, and how.
class qyLegionHeroTrainSelectWnd : public qyTabWnd {
public:
    // `mode_` is left out of what a tab change resets, so the mode picked last stays marked for
    // the next choice.
    qyLegionHeroTrainSelectWnd() : qyTabWnd("legion/train_select") {}

    /// Whoever is chosen takes the first free places, whichever was tapped.
    void refresh(int /*slotIndex*/) { doSelectTab(); }

private:
    void build() override {
        addNew<qyCombatScene>(part("field"))->load(kBackdrop);
        for (int mode = 1; mode <= kTrainModes; ++mode) {
            const auto design = trainMode(mode);
            setText(fmt::format("lbMode.{}", mode), formatText(ModeHint, design.needHour, design.point));
            setPicture(fmt::format("spModeMoney.{}", mode),
                       qyIconHelper::getMoneyPanelIconPath(trainMode(mode).needMoneyType).icon);
            setDigits(fmt::format("dgModePrice.{}", mode), design.needMoney);
            onTap(fmt::format("btnMode.{}", mode), [this, mode] { chooseMode(mode); });
        }
        // With nobody chosen the tap brings a message, so no request goes out with an empty list.
        onTapUnless(
            part<Button>("btnTrain"), [this] { return tellIf(chosen_.empty(), texts::ChooseHeroFirst); },
            [this] { ask::WS_LegionGame_TrainStart_Req(toValue(chosen_), mode_); });
        onWhileShown(qyGameEvent::Event_LegionTrainStart_Ack, [this] { dropTrained(); });
        initTab(EHeroTabType::UnUse);
    }

    /// A choice doesn't outlast its tab.
    void doSelectTab() override {
        chosen_.clear();
        showHeroes();
        list().scrollTo(0);
    }

    /// Those of an earlier choice, whose answer comes only now, have taken their places.
    void dropTrained() {
        // Has to come before the cut below. With A, B and C chosen, A now training and one place
        // free, this leaves B and C and the cut keeps B. The other way round the cut would keep A,
        // and nobody would remain.
        std::erase_if(chosen_, isTraining);
        // The choice may have become longer than the places allow; `resize` drops those picked
        // last.
        if (std::ssize(chosen_) > freePlaces()) chosen_.resize(static_cast<std::size_t>(freePlaces()));
        showHeroes();
    }

    void showHeroes() {
        list().fill(heroesToTrain(currTab<EHeroTabType>()),
                    [this](Row& card, int hero) { showCard(card, hero); });
        setShown("modes", !chosen_.empty());
        chooseMode(mode_);
    }

    bool isChosen(int hero) const { return std::ranges::count(chosen_, hero) > 0; }
    // With no place free this holds even for an empty choice, and then every card is grey.
    bool isFull() const { return std::ssize(chosen_) >= freePlaces(); }

    void showCard(Row& card, int id) {
        const HeroEntry* hero = g_Self->kHeroHandler->getHeroByTemplateId(id);
        if (!hero) return;
        auto& icon = card.part<qyItem>("icon");
        icon.refreshHero(hero->HeroBaseInfo);
        icon.setText("lbName", g_HeroTable.getOrEmpty(id).name.text);
        // The icon gives up its own touches so that a tap on it counts for the whole card.
        icon.setTouchable(false);
        // Chosen heroes keep their colour when the places are used up, because a tap can still
        // take them back.
        icon.setGrey(isFull() && !isChosen(id));
        card.setDigits("dgPoints", hero->HeroSubInfo.SkillPoint);
        card.setShown("chosen", isChosen(id));
        card.onTap([this, id] { selectCard(id); });
    }

    // Taking back is tested first, so it works even when the choice is full. Only a further hero
    // is refused, and then nothing is redrawn.
    void selectCard(int hero) {
        if (isChosen(hero))
            std::erase(chosen_, hero);
        else if (isFull())
            return g_Bubble.bubbleInfo(NoPlaceFree);
        else
            chosen_.push_back(hero);
        setShown("modes", true);
        // All cards are drawn again, not just the tapped one: reaching or leaving the limit
        // changes which of the others are grey.
        list().refill();
        // The mode stays the same; the call is there for the total, which depends on the number
        // chosen.
        chooseMode(mode_);
    }

    // The price of one hero times the number chosen: at 500 each, three heroes make 1500, and an
    // empty choice makes 0.
    double price() const { return static_cast<double>(trainMode(mode_).needMoney * std::ssize(chosen_)); }

    void chooseMode(int mode) {
        mode_ = mode;
        for (int each = 1; each <= kTrainModes; ++each) setShown(fmt::format("mark.{}", each), each == mode);
        setPicture("spMoney", qyIconHelper::getMoneyPanelIconPath(trainMode(mode).needMoneyType).icon);
        setDigits("dgPrice", price());
    }

    std::vector<int> chosen_;
    int mode_ = 1;
};

const RegisterWnd<qyLegionHeroTrainSelectWnd> registered(showLegionHeroTrainSelect);

const AskFirst terms = {{MSG_ID::WS_LegionGame_TrainStart_Req,
                         {.price =
                              [](const Value& request) {
                                  // The number of heroes comes from the request's own list, so the
                                  // terms fit what is sent even if the window's choice has changed
                                  // since.
                                  const auto heroes =
                                      static_cast<int>(request["TemplateList"].items().size());
                                  return std::vector{trainMode(request["TrainMode"].integer()).price(heroes)};
                              },
                          .gain =
                              [](const Value& request) {
                                  return formatText(TrainHeroes, request["TemplateList"].items().size());
                              }}}};

}  // namespace
