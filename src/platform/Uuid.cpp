/*
 * Draws a random UUID from Boost and returns its text form.
 */
#include "platform/Uuid.h"

#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

namespace platform {

std::string makeUuid() { return to_string(boost::uuids::random_generator()()); }

}  // namespace platform
