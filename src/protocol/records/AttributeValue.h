#pragma once
#include "base/data/Described.h"
#include "tables/hero/HeroEnums.h"

/// What the server counts for an attribute: [type, addition type, value] on the wire.
struct AttributeValue {
    EAttrType type{};
    EAttrAdditionType addition = EAttrAdditionType::Fixed;
    double value = 0;

    void readFrom(const Value& triple) {
        type = static_cast<EAttrType>(triple[0].integer());
        addition = static_cast<EAttrAdditionType>(triple[1].integer());
        value = triple[2].number();
    }
    Value written() const { return Value::list({type, addition, value}); }
    bool operator==(const AttributeValue&) const = default;
};
