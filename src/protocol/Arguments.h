#pragma once
// Turns a message's argument names into a sender's parameters and back into a list of them.
//
//     PARAMETERS(HeroTid, Count)   const Value& HeroTid = {}, const Value& Count = {}
//     ADDRESSES(HeroTid, Count)    &HeroTid, &Count

#define PARAMETERS(...) PICK_BY_COUNT(PARAMETERS, __VA_ARGS__)(__VA_ARGS__)
#define ADDRESSES(...) PICK_BY_COUNT(ADDRESSES, __VA_ARGS__)(__VA_ARGS__)

#define PICK_BY_COUNT(macro, ...) \
    PICK_EIGHTH(__VA_ARGS__ __VA_OPT__(, ) macro##_6, macro##_5, macro##_4, macro##_3, macro##_2, macro##_1, macro##_0, )
#define PICK_EIGHTH(_1, _2, _3, _4, _5, _6, eighth, ...) eighth

#define PARAMETER(name) const Value& name = {}
#define PARAMETERS_0()
#define PARAMETERS_1(a) PARAMETER(a)
#define PARAMETERS_2(a, b) PARAMETER(a), PARAMETER(b)
#define PARAMETERS_3(a, b, c) PARAMETER(a), PARAMETER(b), PARAMETER(c)
#define PARAMETERS_4(a, b, c, d) PARAMETER(a), PARAMETER(b), PARAMETER(c), PARAMETER(d)
#define PARAMETERS_5(a, b, c, d, e) PARAMETER(a), PARAMETER(b), PARAMETER(c), PARAMETER(d), PARAMETER(e)
#define PARAMETERS_6(a, b, c, d, e, f) PARAMETER(a), PARAMETER(b), PARAMETER(c), PARAMETER(d), PARAMETER(e), PARAMETER(f)

#define ADDRESSES_0()
#define ADDRESSES_1(a) &a
#define ADDRESSES_2(a, b) &a, &b
#define ADDRESSES_3(a, b, c) &a, &b, &c
#define ADDRESSES_4(a, b, c, d) &a, &b, &c, &d
#define ADDRESSES_5(a, b, c, d, e) &a, &b, &c, &d, &e
#define ADDRESSES_6(a, b, c, d, e, f) &a, &b, &c, &d, &e, &f
