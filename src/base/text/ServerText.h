#pragma once
#include "base/data/Value.h"

/// What a server has written for players to read: a text, or a record that holds or names one
/// (base/text/qyLanguage.h), with colours and line breaks. It is no string, for labels can't show it as it
/// stands: gamebase/widget/serverWords.h has its words for them.
class ServerText {
public:
    ServerText() = default;
    ServerText(const Value& told) : told_(told) {}
    ServerText(std::string text) : told_(std::move(text)) {}
    ServerText(const char* text) : told_(text) {}

    /// Its words in the player's language with their colours, for rich labels. Where server texts aren't
    /// translated, the interface text `id` stands in.
    std::string marked(int id = 0) const;
    bool empty() const { return marked().empty(); }

    void readFrom(const Value& told) { told_ = told; }
    const Value& written() const { return told_; }

    bool operator==(const ServerText&) const = default;

private:
    Value told_;
};
