#include "gamelogic/net/AskFirst.h"

#include "base/text/formatText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/net/rehearse.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/onTapSend.h"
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

std::string askToPay(const Terms& terms, const std::vector<Award>& price, const Value& request) {
    constexpr int kAskToPay = 23113;
    int diamonds = 0;
    for (const Award& cost : price)
        if (cost.awardType == ECommonAwardType::Diamond) diamonds += cost.awardCount;
    const bool isAsked = diamonds >= kMuch && !terms.isAskedByWindow;
    return isAsked ? formatText(kAskToPay, diamonds, ask(terms.gain, request)) : "";
}

/// What has become cheaper meanwhile needs no second question.
bool isAgreedTo(const std::vector<Award>& now, const std::vector<Award>& asked) {
    return std::ranges::equal(now, asked, [](const Award& cost, Award told) {
        told.awardCount = std::min(told.awardCount, cost.awardCount);
        return cost == told;
    });
}

void send(MessageId id, const Terms& terms, const Value& request);

/// Whether it may go out at once.
bool mayGo(MessageId id, const Terms& terms, const Value& request) {
    if (const std::string reason = ask(terms.obstacle, request); !reason.empty()) {
        g_Bubble.bubbleInfo(reason);
        return false;
    }
    const std::vector<Award> price = ask(terms.price, request);
    std::string question = ask(terms.offer, request);
    if (question.empty() && !canPayOrOffer(price)) return false;
    if (question.empty()) question = ask(terms.question, request);
    if (question.empty()) question = askToPay(terms, price, request);
    if (question.empty()) return true;
    g_MessageBox.showYesNo(question, [id, &terms, request, price] {
        const std::vector<Award> now = ask(terms.price, request);
        // A new day may have raised it.
        if (!isAgreedTo(now, price)) return send(id, terms, request);
        if (canPayOrOffer(now)) g_WsMsgHandler->wsPackMsg(request, id);
    });
    return false;
}

void send(MessageId id, const Terms& terms, const Value& request) {
    if (mayGo(id, terms, request)) g_WsMsgHandler->wsPackMsg(request, id);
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
