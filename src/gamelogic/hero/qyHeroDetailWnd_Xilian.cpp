/*
 * Trains a hero's main attributes and breaks through from one stage to the next. Each drawing
 * builds a Training from the hero's entry, and its isThrough chooses between the training layer
 * and the break-through layer. The batch tick governs both the prices drawn and the number of
 * rounds asked for, so a change of it redraws the page. A tap on a training button tests the price
 * of one round, prepares the request, and sends it at once or hands it to a question. The handlers
 * change nothing of the hero themselves.
 */
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/HeroPage.h"
#include "gamelogic/net/onTheseTerms.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"

namespace {

constexpr int kStage = 11341, kCap = 10689, kReachableStage = 10690, kLastStage = 10692;
constexpr int kDiamondsCoverPart = 10693, kSpendDiamonds = 10694, kMaterialCoversPart = 10695,
              kNeedsLevel = 23014;

std::string stageText(int stage) { return formatText(kStage, stage); }

double held(const Award& price) { return g_Self->kWealthHandler->getOwnedCount(price); }

// An attribute without an entry in WashInfo counts as 0 points, so a hero not yet trained in it
// still gets a row.
double trainedPoints(const HeroEntry& hero, EAttrType attribute) {
    const auto found = std::ranges::find(hero.WashInfo.MAttr, attribute, &AttributeValue::type);
    return found == hero.WashInfo.MAttr.end() ? 0 : found->value;
}

/// What to ask before a whole stage is trained; "" where material covers all of it.
std::string batchQuestion(const Training& training, TrainWith means) {
    const bool isPaidInDiamonds = means == TrainWith::Diamonds;
    const Award all = training.batchPrice(means);
    // When the means cover the whole batch, diamonds still bring a question, while material needs
    // none.
    if (held(all) >= all.awardCount)
        return isPaidInDiamonds ? formatText(kSpendDiamonds, all.awardCount) : "";
    // Only whole rounds count towards the covered part. With 100 for the batch, 10 a round and 37
    // held, floor(37 / 10) * 10 = 30, and the question names 100 and 30. The quotient keeps its
    // fraction until the floor because held() returns a double; the price of a round must not be
    // 0.
    const int each = training.price(means).awardCount;
    return formatText(isPaidInDiamonds ? kDiamondsCoverPart : kMaterialCoversPart, all.awardCount,
                      std::floor(held(all) / each) * each);
}

/// Trains the three main attributes up to the caps of a stage, then breaks through to the next.
class qyHeroDetailWnd_Xilian : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    void build() override {
        onTap("btnXiulian1", [this] { withHero(&qyHeroDetailWnd_Xilian::onUpgrade, TrainWith::Material); });
        onTap("btnXiulian2", [this] { withHero(&qyHeroDetailWnd_Xilian::onUpgrade, TrainWith::Diamonds); });
        onTap("btnTupo", [this] { withHero(&qyHeroDetailWnd_Xilian::onTupo); });
        part<TickBox>("tkBatch").onChange([this] { refresh(); });
    }

    bool isBatch() { return part<TickBox>("tkBatch").isTicked(); }

    void show(const OwnedHero& hero) override {
        const Training training(hero.entry);
        showAlone(part(training.isThrough() ? "layerTupo" : "layerXilian"));
        training.isThrough() ? refreshTupo(hero, training) : refreshXilian(hero, training);
        // The price serves here to name what is paid with: its own count is left off the icon, and
        // the label beside it gives the amount held.
        Award stock =
            training.isThrough() ? training.breakThroughPrice() : training.price(TrainWith::Material);
        setNumber("lbHeld", held(stock));
        part<qyItem>("itemHeld").refreshAward(stock, {.name = false, .count = false});
    }

    void refreshXilian(const OwnedHero& hero, const Training& training) {
        // Two limits apply, one from the table by aptitude and hero level, the other from the
        // hero's record, and the lower one counts. If the table allows 7 and the record 5, the
        // label says 5.
        const int reachable =
            std::min(g_HeroMainAttrUpgradeTable.getMaxlvlCurrLevel(aptitudeOf(hero.base), hero.base.Level),
                     hero.record.tupo);
        setText("lbStage", stageText(hero.entry.WashInfo.Level));
        setText("lbCap", formatText(kCap, training.stage().max));
        setText("lbReachable", formatText(kReachableStage, reachable));
        showProgress(hero, training);
        // The number of the means names its price slot and also goes out in the training request,
        // so the enum, the layout and the protocol must agree on it.
        for (const TrainWith means : {TrainWith::Material, TrainWith::Diamonds}) {
            part<CostSlot>(fmt::format("price{}", static_cast<int>(means)))
                .show(isBatch() ? training.batchPrice(means) : training.price(means));
        }
    }

    void showProgress(const OwnedHero& hero, const Training& training) {
        auto values = qyHeroHelper::getHeroAttributeTable(hero.entry);
        for (std::size_t i = 0; i < kMainAttributes.size(); ++i) {
            // These rows are named by their place among the main attributes, counted from 1,
            // whereas the break-through rows go by the attribute's own number.
            const std::string row = fmt::format("train{}.", i + 1);
            const double points = trainedPoints(hero.entry, kMainAttributes[i]);
            const int cap = training.cap(kMainAttributes[i]);
            setNumber(row + "lbBase", values[kMainAttributes[i]]);
            setText(row + "lbPoints", outOf(points, cap));
            // The bar stops at kNeverQuiteFull even when the points have reached the cap; the
            // label above it gives the exact figures.
            part<Progress>(row + "progress").setPercent(std::min(percentOf(points, cap), kNeverQuiteFull));
        }
    }

    void refreshTupo(const OwnedHero& hero, const Training& training) {
        const int stage = hero.entry.WashInfo.Level;
        const bool isLast = stage >= hero.record.tupo;
        // At the last stage the table may have nothing for the level after it. The lookup goes
        // through getOrEmpty so that the loop below can still fill its rows, whose "next" parts
        // are then hidden.
        const auto& next =
            g_HeroMainAttrUpgradeTable.getOrEmpty(aptitudeOf(hero.base), training.stage().lvl + 1);
        setText("lbCurrStage", stageText(stage));
        setText("lbNextStage", stageText(stage + 1));
        setShown("nextStep", !isLast);
        for (const EAttrType attribute : kMainAttributes) {
            const std::string row = fmt::format("cap{}.", static_cast<int>(attribute));
            setNumber(row + "value1", training.cap(attribute));
            setNumber(row + "value2", training.capAt(attribute, next));
            setShown(row + "next", !isLast);
        }

        const int neededLevel = training.stage().unlockLvl;
        // The price appears only when another stage exists and the level suffices. With an
        // unlockLvl of 40, a hero at 39 sees the limit and one at 40 the price; at the last stage
        // the limit is shown whatever the level.
        showAlone(part(!isLast && hero.base.Level >= neededLevel ? "nodeCost" : "lbLimit"));
        setText("lbLimit",
                isLast ? getStringTable(kLastStage) : formatText(texts::OpensAtHeroLevel, neededLevel));
        part<CostSlot>("priceTupo").show(training.breakThroughPrice());
    }

    void onUpgrade(const OwnedHero& hero, TrainWith means) {
        const Training training(hero.entry);
        const Award once = training.price(means);
        // One round has to be affordable even when the batch is ticked. A batch that is covered
        // only in part goes on to the question, which tells how far the stock reaches.
        if (!canPayOrOffer({once})) return;

        // The request is complete before any question is asked, so ticking or unticking the batch
        // while the box is open does not alter what a yes sends.
        const UnsentRequest train =
            request::WS_Hero_Xilian(hero.id(), static_cast<int>(means), isBatch() ? kBatchTraining : 1);
        const std::string question = isBatch() ? batchQuestion(training, means) : "";
        // An empty question means a single round, or a batch that material covers in full; both go
        // out without asking.
        question.empty() ? send(train) : g_MessageBox.showYesNo(question, onTheseTerms(train));
    }

    void onTupo(const OwnedHero& hero) {
        const Training training(hero.entry);
        // With an unlockLvl of 40, a hero at 39 gets a bubble naming 40, and no request is sent.
        if (hero.base.Level < training.stage().unlockLvl)
            return g_Bubble.bubbleInfo(kNeedsLevel, training.stage().unlockLvl);
        ask::WS_Hero_Tupo_Req(hero.id());
    }
};

}  // namespace

std::unique_ptr<Page> createHeroDetailXiliangPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Xilian>(window, "hero/hero_training", templateId);
}
