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
    /// Those below a control, whose names needn't differ from the ones around it.
    explicit Parts(Node& root) : Parts(root.shared_from_this(), root.name()) {}

    Node& root() const { return *root_; }
    /// The control of that name ("panel.lbName" narrows). One that the layout lacks is logged once and
    /// replaced by an unseen stand-in, so that a screen works with what it has.
    template <class T = Node>
    T& part(std::string_view name) {
        T* found = root_->find<T>(name);
        return found ? *found : spare<T>(name);
    }
    /// The root of a template that is a control as a whole; a stand-in where it is no such control.
    template <class T>
    T& whole() {
        T* found = dynamic_cast<T*>(root_.get());
        return found ? *found : spare<T>(root_->name());
    }
    bool hasPart(std::string_view name) const { return root_->find(name) != nullptr; }

    void setText(std::string_view label, std::string_view text) { part<Label>(label).setText(text); }
    void setNumber(std::string_view label, double number) { part<Label>(label).setNumber(number); }
    void setDigits(std::string_view digits, std::string_view text) { part<DigitLabel>(digits).setText(text); }
    void setDigits(std::string_view digits, double number);
    void setPicture(std::string_view sprite, std::string_view path) { part<Sprite>(sprite).setPicture(path); }
    void setShown(std::string_view name, bool shown) { part(name).setVisible(shown); }
    void onTap(std::string_view control, std::function<void()> handler);

    RowList& list(std::string_view name = "list");
    /// Shows entries in the controls "hero.1", "hero.2" … for as many as the layout has; those left over
    /// hide.
    ///
    ///     fillPlaces<qyItem>("hero.", heroes, showHero);
    ///     fillPlaces("award.", awards, [](Parts& place, const Award& award) { … });
    template <class T = Parts, class Entries, class Show>
    void fillPlaces(std::string_view name, const Entries& entries, Show show) {
        auto entry = std::begin(entries);
        for (int number = 1;; ++number) {
            const std::string place = fmt::format("{}{}", name, number);
            if (number > 1 && !hasPart(place)) return;
            setShown(place, entry != std::end(entries));
            if (entry == std::end(entries)) continue;
            if constexpr (std::same_as<T, Parts>) {
                Parts parts(part(place));
                show(parts, *entry++);
            } else {
                show(part<T>(place), *entry++);
            }
        }
    }
    /// Marks a control while something new waits behind it, asking once a second.
    void redDot(std::string_view control, std::function<bool()> isWanted);
    /// Counts down in a label, text or digits.
    qyTimeLabel& countDown(std::string_view label, double seconds, std::function<void()> atEnd = {});
    /// The button of an award.
    void setClaim(std::string_view button, ClaimState state);

private:
    template <class T>
    T& spare(std::string_view name) {
        if (Node* kept = spareFor(name, [](Node& node) { return dynamic_cast<T*>(&node) != nullptr; }))
            return static_cast<T&>(*kept);
        if constexpr (std::is_default_constructible_v<T>)
            return static_cast<T&>(keepSpare(name, make<T>()));
        else
            return static_cast<T&>(keepSpare(name, make<T>("")));
    }
    Node* spareFor(std::string_view name, bool (*fits)(Node&)) const;
    Node& keepSpare(std::string_view name, NodePtr spare);

    NodePtr root_;
    std::string owner_;
    /// One name may be asked for as several types, and each answer is still in use.
    std::multimap<std::string, NodePtr, std::less<>> spares_;
    /// Stand-ins have a parent, as the controls have; it is in no scene.
    NodePtr backstage_;
};
