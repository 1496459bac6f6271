#pragma once
#include <cstddef>

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define GIVES_MEMORY_BACK
#endif
#elif defined(__SANITIZE_ADDRESS__)
#define GIVES_MEMORY_BACK
#endif

/// The base of what battles make and drop by the hundred. Its memory is kept for the next of that size, which
/// is there sooner than a new piece. Only the address sanitizer has it given back: it tells who uses what is
/// gone.
class Recycled {
#ifndef GIVES_MEMORY_BACK
public:
    static void* operator new(std::size_t size);
    static void operator delete(void* memory, std::size_t size) noexcept;
#endif
};
