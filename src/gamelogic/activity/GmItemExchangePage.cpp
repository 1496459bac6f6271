/*
 * Shows offers paid in tokens beneath a bar whose boxes open as more is paid. The base class
 * drives it: its show() calls showAbove() for the token counts and the bar, then showOffer() for
 * each row. showBar() chooses which of the theme's boxes take the three places and keeps the
 * number of the first in firstBox_. openBox() adds the tapped place to that number, so the two
 * must go by the same list.
 */
#include "engine/Action.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/scoreBox.h"
#include "protocol/activity/Messages.h"

namespace {

enum Text { Title = 14008, Words = 14039 };
constexpr std::size_t kBoxes = 3;
constexpr double kSecondsPerTurn = 5;

std::string boxName(std::size_t place) { return fmt::format("box{}", place + 1); }

/// Awards for tokens that the activity brings. Paying them also fills a bar, whose boxes open one by one.
class GmItemExchangePage : public GmExchangePage {
public:
    GmItemExchangePage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, EBatchType::E_EXCHANGE, "tokens", &GmExchange::ExchangeList) {
        // At the base's 0, an offer without a price would be refused for too few items. The
        // offer's own limits still cut this number down in exchange().
        timesForNothing = 999999;
    }

    void build() override {
        for (std::size_t place = 0; place < kBoxes; ++place) {
            part(boxName(place) + ".spGlow").run(forever(engine::rotateBy(kSecondsPerTurn, 360)));
            onTap(boxName(place) + ".btnBox", [this, place] { openBox(place); });
        }
    }

private:
    // --- offers

    void showOffer(Row& row, const Offer& offer) override {
        showAwards(row.part("price"), activity().priceOf(offer), {.name = false, .tip = false});
        showAwards(row.part("awards"), offer.AwardList, {.name = false, .glow = true});
    }

    void choose(const Offer& offer, int times) const override {
        showItemBatchWnd(EBatchType::E_EXCHANGE, toValue(activity()), times, actId(), toValue(offer));
    }

    // --- what is above them

    void showAbove() override {
        const int token = activity().TemplateId;
        const int owned = g_Self->kBagItemHandler->getItemCountByTemplateId(token);
        int spent = 0;
        // What was spent is worked out from the exchanges made: an offer of 5 tokens taken 3 times
        // adds 15. With 8 tokens still owned, the total shows 23.
        for (const Offer& offer : activity().ExchangeList) spent += offer.ExchangeNum * offer.CostNum;
        for (const char* icon : {"ownedIcon", "totalIcon"})
            part<qyItem>(icon).refreshAward({ECommonAwardType::Item, token, 0},
                                            {.name = false, .count = false});
        setDigits("dgOwned", owned);
        setDigits("dgTotal", owned + spent);
        showBar(activity().ThemeInfo);
    }

    void showBar(const GmExchange::Theme& theme) {
        const auto boxes = boxesInPlaces(*this, theme.BoxList, kBoxes, isOpened);
        // The difference of the pointers is an index only because the boxes are a stretch of
        // theme.BoxList itself, not a copy. If that stretch starts at the third box, firstBox_ is
        // 2.
        firstBox_ = static_cast<std::size_t>(boxes.data() - theme.BoxList.data());
        // The last box in a place marks the full bar. With boxes at 10, 20 and 40 and a count of
        // 15, the bar is at 38 percent (37.5 rounded up), the marker at 0.375 and the first box at
        // 0.25.
        const double count = theme.Count, whole = boxes.empty() ? 0 : boxes.back().Count;
        setShown("theme", whole > 0);
        // Without boxes, or with a last one at 0, there is nothing to divide by, so the theme
        // stays hidden and the rest is skipped.
        if (whole <= 0) return;
        part<Progress>("bar").setPercent(std::ceil(100 * count / whole));
        for (std::size_t place = 0; place < kBoxes; ++place) {
            setShown(boxName(place), place < boxes.size());
            if (place < boxes.size()) showBox(place, boxes[place], whole);
        }
        placeOnBar("marker", count / whole);
        setNumber("lbCount", count);
    }

    void showBox(std::size_t place, const GmExchange::Box& box, double whole) {
        const int look = box.State == GmExchange::Opened ? 33 : box.State == GmExchange::Ready ? 32 : 31;
        placeOnBar(boxName(place), box.Count / whole);
        setDigits(boxName(place) + ".dgCount", box.Count);
        part<Button>(boxName(place) + ".btnBox")
            .setPicture(fmt::format("image/warpath/forcedetail/giftbox{}.png", look));
        setShown(boxName(place) + ".spGlow", box.State == GmExchange::Ready);
        offerClaim(part(boxName(place) + ".btnBox"), box.State == GmExchange::Ready);
    }

    // Moves the part along the bar and keeps its height. A count past the last box, say 50 of 40,
    // is held at the bar's end.
    void placeOnBar(std::string_view name, double share) {
        Node& node = part(name);
        const float length = part("bar").contentSize().width;
        node.setPosition(length * static_cast<float>(std::clamp(share, 0.0, 1.0)), node.position().y);
    }

    static bool isOpened(const GmExchange::Box& box) { return box.State == GmExchange::Opened; }
    // A ready box is claimed; one in another state just shows what is in it. The request counts
    // boxes from 1: with firstBox_ at 2, a tap on place 1 means index 3 and asks for box 4.
    void openBox(std::size_t place) const {
        const auto& boxes = activity().ThemeInfo.BoxList;
        const std::size_t number = firstBox_ + place;
        if (number >= boxes.size()) return;
        if (boxes[number].State == GmExchange::Ready)
            ask::WS_ActivityGm_GetThemeBox_Req(actId(), static_cast<int>(number + 1));
        else
            showTreaSureBoxView(boxes[number].AwardList);
    }

    /// The number of the first that has a place, counted from 0.
    std::size_t firstBox_ = 0;
};

const GmPages registered = {gmPage<GmItemExchangePage>("ItemExchange", Title, Words)};

}  // namespace
