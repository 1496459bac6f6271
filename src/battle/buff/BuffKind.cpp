/*
 * One table for the whole program, from buff type to its kind, filled by the constructors of
 * static lists and read by type.
 */
#include "battle/buff/BuffKind.h"

#include <boost/unordered/unordered_flat_map.hpp>

// Kinds are made known before main, so the list makes itself.
static auto& knownKinds() {
    static boost::unordered_flat_map<int, std::unique_ptr<const BuffKind>> kinds;
    return kinds;
}

BuffKinds::BuffKinds(std::initializer_list<BuffKind> kinds) {
    for (const BuffKind& kind : kinds) {
        // Each kind is copied to the heap, so pointers from find stay good when the flat map grows
        // and moves its entries.
        if (!knownKinds().try_emplace(kind.type, std::make_unique<BuffKind>(kind)).second)
            throw std::logic_error(fmt::format("Buff type {} has two kinds", kind.type));
    }
}

const BuffKind* BuffKinds::find(int buffType) {
    const auto found = knownKinds().find(buffType);
    return found == knownKinds().end() ? nullptr : found->second.get();
}
