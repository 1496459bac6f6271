/*
 * Keeps an id as an integer if that spells out the very same digits, else as a name, and notes
 * whether it was told as a text.
 */
#include "base/data/ToldId.h"

#include <charconv>

void ToldId::readFrom(const Value& told) {
    *this = {};
    isText_ = told.isText();
    const std::string text = isText_ ? told.text() : told.digits();
    std::from_chars(text.data(), text.data() + text.size(), number_);
    // "42" comes back as "42" and is a number, but "007" would come back as "7" and so becomes a
    // name.
    if (text.empty() || std::to_string(number_) == text) return;
    number_ = 0;
    name_ = text;
}

Value ToldId::written() const { return isText_ || !name_.empty() ? Value(text()) : Value(number_); }
