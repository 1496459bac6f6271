#pragma once
#include <cstdint>
#include <string_view>

/// A number for a name, in place of one that a common list would have to give it. It stays inside a program.
constexpr std::uint64_t nameHash(std::string_view name) {
    std::uint64_t hash = 0xcbf29ce484222325;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 0x100000001b3;
    return hash;
}
