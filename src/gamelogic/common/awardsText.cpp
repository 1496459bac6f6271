#include "gamelogic/common/awardsText.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"

std::string awardsText(const std::vector<Award>& awards) {
    constexpr int kFragments = 11377;
    std::string text;
    for (const Award& award : awards) {
        text += (text.empty() ? "" : "、") + award.name();
        if (award.isFragment()) text += getStringTable(kFragments);
        if (award.awardCount > 1) text += "×" + amountText(award.awardCount);
    }
    return text;
}
