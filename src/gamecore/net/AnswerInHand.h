#pragma once
#include <optional>

#include "base/data/Value.h"

// Which request is being answered just now, for the steps of the answer and the windows that hear of it.
// Nothing and false outside of answers, and for what comes unasked.

/// What the request was called with, by the names of its arguments (protocol/Messages.h).
const Value& askedWith();
/// Where the player was who asked, in the words of `MessageHandlers::place`. Nothing where that doesn't
/// matter.
const Value& askedFrom();
/// Whether the player has had the screen back before the answer came, and may have gone on.
bool isAnswerLate();
/// Whether the client has asked by itself, and the player has never heard of it.
bool isAnswerUnawaited();
/// Another one for each answer.
int numberOfAnswer();

/// The place among what is noted with a request.
constexpr std::string_view kPlace = "place";
/// What the channels keep of a request until it is answered.
struct AnswerInHand {
    Value call;
    bool isLate = false;
    bool isUnawaited = false;
};
/// Nothing when its steps have been taken.
void takeInHand(std::optional<AnswerInHand> answer);
