/*
 * Holds the one request whose answer is being handled. References into its call must not be kept
 * beyond the next takeInHand.
 */
#include "gamecore/net/AnswerInHand.h"

namespace {

std::optional<AnswerInHand> inHand;
int number = 0;
const Value kNothing;

}  // namespace

void takeInHand(std::optional<AnswerInHand> answer) {
    inHand = std::move(answer);
    // Clearing counts as well, so numbers may skip.
    ++number;
}

const Value& askedWith() { return inHand ? inHand->call : kNothing; }
const Value& askedFrom() { return (inHand ? inHand->call : kNothing)[kPlace]; }
bool isAnswerLate() { return inHand && inHand->isLate; }
bool isAnswerUnawaited() { return inHand && inHand->isUnawaited; }
int numberOfAnswer() { return number; }
