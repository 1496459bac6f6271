/*
 * Strings awards together in list order into one text: a name, then the fragment mark where it
 * applies, then a count only when it is above one.
 */
#include "gamelogic/common/awardsText.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"

std::string awardsText(const std::vector<Award>& awards) {
    std::string text;
    for (const Award& award : awards) {
        // An award without a type gets its name from the text table instead of name().
        const bool isPoints = award.awardType == ECommonAwardType{};
        text += (text.empty() ? "" : "、") + (isPoints ? getStringTable(texts::Points) : award.name());
        if (award.isFragment()) text += getStringTable(texts::Fragment);
        if (award.awardCount > 1) text += "×" + amountText(award.awardCount);
    }
    return text;
}
