#pragma once
#include "engine/Text.h"
#include "engine/layout/Place.h"
#include "engine/layout/Source.h"

namespace engine::layout {

class Attributes;

/// What "{title}" and "{n}" stand for in the attributes of an element.
struct Scope {
    const Attributes* owner = nullptr;  ///< the control whose parts are being built
    int number = 0;                     ///< the turn of the innermost <repeat>, from 1
};

/// What is said about a control: first by its own element, then by its text style, its skin and its kind in
/// the style sheet.
class Attributes {
public:
    /// `own` holds the control's element, after the <include> that asks for it, if any.
    Attributes(std::vector<Element> own, std::vector<Element> kinds, Scope scope);

    bool has(const char* name) const { return find(name).has_value(); }
    std::string text(const char* name) const;
    /// A text that players read, in their language.
    std::string caption(const char* name) const;
    float number(const char* name, float otherwise = 0) const;
    /// A count, an index or a tag: up to a million either way.
    int whole(const char* name, int otherwise = 0) const;
    bool flag(const char* name, bool otherwise = false) const;
    Color color(const char* name, Color otherwise) const;
    /// `size`, with 0 for what is left open. Widths and heights may come from different places: size="300"
    /// leaves the height to the style sheet.
    Size size(Size room) const;
    /// `at`, the middle of the parent where it isn't given.
    Place place() const;
    /// `align`: "left", "right,top" ...; sides that it doesn't name stay as they are.
    std::pair<HAlign, VAlign> alignment(HAlign across, VAlign up) const;
    Vec2 pair(const char* name, Vec2 otherwise) const;
    Edges edges(const char* name) const;
    TextStyle textStyle() const;

    template <class T>
    struct Choice {
        std::string_view word;
        T value;
    };
    template <class T>
    T choice(const char* name, std::initializer_list<Choice<T>> choices, T otherwise) const {
        const auto word = find(name);
        if (!word) return otherwise;
        for (const auto& each : choices) {
            if (each.word == *word) return each.value;
        }
        refuse(name, *word);
        return otherwise;
    }

    const Element& element() const { return own_.front(); }
    const Scope& scope() const { return scope_; }
    void complain(std::string_view what) const { element().complain(what); }
    /// Names the attributes that nobody asked for: misspelled ones, or ones that mean nothing here.
    void complainOfUnread() const;

private:
    std::optional<std::string> find(std::string_view name) const;
    std::string filledIn(std::string_view text) const;
    void refuse(std::string_view name, std::string_view value) const;

    std::vector<Element> own_;
    std::vector<Element> behind_;
    Scope scope_;
    mutable std::vector<std::string> read_;
};

void setTranslation(std::function<std::string(std::string_view caption)> translation);

}  // namespace engine::layout
