#pragma once
// Writes a message's argument names as a sender's parameters and back as a list of them.
//
//     EACH_ARG(ARG_OPTIONAL, HeroTid, Count)     const Value& HeroTid = {}, const Value& Count = {}
//     EACH_ARG_IN(ARG_ADDRESS, (HeroTid, Count))  &HeroTid, &Count

#define ARG_OPTIONAL(name) const Value& name = {}
#define ARG_PLAIN(name) const Value& name
#define ARG_ADDRESS(name) &name
#define ARG_ITSELF(name) name

// clang-format off
#define EACH_ARG(F, ...) EACH_ARG_PICK(__VA_ARGS__ __VA_OPT__(, ) 6, 5, 4, 3, 2, 1, 0, )(F, __VA_ARGS__)
#define EACH_ARG_IN(F, list) EACH_ARG_UNWRAPPED(F, ARG_UNWRAP list)
#define EACH_ARG_UNWRAPPED(...) EACH_ARG(__VA_ARGS__)
#define ARG_UNWRAP(...) __VA_ARGS__
#define EACH_ARG_PICK(_1, _2, _3, _4, _5, _6, count, ...) EACH_ARG_##count
#define EACH_ARG_0(F, ...)
#define EACH_ARG_1(F, a) F(a)
#define EACH_ARG_2(F, a, b) F(a), F(b)
#define EACH_ARG_3(F, a, b, c) F(a), F(b), F(c)
#define EACH_ARG_4(F, a, b, c, d) F(a), F(b), F(c), F(d)
#define EACH_ARG_5(F, a, b, c, d, e) F(a), F(b), F(c), F(d), F(e)
#define EACH_ARG_6(F, a, b, c, d, e, f) F(a), F(b), F(c), F(d), F(e), F(f)
// clang-format on
