#pragma once
#include "protocol/records/AttributeValue.h"

/// An attribute scaled down by the factor that it was sent with. Amounts round to the nearest whole number,
/// shares up.
inline double wholeAttribute(const AttributeValue& attribute, double factor) {
    const double value = attribute.value / (factor > 0 ? factor : 1);
    return attribute.addition == EAttrAdditionType::Fixed ? std::floor(value + 0.5) : std::ceil(value);
}

inline std::map<EAttrType, double> wholeAttributes(const std::vector<AttributeValue>& attributes,
                                                   double factor) {
    std::map<EAttrType, double> whole;
    for (const AttributeValue& each : attributes) whole[each.type] = wholeAttribute(each, factor);
    return whole;
}
