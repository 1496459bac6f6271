#include "battle/Recycled.h"

#include <array>
#include <new>
#include <utility>

#ifndef GIVES_MEMORY_BACK

namespace {

constexpr std::size_t kGrain = 16;

struct Spare {
    Spare* next;
};

/// A list for each size up to two kilobytes. Every thread has its own, so that none waits for another.
struct Spares {
    std::array<Spare*, 128> lists{};

    ~Spares();
};

thread_local bool areSparesGone = false;
thread_local Spares spares;

Spares::~Spares() {
    for (Spare* next : lists) {
        while (next) ::operator delete(std::exchange(next, next->next));
    }
    areSparesGone = true;
}

/// None for a size of which nothing is kept, nor once the thread ends.
Spare** findList(std::size_t size) {
    const std::size_t place = (size + kGrain - 1) / kGrain;
    return areSparesGone || place >= spares.lists.size() ? nullptr : &spares.lists[place];
}

}  // namespace

void* Recycled::operator new(std::size_t size) {
    Spare** list = findList(size);
    if (list && *list) return std::exchange(*list, (*list)->next);
    return ::operator new((size + kGrain - 1) / kGrain * kGrain);
}

void Recycled::operator delete(void* memory, std::size_t size) noexcept {
    Spare** list = findList(size);
    if (!list) return ::operator delete(memory);
    *list = ::new (memory) Spare{*list};
}

#endif
