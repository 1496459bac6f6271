#pragma once
#include <map>

#include "gamebase/Ui.h"

enum class ClaimState;
class qyTimeLabel;
class RowList;

/// The controls of a tree built from a layout, by name. Windows, their pages and the rows of their lists are
/// such.
class Parts {
public:
    Parts(NodePtr root, std::string owner) : root_(std::move(root)), owner_(std::move(owner)) {}

    Node& root() const { return *root_; }
    /// The control of that name ("panel.lbName" narrows). One that the layout lacks is logged once and
    /// replaced by an unseen stand-in, so that a screen works with what it has.
    template <class T = Node>
    T& part(std::string_view name) {
        if (T* found = root_->find<T>(name)) return *found;
        if (auto* spare = dynamic_cast<T*>(spareFor(name))) return *spare;
        if constexpr (std::is_default_constructible_v<T>)
            return static_cast<T&>(keepSpare(name, make<T>()));
        else
            return static_cast<T&>(keepSpare(name, make<T>("")));
    }
    bool hasPart(std::string_view name) const { return root_->find(name) != nullptr; }

    void setText(std::string_view label, std::string_view text) { part<Label>(label).setText(text); }
    void setNumber(std::string_view label, double number) { part<Label>(label).setNumber(number); }
    void setPicture(std::string_view sprite, std::string_view path) { part<Sprite>(sprite).setPicture(path); }
    void setShown(std::string_view name, bool shown) { part(name).setVisible(shown); }
    void onTap(std::string_view control, std::function<void()> handler);

    RowList& list(std::string_view name = "list");
    /// Marks a control while something new waits behind it, asking once a second.
    void redDot(std::string_view control, std::function<bool()> isWanted);
    /// Counts down in a label, text or digits.
    qyTimeLabel& countDown(std::string_view label, double seconds, std::function<void()> atEnd = {});
    /// The button of an award.
    void setClaim(std::string_view button, ClaimState state);

private:
    Node* spareFor(std::string_view name) const;
    Node& keepSpare(std::string_view name, NodePtr spare);

    NodePtr root_;
    std::string owner_;
    std::map<std::string, NodePtr, std::less<>> spares_;
};
