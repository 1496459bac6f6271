#pragma once
#include <memory>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <string_view>

namespace engine::layout {

/// An XML file in memory, which tells where in it something is wrong.
class Source : public std::enable_shared_from_this<Source> {
public:
    /// A file of ui/layout by its name without folder and ending, kept while somebody holds it.
    static std::shared_ptr<const Source> layout(std::string_view name);
    /// An empty document, with a log line, when the text is missing or malformed.
    static std::shared_ptr<const Source> read(const std::string& path);
    static std::shared_ptr<const Source> parse(std::string_view xml, std::string_view name);

    const std::string& name() const { return name_; }
    pugi::xml_node root() const { return document_.document_element(); }
    /// Logs a fault with file and line, the same one only once.
    void complain(pugi::xml_node where, std::string_view what) const;

private:
    int lineAt(std::ptrdiff_t offset) const;

    std::string name_;
    std::string text_;
    pugi::xml_document document_;
    mutable std::set<std::string> complaints_;
};

/// An element and the file it stands in.
struct Element {
    const Source* source = nullptr;
    pugi::xml_node node;
    void complain(std::string_view what) const { source->complain(node, what); }
};

}  // namespace engine::layout
