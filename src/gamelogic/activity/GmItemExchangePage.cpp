#include "engine/Action.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/activity/tokenPrice.h"

namespace {

constexpr int kWords = 14039;
constexpr int kBoxes = 3;
constexpr double kSecondsPerTurn = 5;
enum BoxState { Shut = -1, Ready, Opened };

std::string boxName(int place) { return fmt::format("box{}", place + 1); }

/// Awards for tokens that the activity brings. Paying them also fills a bar, whose boxes open one by one.
class GmItemExchangePage : public GmExchangePage {
public:
    GmItemExchangePage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, "tokens", "ExchangeList", kWords) {
        timesForNothing = 999999;
    }

    void build() override {
        for (int place = 0; place < kBoxes; ++place) {
            part(boxName(place) + ".spGlow").run(forever(engine::rotateBy(kSecondsPerTurn, 360)));
            onTap(boxName(place) + ".btnBox", [this, place] { openBox(place); });
        }
    }

private:
    int token() const { return activity()["TemplateId"].integer(); }

    // --- offers

    std::vector<Award> priceOf(const Value& offer) const override { return tokenPrice(token(), offer); }

    void showOffer(Row& row, const Value& offer) override {
        showAwards(row.part("price"), priceOf(offer), {.name = false, .tip = false});
        showAwards(row.part("awards"), readAwards(offer["AwardList"]), {.name = false, .glow = true});
    }

    void choose(const Value& offer, int times) const override {
        showItemBatchWnd(EBatchType::E_EXCHANGE, activity(), times, actId().integer(), offer);
    }

    // --- what is above them

    void showAbove() override {
        const int owned = g_Self->kBagItemHandler->getItemCountByTemplateId(token());
        double spent = 0;
        for (const Value& offer : activity()["ExchangeList"].items())
            spent += offer["ExchangeNum"].number() * offer["CostNum"].number();
        for (const char* icon : {"ownedIcon", "totalIcon"})
            part<qyItem>(icon).refreshAward({ECommonAwardType::Item, token(), 0},
                                            {.name = false, .count = false});
        setDigits("dgOwned", owned);
        setDigits("dgTotal", owned + spent);
        showBar(activity()["ThemeInfo"]);
    }

    void showBar(const Value& theme) {
        const Value& boxes = theme["BoxList"];
        const double count = theme["Count"].number(), whole = boxes[kBoxes - 1]["Count"].number();
        setShown("theme", whole > 0);
        if (whole <= 0) return;
        part<Progress>("bar").setPercent(std::ceil(100 * count / whole));
        for (int place = 0; place < kBoxes; ++place) showBox(place, boxes[place], whole);
        placeOnBar("marker", count / whole);
        setNumber("lbCount", count);
    }

    void showBox(int place, const Value& box, double whole) {
        const int state = box["State"].integer();
        const int look = state == Opened ? 33 : state == Ready ? 32 : 31;
        placeOnBar(boxName(place), box["Count"].number() / whole);
        setDigits(boxName(place) + ".dgCount", box["Count"].number());
        part<Button>(boxName(place) + ".btnBox")
            .setPicture(fmt::format("image/warpath/forcedetail/giftbox{}.png", look));
        setShown(boxName(place) + ".spGlow", state == Ready);
    }

    void placeOnBar(std::string_view name, double share) {
        Node& node = part(name);
        const float length = part("bar").contentSize().width;
        node.setPosition(length * static_cast<float>(std::clamp(share, 0.0, 1.0)), node.position().y);
    }

    void openBox(int place) const {
        const Value& box = activity()["ThemeInfo"]["BoxList"][place];
        if (!box.isRecord()) return;
        if (box["State"].integer() == Ready)
            g_WsMsgHandler->WS_ActivityGm_GetThemeBox_Req(actId(), place + 1);
        else
            showTreaSureBoxView(readAwards(box["AwardList"]));
    }
};

const GmPages registered = {{"ItemExchange", gmPage<GmItemExchangePage>}};

}  // namespace
