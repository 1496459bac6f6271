/*
 * Holds a request back until nothing stands in its way, the player can pay and has agreed where
 * agreement is needed. mayGo works out the deal from the completed request and lets it pass, shows
 * the reason, or asks. A yes leads to sendOnYes, which works out the deal again and returns to
 * mayGo if it got worse. Callers that have shown a price pass that deal along as agreed, so the
 * same price isn't asked about twice. Terms are found by message id; a request without a row
 * passes.
 */
#include "gamelogic/net/AskFirst.h"

#include "base/text/formatText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "platform/Log.h"

namespace {

/// Fewer diamonds a button with its price may take at once.
constexpr int kMuch = 50;

const Terms* termsOf(MessageId id) {
    // Built at the first call, so the rows must be registered by then. Of two rows for one message
    // the first stays, as emplace doesn't overwrite. The pointers lead into the registered rows,
    // which must outlive them.
    static const auto all = [] {
        std::unordered_map<MessageId, const Terms*> terms;
        for (const auto* row : AskFirst::all())
            if (!terms.emplace(row->first, &row->second).second)
                platform::logError("{} has two rows of terms", messageName(row->first));
        return terms;
    }();
    const auto found = all.find(id);
    return found == all.end() ? nullptr : found->second;
}

/// Also a window that is looked at without a server may ask.
const Terms* termsOf(const UnsentRequest& request) { return g_WsMsgHandler ? termsOf(request.id) : nullptr; }

/// Nothing where the terms don't tell.
template <class Answer>
Answer ask(const Terms::Of<Answer>& question, const Value& request) {
    return question ? question(request) : Answer{};
}

Deal dealOf(const Terms& terms, const Value& request) {
    return {ask(terms.price, request), ask(terms.brings, request)};
}

/// Currencies are told apart by their types alone.
bool isSameThing(const Award& one, const Award& other) {
    const bool hasId = one.isItem() || one.isHero();
    return one.awardType == other.awardType && (!hasId || one.awardId == other.awardId);
}

// Sums entries of the same kind, so a price split into 20 and 30 diamonds counts as 50 and reaches
// kMuch.
double countOf(const std::vector<Award>& awards, const Award& thing) {
    double count = 0;
    for (const Award& award : awards) count += isSameThing(award, thing) ? award.awardCount : 0;
    return count;
}

/// Whether the others have as much of everything that is in these.
bool isWithin(const std::vector<Award>& awards, const std::vector<Award>& others) {
    return std::ranges::all_of(
        awards, [&](const Award& award) { return countOf(awards, award) <= countOf(others, award); });
}

std::string askToPay(const Terms& terms, const std::vector<Award>& price, const Value& request) {
    constexpr int kAskToPay = 23113;
    const int diamonds = static_cast<int>(countOf(price, {ECommonAwardType::Diamond}));
    return diamonds >= kMuch ? formatText(kAskToPay, diamonds, ask(terms.gain, request)) : "";
}

/// Points are for the server to count.
bool canPay(std::vector<Award> price) {
    // Works on a copy, so the caller's price still names the points in its question.
    std::erase_if(price, [](const Award& cost) { return cost.awardType == ECommonAwardType{}; });
    return canPayOrOffer(price);
}

std::string askAnew(const Deal& now) {
    constexpr int kCostsNow = 23121, kIsNow = 23122;
    return now.brings.empty() ? formatText(kCostsNow, awardsText(now.price))
                              : formatText(kIsNow, awardsText(now.price), awardsText(now.brings));
}

/// What the player must agree to first, who may have agreed to a deal already; empty when there is nothing to
/// ask.
std::string questionFor(const Terms& terms, const Value& request, const Deal& now, const Deal* agreed) {
    // A deal worse than the agreed one is asked about anew. An equal or better one needs no
    // question about its price, but the row's own question still comes up.
    if (agreed && isWorse(now, *agreed)) return askAnew(now);
    const std::string question = ask(terms.question, request);
    return question.empty() && !agreed ? askToPay(terms, now.price, request) : question;
}

bool isObstructed(const Terms& terms, const Value& request) {
    const std::string reason = ask(terms.obstacle, request);
    if (!reason.empty()) g_Bubble.bubbleInfo(reason);
    return !reason.empty();
}

void sendOnYes(const UnsentRequest& request, const Terms& terms, const Deal& agreed);

/// Whether it may go out at once. Else the player is told why not, or asked.
bool mayGo(const UnsentRequest& request, const Deal* agreed) {
    const Terms* terms = termsOf(request);
    if (!terms) return true;
    const Value fields = g_WsMsgHandler->complete(request);
    if (isObstructed(*terms, fields)) return false;
    const Deal now = dealOf(*terms, fields);
    // An offer goes ahead of canPay: whoever says yes to it is checked for payment in sendOnYes.
    std::string question = ask(terms->offer, fields);
    if (question.empty() && !canPay(now.price)) return false;
    if (question.empty()) question = questionFor(*terms, fields, now, agreed);
    if (question.empty()) return true;
    // The copy of now becomes the agreed deal of that yes. terms is captured as a pointer to its
    // registered row.
    g_MessageBox.showYesNo(question, [=] { sendOnYes(request, *terms, now); });
    return false;
}

/// Others, the operators or a new day may have changed the terms since the question came up.
void sendOnYes(const UnsentRequest& request, const Terms& terms, const Deal& agreed) {
    const Value fields = g_WsMsgHandler->complete(request);
    const Deal now = dealOf(terms, fields);
    // Agreed at 60 diamonds and now at 80, it goes back to mayGo with the old deal, which can ask
    // with the new figures; that yes then stands for 80.
    if (isWorse(now, agreed)) return send(request, agreed);
    if (!isObstructed(terms, fields) && canPay(now.price)) g_WsMsgHandler->send(request);
}

}  // namespace

void plugQuestions(MessageHandlers& into) {
    into.mayGo = [](const UnsentRequest& request) { return mayGo(request, nullptr); };
}

// An empty list comes from a row whose price function names no cost; nothing means no row or no
// price function.
std::optional<std::vector<Award>> priceOf(MessageId id, const Value& request) {
    const Terms* terms = termsOf(id);
    return terms && terms->price ? std::optional(terms->price(request)) : std::nullopt;
}

bool isWorse(const Deal& now, const Deal& agreed) {
    // Worse is a higher price, such as 60 diamonds against 50, or less of what was agreed, such as
    // 8 items against 10. A new kind of cost counts as higher, as the agreed deal has 0 of it.
    // What is brought isn't compared when the new deal names nothing.
    return !isWithin(now.price, agreed.price) ||
           (!now.brings.empty() && !isWithin(agreed.brings, now.brings));
}

Value amountsIn(const std::vector<Award>& price) {
    Value amounts = Value::record();
    for (const Award& cost : price)
        amounts.set(fmt::format("{}_{}", static_cast<int>(cost.awardType), cost.awardId), cost.awardCount);
    return amounts;
}

Deal dealOf(const UnsentRequest& request) {
    const Terms* terms = termsOf(request);
    return terms ? dealOf(*terms, g_WsMsgHandler->complete(request)) : Deal();
}

void send(const UnsentRequest& request) { g_WsMsgHandler->ask(request); }

void send(const UnsentRequest& request, const Deal& agreed) {
    if (mayGo(request, &agreed)) g_WsMsgHandler->send(request);
}

std::function<void()> onTheseTerms(UnsentRequest request) {
    // Worked out before request is moved away, and fixed from here on: later changes are measured
    // against the terms at this call.
    Deal now = dealOf(request);
    return onTheseTerms(std::move(request), std::move(now));
}

std::function<void()> onTheseTerms(UnsentRequest request, Deal shown) {
    return [request = std::move(request), shown = std::move(shown)] { send(request, shown); };
}

Obstacle inTheWayOf(std::function<UnsentRequest()> request) {
    return [request = std::move(request)]() -> std::string {
        const UnsentRequest unsent = request();
        const Terms* terms = termsOf(unsent);
        return terms ? ask(terms->obstacle, g_WsMsgHandler->complete(unsent)) : "";
    };
}

void onTapSend(Button& button, std::function<UnsentRequest()> request) {
    onTapUnless(button, inTheWayOf(request), [request] { send(request()); });
}
