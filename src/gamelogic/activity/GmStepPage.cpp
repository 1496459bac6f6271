/*
 * Shows the player's progress and a list of award steps for kinds of activities that differ only
 * in data. The constructor picks the StepKind for the tab's kind, and its counts say which members
 * of the record hold the steps, their thresholds and the total. show() paints the head and the
 * progress, fills the rows and then moves the list. A claim goes out through the function stored
 * with the kind. A new kind therefore needs an entry in kKinds, one among the registered pages and
 * one that gmStepKind() finds.
 */
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/waitingAwards.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmSteps.h"
#include "tables/hero/HeroEnums.h"

// Ten kinds of activities count something and give awards at its steps.
namespace {

// A text number of 0 means that the kind has none: LoginDailySum has no caption but sentence
// 10408, so showProgress() hides "total" and shows "lbSentence".
struct StepKind {
    std::string_view name;
    int stepText;
    void (*claim)(const Value& actId, const Value& step);
    /// The player's progress: a caption and a number, or a sentence with the number in it.
    int caption = 0;
    int sentence = 0;
    /// Its list doesn't go to the first award that waits.
    bool staysAtTop = false;
    // Entries in kKinds leave this out, and it is then looked up by their name. The name has to
    // stay declared before it, as members are initialised in that order.
    const GmStepKind& counts = gmStepKind(name);
};

// Values go by position, so a kind with a sentence but no caption has to write the 0 between them,
// as RechargeDaily does.
const StepKind kKinds[] = {
    {"RechargeDaily", 10361, ask::WS_ActivityGm_RechargeDaily_Req, 0, 10409},
    {"RechargeDailySum", 10362, ask::WS_ActivityGm_RechargeDailySum_Req, 10410},
    {"RechargeDailySingle", 10363, ask::WS_ActivityGm_RechargeDailySingle_Req},
    {"RechargeSingle", 10363, ask::WS_ActivityGm_RechargeSingle_Req},
    {"RechargeSum", 10362, ask::WS_ActivityGm_RechargeSum_Req, 10411},
    {"ConsumSum", 10364, ask::WS_ActivityGm_ConsumSum_Req, 10403},
    {"ConsumDailySum", 10364, ask::WS_ActivityGm_ConsumDailySum_Req, 10402, 0, true},
    {"LoginDailySum", 10361, ask::WS_ActivityGm_LoginDailySum_Req, 0, 10408},
    {"BarDrawGift", 10365, ask::WS_ActivityGm_GetBarDrawGift_Req, 10399},
    {"CollectHeroGift", 10367, ask::WS_ActivityGm_GetCollectHeroGift_Req, 10401},
};

class GmStepPage : public GmPageOf<GmSteps> {
public:
    // The kind is looked up without a check, so each one registered for this page must be in
    // kKinds.
    GmStepPage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, "steps"), kind_(*std::ranges::find(kKinds, tab.kind, &StepKind::name)) {}

private:
    void show() override {
        showHead();
        showProgress();
        const auto& steps = activity().*kind_.counts.steps;
        list().fill(steps, [this](Row& row, const GmSteps::Step& step) { showStep(row, step); });
        // Follows the filling, since the index counts the rows just made. With no award waiting
        // the list isn't moved.
        if (const auto ready = firstWaiting(steps); ready && !kind_.staysAtTop) list().startAt(*ready);
    }

    void showProgress() {
        // A kind without a total has a null member pointer here, which must not be applied to the
        // record; it shows 0.
        const int total = kind_.counts.total ? activity().*kind_.counts.total : 0;
        setShown("total", kind_.caption > 0);
        setShown("lbSentence", kind_.sentence > 0);
        if (kind_.caption) setText("lbTitle", getStringTable(kind_.caption));
        setDigits("dgTotal", total);
        if (kind_.sentence) setText("lbSentence", formatText(kind_.sentence, total));
        showTodaysRecharge();
        showRarity();
    }

    void showTodaysRecharge() {
        // Only activities that ask for a recharge today have a need above 0. Reaching it exactly
        // is enough: 60/100 is red, 100/100 green.
        const int paid = activity().Diamond, need = activity().NeedDiamond;
        setShown("today", need > 0);
        setText("lbToday", fmt::format("{}/{}", paid, need));
        part<Label>("lbToday").setColor(paid >= need ? FONT_COLOR_GREEN : FONT_COLOR_RED);
    }

    void showRarity() {
        const int rarity = activity().Rarity;
        setShown("rarity", rarity > 0);
        // The condition is dropped from rarity S upwards. At 0 the whole part is hidden and no
        // picture is loaded.
        setShown("lbCondition", rarity < static_cast<int>(ERarityType::S));
        if (rarity > 0) setPicture("spriteRarity", fmt::format("image/bar/bar_rarity{}.png", rarity));
    }

    void showStep(Row& row, const GmSteps::Step& step) {
        const int number = step.*kind_.counts.step;
        row.setText("lbDesc", formatText(kind_.stepText, number));
        showAwards(row.part("awards"), step.AwardList, {.name = false, .glow = true});
        row.setClaim("btnGet", step.State);
        // The step's number is both its threshold in the text and its name in the claim. It is
        // copied, while the activity's id is read at the tap.
        row.onTap("btnGet", [this, number] { kind_.claim(actId(), number); });
    }

    const StepKind& kind_;
};

const GmPages registered = {
    gmPage<GmStepPage>("RechargeDaily", 14013, 14042),
    gmPage<GmStepPage>("RechargeDailySum", 14014, 14043),
    gmPage<GmStepPage>("RechargeDailySingle", 14015, 14044),
    gmPage<GmStepPage>("RechargeSingle", 14016, 14045),
    gmPage<GmStepPage>("RechargeSum", 14017, 14046),
    gmPage<GmStepPage>("ConsumSum", 14018, 14047),
    gmPage<GmStepPage>("ConsumDailySum", 14019, 14048),
    gmPage<GmStepPage>("LoginDailySum", 14023, 14052),
    gmPage<GmStepPage>("BarDrawGift", 14027, 14056),
    gmPage<GmStepPage>("CollectHeroGift", 14028, 14057),
};

}  // namespace
