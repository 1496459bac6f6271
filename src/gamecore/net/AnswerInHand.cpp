#include "gamecore/net/AnswerInHand.h"

namespace {

std::optional<AnswerInHand> inHand;
const Value kNothing;

}  // namespace

void takeInHand(std::optional<AnswerInHand> answer) { inHand = std::move(answer); }

const Value& askedWith() { return inHand ? inHand->call : kNothing; }
const Value& askedFrom() { return askedWith()[kPlace]; }
bool isAnswerToQuestion() { return inHand && inHand->isToQuestion; }
bool isAnswerLate() { return inHand && inHand->isLate; }
