#include "gamelogic/net/AskFirst.h"

#include "base/text/formatText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/net/rehearse.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "platform/Log.h"

namespace {

/// Fewer diamonds a button with its price may take at once.
constexpr int kMuch = 50;

const Terms* termsOf(MessageId id) {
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

/// What is no longer offered is for the server to refuse.
bool isWorse(const Deal& now, const Deal& agreed) {
    return !isWithin(now.price, agreed.price) ||
           (!now.brings.empty() && !isWithin(agreed.brings, now.brings));
}

/// What the player has said yes to in a window of its own, while it is being sent.
using Agreements = std::vector<std::pair<MessageId, Deal>>;
const Agreements* agreements = nullptr;

const Deal* agreedFor(MessageId id) {
    if (!agreements) return nullptr;
    const auto found = std::ranges::find(*agreements, id, &Agreements::value_type::first);
    return found == agreements->end() ? nullptr : &found->second;
}

void sendAgreed(const Agreements& agreed, const std::function<void()>& send) {
    struct Ended {
        const Agreements* outer;
        ~Ended() { agreements = outer; }
    } const ended{std::exchange(agreements, &agreed)};
    send();
}

std::string askToPay(const Terms& terms, const std::vector<Award>& price, const Value& request) {
    constexpr int kAskToPay = 23113;
    const int diamonds = static_cast<int>(countOf(price, {ECommonAwardType::Diamond}));
    return diamonds >= kMuch ? formatText(kAskToPay, diamonds, ask(terms.gain, request)) : "";
}

/// Points are for the server to count.
bool canPay(std::vector<Award> price) {
    std::erase_if(price, [](const Award& cost) { return cost.awardType == ECommonAwardType{}; });
    return canPayOrOffer(price);
}

std::string askAnew(const Deal& now) {
    constexpr int kCostsNow = 23121, kIsNow = 23122;
    return now.brings.empty() ? formatText(kCostsNow, awardsText(now.price))
                              : formatText(kIsNow, awardsText(now.price), awardsText(now.brings));
}

/// What the player must agree to first; empty when there is nothing to ask.
std::string questionFor(MessageId id, const Terms& terms, const Value& request, const Deal& now) {
    const Deal* agreed = agreedFor(id);
    if (agreed && isWorse(now, *agreed)) return askAnew(now);
    const std::string question = ask(terms.question, request);
    return question.empty() && !agreed ? askToPay(terms, now.price, request) : question;
}

bool isObstructed(const Terms& terms, const Value& request) {
    const std::string reason = ask(terms.obstacle, request);
    if (!reason.empty()) g_Bubble.bubbleInfo(reason);
    return !reason.empty();
}

void sendOnYes(MessageId id, const Terms& terms, const Value& request, const Deal& agreed);

/// Whether it may go out at once.
bool mayGo(MessageId id, const Terms& terms, const Value& request) {
    if (isObstructed(terms, request)) return false;
    const Deal now = dealOf(terms, request);
    std::string question = ask(terms.offer, request);
    if (question.empty() && !canPay(now.price)) return false;
    if (question.empty()) question = questionFor(id, terms, request, now);
    if (question.empty()) return true;
    g_MessageBox.showYesNo(question, [=, &terms] { sendOnYes(id, terms, request, now); });
    return false;
}

void send(MessageId id, const Terms& terms, const Value& request) {
    if (mayGo(id, terms, request)) g_WsMsgHandler->wsPackMsg(request, id);
}

/// Others, the operators or a new day may have changed the terms since the question came up.
void sendOnYes(MessageId id, const Terms& terms, const Value& request, const Deal& agreed) {
    const Deal now = dealOf(terms, request);
    if (isWorse(now, agreed)) return sendAgreed({{id, agreed}}, [&] { send(id, terms, request); });
    if (!isObstructed(terms, request) && canPay(now.price)) g_WsMsgHandler->wsPackMsg(request, id);
}

}  // namespace

void plugQuestions(MessageHandlers& into) {
    for (const auto* row : AskFirst::all()) {
        into.before[row->first] = [row, complete = into.before[row->first]](Value& request,
                                                                            const Value& call) {
            return (!complete || complete(request, call)) && mayGo(row->first, row->second, request);
        };
    }
}

std::optional<std::vector<Award>> priceOf(MessageId id, const Value& request) {
    const Terms* terms = termsOf(id);
    return terms && terms->price ? std::optional(terms->price(request)) : std::nullopt;
}

std::function<void()> onTheseTerms(std::function<void()> send) {
    Agreements agreed;
    for (const auto& [id, request] : rehearse(send))
        if (const Terms* terms = termsOf(id)) agreed.emplace_back(id, dealOf(*terms, request));
    return [agreed = std::move(agreed), send = std::move(send)] { sendAgreed(agreed, send); };
}

std::function<void()> onTheseTerms(Deal shown, std::function<void()> send) {
    Agreements agreed;
    for (const auto& [id, request] : rehearse(send)) agreed.emplace_back(id, shown);
    return [agreed = std::move(agreed), send = std::move(send)] { sendAgreed(agreed, send); };
}

Obstacle inTheWayOf(std::function<void()> send) {
    return [send = std::move(send)]() -> std::string {
        for (const auto& [id, request] : rehearse(send)) {
            const Terms* terms = termsOf(id);
            std::string reason = terms ? ask(terms->obstacle, request) : "";
            if (!reason.empty()) return reason;
        }
        return "";
    };
}

void onTapSend(Button& button, std::function<void()> send) { onTapUnless(button, inTheWayOf(send), send); }
