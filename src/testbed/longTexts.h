#pragma once
#include <string>

/// An answer in which all that players and servers write is as long as it may be: names, signatures, lines of
/// chat, mails, notices, activities. The longer ones begin with the true words.
std::string withLongTexts(const std::string& frame);

/// The true words alone, for who knows them and for the server that hears them again.
std::string withoutFilling(std::string text);

/// As long as it lives, all answers come so.
struct LongTexts {
    LongTexts() { isOn = true; }
    ~LongTexts() { isOn = false; }
    LongTexts(const LongTexts&) = delete;
    LongTexts& operator=(const LongTexts&) = delete;
    static inline bool isOn = false;
};
