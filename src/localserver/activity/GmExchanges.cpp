/*
 * Trades one thing for another in four kinds of activity through one shared handler, and pays out
 * the boxes of a bar that such trades fill. The request's id picks a row of `kKinds`, which says
 * what the activity is called and which list of its record holds the offers. `exchange` checks the
 * offer, takes the price, hands over the gains and counts the trade. Where the activity has boxes,
 * it also raises the bar, which makes boxes `Ready` for `openThemeBox`.
 */
#include "base/data/entryWith.h"
#include "localserver/Costs.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmExchange.h"
#include "tables/common/addAward.h"

// Four kinds of operators' activities give things for others, each row so many times.
namespace {

struct ExchangeKind {
    MessageId request;
    std::string_view name;
    // Points to the list within the record, so that one handler can serve kinds that keep their
    // offers in different members.
    std::vector<GmExchange::Offer> GmExchange::* offers;
};

constexpr ExchangeKind kKinds[] = {
    {MSG_ID::WS_ActivityGm_ItemExchange_Req, "ItemExchange", &GmExchange::ExchangeList},
    {MSG_ID::WS_ActivityGm_JiZiGet_Req, "JiZiYouLi", &GmExchange::ExchangeList},
    {MSG_ID::WS_ActivityGm_MutualExchange_Req, "MutualExchange", &GmExchange::MutualExchangeDetail},
    {MSG_ID::WS_ActivityGm_LimitTimeShop_Req, "LimitTimeShop", &GmExchange::GoodsList},
};

/// What was paid in tokens fills the bar over the exchanges, whose boxes open one after another.
void fillThemeBar(GmExchange::Theme& theme, int tokens) {
    theme.Count += tokens;
    for (GmExchange::Box& box : theme.BoxList) {
        // One payment can reach several boxes: with boxes at 10, 20 and 50, going from 8 to 23
        // readies the first two. Only `Shut` ones change, so an `Opened` box can't be claimed
        // again.
        if (box.State == GmExchange::Shut && box.Count <= theme.Count) box.State = GmExchange::Ready;
    }
}

Reply exchange(const Request& request) {
    // The result of the search is used unchecked: each id registered for `exchange` must have its
    // row in `kKinds`.
    const ExchangeKind& kind = *std::ranges::find(kKinds, request.id, &ExchangeKind::request);
    const int index = request.body["Index"].integer(), count = request.body["Count"].integer();
    return changeActivity(request, kind.name, [&](GmExchange& activity) -> std::optional<EErrorCode> {
        auto* offer = entryWith(activity.*kind.offers, &GmExchange::Offer::Index, index);
        // A count below 1 must be refused before it is multiplied into the price and the gains.
        if (!offer || count < 1 || count > offer->mostAtOnce()) return EErrorCode::IllegalRequest;
        if (offer->isLimited() && count > offer->timesLeft()) return EErrorCode::ExchangedOut;
        // Payment comes after all other checks, because it takes things from the player and
        // nothing later refuses.
        if (const auto lack = payCosts(request.role, activity.priceOf(*offer), count)) return lack;

        giveAwards(request.role, timesOver(offer->gains(), count));
        offer->ExchangeNum += count;
        // The bar grows by the whole price: 3 exchanges at a `CostNum` of 5 add 15.
        if (!activity.ThemeInfo.BoxList.empty()) fillThemeBar(activity.ThemeInfo, offer->CostNum * count);
        return std::nullopt;
    });
}

Reply openThemeBox(const Request& request) {
    return changeShownActivity(request, "ItemExchange",
                               [&](GmExchange& activity) -> std::optional<EErrorCode> {
                                   std::vector<GmExchange::Box>& boxes = activity.ThemeInfo.BoxList;
                                   // Here `Index` is the place in the list counted from 1, not a
                                   // member of the box as it is with offers.
                                   const int position = request.body["Index"].integer();
                                   if (position < 1 || position > std::ssize(boxes))
                                       return EErrorCode::IllegalRequest;
                                   GmExchange::Box& box = boxes[static_cast<std::size_t>(position - 1)];
                                   if (box.State == GmExchange::Shut) return EErrorCode::TaskNotDone;
                                   if (box.State == GmExchange::Opened) return EErrorCode::AwardTaken;
                                   box.State = GmExchange::Opened;
                                   giveAwards(request.role, box.AwardList);
                                   return std::nullopt;
                               });
}

const RegisterServices<"ActivityGm.ItemExchange"> services{
    {MSG_ID::WS_ActivityGm_ItemExchange_Req, exchange},
    {MSG_ID::WS_ActivityGm_GetThemeBox_Req, openThemeBox},
    {MSG_ID::WS_ActivityGm_JiZiGet_Req, exchange, "ActivityGm.JiZiYouLi"},
    {MSG_ID::WS_ActivityGm_MutualExchange_Req, exchange, "ActivityGm.MutualExchange"},
    {MSG_ID::WS_ActivityGm_LimitTimeShop_Req, exchange, "ActivityGm.LimitTimeShop"},
};

}  // namespace
