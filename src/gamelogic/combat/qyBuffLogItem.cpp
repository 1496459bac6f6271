/*
 * Fills one line of the battle's bonus list: the name of a bonus kind, and the attributes it
 * raises joined into one text.
 */
#include "gamelogic/combat/qyBuffLogItem.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "protocol/records/AttributeValue.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kTextFirstKind = 11125;

// A Percent gain is held as a fraction, so 0.25 becomes 25 and reads "+25%", while other gains
// keep their scale. The space at the end parts it from the next gain.
std::string inWords(const AttributeValue& gain) {
    const bool isShare = gain.addition == EAttrAdditionType::Percent;
    return fmt::format("{}+{:.0f}{} ", getItemPropStr(gain.type),
                       static_cast<double>(qyUtil::wholeDown(isShare ? gain.value * 100 : gain.value)),
                       isShare ? "%" : "");
}

}  // namespace

void qyBuffLogItem::showKind(int kind) {
    // Kinds 1 to 4 take texts 11125 to 11128; with another number the label keeps what it had.
    if (kind >= 1 && kind <= kKinds) setText("lbKind", getStringTable(kTextFirstKind + kind - 1));
}

void qyBuffLogItem::showNone(int kind) {
    showKind(kind);
    setText("lbGains", getStringTable(texts::None));
}

void qyBuffLogItem::refresh(const Value& entry) {
    if (!entry.isRecord()) return;
    showKind(entry["BattleAttrType"].integer());
    std::string gains;
    for (const Value& triple : entry["AttrList"].items()) gains += inWords(readAs<AttributeValue>(triple));
    setText("lbGains", gains);
}
