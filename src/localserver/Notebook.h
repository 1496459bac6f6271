#pragma once
#include <any>

#include "base/data/Changes.h"
#include "base/data/Shared.h"

/// The features' notes on one player, by name; they reach it through `Note`. A page is read into its struct
/// when it is first opened, and those that nobody opens are kept as they are.
class Notebook {
public:
    /// What is done with a page by those who don't know its struct.
    struct Kind {
        std::any (*read)(const Value& stored);
        Value (*written)(const std::any& record);
        bool (*isSame)(const std::any& one, const std::any& other);
        const void* (*structIn)(const std::any& record);
    };
    template <class Record>
    static constexpr Kind kKindOf{
        [](const Value& stored) { return std::any(readAs<Record>(stored)); },
        [](const std::any& record) { return toValue(*std::any_cast<Record>(&record)); },
        [](const std::any& one, const std::any& other) {
            return isSame(*std::any_cast<Record>(&one), *std::any_cast<Record>(&other));
        },
        [](const std::any& record) -> const void* { return std::any_cast<Record>(&record); }};

    /// The struct of a page, which is always opened as the same kind.
    void* open(const std::string& name, const Kind& kind);
    const void* open(const std::string& name, const Kind& kind) const;
    template <class Record>
    Record& open(const std::string& name) {
        return *static_cast<Record*>(open(name, kKindOf<Record>));
    }

    void readFrom(const Value& pages);
    Value written() const;
    /// The pages that have changed since a copy was taken.
    Value writtenSince(const Notebook& before) const;

private:
    struct Page {
        Shared<std::any> record;
        const Kind* kind;
    };

    Page& pageOf(const std::string& name, const Kind& kind) const;
    static bool isAsIn(const Notebook& before, const std::string& name, const Page& page);

    Value stored_;
    mutable std::map<std::string, Page> opened_;
};
