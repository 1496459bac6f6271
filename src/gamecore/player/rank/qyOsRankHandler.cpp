/*
 * Keeps the latest table for each rank type with the server time of its arrival; a newer one
 * replaces both together.
 */
#include "gamecore/player/rank/qyOsRankHandler.h"

#include "gamecore/player/serverNow.h"
#include "platform/Log.h"

const Value& qyOsRankHandler::getOsRankData(ERankType type) const {
    // The result is a reference, so the missing case needs a value that outlives the call.
    static const Value none;
    const auto found = told_.find(type);
    return found == told_.end() ? none : found->second.data;
}

double qyOsRankHandler::lastOsRefreshTm(ERankType type) const {
    const auto found = told_.find(type);
    return found == told_.end() ? -1 : found->second.at;
}

void qyOsRankHandler::updateOsRankData(const Value& data, ERankType type) {
    if (!data.isTable()) return platform::logWarning("warning: invalid osRankData");
    told_[type] = {data, serverNow()};
}
