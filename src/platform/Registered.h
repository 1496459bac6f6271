#pragma once
#include <initializer_list>
#include <vector>

namespace platform {

/// Makes entries known for as long as it lives, so that each can stand in its feature's file:
///
///     static const Registered<Rule> registered = {{"first", …}, {"second", …}};
///
/// The order of files is the linker's: whoever reads `all` sorts them or doesn't mind.
template <class Entry>
class Registered {
public:
    Registered(std::initializer_list<Entry> entries) : entries_(entries) {
        for (const Entry& entry : entries_) known().push_back(&entry);
    }
    ~Registered() {
        for (const Entry& entry : entries_) std::erase(known(), &entry);
    }
    Registered(const Registered&) = delete;

    static const std::vector<const Entry*>& all() { return known(); }

private:
    // Registrations run before main, so the list makes itself.
    static std::vector<const Entry*>& known() {
        static std::vector<const Entry*> entries;
        return entries;
    }

    std::vector<Entry> entries_;
};

}  // namespace platform
