#include "localserver/welfare/StandingActivity.h"

#include "base/data/loadJson.h"

const Value& welfareOffer(std::string_view name) {
    static const Value offers = loadJson("config/localserver/welfare.json").value_or(Value());
    return offers[name];
}
