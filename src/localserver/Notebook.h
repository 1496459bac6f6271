#pragma once
#include "base/data/Described.h"

/// The features' notes on one player, by name; they reach it through `Note`. A page is read into its struct
/// when it is first opened, and those that nobody opens are kept as they are.
class Notebook {
public:
    template <class Record>
    Record& open(const std::string& name) const {
        std::unique_ptr<Page>& page = opened_[name];
        if (!page) page = std::make_unique<PageOf<Record>>(stored_[name]);
        return static_cast<PageOf<Record>&>(*page).record;
    }

    void readFrom(const Value& pages) {
        stored_ = pages;
        opened_.clear();
    }
    Value written() const {
        Value pages = stored_.isRecord() ? stored_ : Value::record();
        for (const auto& [name, page] : opened_) pages.set(name, page->written());
        return pages;
    }

private:
    struct Page {
        virtual ~Page() = default;
        virtual Value written() const = 0;
    };
    template <class Record>
    struct PageOf final : Page {
        explicit PageOf(const Value& stored) : record(readAs<Record>(stored)) {}
        Value written() const override { return toValue(record); }
        Record record;
    };

    Value stored_;
    mutable std::map<std::string, std::unique_ptr<Page>> opened_;
};
