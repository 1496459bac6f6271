#include "battle/buff/BuffKind.h"

// Kinds are made known before main, so the list makes itself.
static std::unordered_map<int, BuffKind>& knownKinds() {
    static std::unordered_map<int, BuffKind> kinds;
    return kinds;
}

BuffKinds::BuffKinds(std::initializer_list<BuffKind> kinds) {
    for (const BuffKind& kind : kinds) {
        if (!knownKinds().try_emplace(kind.type, kind).second)
            throw std::logic_error(fmt::format("Buff type {} has two kinds", kind.type));
    }
}

const BuffKind* BuffKinds::find(int buffType) {
    const auto found = knownKinds().find(buffType);
    return found == knownKinds().end() ? nullptr : &found->second;
}
