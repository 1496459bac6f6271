#include "gamebase/ui/qyColor.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/gainedHeroes.h"
#include "tables/common/ClaimState.h"
#include "tables/hero/HeroEnums.h"

// Ten kinds of activities count something and give awards at its steps.
namespace {

struct StepKind {
    std::string_view name;
    /// The list of steps, and the member by which a step is known, told and claimed.
    std::string_view steps, step;
    int stepText;
    void (qyWsMsgHandler::*claim)(const Value& actId, const Value& step);
    int words;
    /// The player's progress: a caption and a number, or a sentence with the number in it.
    std::string_view total;
    int caption = 0;
    int sentence = 0;
    /// Its list doesn't go to the first award that waits.
    bool staysAtTop = false;
};

using Channel = qyWsMsgHandler;
const StepKind kKinds[] = {
    {"RechargeDaily", "DayList", "Day", 10361, &Channel::WS_ActivityGm_RechargeDaily_Req, 14042, "Count", 0,
     10409},
    {"RechargeDailySum", "RechargeList", "Diamond", 10362, &Channel::WS_ActivityGm_RechargeDailySum_Req,
     14043, "Count", 10410},
    {"RechargeDailySingle", "RechargeList", "Diamond", 10363, &Channel::WS_ActivityGm_RechargeDailySingle_Req,
     14044},
    {"RechargeSingle", "RechargeList", "Diamond", 10363, &Channel::WS_ActivityGm_RechargeSingle_Req, 14045},
    {"RechargeSum", "RechargeList", "Diamond", 10362, &Channel::WS_ActivityGm_RechargeSum_Req, 14046, "Count",
     10411},
    {"ConsumSum", "ConsumList", "Diamond", 10364, &Channel::WS_ActivityGm_ConsumSum_Req, 14047, "Count",
     10403},
    {"ConsumDailySum", "ConsumList", "Diamond", 10364, &Channel::WS_ActivityGm_ConsumDailySum_Req, 14048,
     "Count", 10402, 0, true},
    {"LoginDailySum", "DayList", "Day", 10361, &Channel::WS_ActivityGm_LoginDailySum_Req, 14052, "Count", 0,
     10408},
    {"BarDrawGift", "DrawList", "Count", 10365, &Channel::WS_ActivityGm_GetBarDrawGift_Req, 14056,
     "TotalCount", 10399},
    {"CollectHeroGift", "CollectList", "Count", 10367, &Channel::WS_ActivityGm_GetCollectHeroGift_Req, 14057,
     "TotalCount", 10401},
};

class GmStepPage : public GmPage {
public:
    GmStepPage(qyBaseWnd& window, const GmTab& tab)
        : GmPage(window, tab, "steps"), kind_(*std::ranges::find(kKinds, tab.kind, &StepKind::name)) {}

private:
    void show() override {
        showHead(kind_.words);
        showProgress();
        const Value steps = activity()[kind_.steps];
        list().fill(steps.items(), [this](Row& row, const Value& step) { showStep(row, step); });
        if (kind_.staysAtTop) return;
        const auto ready =
            std::ranges::find_if(steps.items(), [](auto& step) { return isWaiting(step["State"]); });
        if (ready != steps.items().end())
            list().setTableViewOffset(static_cast<int>(ready - steps.items().begin()));
    }

    void showProgress() {
        const Value& total = activity()[kind_.total];
        setShown("total", kind_.caption > 0);
        setShown("lbSentence", kind_.sentence > 0);
        if (kind_.caption) setText("lbTitle", getStringTable(kind_.caption));
        setDigits("dgTotal", total.number());
        if (kind_.sentence) setText("lbSentence", formatText(kind_.sentence, total));
        showTodaysRecharge();
        showRarity();
    }

    void showTodaysRecharge() {
        const double paid = activity()["Diamond"].number(), need = activity()["NeedDiamond"].number();
        setShown("today", activity().has("NeedDiamond"));
        setText("lbToday", fmt::format("{}/{}", numberText(paid), numberText(need)));
        part<Label>("lbToday").setColor(paid >= need ? FONT_COLOR_GREEN : FONT_COLOR_RED);
    }

    /// Of the heroes that count; better ones do too.
    void showRarity() {
        const int rarity = activity()["Rarity"].integer();
        setShown("rarity", rarity > 0);
        setShown("lbCondition", rarity < static_cast<int>(ERarityType::S));
        if (rarity > 0) setPicture("spriteRarity", fmt::format("image/bar/bar_rarity{}.png", rarity));
    }

    void showStep(Row& row, const Value& step) {
        const auto awards = readAwards(step["AwardList"]);
        row.setText("lbDesc", formatText(kind_.stepText, step[kind_.step]));
        showAwards(row.part("awards"), awards, {.name = false, .glow = true});
        row.setClaim("btnGet", readAs<ClaimState>(step["State"]));
        row.onTap("btnGet", [this, awards, number = step[kind_.step]] {
            (*g_WsMsgHandler.*kind_.claim)(actId(), number);
        });
    }

    const StepKind& kind_;
};

const GmPages registered = {
    {"RechargeDaily", gmPage<GmStepPage>},       {"RechargeDailySum", gmPage<GmStepPage>},
    {"RechargeDailySingle", gmPage<GmStepPage>}, {"RechargeSingle", gmPage<GmStepPage>},
    {"RechargeSum", gmPage<GmStepPage>},         {"ConsumSum", gmPage<GmStepPage>},
    {"ConsumDailySum", gmPage<GmStepPage>},      {"LoginDailySum", gmPage<GmStepPage>},
    {"BarDrawGift", gmPage<GmStepPage>},         {"CollectHeroGift", gmPage<GmStepPage>},
};

}  // namespace
