/*
 * Builds the terms of a repeated purchase, asking `offer` anew in each of them so that count and
 * price fit the moment.
 */
#include "gamelogic/net/onceMore.h"

#include "base/text/formatText.h"
#include "gamebase/widget/Obstacle.h"

Terms onceMore(Terms::Of<OnceMore> offer, int question, int noneLeft, Terms::Of<std::string> obstacle) {
    return {.obstacle =
                [=](const Value& request) {
                    // The caller's obstacle is optional and comes first; only if it has no text
                    // does an offer used up give `noneLeft`.
                    const std::string other = obstacle ? obstacle(request) : "";
                    return other.empty() ? tellIf(!offer(request).isLeft(), noneLeft) : other;
                },
            .price = [=](const Value& request) { return offer(request).price(); },
            .offer =
                [=](const Value& request) {
                    const OnceMore more = offer(request);
                    return formatText(question, more.bought, more.most, more.diamonds);
                }};
}
