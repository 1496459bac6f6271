#pragma once
#include "protocol/records/AttributeValue.h"

/// Attributes by type, scaled down by the factor that they were sent with. Amounts round to the nearest whole
/// number, shares up.
inline std::map<EAttrType, double> wholeAttributes(const std::vector<AttributeValue>& attributes,
                                                   double factor) {
    std::map<EAttrType, double> whole;
    for (const AttributeValue& each : attributes) {
        const double value = each.value / (factor > 0 ? factor : 1);
        whole[each.type] =
            each.addition == EAttrAdditionType::Fixed ? std::floor(value + 0.5) : std::ceil(value);
    }
    return whole;
}
