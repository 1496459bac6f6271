/*
 * Sorts channels by their numbers and turns a number into its enumerator's name.
 */
#include "gamebase/channel/qyChannelUtil.h"

#include <boost/describe/enum_to_string.hpp>

bool qyChannelUtil::isSelfLoginChannel(EChannelType channel) {
    // A range from 1 to 8, so the enum's order matters.
    return channel >= EChannelType::qy && channel <= EChannelType::app_store;
}

std::string qyChannelUtil::getChannelKeyById(const Value& id) {
    return boost::describe::enum_to_string(static_cast<EChannelType>(id.integer()), "qy");
}
