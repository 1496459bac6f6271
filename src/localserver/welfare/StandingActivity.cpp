#include "localserver/welfare/StandingActivity.h"

#include "base/data/Json.h"
#include "platform/Files.h"
#include "platform/Log.h"

const Value& welfareOffer(std::string_view name) {
    static const Value offers = [] {
        const std::string path = "config/localserver/welfare.json";
        const auto read = readJson(platform::readFile(path).value_or(""));
        if (!read) platform::logError("{} is missing or no JSON", path);
        return read.value_or(Value());
    }();
    return offers[name];
}
