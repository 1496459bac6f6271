#pragma once
#include <any>

#include "base/data/Changes.h"
#include "base/data/Shared.h"

/// The features' notes on one player, by name; they reach it through `Note`. A page is read into its struct
/// when it is first opened, and those that nobody opens are kept as they are.
class Notebook {
public:
    template <class Record>
    Record& open(const std::string& name) {
        return *std::any_cast<Record>(&pageOf<Record>(name).record.change());
    }
    template <class Record>
    const Record& open(const std::string& name) const {
        return *std::any_cast<Record>(&*pageOf<Record>(name).record);
    }

    void readFrom(const Value& pages) {
        stored_ = pages;
        opened_.clear();
    }
    Value written() const {
        Value pages = stored_.isRecord() ? stored_ : Value::record();
        for (const auto& [name, page] : opened_) pages.set(name, page.kind->written(*page.record));
        return pages;
    }
    /// The pages that have changed since a copy was taken.
    Value writtenSince(const Notebook& before) const {
        Value changed = Value::record();
        for (const auto& [name, page] : opened_) {
            if (!isAsIn(before, name, page)) changed.set(name, page.kind->written(*page.record));
        }
        return changed;
    }

private:
    /// What is done with a page by those who don't know its struct.
    struct Kind {
        std::any (*read)(const Value& stored);
        Value (*written)(const std::any& record);
        bool (*isSame)(const std::any& one, const std::any& other);
    };
    template <class Record>
    static constexpr Kind kKindOf{
        [](const Value& stored) { return std::any(readAs<Record>(stored)); },
        [](const std::any& record) { return toValue(*std::any_cast<Record>(&record)); },
        [](const std::any& one, const std::any& other) {
            return isSame(*std::any_cast<Record>(&one), *std::any_cast<Record>(&other));
        }};
    struct Page {
        Shared<std::any> record;
        const Kind* kind;
    };

    template <class Record>
    Page& pageOf(const std::string& name) const {
        const auto found = opened_.find(name);
        if (found != opened_.end()) return found->second;
        const Kind& kind = kKindOf<Record>;
        return opened_.emplace(name, Page{Shared(kind.read(stored_[name])), &kind}).first->second;
    }
    static bool isAsIn(const Notebook& before, const std::string& name, const Page& page) {
        const auto earlier = before.opened_.find(name);
        if (earlier == before.opened_.end())
            return page.kind->isSame(page.kind->read(before.stored_[name]), *page.record);
        return earlier->second.record.isSharedWith(page.record) ||
               page.kind->isSame(*earlier->second.record, *page.record);
    }

    Value stored_;
    mutable std::map<std::string, Page> opened_;
};
