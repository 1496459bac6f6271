#pragma once
#include "gamelogic/net/Acks.h"
#include "tables/common/Award.h"

/// What a request takes and what stands in its way, told by the functions of `protocol` by which the server
/// serves it. Whichever button sends it: what would be refused doesn't go out and says why, what is dear or
/// can't be taken back waits for a yes, and who has too little is shown the way to more.
struct Terms {
    template <class Answer>
    using Of = std::function<Answer(const Value& request)>;

    /// Why it wouldn't be served, in the player's language; empty when it would.
    Of<std::string> obstacle = {};
    Of<std::vector<Award>> price = {};
    /// What it brings, where the server names that and may change it. Points are awards of no type.
    Of<std::vector<Award>> brings = {};
    /// A question with the price in it. Who agrees and can't pay is shown the way to more.
    Of<std::string> offer = {};
    /// What else the player must know first; empty when there is nothing to ask.
    Of<std::string> question = {};
    /// "购买…": without a question, what many diamonds are for. They don't go without one.
    Of<std::string> gain = {};
};

/// Beside the window that sends it, whose texts and state it takes:
///
///     const AskFirst terms = {{MSG_ID::WS_Bgz_SaoDang_Req, {.obstacle = whyNoFight}}};
///
/// Its button is bound by `onTapSend`, and a yes that was asked for elsewhere by `onTheseTerms` (both beside
/// this).
using AskFirst = platform::Registered<std::pair<MessageId, Terms>>;

/// What the rows say that a request costs; nothing where none tells.
std::optional<std::vector<Award>> priceOf(MessageId id, const Value& request);

/// Once, at start-up.
void plugQuestions(MessageHandlers& into);
