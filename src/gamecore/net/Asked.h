#pragma once
#include "base/data/Value.h"
#include "protocol/ArgumentName.h"

/// What a request was called with, by the names of its arguments, which the compiler knows:
/// `answer.asked["TaskId"]`.
class Asked {
public:
    Asked(const Value& call) : call_(call) {}

    const Value& operator[](ArgumentName name) const { return call_[std::string_view(name)]; }
    bool has(ArgumentName name) const { return call_.has(name); }
    operator const Value&() const { return call_; }

private:
    const Value& call_;
};
