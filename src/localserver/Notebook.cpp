/*
 * Keeps each note as a stored value until it is first opened, then as a typed record that counts
 * instead of the stored one.
 */
#include "localserver/Notebook.h"

void* Notebook::open(const std::string& name, const Kind& kind) {
    return const_cast<void*>(kind.structIn(pageOf(name, kind).record.change()));
}

const void* Notebook::open(const std::string& name, const Kind& kind) const {
    return kind.structIn(*pageOf(name, kind).record);
}

// Opened records must go too, or they would hide the new pages.
void Notebook::readFrom(const Value& pages) {
    stored_ = pages;
    opened_.clear();
}

// Starts from the stored pages, so those that nobody opened are kept as they were.
Value Notebook::written() const {
    Value pages = stored_.isRecord() ? stored_ : Value::record();
    for (const auto& [name, page] : opened_) pages.set(name, page.kind->written(*page.record));
    return pages;
}

Value Notebook::writtenSince(const Notebook& before) const {
    Value changed = Value::record();
    for (const auto& [name, page] : opened_) {
        if (!isAsIn(before, name, page)) changed.set(name, page.kind->written(*page.record));
    }
    return changed;
}

// Even reading opens a page. The page keeps a pointer to its kind, which must outlive the
// notebook.
Notebook::Page& Notebook::pageOf(const std::string& name, const Kind& kind) const {
    const auto found = opened_.find(name);
    if (found != opened_.end()) return found->second;
    return opened_.emplace(name, Page{Shared(kind.read(stored_[name])), &kind}).first->second;
}

// A page that wasn't open before is compared with its stored value, so opening alone is no change.
bool Notebook::isAsIn(const Notebook& before, const std::string& name, const Page& page) {
    const auto earlier = before.opened_.find(name);
    if (earlier == before.opened_.end())
        return page.kind->isSame(page.kind->read(before.stored_[name]), *page.record);
    return earlier->second.record.isSharedWith(page.record) ||
           page.kind->isSame(*earlier->second.record, *page.record);
}
